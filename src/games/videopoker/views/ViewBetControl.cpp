/*
 * Shows the bet on a bar at the foot of the table and lets the player change it. The buttons only
 * ask the mav for a change of -1 or 1; the amount shown follows when prop_ccoinBet changes, which
 * also plays a sound. Each new step reads the amount and the button states from the mav again.
 */
#include "games/videopoker/views/ViewBetControl.h"

#include "display/buttons/Button.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "gamekit/effects/LabelWinnings.h"
#include "services/tweening/Tweener.h"

namespace videopoker {
namespace viewBetControl_cpp {

constexpr Rect kRcBar{940, 1900, 1000, 220}, kRcCaption{1160, 1932, 560, 56}, kRcAmount{1160, 1985, 560, 110};
// The offset takes the top of kRcBar from 1900 to 2200, below the room's height of 2160.
constexpr double kMargin = 35, kDyOut = 300;

}  // namespace viewBetControl_cpp

ViewBetControl::ViewBetControl(Autocleaner* owner, MavRoomVideoPoker* mav, SoundVideoPoker* sound)
    : ViewOfTable(owner, mav, sound) {
  using namespace viewBetControl_cpp;
  addCentered(mkImage(VideoPokerGame::txnameShared("betbar_bg")), kRcBar.center());
  addLabel(LS("qy.videopoker.bet"), stylePlain(48, colorText), kRcCaption);
  m_labelAmount = make<gamekit::LabelWinnings>(this, txman(), styleSign(96, colorTextDark), kRcAmount,
                                               gamekit::LabelWinnings::txnameCoin(84), 84);
  addChild(m_labelAmount);
  m_buttonLower = mkButtonShared("btn_lower", {mav, &MavRoomVideoPoker::changeBet, -1});
  m_buttonRaise = mkButtonShared("btn_raise", {mav, &MavRoomVideoPoker::changeBet, 1});
  // The width of this one button serves as the height and as the size of the other button too, so
  // both pictures must be square and equally large.
  double size = m_buttonLower->width(), y = kRcBar.center().y - size / 2;
  m_buttonLower->setPosition(kRcBar.x + kMargin, y);
  m_buttonRaise->setPosition(kRcBar.right() - kMargin - size, y);
  addChild(m_buttonLower);
  addChild(m_buttonRaise);
  subscribe(mav, mav->prop_ccoinBet, {this, &ViewBetControl::onBetChanged});
  update();
}

ViewBetControl::~ViewBetControl() = default;

void ViewBetControl::showStep(Kstep kstep) {
  update();
  // Other steps leave the bar where it is: Bonus sends it down, and the next Welcome brings it
  // back to 0.
  if (kstep != Kstep::Bonus && kstep != Kstep::Welcome) return;
  mkTweener(this, 400, &EasingSine::easeInOut)
      ->tweenTo("y", kstep == Kstep::Bonus ? viewBetControl_cpp::kDyOut : 0)
      ->start();
}

void ViewBetControl::onBetChanged() {
  m_sound->play(m_sound->ksoundBet);
  update();
}

void ViewBetControl::update() {
  m_labelAmount->setValue(m_mav->coinsBet());
  m_buttonLower->setEnabled(m_mav->fBetEnabled() && m_mav->ccoinBet() > 1);
  m_buttonRaise->setEnabled(m_mav->fBetEnabled() && m_mav->ccoinBet() < VideoPokerGame::kCoinsMost);
}

}  // namespace videopoker
