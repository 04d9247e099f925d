#pragma once

#include <string_view>

#include "base/Callback.h"
#include "core/display_strings/FString.h"

namespace services {

// Signs a player in with an e-mail address and the hash of a password.
class HelperSignIn {
 public:
  // Calls one of the two callbacks; at once if the address or password is invalid. A success is remembered for the next
  // start. There is one sign-in at a time: a new one cancels the previous one, which then calls nothing.
  static void signIn(std::string_view stEmail, std::string_view stPasswordHash, int32_t cPasswordChars,
                     const Callback<void()>& functionSuccess,
                     const Callback<void(const FString& fsError)>& functionError, bool fGuest = false);
};

}  // namespace services
