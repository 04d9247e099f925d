/*
 * Follows a charm party from the moment the player enters a suite until its gifts arrive. The room
 * looks up the owner's running party, asks the server to host it and then asks the bouncer, whose
 * answer creates a MavCharmParty and may open the entrance dialog. That object adds the fee to a
 * total on PlayerMe, and while enough people are present it asks the server to hand out the gifts.
 * The push for the gifts ends it: on success the fee is deducted first, otherwise it is only
 * released.
 */
#include "rooms/condo/mavs/MavRoomCondo.h"

#include "app/place_navigation/model/KplaceCorvella.h"
#include "app/room_interface/PlaceController.h"
#include "app/room_interface/mavs/MavPlayersInRoom.h"
#include "app/shell_communication/Linkshell.h"
#include "core/debugging/Output.h"
#include "core/helpers/Delayer.h"
#include "rooms/condo/server/SreqCondo.h"
#include "server/audio/Jukebox.h"
#include "server/server_objects/parties/CacheParty.h"
#include "server/server_objects/parties/ServerpushPartyGiftReceived.h"
#include "server/server_objects/parties/SreqParties.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace rooms {

// The charm party

MavCharmParty::MavCharmParty(MavRoomCondo* mavRoom, Long partyid, int32_t cplayerForCharmParty, int32_t gemCommitment)
    : Mav(mavRoom),
      partyid(partyid),
      cplayerForCharmParty(cplayerForCharmParty),
      m_mavRoom(mavRoom),
      m_gemCommitment(gemCommitment) {
  PlayerMe* me = Pcache::playerMe();
  // The total is a sum, so this adds to what is already set aside instead of overwriting it.
  // `releaseCommitment` later takes off the same amount.
  me->gemCharmPartyCommitment(me->gemCharmPartyCommitment() + gemCommitment);
  subscribeVector(mavRoom->mavPlayersInRoom->rgmavPlayerSocial(), {this, &MavCharmParty::onPlayers}, true);
}

// Gives back a fee that was never charged. After `deductGemsFromPlayer` the amount is 0, so this
// then changes nothing.
void MavCharmParty::onDispose() {
  Mav::onDispose();
  releaseCommitment();
}

void MavCharmParty::onPlayers() {
  cplayerInRoom_(m_mavRoom->mavPlayersInRoom->rgmavPlayerSocial()->length());
  // With a limit of 10, the ninth person only updates the count, and the tenth triggers the
  // request. It goes out again on later changes of the list as long as the limit is reached.
  if (cplayerInRoom() < cplayerForCharmParty) return;
  SreqHostParty(SreqHostParty::KactionTriggerAtPartyLimit, partyid)
      .send(this, {this, &MavCharmParty::onTriggered}, Sreq::kIgnoreNoAnswer);
}

void MavCharmParty::onTriggered(const SretvalHostParty& sretval) {
  if (fSuccess(sretval.kserror)) return fCharmHandoutSuccessful_(true);
  // TooFew and InvalidPrice pass silently. `fCharmHandoutSuccessful` stays as it is on any error.
  if (sretval.kserror != Kserror::TooFew && sretval.kserror != Kserror::InvalidPrice)
    Output::error(this, "Error: ", getCode(sretval.kserror));
}

void MavCharmParty::command_inviteFriends() {
  if (fFriendInvitationSent()) return;
  // Set before the owner is looked up, so that a second call made while the lookup is still
  // running sends no second toast.
  fFriendInvitationSent_(true);
  auto toast = [](Player* host) {
    if (host) SreqFriendToast(1, LS("totem_party.host.alert_friends.toast", host->name()).toString()).send();
  };
  Pcache::getPlayer(this, m_mavRoom->room->useridOwner, toast);
}

// With a fee of 30, a total of 50 and a balance of 200, the balance is lowered by 30 and the total
// falls to 20. A second call finds a fee of 0 and does nothing.
void MavCharmParty::deductGemsFromPlayer() {
  if (m_gemCommitment > 0) Pcache::playerMe()->adjustGemBalance(-m_gemCommitment);
  releaseCommitment();
}

void MavCharmParty::releaseCommitment() {
  PlayerMe* me = Pcache::playerMe();
  // The exchange reads the fee and sets it to 0 in one step, so it is subtracted only once,
  // however often this is called.
  me->gemCharmPartyCommitment(me->gemCharmPartyCommitment() - std::exchange(m_gemCommitment, 0));
  Assert::check(me->gemCharmPartyCommitment() >= 0, "How did this happen?");
}

// The room

