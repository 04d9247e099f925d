#pragma once

#include "games/fivecarddraft/views/ViewOfDraft.h"

namespace fivecarddraft {

// The bar at the top: season, round and jackpot, and a button that shows the standings of the series.
class SpriteTopBarUI : public ViewOfDraft {
 public:
  explicit SpriteTopBarUI(ViewOfDraft* owner);
  ~SpriteTopBarUI() override;

  static FString getSeasonString(const GameSync& sync);
  Point atSeason() const;

  void update();
  void enableLeaderboardButton(bool fEnabled);
  void showJackpotWinner(const std::string& stName, double coins);
  void toggleLeaderboard();

 private:
  void closeLeaderboard();
  void buildLeaderboard();
  void endJackpotWinner();

  Ref<Label> m_labelSeason, m_labelRound;
  Ref<LabelWinnings> m_labelJackpot;
  Ref<ButtonText> m_buttonLeaderboard;
  Ref<ViewOfDraft> m_leaderboard, m_winner;  // none while hidden
  Timer m_timerWinner{this};
};

}  // namespace fivecarddraft
