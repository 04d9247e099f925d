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

// Keys and their texts.
using StringTable = std::unordered_map<std::string, std::string, StringHash, std::equal_to<>>;

// The texts of one language as the client loads them: a binary table in a ZIP archive ("bin.zip"). What holds no table,
// or only a part of one, can't be read: that throws an Error. The stand-in's server and tests write what the client
// reads.
StringTable readStringBundle(std::string_view rgbyteZip);
std::string writeStringBundle(const StringTable& mp_stkey_stValue);

// The same texts as people write them: `key = text` a line, comments behind a "#" in the first column, and the escapes
// \t \n \r \\ and \uXXXX. Of lines with the same key the last one counts.
StringTable parseProperties(std::string_view text);

}  // namespace services
