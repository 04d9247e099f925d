#include "standin/sports/Play.h"

#include <cmath>

#include "core/helpers/HelperString.h"

namespace standin::sports {

namespace play_cpp {

// The pattern of a sentence: %a is the athlete, %o the other one, and %y the yards.
std::string_view patternOf(const Play& play) {
  using enum PlayKind;
  bool fScored = play.points[play.side] > 0;
  switch (play.kind) {
    case Strikeout:
      return "%o strikes out %a.";
    case GroundOut:
      return "%a grounds out.";
    case FlyOut:
      return "%a flies out.";
    case DoublePlay:
      return "%a grounds into a double play.";
    case Walk:
      return "%o walks %a.";
    case Single:
      return "%a singles off %o.";
    case Double:
      return "%a doubles off %o.";
    case Triple:
      return "%a triples off %o.";
    case HomeRun:
      return play.points[play.side] == 4 ? "%a hits a grand slam off %o!" : "%a homers off %o!";
    case Error:
      return "%a reaches on an error.";
    case NextHalf:
      return play.side == kAway ? "Top of the %p: %a leads off." : "Bottom of the %p: %a leads off.";

    case Run:
      return play.yards > 0 ? "%a runs for %y." : play.yards < 0 ? "%a loses %y." : "%a is stopped for no gain.";
    case Pass:
      return "%a passes to %o for %y.";
    case Incomplete:
      return "%a's pass to %o is incomplete.";
    case Sack:
      return "%o sacks %a for a loss of %y.";
    case Safety:
      return "%o brings %a down in the end zone. Safety!";
    case Interception:
      return "%o intercepts %a's pass.";
    case Fumble:
      return "%a fumbles, and %o recovers.";
    case Punt:
      return "%a punts %y.";
    case FieldGoal:
      return "%a's field goal from %y is good.";
    case MissedFieldGoal:
      return "%a misses a field goal from %y.";
    case ExtraPoint:
      return "%a kicks the extra point.";
    case MissedExtraPoint:
      return "%a misses the extra point.";
    case Conversion:
      return "%a finds %o for two points.";
    case MissedConversion:
      return "The two-point try fails.";
    case HalfTime:
      return "It's halftime.";

    case Two:
      return play.other ? "%a scores on a pass from %o." : "%a scores.";
    case Three:
      return play.other ? "%a hits a three on a pass from %o." : "%a hits a three.";
    case FreeThrows:
      return !fScored                      ? "%a misses both free throws."
             : play.points[play.side] == 1 ? "%a makes one of two free throws."
                                           : "%a makes both free throws.";
    case Miss:
      return "%a misses, and %o gets the rebound.";
    case Block:
      return "%o blocks %a's shot.";
    case Steal:
      return "%o steals the ball from %a.";
    case Turnover:
      return "%a turns the ball over.";
  }
  return {};
}

std::string_view consequenceOf(const Play& play) {
  constexpr std::string_view kRuns[] = {"", " A run scores.", " Two runs score.", " Three runs score.", ""};
  if (play.kind < PlayKind::NextHalf) return kRuns[play.points[play.side]];
  if (play.fTouchdown()) return play.points[play.side] > 0 ? " Touchdown!" : " He takes it back for a touchdown!";
  if (play.driveEnd == DriveEnd::Downs) return " Turnover on downs.";
  return play.fFirstDown ? " First down." : "";
}

}  // namespace play_cpp

std::string Play::sentence() const {
  std::string st;
  std::string_view pattern = play_cpp::patternOf(*this);
  for (std::size_t i = 0; i < pattern.size(); ++i) {
    switch (pattern[i] == '%' ? pattern[++i] : 0) {
      case 'a':
        st += athlete->shortName();
        break;
      case 'o':
        st += other->shortName();
        break;
      case 'y':
        st += base::text(std::abs(yards), std::abs(yards) == 1 ? " yard" : " yards");
        break;
      case 'p':
        st += core::HelperString::getRankString(period);
        break;
      default:
        st += pattern[i];
    }
  }
  return st.append(play_cpp::consequenceOf(*this));
}

}  // namespace standin::sports
