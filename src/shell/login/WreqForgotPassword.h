#pragma once

#include "services/web_server/Wreq.h"

namespace shell {

// The answer of a servlet that only has to arrive. A call that failed is no success.
struct WretvalAccount : Wretval {
  WretvalAccount(Wreq* wreq, const std::string& stAnswer);
};

// Has the web server send a link with which a new password is chosen.
struct WreqForgotPassword : WreqFor<WretvalAccount> {
  // For the signed-in player, and for whoever has that address.
  WreqForgotPassword();
  explicit WreqForgotPassword(std::string_view stEmail);
};

}  // namespace shell
