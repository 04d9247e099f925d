#include "features/fantasy_suites/MavFantasySuites.h"

#include <ranges>

#include <algorithm>
#include "app/place_navigation/model/KplaceCorvella.h"
#include "app/room_interface/PlaceController.h"
#include "server/server_objects/friend_interface/CacheFriends.h"
#include "server/server_objects/parties/Kparty.h"
#include "server/server_objects/player_interface/BuilderChangePlayerSettings.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace fantasy_suites {

namespace mavFantasySuites_cpp {

// The level of the player's highest floor. Everybody has at least the lowest floor.
int32_t levelMax() {
  const Hotelfloor* hotelfloor = Pcache::playerMe()->hotelfloorMax();
  return hotelfloor ? hotelfloor->level : 1;
}

}  // namespace mavFantasySuites_cpp

MavHotelfloor::MavHotelfloor(MavFantasySuites* mavPicker, const Hotelfloor* hotelfloor)
    : Mav(mavPicker),
      mavPicker(mavPicker),
      hotelfloor(hotelfloor),
      fLocked(hotelfloor->level > mavFantasySuites_cpp::levelMax()),
      fCurrent(hotelfloor == Pcache::playerMe()->hotelfloorCurrent()),
      fJustUnlocked(hotelfloor->level == mavFantasySuites_cpp::levelMax()) {}

void MavHotelfloor::command_selectFloor() {
  if (mavPicker->fChanging()) return;
  mavPicker->hotelfloorCurrent(hotelfloor);
  mavPicker->command_changeFloor();
}

void MavHotelfloor::command_selectLoyaltyPopup() {
  if (hotelfloor->loyalty) mavPicker->hotelfloorLoyalty(hotelfloor);
}

MavFantasySuites::MavFantasySuites(Autocleaner* owner) : Mav(owner) {
  for (const Hotelfloor* hotelfloor : Hotelfloor::rghotelfloor() | std::views::reverse) {
    if (hotelfloor->fVisible) m_rgmavHotelfloor.push_back(make<MavHotelfloor>(this, hotelfloor));
  }
  hotelfloorCurrent(Pcache::playerMe()->hotelfloorCurrent());
  CacheFriends::instance()->getFriends(this, Pcache::useridMe(), true, {this, &MavFantasySuites::onFriends});
}

int32_t MavFantasySuites::imavHotelfloorCurrent() const {
  auto found =
      std::ranges::find(m_rgmavHotelfloor, hotelfloorCurrent(), [](MavHotelfloor* mav) { return mav->hotelfloor; });
  return found == m_rgmavHotelfloor.end() ? -1 : int32_t(found - m_rgmavHotelfloor.begin());
}

void MavFantasySuites::onFriends(MvectorPlayer_RO* rgplayer) {
  for (MavHotelfloor* mav : m_rgmavHotelfloor) {
    std::vector<Ref<Player>> rgplayerHere = rgplayer->vectorClone();
    std::erase_if(rgplayerHere, [mav](Player* player) {
      auto* playerFriend = dynamic_cast<PlayerFriend*>(player);
      return !playerFriend || playerFriend->fHideFromHotelList() || playerFriend->hotelfloorMax() != mav->hotelfloor;
    });
    mav->rgplayerFriend->replaceAll(rgplayerHere);
  }
}

void MavFantasySuites::command_changeFloor() {
  fChanging_(true);
  stError_({});
  Pcache::playerMe()
      ->changeSettings(this, {this, &MavFantasySuites::onChanged})
      .hotelfloor(hotelfloorCurrent())
      .dbvalueKpartyset(Kpartyset::None.dbvalue())
      .finish();
}

void MavFantasySuites::onChanged(FString stErrorChange) {
  fChanging_(false);
  if (stErrorChange) return stError_(stErrorChange);
  PlaceController::switchPlace(KplaceCorvella::Condo, nullptr, nullptr, Pcache::useridMe());
  fire(trig_moved);
}

}  // namespace fantasy_suites
