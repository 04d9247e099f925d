#pragma once

#include <string>
#include <string_view>

#include "base/Namespaces.h"

namespace platform {
class Json;
}

namespace display {

// The files that lie beside animation textures: anything, and behind it the atlas and the skeleton.
class HelperRigbone {
 public:
  static std::string getUrlForDat(const std::string& txname);
  // Reads the last object and cuts it off: first the skeleton, then the atlas. Throws an Error when there is none.
  static platform::Json readObject(std::string_view& bytes);
};

}  // namespace display
