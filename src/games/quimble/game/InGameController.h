#pragma once

#include <set>

#include "games/quimble/game/GameParts.h"

namespace quimble {

// The screen of a round. A tap on a cell whose tile is in view is sent to the server, which says what is daubed and
// which lines are complete.
class InGameController : public ScreenController {
 public:
  // `arguments` is the board.
  InGameController(Autocleaner* owner, const Values& arguments);

 private:
  void build() override;
  void awaitServer();
  void onKey(int code) override;
  void tap(int32_t icell);
  void onFruit(const MultiplayerMessage& message);
  void onDaubed(const MultiplayerMessage& message);
  void onUfo(const MultiplayerMessage& message);
  void onUfoArrived(int32_t icell);
  void onLine(const MultiplayerMessage& message);
  void onRanking(const MultiplayerMessage& message);
  void onRefused(const MultiplayerMessage& message);
  void onResult(const MultiplayerMessage& message);
  void showWrong(int32_t icell);
  void showLines();

  const Ref<BoardConfig> m_config;
  Ref<BoardController> m_board;
  Ref<BandController> m_band;
  Ref<PowerUpsController> m_powerUps;
  Ref<LeaderboardController> m_leaderboard;
  Ref<Label> m_labelLines, m_labelWon, m_labelLeft;
  std::set<int32_t> m_linesFull;
  int32_t m_ctile = 0;
  int32_t m_icellCursor = kCells / 2;
  Timer m_timerSilence{this}, m_timerUfo{this};
};

}  // namespace quimble
