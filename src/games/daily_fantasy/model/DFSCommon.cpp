/*
 * Turns values, names and positions of daily fantasy into the texts that are shown, and decides
 * which positions a slot accepts. containsPosition is the base of the position rules: the pitcher
 * and outfield tests use it, and so do the drafts when they match athletes with slots. The two
 * display methods take a slot's position and the sport, because the same letters can mean
 * different things in two sports. Both try special cases before they fall back to a general
 * answer.
 */
#include "games/daily_fantasy/model/DFSCommon.h"

#include <algorithm>
#include <cmath>

#include "core/helpers/HelperNumber.h"
#include "core/helpers/HelperString.h"
#include "services/localization/Klocale.h"

namespace daily_fantasy {

namespace dfsCommon_cpp {

// The sport is part of the key, since "C" is a center in basketball and a catcher in baseball.
struct PositionName {
  const KSport* ksport;
  std::string_view stPosition, stKey;
};
// Holds single positions only. Joined ones, and baseball's pitchers, first base and outfield, are
// handled by the code of stPositionDetailedDisplay.
constexpr PositionName kPositionNames[] = {
    {&KSport::ProBasketball, "PG", "point_guard"},   {&KSport::ProBasketball, "SG", "shooting_guard"},
    {&KSport::ProBasketball, "SF", "small_forward"}, {&KSport::ProBasketball, "PF", "power_forward"},
    {&KSport::ProBasketball, "C", "center"},         {&KSport::ProBaseball, "C", "catcher"},
    {&KSport::ProBaseball, "2B", "second_base"},     {&KSport::ProBaseball, "3B", "third_base"},
    {&KSport::ProBaseball, "SS", "short_stop"},      {&KSport::ProFootball, "QB", "quarterback"},
    {&KSport::ProFootball, "WR", "wide_receiver"},   {&KSport::ProFootball, "RB", "running_back"},
    {&KSport::ProFootball, "TE", "tight_end"},       {&KSport::ProFootball, "DST", "defense"},
};

// Looks for parts of the text, so it is true for "1B" and "DH" alone as well as for a slot that
// joins them.
bool fFirstBase(std::string_view stPosition) {
  return HelperString::contains(stPosition, "1B") || HelperString::contains(stPosition, "DH");
}

}  // namespace dfsCommon_cpp

// Multiplying by 1000 before the cut keeps one decimal of the percentage: 0.0567 becomes 56.7,
// then 56, and gives 5.6 and not 5.7.
std::string DFSCommon::fstringDecimalToPct(const FString& stDecimal) {
  constexpr double kNoise = 1e-9;  // 2.01 times 1000 is a little less than 2010
  return text(HelperNumber::format(std::floor(HelperNumber::parse(stDecimal.toString()) * 1000 + kNoise) / 10, 1), '%');
}

std::string DFSCommon::makeNamePossessive(std::string_view stName) {
  // Other languages have the possessive in the text.
  if (Klocale::current() != Klocale::English) return std::string(stName);
  // "Holt" becomes "Holt's", and "James" becomes "James'".
  return text(stName, stName.ends_with('s') || stName.ends_with('S') ? "'" : "'s");
}

// Tries shorter forms until one has at most 12 characters: "A. Richardson" has 13, so only
// "Richardson" is returned. If the last name with its suffix is too long as well, the full form is
// cut. Without a last name, the first name is returned at any length.
FString DFSCommon::abbreviateName(std::string_view stFirstName, std::string_view stLastName,
                                  std::string_view stSuffix) {
  constexpr std::size_t cMaxNameLength = 12;
  if (stLastName.empty()) return FS(stFirstName);
  std::string stLast = text(stLastName, stSuffix.empty() ? "" : " ", stSuffix);
  // A first name with a point, such as "J.D.", already consists of initials and is kept whole.
  bool fInitials = HelperString::contains(stFirstName, ".");
  std::string stFull = fInitials ? text(stFirstName, ' ', stLast) : text(firstCodeUnits(stFirstName, 1), ". ", stLast);
  if (countCodeUnits(stFull) <= cMaxNameLength) return FS(stFull);
  if (countCodeUnits(stLast) <= cMaxNameLength) return FS(stLast);
  return FS(HelperString::addEllipses(stFull, cMaxNameLength - 1));
}

// The arguments can't be swapped: the first is what a slot accepts, the second one athlete's
// position. Parts are compared whole, so "RP/SP/P" accepts "P" but "1B/DH" doesn't accept "B". The
// test for equality also lets fPitcher and fOutfield recognize the joined text of a slot itself.
bool DFSCommon::containsPosition(std::string_view stDraftPosition, std::string_view stPositionToCheck) {
  if (stDraftPosition == stPositionToCheck || HelperString::contains(stDraftPosition, stAnyPosition)) return true;
  return HelperString::contains(stDraftPosition, "/") &&
         std::ranges::count(HelperString::split(stDraftPosition, '/'), stPositionToCheck) > 0;
}

std::vector<std::string> DFSCommon::rgDraftPosition(std::string_view stAllDraftPositions) {
  std::vector<std::string_view> rgst = HelperString::split(stAllDraftPositions, ',');
  // Copies the parts, as the views point into the argument's text. A position that occurs twice
  // stays twice, since each entry is a slot of its own.
  return {rgst.begin(), rgst.end()};
}

FString DFSCommon::stDisplayForPosition(std::string_view stPosition, const KSport* ksport) {
  bool fSeveral = HelperString::contains(stPosition, "/");
  if (ksport == KSport::ProFootball && fSeveral) return st("sportsmanager.flex");
  if (stPosition == stAnyPosition) return st("sportsmanager.any");
  // A joined slot with "PG" is for guards, so "PG/SG" gives "G", while "SF/PF" gives "F".
  if (ksport == KSport::ProBasketball && fSeveral) return FS(HelperString::contains(stPosition, "PG") ? "G" : "F");
  if (ksport == KSport::ProBaseball) {
    if (fPitcher(stPosition)) return FS("P");
    if (dfsCommon_cpp::fFirstBase(stPosition)) return FS("1B");
    if (fOutfield(stPosition)) return FS("OF");
  }
  return FS(stPosition);
}

FString DFSCommon::stPositionDetailedDisplay(std::string_view stPosition, const KSport* ksport) {
  auto name = [](std::string_view stKey) { return st(text("position.", stKey)); };
  // Must come first: below, a single basketball position counts as any position, which is right
  // only for those that the table doesn't have, such as "*".
  for (const auto& row : dfsCommon_cpp::kPositionNames) {
    if (row.ksport == ksport && row.stPosition == stPosition) return name(row.stKey);
  }
  bool fSeveral = HelperString::contains(stPosition, "/");
  if (ksport == KSport::ProBasketball) {
    if (!fSeveral) return st("common.any_position");
    return name(HelperString::contains(stPosition, "PG") ? "any_guard" : "any_forward");
  }
  if (ksport == KSport::ProBaseball) {
    if (fPitcher(stPosition)) return name("pitcher");
    if (fOutfield(stPosition)) return name("any_outfielder");
    if (dfsCommon_cpp::fFirstBase(stPosition)) return name("first_base");
  }
  // A position that no rule covers gives an empty text.
  return ksport == KSport::ProFootball && fSeveral ? name("flex") : FString::Empty;
}

}  // namespace daily_fantasy
