#pragma once

#include "app/model_view/DialogView.h"
#include "shell/login/model/SignUpRules.h"

namespace display {
class Focusgroup;
}

namespace shell {

class TextinputPasswordMaskable;

// The form that asks for a name, an e-mail address, a password and the confirmation of age. It shows what is wrong in
// the bubble (`SpriteSignInError`), which the screen that shows the form must have made. The form's owner disposes it
// when it is told of the closing.
class DialogFulfillBase : public DialogView {
 public:
  enum class Mode {
    NameOnly,
    Full,       // first the name, then a second page with the rest, which may be skipped
    SaveGuest,  // all on one page
    // like SaveGuest, but in one plain column, for the football product; it asks for the name only if the guest has
    // none
    Football,
  };
  DialogFulfillBase(Autocleaner* autocleanerParent, Mode mode);

  void setFocus();
  // Sets the figure and the address of a new account.
  void setCharacter(int32_t bodyType, int32_t idAvatarDesign, const std::string& stEmail = {});
  // Shows the figure in front of the sunburst.
  void showFigure(DisplayObject* figure);
  bool fRequestingEmailAndPassword() const { return m_fRequestingEmailAndPassword; }
  // Goes back to the page with the name.
  void hideEmailAndPassword();
  void close() override;

 protected:
  virtual void onSignUp();
  virtual void signUpComplete();
  virtual void gotoSignIn() = 0;

  // Disables the form while the server is asked.
  virtual void setBusy(bool fBusy);
  void showFault(Kloginerror field, const FString& stMessage);
  // Shows why a sign-up was refused. If the address already has an account, the bubble has a button to the sign-in.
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

// Opens a page of the web server in the player's language: "terms", "privacy" or "affiliates".
void openLinksPage(std::string_view stPage);

}  // namespace shell
