#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/reflection/Value.h"

namespace platform {
class Json;
}

namespace core {

class Broadcast;

// Writes any value on one line, for warnings that quote what was wrong. Null, 0 and empty texts are written as null, an
// observable object with its properties:
//
//   Output::warn(this, "No such layout: ", Dump().toString(json));
//   { x:1, names:[ "a", "b" ] }
//   [object Room] { id:5, owner:null }
class Dump {
 public:
  bool stripEmptyValues = false;      // leaves out null and empty members
  std::string_view delimiter = ", ";  // between the members of objects

  std::string toString(const platform::Json& value) const;
  std::string toString(const Value& value) const;

  // Sets an object's properties to the values that the JSON object has under their names. Unknown names are skipped.
  static void applyObjectValues(Broadcast& instance, const platform::Json& object);

 private:
  using Inside = std::vector<const Object*>;
  std::string toString(const Value& value, Inside& rgobjectInside) const;
};

}  // namespace core
