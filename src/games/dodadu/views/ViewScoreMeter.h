#pragma once

#include "games/dodadu/views/DodaduAssetManager.h"

namespace display {
class SpriteSlice;
}

namespace dodadu {

class MavGameState;

// A column of blocks that fills with a game's points. Its origin is on its right edge, near the top. The player's own
// column has a pointer at each milestone, and a tap widens it to show what the milestones pay.
class ViewScoreMeter : public ViewPanel {
 public:
  static constexpr int NUM_BLOCKS = 50, POINTS_PER_BLOCK = 200;

  ViewScoreMeter(Autocleaner* owner, MavGameState* state, bool fMine);

  void updatePayouts(int32_t coinsBet);

 private:
  struct PointBlock {
    Ref<SpriteSlice> empty, filled;
  };
  struct PayoutPointer {
    Ref<ViewPanel> collapsed, expanded;
    Ref<LabelCoin> payout;
  };

  void addPointers();
  void updateScore();
  void onTouched(glaze::TouchEvent& event);
  void setBlockWidth(std::string_view, double blockWidth);

  const Ref<MavGameState> m_state;
  std::vector<PointBlock> m_blocks;  // from the bottom up
  std::vector<PayoutPointer> m_pointers;
  Ref<glaze::Quad> m_ground;
  bool m_fCollapsed = true;
  double m_blockWidth = 0;
  Weak<Tweener> m_tweener;
};

}  // namespace dodadu
