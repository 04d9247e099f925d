#pragma once

#include "services/web_server/Wreq.h"

namespace shell {

// An answer without content: receiving it means success.
struct WretvalAccount : Wretval {
  WretvalAccount(Wreq* wreq, const std::string& stAnswer);
};

// Has the web server send a link with which a new password is chosen.
struct WreqForgotPassword : WreqFor<WretvalAccount> {
  // The request without an argument is for the signed-in player, the other for whoever has that address.
  WreqForgotPassword();
  explicit WreqForgotPassword(std::string_view stEmail);
};

}  // namespace shell
