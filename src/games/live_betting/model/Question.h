#pragma once

#include <vector>

#include "core/data_structures/Long.h"
#include "games/live_betting/model/LiveBettingCommon.h"

namespace live_betting {

enum class KAnswer { kHomeOrYes, kAwayOrNo, kTie };
enum class KQuestionType { kHomeAwayTie, kYesNoEitherTeam };
enum class KQuestionStatus { kEnabled, kLightningBetEnabled, kDisabled };
enum class KOutcomeStatus { kOpen, kClosed };

enum class KQuestion {
  kMoreRuns,
  kHomeRun,
  kMoreHits,
  kWalk,
  kThreeStrikeouts,
  kDoublePlay,
  kLightningOnBaseThisAtBat,
  kLightningStrikeoutThisAtBat,
  kLightningRunBattedInThisAtBat,
  kLightningGrandSlamThisAtBat,
  kLightningTouchdownThisDrive,
  kLightningFieldGoalThisDrive,
  kLightningPuntThisDrive,
  kLightningDefenseScoreThisDrive,
  kLightningCompleteNextPass,
  kLightningFirstDownNextPlay,
  kUnknown,
};

inline KQuestion kquestionFromValue(int32_t value) {
  return value >= 0 && value < int32_t(KQuestion::kUnknown) ? KQuestion(value) : KQuestion::kUnknown;
}

// A kind of question, with its possible answers.
struct DefQuestion {
  // The points that a wrong answer to a lightning bet costs.
  static constexpr int32_t kCost = 10;

  static const DefQuestion& of(KQuestion kquestion);

  bool fLightningBet() const {
    return kquestion >= KQuestion::kLightningOnBaseThisAtBat && kquestion != KQuestion::kUnknown;
  }
  KQuestionType kquestiontype() const {
    return chanceOfTie > 0 ? KQuestionType::kHomeAwayTie : KQuestionType::kYesNoEitherTeam;
  }
  int32_t cAnswer() const { return chanceOfTie > 0 ? 3 : 2; }
  double chanceOf(KAnswer kanswer) const;
  // The points for a correct answer. All answers share 100 points, and a rarer one has more of them.
  int32_t pointsFor(KAnswer kanswer) const;

  FString toString(std::string_view stPlayerName = {}) const;
  FString stLightningBetCorrect(std::string_view stPlayerName, KAnswer kanswer) const;

  KQuestion kquestion;
  std::string_view stKey;
  double chance = 0.5;  // that the first answer is right
  double chanceOfTie = 0;
};

struct Answer {
  Long id;
  int32_t points = 0;
  KAnswer kanswer = KAnswer::kHomeOrYes;
};

struct Question {
  const DefQuestion& def() const { return DefQuestion::of(kquestion); }
  // Finds an answer; none if the question hasn't got it.
  const Answer* getAnswer(KAnswer kanswer) const;

  KQuestion kquestion = KQuestion::kUnknown;
  int32_t cost = 0;
  std::vector<Answer> rganswer;
};

// A question as it is asked about one game and period.
struct Outcome {
  // Makes an example for the help page. It has no id.
  static Outcome mkExampleOutcome(const KSport* ksport);

  Long id, idQuestion, idLiveGame;
  int32_t iperiod = 0;
  KOutcomeStatus koutcomestatus = KOutcomeStatus::kOpen;
  std::string stPlayerName;
  bool fBeenBetOn = false;
  std::optional<Question> question;
};

}  // namespace live_betting
