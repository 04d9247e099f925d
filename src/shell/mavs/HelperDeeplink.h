#pragma once

#include <string_view>

namespace shell {

class MavShellZV;

// Follows a short text that names a screen or a place: "menu/help", "place/poolside". The hosting page and the news
// have them. What isn't understood is a warning in the log, and changes nothing.
struct HelperDeeplink {
  static void gotoLink(std::string_view deeplink, MavShellZV* mavShell);
};

}  // namespace shell
