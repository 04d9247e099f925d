/*
 * Lets a new player choose a figure, or just a gender, and makes his account from that. Depending
 * on the screen's SignInEntry, a clicked figure opens the sign-up form or requests a guest's
 * account directly. Direct requests lock the screen first; success goes to ViewSignInUI::complete,
 * while an error unlocks the screen and is shown at the clicked button. m_cover holds what lies
 * over the figures, one thing at a time.
 */
#include "shell/signin/ViewSelectCharacter.h"

#include "display/buttons/ButtonIcon.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "services/game_context/URLs.h"
#include "services/session/HelperLoginData.h"
#include "shell/login/HelperSignUp.h"
#include "shell/login/Ktrackloginstep.h"
#include "shell/login/views/SpriteSignInError.h"
#include "shell/signin/ViewSignInUI.h"

namespace shell {

namespace viewSelectCharacter_cpp {

class DialogFulfillNew : public DialogFulfillBase {
 public:
  DialogFulfillNew(Autocleaner* autocleanerParent, ViewSignInUI* screen)
      : DialogFulfillBase(autocleanerParent, screen->entry().fSignUpFull ? Mode::Full : Mode::NameOnly),
        m_screen(screen) {}

 private:
  // Disables the whole screen while the server is asked: its Back button would close the form, and a second account
  // could be made.
  void setBusy(bool fBusy) override {
    DialogFulfillBase::setBusy(fBusy);
    m_screen->lock(fBusy);
  }
  void signUpComplete() override {
    DialogFulfillBase::signUpComplete();
    m_screen->complete();
  }
  // The screen first steps back from this form and from the figures, and then opens the e-mail
  // dialog.
  void gotoSignIn() override { m_screen->gotoSignIn(); }

