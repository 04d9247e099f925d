#pragma once

#include "games/brannock/game/Board.h"

namespace brannock {

// The place on the mat for one seat's player or power card. The card grows while the pointer holds it.
class SetCardHolder : public GameView {
 public:
  SetCardHolder(Context& context, int seat, bool fPower);
  int seat() const { return m_seat; }
  bool fPower() const { return m_fPower; }
  // Shows the seat's card. If the player has just played it, it comes from `at`.
  void refresh(const Record& record);
  void slam();
  // Highlights the place, since a card may be put there now.
  void invite();
  void endInvitation();

 private:
  void onPointer(glaze::TouchEvent& event);

  const int m_seat;
  const bool m_fPower;
  const Point m_home;
  const double m_scale;
  Ref<CardSprite> m_card;
  std::array<Ref<SpriteArmature>, 2> m_marks;
};

// The middle of the board: the places for cards, who attacks and who defends, both values and the match-up.
class CardMat : public GameView {
 public:
  explicit CardMat(Context& context);
  void showSides();
  void showPlayers();
  // Adds the values of the powers to the totals.
  void countToTotals();
  void clear();

 private:
  void showMatchUp();
  void countTo(int seat, int32_t value);

  std::array<TextBox*, 2> m_rgside{}, m_rgvalue{};
  std::array<int32_t, 2> m_rgvalueShown{};
  std::array<Timer, 2> m_rgtimerCount{Timer(this), Timer(this)};
  Ref<View> m_matchUp;
};

void SetCardHolderMediator(Mediator& mediator, SetCardHolder& view);
void CardMatMediator(Mediator& mediator, CardMat& view);

}  // namespace brannock
