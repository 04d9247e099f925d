#pragma once

#include "games/fivecarddraft/views/ViewOfDraft.h"

namespace fivecarddraft {

class PlayerHUD;
class SpriteRoundRecap;
class SpriteScoreCard;

// The sequence after a game: the hands are scored row by row, the places are paid from the third to the first, and the
// jackpot is played for. The server decides when the recap begins; whatever is still going on then is cut short.
class SpriteStatsScreen : public ViewOfDraft {
 public:
  // Finds a player's seat; none if he has left.
  using FindHUD = Callback<PlayerHUD*(int32_t userid)>;

  SpriteStatsScreen(ViewOfDraft* owner, const FindHUD& findHUD);
  ~SpriteStatsScreen() override;

  // The first lets the score card rise, and the second continues from there.
  void startAnimation();
  void doNextCurtainRodAnimation();
  void startRoundRecap(const Callback<void()>& functionComplete);
  // The recap; none before it has begun.
  SpriteRoundRecap* recap() const { return m_recap; }

 private:
  void turnRow(int32_t icard);
  void showScores(int32_t ccard, int32_t dtick);
  void showPlacing(int32_t iplacing);
  void pay(std::size_t iresult);
  void endPlacings();
  void spinFrom(std::size_t iresult);

  const FindHUD m_findHUD;
  const std::vector<ResultInfo> m_rgresult;
  const double m_coinJackpot;
  Ref<SpriteScoreCard> m_scorecard;
  Ref<DisplayObject> m_jackpot;
  Ref<SpriteRoundRecap> m_recap;
  Timer m_timerStep{this};
};

}  // namespace fivecarddraft