MavRoomCondo::MavRoomCondo(Autocleaner* owner, Room* room)
    : MavRoomSocialClub(owner, room, Jukebox::instance()->kstationUserSelected()) {
  CacheParty::instance()->getRunningCharmParty(this, room->useridOwner, KplaceCorvella::Condo.placeid,
                                               {this, &MavRoomCondo::onRunningParty});
  subscribeServerpush<ServerpushPartyStarting>({this, &MavRoomCondo::onPartyStarting});
  subscribeServerpush<ServerpushPartyGiftReceived>({this, &MavRoomCondo::onPartyGift});
  // Only the owner's client watches this property. The others enter again when the echo
  // "enterAnew" comes from him.
  if (PlayerMe* me = Pcache::playerMe(); room->useridOwner == me->userid())
    subscribe(me, me->prop_dbvalueKpartyset, {this, &MavRoomCondo::enterAnew});
  subscribeServerpush<ServerpushEcho>({this, &MavRoomCondo::onEcho});
}

void MavRoomCondo::onDispose() {
  MavRoomSocialClub::onDispose();
  if (Linkshell::fInit()) Linkshell::instance().command_closePartyBouncer();
}

void MavRoomCondo::onEcho(const ServerpushEcho& serverpush) {
  if (serverpush.userid == room->useridOwner && serverpush.st == "enterAnew") enterAnew();
}

void MavRoomCondo::enterAnew() {
  PlaceController::switchPlace(KplaceCorvella::Condo, nullptr, nullptr, room->useridOwner);
}

void MavRoomCondo::onRunningParty(Party* party) {
  // The bouncer is asked even if no party was found, and also if the hosting request below gets no
  // answer.
  if (!party) return checkBouncer();
  SreqHostParty(SreqHostParty::KactionStartHosting, party->partyid)
      .send(this, {this, &MavRoomCondo::onHosted, party}, {this, &MavRoomCondo::checkBouncer});
}

// Decides whether the bouncer is asked at all. AlreadyHas counts as success, and an unexpected
// error is logged but doesn't stop the question. The cases that return directly leave the player
// in the suite without a charm party.
void MavRoomCondo::onHosted(Party* party, const SretvalHostParty& sretval) {
  switch (sretval.kserror) {
    case Kserror::TooSoon:
    case Kserror::TooLate:
    case Kserror::AlreadyTaken:
      return;
    case Kserror::InvalidState:
    case Kserror::WrongPlace:
      if (party->useridHost == Pcache::useridMe()) Output::error(this, "Wrong server");
      return;
    case Kserror::Success:
    case Kserror::AlreadyHas:
      return checkBouncer();
    default:
      Output::error(this, "Error from HostParty: ", getCode(sretval.kserror));
      return checkBouncer();
  }
}

void MavRoomCondo::checkBouncer() {
  // An unanswered request leads to `checkBouncerLater`, which comes back here, so the question is
  // repeated until an answer arrives.
  SreqPartyBouncer(SreqPartyBouncer::KactionWantsToEnter)
      .send(this, {this, &MavRoomCondo::onBouncer}, {this, &MavRoomCondo::checkBouncerLater});
}

// Without an answer the player would stand in a party that he can't take part in.
void MavRoomCondo::checkBouncerLater() {
  after(this, 2000, {this, &MavRoomCondo::checkBouncer});
}

void MavRoomCondo::onBouncer(const SretvalPartyBouncer& sretval) {
  if (!sretval.fEntranceFee()) return;
  const Kpartyroom* kpartyroom = sretval.kpartyroom;
  // This comes before the test for AlreadyHas, so a player who returns to the party has his fee
  // set aside again although no dialog opens. The old party is ended first, so that two fees
  // aren't held at once.
  if (kpartyroom == Kpartyroom::Main) {
    endCharmParty();
    mavCharmParty_(make<MavCharmParty>(this, sretval.partyid.value_or(Long()), sretval.cplayerForCharmParty,
                                       sretval.gemTotalPrice()));
  }
  if (sretval.kserror == Kserror::AlreadyHas) return;  // he has agreed to the fee before he went out
  if (kpartyroom == Kpartyroom::Main || kpartyroom == Kpartyroom::Overflow || kpartyroom == Kpartyroom::PartyOver)
    Linkshell::instance().openPartyBouncer(sretval);
}

void MavRoomCondo::onPartyStarting(const ServerpushPartyStarting& serverpush) {
  if (serverpush.useridPartyStarter != Pcache::useridMe()) checkBouncer();
}

void MavRoomCondo::onPartyGift(const ServerpushPartyGiftReceived& serverpush) {
  if (!mavCharmParty() || mavCharmParty()->partyid != serverpush.partyid) return;
  // Must come before `endCharmParty`, which releases the fee and would leave nothing to deduct.
  if (fSuccess(serverpush.kserror)) mavCharmParty()->deductGemsFromPlayer();
  endCharmParty();
}

void MavRoomCondo::endCharmParty() {
  replaceMav(prop_mavCharmParty, m_mavCharmParty, nullptr);
}

}  // namespace rooms
