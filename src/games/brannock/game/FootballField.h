#pragma once

#include "games/brannock/game/Board.h"

namespace brannock {

// The field, with the ball, the line of scrimmage, the line to gain, and how far the drive has come.
class FootballField : public GameView {
 public:
  explicit FootballField(Context& context);
  void refresh();
  void kick();
  void runPlay();

 private:
  void placeLine(DisplayObject* line, int32_t yard);
  void followBall();
  void fly(Point to);

  glaze::Quad *m_lineScrimmage, *m_lineToGain, *m_drive;
  DisplayObject *m_tip, *m_ball;
  int m_seatDriving = kNobody;
  Ref<Tweener> m_tweener;
};

void FootballFieldMediator(Mediator& mediator, FootballField& view);

}  // namespace brannock
