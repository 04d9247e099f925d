/*
 * Reduces typed text to a candidate name, then finds the first rule that it breaks. `stkeyFault`
 * relies on `clean` having run, since it takes each blank for a gap between words.
 */
#include "server/server_objects/player_interface/model/NameRules.h"

#include <algorithm>

#include "core/helpers/HelperString.h"

namespace server {

std::string NameRules::clean(std::string_view st) {
  std::string name;
  for (char c : st) {
    bool fBlank = c == ' ';
    if (fBlank ? !name.empty() && name.back() != ' ' : c == '-' || !HelperString::makeAlphanumeric({&c, 1}).empty()) {
      name += c;
    }
  }
  // At most one blank can be left here, at the end, since leading ones were not added.
  return HelperString::trim(name);
}

std::string_view NameRules::stkeyFault(std::string_view name) {
  if (name.empty()) return "qy.login.character_name.enter";
  if (std::ranges::count(name, ' ') > 2) return "qy.login.character_name.enter_words";
  if (name.size() < 2) return "qy.login.character_name.enter_longer";
  if (name.size() > kCcharMax) return "qy.login.character_name.enter_shorter";
  return {};
}

}  // namespace server
