#pragma once

#include "gamekit/cards/SpriteCard.h"
#include "games/speed21/views/Speed21Assets.h"

namespace display {
class ParticleHelper;
}
namespace gamekit {
class LabelWinnings;
}

namespace speed21 {

class MavRoomSpeed21;

// One of the game's rows: an upright lane, with its total above its cards.
class ViewRow : public ViewPanel {
 public:
  ViewRow(Autocleaner* owner, MavRoomSpeed21* mav, Speed21Assets* assets, int32_t rowIndex, const Rect& box);

  // Moves the card that was just played to the row, from wherever it is.
  void playCard(Ref<SpriteCard> card);

 private:
  void onTouched(glaze::TouchEvent& event);
  void showTotal();
  void resetRow(const std::vector<Ref<SpriteCard>>& cards, const Speed21GameLogic::Play& play);

  const Ref<MavRoomSpeed21> m_mav;
  const Ref<Speed21Assets> m_assets;
  const int32_t m_rowIndex;
  const Rect m_box;
  Ref<Label> m_labelTotal;
  std::vector<Ref<SpriteCard>> m_cards;
};

// The screen of a game: clock and scoreboard at the top, the rows, and the stack with the playable card at the bottom.
class Speed21MainView : public ViewPanel {
 public:
  Speed21MainView(Autocleaner* owner, MavRoomSpeed21* mav, Speed21Assets* assets);

 private:
  void onDispose() override;
  void addTimeDisplay();
  void addScoreboard();
  void addRows();
  void startParticles();
  Ref<SpriteCard> addCard(Card card, const Rect& box);
  void flipCard();

  void onPlayed();
  void onTime();
  void onScore();
  void onPhase();

  const Ref<MavRoomSpeed21> m_mav;
  const Ref<Speed21Assets> m_assets;
  std::vector<Ref<ViewRow>> m_rows;
  Ref<SpriteCard> m_cardPlayable, m_cardNext;
  Ref<Label> m_labelTime, m_labelCaptionTime, m_labelCards;
  Ref<LabelNumber> m_labelScore, m_label21s;
  Ref<LabelWinnings> m_labelCoins;
  Ref<ParticleHelper> m_particles;
};

}  // namespace speed21
