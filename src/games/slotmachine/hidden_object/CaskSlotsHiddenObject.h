#pragma once

#include "app/room_interface/ComponentPlace.h"
#include "games/slotmachine/hidden_object/views/ViewRoomSlotsHiddenObject.h"

namespace slotmachine::hidden {

// The room needs no model of its own, since the screens and the server keep the game's state.
using MavRoomSlotsHiddenObject = MavRoom;

// The entry class. The view counts as loaded as soon as its loading screen can be shown.
struct CaskSlotsHiddenObject : CaskPlaceFor<MavRoomSlotsHiddenObject, ViewRoomSlotsHiddenObject> {
  CaskSlotsHiddenObject() : CaskPlaceFor({"games/slots_hidden_object/murder_mystery/loading/manifest"}) {}
};

}  // namespace slotmachine::hidden
