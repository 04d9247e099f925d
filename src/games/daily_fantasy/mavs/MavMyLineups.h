#pragma once

#include "games/daily_fantasy/mavs/MavRoomDailyFantasy.h"

namespace daily_fantasy {

// The player's saved line-ups. The room keeps them from one look to the next.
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
