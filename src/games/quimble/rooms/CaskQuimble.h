#pragma once

#include "app/room_interface/ComponentPlace.h"
#include "app/room_interface/mavs/MavRoom.h"

// The entry classes of the lobby and the game room. Everything inside them is done by the game's own framework.
namespace quimble {
using namespace gamekit;

struct MavRoomQuimbleGame : MavRoom {
  using MavRoom::MavRoom;
};
struct MavRoomQuimbleLobby : MavRoom {
  using MavRoom::MavRoom;
};

// The game room. Its view is ready at once, and shows the game's own loading screen.
struct CaskQuimbleGame : ComponentPlace {
  Ref<MavRoom> buildMav(Autocleaner* owner, Room* room) override { return make<MavRoomQuimbleGame>(owner, room); }
  Ref<Cancellable> buildView(Autocleaner* owner, MavRoom* mavRoom, const Built& functionReadyToShow) override;
};

// The lobby. Its view is ready once the server has said that the player knows the game. A new player is led to the
// tutorial.
struct CaskQuimbleLobby : ComponentPlace {
  Ref<MavRoom> buildMav(Autocleaner* owner, Room* room) override { return make<MavRoomQuimbleLobby>(owner, room); }
  Ref<Cancellable> buildView(Autocleaner* owner, MavRoom* mavRoom, const Built& functionReadyToShow) override;
};

}  // namespace quimble
