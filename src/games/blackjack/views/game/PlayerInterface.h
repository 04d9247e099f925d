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

  // 0 is the player's own.
  const int32_t position;
  Ref<NamePlate> floatingPlayerName;
  Ref<DisplayObject> imgChip;
  Ref<LabelNumber> labelCurrentBet;
  // These fly between the player and his bet.
  Ref<DisplayObject> imgChipsFlying[3];
  const Ref<Container> spriteCardHolder = make<Container>();

  void showBet(bool fShow);
  // Any other stamp than the three takes the result away.
  void setResult(std::string_view stStamp = {}, int32_t winnings = 0);

 private:
  void addResultPopup();
  Ref<DisplayObject> mkStamp(std::string_view stStamp);

  const Ref<Container> m_popup = make<Container>(), m_plate = make<Container>();
  Ref<LabelNumber> m_labelWinnings;
  Ref<DisplayObject> m_stamp;
};

// Two beams from above, one behind the avatar whose turn it is and one before it.
class Spotlight : public SpriteView {
 public:
  explicit Spotlight(Autocleaner* owner);

  // Nothing changes for one that isn't shown.
  void highlight(DisplayObject* target);
  void hide();

 private:
  Ref<DisplayObject> m_lightBack, m_lightFront;
};

}  // namespace blackjack::classic
