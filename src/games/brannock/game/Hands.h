#pragma once

#include "games/brannock/game/Board.h"

namespace brannock {

// The player's hand. A card is played by dragging it onto the mat, by tapping it twice, or by the key of its number.
class MyCardHand : public GameView {
 public:
  explicit MyCardHand(Context& context);
  // Makes the cards match the model's hand.
  void refresh();
  // Gives up the card that has just been played, since the mat shows it now.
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

// The opponent's hand, of which only the backs are seen.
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
