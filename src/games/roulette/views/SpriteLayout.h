#pragma once

#include "games/roulette/mavs/RouletteStatics.h"
#include "games/roulette/views/RouletteAssets.h"

namespace glaze {
class TouchEvent;
}

namespace roulette {

// The printed fields with everybody's chips, the light on what is pointed at or has won, and the marker.
class SpriteLayout : public SpriteView {
 public:
  using Told = Callback<void(const Pocket* pocket)>;
  SpriteLayout(Autocleaner* owner, RouletteStatics* statics, RouletteAssets* assets, const Told& functionClicked);
  ~SpriteLayout() override;

  const Trig trig_pointed = trigNext();
  // None while betting is closed.
  const Pocket* pocketPointed() const { return m_pocketPointed; }
  // For keys: on to the nearest pocket that way.
  void pointTowards(Point direction);

  void markWinningValue(int32_t number, const Callback<void()>& functionMarked);
  void sweepLosers(int32_t number);
  // Lights it for so long, and then takes its chips away.
  void showWinner(const Pocket* pocket, int32_t dtick);
  void hideWinningMarker();

 private:
  class SpriteBet;
  using Key = std::pair<int32_t, const Pocket*>;  // whose, and where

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
