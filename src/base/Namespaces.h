#pragma once

// Each floor has a namespace with its name, and sees the names of the floors below without a prefix. Only the device
// layer (`platform`, `glaze`) must be named explicitly, so that nobody depends on it by accident. A feature or a game
// has a namespace of its own, which begins with `using namespace app;`.
namespace base {}
namespace platform {
using namespace base;
}
namespace glaze {
using namespace base;
}
namespace core {
using namespace base;
}
namespace services {
using namespace core;
}
namespace display {
using namespace services;
}
namespace server {
using namespace services;
}
namespace app {
using namespace display;
using namespace server;
}  // namespace app
namespace avatar {
using namespace app;
}
namespace rooms {
using namespace avatar;
}
namespace gamekit {
using namespace rooms;
}
namespace shell {
using namespace rooms;
}
namespace developer {
using namespace shell;
}
