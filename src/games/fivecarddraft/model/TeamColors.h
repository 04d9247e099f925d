#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

namespace fivecarddraft {

struct TeamColorEntry {
  std::string_view stFullTeamName;
  std::vector<uint32_t> rgcolor;  // one to four colours
};

struct TeamColors {
  static const std::vector<TeamColorEntry>& getAllTeamColors();
  // Finds a team's colours by its nickname: the last word, in any case of letters. None for an unknown team.
  static const std::vector<uint32_t>* getTeamColors(std::string_view stTeam);
};

}  // namespace fivecarddraft
