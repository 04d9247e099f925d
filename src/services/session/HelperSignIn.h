#pragma once

#include <string_view>

#include "base/Callback.h"
#include "core/display_strings/FString.h"

namespace services {

// Signs a player in with an e-mail address and the digest of a password.
class HelperSignIn {
 public:
  // Ends in one of the callbacks; an address or password that can't be one does so at once. A success is kept for the
  // next start. There is one sign-in at a time: a new one drops the one before, which then calls nothing.
  static void signIn(std::string_view stEmail, std::string_view stPasswordHash, int32_t cPasswordChars,
                     const Callback<void()>& functionSuccess,
                     const Callback<void(const FString& fsError)>& functionError, bool fGuest = false);
};

}  // namespace services
