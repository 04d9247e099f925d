/*
 * Pairs the jukebox's mav with its dialog, and names the one manifest for them.
 */
#pragma once

#include "app/component_factory/Cask.h"
#include "rooms/jukebox/mavs/MavJukebox.h"
#include "rooms/jukebox/views/ViewJukebox.h"

namespace rooms {

struct CaskJukebox : CaskFor<MavJukebox, ViewJukebox> {
  CaskJukebox() : CaskFor({"features/jukebox/manifest"}) {}
};

}  // namespace rooms
