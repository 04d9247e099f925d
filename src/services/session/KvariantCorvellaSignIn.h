#pragma once

#include "core/data_structures/Kenum.h"

namespace testing {
class GameContext;
}

namespace services {

// The screen with which the sign-in begins. The hosting page may choose it; otherwise it is the first.
class KvariantCorvellaSignIn : public TableRow<KvariantCorvellaSignIn, int32_t> {
 public:
  static const KvariantCorvellaSignIn None, ShellSignOut, FailedFacebookLogin, GoToChooseAvatar, SignUpWithGender,
      SignUpWithName, SignUpFull, GoToEmailSignIn;

  // Whether a new guest is at once asked to save his account.
  const bool fShowSaveGuestUponFirstTimeUser;

  // Determined at the first call, and kept.
  static const KvariantCorvellaSignIn* current();

 private:
  friend class testing::GameContext;
  KvariantCorvellaSignIn(int32_t value, bool fShowSaveGuestUponFirstTimeUser)
      : TableRow(value), fShowSaveGuestUponFirstTimeUser(fShowSaveGuestUponFirstTimeUser) {}

  inline static const KvariantCorvellaSignIn* s_current = nullptr;
};

}  // namespace services
