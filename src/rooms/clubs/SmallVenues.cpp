/*
 * Gives each small club its settings: the Mav picks the radio station, and the view passes the
 * club, its folder and its offsets to ViewRoomClubBase, which does the loading and building. Only
 * the VIP room adds behaviour of its own, for its second door.
 */
#include "rooms/clubs/SmallVenues.h"

#include "app/place_navigation/model/KplaceCorvella.h"
#include "app/room_interface/PlaceController.h"
#include "server/audio/Kstation.h"

namespace rooms {

MavRoomDanceClub::MavRoomDanceClub(Autocleaner* owner, Room* room)
    : MavRoomSocialClub(owner, room, Kstation::Electronica) {}

ViewRoomDanceClub::ViewRoomDanceClub(Autocleaner* owner, MavRoomSocial* mav, const Loaded& functionOnLoaded)
    : ViewRoomClubBase(owner, mav, {Kclub::DanceClub, "clubs/dance_club", {201, 220, 201, 14, 14}}, functionOnLoaded) {}

MavRoomVipRoom::MavRoomVipRoom(Autocleaner* owner, Room* room)
    : MavRoomSocialClub(owner, room, Kstation::ClassicRock) {}

ViewRoomVipRoom::ViewRoomVipRoom(Autocleaner* owner, MavRoomSocial* mav, const Loaded& functionOnLoaded)
    : ViewRoomClubBase(owner, mav, {Kclub::VipRoom, "clubs/vip_room", {172, 0, 72, 0, -480}}, functionOnLoaded) {}

std::string_view ViewRoomVipRoom::stEntryDoor() const {
  // Asks where the player was before; positionEntry then looks up the door by this name.
  bool fFromBooth = PlaceController::instance()->defPlacePrevious() == KplaceCorvella::Clubs::PhotoBooth;
  return fFromBooth ? stPhotoBoothDoorName : ClubLayout::stEntryDoorName;
}

// Runs after each reading of the layout, since a refresh makes new door quads that have no touch
// handler yet.
void ViewRoomVipRoom::onReady() {
  leadDoorTo(stPhotoBoothDoorName, KplaceCorvella::Clubs::PhotoBooth);
}

ViewRoomWeddingChapel::ViewRoomWeddingChapel(Autocleaner* owner, MavRoomSocial* mav, const Loaded& functionOnLoaded)
    : ViewRoomClubBase(owner, mav, {Kclub::WeddingChapel, "clubs/wedding_chapel", {123, 0, 123, 0}}, functionOnLoaded) {
}

}  // namespace rooms
