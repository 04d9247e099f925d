#pragma once

#include <string>
#include <string_view>

#include "base/Namespaces.h"

namespace services {

// What signs a player in or pays for him is in addresses, request variables and answers, and belongs in no log and in
// no error message. Whoever writes such a text there writes this instead: each secret's value is a row of asterisks.
std::string withoutSecrets(std::string_view text);
// A single request variable's value.
std::string withoutSecrets(std::string_view name, std::string_view value);

}  // namespace services
