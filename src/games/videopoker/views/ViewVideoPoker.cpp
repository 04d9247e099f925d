/*
 * Builds the table from its layers and runs the buttons and the help text that belong to no single
 * view. The views inside follow the steps by themselves; this one decides which of Deal and Draw
 * is shown and whether it can be pressed. That depends on the step and on whether the pay table is
 * open, so updateButtons runs after a change of either. The space bar is handled here because it
 * acts on the pay table, the bonus game or the hand.
 */
#include "games/videopoker/views/ViewVideoPoker.h"

#include "core/helpers/PRandom.h"
#include "display/buttons/Button.h"
#include "display/layout/HelperDob.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "gamekit/effects/LabelWinnings.h"
#include "games/videopoker/views/DialogPayTable.h"
#include "games/videopoker/views/SpriteHand.h"
#include "games/videopoker/views/ViewBetControl.h"
#include "games/videopoker/views/ViewBonusGame.h"
#include "games/videopoker/views/ViewHandResults.h"
#include "games/videopoker/views/ViewMascot.h"
#include "platform/glaze/Filter.h"
#include "services/game_context/Plat.h"
#include "services/tweening/Tweener.h"

namespace videopoker {
namespace viewVideoPoker_cpp {

constexpr double kWidth = 2880, kHeight = 2160;
constexpr Rect kRcHeader{2070, 20, 810, 250};
constexpr Rect kRcHelp{240, kHeight - 500 - 100, kWidth - 480, 100};

// The clouds, which cross the sky again and again. Higher ones are slower.
class SpriteClouds : public SpriteView {
 public:
  SpriteClouds(Autocleaner* owner, const VideoPokerGame& game) : SpriteView(owner) {
    setTouchable(false);
    // The clouds are placed above the trees and the barn of the background.
    for (int icloud = 0; icloud < 3; ++icloud) {
      Ref<ImageX> cloud = mkImage(game.txname(text("cloud", icloud + 1)));
      // Each cloud starts somewhere in its own third of the sky, so they do not bunch up. The
      // middle of cloud 1 lies between 960 and 1920, and the heights are 30, 145 and 260.
      cloud->setPosition((icloud + randomFraction()) * kWidth / 3 - cloud->width() / 2, 30 + 115 * icloud);
      addChild(cloud);
    }
    onEnterFrame({this, &SpriteClouds::drift});
  }

