#pragma once

#include "app/model_view/DialogView.h"

namespace display {
class Focusgroup;
}

namespace shell {

class TextinputPasswordMaskable;
class ViewSignInUI;
struct WretvalAccount;

// The dialog for signing in by e-mail address and password. On a second page it asks for a link to choose a new
// password.
class DialogEmailSignIn : public DialogView {
 public:
  DialogEmailSignIn(Autocleaner* autocleanerParent, ViewSignInUI* screen);

  void setValuesFromLoginData();
  void hideForgotPassword() { showForgotPassword(false); }
  void setFocus();

 private:
  void showForgotPassword(bool fShow);
  void onSubmit();
  void setBusy(bool fBusy);
  void onSignedIn();
  void onError(const FString& stError);
  void onLinkSent(const WretvalAccount& wretval);

  ViewSignInUI* const m_screen;
  const Ref<Focusgroup> m_focusgroup;
  Ref<Textinput> m_textinputEmail;
  Ref<TextinputPasswordMaskable> m_textinputPassword;
  Ref<Checkbox> m_checkboxRemember;
  Ref<ButtonText> m_buttonSubmit, m_buttonOtherPage;
  Ref<Label> m_labelForgot;
  bool m_fForgot = false, m_fBusy = false;
};

}  // namespace shell
