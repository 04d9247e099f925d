#pragma once

#include "rooms/clubs/CaskClub.h"
#include "rooms/clubs/ViewRoomClubBase.h"
#include "rooms/social_rooms/mavs/MavRoomSocial.h"

// Clubs that consist of little more than their picture and their layout.
namespace rooms {

struct MavRoomDanceClub : MavRoomSocialClub {
  MavRoomDanceClub(Autocleaner* owner, Room* room);
};

struct ViewRoomDanceClub : ViewRoomClubBase {
  ViewRoomDanceClub(Autocleaner* owner, MavRoomSocial* mav, const Loaded& functionOnLoaded);
};

struct MavRoomVipRoom : MavRoomSocialClub {
  MavRoomVipRoom(Autocleaner* owner, Room* room);
};

// The VIP room has a second door, to the photo booth. Players who come from there enter by it.
class ViewRoomVipRoom : public ViewRoomClubBase {
 public:
  static constexpr std::string_view stPhotoBoothDoorName = "photo_booth";

  ViewRoomVipRoom(Autocleaner* owner, MavRoomSocial* mav, const Loaded& functionOnLoaded);

 private:
  std::string_view stEntryDoor() const override;
  void onReady() override;
};

// The chapel has no radio.
using MavRoomWeddingChapel = MavRoomSocial;

struct ViewRoomWeddingChapel : ViewRoomClubBase {
  ViewRoomWeddingChapel(Autocleaner* owner, MavRoomSocial* mav, const Loaded& functionOnLoaded);
};

using CaskDanceClub = CaskClubFor<MavRoomDanceClub, ViewRoomDanceClub>;
using CaskVipRoom = CaskClubFor<MavRoomVipRoom, ViewRoomVipRoom>;
using CaskWeddingChapel = CaskClubFor<MavRoomWeddingChapel, ViewRoomWeddingChapel>;

}  // namespace rooms
