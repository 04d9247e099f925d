/*
 * Animates the mascot and fills the bonus meter at its feet. Steps, the deal button and the bonus
 * game trigger its movements, and a timer adds one after 25 s without a new step. Each movement
 * calls rest first, which ends the one before and restores the pose, so they all start from the
 * same place. The meter follows prop_pctBonusGame and has a tween of its own, which rest does not
 * stop.
 */
#include "games/videopoker/views/ViewMascot.h"

#include "display/slicing_tiling/Slice.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "services/tweening/Tweener.h"

namespace videopoker {
namespace viewMascot_cpp {

constexpr Point kFeet{470, 745};
constexpr Rect kRcMeter{230, 735, 480, 70};
constexpr int32_t kDtickIdle = 25'000;

}  // namespace viewMascot_cpp

ViewMascot::ViewMascot(Autocleaner* owner, MavRoomVideoPoker* mav, SoundVideoPoker* sound)
    : ViewOfTable(owner, mav, sound) {
  using namespace viewMascot_cpp;
  setTouchable(false);
  addChild(m_image = mkImage(mav->game.txname("mascot")));
  // The pivot is at the middle of the lower edge, so the position is that of the feet, and a
  // change of scaleY squashes the mascot down onto them.
  m_image->alignPivot(0.5, 1);
  if (!mav->game.fSwimsuit()) m_image->setScaleX(-1);  // so that the animals look at the cards
  m_image->setPosition(-m_image->width(), kFeet.y);
  auto addBar = [&](const std::string& txname) {
    Ref<SpriteSlice> bar = mkSlice(txname, Slice9(35, 10, 35, 10), kRcMeter.width, kRcMeter.height);
    bar->setPosition(kRcMeter.x, kRcMeter.y);
    addChild(bar);
    return bar;
  };
  addBar(VideoPokerGame::txnameShared("meter_track"));
  m_fill = addBar(VideoPokerGame::txnameShared("meter_fill"));
  m_fill->setWidth(kRcMeter.height);
  addLabel(LS("qy.videopoker.bonus"), stylePlain(44, 0xFFFFFF), kRcMeter);
  subscribeTrig(mav, mav->trig_dealPressed, {this, &ViewMascot::react, true});
  subscribe(mav, mav->prop_pctBonusGame, {this, &ViewMascot::onMeterChanged}, true);
}

ViewMascot::~ViewMascot() = default;

Point ViewMascot::mouth() const {
  // Starts from kFeet and not from the image's own y, which changes during a hop. With a height of
  // 500 the mouth is at 530, 445.
  return viewMascot_cpp::kFeet + Point{60, -m_image->height() * 0.6};
}

void ViewMascot::showStep(Kstep kstep) {
  m_timerIdle.start(viewMascot_cpp::kDtickIdle, {this, &ViewMascot::idle});
  if (kstep == Kstep::Welcome) enter();
  if (kstep == Kstep::Result) react(m_mav->winningHand().fWins());
}

void ViewMascot::enter() {
  // tweenFrom ends at the x that the image has now, so rest must put it at its place before the
  // slide from the left.
  rest();
  m_tweener = mkTweener(m_image, 700, &EasingCubic::easeOut)->tweenFrom("x", -m_image->width())->start();
  m_sound->play(m_sound->ksoundMascotMove);
  if (m_mav->game.fSwimsuit()) m_sound->play(m_sound->ksoundSplash);
}

void ViewMascot::react(bool fGlad) {
  rest();
  Ref<Tweener> tweener = mkTweener(m_image, fGlad ? 170 : 450, &EasingSine::easeOut);
  if (fGlad) {
    // The 70 are taken from the y that rest has just restored. Without that, quick reactions would
    // carry the mascot higher and higher.
    tweener->tweenTo("y", m_image->y() - 70)->tweenTo("rotation", -0.08)->setCountPlayback(2);
  } else {
    tweener->tweenTo("scaleY", 0.86)->tweenTo("rotation", 0.07);
  }
  m_tweener = tweener->setPingPong(true)->start();
  m_sound->play(fGlad ? m_sound->ksoundMascotYes : m_sound->ksoundMascotNo);
}

void ViewMascot::idle() {
  rest();
  m_tweener = mkTweener(m_image, 220, &EasingSine::easeInOut)
                  ->tweenTo("rotation", 0.06)
                  ->setPingPong(true)
                  ->setCountPlayback(2)
                  ->start();
  m_sound->play(m_mav->game.fPorker() ? m_sound->ksoundSnort : m_sound->ksoundMascotIdle);
  m_timerIdle.start(viewMascot_cpp::kDtickIdle, {this, &ViewMascot::idle});
}

// Disposes of the tween before setting the pose, as a live one would overwrite it. scaleX is left
// alone because its sign holds the mirroring set in the constructor.
void ViewMascot::rest() {
  if (m_tweener) m_tweener->dispose();
  m_image->setPosition(viewMascot_cpp::kFeet.x, viewMascot_cpp::kFeet.y);
  m_image->setRotation(0);
  m_image->setScaleY(1);
}

void ViewMascot::onMeterChanged() {
  constexpr Rect rc = viewMascot_cpp::kRcMeter;
  double pct = m_mav->pctBonusGame();
  // An empty meter has to be hidden, since the fill is never narrower than its height of 70.
  m_fill->setVisible(pct > 0);
  // The share applies to the width beyond those 70: 0.5 gives 70 + 410 * 0.5 = 275, and 1 gives
  // the full 480.
  mkTweener(m_fill, 800, &EasingSine::easeInOut)->tweenTo("width", rc.height + (rc.width - rc.height) * pct)->start();
}

}  // namespace videopoker
