/*
 * Holds the fixed table of question kinds, and derives the chances, points and texts of their
 * answers from it. DefQuestion::of() picks a row, whose methods then work from its chances and
 * text key. A Question has its own points for each answer, and getAnswer() finds them.
 */
#include "games/live_betting/model/Question.h"

#include <algorithm>
#include <cmath>

namespace live_betting {

const DefQuestion& DefQuestion::of(KQuestion kquestion) {
  using enum KQuestion;
  // Rows are found by position alone, so they have to follow the order of KQuestion, with kUnknown
  // last. A fourth value is the chance of a tie, and gives the question three answers.
  static constexpr DefQuestion kTable[] = {
      {kMoreRuns, "more_runs", 0.22, 0.56},
      {kHomeRun, "home_run", 0.23},
      {kMoreHits, "more_hits", 0.34, 0.31},
      {kWalk, "walk", 0.53},
      {kThreeStrikeouts, "three_strikeouts", 0.28},
      {kDoublePlay, "double_play", 0.18},
      {kLightningOnBaseThisAtBat, "on_base", 0.34},
      {kLightningStrikeoutThisAtBat, "strikeout", 0.22},
      {kLightningRunBattedInThisAtBat, "run_batted_in", 0.22},
      {kLightningGrandSlamThisAtBat, "grand_slam", 0.03},
      {kLightningTouchdownThisDrive, "touchdown", 0.5},
      {kLightningFieldGoalThisDrive, "field_goal", 0.51},
      {kLightningPuntThisDrive, "punt", 0.56},
      {kLightningDefenseScoreThisDrive, "defense_scores", 0.04},
      {kLightningCompleteNextPass, "next_pass", 0.55},
      {kLightningFirstDownNextPlay, "first_down", 0.5},
      {kUnknown, "unknown"},
  };
  return kTable[int32_t(kquestion)];
}

double DefQuestion::chanceOf(KAnswer kanswer) const {
  return kanswer == KAnswer::kHomeOrYes ? chance : kanswer == KAnswer::kTie ? chanceOfTie : 1 - chance - chanceOfTie;
}

// Shares 100 points in proportion to 1 / chance, in steps of 5 and with at least 5 each. For
// kWalk, yes has 47 and no has 53, which become 45 and 55. Rounding can change the sum: kMoreRuns
// gives 40, 40 and 15. The question must have the answer asked for, as a chance of 0 can't be
// divided by.
int32_t DefQuestion::pointsFor(KAnswer kanswer) const {
  constexpr int32_t kStep = 5;
  double total = 0;
  for (int32_t i = 0; i < cAnswer(); ++i) total += 1 / chanceOf(KAnswer(i));
  return kStep * std::max(1, int32_t(std::lround(100 / chanceOf(kanswer) / total / kStep)));
}

FString DefQuestion::toString(std::string_view stPlayerName) const {
  return LiveBettingCommon::st(text("question.", stKey), stPlayerName);
}

FString DefQuestion::stLightningBetCorrect(std::string_view stPlayerName, KAnswer kanswer) const {
  return LiveBettingCommon::st(text("question.", stKey, kanswer == KAnswer::kHomeOrYes ? ".yes" : ".no"), stPlayerName);
}

// The pointer leads into rganswer, so don't keep it once that vector changes.
const Answer* Question::getAnswer(KAnswer kanswer) const {
  auto found = std::ranges::find(rganswer, kanswer, &Answer::kanswer);
  return found == rganswer.end() ? nullptr : &*found;
}

Outcome Outcome::mkExampleOutcome(const KSport* ksport) {
  KQuestion kquestion = ksport == KSport::ProFootball ? KQuestion::kLightningDefenseScoreThisDrive
                                                      : KQuestion::kLightningGrandSlamThisAtBat;
  return {.iperiod = 4,
          .stPlayerName = "Sam Holloway",
          .question =
              Question{kquestion, DefQuestion::kCost, {{{}, 50, KAnswer::kHomeOrYes}, {{}, 10, KAnswer::kAwayOrNo}}}};
}

}  // namespace live_betting
