#pragma once

#include <string_view>

namespace platform {

// The address's host is exactly "localhost", a numeric 127.x.x.x or "[::1]": nothing sent there leaves this machine.
bool fOnThisMachine(std::string_view url);

}  // namespace platform
