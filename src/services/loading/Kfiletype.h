#pragma once

#include "core/data_structures/Kenum.h"

namespace services {

// What a file is, told by the ending of its address. It decides on the queue and on what the caller gets (`Asset`).
class Kfiletype : public TableRow<Kfiletype> {
 public:
  static const Kfiletype CASK, Image, Sound, Text, JSON, XML, Binary;

  // Letter case and a query don't matter.
  static const Kfiletype* fromUrl(std::string_view url);

 private:
  Kfiletype(std::string_view name, std::string_view stExtensions) : TableRow(name), m_stExtensions(stExtensions) {}

  const std::string_view m_stExtensions;  // each between blanks
};

}  // namespace services
