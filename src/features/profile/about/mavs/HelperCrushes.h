#pragma once

#include <vector>

#include "app/model_view/Mav.h"
#include "server/gameserver/messages/Kserror.h"

namespace server {
class Player;
}

namespace profile {

using namespace app;

// Requests about hearts. Every player has one heart, which at most one other player holds. Each function calls back
// once, unless its owner has ended.
struct HelperCrushes {
  using Players = std::vector<Ref<Player>>;
  struct Hearts {
    bool fLoaded = false;
    Ref<Player> playerHolder;  // who holds his heart; null while it is free
    Players rgplayerGiver;     // the players whose hearts he holds
  };

  static void getCrushes(Autocleaner* owner, Player* player, const Callback<void(const Hearts&)>& functionCallback);
  // Gives the heart to a player, whoever held it before, or takes it back. If no answer comes, the result is
  // `BadConnection`.
  static void changeCrush(Autocleaner* owner, Player* playerFrom, Player* playerTo, bool fGive,
                          const Callback<void(Kserror)>& functionCallback);
};

}  // namespace profile
