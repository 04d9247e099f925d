#include "testing/Headless.h"

#include <dlfcn.h>

#include <cstdlib>
#include <initializer_list>

// Keeps the GL driver's libraries loaded until the process ends. Otherwise they would be unloaded before the leak
// check, which would then report their memory as leaks of an unknown library.
static void keepDriverLoaded() {
  for (const char* library : {"libEGL_mesa.so.0", "/usr/lib/x86_64-linux-gnu/dri/swrast_dri.so",
                              "/usr/lib/aarch64-linux-gnu/dri/swrast_dri.so"}) {
    dlopen(library, RTLD_LAZY | RTLD_NODELETE);
  }
}

// `intercept_tls_get_addr=0`: the address sanitizer follows the thread-local memory of libraries that are loaded and
// unloaded, as the GL driver is. It sometimes mistakes other memory for it, and crashes in the leak check.
// `quarantine_size_mb`: freed memory is kept for a while, to catch late uses. A quarter of the default is enough, and
// reduces a walk's memory by a third.
extern "C" const char* __asan_default_options() {
  return "intercept_tls_get_addr=0:quarantine_size_mb=64";
}

// The synthesizer of Debian 13 has a library describe its types once, which never frees them. They are allocated
// through GLib, where the sanitizer's stack traces end.
extern "C" const char* __lsan_default_suppressions() {
  return "leak:libglib-2.0.so";
}
extern "C" const char* __lsan_default_options() {
  return "print_suppressions=0";
}

void testing::runHeadless() {
  // Nothing may reach the desktop of whoever tests, such as a message box that waits for him.
  for (const char* name : {"DISPLAY", "WAYLAND_DISPLAY", "DBUS_SESSION_BUS_ADDRESS"}) unsetenv(name);
  setenv("SDL_VIDEODRIVER", "offscreen", 1);
  setenv("SDL_AUDIODRIVER", "dummy", 1);
  setenv("LP_NUM_THREADS", "2", 0);  // many such programs run in parallel
  keepDriverLoaded();
}
