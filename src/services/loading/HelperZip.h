#pragma once

#include <string>
#include <string_view>

#include "base/Namespaces.h"

namespace services {

class HelperZip {
 public:
  // What the first compressed file of an archive holds; empty when there is none. Only what stands before each file is
  // read, so the archive's directory may be missing. Throws an Error when the archive is cut off or damaged.
  static std::string extract(std::string_view rgbyteZip);
};

}  // namespace services