  ViewSignInUI* const m_screen;
};

// Designs count from 0 here but from 1 in the texture names: a woman of design 0 is
// "login/select_character/characters/female1_body".
std::string txnameFigure(int32_t bodyType, int32_t idesign) {
  const char* stSex = bodyType == HelperSignUp::kBodyTypeFemale ? "female" : "male";
  return text("login/select_character/characters/", stSex, idesign + 1, "_body");
}

Ref<Button> mkFigure(SpriteXAbstract* sprite, int32_t bodyType, int32_t idesign, double width, double height,
                     const SpriteXAbstract::Clicked& functionClick) {
  auto style = StyleButtonTx::clone(KstyleGame::Tile)
                   .margins(10, 20, 10, 20)
                   .fScaleContentToFit(true)
                   .centerXY()
                   .pctMouseZoom(0.05)
                   .finish();
  Ref<ImageX> image = sprite->mkImage(txnameFigure(bodyType, idesign));
  // The image fades on behalf of the sprite, which must be an Autocleaner, too; for another one
  // the cast gives null.
  image->fadeInUponLoad(dynamic_cast<Autocleaner*>(sprite), 200);
  return sprite->mkButton(style, image, width, height, functionClick);
}

}  // namespace viewSelectCharacter_cpp

ViewSelectCharacter::ViewSelectCharacter(Autocleaner* autocleanerParent, ViewSignInUI* screen, double width,
                                         double height)
    : SpriteView(autocleanerParent), m_screen(screen), m_width(width), m_height(height) {
  constexpr int32_t ccol = 8, dxCell = 345, dyCell = 620, duGap = 20;
  addChild(mkQuad(width, height, 0x00104E, 0.6));
  std::vector<Layp> rgbutton;
  for (int32_t i = 0; i < 2 * HelperSignUp::kCdesign; ++i) {
    // Women and men alternate like the squares of a chessboard.
    int32_t bodyType = (i + i / ccol) % 2 ? HelperSignUp::kBodyTypeMale : HelperSignUp::kBodyTypeFemale;
    rgbutton.push_back(viewSelectCharacter_cpp::mkFigure(this, bodyType, i / 2, dxCell - duGap, dyCell - duGap,
                                                         {this, &ViewSelectCharacter::onChosen, bodyType, i / 2}));
  }
  // The last column has no gap after it, hence the added duGap. At a width of 3000 the figures
  // start at (3000 - 2760 + 20) / 2 = 130 and end at 2870, which leaves 130 on the right as well.
  Layr::gridH(int32_t(width - ccol * dxCell + duGap) / 2, 260, ccol, dxCell, dyCell, rgbutton, Krefpt::Left,
              Krefpt::Top, this);
}

void ViewSelectCharacter::onChosen(int32_t bodyType, int32_t idesign, Triggering* button) {
  SpriteSignInError::clearFeedback();
  Ktrackloginstep::CharacterSelected.track();
  int32_t idAvatarDesign = HelperSignUp::idAvatarDesign(bodyType, idesign);
  if (m_screen->entry().fSignUpWithName || m_screen->entry().fSignUpFull) {
    Ktrackloginstep::NameRequested.track();
    // While this is set, the screen's Back button closes only the form and leaves the figures
    // open.
    m_dialogFulfill = make<viewSelectCharacter_cpp::DialogFulfillNew>(this, m_screen);
    m_dialogFulfill->setCharacter(bodyType, idAvatarDesign);
    Ref<ImageX> figure = m_dialogFulfill->mkImage(viewSelectCharacter_cpp::txnameFigure(bodyType, idesign));
    // Brings every figure to a height of 800; a texture 400 high is doubled.
    figure->setScale(800 / figure->height());
    m_dialogFulfill->showFigure(figure);
    subscribeTrig(m_dialogFulfill, m_dialogFulfill->trig_close, {this, &ViewSelectCharacter::hideFulfillCharacter});
    Layr::centerX(m_width / 2, m_dialogFulfill);
    Layr::centerY(m_height / 2, m_dialogFulfill);
    return cover(m_dialogFulfill);
  }
  // Keeps the player from choosing a second figure, and so making a second account, before the
  // answer is there. Only onError releases the lock, since success ends the screen.
  m_screen->lock(true);
  cover(KstyleGame::mkSpinner(this, m_width, m_height, LS("qy.login.sign_up.entering")).get());
  HelperSignUp::signUpAvatarOnly(idAvatarDesign, bodyType, {m_screen, &ViewSignInUI::complete},
                                 {this, &ViewSelectCharacter::onError, dynamic_cast<DisplayObject*>(button)});
}

// Puts a dark layer over the figures and dob on top of it. An earlier cover must have been removed
// before, because m_cover then refers to the new one only.
void ViewSelectCharacter::cover(DisplayObject* dob) {
  m_cover = make<Container>();
  m_cover->addChild(mkQuad(m_width, m_height, 0, 0.7));
  m_cover->addChild(dob);
  addChild(m_cover);
}

void ViewSelectCharacter::hideFulfillCharacter() {
  // From here on fFulfillingCharacter is false, so the next step back leaves the figures.
  m_dialogFulfill = nullptr;
  m_cover->removeFromParent(true);
}

void ViewSelectCharacter::onError(DisplayObject* button, const FString& stError) {
  m_cover->removeFromParent(true);
  m_screen->lock(false);
  SpriteSignInError::setFeedback(stError, button);
}

DialogChooseGender::DialogChooseGender(Autocleaner* autocleanerParent, ViewSignInUI* screen)
    : Dialog(autocleanerParent, KstyleDialog::Standard->clone().styleButtonClose(nullptr).finish(), nullptr, 1060, 900,
             LS("qy.login.choose_gender")),
      m_screen(screen) {
  // Two columns of 500 with a gap of 60 fill the dialog's 1060; their centres are at 250 and 810.
  double x = 0;
  for (auto [bodyType, stkey] : {std::pair{HelperSignUp::kBodyTypeFemale, "qy.login.gender.female"},
                                 {HelperSignUp::kBodyTypeMale, "qy.login.gender.male"}}) {
    // Design 0 serves as the picture only; the request carries nothing but the body type.
    auto button =
        viewSelectCharacter_cpp::mkFigure(this, bodyType, 0, 500, 800, {this, &DialogChooseGender::onChosen, bodyType});
    auto label = mkLabel(LS(stkey), KstyleText::BodyLarge);
    Layr::listV(Krefpt::Top, 0, {button, 20, label}, spriteContent());
    Layr::centerX(x + 250, {button, label});
    x += 560;
  }
}

void DialogChooseGender::onChosen(int32_t bodyType, Triggering* button) {
  SpriteSignInError::clearFeedback();
  Ktrackloginstep::GenderSelected.track();
  m_screen->lock(true);
  // The title is the sign of waiting here, as there is no spinner. onError puts the question back.
  setStTitle(LS("qy.login.sign_up.entering"));
  HelperSignUp::signUpGenderOnly(bodyType, {m_screen, &ViewSignInUI::complete},
                                 {this, &DialogChooseGender::onError, dynamic_cast<DisplayObject*>(button)});
}

void DialogChooseGender::onError(DisplayObject* button, const FString& stError) {
  m_screen->lock(false);
  setStTitle(LS("qy.login.choose_gender"));
  SpriteSignInError::setFeedback(stError, button);
}

}  // namespace shell
