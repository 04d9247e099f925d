/*
 * Orders two cells of one column for a sort: texts by their sorting keys, numbers and dates by
 * value.
 */
#include "gamekit/sports/model/HeaderBarDataInterface.h"

#include "core/helpers/sortingKey.h"

namespace gamekit {

int compareColumnValues(const ColumnValue& a, const ColumnValue& b) {
  if (a.index() != b.index()) return 0;
  if (auto* st = std::get_if<std::string>(&a)) return sortingKey(*st).compare(sortingKey(std::get<std::string>(b)));
  return a < b ? -1 : b < a;
}

}  // namespace gamekit
