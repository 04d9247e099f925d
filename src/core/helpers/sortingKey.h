#pragma once

#include <string>
#include <string_view>

#include "base/Namespaces.h"

namespace core {

// By what a name is sorted among others, so that Élodie stands between Edgar and Emma: without case and accents.
std::string sortingKey(std::string_view name);

}  // namespace core
