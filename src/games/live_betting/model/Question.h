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

// What is known of each kind of question.
struct DefQuestion {
  // In points, for a wrong answer to a lightning bet.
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
  // The answers share 100 points, of which the rarer gets more.
  int32_t pointsFor(KAnswer kanswer) const;

  FString toString(std::string_view stPlayerName = {}) const;
  FString stLightningBetCorrect(std::string_view stPlayerName, KAnswer kanswer) const;

  KQuestion kquestion;
  std::string_view stKey;
  double chance = 0.5;  // of the first answer
  double chanceOfTie = 0;
};

struct Answer {
  Long id;
  int32_t points = 0;
  KAnswer kanswer = KAnswer::kHomeOrYes;
};

struct Question {
  const DefQuestion& def() const { return DefQuestion::of(kquestion); }
  // None if it has no such answer.
  const Answer* getAnswer(KAnswer kanswer) const;

  KQuestion kquestion = KQuestion::kUnknown;
  int32_t cost = 0;
  std::vector<Answer> rganswer;
};

// A question as it is asked about one game and period.
struct Outcome {
  // For the help. It has no id.
  static Outcome mkExampleOutcome(const KSport* ksport);

  Long id, idQuestion, idLiveGame;
  int32_t iperiod = 0;
  KOutcomeStatus koutcomestatus = KOutcomeStatus::kOpen;
  std::string stPlayerName;
  bool fBeenBetOn = false;
  std::optional<Question> question;
};

}  // namespace live_betting
