/*
 * Builds and runs the sign-up form, which asks for a name, for an address with password and age,
 * or for both, depending on the mode. The constructor makes the controls and lays them out on
 * pages; in `Mode::Full` the name page fades into the email page and back. Entries are checked by
 * `SignUpRules` and handed to `HelperSignUp`, whose callbacks are `signUpComplete` and `onError`.
 * `m_fRequestingEmailAndPassword` tells which entry is being asked for, and so steers focus, title
 * and page turns.
 */
#include "shell/login/views/DialogFulfillBase.h"

#include <algorithm>

#include "core/helpers/HelperString.h"
#include "display/buttons/ButtonText.h"
#include "display/checkboxes/Checkbox.h"
#include "display/currency/LabelCurrency.h"
#include "display/layout/HelperDob.h"
#include "display/layout/Thumb.h"
#include "display/styles/KstyleGame.h"
#include "display/text_entry/Textinput.h"
#include "display/text_rendering/Label.h"
#include "display/text_rendering/number_formatting/Numformat.h"
#include "display/texture_assets/ImageX.h"
#include "platform/glaze/Stage.h"
#include "platform/window/Window.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "server/server_objects/player_interface/model/NameRules.h"
#include "services/game_context/HelperBrowser.h"
#include "services/game_context/Kenv.h"
#include "services/game_context/URLs.h"
#include "services/localization/Klocale.h"
#include "services/session/HelperLogin.h"
#include "services/session/HelperLoginData.h"
#include "services/tweening/TweenerGroup.h"
#include "shell/login/HelperSignUp.h"
#include "shell/login/Ktrackloginstep.h"
#include "shell/login/views/SpriteSignInError.h"
#include "shell/login/views/TextinputPasswordMaskable.h"

