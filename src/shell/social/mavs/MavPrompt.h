#pragma once

#include "app/model_view/Mav.h"
#include "server/server_objects/player_interface/Player.h"

namespace shell {

// A question or a message of another player, which waits in a queue until it has been dealt with.
class MavPrompt : public Mav {
 public:
  const Ref<Player> player;

 protected:
  MavPrompt(Autocleaner* owner, Player* player) : Mav(owner), player(player) {}
};

// Makes a queue that disposes whatever is removed from it.
template <class M>
Ref<MvectorOf<M>> makeQueue(Autocleaner* owner) {
  auto rgmav = make<MvectorOf<M>>(true);
  rgmav->autocleaner(owner);
  rgmav->fDisposeElementsOnRemoval = true;
  return rgmav;
}

template <class M>
M* findPrompt(const MvectorOf<M>* rgmav, int32_t userid) {
  for (M* mav : *rgmav) {
    if (mav->player->userid() == userid) return mav;
  }
  return nullptr;
}

}  // namespace shell
