#pragma once

#include "core/data_structures/Kenum.h"

namespace services {

// A file's type, told by the extension in its address. It decides which queue loads the file, and what the caller gets
// (`Asset`).
class Kfiletype : public TableRow<Kfiletype> {
 public:
  static const Kfiletype CASK, Image, Sound, Text, JSON, XML, Binary;

  // Ignores letter case and any query.
  static const Kfiletype* fromUrl(std::string_view url);

 private:
  Kfiletype(std::string_view name, std::string_view stExtensions) : TableRow(name), m_stExtensions(stExtensions) {}

  const std::string_view m_stExtensions;  // separated by blanks, with one at either end
};

}  // namespace services
