#pragma once

#include <span>

#include "app/model_view/SpriteView.h"

namespace gamekit {

// Fixed bets side by side, four in a row, of which one is chosen. Bets that the player can't afford are disabled, and
// the choice is lowered when his balance falls.
class ViewBetChoice : public SpriteView {
 public:
  using Chosen = Callback<void(int32_t bet)>;
  // `bets` must rise, and live as long as the view. The style must have a selected state. `functionChosen` is also
  // called with the first choice.
  ViewBetChoice(Autocleaner* owner, std::span<const int32_t> bets, int32_t betWanted, const Ref<StyleButton>& style,
                const Rect& box, const Chosen& functionChosen);

 private:
  void choose(int32_t betWanted);
  void updateBets();

  const std::span<const int32_t> m_bets;
  const Chosen m_functionChosen;
  int32_t m_betWanted;
  std::vector<Ref<Button>> m_rgbutton;
};

}  // namespace gamekit
