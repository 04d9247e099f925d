/*
 * Looks up team colours in a fixed table by comparing the last words of the names in lower case.
 * The table is built at the first call and lives until the program ends, so callers may keep the
 * references and pointers that they get.
 */
#include "games/fivecarddraft/model/TeamColors.h"

#include "base/Text.h"
#include "games/fivecarddraft/model/Common.h"

namespace fivecarddraft {

const std::vector<TeamColorEntry>& TeamColors::getAllTeamColors() {
  // The names are views of string literals, which last as long as the program. A name put together
  // at run time would need an owner that lives equally long.
  static const std::vector<TeamColorEntry> entries{
      {"Arizona Cardinals", {0x870619, 0x000000}},
      {"Atlanta Falcons", {0xBD0D18, 0x000000, 0xDCE0E5}},
      {"Baltimore Ravens", {0x280353, 0x000000, 0xD0B240}},
      {"Buffalo Bills", {0x00338D, 0xC60C30}},
      {"Carolina Panthers", {0x000000, 0x0088CE, 0xA5ACAF}},
      {"Chicago Bears", {0x03202F, 0xDD4814}},
      {"Cincinnati Bengals", {0x000000, 0xFB4F14}},
      {"Cleveland Browns", {0x26201E, 0xE34912}},
      {"Dallas Cowboys", {0x002244, 0x8C8B8A}},
      {"Denver Broncos", {0xFB4F14, 0x002244}},
      {"Detroit Lions", {0x006DB0, 0xC5C7CF, 0x000000}},
      {"Green Bay Packers", {0x213D30, 0xFFCC00}},
      {"Houston Texans", {0x02253A, 0xB31B34}},
      {"Indianapolis Colts", {0x003B7B}},
      {"Jacksonville Jaguars", {0x000000, 0xD0B239, 0x007198}},
      {"Kansas City Chiefs", {0xB20032, 0xF2C800}},
      {"Miami Dolphins", {0x008d97, 0x015679, 0xF5811F}},
      {"Minnesota Vikings", {0x4F2682, 0xFFC52F}},
      {"New England Patriots", {0x0D254C, 0xD6D6D6, 0xC80815}},
      {"New Orleans Saints", {0xD2B887, 0x000000}},
      {"New York Giants", {0x192F6B, 0xCA001A, 0x808080}},
      {"New York Jets", {0x0C371D}},
      {"Oakland Raiders", {0xC4C8CB, 0x000000}},
      {"Philadelphia Eagles", {0x003B48, 0x000000, 0x708090, 0xC0C0C0}},
      {"Pittsburgh Steelers", {0x000000, 0xF2C800}},
      {"San Diego Chargers", {0x08214A, 0xEEC607, 0x5B92E5}},
      {"San Francisco 49ers", {0xAF1E2C, 0xE6BE8A, 0x000000}},
      {"Seattle Seahawks", {0x06192E, 0x4EAE47, 0xACB6BC}},
      {"St.Louis Rams", {0x13264B, 0xC9AF74}},
      {"Tampa Bay Buccaneers", {0xD60A0B, 0x89765F, 0x000000, 0xFF7A00}},
      {"Tennessee Titans", {0x648FCC, 0x000080, 0xFF0000, 0xC0C0C0}},
      {"Washington Redskins", {0x773141, 0xFFB612}},
  };
  return entries;
}

const std::vector<uint32_t>* TeamColors::getTeamColors(std::string_view stTeam) {
  // The city doesn't count: "St. Louis Rams" and "St.Louis Rams" both give "rams". If two entries
  // shared a last word, the later one would never be found.
  std::string stNickname = lowerCase(Common::getLastName(stTeam));
  // Taken by reference because the address returned below must point into the table, not into a
  // copy that ends with the loop.
  for (const TeamColorEntry& entry : getAllTeamColors()) {
    if (lowerCase(Common::getLastName(entry.stFullTeamName)) == stNickname) return &entry.rgcolor;
  }
  return nullptr;
}

}  // namespace fivecarddraft
