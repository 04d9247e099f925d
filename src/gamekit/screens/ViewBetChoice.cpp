#include "gamekit/screens/ViewBetChoice.h"

#include "display/buttons/ButtonIcon.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace gamekit {

ViewBetChoice::ViewBetChoice(Autocleaner* owner, std::span<const int32_t> bets, int32_t betWanted,
                             const Ref<StyleButton>& style, const Rect& box, const Chosen& functionChosen)
    : SpriteView(owner), m_bets(bets), m_functionChosen(functionChosen), m_betWanted(betWanted) {
  constexpr int kColumns = 4;
  constexpr double kGap = 30;
  int crow = (int(bets.size()) + kColumns - 1) / kColumns;
  double dx = (box.width + kGap) / kColumns, dy = (box.height + kGap) / crow;
  for (int i = 0; i < int(bets.size()); ++i) {
    Ref<Button> button = mkButtonIconNumber(style, "shared/icons/coin_medium", bets[i], dx - kGap, dy - kGap,
                                            {this, &ViewBetChoice::choose, bets[i]});
    button->setPosition(box.x + i % kColumns * dx, box.y + i / kColumns * dy);
    addChild(m_rgbutton.emplace_back(button));
  }
  subscribe(Pcache::playerMe(), Pcache::playerMe()->prop_coinBalance, {this, &ViewBetChoice::updateBets}, true);
}

void ViewBetChoice::choose(int32_t betWanted) {
  m_betWanted = betWanted;
  updateBets();
}

void ViewBetChoice::updateBets() {
  double coins = Pcache::playerMe()->coinBalance();
  int32_t chosen = m_bets.front();
  for (int32_t bet : m_bets) {
    if (bet <= m_betWanted && bet <= coins) chosen = bet;
  }
  for (std::size_t i = 0; i < m_bets.size(); ++i) {
    m_rgbutton[i]->setSelected(m_bets[i] == chosen);
    m_rgbutton[i]->setEnabled(m_bets[i] <= coins);
  }
  m_functionChosen(chosen);
}

}  // namespace gamekit
