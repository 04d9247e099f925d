#pragma once

#include "app/model_view/DialogView.h"
#include "shell/login/model/SignUpRules.h"

namespace display {
class Focusgroup;
}

namespace shell {

class TextinputPasswordMaskable;

// The form that asks for a name, an e-mail address, a password and the confirmation of age. It shows what is wrong in
// the bubble (`SpriteSignInError`), which whoever shows the form has made. Closing only tells of it.
class DialogFulfillBase : public DialogView {
 public:
  enum class Mode {
    NameOnly,
    Full,       // the name, and then on a second page the rest, which may be skipped
    SaveGuest,  // all on one page
    Football,   // the same as one plain column, for the football product; the name only if the guest has none
  };
  DialogFulfillBase(Autocleaner* autocleanerParent, Mode mode);

  void setFocus();
  // The figure of a new account.
  void setCharacter(int32_t bodyType, int32_t idAvatarDesign, const std::string& stEmail = {});
  // In front of the burst.
  void showFigure(DisplayObject* figure);
  bool fRequestingEmailAndPassword() const { return m_fRequestingEmailAndPassword; }
  // Back to the page of the name.
  void hideEmailAndPassword();
  void close() override;

 protected:
  virtual void onSignUp();
  virtual void signUpComplete();
  virtual void gotoSignIn() = 0;

  // It takes no input while the server is asked.
  virtual void setBusy(bool fBusy);
  void showFault(Kloginerror field, const FString& stMessage);
  // Of the sign-up: with the way to the sign-in, if the address has an account.
  void showRefusal(Kloginerror field, const FString& stMessage);

  Ref<Textinput> textinputName, textinputEmail;
  Ref<TextinputPasswordMaskable> textinputPasswordMaskable;
  Ref<Checkbox> checkboxAgeRequirement;
  Ref<ButtonText> buttonSignUp;

 private:
  void makeControls();
  Ref<Container> mkColumn(const std::vector<Ref<DisplayObject>>& rgdob);
  Ref<Container> mkEmailPage(bool fName, const Ref<ButtonText>& buttonInstead);
  void showPlainPage(bool fName);
  Ref<DisplayObject> mkRewardRow();
  Ref<DisplayObject> mkTermsRow();
  DisplayObject* controlOf(Kloginerror field) const;

  bool fPasses(const std::optional<SignUpFault>& fault);
  bool fValidName();
  void onNameEntered();
  void onContinue();
  void turnPage(bool fToEmail);
  void onPageTurned();
  void onSignUpWithoutEmail();
  void onError(const FString& stError);
  void onPasswordChanged();
  void clearFeedback();

  const Mode m_mode;
  FString m_stTitleBase;
  const Ref<Focusgroup> m_focusgroup;
  Ref<Container> m_pageName, m_pageEmail;
  Ref<ButtonText> m_buttonSignUpGuest;
  int32_t m_bodyType = 0, m_idAvatarDesign = 0;
  bool m_fRequestingEmailAndPassword = false, m_fBypassedEmailAndPassword = false;
};

// A page of the web server in the player's language: "terms", "privacy", "affiliates".
void openLinksPage(std::string_view stPage);

}  // namespace shell
