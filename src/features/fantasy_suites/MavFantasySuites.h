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
  // It lies above the player's highest; his suite is on it; it is his highest.
  const bool fLocked, fCurrent, fJustUnlocked;
  // The friends whose highest floor it is.
  const Ref<MvectorPlayer> rgplayerFriend = make<MvectorPlayer>(true);

  COMMAND(command_selectFloor)
  COMMAND(command_selectLoyaltyPopup)
};

// The choice of a floor for the player's suite. Moving takes its theme away, and the player there.
class MavFantasySuites : public Mav {
 public:
  explicit MavFantasySuites(Autocleaner* owner);

  // From the highest down.
  const std::vector<Ref<MavHotelfloor>>& rgmavHotelfloor() const { return m_rgmavHotelfloor; }
  // The one that was chosen; at first the player's. Its row, or -1.
  PROPERTY_RW(const Hotelfloor*, hotelfloorCurrent)
  int32_t imavHotelfloorCurrent() const;
  // Whose reward is shown, or none.
  PROPERTY_RW(const Hotelfloor*, hotelfloorLoyalty)
  PROPERTY(bool, fChanging)
  // Of the last change, if it was refused.
  PROPERTY(FString, stError)
  const Trig trig_moved = trigNext();

  COMMAND(command_changeFloor)

 private:
  void onFriends(MvectorPlayer_RO* rgplayer);
  void onChanged(FString stErrorChange);

  std::vector<Ref<MavHotelfloor>> m_rgmavHotelfloor;
};

}  // namespace fantasy_suites
