#pragma once

#include "games/brannock/game/Board.h"

namespace brannock {

// Which of the match's screens is shown.
class ScreenModel : public Model {
 public:
  using Model::Model;
  Weak<View> screen;
};

struct ScreenLayer : View {
  explicit ScreenLayer(Context& context) : View(context) {}
};

// The board and its surroundings, in the middle of the stage.
class PlayArea : public GameView {
 public:
  explicit PlayArea(Context& context);
  void refresh();
  void pass();

 private:
  Button* m_buttonPass;
};

// The whole screen: the stadium, the board, and the buttons in the corners.
struct GameScreen : GameView {
  explicit GameScreen(Context& context);
};

void ScreenManagerMediator(Mediator& mediator, ScreenLayer& view);
void PlayAreaMediator(Mediator& mediator, PlayArea& view);
void GameScreenMediator(Mediator& mediator, GameScreen& view);

}  // namespace brannock
