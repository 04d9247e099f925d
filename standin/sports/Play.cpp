/*
 * Turns a play into one or two sentences in a given language. The kind of play, refined by its
 * points, yards or second athlete, selects the key of the main text; a second key may add what
 * followed from it, such as runs or a first down. Both texts are looked up under the same prefix
 * and joined by a space.
 */
#include "standin/sports/Play.h"

#include <cmath>

#include "core/helpers/HelperString.h"
#include "standin/players/Language.h"

namespace standin::sports {

namespace play_cpp {

// The keys of the texts below kKeys. In these {0} is the athlete, {1} the other one, {2} the yards and {3} the inning.
constexpr std::string_view kKeys = "qy.sports.play.";

// Each key must have a text below kKeys. The switch has no default, so that a compiler can warn
// about a kind without a case.
std::string_view keyOf(const Play& play) {
  using enum PlayKind;
  constexpr std::string_view kFreeThrows[] = {"free_throws.0", "free_throws.1", "free_throws.2"};
  switch (play.kind) {
    case Strikeout:
      return "strikeout";
    case GroundOut:
      return "ground_out";
    case FlyOut:
      return "fly_out";
    case DoublePlay:
      return "double_play";
    case Walk:
      return "walk";
    case Single:
      return "single";
    case Double:
      return "double";
    case Triple:
      return "triple";
    case HomeRun:
      return play.points[play.side] == 4 ? "grand_slam" : "home_run";
    case Error:
      return "error";
    case NextHalf:
      return play.side == kAway ? "top" : "bottom";

    case Run:
      return play.yards > 0 ? "run" : play.yards < 0 ? "run.lost" : "run.stopped";
    case Pass:
      return "pass";
    case Incomplete:
      return "incomplete";
    case Sack:
      return "sack";
    case Safety:
      return "safety";
    case Interception:
      return "interception";
    case Fumble:
      return "fumble";
    case Punt:
      return "punt";
    case FieldGoal:
      return "field_goal";
    case MissedFieldGoal:
      return "missed_field_goal";
    case ExtraPoint:
      return "extra_point";
    case MissedExtraPoint:
      return "missed_extra_point";
    case Conversion:
      return "conversion";
    case MissedConversion:
      return "missed_conversion";
    case HalfTime:
      return "half_time";

    case Two:
      return play.other ? "two.assisted" : "two";
    case Three:
      return play.other ? "three.assisted" : "three";
    case FreeThrows:
      // The points are the index, so a play of free throws may add at most two.
      return kFreeThrows[play.points[play.side]];
    case Miss:
      return "miss";
    case Block:
      return "block";
    case Steal:
      return "steal";
    case Turnover:
      return "turnover";
  }
  return {};
}

// What is told behind it, or nothing.
std::string_view keyOfConsequence(const Play& play) {
  // Indexed by the runs of an at-bat. Four add nothing, because the key of a grand slam already
  // tells them.
  constexpr std::string_view kRuns[] = {"", "then.runs_1", "then.runs_2", "then.runs_3", ""};
  // Relies on the order of PlayKind: the at-bats come before NextHalf.
  if (play.kind < PlayKind::NextHalf) return kRuns[play.points[play.side]];
  // A touchdown goes before a first down or the end of a drive. If the side that had the ball got
  // no points for it, the other side has returned the ball.
  if (play.fTouchdown()) return play.points[play.side] > 0 ? "then.touchdown" : "then.returned";
  if (play.driveEnd == DriveEnd::Downs) return "then.downs";
  return play.fFirstDown ? "then.first_down" : "";
}

}  // namespace play_cpp

std::string Play::sentence(std::string_view stLocale) const {
  using namespace play_cpp;
  auto tell = [&](std::string_view stkey, const std::vector<std::string>& params = {}) {
    return say(stLocale, base::text(kKeys, stkey), params);
  };
  // A play without a second athlete passes an empty name, which keeps the later parameters at
  // their numbers.
  auto nameOf = [](const Athlete* athlete) { return athlete ? athlete->shortName() : ""; };
  // The sign is dropped, since a run with a loss has a text of its own: -7 is told as 7 yards.
  // Both 1 and -1 take the singular, 0 the plural.
  int32_t distance = std::abs(yards);
  std::string stYards = distance == 1 ? tell("yard") : tell("yards", {base::text(distance)});
  std::string stInning = stLocale == "en" ? core::HelperString::getRankString(period) : base::text(period);
  std::string st = tell(keyOf(*this), {nameOf(athlete), nameOf(other), stYards, stInning});
  std::string_view stkeyThen = keyOfConsequence(*this);
  return stkeyThen.empty() ? st : base::text(st, " ", tell(stkeyThen));
}

}  // namespace standin::sports
