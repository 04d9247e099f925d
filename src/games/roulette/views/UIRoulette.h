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

// The board: the layout with the wheel above it, between which the view moves, and all that stays in its place around
// them. Chips, total and buttons follow the table's state by themselves.
class UIRoulette : public SpriteView {
 public:
  using Done = Callback<void()>;
  UIRoulette(RouletteMain* main, RouletteStatics* statics, const std::vector<int32_t>& rgchipValue);
  ~UIRoulette() override;

  RouletteSounds& sounds() const { return *m_assets->sounds; }
  void playMusic();
  void onKey(int code);

  // One that began without the player: the wheel turns, and then has its number.
  void watchRound(const GameState& gameState);
  void showNewRound();
  void showBets(const Done& functionShown);
  // And the view is at rest.
  bool betsShown() const { return m_fBetsShown; }
  void showPopup(const FString& st);
  void setTimer(int32_t dtickLeft);
  void spinWheel();
  void placeChip(const Pocket* pocket);
  void showMaxBetDialog();
  void showChipValueDialog(int32_t chipValue);

  // Goes to the wheel, and comes back once the ball lies.
  void beginWindDown(int32_t number);
  void markWinningValue(int32_t number, const Done& functionMarked);
  // The losing chips are swept off.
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
