#pragma once

#include <string>
#include <vector>

#include "base/Namespaces.h"

namespace platform {

// The fonts that are installed on the device, in alphabetical order.
std::vector<std::string> fontNames();

}  // namespace platform
