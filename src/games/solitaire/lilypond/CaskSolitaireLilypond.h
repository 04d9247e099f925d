#pragma once

#include "app/room_interface/ComponentPlace.h"
#include "games/solitaire/lilypond/mavs/MavRoomLilypond.h"
#include "games/solitaire/lilypond/views/ViewRoomSolitaireLilypond.h"

namespace solitaire::lilypond {

struct CaskSolitaireLilypond : CaskPlaceFor<MavRoomLilypond, ViewRoomSolitaireLilypond> {
  CaskSolitaireLilypond() : CaskPlaceFor({"games/solitaire/lilypond/manifest", "games/solitaire/shared/manifest"}) {}
};

}  // namespace solitaire::lilypond
