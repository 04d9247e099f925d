#pragma once

#include <string>
#include <string_view>

#include "base/Namespaces.h"

namespace services {

// Replaces the values of secrets by asterisks. Whatever signs a player in or pays for him stands in addresses, request
// variables and answers, and must appear in no log and no error message. So texts of this kind are logged through this
// function.
std::string withoutSecrets(std::string_view text);
// The same for a single request variable.
std::string withoutSecrets(std::string_view name, std::string_view value);

}  // namespace services
