#pragma once

#include <string>
#include <string_view>

#include "base/Namespaces.h"

namespace platform {

// The standard alphabet of RFC 4648, padded with "=", without line breaks. All messages to and from the game server are
// encoded with it.
std::string encodeBase64(std::string_view bytes);
void appendBase64(std::string& text, std::string_view bytes);

// Throws an Error if the text isn't valid Base64: for a foreign character, or a missing or misplaced "=".
std::string decodeBase64(std::string_view text);

}  // namespace platform
