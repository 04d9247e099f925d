/*
 * Signs a player in by address and password, and on a second page requests a link for a new
 * password. Both pages share the address field and the submit button; m_fForgot tells which page
 * is showing. onSubmit checks the address, sets the dialog busy, which also locks the screen, and
 * sends the request of the current page. Failures and a sent link end the busy state, whereas a
 * successful sign-in keeps it and completes the screen.
 */
#include "shell/signin/DialogEmailSignIn.h"

#include "core/helpers/HelperString.h"
#include "display/buttons/ButtonText.h"
#include "display/checkboxes/Checkbox.h"
#include "display/styles/KstyleGame.h"
#include "display/text_entry/Textinput.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "platform/formats/Digest.h"
#include "services/session/HelperLoginData.h"
#include "services/session/HelperSignIn.h"
#include "shell/login/Ktrackloginstep.h"
#include "shell/login/WreqForgotPassword.h"
#include "shell/login/views/SpriteSignInError.h"
#include "shell/login/views/TextinputPasswordMaskable.h"
#include "shell/signin/ViewSignInUI.h"

namespace shell {

// The dialog has no close button, since the Back button of the screen leads away from it.
DialogEmailSignIn::DialogEmailSignIn(Autocleaner* autocleanerParent, ViewSignInUI* screen)
    : DialogView(autocleanerParent, KstyleDialog::Standard->clone().styleButtonClose(nullptr).finish(), nullptr, 1000,
                 800, LS("qy.login.sign_in"), false),
      m_screen(screen),
      m_focusgroup(make<Focusgroup>()) {
  m_textinputEmail = mkTextinput(style()->styleTextinput(), 800, 140);
  m_textinputEmail->setStPrompt(LS("qy.login.email"));
  m_textinputPassword = make<TextinputPasswordMaskable>(this, m_focusgroup);
  m_checkboxRemember = mkCheckbox(KstyleCheckbox::Standard, LS("qy.login.remember_me"));
  Clicked submit{this, &DialogEmailSignIn::onSubmit};
  // The blank is replaced at the end of the constructor, where showForgotPassword sets the labels
  // of both buttons.
  m_buttonSubmit = mkButtonText(style()->styleButtonConfirm(), FString::Space, 600, -1, submit);
  buttonEnter = m_buttonSubmit.get();
  m_buttonOtherPage =
      mkButtonText(KstyleGame::SmallClear, FString::Space, 600, -1,
                   {this, [](DialogEmailSignIn* dialog) { dialog->showForgotPassword(!dialog->m_fForgot); }});
  // Otherwise a double click on the second button would turn the page and at once turn it back.
  for (Button* button : {m_buttonSubmit.get(), m_buttonOtherPage.get()}) button->countDoubleClickOnce();
  std::vector<Layp> column{m_textinputEmail, 30, m_textinputPassword, 30, m_checkboxRemember, 40,
                           m_buttonSubmit,   40, m_buttonOtherPage};
  Layr::listV(Krefpt::Top, 0, column, spriteContent());
  Layr::centerX(widthContent() / 2, column);
  // Must follow the centring, which would move the box away from the left edge of the address
  // field again.
  m_checkboxRemember->setX(m_textinputEmail->x());
  m_labelForgot = mkLabel(FString::Space, KstyleText::BodyMedium->clone().centerXY().finish(), widthContent(), 260);
  // The text takes the place of the password field; showForgotPassword shows one or the other.
  m_labelForgot->setY(m_textinputPassword->y());
  spriteContent()->addChild(m_labelForgot);

  // The password field isn't added here, because showForgotPassword adds and removes it, so that
  // the focus can't get to it while it is hidden.
  m_focusgroup->add(m_textinputEmail);
  subscribeTrig(m_textinputEmail, m_textinputEmail->trig_enter, submit);
  subscribeTrig(m_textinputPassword, m_textinputPassword->trig_enter, submit);
  subscribe(m_textinputEmail, m_textinputEmail->prop_stInput, &SpriteSignInError::clearFeedback);
  subscribeTrig(m_textinputPassword, m_textinputPassword->trig_changed, &SpriteSignInError::clearFeedback);
  // The values come first, since showForgotPassword sets the focus according to whether the
  // address is empty.
  setValuesFromLoginData();
  showForgotPassword(false);
}

// An address already in use takes precedence over the stored one and leaves the password empty, as
// the stored hash needn't belong to it. Otherwise asterisks stand for a stored hash, and onSubmit
// recognises them.
void DialogEmailSignIn::setValuesFromLoginData() {
  std::string stEmailInUse = HelperLoginData::emailAlreadyInUse();
  bool fPassword = stEmailInUse.empty() && !HelperLoginData::passHash().empty();
  m_textinputEmail->setStInput(stEmailInUse.empty() ? HelperLoginData::email() : stEmailInUse);
  m_textinputPassword->setStInput(fPassword ? HelperLoginData::passAsterisks() : "");
  // Without a stored choice the box is ticked.
  m_checkboxRemember->setChecked(!HelperLoginData::fHasRememberMe() || HelperLoginData::fRememberMe());
}

void DialogEmailSignIn::setFocus() {
  offerFocus(m_fForgot || m_textinputEmail->fEmpty() ? m_textinputEmail.get() : m_textinputPassword->textinput());
}

void DialogEmailSignIn::showForgotPassword(bool fShow) {
  SpriteSignInError::clearFeedback();
  m_fForgot = fShow;
  m_textinputPassword->setVisible(!fShow);
  m_checkboxRemember->setVisible(!fShow);
  fShow ? m_textinputPassword->removeFromFocusgroup() : m_textinputPassword->addToFocusgroup();
  m_labelForgot->setVisible(fShow);
  // Set at each change of page, because onLinkSent may have replaced the description.
  m_labelForgot->setSt(LS("qy.login.forgot.description"));
  setStTitle(fShow ? LS("qy.login.forgot.title") : LS("qy.login.sign_in"));
  m_buttonOtherPage->setSt(fShow ? LS("qy.login.forgot.back") : LS("qy.login.forgot"));
  // This also labels the submit button according to m_fForgot, which therefore has to be set
  // before.
  setBusy(false);
  setFocus();
}

void DialogEmailSignIn::setBusy(bool fBusy) {
  // The screen is told of real changes only. The call from the constructor thus doesn't reach a
  // screen that is still being built, and a mere refresh of the label can't release a lock held
  // for another reason.
  if (std::exchange(m_fBusy, fBusy) != fBusy) m_screen->lock(fBusy);
  m_buttonSubmit->setEnabled(!fBusy);
  m_buttonSubmit->setSt(m_fForgot ? LS("qy.login.forgot.send")
                        : fBusy   ? LS("qy.login.signing_in")
                                  : LS("qy.login.sign_in"));
}

void DialogEmailSignIn::onSubmit() {
  // Enter in a text field gets here without the button, so disabling the button isn't enough.
  if (m_fBusy) return;
  std::string stEmail = HelperString::trim(m_textinputEmail->stInput());
  if (!HelperString::isEmailValid(stEmail))
    return SpriteSignInError::setFeedback(LS("qy.login.email.enter"), m_textinputEmail);
  SpriteSignInError::clearFeedback();
  setBusy(true);
  if (m_fForgot) {
    make<WreqForgotPassword>(stEmail)->send(this, {this, &DialogEmailSignIn::onLinkSent});
    return;
  }
  std::string stPassword = HelperString::trim(m_textinputPassword->stInput());
  // Asterisks left untouched mean the remembered password, whose stored hash is sent. Any other
  // entry is hashed now.
  bool fRemembered = !HelperLoginData::passHash().empty() && stPassword == HelperLoginData::passAsterisks();
  std::string stHash = fRemembered ? HelperLoginData::passHash() : platform::sha1(stPassword);
  // Stored before the answer, so the choice is kept even if the sign-in fails.
  HelperLoginData::fRememberMe(m_checkboxRemember->fChecked());
  HelperSignIn::signIn(stEmail, stHash, int32_t(countCodeUnits(stPassword)), {this, &DialogEmailSignIn::onSignedIn},
                       {this, &DialogEmailSignIn::onError});
}

void DialogEmailSignIn::onSignedIn() {
  Ktrackloginstep::LoginComplete.track();
  m_screen->complete();
}

void DialogEmailSignIn::onError(const FString& stError) {
  setBusy(false);
  SpriteSignInError::setFeedback(stError, m_textinputPassword);
}

// The page stays open and its button works again, so the player can ask for another link.
void DialogEmailSignIn::onLinkSent(const WretvalAccount& wretval) {
  setBusy(false);
  if (!wretval.fSuccess()) return SpriteSignInError::setFeedback(LS("qy.login.unreachable"), m_textinputEmail);
  m_labelForgot->setSt(LS("qy.login.forgot.sent"));
}

}  // namespace shell
