#pragma once

#include "games/fivecarddraft/views/ViewOfDraft.h"

namespace fivecarddraft {

class PlayerHUD;
class SpriteRoundRecap;
class SpriteScoreCard;

// What follows a game, in one sequence: the hands are scored row by row, the places are paid from the third to the
// first, and the jackpot is spun for. The recap comes when the server says, and cuts short what is still going on.
class SpriteStatsScreen : public ViewOfDraft {
 public:
  // By a user's id; none for who has left.
  using FindHUD = Callback<PlayerHUD*(int32_t userid)>;

  SpriteStatsScreen(ViewOfDraft* owner, const FindHUD& findHUD);
  ~SpriteStatsScreen() override;

  // The score card rises, and waits for the second call.
  void startAnimation();
  void doNextCurtainRodAnimation();
  void startRoundRecap(const Callback<void()>& functionComplete);
  // None before that.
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
