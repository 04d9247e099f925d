#pragma once

#include "games/brannock/lobby/LobbyView.h"

namespace brannock {

// An offer of several packs, with its price.
struct Purchasable : LobbyView {
  Purchasable(Context& context, int32_t cpack);
};

struct StoreTab : LobbyView {
  explicit StoreTab(Context& context);
};

}  // namespace brannock
