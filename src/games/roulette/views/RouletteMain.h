#pragma once

#include "app/model_view/SpriteView.h"
#include "games/roulette/mavs/RouletteStatics.h"

namespace roulette {

class UIRoulette;
struct SretvalGameState;
struct SretvalJoinGame;

// Leads the board through the server's rounds: betting, spin, payout. It begins with a betting phase, so a player who
// comes during a round only watches that. While it shows a payout it ignores states, and asks for a new one afterwards.
class RouletteMain : public SpriteView {
 public:
  RouletteMain(Autocleaner* owner, MavRoomRoulette* mav);
  ~RouletteMain() override;

  void startGame();

  // These functions handle what the player does.
  void onPocketClicked(const Pocket* pocket);
  void undoAction();
  void betLastBet();
  void onChangedChipValue(int32_t chipValue);
  void onKey(int code);

 private:
  void onJoined(const SretvalJoinGame& sretval);
  void leave();
  void onRevealed();
  void askForState();
  void onStatus(const SretvalGameState& sretval);
  void onPushed() { onReceivedState(m_mav->gameStatePushed()); }
  void onReceivedState(const GameState& newState);

  void beginBetting();
  void openBetting();
  void followBetting();
  void closeEarly();
  void beginSpin();
  void beginPayout();
  void markWinner();
  void onWinnerMarked();
  void presentNextWin();
  void endPayout();
  void showInsufficientCoins();

  const Ref<MavRoomRoulette> m_mav;
  const Ref<RouletteStatics> m_statics;
  Ref<UIRoulette> m_board;
  GameState m_gameState;
  Bets m_rgbetWinning;  // winning bets that are still to be shown
  bool m_fStarted = false, m_fRevealed = false, m_fCountingDown = false, m_fPayingOut = false;
  Timer m_timerStep{this}, m_timerAsk{this};
};

}  // namespace roulette
