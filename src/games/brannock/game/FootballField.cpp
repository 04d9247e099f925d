/*
 * Draws the field and moves the ball, the two lines and the drive bar over it. Between plays
 * `refresh` sets them from the match state, while `kick` and `runPlay` animate the last play from
 * its own data. Yard lines are counted from the goal of the team in possession, so they pass
 * through `yardOf` and then `onField` to become points. `m_tweener` holds the current movement,
 * which `refresh` stops before it places the ball anew.
 */
#include "games/brannock/game/FootballField.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "platform/glaze/Shapes.h"

namespace brannock {
namespace footballField_cpp {

// A kick's highest point is just below the scoreboard.
constexpr double kDepthBall = 0.5, kHeightDrive = 26, kYKickHighest = 350;
constexpr int32_t kDtickKick = StaticSettings::INTRO_SOUND_DELAY, kDtickRunLeast = 400, kYardGoalPost = 110,
                  kYardInEndZone = 104;

// Turns a yard line into yards from the left goal line.
int32_t yardOf(int seat, int32_t yardline) {
  // The opponent plays from right to left, so their own 30 is 70 yards from the left goal line.
  return seat == kMe ? yardline : 100 - yardline;
}

Point onField(int32_t yard, double depth = kDepthBall) {
  return FieldPicture::at(yard, depth) + Point{0, Board::kYField};
}

}  // namespace footballField_cpp

FootballField::FootballField(Context& context) : GameView(context) {
  using namespace footballField_cpp;
  addImage("frame/field_asset", {240, Board::kYField, 2400, FieldPicture::kHeight})->setName("fue.field");
  // These quads are one unit long and pivot on their left end, so `setScaleX` sets their length
  // directly and they grow away from their position.
  m_lineScrimmage = addQuad({0, 0, 1, 10}, 0x3D8BFF);
  m_lineToGain = addQuad({0, 0, 1, 10}, 0xFFE01B);
  m_drive = addQuad({0, 0, 1, kHeightDrive}, kLime, 0.8);
  m_tip = addImage("icons/drive_marker_tip", {0, 0, -1, -1});
  m_ball = addImage("game/icons/ball", {0, 0, -1, -1});
  for (glaze::Quad* quad : {m_lineScrimmage, m_lineToGain, m_drive}) quad->alignPivot(0, 0.5);
  // The pivot lies outside the picture, which puts the tip beside the ball. Mirroring it with a
  // scale of -1 moves it to the ball's other side.
  m_tip->alignPivot(-0.7, 0.5);
  m_ball->alignPivot();
}

// Stretches the line from the field's front edge to its back edge. If the way between them is (30,
// -40), the length is 50 and the angle follows its slope.
void FootballField::placeLine(DisplayObject* line, int32_t yard) {
  Point front = footballField_cpp::onField(yard, 0), way = footballField_cpp::onField(yard, 1) - front;
  line->setPosition(front.x, front.y);
  line->setScaleX(std::hypot(way.x, way.y));
  line->setRotation(std::atan2(way.y, way.x));
}

// Shows the ball's place and the drive. During a result nothing changes: `runPlay` shows that, until the next down.
void FootballField::refresh() {
  using namespace footballField_cpp;
  if (state().phase == Kphase::Result || state().phase == Kphase::Conversion) return;
  if (m_tweener) m_tweener->dispose();
  int seat = state().possession;
  Point ball = onField(yardOf(seat, state().yardline));
  placeLine(m_lineScrimmage, yardOf(seat, state().yardline));
  // With 10 yards to go from the 95, the line stays on the goal line at 100 instead of landing at
  // 105.
  placeLine(m_lineToGain, yardOf(seat, std::min(state().yardline + state().yardsToGo, 100)));
  // The bar keeps its starting point from down to down and so shows the whole drive. A new team in
  // possession, a kickoff or a try for two points starts it afresh.
  if (std::exchange(m_seatDriving, seat) != seat || state().fKickoff || state().fTwoPoints)
    m_drive->setPosition(ball.x, ball.y);
  m_drive->setColor(Board::kColors[seat]);
  static_cast<ImageX*>(m_tip)->setColor(Board::kColors[seat]);
  m_tip->setScaleX(seat == kMe ? 1 : -1);
  m_tip->setVisible(true);
  m_ball->setPosition(ball.x, ball.y);
  m_ball->setRotation(0);
  followBall();
}

void FootballField::followBall() {
  // The difference is negative when the ball is left of the start, which makes the bar grow to the
  // left.
  m_drive->setScaleX(m_ball->x() - m_drive->x());
  m_tip->setPosition(m_ball->x(), m_ball->y());
}

// Shows a kick. The ball begins to fly before the result is known.
void FootballField::kick() {
  using namespace footballField_cpp;
  const Play& last = game().play();
  auto at = [&](int32_t yard, double depth = kDepthBall) { return onField(yardOf(last.seatOffense, yard), depth); };
  if (last.fClash() || last.kind == Play::Kind::Halftime) return;
  Point from = at(last.yardline);
  // `refresh` leaves the ball alone during a result and a conversion, so it may still lie where
  // the last play ended.
  m_ball->setPosition(from.x, from.y);
  int32_t yardline = last.yardline + last.yards;
  // A punt of 45 yards from the 60 would reach 105, so it is shown landing in the end zone at 104.
  if (last.kind == Play::Kind::Punt) return fly(at(yardline >= 100 ? kYardInEndZone : yardline));
  fly(last.result == Play::Result::Good ? at(kYardGoalPost + 4) - Point{0, 150} : at(kYardGoalPost, 0.1));
}

void FootballField::runPlay() {
  using namespace footballField_cpp;
  const Play& last = game().play();
  if (!last.fClash()) return;
  int32_t yardline = std::clamp(last.yardline + last.yards, 0, 100);
  // A play that reaches a goal line is drawn 4 yards beyond it: from the 95, a gain of 12 is
  // limited to 100 and ends at 104, and a loss back to 0 ends at -4.
  int32_t yard = yardline == 100 ? kYardInEndZone : yardline == 0 ? 100 - kYardInEndZone : yardline;
  double x = onField(yardOf(last.seatOffense, yard)).x;
  m_tweener =
      tween(m_ball, kDtickRunLeast + int32_t(1000 * std::abs(x - m_ball->x()) / StaticSettings::DRIVE_MARKER_VELOCITY));
  m_tweener->tweenTo("x", x)->setUpdate({this, &FootballField::followBall})->start();
}

void FootballField::fly(Point to) {
  using namespace footballField_cpp;
  play(&Sounds::kickBall);
  m_tip->setVisible(false);
  m_tweener = mkTweener(m_ball, kDtickKick);
  // The middle of a quadratic curve has a quarter of each end's height and half of the bend's, and
  // this bend makes that 350. From 900 to 700 it is -100, and 225 - 50 + 175 = 350.
  double yBend = 2 * kYKickHighest - (m_ball->y() + to.y) / 2;
  m_tweener->tweenCurveQuadratic(m_ball->x(), m_ball->y(), (m_ball->x() + to.x) / 2, yBend, to.x, to.y)
      ->tweenTo("rotation", 4 * std::numbers::pi)
      ->setComplete({this, [](FootballField* field) { field->play(&Sounds::ballLand); }})
      ->start();
}

void FootballFieldMediator(Mediator& mediator, FootballField& view) {
  mediator.follow(GameEvent::GAME_STATE_UPDATED, {&view, &FootballField::refresh});
  // Both handlers hear of each play, but `kick` passes over clashes and `runPlay` passes over the
  // rest, so one play isn't shown twice.
  mediator.on(GameEvent::CLASH, {&view, &FootballField::kick});
  mediator.on(GameEvent::RESOLVE_PLAY, {&view, &FootballField::runPlay});
}

}  // namespace brannock
