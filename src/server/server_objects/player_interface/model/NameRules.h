#pragma once

#include <string>
#include <string_view>

#include "base/Namespaces.h"

namespace server {

// What a player may be called: letters, digits, blanks and hyphens. Whoever takes a name from a person cleans it and
// then checks it here, the server too.
struct NameRules {
  static constexpr int kCcharMax = 16;
  // For text fields: `Textinput::setStRestrict`.
  static constexpr const char* stRestrict = "A-Za-z0-9 \\-";

  // Without other characters, without blanks at its ends, and with one at most between two words.
  static std::string clean(std::string_view st);
  // The key of the text that tells of the first rule that a clean name breaks; empty when it is good.
  static std::string_view stkeyFault(std::string_view name);
};

}  // namespace server
