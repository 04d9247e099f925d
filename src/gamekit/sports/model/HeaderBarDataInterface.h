#pragma once

#include <cstdint>
#include <string>
#include <variant>

#include "core/data_structures/Date.h"

namespace gamekit {

// What a row is sorted by in one column; nothing for a column that it doesn't know.
using ColumnValue = std::variant<std::monostate, std::string, double, Date>;

// Ascending: below 0 when `a` comes first. Texts are compared without case; values of different kinds are equal.
int compareColumnValues(const ColumnValue& a, const ColumnValue& b);

// What the rows of a sortable list stand for.
class HeaderBarDataInterface {
 public:
  virtual ColumnValue getDataValueByIndex(int32_t index) const = 0;

 protected:
  ~HeaderBarDataInterface() = default;
};

}  // namespace gamekit
