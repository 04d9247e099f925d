#pragma once

#include "app/room_interface/ComponentPlace.h"
#include "app/room_interface/mavs/MavRoom.h"

// The entry classes of the two places. All that happens in them is the game's own affair.
namespace quimble {
using namespace gamekit;

struct MavRoomQuimbleGame : MavRoom {
  using MavRoom::MavRoom;
};
struct MavRoomQuimbleLobby : MavRoom {
  using MavRoom::MavRoom;
};

// Its view is handed over at once, and shows the game's own loading screen.
struct CaskQuimbleGame : ComponentPlace {
  Ref<MavRoom> buildMav(Autocleaner* owner, Room* room) override { return make<MavRoomQuimbleGame>(owner, room); }
  Ref<Cancellable> buildView(Autocleaner* owner, MavRoom* mavRoom, const Built& functionReadyToShow) override;
};

// Its view is handed over once the server has said that the player knows the game; a newcomer goes to the tutorial.
struct CaskQuimbleLobby : ComponentPlace {
  Ref<MavRoom> buildMav(Autocleaner* owner, Room* room) override { return make<MavRoomQuimbleLobby>(owner, room); }
  Ref<Cancellable> buildView(Autocleaner* owner, MavRoom* mavRoom, const Built& functionReadyToShow) override;
};

}  // namespace quimble
