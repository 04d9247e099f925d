#pragma once

#include "games/live_betting/model/Question.h"
#include "standin/sports/Schedule.h"

// What is asked about a game, and how it turns out. All of it follows from the game's plays.
namespace standin::live {

namespace lb = ::live_betting;

using core::Date;
using sports::Game, sports::KSport;

constexpr int32_t kInningsAsked = 9;

// The inning or the drive; 1 before the start.
int32_t periodAt(const Game& game, Date date);
// From when one can enter a period, until when, and when it is over.
struct Span {
  Date open, close, end;
};
Span spanOf(const Game& game, int32_t period);

struct Ask {
  const lb::DefQuestion& def() const { return lb::DefQuestion::of(kquestion); }

  int64_t id = 0;  // of its outcome
  lb::KQuestion kquestion;
  int32_t period = 0;
  std::string stPlayerName;
  // Of a lightning bet.
  Date dateOpen, dateClose;
  // Nobody is told the answer before that date.
  Date dateDecided;
  lb::KAnswer kanswer = lb::KAnswer::kAwayOrNo;
};

// Four for each of baseball's first nine innings, and none otherwise.
std::vector<Ask> questionsOf(const Game& game, int32_t period);
// In their order.
std::vector<Ask> lightningOf(const Game& game, int32_t period);

int64_t idOfGame(int64_t idOutcome);
inline int64_t idOfQuestion(lb::KQuestion kquestion) {
  return int64_t(kquestion) + 1;
}
inline int64_t idOfAnswer(lb::KQuestion kquestion, lb::KAnswer kanswer) {
  return idOfQuestion(kquestion) * 10 + int64_t(kanswer);
}
// None for an id that isn't one of that question's answers.
std::optional<lb::KAnswer> answerOf(const Ask& ask, int64_t idAnswer);

}  // namespace standin::live
