#pragma once

#include <string>
#include <string_view>

#include "base/Namespaces.h"

namespace core {

// The key by which a name is sorted, without case and accents, so that Élodie stands between Edgar and Emma.
std::string sortingKey(std::string_view name);

}  // namespace core
