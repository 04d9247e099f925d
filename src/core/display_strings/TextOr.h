#pragma once

#include <string>
#include <string_view>

#include "base/Namespaces.h"

namespace core {

// A key's text in the player's language, or the other text while no string bundle has the key. For what must be said
// before the texts have been loaded, or when they can't be.
std::string textOr(std::string_view stkey, std::string_view stOtherwise);

}  // namespace core
