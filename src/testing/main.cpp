#include <dlfcn.h>
#include <gtest/gtest.h>

#include <cstdlib>

#include "platform/storage/Folder.h"

// The GL driver is unloaded before the leak check looks at what it holds, and would be reported as a leak of an unknown
// library. So its parts stay loaded.
static void keepDriverLoaded() {
  for (const char* library : {"libEGL_mesa.so.0", "/usr/lib/x86_64-linux-gnu/dri/swrast_dri.so",
                              "/usr/lib/aarch64-linux-gnu/dri/swrast_dri.so"}) {
    dlopen(library, RTLD_LAZY | RTLD_NODELETE);
  }
}

// Following the thread-local memory of libraries that come and go, as the GL driver does, the address sanitizer mistakes
// other memory for it, depending on how that happens to lie, and crashes in the leak check.
extern "C" const char* __asan_default_options() {
  return "intercept_tls_get_addr=0";
}

int main(int argc, char** argv) {
  // No test opens a window on a screen or makes a noise.
  setenv("SDL_VIDEODRIVER", "offscreen", 1);
  setenv("SDL_AUDIODRIVER", "dummy", 1);
  keepDriverLoaded();

  // No test reads or changes what the developer's own client keeps.
  platform::TemporaryFolders folders;
  testing::InitGoogleTest(&argc, argv);
  return RUN_ALL_TESTS();
}
