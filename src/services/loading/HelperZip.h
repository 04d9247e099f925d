#pragma once

#include <string>
#include <string_view>

#include "base/Namespaces.h"

namespace services {

class HelperZip {
 public:
  // The contents of the first compressed file in an archive; empty when there is none. Only the files' local headers
  // are read, so the archive's directory may be missing. Throws an Error if the archive is truncated or damaged.
  static std::string extract(std::string_view rgbyteZip);
};

}  // namespace services
