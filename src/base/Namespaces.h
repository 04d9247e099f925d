#pragma once

// A floor's names stand in a namespace of the floor's name. Each floor sees the names of the floors it stands on
// without a prefix; only the device layer (`platform`, `glaze`) is named where it is used, so that nobody leans on
// it by accident. A feature or a game has a namespace of its own and opens it with `using namespace app;`.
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
