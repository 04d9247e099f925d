#include "testing/Headless.h"

#include <dlfcn.h>

#include <cstdlib>
#include <initializer_list>

// The GL driver is unloaded before the leak check looks at what it holds, and would be reported as a leak of an unknown
// library. So its parts stay loaded.
static void keepDriverLoaded() {
  for (const char* library : {"libEGL_mesa.so.0", "/usr/lib/x86_64-linux-gnu/dri/swrast_dri.so",
                              "/usr/lib/aarch64-linux-gnu/dri/swrast_dri.so"}) {
    dlopen(library, RTLD_LAZY | RTLD_NODELETE);
  }
}

// Following the thread-local memory of libraries that come and go, as the GL driver does, the address sanitizer
// mistakes other memory for it, depending on how that happens to lie, and crashes in the leak check.
// It keeps freed memory for a while to catch who still uses it. With pictures in there, a quarter of what it would keep
// is as good, and leaves a walk two thirds of its size.
extern "C" const char* __asan_default_options() {
  return "intercept_tls_get_addr=0:quarantine_size_mb=64";
}

void testing::runHeadless() {
  setenv("SDL_VIDEODRIVER", "offscreen", 1);
  setenv("SDL_AUDIODRIVER", "dummy", 1);
  setenv("LP_NUM_THREADS", "2", 0);  // many such programs run side by side
  keepDriverLoaded();
}
