#pragma once

#include "games/brannock/game/Board.h"

namespace brannock {

// The place of one seat's player or power. Its card grows while it is held.
class SetCardHolder : public GameView {
 public:
  SetCardHolder(Context& context, int seat, bool fPower);
  int seat() const { return m_seat; }
  bool fPower() const { return m_fPower; }
  // A new card of the player's comes from `at`, if that is given.
  void refresh(const Record& record);
  void slam();
  // Marks where a card may go now.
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

// The holders, who attacks and who defends, both values and the match-up.
class CardMat : public GameView {
 public:
  explicit CardMat(Context& context);
  void showSides();
  void showPlayers();
  // What the powers have added.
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
