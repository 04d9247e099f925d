/*
 * Reads leading digits, so "12x" gives 12, while text without a number or out of range leaves 0.
 */
#include "games/slotmachine/hidden_object/model/KmsgtagSHO.h"

#include <charconv>

namespace slotmachine::hidden {

int32_t integerOf(std::string_view st) {
  int32_t value = 0;
  std::from_chars(st.data(), st.data() + st.size(), value);
  return value;
}

}  // namespace slotmachine::hidden
