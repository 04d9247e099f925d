/*
 * Shows the outcome of a hand on a sign that drops in from above. On the Result step the texts are
 * filled in, a sound is chosen, and a big win gets its celebration, whose length delays the sign.
 * The Dealing and Bonus steps send the sign back up. Both directions move m_sign, so what belongs
 * to the sign has to be its child.
 */
#include "games/videopoker/views/ViewHandResults.h"

#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "gamekit/effects/Celebration.h"
#include "gamekit/effects/LabelWinnings.h"
#include "services/tweening/Tweener.h"

namespace videopoker {
namespace viewHandResults_cpp {

constexpr Rect kRcSign{880, 40, 1120, 290}, kRcName{910, 70, 1060, 100}, kRcAmount{940, 175, 1000, 120};
// The bottom of kRcSign is at 330, so an offset of -380 leaves it at -50, above the room.
constexpr double kDyOut = -380, kYCelebration = 640;
constexpr int32_t kFactorGreat = 25, kFactorGrand = 160;

}  // namespace viewHandResults_cpp

ViewHandResults::ViewHandResults(Autocleaner* owner, MavRoomVideoPoker* mav, SoundVideoPoker* sound)
    : ViewOfTable(owner, mav, sound) {
  using namespace viewHandResults_cpp;
  setTouchable(false);
  // addCentered and addLabel add to the view itself. The outer addChild then puts the object into
  // m_sign, so that it moves with the sign.
  m_sign->addChild(addCentered(mkImage(mav->game.txname("dialog_small")), kRcSign.center()));
  m_sign->addChild(m_labelName = addLabel(FString::Empty, styleSign(76, colorText), kRcName));
  m_sign->addChild(m_labelAgain = addLabel(LS("qy.videopoker.playagain"), stylePlain(60, colorText), kRcAmount));
  m_labelAmount = make<gamekit::LabelWinnings>(this, txman(), styleSign(110, colorTextDarker), kRcAmount,
                                               gamekit::LabelWinnings::txnameCoin(96), 96);
  m_sign->addChild(m_labelAmount);
  m_sign->setY(kDyOut);
  addChild(m_sign);
}

ViewHandResults::~ViewHandResults() = default;

void ViewHandResults::showStep(Kstep kstep) {
  if (kstep == Kstep::Result) showResult();
  if (kstep == Kstep::Dealing || kstep == Kstep::Bonus) {
    // The drop may still be running or waiting out its delay. Left alive, it would pull the sign
    // down again.
    if (m_tweener) m_tweener->dispose();
    m_tweener = mkTweener(m_sign, 300, &EasingSine::easeIn)->tweenTo("y", viewHandResults_cpp::kDyOut)->start();
  }
}

void ViewHandResults::showResult() {
  bool fWins = m_mav->winningHand().fWins();
  m_labelName->setSt(m_mav->winningHand().name());
  m_labelAgain->setVisible(!fWins);
  m_labelAmount->setVisible(fWins);
  bool fBig = m_mav->payoutFactor() >= VideoPokerWinningHand::kFactorBig;
  m_sound->play(fBig ? m_sound->ksoundWonBig : fWins ? m_sound->ksoundWon : m_sound->ksoundPlayAgain);
  int32_t dtickCelebration = fBig ? celebrate() : 0;
  // After a celebration the sign starts with the full amount, which the player has just seen.
  // Otherwise it starts at 0 and the next call counts up for 900 ms.
  m_labelAmount->countTo(fBig ? m_mav->currentHand().chipsWon : 0, 0);
  m_labelAmount->countTo(m_mav->currentHand().chipsWon, 900);
  m_tweener = mkTweener(m_sign, 450, &EasingBounce::easeOut)->tweenTo("y", 0)->setDelay(dtickCelebration)->start();
}

int32_t ViewHandResults::celebrate() {
  using namespace viewHandResults_cpp;
  using gamekit::Celebration;
  using Size = Celebration::Size;
  int32_t factor = m_mav->payoutFactor();
  // The higher limit is tested first: a factor of 160 is Grand, 159 and 25 are Big, and 24 is
  // Small.
  Size size = factor >= kFactorGrand ? Size::Grand : factor >= kFactorGreat ? Size::Big : Size::Small;
  Celebration::show(this, {kXMiddle, kYCelebration}, size, m_mav->winningHand().name(), m_mav->currentHand().chipsWon);
  return Celebration::dtickShown(size);
}

}  // namespace videopoker
