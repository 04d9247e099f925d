#include "shell/social/mavs/MavBlockOrReportUser.h"

#include "app/room_interface/PlaceController.h"
#include "app/room_interface/Unanswered.h"
#include "app/shell_communication/Linkshell.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace shell {

MavBlockOrReportUser::MavBlockOrReportUser(Autocleaner* owner, Player* player, const Callback<void()>& functionClose)
    : MavPopup(owner, functionClose), player(player) {
  CacheRelation::getRelation(this, Pcache::playerMe(), player->userid(), {this, &MavBlockOrReportUser::onRelation});
}

void MavBlockOrReportUser::onRelation(Krelation krelation) {
  if (krelation == Krelation::Unknown) {
    // Without the relation he might be a friend, who can't be blocked.
    showRefusal(PlaceController::instance(), Kserror::BadConnection);
    return command_close();
  }
  krelation_(krelation);
  fRelationKnown_(true);
}

void MavBlockOrReportUser::command_block() {
  player->block();
  command_close();
}

void MavBlockOrReportUser::command_report() {
  Linkshell::instance().openReportUser(player);
  command_close();
}

void MavSendUserReport::command_sendReport() {
  if (fSending()) return;
  if (!kreportuserSelected()) return stError_(LS("qy.social.report.reason"));
  command_clearError();
  fSending_(true);
  playerBeingReported->sendReport(this, kreportuserSelected(), firstCodeUnits(stAdditionalInformation(), ccharMax),
                                  {this, &MavSendUserReport::onSent});
}

void MavSendUserReport::onSent(Kserror kserror) {
  fSending_(false);
  fSuccess(kserror) ? command_close() : stError_(LS("qy.social.report.error", getCode(kserror)));
}

void MavSendUserReport::command_clearError() {
  stError_({});
}

}  // namespace shell
