#pragma once

#include "games/roulette/mavs/RouletteStatics.h"
#include "games/roulette/views/RouletteAssets.h"

namespace glaze {
class TouchEvent;
}

namespace roulette {

// The layout of the table, with everybody's chips, the highlight of the bet that is pointed at or has won, and the
// marker on the winning number.
class SpriteLayout : public SpriteView {
 public:
  using Told = Callback<void(const Pocket* pocket)>;
  SpriteLayout(Autocleaner* owner, RouletteStatics* statics, RouletteAssets* assets, const Told& functionClicked);
  ~SpriteLayout() override;

  const Trig trig_pointed = trigNext();
  // The bet that is pointed at; none while betting is closed.
  const Pocket* pocketPointed() const { return m_pocketPointed; }
  // Moves the pointer by keys, to the nearest bet in this direction.
  void pointTowards(Point direction);

  void markWinningValue(int32_t number, const Callback<void()>& functionMarked);
  void sweepLosers(int32_t number);
  // Highlights a winning bet for `dtick`, and then removes its chips.
  void showWinner(const Pocket* pocket, int32_t dtick);
  void hideWinningMarker();

 private:
  class SpriteBet;
  using Key = std::pair<int32_t, const Pocket*>;  // the player's id, and the place of his chips

  void onTouched(glaze::TouchEvent& event);
  void point(const Pocket* pocket);
  void addHighlight(Container* layer, const Pocket& pocket);
  void updateChips();
  void setPocketBet(const RouletteBet& bet);
  void sweep(SpriteBet* sprite, Point to);

  const Ref<RouletteStatics> m_statics;
  const Ref<RouletteAssets> m_assets;
  const Told m_functionClicked;
  const Ref<Container> m_highlights = make<Container>(), m_chipsOthers = make<Container>(),
                       m_chipsMine = make<Container>();
  std::map<Key, Ref<SpriteBet>> m_mp_key_bet;
  Ref<ImageX> m_marker;
  const Pocket* m_pocketPointed = nullptr;
};

}  // namespace roulette
