#pragma once

#include "server/server_objects/friend_interface/CacheRelation.h"
#include "server/server_objects/player_interface/Kreportuser.h"
#include "server/server_objects/player_interface/Player.h"
#include "shell/ground/MavPopup.h"

namespace shell {

class MavBlockOrReportUser : public MavPopup {
 public:
  MavBlockOrReportUser(Autocleaner* owner, Player* player, const Callback<void()>& functionClose);

  const Ref<Player> player;
  // Whether the relation to the player is known. Nothing is offered before, and nothing against a friend.
  PROPERTY(bool, fRelationKnown)
  PROPERTY(Krelation, krelation, Krelation::Unknown)

  COMMAND(command_block)
  COMMAND(command_report)

 private:
  void onRelation(Krelation krelation);
};

// A report about a player. It closes once the server has the report, which also blocks the player.
class MavSendUserReport : public MavPopup {
 public:
  static constexpr int32_t ccharMax = 1000;

  MavSendUserReport(Autocleaner* owner, Player* player, const Callback<void()>& functionClose)
      : MavPopup(owner, functionClose), playerBeingReported(player) {}

  const Ref<Player> playerBeingReported;
  PROPERTY_RW(const Kreportuser*, kreportuserSelected)
  PROPERTY_RW(std::string, stAdditionalInformation)
  PROPERTY(bool, fSending)
  PROPERTY(FString, stError)

  COMMAND(command_sendReport)
  COMMAND(command_clearError)

 private:
  void onSent(Kserror kserror);
};

}  // namespace shell
