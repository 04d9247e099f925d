#pragma once

#include <vector>

#include "app/model_view/Mav.h"
#include "server/gameserver/messages/Kserror.h"

namespace server {
class Player;
}

namespace profile {

using namespace app;

// The requests about hearts. Every player has one, which at most one other player holds. Each calls back once, and not
// after its owner's end.
struct HelperCrushes {
  using Players = std::vector<Ref<Player>>;
  struct Hearts {
    bool fLoaded = false;
    Ref<Player> playerHolder;  // of his heart; none while it is free
    Players rgplayerGiver;     // whose hearts he holds
  };

  static void getCrushes(Autocleaner* owner, Player* player, const Callback<void(const Hearts&)>& functionCallback);
  // Gives the heart, wherever it was, or ends that gift. An answer that doesn't come is `BadConnection`.
  static void changeCrush(Autocleaner* owner, Player* playerFrom, Player* playerTo, bool fGive,
                          const Callback<void(Kserror)>& functionCallback);
};

}  // namespace profile
