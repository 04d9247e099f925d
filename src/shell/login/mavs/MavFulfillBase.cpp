/*
 * Holds the entries and the outcome of the form that saves a guest. Setters clean the entries, and
 * checks and failed saves alike end in `fail`, which publishes the error.
 */
#include "shell/login/mavs/MavFulfillBase.h"

#include "core/helpers/HelperString.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "server/server_objects/player_interface/model/NameRules.h"
#include "services/session/HelperLoginData.h"

namespace shell {

bool MavLoginStatus::fPasses(const std::optional<SignUpFault>& fault) {
  if (!fault) return true;
  lsLoginErrorTitle_(LS(fault->stkeyTitle));
  fail(fault->field, LS(fault->stkeyMessage));
  return false;
}

void MavLoginStatus::onSaveGuestError(const FString& stMessage) {
  // A stored address means that the save was refused for it; other errors are shown at the name.
  fail(HelperLoginData::emailAlreadyInUse().empty() ? Kloginerror::Name : Kloginerror::Email, stMessage);
}

void MavLoginStatus::fail(Kloginerror field, const FString& stMessage) {
  fsLoginErrorMessage_(stMessage);
  // Resets the field without an announcement, so that the next line is a change even if the same
  // field fails twice.
  m_loginError = Kloginerror::None;
  loginError_(field);
}

MavFulfillBase::MavFulfillBase(Autocleaner* autocleanerParent) : Mav(autocleanerParent) {
  stCharacterName(Pcache::playerMe()->name());
}

void MavFulfillBase::stCharacterName(std::string_view st) {
  stCharacterName_(NameRules::clean(st));
}

void MavFulfillBase::stPlayerEmail(std::string_view st) {
  stPlayerEmail_(HelperString::trim(st));
}

void MavFulfillBase::stPlayerPassword(std::string_view st) {
  m_stPlayerPassword = HelperString::trim(st);
}

}  // namespace shell
