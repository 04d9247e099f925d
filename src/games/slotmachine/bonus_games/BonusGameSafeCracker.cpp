/*
 * Lets the player stop a turning dial, and shows a prize on a bolt for each stop. `m_fTurning`
 * drives the cycle: `advance` turns the dial while it is set, `move` clears it and takes a prize,
 * `onStopped` shows and awards the prize when the dial has settled, and `turnAgain` sets it once
 * more after a pause. `m_cstop` counts the finished stops, and so gives both the next bolt and the
 * direction of the turn.
 */
#include "games/slotmachine/bonus_games/BonusGameSafeCracker.h"

#include "display/buttons/ButtonText.h"
#include "display/styles/KstyleGame.h"
#include "platform/glaze/Shapes.h"
#include "services/tweening/Tweener.h"

namespace slotmachine {
namespace bonusGameSafeCracker_cpp {

constexpr int kStops = 3;
constexpr Point kCenter{1100, 1170};
constexpr double kRadPerSecond = 5;

// The bolts stand below one another, at y 650, 950 and 1250.
Point placeOfBolt(int istop) {
  return {2250, 650. + istop * 300};
}

}  // namespace bonusGameSafeCracker_cpp

BonusGameSafeCracker::BonusGameSafeCracker(Autocleaner* owner, const Setup& setup)
    : BonusGame(owner, setup, LS("qy.slotmachine.bonusgame.crack"), bonusGameSafeCracker_cpp::kStops) {
  onEnterFrame({this, &BonusGameSafeCracker::advance});
}

BonusGameSafeCracker::~BonusGameSafeCracker() = default;

void BonusGameSafeCracker::loadTextures() {
  for (const char* name : {"safe", "safe_opened", "dial", "bolt"}) texture(name);
}

void BonusGameSafeCracker::updateAndReset(Container* field) {
  using namespace bonusGameSafeCracker_cpp;
  m_field = field;
  field->addChild(m_safe = mkCentered("safe", kCenter));
  field->addChild(m_dial = mkCentered("dial", kCenter));
  for (int istop = 0; istop < kStops; ++istop) field->addChild(mkCentered("bolt", placeOfBolt(istop)));
  m_buttonStop = mkButtonText(KstyleGame::Primary, LS("qy.slotmachine.bonusgame.stop_dial"), 600, 220,
                              {this, &BonusGameSafeCracker::move});
  m_buttonStop->setPosition(placeOfBolt(0).x - 300, 1520);
  field->addChild(m_buttonStop);
  // Must be reset before the dial turns, or a new game would start at a bolt past the last one.
  m_cstop = 0;
  turnAgain();
}

void BonusGameSafeCracker::turnAgain() {
  // `showOutro` hides the dial. If the pause after the last stop ends later than that, the dial
  // stays still and the button disabled.
  m_fTurning = m_dial->fVisible();
  m_buttonStop->setEnabled(m_fTurning);
}

void BonusGameSafeCracker::advance(double dsecond) {
  if (!m_fTurning) return;
  m_dial->setRotation(m_dial->rotation() + (m_cstop % 2 ? -1 : 1) * bonusGameSafeCracker_cpp::kRadPerSecond * dsecond);
}

void BonusGameSafeCracker::move() {
  // Taking a prize begins a move, so it may happen only while the dial turns. Presses during the
  // slowdown or the pause are ignored.
  std::optional<double> prize = m_fTurning ? takePrize() : std::nullopt;
  if (!prize) return;
  m_fTurning = false;
  m_buttonStop->setEnabled(false);
  // The dial runs on by 0.6 radians in its present direction, overshoots a little and springs
  // back.
  mkTweener(m_dial, 500, &EasingBack::easeOut)
      ->tweenTo("rotation", m_dial->rotation() + (m_cstop % 2 ? -0.6 : 0.6))
      ->setComplete({this, &BonusGameSafeCracker::onStopped, *prize})
      ->start();
}

void BonusGameSafeCracker::onStopped(double prize) {
  // Counted up only here, after the slowdown has used the old direction. The dial turns forward at
  // 0, back at 1 and forward at 2.
  Point at = bonusGameSafeCracker_cpp::placeOfBolt(m_cstop++);
  Ref<DisplayObject> label = mkPrize(prize, 480);
  label->setPosition(at.x, at.y);
  m_field->addChild(label);
  popIn(label);
  award(prize);
  later(300, {this, &BonusGameSafeCracker::turnAgain});
}

void BonusGameSafeCracker::showOutro() {
  m_dial->setVisible(false);
  m_safe->setTexture(texture("safe_opened"));
}

}  // namespace slotmachine
