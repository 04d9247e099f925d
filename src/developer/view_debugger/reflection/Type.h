#pragma once

#include <string>
#include <vector>

#include "core/broadcasting/Broadcast.h"

namespace developer {

// What an accessor gives for a list that isn't an observable vector.
struct ValueList : virtual Object {
  std::vector<KeptValue> rgvalue;
};

// What the view debugger can show of the objects of one class. That is what the class declares with PROPERTY, ACCESSOR
// and COMMAND; and for plain fields, records and rows of tables, which declare nothing, what "RecordFields.cpp" lists.
class Type {
 public:
  struct Accessor {
    std::string_view name;
    // One of the two.
    const ModelMember* member = nullptr;
    KeptValue (*readField)(const Value& object) = nullptr;

    KeptValue read(const Value& object) const;
  };

  // None for a value that is shown as a line. A class is described once.
  static const Type* fromInstance(const Value& object);

  std::string name;
  // Both with what is inherited, and sorted by name. Of two members of one name the derived class's counts.
  std::vector<Accessor> rgaccessor;
  std::vector<const ModelMember*> rgmethodCommand;

 private:
  static std::vector<Accessor> recordFields(const Value& object);
};

}  // namespace developer
