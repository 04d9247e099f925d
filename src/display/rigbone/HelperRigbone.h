#pragma once

#include <string>
#include <string_view>

#include "base/Namespaces.h"

namespace platform {
class Json;
}

namespace display {

// The data files beside animation textures: any bytes, followed by the atlas and the skeleton.
class HelperRigbone {
 public:
  static std::string getUrlForDat(const std::string& txname);
  // Reads the last JSON object and cuts it off: the first call gets the skeleton, the second the atlas. Throws an Error
  // when there is none.
  static platform::Json readObject(std::string_view& bytes);
};

}  // namespace display
