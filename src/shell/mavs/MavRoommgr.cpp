#include "shell/mavs/MavRoommgr.h"

#include "app/component_factory/Kcomponent.h"
#include "app/place_navigation/model/KplaceCorvella.h"
#include "app/room_interface/Unanswered.h"
#include "app/room_interface/messages/SreqRoom.h"
#include "app/shell_communication/Linkshell.h"
#include "core/debugging/Output.h"
#include "core/helpers/Delayer.h"
#include "display/modal/Kmodal.h"
#include "server/gameserver/connection/GameServer.h"
#include "server/server_objects/friend_interface/CacheFriends.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "server/server_objects/player_interface/ServerpushPlayer.h"
#include "services/loading/Qloader.h"

namespace shell {

MavRoommgr::MavRoommgr(Autocleaner* owner, const DefPlace* defPlaceCurrent, const DefGame* defGame,
                       Gameconfig* gameconfig, int32_t useridOwner)
    : Mav(owner) {
  PlaceController::init(this);
  make<NoticeOfSilence>(this);
  PlaceController* controller = PlaceController::instance();
  controller->goToIntialPlace(defPlaceCurrent, defGame, gameconfig, useridOwner);
  subscribe(controller, controller->prop_roomCurrent, {this, &MavRoommgr::onRoom}, true);
  subscribeServerpush<ServerpushBootFlag>({this, &MavRoommgr::onBootFlag});
}

void MavRoommgr::onDispose() {
  Mav::onDispose();
  cancelTimeout();
  cancelLoad();
}

void MavRoommgr::onRoom() {
  cancelTimeout();
  fRoomShown_(false);
  if (roomCurrent()) unsubscribeBroadcast(roomCurrent());
  if (Ref<MavRoom> mavRoomOld = mavRoom()) {
    if (mavRoomOld->playerRoomOwner()) unsubscribeBroadcast(mavRoomOld->playerRoomOwner());
    mavRoom_(nullptr);
    mavRoomOld->dispose();
  }
  cancelLoad();
  roomCurrent_(PlaceController::instance()->roomCurrent());
  if (!roomCurrent()) return;
  armTimeout(false);
  subscribe(roomCurrent(), roomCurrent()->prop_fConnected, {this, &MavRoommgr::onConnected}, true);
}

void MavRoommgr::onConnected() {
  const Room* room = roomCurrent();
  FString stTitle = room->defGame ? room->defGame->nameDisplay() : room->defPlace->nameUI();
  stRoom_(room->fConnected() ? stTitle : LS("qy.room.connecting", stTitle));
  if (!room->fConnected()) return;

  Assert::check(!mavRoom(), "mavRoom should have been disposed of already");
  cancelLoad();
  disposeAndClear(m_componentPlace);
  const Kcomponent* kcomponent = room->defPlace->kcomponent;
  Assert::check(kcomponent, "No component specified for the place: ", room->defPlace->stName);
  if (kcomponent) m_load = kcomponent->load({this, &MavRoommgr::onComponent});
}

void MavRoommgr::onComponent(Component* component) {
  m_load = nullptr;
  m_componentPlace = component->as<ComponentPlace>();
  mavRoom_(m_componentPlace->buildMav(this, roomCurrent()));
  if (mavRoom()->fHasRoomOwner())
    subscribe(mavRoom(), mavRoom()->prop_playerRoomOwner, {this, &MavRoommgr::onRoomOwner}, true);
}

void MavRoommgr::cancelLoad() {
  cancelAndClear(m_load);
}

void MavRoommgr::onRoomOwner() {
  if (Player* player = mavRoom()->playerRoomOwner()) {
    subscribe(player, player->prop_fBlockingMe, {this, &MavRoommgr::onBlockingMe}, true);
  }
}

void MavRoommgr::onBlockingMe() {
  if (mavRoom()->playerRoomOwner()->fBlockingMe()) sendAway();
}

void MavRoommgr::onBootFlag(const ServerpushBootFlag& serverpush) {
  if (!serverpush.fRequestAccepted || serverpush.useridFlagged != Pcache::useridMe()) return;
  if (!Pcache::playerMe()->fCanBeBootedFromRoom()) return;
  const Room* room = roomCurrent();
  bool fByHost = room && room->defPlace == KplaceCorvella::Condo && room->useridOwner == serverpush.useridFlagging;
  if (!serverpush.fBootNow && !fByHost) return;
  CacheFriends::instance()->notifyLeaveGroup();
  sendAway();
}

void MavRoommgr::sendAway() {
  PlaceController::instance()->dontAskToLeave();
  BrannockLinkShell::instance().command_gotoLobby();
}

void MavRoommgr::notifyViewCreated() {
  cancelTimeout();
  fRoomShown_(true);
  if (std::exchange(m_fFirstRoomLoad, false) && roomCurrent()->defPlace != KplaceCorvella::Casino) {
    SreqClientFullyLoaded().send();
  }
}

void MavRoommgr::command_tryAgain() {
  const Room& room = *roomCurrent();
  PlaceController::switchPlace(room.defPlace, room.defGame, room.gameconfig, room.useridOwner);
}

void MavRoommgr::armTimeout(bool fFinal) {
  m_delayerTimeout = Delayer::call(fFinal ? 1000 : 10000, {this, &MavRoommgr::onTimeout, fFinal});
}

// Checks twice before it reports a time-out, since between two steps of a load nothing may be under way for a moment.
// While a dialog is open it waits, too: that may be what keeps the room from loading, and may lead the player
// elsewhere.
void MavRoommgr::onTimeout(bool fFinal) {
  if (GameServer::instance().fPendingIncomingServerReply() || Qloader::fAnyLoadingInProgress() || Kmodal::fAnyContent())
    return armTimeout(false);
  if (!fFinal) return armTimeout(true);
  fLoadingTimeout_(true);
}

void MavRoommgr::cancelTimeout() {
  cancelAndClear(m_delayerTimeout);
  fLoadingTimeout_(false);
}

}  // namespace shell
