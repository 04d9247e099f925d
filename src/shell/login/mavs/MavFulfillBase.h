#pragma once

#include "app/model_view/Mav.h"
#include "core/display_strings/FString.h"
#include "shell/login/model/SignUpRules.h"

namespace shell {

// The state of a sign-up form: the success, or the latest error.
class MavLoginStatus : public Mav {
 public:
  using Mav::Mav;

  PROPERTY(bool, fLoginSuccess)
  // The field that the latest error is about. It is announced after the error's texts, and at every failure, even if
  // the field is the same again.
  PROPERTY(Kloginerror, loginError, Kloginerror::None)
  PROPERTY(FString, lsLoginErrorTitle)
  PROPERTY(FString, fsLoginErrorMessage)

  // Reports a fault, and returns whether there was none.
  bool fPasses(const std::optional<SignUpFault>& fault);
  // Callbacks for `HelperSignUp`.
  void onSaveGuestSuccess() { fLoginSuccess_(true); }
  void onSaveGuestError(const FString& stMessage);

 private:
  void fail(Kloginerror field, const FString& stMessage);
};

// What the player enters to save a guest's account. Each entry is cleaned when it is set.
class MavFulfillBase : public Mav {
 public:
  explicit MavFulfillBase(Autocleaner* autocleanerParent);

  const Ref<MavLoginStatus> mavLoginStatus = make<MavLoginStatus>(this);

  PROPERTY(std::string, stCharacterName)
  void stCharacterName(std::string_view st);
  PROPERTY(std::string, stPlayerEmail)
  void stPlayerEmail(std::string_view st);
  PROPERTY_RW(bool, fPlayerAdult)
  // The password is no property, so that the view debugger doesn't show it.
  const std::string& stPlayerPassword() const { return m_stPlayerPassword; }
  void stPlayerPassword(std::string_view st);

 protected:
  // Check one entry each, and report a fault to `mavLoginStatus`.
  bool fValidName() { return mavLoginStatus->fPasses(SignUpRules::checkName(stCharacterName())); }
  bool fValidEmail() { return mavLoginStatus->fPasses(SignUpRules::checkEmail(stPlayerEmail())); }
  bool fValidPassword() {
    return mavLoginStatus->fPasses(SignUpRules::checkPassword(m_stPlayerPassword, stCharacterName()));
  }
  bool fValidAge() { return mavLoginStatus->fPasses(SignUpRules::checkAge(fPlayerAdult())); }

 private:
  std::string m_stPlayerPassword;
};

}  // namespace shell