namespace shell {

namespace dialogFulfillBase_cpp {

using Mode = DialogFulfillBase::Mode;

constexpr double kWidthContent = 1680, kWidthPlain = 900, kWidthField = 800, kHeightField = 140, kWidthButton = 600,
                 kDy = 18, kSizeTerms = 50;

// Whether the form is shown to a guest who has just been made. He can't close it, but can choose to stay a guest.
bool fFirstTimeSave(Mode mode) {
  return mode == Mode::SaveGuest && HelperLogin::fFirstTimeUser();
}

Ref<StyleDialog> styleOf(Mode mode) {
  BuilderStyleDialog style = KstyleDialog::Standard->clone();
  style.txnameBackground("login/sign_in/frames/dialog").sliceBackground(Slice9(18, 286, 18, 18)).txnameHighlight("");
  style.marginTop(310);
  if (fFirstTimeSave(mode)) style.styleButtonClose(nullptr);
  return style.finish();
}

BuilderStyleText bold() {
  return StyleText::build().ktypeface(Ktypeface::AllerBold).size(60).color(0xFFFFFF);
}

}  // namespace dialogFulfillBase_cpp

// The form for a new guest is higher, since it also holds the button for staying a guest and the
// "or" above it. The focus group is made before the body runs, because `makeControls` hands it to
// the password field.
DialogFulfillBase::DialogFulfillBase(Autocleaner* autocleanerParent, Mode mode)
    : DialogView(autocleanerParent, dialogFulfillBase_cpp::styleOf(mode), nullptr,
                 mode == Mode::Football ? dialogFulfillBase_cpp::kWidthPlain : dialogFulfillBase_cpp::kWidthContent,
                 dialogFulfillBase_cpp::fFirstTimeSave(mode) ? 1060 : 840),
      m_mode(mode),
      m_focusgroup(make<Focusgroup>()) {
  using namespace dialogFulfillBase_cpp;
  fAutoRemoveAndDisposeOnClose = false;
  // Makes the controls for all modes, though a mode may leave some of them off its pages. Whether
  // the name field is shown is therefore asked by its parent.
  makeControls();
  onNotice(Notice::AddedToStage, {this, &DialogFulfillBase::setFocus});
  if (mode == Mode::Football) {
    const PlayerMe* me = Pcache::playerMe();
    m_stTitleBase = LS("qy.brannock.mobile.save_account");
    setStTitle(m_stTitleBase);
    textinputName->setStPrompt(LS("qy.brannock.mobile.username"));
    // A chosen name is filled in although its field isn't shown, because `onSignUp` reads the name
    // from there.
    if (me->fChoseName()) textinputName->setStInput(me->name());
    showPlainPage(!me->fChoseName());
    return;
  }
  Ref<ImageX> burst = mkImage("login/sign_in/frames/burst");
  burst->setScale(2);
  auto backdrop = make<Container>();
  // Clips the burst to the inside of the frame. The 18 and 286 are the margins that `styleOf`
  // gives the background, and have to change with them.
  backdrop->setClipRect(Rect{18, 286, width() - 36, height() - 286 - 18});
  Layr::centerX(width() / 4, burst, backdrop);
  Layr::centerY(height() / 2 + 120, burst);
  addChildAt(backdrop, 1);

  if (mode == Mode::SaveGuest) {
    const PlayerMe* me = Pcache::playerMe();
    m_stTitleBase = me->fChoseName() ? LS("qy.login.sign_up.save_named_guest", me->name())
                                     : LS("qy.login.sign_up.save_unnamed_guest");
    if (me->fChoseName()) textinputName->setStInput(me->name());
    // Stays null unless the guest is new; `mkEmailPage` then leaves out both the button and the
    // "or".
    Ref<ButtonText> buttonPlayAsGuest;
    if (fFirstTimeSave(mode)) {
      buttonPlayAsGuest = mkButtonText(style()->styleButtonClear(), LS("qy.login.play.guest"), kWidthButton, -1,
                                       {this, &Dialog::close});
      buttonEscape = buttonPlayAsGuest.get();
    }
    m_pageEmail = mkEmailPage(true, buttonPlayAsGuest);
    // This mode has a single page, so the flag merely puts the focus on the address when the name
    // is known already.
    m_fRequestingEmailAndPassword = me->fChoseName();
    spriteContent()->addChild(m_pageEmail);
    m_focusgroup->addRange({textinputName.get(), textinputEmail.get()});
    textinputPasswordMaskable->addToFocusgroup();
  } else {
    m_stTitleBase = LS("qy.login.name_character");
    auto buttonContinue = mkButtonText(style()->styleButtonConfirm(), LS("qy.login.continue"), kWidthButton, -1,
                                       {this, &DialogFulfillBase::onContinue});
    // With `Mode::Full` the button leads to the second page, otherwise it signs up at once.
    m_pageName = mkColumn({textinputName, mode == Mode::Full ? buttonContinue : buttonSignUp});
    Layr::alignX(Krefpt::Right, widthContent(), m_pageName, spriteContent());
    // The page is made but not added yet; `turnPage` does that.
    if (mode == Mode::Full) m_pageEmail = mkEmailPage(false, m_buttonSignUpGuest);
  }
  setStTitle(m_stTitleBase);
}

void DialogFulfillBase::makeControls() {
  using namespace dialogFulfillBase_cpp;
  textinputName = mkTextinput(style()->styleTextinput(), kWidthField, kHeightField);
  textinputName->setStPrompt(LS("qy.login.character_name"));
  textinputName->setCcharMax(NameRules::kCcharMax);
  textinputName->setStRestrict(NameRules::stRestrict);
  textinputEmail = mkTextinput(style()->styleTextinput(), kWidthField, kHeightField);
  textinputEmail->setStPrompt(LS("qy.login.email"));
  textinputPasswordMaskable = make<TextinputPasswordMaskable>(this, m_focusgroup, true);
  Callback<void(Triggering*)> signUp{this, &DialogFulfillBase::onSignUp};
  checkboxAgeRequirement = mkCheckbox(KstyleCheckbox::Standard, LS("qy.login.age_requirement"), false,
                                      {this, &DialogFulfillBase::clearFeedback});
  buttonSignUp = mkButtonText(style()->styleButtonConfirm(), FString::Space, kWidthButton, -1, signUp);
  m_buttonSignUpGuest = mkButtonText(style()->styleButtonCancel(), FString::Space, kWidthButton, -1,
                                     {this, &DialogFulfillBase::onSignUpWithoutEmail});
  // Writes the labels of the two buttons, which were made with a mere space, so it must come after
  // them.
  setBusy(false);

  TextinputPasswordMaskable* password = textinputPasswordMaskable;
  // Enter in the name field may mean going on to the next page, while in the other two fields it
  // signs up.
  subscribeTrig(textinputName, textinputName->trig_enter, {this, &DialogFulfillBase::onNameEntered});
  subscribeTrig(textinputEmail, textinputEmail->trig_enter, signUp);
  subscribeTrig(password, password->trig_enter, signUp);
  subscribe(textinputName, textinputName->prop_stInput, {this, &DialogFulfillBase::clearFeedback});
  subscribe(textinputEmail, textinputEmail->prop_stInput, {this, &DialogFulfillBase::clearFeedback});
  subscribeTrig(password, password->trig_changed, {this, &DialogFulfillBase::onPasswordChanged});
}

// Stacks the objects in a column, centred in the content's height if there is room.
Ref<Container> DialogFulfillBase::mkColumn(const std::vector<Ref<DisplayObject>>& rgdob) {
  using namespace dialogFulfillBase_cpp;
  auto column = make<Container>();
  std::vector<Layp> rglayp;
  for (const Ref<DisplayObject>& dob : rgdob) {
    // Callers pass null for what their mode doesn't show.
    if (!dob) continue;
    // These two stand between others that take a finger.
    bool fTight = dob == textinputEmail || dob == checkboxAgeRequirement;
    // The extra height that a finger needs is split above and below the object. If `forThumb`
    // asked for 160 where a field has 140, there would be 10 above and 10 + 18 below.
    double dyThumb = fTight ? forThumb(dob->height(), kDy) - dob->height() : 0;
    rglayp.insert(rglayp.end(), {dyThumb / 2, dob, dyThumb / 2 + kDy});
  }
  Layr::listV(Krefpt::Top, 0, rglayp, column);
  Layr::centerX(kWidthField / 2, rglayp);
  // A column of 601 in a content of 800 starts at 99, as 99.5 is cut to a whole number. One that
  // is too high starts at 0 instead of above the content.
  column->setY(std::max(0., std::trunc((heightContent() - column->height()) / 2)));
  return column;
}

Ref<Container> DialogFulfillBase::mkEmailPage(bool fName, const Ref<ButtonText>& buttonInstead) {
  using namespace dialogFulfillBase_cpp;
  auto page = make<Container>();
  Ref<ImageX> bags = mkImage("login/sign_in/icons/coin_bags"), bagsMirrored = mkImage("login/sign_in/icons/coin_bags");
  bags->setPosition(-40, heightContent() - bags->height() + 40);
  // Mirrors the image about its own left edge, so the 860 set next is where its right edge lies.
  // The pair is then symmetric about 410, left of the column.
  bagsMirrored->setScaleX(-1);
  bagsMirrored->setPosition(860, bags->y());
  page->addChild(bags);
  page->addChild(bagsMirrored);

  Ref<Container> column =
      mkColumn({mkRewardRow(), fName ? textinputName : nullptr, textinputEmail, textinputPasswordMaskable,
                checkboxAgeRequirement, buttonSignUp,
                buttonInstead ? mkLabel(LS("qy.login.or"), bold().size(44).finish()) : nullptr, buttonInstead});
  // Puts the column at the right: in a content of 1680 it starts at 880.
  column->setX(widthContent() - kWidthField);
  page->addChild(column);

  // The size limit for this row is its width at the smallest readable letters, if that is more
  // than the column. A row of 1000 with least letters of 45 instead of 50 may keep 900.
  Ref<DisplayObject> terms = mkTermsRow();
  // On a phone the row gets longer than the column rather than unreadable.
  HelperDob::shrinkToFit(terms, std::max(kWidthField, terms->width() * leastLetters() / kSizeTerms), -1);
  // Centres the row below the column, but keeps its right end within the content. With the column
  // at 880 and a row of 900 the centre is 1230, not 1280.
  Layr::centerX(std::min(column->x() + kWidthField / 2, widthContent() - terms->width() / 2), terms, page);
  terms->setY(std::max(heightContent() + 100, column->y() + column->height() + 30));
  return page;
}

// Builds the page of the football form. It is built again with the name if the server has refused that.
void DialogFulfillBase::showPlainPage(bool fName) {
  using namespace dialogFulfillBase_cpp;
  // The old page is kept until the controls have been put on the new one, so that its removal
  // below doesn't take them along.
  Ref<Container> pageOld = std::exchange(m_pageEmail, make<Container>());
  std::vector<Layp> rglayp{textinputEmail, 40, textinputPasswordMaskable, 40, checkboxAgeRequirement, 60, buttonSignUp};
  if (fName) rglayp.insert(rglayp.begin(), {textinputName, 40});
  Layr::listV(Krefpt::Top, fName ? 0 : 60, rglayp, m_pageEmail);
  Layr::centerX(widthContent() / 2, rglayp);
  Ref<DisplayObject> terms = mkTermsRow();
  HelperDob::shrinkToFit(terms, widthContent(), -1);
  Layr::centerX(widthContent() / 2, terms, m_pageEmail);
  terms->setY(heightContent() + 100);
  spriteContent()->addChild(m_pageEmail);
  // Without a name field the focus goes to the address.
  m_fRequestingEmailAndPassword = !fName;
  if (pageOld) {
    pageOld->removeFromParent(true);
    // Takes the fields out of the focus group so that they are added again behind the name, in the
    // order of the page.
    m_focusgroup->remove(textinputEmail);
    textinputPasswordMaskable->removeFromFocusgroup();
  }
  if (fName) m_focusgroup->add(textinputName);
  m_focusgroup->add(textinputEmail);
  textinputPasswordMaskable->addToFocusgroup();
}

Ref<DisplayObject> DialogFulfillBase::mkRewardRow() {
  using namespace dialogFulfillBase_cpp;
  auto row = make<Container>();
  std::vector<Layp> rglayp{
      mkLabel(LS("qy.login.sign_up.get"), bold().finish()), 16,
      mkLabelCoin(SignUpRules::coinSignUpIncentive, bold().numformat(Knumformat::Integer).finish()), 16,
      mkLabel(LS("qy.login.sign_up.freecoins"), bold().finish())};
  Layr::listH(Krefpt::Left, 0, rglayp, row);
  Layr::centerY(row->height() / 2, rglayp);
  // Translations differ in length, so the row is shrunk to the width of the fields.
  HelperDob::shrinkToFit(row, kWidthField, -1);
  return row;
}

Ref<DisplayObject> DialogFulfillBase::mkTermsRow() {
  Ref<StyleText> styleText = StyleText::build()
                                 .ktypeface(Ktypeface::AllerRegular)
                                 .size(dialogFulfillBase_cpp::kSizeTerms)
                                 .color(0xFFFFFF)
                                 .finish();
  auto styleLink = StyleButtonTx::build()
                       .txnameUp("shared/ui/buttons/textlink/over")
                       .txnameDown("shared/ui/buttons/textlink/down")
                       .styleText(styleText)
                       .pctMouseZoom(0.03)
                       .finish();
  auto row = make<Container>();
  Layr::listH(Krefpt::Left, 0,
              {mkLabel(LS("qy.login.sign_up.terms_label"), styleText), 4,
               mkButtonText(styleLink, LS("qy.login.sign_up.terms_button"), -1, -1, [] { openLinksPage("terms"); })},
              row);
  return row;
}

void DialogFulfillBase::setFocus() {
  offerFocus(m_fRequestingEmailAndPassword ? textinputEmail : textinputName);
}

// Keeps what both ways of signing up send along, so it has to be called before the player can sign
// up.
void DialogFulfillBase::setCharacter(int32_t bodyType, int32_t idAvatarDesign, const std::string& stEmail) {
  m_bodyType = bodyType;
  m_idAvatarDesign = idAvatarDesign;
  textinputEmail->setStInput(stEmail);
}

void DialogFulfillBase::showFigure(DisplayObject* figure) {
  // The figure lies over the form and must not catch touches meant for it.
  figure->setTouchable(false);
  // Brings the middle of the figure, not its origin, to 490: if its centre is at 100, x becomes
  // 390.
  figure->setX(490 - figure->getBounds().center().x);
  Layr::centerY(height() / 2 + 70, figure, this);
}

void DialogFulfillBase::close() {
  SpriteSignInError::clearFeedback();
  // Turns back to the name page, so that a form shown again starts there.
  hideEmailAndPassword();
  DialogView::close();
}

void DialogFulfillBase::setBusy(bool fBusy) {
  setEnabled(!fBusy);
  if (fBusy) m_focusgroup->clearFocus();
  bool fEmail = m_mode != Mode::NameOnly;
  // The text depends on `m_fBypassedEmailAndPassword`, so that must be set before the form is made
  // busy.
  FString stBusy = fEmail && !m_fBypassedEmailAndPassword ? LS("qy.login.signing_up") : LS("qy.login.sign_up.entering");
  buttonSignUp->setSt(fBusy ? stBusy : fEmail ? LS("qy.login.sign_up.save") : LS("qy.login.sign_up.enter"));
  m_buttonSignUpGuest->setSt(fBusy ? stBusy : LS("qy.login.sign_up.guest"));
  buttonSignUp->setEnabled(!fBusy);
  m_buttonSignUpGuest->setEnabled(!fBusy);
}

DisplayObject* DialogFulfillBase::controlOf(Kloginerror field) const {
  switch (field) {
    case Kloginerror::Password:
      return textinputPasswordMaskable;
    case Kloginerror::Age:
      return checkboxAgeRequirement;
    default:
      // A name field that isn't on a page can't carry an error, so the address field takes it.
      return field == Kloginerror::Name && textinputName->parent() ? textinputName.get() : textinputEmail.get();
  }
}

void DialogFulfillBase::showFault(Kloginerror field, const FString& stMessage) {
  // The football form may have left out the name. When the server refuses it, the page is built
  // again with the field, before `controlOf` looks for it.
  if (m_mode == Mode::Football && field == Kloginerror::Name && !textinputName->parent()) showPlainPage(true);
  SpriteSignInError::setFeedback(stMessage, controlOf(field));
}

void DialogFulfillBase::showRefusal(Kloginerror field, const FString& stMessage) {
  // Offers to sign in instead, if the refused address is still the one entered. The check for an
  // empty field is needed because the stored address is empty after other errors, and two empty
  // texts would match.
  if (field != Kloginerror::Email || HelperLoginData::emailAlreadyInUse() != textinputEmail->stInput() ||
      textinputEmail->fEmpty()) {
    return showFault(field, stMessage);
  }
  SpriteSignInError::setFeedback(stMessage, textinputEmail, {this, &DialogFulfillBase::gotoSignIn});
}

bool DialogFulfillBase::fPasses(const std::optional<SignUpFault>& fault) {
  if (fault) showFault(fault->field, LS(fault->stkeyMessage));
  return !fault;
}

bool DialogFulfillBase::fValidName() {
  // The cleaned name is written back, so the player sees what is checked and sent.
  textinputName->setStInput(NameRules::clean(textinputName->stInput()));
  return fPasses(SignUpRules::checkName(textinputName->stInput()));
}

void DialogFulfillBase::onNameEntered() {
  // Relies on the order of the values of `Mode`: from `SaveGuest` on, Enter signs up, and below it
  // goes through `onContinue`. Moving or inserting a value can change that.
  if (fTouchable()) m_mode >= Mode::SaveGuest ? onSignUp() : onContinue();
}

void DialogFulfillBase::onContinue() {
  if (!fValidName()) return;
  Ktrackloginstep::NameSelected.track();
  if (m_mode == Mode::NameOnly) return onSignUp();
  SpriteSignInError::clearFeedback();
  setStTitle(LS("qy.login.sign_up.save_named_guest", textinputName->stInput()));
  Ktrackloginstep::EmailAndPasswordRequested.track();
  turnPage(true);
}

void DialogFulfillBase::hideEmailAndPassword() {
  // Does nothing unless the second page of `Mode::Full` is showing, so callers needn't check the
  // mode.
  if (m_mode != Mode::Full || !m_fRequestingEmailAndPassword) return;
  setStTitle(m_stTitleBase);
  turnPage(false);
}

void DialogFulfillBase::turnPage(bool fToEmail) {
  // The flag changes at the start of the fade, and `onPageTurned` tells by it which page came. The
  // form is disabled meanwhile, since both pages are visible.
  m_fRequestingEmailAndPassword = fToEmail;
  setEnabled(false);
  Container *coming = fToEmail ? m_pageEmail : m_pageName, *going = fToEmail ? m_pageName : m_pageEmail;
  spriteContent()->addChild(coming);
  Ref<TweenerGroup> fade = mkTweenerGroup(500);
  fade->add(coming, -1, &EasingSine::easeIn)->tweenFromTo("alpha", 0, 1);
  fade->add(going, -1, &EasingSine::easeOut)->tweenTo("alpha", 0);
  fade->setComplete({this, &DialogFulfillBase::onPageTurned})->start();
}

void DialogFulfillBase::onPageTurned() {
  setEnabled(true);
  (m_fRequestingEmailAndPassword ? m_pageName : m_pageEmail)->removeFromParent();
  // Address and password belong to the focus group just while their page is shown, so that the
  // focus can't move to a hidden field.
  if (m_fRequestingEmailAndPassword) {
    m_focusgroup->add(textinputEmail);
    textinputPasswordMaskable->addToFocusgroup();
  } else {
    m_focusgroup->remove(textinputEmail);
    textinputPasswordMaskable->removeFromFocusgroup();
  }
  setFocus();
}

void DialogFulfillBase::onSignUp() {
  // Enter in a field comes here without the button, so disabling the button alone wouldn't prevent
  // a second sign-up.
  if (!fTouchable()) return;
  SpriteSignInError::clearFeedback();
  if (m_mode == Mode::NameOnly) {
    if (fValidName()) onSignUpWithoutEmail();
    return;
  }
  // The trimmed entries are written back, so that the checks, the request and the later comparison
  // in `showRefusal` use the same text.
  textinputEmail->setStInput(HelperString::trim(textinputEmail->stInput()));
  textinputPasswordMaskable->setStInput(HelperString::trim(textinputPasswordMaskable->stInput()));
  const std::string &name = textinputName->stInput(), &email = textinputEmail->stInput(),
                    &password = textinputPasswordMaskable->stInput();
  // The checks stop at the first fault, so one error is shown at a time, from the top of the page
  // down.
  if (!fPasses(SignUpRules::checkEmail(email)) || !fPasses(SignUpRules::checkPassword(password, name)) ||
      !fPasses(SignUpRules::checkAge(checkboxAgeRequirement->fChecked()))) {
    return;
  }
  Ktrackloginstep::EmailAndPasswordSelected.track();
  setBusy(true);
  setStTitle(LS("qy.login.sign_up.play_party_win"));
  HelperSignUp::signUpFull(m_idAvatarDesign, m_bodyType, name, email, password,
                           {this, &DialogFulfillBase::signUpComplete}, {this, &DialogFulfillBase::onError});
}

void DialogFulfillBase::onSignUpWithoutEmail() {
  SpriteSignInError::clearFeedback();
  // With `Mode::NameOnly` there was no request for an address that could be skipped.
  if (m_mode == Mode::Full) Ktrackloginstep::EmailAndPasswordSkipped.track();
  m_fBypassedEmailAndPassword = true;
  setBusy(true);
  setStTitle(LS("qy.login.sign_up.play_party_win"));
  HelperSignUp::signUpName(m_idAvatarDesign, m_bodyType, textinputName->stInput(),
                           {this, &DialogFulfillBase::signUpComplete}, {this, &DialogFulfillBase::onError});
}

void DialogFulfillBase::signUpComplete() {
  setBusy(false);
  setStTitle(LS("qy.login.sign_up.complete"));
}

void DialogFulfillBase::onError(const FString& stError) {
  // A next try may be with an address, and needs the other busy label.
  m_fBypassedEmailAndPassword = false;
  setBusy(false);
  // The server's answer wraps this text in a longer message, so it is searched for and not
  // compared. `Mode::Full` then has to go back to the page with the name.
  if (HelperString::contains(stError.toString(), HelperSignUp::INVALID_NAME)) {
    hideEmailAndPassword();
    showFault(Kloginerror::Name, LS("qy.login.character_name.in_use"));
  } else {
    showRefusal(m_mode == Mode::NameOnly ? Kloginerror::Name : Kloginerror::Email, stError);
  }
  // Comes last, because turning back to the name page sets the base title.
  setStTitle(LS("qy.login.sign_up.error"));
}

void DialogFulfillBase::onPasswordChanged() {
  // Caps lock is read from the window, so without a stage there is no warning. A change made
  // without caps lock removes an earlier one.
  if (!stage() || !stage()->window()->modifiers().fCapsLock) return clearFeedback();
  showFault(Kloginerror::Password, LS("qy.login.password.capslock"));
}

// Removes the error. The title, which may have been replaced by one, is restored.
void DialogFulfillBase::clearFeedback() {
  SpriteSignInError::clearFeedback();
  // The second page has the name in its title, so the base title would be wrong there.
  bool fSecondPage = m_mode == Mode::Full && m_fRequestingEmailAndPassword;
  setStTitle(fSecondPage ? LS("qy.login.sign_up.save_named_guest", textinputName->stInput()) : m_stTitleBase);
}

// "terms" opens "links/terms.jsp" below the main address, with environment and language as
// parameters.
void openLinksPage(std::string_view stPage) {
  HelperBrowser::openWindow(text(URLs::urlMain(), "links/", stPage, ".jsp?env=", Kenv::current()->stUrl(),
                                 "&locale=", Klocale::current()->st()));
}

}  // namespace shell