 private:
  void drift(double dsecond) {
    for (int icloud = 0; icloud < cchild(); ++icloud) {
      DisplayObject* cloud = childAt(icloud);
      // The index sets the speed, at 14, 22 and 30 units a second, so this view may hold no
      // children but the clouds, in the order they were added. One that has left on the right
      // starts again just outside the left edge.
      cloud->setX(cloud->x() > kWidth ? -cloud->width() : cloud->x() + dsecond * (14 + 8 * icloud));
    }
  }
};

}  // namespace viewVideoPoker_cpp

ViewVideoPoker::ViewVideoPoker(Autocleaner* owner, MavRoomVideoPoker* mav, SoundVideoPoker* sound)
    : ViewOfTable(owner, mav, sound) {
  using namespace viewVideoPoker_cpp;
  // The order of the addChild calls is the order of the layers, from back to front. The hand must
  // come before the foreground, which hides the cards until they rise, and the bet and the result
  // sign come after it to stay in front.
  addChild(mkImage(mav->game.txname("background")));
  if (mav->game.fPuppy()) addChild(make<SpriteClouds>(this, mav->game));
  buildGameDetails();
  auto mascot = make<ViewMascot>(this, mav, sound);
  addChild(mascot);
  addChild(m_viewBonusGame = make<ViewBonusGame>(this, mav, sound, mascot.get()));
  addChild(make<SpriteHand>(this, mav, sound));
  Ref<ImageX> foreground = mkImage(mav->game.txname("foreground"));
  // Aligns the picture with the bottom of the room, whatever its height.
  foreground->setY(kHeight - foreground->height());
  foreground->setTouchable(false);
  addChild(foreground);
  addChild(make<ViewBetControl>(this, mav, sound));
  addChild(make<ViewHandResults>(this, mav, sound));
  m_labelHelp =
      addLabel(Plat::fMobile() ? LS("qy.videopoker.game.instructions.mobile") : LS("qy.videopoker.game.instructions"),
               styleSign(80), kRcHelp);
  m_labelHelp->setFilter(mkFilter(glaze::Filter::glow(colorTextDarker)));
  addButtons();
  // Needs the buttons, the glow and the help label, so it comes after all of them are made.
  updateButtons();
  subscribeTrig(mav, mav->trig_dealPressed, {sound, &SoundVideoPoker::play, sound->ksoundNewHand});
  sound->playMusic(sound->ksoundMusic);
}

ViewVideoPoker::~ViewVideoPoker() = default;

void ViewVideoPoker::buildGameDetails() {
  constexpr Rect rc = viewVideoPoker_cpp::kRcHeader;
  constexpr double kXText = rc.x + 215, kWidthText = rc.width - 245, kWidthDash = 60;
  addCentered(mkImage(VideoPokerGame::txnameShared("message_bg"), rc.width, rc.height), rc.center());
  addCentered(mkImage(m_mav->game.stIcon()), {rc.x + 120, rc.center().y});
  Ref<Label> name = mkLabel(m_mav->game.gameType->name(), styleSign(100));
  // Shrinking comes before addCentered, which sets the pivot from the label's size.
  HelperDob::shrinkToFit(name, kWidthText, rc.height);
  addCentered(name, {kXText + kWidthText / 2, rc.y + 85});

  // The text area is 565 wide. Less 60 for the dash, each amount gets 252.5: the first starts at
  // 2285, the dash at 2537.5 and the second at 2597.5.
  Rect rcAmount{kXText, rc.y + 145, (kWidthText - kWidthDash) / 2, 70};
  addLabel(FS(" - "), styleSign(60), {rcAmount.right(), rcAmount.y, kWidthDash, rcAmount.height});
  // Shows the range of bets, from one coin to kCoinsMost, each multiplied by the value of a coin.
  for (int32_t ccoin : {1, VideoPokerGame::kCoinsMost}) {
    auto amount = make<gamekit::LabelWinnings>(this, txman(), styleSign(60), rcAmount, "shared/icons/coin_medium", 56);
    amount->setValue(ccoin * m_mav->coinBase);
    addChild(amount);
    rcAmount = rcAmount.moved(rcAmount.width + kWidthDash, 0);
  }
}

void ViewVideoPoker::addButtons() {
  using namespace viewVideoPoker_cpp;
  m_buttonDeal = mkButtonShared("btn_newhand", {m_mav.get(), &MavRoomVideoPoker::command_deal});
  m_buttonDraw = mkButtonShared("btn_draw", {m_mav.get(), &MavRoomVideoPoker::command_draw});
  // Both buttons share this place, which is measured from Deal alone, so the Draw picture should
  // be of the same size.
  Rect rc{kWidth - 60 - m_buttonDeal->width(), kHeight - 20 - m_buttonDeal->height(), m_buttonDeal->width(),
          m_buttonDeal->height()};
  // Added before the buttons, so that it shines from behind them.
  m_imageGlow = addCentered(mkImage(VideoPokerGame::txnameShared("btn_glow")), rc.center() + Point{2, 4});
  m_imageGlow->setTouchable(false);
  mkTweener(m_imageGlow, 1000, &EasingSine::easeIn)
      ->tweenTo("alpha", 0)
      ->setPingPong(true)
      ->setCountPlayback(0)
      ->start();
  for (Button* button : {m_buttonDeal.get(), m_buttonDraw.get()}) {
    button->setPosition(rc.x, rc.y);
    addChild(button);
  }

  Ref<Button> button =
      mkButtonShared("btn_gold", {this, &ViewVideoPoker::togglePayTable}, LS("qy.videopoker.paytable"));
  // The button toggles, so a double click counted twice would open the pay table and close it
  // again at once.
  button->countDoubleClickOnce();
  button->setPosition(40, kHeight - 40 - button->height());
  addChild(button);
}

void ViewVideoPoker::showStep(Kstep kstep) {
  updateButtons();
  if (kstep == Kstep::Welcome) m_sound->play(m_sound->ksoundStartFirstGame);
  if (kstep == Kstep::Drawing) m_sound->play(m_sound->ksoundDraw);
  // The bonus game needs the table in view, and pressSpace would otherwise close the dialog before
  // it fed a treat.
  if (kstep == Kstep::Bonus) closePayTable();
}

void ViewVideoPoker::updateButtons() {
  Kstep kstep = m_mav->kstep();
  // These comparisons rely on the order of the values in Kstep. A new step must be put where it
  // falls into the right range.
  m_buttonDeal->setVisible(kstep >= Kstep::Ready && kstep <= Kstep::Revealing);
  m_buttonDeal->setEnabled(kstep == Kstep::Ready && !m_dialogPayTable);
  // Reads the state set on the line before, so the glow shows only while Deal can be pressed.
  m_imageGlow->setVisible(m_buttonDeal->fEnabled());
  m_buttonDraw->setVisible(kstep >= Kstep::Holding && kstep <= Kstep::Result);
  m_buttonDraw->setEnabled(kstep == Kstep::Holding && !m_dialogPayTable);
  m_labelHelp->setVisible(m_mav->fHoldEnabled());
}

void ViewVideoPoker::pressSpace() {
  // An open pay table takes the key first, so the same press does not also play the hand.
  if (m_dialogPayTable) return closePayTable();
  if (m_mav->kstep() == Kstep::Bonus) return m_viewBonusGame->feedNext();
  m_mav->command_draw();
}

void ViewVideoPoker::togglePayTable() {
  if (m_dialogPayTable) return closePayTable();
  addChild(m_dialogPayTable =
               make<DialogPayTable>(this, m_mav.get(), m_sound.get(), Clicked{this, &ViewVideoPoker::closePayTable}));
  updateButtons();
}

void ViewVideoPoker::closePayTable() {
  takeAway(m_dialogPayTable);
  // Reads m_dialogPayTable, so it must follow takeAway for the buttons to come back to life.
  updateButtons();
}

}  // namespace videopoker
