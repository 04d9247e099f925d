#pragma once

#include <vector>

#include "services/game_context/Kenv.h"

namespace app {

// Articles that players give each other.
struct GiftConstantsZV {
  // What the gift store sells. The portal `CasinoZone` has no drinks.
  static std::vector<int32_t> rgitemidCharmGift() {
    std::vector<int32_t> rgitemid{12000733, 12000734, 12000737, 12000732, 12001940,
                                  12001950, 12000735, 12001450, 12000736, 12001979};
    if (Kenv::current() == Kenv::CasinoZone) std::erase(rgitemid, 12000735), std::erase(rgitemid, 12000736);
    return rgitemid;
  }
  static std::vector<int32_t> rgitemidMiniProfileGift() { return {12000733, 12000732}; }
  static std::vector<int32_t> rgitemidPartyPass() { return {12001630, 12001631, 12001632, 12001633, 12001634}; }
};

}  // namespace app
