#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "base/Namespaces.h"

namespace platform {

// Names and values, which are sent in this order.
using UrlVariables = std::vector<std::pair<std::string, std::string>>;

// Encodes the variables like an HTML form: "name=value&name=value", percent-encoded, with "+" for blanks.
std::string formEncoded(const UrlVariables& variables);
// Decodes a form. A part without "=" is a name with an empty value, and an invalid "%" stays as it is.
UrlVariables formDecoded(std::string_view text);

// Adds the variables to the address's query.
std::string urlWithVariables(std::string_view url, const UrlVariables& variables);

// Percent-encodes all characters that are invalid in an address, such as blanks, quotation marks, line breaks and
// letters beyond ASCII. Parts that are encoded already don't change.
std::string urlEncoded(std::string_view url);

// The scheme before the first colon, in lower case, such as "https" or "mailto". Empty if the address has none.
std::string urlScheme(std::string_view url);

}  // namespace platform
