#pragma once

#include "app/model_view/SpriteView.h"
#include "games/blackjack/model/Rules.h"

namespace gamekit {
class NamePlate;
}

namespace blackjack::classic {

// What a seat of the classic table shows, around its origin: a name plate, the bet, the cards and a hand's result.
class PlayerInterface : public SpriteView {
 public:
  static constexpr std::string_view RESULT_LOSE = "lose", RESULT_WIN = "win", RESULT_PUSH = "push";

  PlayerInterface(Autocleaner* owner, int32_t position);

  // The seat's position on the screen; 0 is the player's own.
  const int32_t position;
  Ref<NamePlate> floatingPlayerName;
  Ref<DisplayObject> imgChip;
  Ref<LabelNumber> labelCurrentBet;
  // Chips that fly between the player and his bet.
  Ref<DisplayObject> imgChipsFlying[3];
  const Ref<Container> spriteCardHolder = make<Container>();

  void showBet(bool fShow);
  // Shows a hand's result. Any stamp but "win", "lose" and "push" removes it.
  void setResult(std::string_view stStamp = {}, int32_t winnings = 0);

 private:
  void addResultPopup();
  Ref<DisplayObject> mkStamp(std::string_view stStamp);

  const Ref<Container> m_popup = make<Container>(), m_plate = make<Container>();
  Ref<LabelNumber> m_labelWinnings;
  Ref<DisplayObject> m_stamp;
};

// The spotlight on the avatar whose turn it is: one beam behind it and one before it.
class Spotlight : public SpriteView {
 public:
  explicit Spotlight(Autocleaner* owner);

  // Moves the spotlight to an avatar. A hidden avatar is ignored.
  void highlight(DisplayObject* target);
  void hide();

 private:
  Ref<DisplayObject> m_lightBack, m_lightFront;
};

}  // namespace blackjack::classic
