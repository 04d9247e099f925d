#pragma once

#include <string>
#include <string_view>

#include "base/Namespaces.h"

namespace display {

// A text in capital letters: Latin with all its accents, Greek and Cyrillic.
std::string upperCase(std::string_view st);

}  // namespace display
