#pragma once

#include <string_view>

namespace shell {

class MavShellZV;

// Follows a deep link: a short text that names a screen or a place, such as "menu/help" or "place/poolside". Links come
// from the hosting page and from the news. An unknown link is logged as a warning, and does nothing.
struct HelperDeeplink {
  static void gotoLink(std::string_view deeplink, MavShellZV* mavShell);
};

}  // namespace shell
