#include "services/session/KvariantCorvellaSignIn.h"

#include "core/helpers/HelperNumber.h"
#include "services/game_context/Kruntime.h"
#include "services/game_context/URLs.h"

namespace services {

const KvariantCorvellaSignIn KvariantCorvellaSignIn::None{0, true};
const KvariantCorvellaSignIn KvariantCorvellaSignIn::ShellSignOut{-2, false};
const KvariantCorvellaSignIn KvariantCorvellaSignIn::FailedFacebookLogin{-1, false};
const KvariantCorvellaSignIn KvariantCorvellaSignIn::GoToChooseAvatar{2, false};
const KvariantCorvellaSignIn KvariantCorvellaSignIn::SignUpWithGender{3, false};
const KvariantCorvellaSignIn KvariantCorvellaSignIn::SignUpWithName{4, false};
const KvariantCorvellaSignIn KvariantCorvellaSignIn::SignUpFull{5, false};
const KvariantCorvellaSignIn KvariantCorvellaSignIn::GoToEmailSignIn{6, false};

const KvariantCorvellaSignIn* KvariantCorvellaSignIn::current() {
  if (s_current) return s_current;
  s_current = None;
  if (Kruntime::fWeb()) {
    int32_t value = HelperNumber::wrapToInt(HelperNumber::parse(URLs::urlBrowserVars("frontpage")));
    if (const KvariantCorvellaSignIn* named = find(value)) s_current = named;
  }
  return s_current;
}

}  // namespace services
