#pragma once

#include <string>
#include <string_view>

#include "base/Namespaces.h"

namespace platform {

// The standard alphabet of RFC 4648, padded with "=", without line breaks. Every message of the game server takes this
// way.
std::string encodeBase64(std::string_view bytes);
void appendBase64(std::string& text, std::string_view bytes);

// Throws an Error for a text that isn't wholly Base64: a foreign character, a missing or misplaced "=".
std::string decodeBase64(std::string_view text);

}  // namespace platform
