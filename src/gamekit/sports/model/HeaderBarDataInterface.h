#pragma once

#include <cstdint>
#include <string>
#include <variant>

#include "core/data_structures/Date.h"

namespace gamekit {

// A value by which rows are sorted in one column. It is empty for a column that the row doesn't know.
using ColumnValue = std::variant<std::monostate, std::string, double, Date>;

// Compares for an ascending order: below 0 when `a` comes first. Texts are compared without case; values of different
// types count as equal.
int compareColumnValues(const ColumnValue& a, const ColumnValue& b);

// The data of a row in a sortable list.
class HeaderBarDataInterface {
 public:
  virtual ColumnValue getDataValueByIndex(int32_t index) const = 0;

 protected:
  ~HeaderBarDataInterface() = default;
};

}  // namespace gamekit
