#include "games/daily_fantasy/mavs/MavMyLineups.h"

namespace daily_fantasy {

MavMyLineups::MavMyLineups(MavRoomDailyFantasy* mavRoom) : Mav(mavRoom), mavRoom(mavRoom) {
  requestLineups();
}

void MavMyLineups::requestLineups() {
  fLoading_(true);
  SreqGetAllFantasyTeams().send(this, {this, &MavMyLineups::onLineups}, {this, &MavMyLineups::onFailed});
}

void MavMyLineups::onLineups(const SretvalAllFantasyTeams& sretval) {
  if (sretval.fOutdated()) return;
  if (!sretval.fSuccess()) return onFailed();
  mavRoom->rglineupAll = sretval.getAllLineups(mavRoom->sportsManager());
  fLoading_(false);
  fire(trig_lineupsRetrieved);
}

void MavMyLineups::onFailed() {
  fLoading_(false);
  mavRoom->showErrorDialog(DFSCommon::st("gamelogic.lineup_error"));
}

}  // namespace daily_fantasy
