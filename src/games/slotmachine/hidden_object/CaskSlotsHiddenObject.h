#pragma once

#include "app/room_interface/ComponentPlace.h"
#include "games/slotmachine/hidden_object/views/ViewRoomSlotsHiddenObject.h"

namespace slotmachine::hidden {

// The game keeps its state in its screens and on the server.
using MavRoomSlotsHiddenObject = MavRoom;

// The view is handed over as soon as its loading screen stands.
struct CaskSlotsHiddenObject : CaskPlaceFor<MavRoomSlotsHiddenObject, ViewRoomSlotsHiddenObject> {
  CaskSlotsHiddenObject() : CaskPlaceFor({"games/slots_hidden_object/murder_mystery/loading/manifest"}) {}
};

}  // namespace slotmachine::hidden
