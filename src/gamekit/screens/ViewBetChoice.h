#pragma once

#include <span>

#include "app/model_view/SpriteView.h"

namespace gamekit {

// A few bets side by side, four in a row, of which one is chosen. Those that the player can't afford are disabled, and
// the choice comes down with his balance.
class ViewBetChoice : public SpriteView {
 public:
  using Chosen = Callback<void(int32_t bet)>;
  // The bets rise, and last as long as the view. The style needs a selected one. The function hears the first choice
  // too.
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
