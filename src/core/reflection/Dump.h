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

// Writes any value on one line, for warnings that quote what was wrong. What counts as false (nothing, 0, "") reads as
// null, and an observable object is written with its properties:
//
//   Output::warn(this, "No such layout: ", Dump().toString(json));
//   { x:1, names:[ "a", "b" ] }
//   [object Room] { id:5, owner:null }
class Dump {
 public:
  bool stripEmptyValues = false;      // leaves out what is null or holds nothing
  std::string_view delimiter = ", ";  // between the members of objects

  std::string toString(const platform::Json& value) const;
  std::string toString(const Value& value) const;

  // Gives an object's properties the values that stand under their names. Names that it doesn't know are skipped.
  static void applyObjectValues(Broadcast& instance, const platform::Json& object);

 private:
  using Inside = std::vector<const Object*>;
  std::string toString(const Value& value, Inside& rgobjectInside) const;
};

}  // namespace core
