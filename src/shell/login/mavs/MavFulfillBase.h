#pragma once

#include "app/model_view/Mav.h"
#include "core/display_strings/FString.h"
#include "shell/login/model/SignUpRules.h"

namespace shell {

// How a sign-up form has fared.
class MavLoginStatus : public Mav {
 public:
  using Mav::Mav;

  PROPERTY(bool, fLoginSuccess)
  // Announced last, and at every failure, also of the same field.
  PROPERTY(Kloginerror, loginError, Kloginerror::None)
  PROPERTY(FString, lsLoginErrorTitle)
  PROPERTY(FString, fsLoginErrorMessage)

  // Whether there is none.
  bool fPasses(const std::optional<SignUpFault>& fault);
  // The callbacks for `HelperSignUp`.
  void onSaveGuestSuccess() { fLoginSuccess_(true); }
  void onSaveGuestError(const FString& stMessage);

 private:
  void fail(Kloginerror field, const FString& stMessage);
};

// The entries of a form that saves a guest. Each is cleaned when it is set.
class MavFulfillBase : public Mav {
 public:
  explicit MavFulfillBase(Autocleaner* autocleanerParent);

  const Ref<MavLoginStatus> mavLoginStatus = make<MavLoginStatus>(this);

  PROPERTY(std::string, stCharacterName)
  void stCharacterName(std::string_view st);
  PROPERTY(std::string, stPlayerEmail)
  void stPlayerEmail(std::string_view st);
  PROPERTY_RW(bool, fPlayerAdult)
  // No property, so that no debugger shows it.
  const std::string& stPlayerPassword() const { return m_stPlayerPassword; }
  void stPlayerPassword(std::string_view st);

 protected:
  // What fails is told by the status.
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
