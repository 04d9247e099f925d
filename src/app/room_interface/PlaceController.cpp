#include "app/room_interface/PlaceController.h"

#include <algorithm>

#include "app/place_navigation/model/KplaceCorvella.h"
#include "app/place_navigation/model/Refusal.h"
#include "app/room_interface/Round.h"
#include "core/debugging/Output.h"
#include "display/dialogs/StyleDialog.h"
#include "display/message_boxes/Messagebox.h"
#include "display/modal/Kmodal.h"
#include "server/chat/Chatman.h"
#include "server/gameserver/connection/GameServer.h"
#include "server/gameserver/server_requests/SreqChangeRoom.h"
#include "server/server_objects/currency/SreqCoinAccounts.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "server/server_objects/slot_tournaments/TourneyMan.h"
#include "services/error_dialogs/HelperErrorMessage.h"
#include "services/error_dialogs/HelperSystemDialog.h"

namespace app {

namespace placeController_cpp {

constexpr int32_t kDtickPatience = 30'000, kDtickAgreed = 20'000;

Weak<PlaceController> instance;

// Books what a left game has brought as any other result, so that the charms pay for it, too.
void onRefund(const SretvalCoinAccounts& sretval) {
  if (sretval.kserror != Kserror::Success) return;
  auto round = make<Round>(nullptr, "Coin Refund");
  round->owe({std::max(sretval.dcoinTransfer, 0.)});
  round->settle(1000);
}

// A game that the player has left may be over only when he is somewhere else.
void onCoinsArrived(const ServerpushCoinAccounts& serverpush) {
  if (serverpush.ktype == SreqCoinAccounts::KtypeIncompleteGameRefund) PlaceController::doCoinRefund();
}

}  // namespace placeController_cpp

void PlaceController::init(Autocleaner* owner) {
  Assert::check(!fInit(), "Init should only be called once.");
  if (!fInit()) {
    placeController_cpp::instance = make<PlaceController>(owner);
    instance()->subscribeServerpush<ServerpushCoinAccounts>(&placeController_cpp::onCoinsArrived);
  }
  TourneyMan::functionTourneyPlaying = []() -> Tourney* {
    Room* room = fInit() ? instance()->roomCurrent().get() : nullptr;
    auto* gameconfig = room ? room->gameconfigAs<GameconfigSlots>() : nullptr;
    return gameconfig ? gameconfig->tourney.get() : nullptr;
  };
}

bool PlaceController::fInit() {
  return placeController_cpp::instance && !placeController_cpp::instance->fDisposed();
}

PlaceController* PlaceController::instance() {
  if (!fInit()) throw Error("init should be called first");
  return placeController_cpp::instance;
}

void PlaceController::onDispose() {
  SubscriberAndBroadcastBase::onDispose();
  endWait();
  m_switchWaiting.reset();
  m_roomBack = nullptr;
  m_functionConnected = nullptr;
}

void PlaceController::goToIntialPlace(const DefPlace* defPlace, const DefGame* defGame, Gameconfig* gameconfig,
                                      int32_t useridOwner) {
  if (defPlace->url != GameServer::instance().urlPlaceInitial())
    return switchPlace(defPlace, defGame, gameconfig, useridOwner);
  Assert::check(!defGame && !gameconfig && !useridOwner, "Invalid parameters");
  roomCurrent_(make<Room>(this, defPlace));
  completeConnection(true, false);
}

void PlaceController::switchPlace(const DefPlace* defPlace, const DefGame* defGame, Gameconfig* gameconfig,
                                  int32_t useridOwner, const std::optional<Serverdesc>& serverdesc, int32_t useridGoto,
                                  int32_t useridGroupWith, const Callback<void()>& functionConnected) {
  Assert::check(defGame || !defPlace->fGamePlace, "Must specify a game for this place: ", defPlace->stName);
  Assert::check(defGame || !gameconfig, "It does not make sense to specify a gameconfig and not a game definition.");
  if (defGame) {
    Assert::check(defGame->defPlace == defPlace,
                  "Game wants place: ", defGame->defPlace ? defGame->defPlace->stName : "",
                  " but we are trying to go to: ", defPlace->stName);
    Assert::check(gameconfig || !defGame->fMustSelectOption(), "This game requires you to specify a gameopt object");
  }
  // A deep link may name the suite without saying whose. It is the player's own then.
  if (defPlace == KplaceCorvella::Condo && !useridOwner) useridOwner = Pcache::useridMe();

  Switch to{defPlace, defGame, gameconfig, useridOwner, serverdesc, useridGoto, useridGroupWith, functionConnected};
  instance()->askToLeave({instance(), &PlaceController::go, to});
}

void PlaceController::askToLeave(const Callback<void()>& functionYes) {
  FString stQuestion = roomCurrent() && !m_timerAgreed.fPending() ? roomCurrent()->functionAtStake() : FString();
  if (!stQuestion) return functionYes();
  auto agree = [](PlaceController* self, const KeptCallback<void()>& functionYes) {
    self->m_timerAgreed.start(placeController_cpp::kDtickAgreed, [] {});
    functionYes.callback()();
  };
  make<MessageboxYesNo>(roomCurrent(), KstyleDialog::Standard, LS("qy.room.leave.title"), stQuestion,
                        Messagebox::Told{this, agree, KeptCallback<void()>(functionYes)})
      ->showModal(Kmodal::Shell);
}

void PlaceController::go(const Switch& to) {
  m_switchWaiting = to;
  // While the player moves to another server, no room can be requested. The switch waits until he has arrived.
  if (!m_fSwitchingServer) drain();
}

void PlaceController::drain() {
  if (m_draining) m_draining->cancel();
  m_draining = GameServer::instance().emptyQueueForRoomSwitch(this, {this, &PlaceController::enter});
}

void PlaceController::enter() {
  m_draining = nullptr;
  m_timerAgreed.cancel();
  Switch to = *std::exchange(m_switchWaiting, std::nullopt);
  Ref<Room> roomOld = roomCurrent();
  bool fOnlyGame = roomOld && roomOld->fConnected() && roomOld->defPlace == to.defPlace &&
                   to.defPlace->fSupportsGameSwitching && (!to.useridOwner || to.useridOwner == roomOld->useridOwner) &&
                   !to.useridGoto && !to.useridGroupWith;
  if (!fOnlyGame) m_defPlacePrevious = defPlaceCurrent();
  bool fVenue = roomOld && roomOld->fConnected() && !roomOld->defPlace->fGamePlace;
  m_roomBack = fVenue ? roomOld : nullptr;
  m_fGoingBack = to.fBack;
  m_functionConnected = std::move(to.functionConnected);
  roomCurrent_(make<Room>(this, to.defPlace, to.defGame, to.gameconfig, to.useridOwner));
  if (roomOld) roomOld->dispose();

  if (fOnlyGame) {
    GameServer::instance().stopEatingMessages();
    leftOldRoom.fire();
    return completeConnection(false, false);
  }
  if (Chatman::instance()) Chatman::instance()->clearRoomChat();
  Roomrequest roomrequest{std::string(to.defPlace->url), to.useridOwner, to.useridGoto, to.useridGroupWith};
  if (to.defGame) roomrequest.msgbodyDetails = to.defPlace->createRoomrequestDetails(to.defGame, to.gameconfig);
  if (to.serverdesc && to.serverdesc->serverid != Pcache::playerMe()->serverid())
    return switchServer(*to.serverdesc, roomrequest);
  awaitAnswer();
  SreqChangeRoom(roomrequest)
      .send(roomCurrent(), {this, &PlaceController::onChangeRoom, roomrequest},
            {this, &PlaceController::onRefused, Kserror::Unknown});
}

void PlaceController::onChangeRoom(const Roomrequest& roomrequest, const SretvalChangeRoom& sretval) {
  if (sretval.kserror == Kserror::Success) arrive();
  if (m_switchWaiting) return;  // the player has chosen another place meanwhile
  if (sretval.kserror == Kserror::Success) return completeConnection(true, true);
  if (sretval.kserror == Kserror::WrongServer) return switchServer(sretval.serverdesc, roomrequest);
  onRefused(sretval.kserror);
}

// What was said in the old room while the player was on his way isn't heard in the new one.
void PlaceController::arrive() {
  leftOldRoom.fire();
  if (Chatman::instance()) Chatman::instance()->clearRoomChat();
}

void PlaceController::switchServer(const Serverdesc& serverdesc, const Roomrequest& roomrequest) {
  endWait();  // the move has a time limit of its own
  m_fSwitchingServer = true;
  GameServer::instance().switchServer(serverdesc, roomrequest, {this, &PlaceController::onServerSwitched});
}

void PlaceController::onServerSwitched() {
  m_fSwitchingServer = false;
  if (fDisposed()) return;
  arrive();
  m_switchWaiting ? drain() : completeConnection(true, true);
}

void PlaceController::completeConnection(bool fSendPosition, bool fRefund) {
  awaitAnswer();
  roomCurrent()->completeConnection(fSendPosition, {this, &PlaceController::onCompleted, fRefund});
}

void PlaceController::onCompleted(bool fRefund, bool fSuccess) {
  if (!fSuccess) return onRefused(Kserror::Unknown);
  endWait();
  if (fRefund) doCoinRefund();
  m_functionConnected.callOnce();
}

void PlaceController::awaitAnswer() {
  endWait();
  m_timeout = Delayer::call(placeController_cpp::kDtickPatience, {this, &PlaceController::onRefused, Kserror::Unknown});
}

void PlaceController::endWait() {
  cancelAndClear(m_timeout);
}

void PlaceController::onRefused(Kserror kserror) {
  endWait();
  if (m_switchWaiting || GameServer::instance().fToldOfEnd()) return;
  const Room& room = *roomCurrent();
  Output::warn(this, "Unexpected error: ", int32_t(kserror), " on the way to ", room.defPlace->url);
  // Who comes too late has only missed a friend there.
  if (room.defPlace == KplaceCorvella::defPlaceLobby() && kserror != Kserror::TooLate) {
    HelperSystemDialog::createAndShowError(
        text(LS("qy.room.refused.lobby").toString(), " ", HelperErrorMessage::genReloadMessage()), {},
        {this, [](PlaceController*) { switchPlace(KplaceCorvella::defPlaceLobby()); }});
    return;
  }
  FString stWhere = room.defGame                             ? room.defGame->nameDisplay()
                    : room.defPlace == KplaceCorvella::Condo ? LS("qy.room.that_suite")
                                                             : room.defPlace->nameUI();
  if (!m_fGoingBack) {
    HelperSystemDialog::createAndShowError(LS(stkeyRefusal(kserror), stWhere).toString(),
                                           LS("qy.room.refused.title").toString(), [] {});
  }
  Ref<Room> back = kserror == Kserror::Unknown ? nullptr : m_roomBack;
  back ? go({.defPlace = back->defPlace, .useridOwner = back->useridOwner, .fBack = true})
       : switchPlace(KplaceCorvella::defPlaceLobby());
}

void PlaceController::doCoinRefund() {
  SreqCoinAccounts(SreqCoinAccounts::KtypeIncompleteGameRefund)
      .send(nullptr, &placeController_cpp::onRefund, Sreq::kIgnoreNoAnswer);
}

FString PlaceController::buildVisitSuiteError(PlayerFull* player, bool fFriend) {
  const Kaccess* kaccess = player->kaccessCondo();
  bool fPrivate = kaccess == Kaccess::None || (kaccess == Kaccess::Friends && !fFriend);
  return fPrivate && player->userid() != Pcache::useridMe() ? LS("qy.suite.private") : FString();
}

}  // namespace app
