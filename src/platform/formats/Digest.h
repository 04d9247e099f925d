#pragma once

#include <string>
#include <string_view>

#include "base/Namespaces.h"

namespace platform {

// Hashes as lower-case hexadecimal text, as the servers expect them. Neither algorithm is secure any more: never use
// them where somebody could gain by a forgery.
std::string sha1(std::string_view bytes);
std::string md5(std::string_view bytes);

}  // namespace platform
