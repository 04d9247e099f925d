/*
 * Runs the sign-in screen: a first page with the ways in, and panels for figures, gender and
 * e-mail that open over it. SignInEntry turns the environment and the current variant into flags,
 * by which start opens a panel at once or stays on the first page. m_step tells which page is
 * open; show changes it with a fade, and goBackOneStep leads back. The screen is locked during
 * fades and while an answer is awaited. A new language makes build replace the whole page.
 */
#include "shell/signin/ViewSignInUI.h"

#include "app/startup/PackagedSettings.h"
#include "core/helpers/Delayer.h"
#include "display/buttons/ButtonText.h"
#include "display/dropdowns/Dropdown.h"
#include "display/layout/HelperDob.h"
#include "display/modal/HelperOutsideClick.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "display/texture_assets/ManifestTexture.h"
#include "services/game_context/HelperBrowser.h"
#include "services/game_context/Kcorvella.h"
#include "services/game_context/Kenv.h"
#include "services/game_context/Kruntime.h"
#include "services/game_context/Plat.h"
#include "services/game_context/URLs.h"
#include "services/localization/Klocale.h"
#include "services/session/HelperFacebook.h"
#include "services/session/HelperLoginData.h"
#include "services/session/KvariantCorvellaSignIn.h"
#include "services/tweening/TweenerGroup.h"
#include "shell/login/Ktrackloginstep.h"
#include "shell/login/views/SpriteSignInError.h"
#include "shell/signin/DialogEmailSignIn.h"
#include "shell/signin/ViewSelectCharacter.h"

