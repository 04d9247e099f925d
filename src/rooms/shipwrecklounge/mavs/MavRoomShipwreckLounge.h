#pragma once

#include "rooms/social_rooms/mavs/MavRoomSocial.h"

namespace app {
class MavPlayerSocial;
}

namespace rooms {

// How the bar works without messages of its own: all clients follow two seats with these names. Whoever holds the first
// is the bartender. The second is taken only for a moment: by the bartender when he pours, or by another player who
// takes the drink.
struct Kbartend {
  static constexpr std::string_view Bartender = "bartender", Drink = "drink";
};

class MavRoomShipwreckLounge : public MavRoomSocialClub {
 public:
  MavRoomShipwreckLounge(Autocleaner* owner, Room* room);

  // Whether somebody tends the bar, and whether a drink stands on it.
  PROPERTY(bool, fBartender)
  PROPERTY(bool, fDrink)

  COMMAND(command_drinkPoured)

 private:
  friend class MavAvatarShipwreckLounge;
};

// What one player does in the lounge.
class MavAvatarShipwreckLounge : public Mav {
 public:
  MavAvatarShipwreckLounge(Autocleaner* owner, MavPlayerSocial* mavPlayer, MavRoomShipwreckLounge* mavRoom);

  const Ref<MavPlayerSocial> mavPlayer;
  bool fMe() const;

  // Whether he is the bartender, or on his way there. The signed-in player stays bartender for ten minutes at most.
  PROPERTY(bool, fBartend)
  // Set from when he has reached his place behind the bar until he is out again.
  PROPERTY_RW(bool, fInBar)
  // Set for three minutes after he has taken a drink.
  PROPERTY(bool, fDrinkInHand)
  const Trig trig_pour = trigNext();

  COMMAND(command_bartend)
  COMMAND(command_quit)
  COMMAND(command_pour_drink)
  COMMAND(command_take_drink)
  COMMAND(command_finish_drink)

 private:
  void onDispose() override;

  const Ref<MavRoomShipwreckLounge> m_mavRoom;
  Ref<Delayer> m_delayerQuit, m_delayerDrink;
};

}  // namespace rooms
