#pragma once

#include "app/model_view/Mav.h"
#include "server/server_objects/player_interface/Player.h"

namespace app {

// The model of a player in a list. The list can find it by the player.
class MavPlayer : public Mav, public Keyable {
 public:
  MavPlayer(Autocleaner* autocleanerParent, Player* player) : Mav(autocleanerParent), m_player(player) {}

  Player* player() const { return m_player; }
  Value key() const override { return m_player; }

 private:
  const Ref<Player> m_player;
};

using MvectorMavPlayer = MvectorOf<MavPlayer>;
using MvectorMavPlayer_RO = MvectorOf_RO<MavPlayer>;

}  // namespace app
