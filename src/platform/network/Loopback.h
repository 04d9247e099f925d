#pragma once

#include <string_view>

namespace platform {

// Whether the host is exactly "localhost", a numeric 127.x.x.x or "[::1]", so that nothing leaves this machine.
bool fOnThisMachine(std::string_view url);

}  // namespace platform
