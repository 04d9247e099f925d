#pragma once

#include "games/roulette/mavs/RouletteStatics.h"
#include "games/roulette/views/RouletteAssets.h"

namespace display {
class Dialog;
}
namespace gamekit {
class LabelWinnings;
}

namespace roulette {

class RouletteMain;
class SpriteLayout;
class SpriteTimer;
class SpriteWheel;

// The board: the layout with the wheel above it, between which the view moves, and everything around them that doesn't
// move. Chips, total and buttons follow the table's state by themselves.
class UIRoulette : public SpriteView {
 public:
  using Done = Callback<void()>;
  UIRoulette(RouletteMain* main, RouletteStatics* statics, const std::vector<int32_t>& rgchipValue);
  ~UIRoulette() override;

  RouletteSounds& sounds() const { return *m_assets->sounds; }
  void playMusic();
  void onKey(int code);

  // Shows a round that has begun without the player: the wheel turns, and then shows the number.
  void watchRound(const GameState& gameState);
  void showNewRound();
  void showBets(const Done& functionShown);
  // True when the layout is shown, and the view no longer moves.
  bool betsShown() const { return m_fBetsShown; }
  void showPopup(const FString& st);
  void setTimer(int32_t dtickLeft);
  void spinWheel();
  void placeChip(const Pocket* pocket);
  void showMaxBetDialog();
  void showChipValueDialog(int32_t chipValue);

  // Moves to the wheel, and back to the layout once the ball has come to rest.
  void beginWindDown(int32_t number);
  void markWinningValue(int32_t number, const Done& functionMarked);
  // Removes the losing chips.
  void showWinningNumber(int32_t number);
  void showResult(const RouletteBet& bet, double coins, int32_t dtickShown);
  void hideWinningMarker();

 private:
  void addControls(const std::vector<int32_t>& rgchipValue);
  void updateControls();
  void onDropdownChanged();
  void updateChipValue(int32_t chipValue);
  void onPointed();
  void onRefused();
  void pan(double y, const Done& functionArrived);
  void hidePopup();

  RouletteMain* const m_main;  // the owner
  const Ref<RouletteStatics> m_statics;
  const Ref<RouletteAssets> m_assets = make<RouletteAssets>(this);
  const Ref<Container> m_table = make<Container>();
  Ref<SpriteWheel> m_wheel;
  Ref<SpriteLayout> m_layout;
  Ref<SpriteTimer> m_timer;
  Ref<SpriteView> m_popup;
  Ref<Label> m_labelHint;
  Ref<gamekit::LabelWinnings> m_labelTotal;
  Ref<ButtonText> m_buttonUndo, m_buttonLastBet;
  Ref<Dropdown> m_dropdownChipValue;
  Weak<Dialog> m_dialog;
  Weak<Tweener> m_tweenerPan;
  Timer m_timerPopup{this};
  bool m_fBetsShown = true;
};

}  // namespace roulette
