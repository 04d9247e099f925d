/*
 * Shows one shared error bubble beside a control and takes it away again. The static functions act
 * on the bubble held weakly in `current`, so callers need no pointer, and nothing happens if it is
 * gone. An error passes from `setFeedback` to `show`, which lays out the text, places the bubble
 * on the stage and lets it grow. `clearFeedback` shrinks it, and `onCleared` then removes it and
 * shows an error that arrived meanwhile.
 */
#include "shell/login/views/SpriteSignInError.h"

#include <algorithm>

#include "display/buttons/ButtonText.h"
#include "display/checkboxes/Checkbox.h"
#include "display/layout/HelperDob.h"
#include "display/styles/KstyleGame.h"
#include "display/text_entry/Textinput.h"
#include "display/text_rendering/Label.h"
#include "platform/glaze/Stage.h"
#include "services/tweening/Tweener.h"
#include "shell/login/views/TextinputPasswordMaskable.h"

namespace shell {

namespace spriteSignInError_cpp {

constexpr double kWidth = 600, kHeight = 400, kDxArrow = 80;
// The text is centred in the part to the right of the arrow: from 80 to 600 the middle is 340, and
// 90% of those 520 gives a width of 468.
constexpr double kXText = (kWidth + kDxArrow) / 2, kWidthText = (kWidth - kDxArrow) * 0.9;

Weak<SpriteSignInError> current;

}  // namespace spriteSignInError_cpp

SpriteSignInError::SpriteSignInError(Autocleaner* autocleanerParent) : SpriteView(autocleanerParent) {
  using namespace spriteSignInError_cpp;
  current = this;
  addChild(mkSlice("shared/ui/dialogs/error/left", Slice9(120, 40, 40, 40), kWidth, kHeight));
  m_buttonSignIn =
      mkButtonText(KstyleGame::SmallBuy, LS("qy.login.sign_in"), -1, -1, {this, &SpriteSignInError::onSignIn});
  Layr::centerX(kXText, m_buttonSignIn, this);
  Layr::centerY(kHeight / 2 + 120, m_buttonSignIn);
  // With the pivot in the middle, the bubble scales about its centre, and `setPosition` in `show`
  // places that centre.
  setPivotX(kWidth / 2);
  setPivotY(kHeight / 2);
}

void SpriteSignInError::setFeedback(const FString& stMessage, DisplayObject* dobTarget,
                                    const Callback<void()>& functionSignIn) {
  SpriteSignInError* bubble = spriteSignInError_cpp::current;
  if (!bubble || bubble->fDisposed()) return;
  Showing showing{stMessage, dobTarget, functionSignIn};
  // During the shrinking the error has to wait, or `onCleared` would remove it at once. A later
  // one overwrites it, so only the last is shown.
  if (bubble->m_fClearing) {
    bubble->m_showingNext = showing;
  } else {
    bubble->show(showing);
  }
}

void SpriteSignInError::show(const Showing& showing) {
  using namespace spriteSignInError_cpp;
  DisplayObject* target = showing.dobTarget;
  // The target is held weakly and may have gone or left the stage while the error waited.
  if (!target || !target->stage()) return;
  m_functionSignIn = showing.functionSignIn;
  bool fButton = bool(m_functionSignIn);
  m_buttonSignIn->setVisible(fButton);
  setTouchable(fButton);
  takeAway(m_label);
  auto style = StyleText::build().ktypeface(Ktypeface::AllerRegular).size(54).color(0x212951).centerX().finish();
  addChild(m_label = mkLabel(showing.stMessage, style, kWidthText));
  // With the button the text gets a height of 220 around y = 140, so it ends at 250 at the latest,
  // above the button's centre at 320. Without it, 360 around y = 200.
  HelperDob::shrinkToFit(m_label, -1, kHeight - (fButton ? 180 : 40));
  Layr::centerX(kXText, m_label);
  Layr::centerY(kHeight / 2 - (fButton ? 60 : 0), m_label);

  glaze::Stage* stage = target->stage();
  Rect rc = target->getBounds(stage);
  double x = rc.right() + 10 + kWidth / 2 + (dynamic_cast<Checkbox*>(target) ? 100 : 0);
  // `x` is the bubble's centre. For a target ending at 1000 it is 1310, so the bubble starts at
  // 1010. On a stage 1500 wide it is held at 1200, which keeps the right edge on the stage.
  setPosition(std::min(x, stage->stageWidth() - kWidth / 2), rc.y + rc.height / 2);
  stage->addChild(this);
  setScale(0);
  scaleTo(1);

  // This comes after the bounds are taken, so the bubble stands beside the whole password control
  // while the focus goes to its visible input.
  if (auto* password = dynamic_cast<TextinputPasswordMaskable*>(target)) target = password->textinput();
  if (auto* textinput = dynamic_cast<Textinput*>(target)) textinput->setFocused(true);
}

void SpriteSignInError::scaleTo(double scale, const Callback<void(Tweener*)>& functionComplete) {
  using Function = double (*)(double, double, double, double);
  // A tween still running would go on changing the same scale.
  if (m_tweener) m_tweener->dispose();
  m_tweener = mkTweener(this, 300, scale ? Function(&EasingBack::easeOut) : Function(&EasingBack::easeIn));
  m_tweener->tweenTo("scaleX", scale)->tweenTo("scaleY", scale)->setComplete(functionComplete)->start();
}

void SpriteSignInError::clearFeedback() {
  SpriteSignInError* bubble = spriteSignInError_cpp::current;
  // The flag is set last, only for a bubble that is on display. Set on a hidden one, it would make
  // `setFeedback` queue errors with no `onCleared` to come.
  if (!bubble || bubble->fDisposed() || !bubble->parent() || std::exchange(bubble->m_fClearing, true)) return;
  bubble->setTouchable(false);
  bubble->scaleTo(0, {bubble, &SpriteSignInError::onCleared});
}

void SpriteSignInError::onCleared() {
  m_fClearing = false;
  removeFromParent();
  if (std::optional<Showing> showing = std::exchange(m_showingNext, std::nullopt)) show(*showing);
}

void SpriteSignInError::onSignIn() {
  clearFeedback();
  // The callback is taken out of the member before the call, so it is run once.
  std::exchange(m_functionSignIn, nullptr)();
}

}  // namespace shell
