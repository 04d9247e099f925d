#pragma once

#include <cstdint>

namespace blackjack::second {

// How long the second table takes to deal and to settle, in milliseconds. The server waits for it.
struct HelperAnimationTiming {
  static constexpr int32_t dmillisCardDelay = 333, dmillisDealerCardDelay = 1200;
  static constexpr int32_t dmillisResolveHandDelay = 800, dmillisRemoveHandDelay = 800;
  // The pause between the last card of a deal and the next turn.
  static constexpr int32_t dmillisAfterDeal = 1000;

  static constexpr int32_t dmillisDeal(int32_t cseatPlaying) {
    return 1 + (2 * cseatPlaying + 1) * dmillisCardDelay + dmillisAfterDeal;
  }
  // The end of a hand: the dealer turns the hidden cards, and hands are settled one by one, the dealer's own last.
  static constexpr int32_t dmillisHandEnd(int32_t ccardHidden, int32_t chand) {
    return ccardHidden * dmillisDealerCardDelay + (chand + 2) * dmillisResolveHandDelay;
  }
};

}  // namespace blackjack::second
