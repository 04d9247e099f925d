/*
 * Gathers the teams of hand and pool in one list, gives each team that occurs there at least twice
 * a colour, and unveils those colours as cards are turned.
 */
#include "games/fivecarddraft/model/MatchColors.h"

#include <algorithm>

namespace fivecarddraft {

void MatchColors::setupMatchingTeams(const ModelHand& hand, const ModelHand* pool) {
  m_rgstTeam.clear();
  m_rgfShown = {};
  for (const ModelHand* row : {&hand, pool}) {
    for (int32_t icard = 0; row && icard < cCardsInHand; ++icard) m_rgstTeam.push_back((*row)[icard].stTeam);
  }
  for (const std::string& stTeam : m_rgstTeam) {
    if (std::ranges::count(m_rgstTeam, stTeam) < 2) continue;
    // The map isn't cleared between calls, so its size picks the next colour; a sixth team starts
    // the palette again.
    m_mapstTeam_color.try_emplace(stTeam, kPalette[m_mapstTeam_color.size() % kPalette.size()]);
  }
}

void MatchColors::showMatchingTeamColors(int32_t iMaxCard) {
  std::vector<int32_t> rgicard;
  for (int32_t icard = 0; icard <= iMaxCard && icard < std::ssize(m_rgstTeam); ++icard) {
    // With iMaxCard 7 this lists cards 0 to 2 and 5 to 7, so a hand card counts once its slot is
    // reached.
    if (icard >= cCardsInHand || icard <= iMaxCard % cCardsInHand) rgicard.push_back(icard);
  }
  for (int32_t icard : rgicard) {
    for (int32_t iother : rgicard) m_rgfShown[icard] |= icard != iother && m_rgstTeam[icard] == m_rgstTeam[iother];
  }
}

uint32_t MatchColors::colorOf(int32_t icard) const {
  return m_rgfShown.at(icard) ? m_mapstTeam_color.at(m_rgstTeam[icard]) : kNeutral;
}

}  // namespace fivecarddraft
