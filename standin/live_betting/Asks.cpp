/*
 * Makes the live betting questions of a baseball or football game and settles them in advance,
 * from plays that the game already holds. questionsOf asks about a whole inning, and lightningOf
 * about a coming at-bat, play or drive. Both take the plays of one period, let dice made from the
 * game's id and the period choose among the kinds of question, and read the answer from those
 * plays. So an ask holds its answer from the start, next to the date on which it is decided.
 */
#include "standin/live_betting/Asks.h"

#include <algorithm>

#include "standin/sports/Dice.h"

namespace standin::live {

namespace asks_cpp {

using enum lb::KQuestion;
using lb::KAnswer, sports::DriveEnd, sports::Play, sports::PlayKind;
using Plays = std::span<const Play>;

// The id of an outcome combines the game, then the inning or play, and the kind of question.
constexpr int64_t kPlaysMost = 1000, kKindsMost = 32;

// Game 7, inning 3 and question 5 give (7 * 1000 + 3) * 32 + 5 = 224101. The number must stay
// below 1000 and the kind below 32, or different questions could share an id.
int64_t idOf(const Game& game, int64_t number, lb::KQuestion kquestion) {
  return (game.id() * kPlaysMost + number) * kKindsMost + int64_t(kquestion);
}

// A period is an inning in baseball and a drive in football. The binary search needs the plays
// sorted by it. The result is empty if the period has no plays, and it points into the game's own
// plays, on which lightningOf relies.
Plays playsOf(const Game& game, int32_t period) {
  auto found = std::ranges::equal_range(game.plays(sports::kForever), period, {},
                                        game.ksport == KSport::ProBaseball ? &Play::period : &Play::drive);
  return {found.begin(), found.end()};
}

KAnswer yesIf(bool fTrue) {
  return fTrue ? KAnswer::kHomeOrYes : KAnswer::kAwayOrNo;
}

KAnswer verdictOfInning(lb::KQuestion kquestion, Plays plays) {
  auto count = [&](PlayKind kind) { return std::ranges::count(plays, kind, &Play::kind); };
  if (kquestion == kHomeRun) return yesIf(count(PlayKind::HomeRun));
  if (kquestion == kWalk) return yesIf(count(PlayKind::Walk));
  if (kquestion == kThreeStrikeouts) return yesIf(count(PlayKind::Strikeout) >= 3);
  if (kquestion == kDoublePlay) return yesIf(count(PlayKind::DoublePlay));
  // Runs or hits of the home side count up, those of the other side down. Two against one gives 1,
  // a win for home, and an inning without plays is a tie.
  int32_t lead = 0;
  for (const Play& play : plays)
    lead += (play.side == sports::kHome ? 1 : -1) * (kquestion == kMoreRuns ? play.points[play.side] : play.fHit());
  return lead == 0 ? KAnswer::kTie : yesIf(lead > 0);
}

// Whether a half of football ends within so many seconds. Then the clock decides how its last drive and plays go.
bool fHalfEndsIn(int32_t seconds, const sports::State& before) {
  return before.period % 2 == 0 && before.clock < seconds;
}

// Whether a question can be asked: in football, mostly while both answers are about equally likely. So a person who
// guesses has a chance, and nobody gains by joining when he knows the answer.
bool fOpen(lb::KQuestion kquestion, const sports::State& before) {
  auto fBetween = [](int32_t value, int32_t least, int32_t most) { return value >= least && value <= most; };
  const bool fTimeForDrive = !fHalfEndsIn(240, before);
  switch (kquestion) {
    case kLightningTouchdownThisDrive:
      return fTimeForDrive && before.down == 1 && fBetween(before.spot, 70, 79);
    case kLightningFieldGoalThisDrive:
      return fTimeForDrive && before.down == 3 && before.distance >= 4 && fBetween(before.spot, 62, 89);
    case kLightningPuntThisDrive:
      return fTimeForDrive && before.down == 2 && before.distance < 12 && fBetween(before.spot, 25, 39);
    case kLightningDefenseScoreThisDrive:
      return before.spot < 10;
    case kLightningFirstDownNextPlay:
      return fBetween(before.distance, 3, 4) && before.spot < 80;
    default:
      return true;
  }
}

lb::KQuestion chooseLightning(const Game& game, const sports::State& before, sports::Dice dice) {
  // Repeats until the dice hit an open kind. First down with 10 to go at spot 50 opens none of the
  // kinds that fOpen lists, so the range must hold one that falls to its default.
  while (game.ksport == KSport::ProFootball) {
    auto kquestion =
        lb::KQuestion(dice.between(int32_t(kLightningTouchdownThisDrive), int32_t(kLightningFirstDownNextPlay)));
    if (fOpen(kquestion, before)) return kquestion;
  }
  // This test must come first, since full bases also pass the next one.
  if (before.bases[0] && before.bases[1] && before.bases[2]) return kLightningGrandSlamThisAtBat;
  if (before.bases[1] || before.bases[2]) return kLightningRunBattedInThisAtBat;
  return dice.chance(0.9) ? kLightningOnBaseThisAtBat : kLightningStrikeoutThisAtBat;
}

// The answer to a lightning bet, from the remaining plays of its period: the play that decides it, and whether it has
// come true.
std::pair<const Play*, bool> verdictOfLightning(lb::KQuestion kquestion, Plays rest) {
  // Needs at least one remaining play. Questions about a drive are decided by its last play, most
  // others by the next one.
  const Play &next = rest.front(), &last = rest.back();
  auto endsIn = [&](DriveEnd driveEnd) { return std::pair(&last, last.driveEnd == driveEnd); };
  switch (kquestion) {
    case kLightningOnBaseThisAtBat:
      // Relies on the order of PlayKind: Walk and the kinds after it count as reaching base.
      return {&next, next.kind >= PlayKind::Walk};
    case kLightningStrikeoutThisAtBat:
      return {&next, next.kind == PlayKind::Strikeout};
    case kLightningRunBattedInThisAtBat:
      return {&next, next.points[next.side] > 0};
    case kLightningGrandSlamThisAtBat:
      // A home run is enough, because chooseLightning asks this only when all bases are taken.
      return {&next, next.kind == PlayKind::HomeRun};
    case kLightningTouchdownThisDrive:
      return endsIn(DriveEnd::Touchdown);
    case kLightningFieldGoalThisDrive:
      return endsIn(DriveEnd::FieldGoal);
    case kLightningPuntThisDrive:
      return endsIn(DriveEnd::Punt);
    case kLightningDefenseScoreThisDrive:
      return endsIn(DriveEnd::DefenceScores);
    case kLightningFirstDownNextPlay:
      return {&next, next.fFirstDown};
    default:
      // The first pass decides, whether it is caught or not. If none comes, the answer is no, and
      // it is known with the last play.
      for (const Play& play : rest) {
        if (play.kind == PlayKind::Pass || play.kind == PlayKind::Incomplete || play.kind == PlayKind::Interception)
          return {&play, play.kind == PlayKind::Pass};
      }
      return {&last, false};
  }
}

}  // namespace asks_cpp

int32_t periodAt(const Game& game, Date date) {
  if (game.plays(date).empty()) return 1;
  return game.ksport == KSport::ProBaseball ? game.state(date).period : game.state(date).drive;
}

Span spanOf(const Game& game, int32_t period) {
  using asks_cpp::playsOf;
  Date end = playsOf(game, period).empty() ? game.dateEnd() : game.dateOf(playsOf(game, period).back());
  // Period 0 begins before the scheduled start, which gives the first inning an earlier date too.
  // An inning begins with its own first play, but a drive with the last play of the drive before.
  auto beginOf = [&](int32_t each) {
    if (each < 1) return Date{game.dateScheduled.milliseconds - sports::kMsBetweenSlates};
    if (each == 1 || playsOf(game, each).empty()) return game.dateStart;
    return game.dateOf(game.ksport == KSport::ProBaseball ? playsOf(game, each).front()
                                                          : playsOf(game, each - 1).back());
  };
  // For inning 3 this gives the beginnings of innings 2 and 3 and then the last play of inning 3.
  return game.ksport == KSport::ProBaseball ? Span{beginOf(period - 1), beginOf(period), end}
                                            : Span{beginOf(period), end, end};
}

std::vector<Ask> questionsOf(const Game& game, int32_t period) {
  using namespace asks_cpp;
  std::vector<Ask> asks;
  if (game.ksport != KSport::ProBaseball || period > kInningsAsked) return asks;
  constexpr lb::KQuestion kOthers[] = {kMoreHits, kWalk, kThreeStrikeouts, kDoublePlay};
  sports::Dice dice({game.id(), period});
  // Adding 1 to 3 and wrapping at 4 can't give the first again: 3 plus 2 becomes 1.
  int32_t first = dice.below(4), second = (first + dice.between(1, 3)) % 4;
  Date end = spanOf(game, period).end;
  for (lb::KQuestion kquestion : {kMoreRuns, kHomeRun, kOthers[first], kOthers[second]}) {
    asks.push_back({.id = idOf(game, period, kquestion),
                    .kquestion = kquestion,
                    .period = period,
                    .dateDecided = end,
                    .kanswer = verdictOfInning(kquestion, playsOf(game, period))});
  }
  return asks;
}

// The lightning bets of a period. There is one before every second play, if that is an at-bat, or a down before the
// last. Nothing is asked just before a goal line, where passes mostly fail.
std::vector<Ask> lightningOf(const Game& game, int32_t period) {
  using namespace asks_cpp;
  std::vector<Ask> asks;
  Plays plays = playsOf(game, period);
  // Starts at 1, because the state before a play is read from the play before it in the same
  // period.
  for (std::size_t i = 1; i < plays.size(); i += 2) {
    const sports::State& before = plays[i - 1].after;
    if (before.fTry || before.down == 4 || before.spot >= 95 || plays[i].kind == PlayKind::NextHalf ||
        plays[i].kind == PlayKind::HalfTime || (game.ksport == KSport::ProFootball && fHalfEndsIn(30, before)))
      continue;
    // The index counts from the start of the game, not of the period, so that each play gives its
    // own ids and dice.
    int64_t iplay = &plays[i] - game.plays(sports::kForever).data();
    lb::KQuestion kquestion = chooseLightning(game, before, sports::Dice({game.id(), period, iplay}));
    auto [deciding, fTrue] = verdictOfLightning(kquestion, plays.subspan(i));
    // Bets are open from the play before until the play asked about. A question about a drive is
    // decided later, with the last play of that drive.
    asks.push_back({.id = idOf(game, iplay, kquestion),
                    .kquestion = kquestion,
                    .period = period,
                    .stPlayerName = (before.batter ? before.batter : before.passer)->name(),
                    .dateOpen = game.dateOf(plays[i - 1]),
                    .dateClose = game.dateOf(plays[i]),
                    .dateDecided = game.dateOf(*deciding),
                    .kanswer = yesIf(fTrue)});
  }
  return asks;
}

// Undoes idOf from the inside out: 224101 / 32 is 7003, and 7003 / 1000 is 7.
int64_t idOfGame(int64_t idOutcome) {
  return idOutcome / asks_cpp::kKindsMost / asks_cpp::kPlaysMost;
}

std::optional<lb::KAnswer> answerOf(const Ask& ask, int64_t idAnswer) {
  for (int32_t i = 0; i < ask.def().cAnswer(); ++i) {
    if (idAnswer == idOfAnswer(ask.kquestion, lb::KAnswer(i))) return lb::KAnswer(i);
  }
  return std::nullopt;
}

}  // namespace standin::live
