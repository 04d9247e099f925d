#pragma once

#include "core/data_structures/Kenum.h"

namespace testing {
class GameContext;
}

namespace services {

// Where the sign-in screens begin. The hosting page may say so; everywhere else they begin at the beginning.
class KvariantCorvellaSignIn : public TableRow<KvariantCorvellaSignIn, int32_t> {
 public:
  static const KvariantCorvellaSignIn None, ShellSignOut, FailedFacebookLogin, GoToChooseAvatar, SignUpWithGender,
      SignUpWithName, SignUpFull, GoToEmailSignIn;

  // A new guest is offered at once to save his account.
  const bool fShowSaveGuestUponFirstTimeUser;

  // Decided when it is first asked for, and kept.
  static const KvariantCorvellaSignIn* current();

 private:
  friend class testing::GameContext;
  KvariantCorvellaSignIn(int32_t value, bool fShowSaveGuestUponFirstTimeUser)
      : TableRow(value), fShowSaveGuestUponFirstTimeUser(fShowSaveGuestUponFirstTimeUser) {}

  inline static const KvariantCorvellaSignIn* s_current = nullptr;
};

}  // namespace services
