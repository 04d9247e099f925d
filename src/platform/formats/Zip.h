#pragma once

#include <cstddef>
#include <map>
#include <string>
#include <string_view>

#include "base/Namespaces.h"

namespace platform {

// The files of a ZIP archive by their names. They stay in memory: a name never becomes a path.
using ZipFiles = std::map<std::string, std::string, std::less<>>;

inline bool fZip(std::string_view bytes) {
  return bytes.starts_with("PK");
}

// Throws an Error when the archive is damaged or cut off, or when its files together grow beyond `cbyteMost`.
ZipFiles readZip(std::string_view bytes, std::size_t cbyteMost);
// The same files always give the same bytes.
std::string writeZip(const ZipFiles& files);

}  // namespace platform
