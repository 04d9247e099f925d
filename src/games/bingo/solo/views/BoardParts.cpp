/*
 * Animates the ball hopper, the bonus meter and the large words that come up over the board. The
 * game view passes a callback to startNextBallCall(), the hopper keeps it until pressCall() takes
 * a ball off the queue, and the callback runs once the ball has flown to its place. The hopper
 * holds pictures and a count of calls, while the numbers themselves come from the model's list,
 * with that count as the index. The meter reads the same model, and the balls it throws reach the
 * hopper through a callback when they land. Methods that start a chain of animations return its
 * length, so that the caller can time its next step.
 */
#include "games/bingo/solo/views/BoardParts.h"

#include "platform/glaze/Shapes.h"
#include "services/storage/HelperSharedObject.h"
#include "services/storage/KstorageKey.h"
#include "services/tweening/Tweener.h"

namespace bingo::solo {
namespace boardParts_cpp {

constexpr Point kAtBall{220, 445}, kAtFirstInQueue{88, 1025}, kAtCall{220, 1235}, kAtArrow{480, 1235};
constexpr Rect kRcQueue{35, 630, 370, 445}, kRcAuto{50, 1330, 340, 110};
constexpr int32_t kBallsInRow = 5, kDtickBall = 40, kDtickCall = 600;
constexpr double kStepInQueue = 66;

constexpr Rect kRcMeter{2580, 600, 160, 640}, kRcFill{2604, 624, 112, 592};
constexpr int32_t kDtickAward = 600, kDtickBetweenBalls = 300, kDtickThrow = 600;

// Automatic calling is on until the player has stored a choice, since a missing key counts as
// true.
bool fAuto() {
  return !HelperSharedObject::hasValue(KstorageKey::BingoSoloAutoBall) ||
         HelperSharedObject::readBoolean(KstorageKey::BingoSoloAutoBall);
}

}  // namespace boardParts_cpp

SpriteBallHopper::SpriteBallHopper(SpriteBingo* parent, const Solo& solo) : SpriteBingo(parent), Solo(solo) {
  using namespace boardParts_cpp;
  addPictureAt("hopper_back_circle", kAtBall);
  addPicture("hopper_back_tile", kRcQueue);
  m_labelLeft = addText({}, {kRcQueue.x, kRcQueue.bottom() + 5, kRcQueue.width, 70}, {54});
  m_call = addPart(kAtCall);
  m_buttonCall = m_call->addKey("button_play_again", {-170, -70, 340, 140}, {this, &SpriteBallHopper::pressCall},
                                LS("qy.bingosolo.call"), {80});
  m_buttonAuto = addKey("button_rules", kRcAuto, {this, &SpriteBallHopper::toggleAuto}, {}, {58});
  m_arrow = addPictureAt("hopper_arrow", kAtArrow);
  showArrow(false);
  setVisible(false);
}

SpriteBallHopper::~SpriteBallHopper() = default;

void SpriteBallHopper::show() {
  // This drops only the references. The pictures go with the queue part, their parent, which is
  // replaced below.
  m_rgball.clear();
  m_cballCalled = 0;
  takeAway(m_ballCurrent);
  takeAway(m_queue);
  m_queue = addPart({});
  update();
  fadeTo(this, 0, 1);
}

void SpriteBallHopper::update() {
  int32_t cball = getNumBallsInQueue();
  m_labelLeft->setSt(cball == 1 ? LS("qy.bingosolo.oneball") : LS("qy.bingosolo.numballs", cball));
  m_buttonAuto->setSt(boardParts_cpp::fAuto() ? LS("qy.bingosolo.autoon") : LS("qy.bingosolo.autooff"));
  // The button works only while a call is waiting for it, so it is dead between two calls.
  m_buttonCall->setEnabled(bool(m_functionKnown));
}

// The balls start 40 ms apart and each falls for 2 * kDtickMove. With 10 balls the last one starts
// at 360 ms, and the result is 400 ms plus the fall, just after it has landed.
int32_t SpriteBallHopper::addStartingBallsToQueue(int32_t cball) {
  using boardParts_cpp::kDtickBall;
  for (int32_t i = 0; i < cball; ++i) {
    after(this, i * kDtickBall, {this, &SpriteBallHopper::addBall, std::string("hopper_ball")});
  }
  return cball * kDtickBall + 2 * kDtickMove;
}

void SpriteBallHopper::addBall(const std::string& name) {
  using namespace boardParts_cpp;
  int32_t iball = getNumBallsInQueue();
  // Called and queued balls together may not outnumber the model's list, or a later call would
  // read past its end. A ball too many is dropped without notice.
  if (m_cballCalled + iball >= std::ssize(m_mav->statics().rgbingvalCalled)) return;
  // Rows of five are stacked upwards. Ball 7 lies in column 2 of row 1, at x = 88 + 132 = 220 and
  // y = 1025 - 66 = 959. After six rows the places repeat, so ball 30 lies on ball 0.
  Point at = kAtFirstInQueue + Point{iball % kBallsInRow * kStepInQueue, -(iball / kBallsInRow % 6) * kStepInQueue};
  m_rgball.push_back(m_queue->addPictureAt(name, at));
  m_queue->tween(m_rgball.back(), 2 * kDtickMove, &EasingBounce::easeOut)->tweenFrom("y", kRcQueue.y)->start();
  update();
}

void SpriteBallHopper::startNextBallCall(const Done& functionKnown) {
  // The callback has to be stored before pressCall(), which does nothing without one.
  m_functionKnown = functionKnown;
  if (boardParts_cpp::fAuto()) return pressCall();
  play(m_sounds->CallButtonFill);
  popIn(m_call, 1.2);
  update();
}

void SpriteBallHopper::pressCall() {
  using namespace boardParts_cpp;
  // A press while no call is waiting has no effect, so one call can't take two balls.
  if (!m_functionKnown || m_rgball.empty()) return;
  // The callback is moved out at once but runs 600 ms later. Emptying the member here makes the
  // update() below disable the button.
  after(this, kDtickCall, std::exchange(m_functionKnown, nullptr));
  play(fAuto() ? m_sounds->AutoButton : m_sounds->CallButton);
  Point from{m_rgball.back()->x(), m_rgball.back()->y()};
  takeAway(m_rgball.back());
  m_rgball.pop_back();
  // The count must rise before getBingvalCurrent() is asked, as that reads entry count - 1: the
  // first call makes it 1 and reads entry 0.
  if (++m_cballCalled == 1) after(this, 2 * kDtickCall, {this, &SpriteBallHopper::showArrow, false});
  update();

  Bingval bingval = getBingvalCurrent();
  takeAway(m_ballCurrent);
  m_ballCurrent = addPart(from);
  m_ballCurrent->addPictureAt(text("ball_fg_", bingval.letter()), {});
  m_ballCurrent->addNumber(bingval.v, {-120, -50, 240, 145}, {130, kColorInk});
  // The flight takes 500 ms, so the ball has arrived when the callback runs at 600 ms.
  tween(m_ballCurrent, kDtickCall - 100, &EasingCubic::easeOut)
      ->tweenTo("x", kAtBall.x)
      ->tweenTo("y", kAtBall.y)
      ->tweenFrom("rotation", -3)
      ->tweenFrom("scaleX", 0.2)
      ->tweenFrom("scaleY", 0.2)
      ->start();
}

void SpriteBallHopper::toggleAuto() {
  bool fAuto = !boardParts_cpp::fAuto();
  HelperSharedObject::write(KstorageKey::BingoSoloAutoBall, fAuto);
  play(fAuto ? m_sounds->CallAutoSwitch : m_sounds->CallManualSwitch);
  // A call that is waiting for the button goes ahead now. If none is waiting, pressCall() returns
  // at once.
  if (fAuto) pressCall();
  update();
}

void SpriteBallHopper::showArrow(bool fShow) {
  using boardParts_cpp::kAtArrow;
  m_arrow->setVisible(fShow);
  if (!fShow) return stopTween(m_arrow);
  tween(m_arrow, kDtickMove, &EasingSine::easeInOut)
      ->tweenFromTo("x", kAtArrow.x + 50, kAtArrow.x)
      ->setPingPong(true)
      ->setCountPlayback(0)
      ->start();
}

void SpriteBallHopper::showStart() {
  showArrow(true);
  play(m_sounds->IntroButtonSparkle);
  popIn(m_call, 1.3);
}

SpriteBonusMeter::SpriteBonusMeter(SpriteBingo* parent, const Solo& solo) : SpriteBingo(parent), Solo(solo) {
  using namespace boardParts_cpp;
  addText(LS("qy.bingosolo.extraballs"), {2460, 300, 400, 110}, {76, kColorGold});
  addPicture("bingo_meter", kRcMeter);
  m_fill = addPictureAt("bingo_meter_fill", {kRcFill.center().x, kRcFill.bottom()});
  // With the pivot at the bottom edge, changing scaleY makes the fill grow upwards from the foot
  // of the meter.
  m_fill->alignPivot(0.5, 1);
  m_ballTop = addPictureAt("ball", kAtTop);
  m_labelToGo = addText({}, {2460, 1260, 400, 170}, {58});
  setVisible(false);
}

SpriteBonusMeter::~SpriteBonusMeter() = default;

void SpriteBonusMeter::show() {
  m_fill->setScaleY(0);
  fadeTo(this, 0, 1);
}

void SpriteBonusMeter::setNumBingosClaimed() {
  int32_t cbingo = m_mav->statics().getNumBingosToNextBonus();
  m_labelToGo->setSt(cbingo == 0   ? LS("qy.bingosolo.allwon")
                     : cbingo == 1 ? LS("qy.bingosolo.onetogo")
                                   : LS("qy.bingosolo.numtogo", cbingo));
}

// The value is used directly as a scale, so it is a fraction: 0.5 fills half the meter.
void SpriteBonusMeter::animateToPercent(double percent) {
  tween(m_fill, kDtickMove, &EasingSine::easeOut)->tweenTo("scaleY", percent)->start();
}

// For 3 balls the throws start at 600, 900 and 1200 ms and the last lands at 1800. The result is
// 2100, which leaves one interval to spare.
int32_t SpriteBonusMeter::playAwardAnimation(const Done& functionAddBall, int32_t cball) {
  using namespace boardParts_cpp;
  play(m_sounds->BonusLights);
  popIn(m_ballTop, 1.8);
  for (int32_t i = 0; i < cball; ++i) {
    after(this, kDtickAward + i * kDtickBetweenBalls, {this, &SpriteBonusMeter::throwBall, functionAddBall});
  }
  after(this, kDtickAward, {this, &SpriteBonusMeter::drop});
  return kDtickAward + cball * kDtickBetweenBalls + kDtickThrow;
}

// Empties the meter, unless another bingo has begun to fill it again.
void SpriteBonusMeter::drop() {
  play(m_sounds->BonusMeterDrop);
  if (m_mav->statics().getNumBonusBalls() > 0) animateToPercent(0);
}

void SpriteBonusMeter::throwBall(const Done& functionAddBall) {
  constexpr Point kTo = SpriteBallHopper::kAtQueue;
  Ref<glaze::Image> ball = addPictureAt("ball", kAtTop, 0.8);
  tween(ball, boardParts_cpp::kDtickThrow)
      ->tweenCurveQuadratic(kAtTop.x, kAtTop.y, 1440, 0, kTo.x, kTo.y)
      ->setComplete({this, &SpriteBonusMeter::onBallLanded, ball.get(), functionAddBall})
      ->start();
}

void SpriteBonusMeter::onBallLanded(glaze::Image* ball, const Done& functionAddBall) {
  ball->removeFromParent(true);
  functionAddBall();
}

// The words remove themselves after fading and aren't kept in a member, so a new verdict can start
// while an old one is still fading. The callback runs when the fade is due to end.
void SpriteAnimatedText::show(const std::string& name, const KsoundBingoSolo::Sound& sound, const Done& functionDone) {
  constexpr int32_t kDtickShown = 1100;
  Ref<glaze::Image> words = addPictureAt(name, {1440, 860});
  play(sound);
  popIn(words, 0.2);
  mkTweener(words, kDtickFade)
      ->tweenTo("alpha", 0)
      ->setDelay(kDtickShown)
      ->setComplete({words.get(), &glaze::Image::removeFromParent, true})
      ->start();
  if (functionDone) after(this, kDtickShown + kDtickFade, functionDone);
}

}  // namespace bingo::solo
