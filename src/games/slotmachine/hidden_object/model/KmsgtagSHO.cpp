#include "games/slotmachine/hidden_object/model/KmsgtagSHO.h"

#include <charconv>

namespace slotmachine::hidden {

std::vector<std::string_view> partsOf(std::string_view st, char separator) {
  std::vector<std::string_view> parts;
  for (std::size_t end; (end = st.find(separator)) != st.npos; st.remove_prefix(end + 1)) {
    parts.push_back(st.substr(0, end));
  }
  parts.push_back(st);
  return parts;
}

int32_t integerOf(std::string_view st) {
  int32_t value = 0;
  std::from_chars(st.data(), st.data() + st.size(), value);
  return value;
}

}  // namespace slotmachine::hidden
