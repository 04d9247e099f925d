#pragma once

#include "games/live_betting/model/Question.h"
#include "standin/sports/Schedule.h"

// The questions about a game and their answers. All of them are derived from the game's plays.
namespace standin::live {

namespace lb = ::live_betting;

using core::Date;
using sports::Game, sports::KSport;

constexpr int32_t kInningsAsked = 9;

// The inning or the drive at a date; 1 before the start.
int32_t periodAt(const Game& game, Date date);
// When entries on a period are open and closed, and when it ends.
struct Span {
  Date open, close, end;
};
Span spanOf(const Game& game, int32_t period);

struct Ask {
  const lb::DefQuestion& def() const { return lb::DefQuestion::of(kquestion); }

  int64_t id = 0;  // the id of its outcome
  lb::KQuestion kquestion;
  int32_t period = 0;
  std::string stPlayerName;
  // When a lightning bet is open.
  Date dateOpen, dateClose;
  // Nobody may be told the answer before `dateDecided`.
  Date dateDecided;
  lb::KAnswer kanswer = lb::KAnswer::kAwayOrNo;
};

// A period's questions: four for each of baseball's first nine innings, and none otherwise.
std::vector<Ask> questionsOf(const Game& game, int32_t period);
// A period's lightning bets, in their order.
std::vector<Ask> lightningOf(const Game& game, int32_t period);

int64_t idOfGame(int64_t idOutcome);
inline int64_t idOfQuestion(lb::KQuestion kquestion) {
  return int64_t(kquestion) + 1;
}
inline int64_t idOfAnswer(lb::KQuestion kquestion, lb::KAnswer kanswer) {
  return idOfQuestion(kquestion) * 10 + int64_t(kanswer);
}
// The answer with this id; none if it isn't one to this question.
std::optional<lb::KAnswer> answerOf(const Ask& ask, int64_t idAnswer);

}  // namespace standin::live
