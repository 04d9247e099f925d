#pragma once

#include <string>
#include <string_view>

#include "base/Namespaces.h"

namespace server {

// The rules for players' names: letters, digits, blanks and hyphens. Every name that a player enters must be cleaned
// and then checked with this, on the client and on the server.
struct NameRules {
  static constexpr int kCcharMax = 16;
  // The allowed characters, for `Textinput::setStRestrict`.
  static constexpr const char* stRestrict = "A-Za-z0-9 \\-";

  // Removes other characters and blanks at the ends, and reduces several blanks to one.
  static std::string clean(std::string_view st);
  // The key of an error message for the first rule that a clean name breaks; empty if it is valid.
  static std::string_view stkeyFault(std::string_view name);
};

}  // namespace server
