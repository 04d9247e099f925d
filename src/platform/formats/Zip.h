#pragma once

#include <cstddef>
#include <map>
#include <string>
#include <string_view>

#include "base/Namespaces.h"

namespace platform {

// The files of a ZIP archive by name. They stay in memory, and names are never used as paths.
using ZipFiles = std::map<std::string, std::string, std::less<>>;

inline bool fZip(std::string_view bytes) {
  return bytes.starts_with("PK");
}

// Throws an Error if the archive is damaged or truncated, or if its files together exceed `cbyteMost` when unpacked.
ZipFiles readZip(std::string_view bytes, std::size_t cbyteMost);
// Deterministic: the same files always give the same bytes.
std::string writeZip(const ZipFiles& files);

}  // namespace platform
