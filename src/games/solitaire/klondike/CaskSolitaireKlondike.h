/*
 * Joins Klondike's room logic to its view as one place, and passes on two manifest paths: the
 * game's own and the shared solitaire one.
 */
#pragma once

#include "app/room_interface/ComponentPlace.h"
#include "games/solitaire/klondike/mavs/MavRoomKlondike.h"
#include "games/solitaire/klondike/views/ViewRoomSolitaireKlondike.h"

namespace solitaire::klondike {

struct CaskSolitaireKlondike : CaskPlaceFor<MavRoomKlondike, ViewRoomSolitaireKlondike> {
  CaskSolitaireKlondike() : CaskPlaceFor({"games/solitaire/klondike/manifest", "games/solitaire/shared/manifest"}) {}
};

}  // namespace solitaire::klondike
