#pragma once

#include "games/daily_fantasy/mavs/MavRoomDailyFantasy.h"

namespace daily_fantasy {

// The player's saved line-ups. The room keeps the list, so that it can be shown at once the next time.
class MavMyLineups : public Mav {
 public:
  explicit MavMyLineups(MavRoomDailyFantasy* mavRoom);

  MavRoomDailyFantasy* const mavRoom;
  PROPERTY(bool, fLoading)
  const Trig trig_lineupsRetrieved = trigNext();
  void requestLineups();

 private:
  void onLineups(const SretvalAllFantasyTeams& sretval);
  void onFailed();
};

}  // namespace daily_fantasy
