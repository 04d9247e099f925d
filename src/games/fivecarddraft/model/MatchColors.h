#pragma once

#include <map>

#include "games/fivecarddraft/model/ModelHand.h"

namespace fivecarddraft {

// The colours of borders that show which cards are of one team, during a game. The player's own cards are counted from
// 0, those of the pool from 5.
class MatchColors {
 public:
  static constexpr uint32_t kNeutral = 0x555F69;
  static constexpr std::array<uint32_t, 5> kPalette{0x0035E0, 0xB60003, 0x912083, 0xF98D00, 0x008500};

  // Finds the teams that match. In the MVP round there is no pool. Teams keep the colours that they have.
  void setupMatchingTeams(const ModelHand& hand, const ModelHand* pool);
  // Shows the matches among the cards up to this one, which has just been turned.
  void showMatchingTeamColors(int32_t iMaxCard);
  // The colour of a card's border, which is neutral until its match is shown.
  uint32_t colorOf(int32_t icard) const;

 private:
  std::vector<std::string> m_rgstTeam;
  std::array<bool, 2 * cCardsInHand> m_rgfShown{};
  std::map<std::string, uint32_t> m_mapstTeam_color;
};

}  // namespace fivecarddraft
