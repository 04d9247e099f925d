#pragma once

#include "games/brannock/game/Board.h"

namespace brannock {

// A card is played by dragging it onto the mat, by a tap that lifts it and a second one, or by the key of its number.
class MyCardHand : public GameView {
 public:
  explicit MyCardHand(Context& context);
  // Brings the cards into line with the model's hand.
  void refresh();
  // The one that has just been played is the mat's now.
  void handOverPlayed();
  void playCard(std::size_t icard, bool fTimedOut = false);
  void playFirstPlayer();

 private:
  void layOut();
  void onPointer(CardSprite* card, glaze::TouchEvent& event);
  void onReleased(std::size_t icard);

  std::vector<Ref<CardSprite>> m_rgcard;
  Ref<CardSprite> m_cardLifted, m_cardHeld, m_cardPlayed;
  Point m_pointPressed;
  bool m_fDragged = false;
};

// Only their backs.
class OpponentCardHand : public GameView {
 public:
  explicit OpponentCardHand(Context& context) : GameView(context) {}
  void refresh();
  void lift(const Record& record);

 private:
  std::vector<Ref<CardSprite>> m_rgcard;
};

void MyCardHandMediator(Mediator& mediator, MyCardHand& view);
void OpponentCardHandMediator(Mediator& mediator, OpponentCardHand& view);

}  // namespace brannock
