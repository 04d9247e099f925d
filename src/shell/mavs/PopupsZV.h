#pragma once

#include <string>

#include "server/gameserver/messages/Kserror.h"
#include "shell/ground/MavPopup.h"

namespace server {
class Hotelfloor;
struct ServerpushPartyGiftReceived;
}  // namespace server

namespace shell {

// The notice that a higher floor of the hotel is open to the player. It closes by itself after a while.
class MavHotelfloorUnlocked : public MavPopup {
 public:
  MavHotelfloorUnlocked(Autocleaner* owner, const Hotelfloor* hotelfloor, const Callback<void()>& functionClose);

  const Hotelfloor* const hotelfloor;
  COMMAND(command_gotoSuite)
};

// The notice of how a charm party has ended for the player.
class MavPartyGiftReceived : public MavPopup {
 public:
  MavPartyGiftReceived(Autocleaner* owner, const ServerpushPartyGiftReceived& serverpush,
                       const Callback<void()>& functionFinished);

  const Kserror kserror;
  const int32_t citemReceived;
  COMMAND(command_dismiss)
};

// Asks why the player wants to go back to the older client, sends the answer to the server, and opens that client.
class MavSwitchToVellum9 : public MavPopup {
 public:
  MavSwitchToVellum9(Autocleaner* owner, const Callback<void()>& functionClose) : MavPopup(owner, functionClose) {}

  PROPERTY(bool, fFeatureBroken)
  PROPERTY_RW(std::string, stFeatureBroken)
  PROPERTY(bool, fFeatureMissing)
  PROPERTY_RW(std::string, stFeatureMissing)
  COMMAND(command_checkFeatureBroken)
  COMMAND(command_uncheckFeatureBroken)
  COMMAND(command_checkFeatureMissing)
  COMMAND(command_uncheckFeatureMissing)
  COMMAND(command_switch)
};

}  // namespace shell
