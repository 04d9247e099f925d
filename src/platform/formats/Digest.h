#pragma once

#include <string>
#include <string_view>

#include "base/Namespaces.h"

namespace platform {

// Digests as lower-case hexadecimal text. Both are what the servers expect, and neither protects anything: never use
// them where somebody could gain by a forgery.
std::string sha1(std::string_view bytes);
std::string md5(std::string_view bytes);

}  // namespace platform
