#pragma once

#include <string>
#include <string_view>
#include <unordered_map>

#include "base/Namespaces.h"

namespace services {

struct StringHash {
  using is_transparent = void;
  std::size_t operator()(std::string_view st) const { return std::hash<std::string_view>()(st); }
};

// Texts by their keys.
using StringTable = std::unordered_map<std::string, std::string, StringHash, std::equal_to<>>;

// Reads the texts of one language in the binary format: a table in a ZIP archive ("bin.zip"). Throws an Error if the
// table is missing or incomplete. The stand-in's server and the tests write this format.
StringTable readStringBundle(std::string_view rgbyteZip);
std::string writeStringBundle(const StringTable& mp_stkey_stValue);

// Reads the same texts in the editable format: a line `key = text` for each, comments after a "#" in the first column,
// and the escapes \t \n \r \\ and \uXXXX. If a key occurs twice, the last line counts.
StringTable parseProperties(std::string_view text);

}  // namespace services
