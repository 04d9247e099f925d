#include "core/data_structures/Kenum.h"

#include "base/Error.h"
#include "core/debugging/Debugging.h"

namespace core {

namespace kenum_cpp {

// The search tree uses the highest bits first, so these must be well mixed.
uint64_t hash(const RowValue& value) {
  constexpr uint64_t kMultiplier = 0x9E3779B97F4A7C15;
  uint64_t result = uint32_t(value.number);
  for (char byte : value.text) result = (result ^ uint8_t(byte)) * kMultiplier;
  return result * kMultiplier;
}

std::string toText(const RowValue& value) {
  return value.text.data() ? std::string(value.text) : text(value.number);
}

}  // namespace kenum_cpp

Row::Row(RowList& rows, const RowValue& value) : m_value(value) {
  (rows.m_last ? rows.m_last->m_following : rows.m_first) = this;
  rows.m_last = this;
  if (rows.m_first == this) return;
  // Rows of the same value lie on one path of the tree, the first one on top.
  const Row* above = rows.m_first;
  uint64_t bits = kenum_cpp::hash(value);
  for (; above->m_below[bits >> 63]; bits <<= 1) above = above->m_below[bits >> 63];
  above->m_below[bits >> 63] = this;
}

std::string Row::toString() const {
  return kenum_cpp::toText(m_value);
}

const Row* RowList::find(const RowValue& value) const {
  const Row* row = m_first;
  for (uint64_t bits = kenum_cpp::hash(value); row && row->m_value != value; bits <<= 1) row = row->m_below[bits >> 63];
  return row;
}

const Row* RowList::lookup(const RowValue& value) const {
  if (const Row* row = find(value)) return row;
  if (Future::fEnabled()) throw Error("Unknown value for enum: ", kenum_cpp::toText(value));
  return m_first;
}

}  // namespace core
