#pragma once

#include "app/model_view/Mav.h"
#include "server/server_objects/player_interface/Player.h"

namespace fantasy_suites {

using namespace app;

class MavFantasySuites;

// One floor of the hotel.
class MavHotelfloor : public Mav {
 public:
  MavHotelfloor(MavFantasySuites* mavPicker, const Hotelfloor* hotelfloor);

  MavFantasySuites* const mavPicker;
  const Hotelfloor* const hotelfloor;
  // Whether the floor is above the player's highest, whether his suite is on it, and whether it is his highest.
  const bool fLocked, fCurrent, fJustUnlocked;
  // Friends whose highest floor this is.
  const Ref<MvectorPlayer> rgplayerFriend = make<MvectorPlayer>(true);

  COMMAND(command_selectFloor)
  COMMAND(command_selectLoyaltyPopup)
};

// Lets the player choose a floor for his suite. Moving there removes the suite's theme, and takes the player to the
// suite.
class MavFantasySuites : public Mav {
 public:
  explicit MavFantasySuites(Autocleaner* owner);

  // The floors, from the highest down.
  const std::vector<Ref<MavHotelfloor>>& rgmavHotelfloor() const { return m_rgmavHotelfloor; }
  // The floor that is selected, at first the player's; and its row, or -1.
  PROPERTY_RW(const Hotelfloor*, hotelfloorCurrent)
  int32_t imavHotelfloorCurrent() const;
  // The floor whose reward is being explained, or null.
  PROPERTY_RW(const Hotelfloor*, hotelfloorLoyalty)
  PROPERTY(bool, fChanging)
  // Why the last change was refused.
  PROPERTY(FString, stError)
  const Trig trig_moved = trigNext();

  COMMAND(command_changeFloor)

 private:
  void onFriends(MvectorPlayer_RO* rgplayer);
  void onChanged(FString stErrorChange);

  std::vector<Ref<MavHotelfloor>> m_rgmavHotelfloor;
};

}  // namespace fantasy_suites
