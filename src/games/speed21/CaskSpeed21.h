/*
 * Joins the model and view of Speed21 into a place, and names the manifests it needs: the theme's,
 * such as "games/speed21/casino/manifest", and the shared one.
 */
#pragma once

#include "app/room_interface/ComponentPlace.h"
#include "games/speed21/mavs/MavRoomSpeed21.h"
#include "games/speed21/views/ViewRoomSpeed21.h"

namespace speed21 {

class CaskSpeed21 : public CaskPlaceFor<MavRoomSpeed21, ViewRoomSpeed21> {
  std::vector<std::string> rgurlManifest(const MavRoomSpeed21& mav) const override {
    return {text("games/speed21/", mav.theme, "/manifest"), "games/shared/manifest"};
  }
};

}  // namespace speed21
