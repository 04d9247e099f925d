#include "games/daily_fantasy/model/DFSCommon.h"

#include <algorithm>
#include <cmath>

#include "core/helpers/HelperNumber.h"
#include "core/helpers/HelperString.h"
#include "services/localization/Klocale.h"

namespace daily_fantasy {

namespace dfsCommon_cpp {

struct PositionName {
  const KSport* ksport;
  std::string_view stPosition, stName;
};
constexpr PositionName kPositionNames[] = {
    {&KSport::ProBasketball, "PG", "Point Guard"},   {&KSport::ProBasketball, "SG", "Shooting Guard"},
    {&KSport::ProBasketball, "SF", "Small Forward"}, {&KSport::ProBasketball, "PF", "Power Forward"},
    {&KSport::ProBasketball, "C", "Center"},         {&KSport::ProBaseball, "C", "Catcher"},
    {&KSport::ProBaseball, "2B", "2nd Base"},        {&KSport::ProBaseball, "3B", "3rd Base"},
    {&KSport::ProBaseball, "SS", "Short Stop"},      {&KSport::ProFootball, "QB", "Quarterback"},
    {&KSport::ProFootball, "WR", "Wide Receiver"},   {&KSport::ProFootball, "RB", "Running Back"},
    {&KSport::ProFootball, "TE", "Tight End"},       {&KSport::ProFootball, "DST", "Defense/Special Teams"},
};

bool fFirstBase(std::string_view stPosition) {
  return HelperString::contains(stPosition, "1B") || HelperString::contains(stPosition, "DH");
}

}  // namespace dfsCommon_cpp

std::string DFSCommon::fstringDecimalToPct(const FString& stDecimal) {
  constexpr double kNoise = 1e-9;  // 0.29 times 1000 is a little less than 290
  return text(std::floor(HelperNumber::parse(stDecimal.toString()) * 1000 + kNoise) / 10, '%');
}

std::string DFSCommon::makeNamePossessive(std::string_view stName) {
  // Other languages have the possessive in the text.
  if (Klocale::current() != Klocale::English) return std::string(stName);
  return text(stName, stName.ends_with('s') || stName.ends_with('S') ? "'" : "'s");
}

FString DFSCommon::abbreviateName(std::string_view stFirstName, std::string_view stLastName,
                                  std::string_view stSuffix) {
  constexpr std::size_t cMaxNameLength = 12;
  if (stLastName.empty()) return FS(stFirstName);
  std::string stLast = text(stLastName, stSuffix.empty() ? "" : " ", stSuffix);
  bool fInitials = HelperString::contains(stFirstName, ".");
  std::string stFull = fInitials ? text(stFirstName, ' ', stLast) : text(firstCodeUnits(stFirstName, 1), ". ", stLast);
  if (countCodeUnits(stFull) <= cMaxNameLength) return FS(stFull);
  if (countCodeUnits(stLast) <= cMaxNameLength) return FS(stLast);
  return FS(HelperString::addEllipses(stFull, cMaxNameLength - 1));
}

bool DFSCommon::containsPosition(std::string_view stDraftPosition, std::string_view stPositionToCheck) {
  if (stDraftPosition == stPositionToCheck || HelperString::contains(stDraftPosition, stAnyPosition)) return true;
  return HelperString::contains(stDraftPosition, "/") &&
         std::ranges::count(HelperString::split(stDraftPosition, '/'), stPositionToCheck) > 0;
}

std::vector<std::string> DFSCommon::rgDraftPosition(std::string_view stAllDraftPositions) {
  std::vector<std::string_view> rgst = HelperString::split(stAllDraftPositions, ',');
  return {rgst.begin(), rgst.end()};
}

FString DFSCommon::stDisplayForPosition(std::string_view stPosition, const KSport* ksport) {
  bool fSeveral = HelperString::contains(stPosition, "/");
  if (ksport == KSport::ProFootball && fSeveral) return st("sportsmanager.flex");
  if (stPosition == stAnyPosition) return st("sportsmanager.any");
  if (ksport == KSport::ProBasketball && fSeveral) return FS(HelperString::contains(stPosition, "PG") ? "G" : "F");
  if (ksport == KSport::ProBaseball) {
    if (fPitcher(stPosition)) return FS("P");
    if (dfsCommon_cpp::fFirstBase(stPosition)) return FS("1B");
    if (fOutfield(stPosition)) return FS("OF");
  }
  return FS(stPosition);
}

std::string DFSCommon::stPositionDetailedDisplay(std::string_view stPosition, const KSport* ksport) {
  for (const auto& row : dfsCommon_cpp::kPositionNames) {
    if (row.ksport == ksport && row.stPosition == stPosition) return std::string(row.stName);
  }
  bool fSeveral = HelperString::contains(stPosition, "/");
  if (ksport == KSport::ProBasketball) {
    if (!fSeveral) return st("common.any_position").toString();
    return text(st("common.any").toString(), HelperString::contains(stPosition, "PG") ? " Guard" : " Forward");
  }
  if (ksport == KSport::ProBaseball) {
    if (fPitcher(stPosition)) return "Pitcher";
    if (fOutfield(stPosition)) return text(st("common.any").toString(), " Outfielder");
    if (dfsCommon_cpp::fFirstBase(stPosition)) return "1st Base/Designated Hitter";
  }
  return ksport == KSport::ProFootball && fSeveral ? "WR, RB, or TE" : "";
}

}  // namespace daily_fantasy
