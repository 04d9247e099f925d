/*
 * Builds the bars with which the player acts. A click on a button ends in the performAction
 * callback with that button's Kaction, so the bars themselves decide nothing about the game.
 * addAction() prepares a caption and hands it to addButton(), which connects, places and adds the
 * button. The bars for playing and betting begin hidden. SpriteBet::show() takes the amount and
 * the limits from BetSteps on each call, and starts a glow that hide() ends.
 */
#include "games/blackjack/views/ui/ControlBars.h"

#include "display/layout/Layr.h"
#include "display/slicing_tiling/Slice.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "games/blackjack/controllers/BlackjackAssets.h"
#include "games/blackjack/model/BetSteps.h"
#include "games/blackjack/model/BlackjackLayout.h"
#include "games/blackjack/views/game/BlackjackTFHelper.h"
#include "platform/glaze/Filter.h"
#include "services/localization/Klocale.h"
#include "services/tweening/Tweener.h"

namespace blackjack::classic {

using Layout = BlackjackLayout;
using Styles = BlackjackTFHelper;

namespace controlBars_cpp {

constexpr double kWidthBetBar = 1200, kSizeCoin = 80;

Ref<DisplayObject> addButton(SpriteView* bar, std::string_view stTextures, const DisplayLayout& layout,
                             const PerformAction& performAction, Kaction kaction, DisplayObject* caption = nullptr) {
  // The bar comes first in the callback's arguments, but perform() ignores it and passes on just
  // the action.
  auto perform = [](SpriteView*, const PerformAction& performAction, Kaction kaction) { performAction(kaction); };
  Ref<glaze::TextureButton> button = mkGlazeButton(bar, stTextures, {bar, perform, performAction, kaction}, caption);
  // The arrows are exempt because quick clicks on them are meant: each is one more step of the
  // bet. For the other actions a double click must count once, or it could, for example, hit
  // twice.
  button->fOncePerDoubleClick = kaction != Kaction::BetUp && kaction != Kaction::BetDown;
  layout.build(button);
  bar->addChild(button);
  return button;
}

// Adds a button for an action. In English its caption is a picture, and otherwise a text.
Ref<DisplayObject> addAction(SpriteView* bar, std::string_view stPicture, std::string_view stkey,
                             const DisplayLayout& layout, const PerformAction& performAction, Kaction kaction) {
  Ref<DisplayObject> caption;
  if (Klocale::current() == Klocale::English) {
    caption = bar->mkImage(BlackjackAssets::txShared(text("buttons/", stPicture)));
  } else {
    // The style is cloned before its color is changed, since DIALOG_BUTTON is shared with other
    // captions.
    caption = bar->mkLabel(LS(stkey), Styles::DIALOG_BUTTON->clone().color(0xFFFFFF).finish());
    caption->setFilter(bar->mkFilter(glaze::Filter::glow(0)));
  }
  return addButton(bar, "action", layout, performAction, kaction, caption);
}

// An arrow at its limit stays visible at half strength but takes no touches, so the layout of the
// bar doesn't change.
void setUsable(DisplayObject* arrow, bool fUsable) {
  arrow->setAlpha(fUsable ? 1 : 0.5);
  arrow->setTouchable(fUsable);
}

}  // namespace controlBars_cpp

SpriteBetTotal::SpriteBetTotal(Autocleaner* owner, const PerformAction& performAction) : SpriteView(owner) {
  // One picture serves for both halves. Scaled by -1 it is mirrored about the center line: with
  // the center at 960 and a picture 960 wide, one half covers 0 to 960 and the other 960 to 1920.
  for (double scaleX : {-1, 1}) {
    Ref<ImageX> half = mkImage(BlackjackAssets::txShared("frames/betbar"));
    // Subtracting the height makes the bar end exactly at the lower edge of the screen.
    half->setPosition(Layout::CENTER.x, Layout::RESOLUTION.y - half->height());
    half->setScaleX(scaleX);
    addChild(half);
  }
  Ref<Label> caption = mkLabel(LS("qy.blackjack.howToPlay"), Styles::DIALOG_BUTTON);
  controlBars_cpp::addButton(this, "gold", Layout::BTN_HELP, performAction, Kaction::Help, caption)
      ->setFilter(mkFilter(glaze::Filter::dropShadow()));
}

SpritePlay::SpritePlay(Autocleaner* owner, const PerformAction& performAction) : SpriteView(owner) {
  using controlBars_cpp::addAction;
  addAction(this, "hit", "qy.blackjack.hit", Layout::PLAY_BUTTON_HIT, performAction, Kaction::Hit);
  addAction(this, "stand", "qy.blackjack.stand", Layout::PLAY_BUTTON_STAND, performAction, Kaction::Stand);
  // Kept in a field, unlike the other two, so that code outside can treat doubling separately from
  // hitting and standing.
  btnDouble =
      addAction(this, "double", "qy.blackjack.double", Layout::PLAY_BUTTON_DOUBLE, performAction, Kaction::Double);
  setVisible(false);
}

SpriteBet::SpriteBet(Autocleaner* owner, const PerformAction& performAction) : SpriteView(owner) {
  using namespace controlBars_cpp;
  Ref<SpriteSlice> ground = mkSlice(BlackjackAssets::txShared("frames/bet_bg"), Slice3(80, 80), kWidthBetBar);
  ground->setX(Layout::BET_TOTAL_BG.x);
  Layr::centerY(Layout::BET_TOTAL_BG.y, ground, this);

  m_btnBet = addAction(this, "place_bet", "qy.blackjack.bet", Layout::BET_BUTTON, performAction, Kaction::Bet);
  // This filter has to exist before show() is called, which animates its blur.
  m_btnBet->setFilter(mkFilter(glaze::Filter::glow()));
  m_btnLeft = addButton(this, "bet_lower", Layout::BET_BUTTON_LOWER, performAction, Kaction::BetDown);
  m_btnRight = addButton(this, "bet_higher", Layout::BET_BUTTON_RAISE, performAction, Kaction::BetUp);

  Ref<ImageX> coin = mkImage("shared/icons/coin_large", kSizeCoin, kSizeCoin);
  Layr::centerX(Layout::BET_BAR_COIN.x, coin, this);
  // The line above has already added the coin to the bar, so no parent is given here.
  Layr::centerY(Layout::BET_BAR_COIN.y, coin);
  Ref<Label> caption = mkLabel(LS("qy.blackjack.betSmall"), Styles::HELP_DIALOG->clone().size(72).centerY().finish(),
                               200, ground->height());
  Layout::BET_BAR_BET_TEXT.build(caption);
  addChild(caption);
  addChild(m_stBetTotal = mkLabelNumber(0, Styles::LG_NUM_WHITE, 450, 130));
  Layout::BET_BAR_TOTAL.build(m_stBetTotal);
  setVisible(false);
}

void SpriteBet::show(const BetSteps& steps, int32_t maxBetAmount) {
  m_stBetTotal->setValue(steps.curBet());
  controlBars_cpp::setUsable(m_btnLeft, steps.fCanLower());
  controlBars_cpp::setUsable(m_btnRight, steps.fCanRaise(maxBetAmount));
  // While the bar is open, a further call refreshes just the amount and the arrows. Otherwise each
  // step of the bet would start another glow on top of the running one.
  if (fVisible()) return;
  setVisible(true);
  m_tweenerGlow = mkTweener(m_btnBet->filter(), 1000);
  // The blur swings between 1 and 20 and back, so the button pulses without jumps.
  m_tweenerGlow->tweenFromTo("blur", 1, 20)->setPingPong(true)->setCountPlayback(0)->start();
}

void SpriteBet::hide() {
  setVisible(false);
  // There is no tweener if the bar is hidden before it was ever shown. The next show() replaces
  // the disposed one.
  if (m_tweenerGlow) m_tweenerGlow->dispose();
}

SpriteAutoplay::SpriteAutoplay(Autocleaner* owner) : SpriteView(owner) {
  addChild(m_label = mkLabel({}, Styles::LG_NUM_WHITE, 1500, 250));
  Layout::AUTOPLAY_MESSAGES.build(m_label);
  // The label's area is 1500 by 250 and would otherwise catch touches meant for what lies beneath
  // it.
  setTouchable(false);
  setLabel(LS("qy.blackjack.waiting.buy_in"));
}

void SpriteAutoplay::setLabel(const FString& stAction) {
  setVisible(bool(stAction));
  // The argument is put into a longer sentence, so it must be just the missing part, as in the
  // constructor. An empty one leaves the old text in the hidden label.
  if (stAction) m_label->setSt(LS("qy.blackjack.waiting", stAction));
}

}  // namespace blackjack::classic