namespace shell {

namespace viewSignInUI_cpp {

constexpr double kMargin = 50, kWidthMessage = 1400, kWidthCurtain = 860;

bool fPartnerPortal() {
  return Kcorvella::fSiblingBrand();
}

void openSetting(std::string_view stName) {
  HelperBrowser::openWindow(PackagedSettings::url(stName));
}

// buildFooter leaves out the entries with fDefaultBrandOnly for other brands. The lambdas capture
// nothing, so that they fit a plain function pointer, and they pick their target at the time of
// the click.
const struct {
  const char* stkey;
  bool fDefaultBrandOnly;
  void (*open)();
} rglink[] = {
    {"qy.login.forum", true, [] { openSetting("urlForum"); }},
    {"qy.login.help", false,
     [] {
       openSetting(Kcorvella::fPellory() || Kcorvella::fHalvane() || fPartnerPortal() ? "urlHelpDeskPartners"
                                                                                      : "urlHelpDesk");
     }},
    {"qy.login.terms", false, [] { Kcorvella::fHalvane() ? openSetting("urlTermsHalvane") : openLinksPage("terms"); }},
    {"qy.login.privacy", false,
     [] { Kcorvella::fHalvane() ? openSetting("urlPrivacyHalvane") : openLinksPage("privacy"); }},
    {"qy.login.about", true, [] { openSetting("urlAbout"); }},
    {"qy.login.affiliates", true, [] { openLinksPage("affiliates"); }},
};

BuilderStyleText white(const Ktypeface* ktypeface, double size) {
  return StyleText::build().ktypeface(ktypeface).size(size).color(0xFFFFFF).centerX();
}

Ref<StyleButton> styleNetwork(const std::string& txnameStart) {
  return buildTextured(txnameStart)
      .slice(Slice9(180, 40, 40, 40))
      .margins(210, 40, 60, 40)
      .styleText(white(Ktypeface::AllerBold, 60).finish())
      .centerXY()
      .finish();
}

}  // namespace viewSignInUI_cpp

// The flags taken from the variant exclude one another. fGoToGenderOnly doesn't depend on it and
// can accompany any of them, so the order in which the flags are tested matters.
SignInEntry::SignInEntry() {
  using Kvariant = KvariantCorvellaSignIn;
  const Kvariant* variant = Kvariant::current();
  bool fPortal = viewSignInUI_cpp::fPartnerPortal();
  fDeepLinkBrannock = URLs::deeplinkBrowser() == "place/brannock_lobby";
  fFailedFacebookSignIn = variant == Kvariant::FailedFacebookLogin;
  // This needs fPortal to be false and the next flag needs it to be true. At most one network is
  // therefore offered, and a single m_buttonNetwork is enough.
  fAllowFacebookSignIn = !fPortal && Kenv::current()->fAllowSignIn && Kenv::current()->fAllowFacebook;
  fAllowWindownLiveSignIn = fPortal && !HelperLoginData::fUseEmailSignIn();
  fGoToChooseCharacter = variant == Kvariant::GoToChooseAvatar;
  fGoToEmailSignIn = variant == Kvariant::GoToEmailSignIn;
  // A guest who is already verified isn't asked for his gender; he gets the first page, where play
  // signs him in.
  fGoToGenderOnly = (fDeepLinkBrannock || Kenv::fBrannock()) && !HelperLoginData::fHasGuestVerification();
  fSignUpWithGender = variant == Kvariant::SignUpWithGender;
  fSignUpWithName = variant == Kvariant::SignUpWithName;
  fSignUpFull = variant == Kvariant::SignUpFull;
}

ViewSignInUI::ViewSignInUI(Autocleaner* autocleanerParent, const SignInEntry& entry, double width, double height,
                           const Complete& functionComplete)
    : SpriteView(autocleanerParent),
      m_entry(entry),
      m_width(width),
      m_height(height),
      m_functionComplete(functionComplete) {
  build(false);
}

void ViewSignInUI::build(bool fAfterLanguageChange) {
  using namespace viewSignInUI_cpp;
  if (m_page) m_page->removeFromParent(true);
  addChild(m_page = make<SpriteView>(this));
  m_step = Step::Top;
  // Makes panelOf build the figures again for the new page, when they are next needed.
  m_viewCharacters = nullptr;
  make<SpriteSignInError>(m_page);
  // The dialogs are made and placed here, but they get onto the page only when show opens them.
  m_dialogEmail = make<DialogEmailSignIn>(m_page, this);
  auto dialogGender = make<DialogChooseGender>(m_page, this);
  m_dialogGender = dialogGender;
  Layr::centerX(m_width / 2, {m_dialogEmail, m_dialogGender});
  Layr::centerY(m_height / 2 + 150, {m_dialogEmail, m_dialogGender});

  // Two layers to fade: m_body goes when the figures open, while m_waysIn inside it goes for the
  // dialogs, which leaves the logo and the footer in place.
  m_page->addChild(m_body = make<Container>());
  m_body->addChild(m_waysIn = make<Container>());
  // Lies above the body and below whatever is added to the page later. It begins transparent, and
  // show darkens it behind a dialog.
  m_page->addChild(m_scrim = m_page->mkQuad(m_width, m_height, 0, 0));
  m_scrim->setVisible(false);
  buildColumn();
  buildFooter();
  buildLanguageChoice();

  // These two belong to the page and not to m_body, so that the way back stays there when the body
  // has faded.
  m_buttonSignIn = m_page->mkButtonText(KstyleGame::Secondary, LS("qy.login.sign_in"), 400, -1,
                                        {this, &ViewSignInUI::onSignInOrBack});
  m_buttonGuest =
      m_page->mkButtonText(KstyleGame::Secondary, LS("qy.login.play.guest"), 500, -1, {this, &ViewSignInUI::play});
  Layr::listH(Krefpt::Right, m_width - kMargin, {m_buttonGuest, kMargin, m_buttonSignIn}, m_page);
  Layr::alignY(Krefpt::Top, kMargin, {m_buttonGuest, m_buttonSignIn});
  m_buttonSignIn->setVisible(Kenv::current()->fAllowSignIn);
  // The button that signs in reads "Back" while a panel is open, and closes the panel.
  m_dialogEmail->buttonEscape = m_buttonSignIn.get();
  dialogGender->buttonEscape = m_buttonSignIn.get();
  m_buttonGuest->setVisible(HelperLoginData::fUseEmailSignIn());
  // Releases the lock that onLanguageChosen has set before a rebuild. It must come before start,
  // which may open a panel and lock the screen for the fade.
  lock(false);
  start(fAfterLanguageChange);
}

void ViewSignInUI::buildColumn() {
  using namespace viewSignInUI_cpp;
  // For a player who uses e-mail, the logo and the big button open that dialog; playing as a guest
  // then has its own button at the top.
  Clicked enter = HelperLoginData::fUseEmailSignIn() ? Clicked{this, &ViewSignInUI::onSignInOrBack}
                                                     : Clicked{this, &ViewSignInUI::play};
  auto logo =
      m_page->mkButton(StyleButtonTx::build().txnameUp("shared/logos/main_logo_1250").pctMouseZoom(0.02).finish(),
                       nullptr, 1250 * 0.7, 500 * 0.7, enter);
  m_labelMessage = m_page->mkLabel(stTagline(), white(Ktypeface::CurseCasual, 80).finish());
  // The picture with the word is English; other languages use a label.
  Ref<DisplayObject> caption = Klocale::current() == Klocale::English
                                   ? Ref<DisplayObject>(m_page->mkImage("login/sign_in/icons/play_text"))
                                   : m_page->mkLabel(LS("qy.login.play"), white(Ktypeface::CurseCasual, 150).finish());
  auto stylePlay =
      buildTextured("login/sign_in/buttons/play_").slice(Slice9(60, 60, 60, 60)).margins(180, 100, 180, 100);
  auto buttonPlay = m_page->mkButton(stylePlay.centerXY().pctMouseZoom(0.03).finish(), caption, -1, -1, enter);
  // Stays null if no network is allowed, so whoever uses it has to know that there is one.
  m_buttonNetwork = nullptr;
  if (m_entry.fAllowFacebookSignIn) {
    m_buttonNetwork =
        m_page->mkButtonText(styleNetwork("login/sign_in/buttons/facebook_"), LS("qy.login.play.facebook"), -1, -1,
                             {this, &ViewSignInUI::signInWithFacebook});
  } else if (Kruntime::fWeb() && m_entry.fAllowWindownLiveSignIn) {
    m_buttonNetwork = m_page->mkButtonText(styleNetwork("login/sign_in/buttons/ms_"), LS("qy.login.windowslive"), -1,
                                           -1, {this, &ViewSignInUI::signInWithPortal});
  }
  std::vector<Layp> column{logo, 25, m_labelMessage, 100, buttonPlay, 100, m_buttonNetwork};
  Layr::listV(Krefpt::Top, kMargin, column, m_waysIn);
  Layr::centerX(m_width / 2, column);
  // listV has put the whole column into m_waysIn. The logo moves out to remain behind a dialog,
  // and the message moves to the page, since it is shown with the panels, too.
  m_body->addChild(logo);
  m_page->addChild(m_labelMessage);
  // The normal place of the message, to which setMessage returns it after the figures have moved
  // it up.
  m_yMessageTop = m_labelMessage->y();
}

void ViewSignInUI::buildFooter() {
  using namespace viewSignInUI_cpp;
  auto style =
      buildTextured("shared/ui/buttons/textlink/").styleText(white(Ktypeface::AllerRegular, 40).finish()).finish();
  std::vector<Layp> row;
  for (const auto& link : rglink) {
    if (link.fDefaultBrandOnly && !Kcorvella::fDefault()) continue;
    // The gap goes before each link but the first, so links that are left out don't leave gaps
    // behind.
    if (!row.empty()) row.push_back(100);
    row.push_back(m_page->mkButtonText(style, LS(link.stkey), -1, -1, link.open));
  }
  Layr::listH(Krefpt::Center, m_width / 2, row, m_body);
  Layr::alignY(Krefpt::Bottom, m_height - 100, row);

  auto notice =
      m_page->mkLabel(LS("qy.login.copyright"), white(Ktypeface::AllerRegular, 32).color(0xD0C4D0).finish(), 2000);
  Layr::centerX(m_width / 2, notice, m_body);
  Layr::alignY(Krefpt::Bottom, m_height - 20, notice);
}

void ViewSignInUI::buildLanguageChoice() {
  const Klocale* klocale = Klocale::current();
  // English takes the flag named "us"; for the others the locale's own string is used, so "de"
  // would give "flags/de_flag".
  auto flag = m_page->mkImage(text("flags/", klocale == Klocale::English ? "us" : klocale->st(), "_flag"));
  Ref<Dropdown> dropdown = m_page->mkDropdown(KstyleGame::DropdownUp, 420);
  for (const Klocale* klocaleOther : Klocale::rgklocalSupported()) dropdown->addValue(klocaleOther);
  // Selected before the subscription, so that this first setting isn't taken for a choice of the
  // player.
  dropdown->setValueSelected(klocale);
  subscribe(dropdown, dropdown->prop_valueSelected, {this, &ViewSignInUI::onLanguageChosen, dropdown});
  Layr::listH(Krefpt::Right, m_width - viewSignInUI_cpp::kMargin, {flag, 10, dropdown}, m_body);
  Layr::centerY(m_height - 100, {flag, dropdown});
}

void ViewSignInUI::start(bool fAfterLanguageChange) {
  // These entries come first and hold after a change of language, too. If both flags are set, the
  // figures win.
  if (m_entry.fGoToChooseCharacter || m_entry.fGoToGenderOnly) {
    Ktrackloginstep::PlaySkipped.track();
    return show(m_entry.fGoToChooseCharacter ? Step::Characters : Step::Gender, false);
  }
  // What follows is for the arrival on the screen; a player who merely changes the language stays
  // on the first page.
  if (fAfterLanguageChange) return;
  bool fEmail =
      HelperLoginData::fUseEmailSignIn() || !HelperLoginData::emailAlreadyInUse().empty() || m_entry.fGoToEmailSignIn;
  if (fEmail && Kenv::current()->fAllowSignIn) {
    show(Step::Email, false);
    // The dialog has read this address when build made it. Clearing it now keeps it from opening
    // the dialog again next time.
    HelperLoginData::emailAlreadyInUse("");
  } else if (m_entry.fFailedFacebookSignIn) {
    HelperLoginData::clearAutoSignIn();
    // endFacebookSignIn uses the network button without checking it, so it is scheduled only if
    // there is one.
    if (m_buttonNetwork)
      after(this, 500, {this, &ViewSignInUI::endFacebookSignIn, FString(LS("qy.login.play.facebook.error"))});
  } else {
    Ktrackloginstep::PlayShown.track();
  }
}

// A verified guest needs no new account: his stored id and token become the sign-in, and the
// screen completes. The verification is cleared only after both have been read from it.
void ViewSignInUI::play() {
  if (HelperLoginData::fHasGuestVerification()) {
    HelperLoginData::storeSignIn(HelperLoginData::useridVerifiedGuest(), HelperLoginData::sessionTokenVerifiedGuest(),
                                 true);
    HelperLoginData::clearGuestVerification();
    Ktrackloginstep::LoginGuestComplete.track();
    return complete();
  }
  Ktrackloginstep::PlaySelected.track();
  show(m_entry.fSignUpWithGender ? Step::Gender : Step::Characters);
}

void ViewSignInUI::onSignInOrBack() {
  // On the first page there is nothing to go back from, so the same button opens the e-mail
  // dialog.
  if (!goBackOneStep()) show(Step::Email);
}

// Returns false on the first page, and true if it has gone back. A form over the figures counts as
// a step of its own: the first call closes it, the second leaves the figures.
bool ViewSignInUI::goBackOneStep() {
  SpriteSignInError::clearFeedback();
  if (m_step == Step::Top) return false;
  if (m_step == Step::Characters && m_viewCharacters->fFulfillingCharacter()) {
    m_viewCharacters->hideFulfillCharacter();
    return true;
  }
  // Without this, a change of language would send the player to the figures again after he has
  // left them.
  m_entry.fGoToChooseCharacter = false;
  // Makes the dialog open on its sign-in page next time.
  m_dialogEmail->hideForgotPassword();
  show(Step::Top);
  return true;
}

// Goes back step by step until the first page is reached. The delay of 600 outlasts the fade of
// 500 in show. From a form over the figures this takes two steps, so the dialog opens after about
// 1200.
void ViewSignInUI::gotoSignIn() {
  if (goBackOneStep()) {
    after(this, 600, {this, &ViewSignInUI::gotoSignIn});
  } else {
    // Shows what has been stored since the dialog was built, such as an address that turned out to
    // be in use.
    m_dialogEmail->setValuesFromLoginData();
    show(Step::Email);
  }
}

// Gives null for the first page, which isn't a panel. The figures are built when first needed and
// then kept until the page is rebuilt.
DisplayObject* ViewSignInUI::panelOf(Step step) {
  if (step == Step::Characters && !m_viewCharacters) {
    m_viewCharacters = make<ViewSelectCharacter>(m_page, this, m_width, m_height);
    // The panel fills the page, so no click can be outside. The helper is there to close it on Escape.
    make<HelperOutsideClick>(m_viewCharacters, m_viewCharacters, std::vector<DisplayObject*>{m_page},
                             Callback<void()>{m_buttonSignIn.get(), &Button::press});
  }
  switch (step) {
    case Step::Characters:
      return m_viewCharacters;
    case Step::Gender:
      return m_dialogGender;
    case Step::Email:
      return m_dialogEmail;
    default:
      return nullptr;
  }
}

// Switches from the first screen to a panel, or back.
void ViewSignInUI::show(Step step, bool fAnimated) {
  SpriteSignInError::clearFeedback();
  lock(true);
  // The exchange gives the step that is left while setting the new one. When the first page is
  // involved, one of the two pointers is null, and fadeTo skips it.
  DisplayObject *going = panelOf(std::exchange(m_step, step)), *coming = panelOf(step);
  bool fTop = step == Step::Top, fDialog = step == Step::Gender || step == Step::Email;
  m_buttonSignIn->setSt(fTop ? LS("qy.login.sign_in") : LS("qy.login.back"));
  m_buttonSignIn->setVisible(!fTop || Kenv::current()->fAllowSignIn);
  m_buttonGuest->setVisible(fTop && HelperLoginData::fUseEmailSignIn());

  // Without animation the fade still runs, only for 1, so that onShown cleans up and unlocks in
  // both cases.
  Ref<TweenerGroup> fade = m_page->mkTweenerGroup(fAnimated ? 500 : 1);
  auto fadeTo = [&](DisplayObject* dob, double alpha) {
    if (!dob) return;
    // Things that fade out are made visible as well; onShown hides or removes them when the fade
    // has ended.
    dob->setVisible(true);
    fade->add(dob, -1, alpha ? &EasingSine::easeIn : &EasingSine::easeOut)->tweenTo("alpha", alpha);
  };
  if (coming) {
    coming->setAlpha(0);
    // Inserted just below the message, so the panel covers the body and the scrim but not the
    // text.
    m_page->addChildAt(coming, m_page->indexOf(m_labelMessage));
  }
  fadeTo(coming, 1);
  fadeTo(going, 0);
  // The bool serves as alpha 1 or 0. For the e-mail dialog the body goes to 1, the ways in to 0
  // and the scrim to 0.7. For the figures the body goes to 0 and takes the ways in with it.
  fadeTo(m_body, step != Step::Characters);
  fadeTo(m_waysIn, !fDialog);
  fadeTo(m_scrim, fDialog ? 0.7 : 0);
  // The panel is held weakly, since it may be gone before the fade has ended.
  fade->setComplete({this, [](ViewSignInUI* view, const Weak<DisplayObject>& going) { view->onShown(going); },
                     Weak<DisplayObject>(going)})
      ->start();

  if (step == Step::Characters) {
    setMessage(LS("qy.login.select_character"), 80);
    Ktrackloginstep::CharacterRequested.track();
  } else if (step == Step::Email) {
    std::string stName = HelperLoginData::characterName();
    // The comma comes with the name, so a player without a stored name isn't greeted with a stray
    // one.
    setMessage(LS("qy.login.welcome_back", stName.empty() ? "" : ", " + stName));
    Ktrackloginstep::LoginShown.track();
  } else if (step == Step::Gender) {
    // The message is left as it is, because the dialog asks its question in its title.
    Ktrackloginstep::GenderRequested.track();
  } else {
    setMessage(stTagline());
  }
}

void ViewSignInUI::onShown(DisplayObject* dobGone) {
  // Only taken off the page: the member still holds the panel for the next time.
  if (dobGone) dobGone->removeFromParent();
  for (DisplayObject* dob : std::initializer_list<DisplayObject*>{m_body, m_waysIn, m_scrim})
    dob->setVisible(dob->alpha() > 0.01);
  lock(false);
  // Comes after the unlocking, when the field can be used. The page is checked again, since only
  // the e-mail dialog takes the focus.
  if (m_step == Step::Email) m_dialogEmail->setFocus();
}

FString ViewSignInUI::stTagline() const {
  return LS(Kenv::fBrannock() ? "qy.login.tagline.football" : "qy.login.tagline");
}

// Fades the old text out, and onMessageGone then puts in the new one. Disposing the running tween
// means that of several messages in quick succession only the last appears. A y of 0 stands for
// the normal place.
void ViewSignInUI::setMessage(const FString& st, double y) {
  if (m_tweenerMessage) m_tweenerMessage->dispose();
  m_tweenerMessage = m_page->mkTweener(m_labelMessage, 300, &EasingSine::easeOut);
  m_tweenerMessage->tweenTo("alpha", 0)
      ->setComplete({this, &ViewSignInUI::onMessageGone, st, y ? y : m_yMessageTop})
      ->start();
}

void ViewSignInUI::onMessageGone(const FString& st, double y) {
  using namespace viewSignInUI_cpp;
  m_labelMessage->setSt(st);
  // The scale is reset first, or the shrinking for an earlier, longer text would carry over.
  // Centring has to wait until the new width is known.
  m_labelMessage->setScale(1);
  HelperDob::shrinkToFit(m_labelMessage, m_step == Step::Top ? kWidthCurtain : kWidthMessage, -1);
  Layr::centerX(m_width / 2, m_labelMessage);
  m_labelMessage->setY(y);
  m_tweenerMessage = m_page->mkTweener(m_labelMessage, 300, &EasingSine::easeIn);
  m_tweenerMessage->tweenTo("alpha", 1)->start();
}

void ViewSignInUI::signInWithFacebook() {
  SpriteSignInError::clearFeedback();
  // Without a helper the attempt ends on the same path as a refused one, so the player gets an
  // error and the button stays usable.
  if (!HelperFacebook::instance()) return endFacebookSignIn(LS("qy.login.play.facebook.error.text"));
  lock(true);
  setMessage(LS("qy.login.play.facebook"));
  m_buttonNetwork->setEnabled(false);
  m_buttonNetwork->setSt(LS("qy.login.signing_in"));
  HelperFacebook::instance()->facebookAuthenticate({this, &ViewSignInUI::onFacebookAnswer},
                                                   {this, &ViewSignInUI::endFacebookSignIn});
}

void ViewSignInUI::onFacebookAnswer(const WretvalFacebookAuth& wretval) {
  // An empty string means success to endFacebookSignIn. The button and the lock are restored in
  // either case, before the screen completes.
  endFacebookSignIn(wretval.fSuccess() ? FString() : FS(*wretval.stError));
  if (!wretval.fSuccess()) return;
  complete();
  HelperFacebook::instance()->signInFacebookComplete();
}

void ViewSignInUI::endFacebookSignIn(const FString& stError) {
  lock(false);
  m_buttonNetwork->setEnabled(true);
  // After a failure reported by start, the button may belong to the other network, and then it
  // keeps its own label.
  if (m_entry.fAllowFacebookSignIn) m_buttonNetwork->setSt(LS("qy.login.play.facebook"));
  setMessage(stError ? LS("qy.login.play.facebook.error") : LS("qy.login.play.facebook.complete"));
  if (!stError) return;
  SpriteSignInError::setFeedback(stError, m_buttonNetwork);
  after(m_page, 5000, {this, [](ViewSignInUI* view) {
                         // The tagline returns only if the first page is still open; a panel that
                         // was opened meanwhile has its own message.
                         if (view->m_step == Step::Top) view->setMessage(view->stTagline());
                       }});
}

void ViewSignInUI::signInWithPortal() {
  // Has to come before navigateTo, which leaves this page. This way in doesn't call complete: the
  // sign-in goes on in the new window.
  HelperBrowser::externalCall("MBX.page.blockUnloadDialog");
  HelperBrowser::openWindow(platform::urlWithVariables(PackagedSettings::url("urlPortalAuthorize"),
                                                       {{"client_id", PackagedSettings::value("portalClientId")},
                                                        {"scope", "wl.basic"},
                                                        {"response_type", "code"},
                                                        {"redirect_uri", PackagedSettings::url("urlPortalRedirect")}}));
  HelperBrowser::navigateTo(PackagedSettings::url("urlPortalCasino"));
}

void ViewSignInUI::onLanguageChosen(Dropdown* dropdown) {
  const Klocale* klocale = dropdown->valueSelected();
  if (klocale == Klocale::current()) return;
  // Stays locked until build has replaced the page, so that nothing can be opened on the old one.
  lock(true);
  Klocale::setCurrentLocale(klocale, {this, &ViewSignInUI::onLanguage, klocale});
}

void ViewSignInUI::onLanguage(const Klocale* klocale) {
  // Pictures that are loaded from now on have their words in this language.
  ManifestTexture::init(URLs::urlImage(), Plat::stTextureFormat(), std::string(Kenv::current()->stAssetVariationCode),
                        std::string(Klocale::current()->st()), Plat::stTextureResolution());
  build(true);
  // Comes after build, which makes a new label. If the current language isn't the one chosen, the
  // change has failed, and the message names the missing language.
  if (klocale != Klocale::current()) setMessage(LS("qy.login.language.missing", klocale->nameUI()));
}

}  // namespace shell
