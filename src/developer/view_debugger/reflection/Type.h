#pragma once

#include <string>
#include <vector>

#include "core/broadcasting/Broadcast.h"

namespace developer {

// The value of an accessor whose list isn't an observable vector.
struct ValueList : virtual Object {
  std::vector<KeptValue> rgvalue;
};

// The members of a class that the view debugger can show. These are the ones that the class declares with PROPERTY,
// ACCESSOR and COMMAND. Plain fields, records and rows of tables declare nothing, and are listed in RecordFields.cpp.
class Type {
 public:
  struct Accessor {
    std::string_view name;
    // One of the two is set.
    const ModelMember* member = nullptr;
    KeptValue (*readField)(const Value& object) = nullptr;

    KeptValue read(const Value& object) const;
  };

  // Null for a value that is shown as a line of text. There is one `Type` for each class.
  static const Type* fromInstance(const Value& object);

  std::string name;
  // The members, with the inherited ones, sorted by name. If two members have the same name, the derived class's is
  // listed.
  std::vector<Accessor> rgaccessor;
  std::vector<const ModelMember*> rgmethodCommand;

 private:
  static std::vector<Accessor> recordFields(const Value& object);
};

}  // namespace developer
