/*
 * Declares the entry classes of the match and of the lobby, each of which supplies its place with
 * a Mav and with a view built around that Mav.
 */
#pragma once

#include "app/room_interface/ComponentPlace.h"

namespace brannock {
using namespace app;

// The entry class of the match.
struct CaskBrannock : ComponentPlace {
  Ref<MavRoom> buildMav(Autocleaner* owner, Room* room) override;
  Ref<Cancellable> buildView(Autocleaner* owner, MavRoom* mav, const Built& functionCallback) override;
};

struct CaskBrannockLobby : ComponentPlace {
  Ref<MavRoom> buildMav(Autocleaner* owner, Room* room) override;
  Ref<Cancellable> buildView(Autocleaner* owner, MavRoom* mav, const Built& functionCallback) override;
};

}  // namespace brannock
