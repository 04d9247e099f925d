#pragma once

#include <map>

#include "games/fivecarddraft/model/ModelHand.h"

namespace fivecarddraft {

// The borders that tell which cards share a team, for one game. Own cards count from 0, those of the pool from 5.
class MatchColors {
 public:
  static constexpr uint32_t kNeutral = 0x555F69;
  static constexpr std::array<uint32_t, 5> kPalette{0x0035E0, 0xB60003, 0x912083, 0xF98D00, 0x008500};

  // Without a pool in the MVP round. A team keeps the colour that it has had.
  void setupMatchingTeams(const ModelHand& hand, const ModelHand* pool);
  // Once that card has turned.
  void showMatchingTeamColors(int32_t iMaxCard);
  // Neutral until its match is shown.
  uint32_t colorOf(int32_t icard) const;

 private:
  std::vector<std::string> m_rgstTeam;
  std::array<bool, 2 * cCardsInHand> m_rgfShown{};
  std::map<std::string, uint32_t> m_mapstTeam_color;
};

}  // namespace fivecarddraft
