#pragma once

#include "core/data_structures/Long.h"
#include "rooms/social_rooms/mavs/MavRoomSocial.h"

namespace server {
class Party;
struct ServerpushPartyGiftReceived;
struct SretvalPartyBouncer;
}  // namespace server

namespace rooms {

struct ServerpushEcho;

class MavRoomCondo;
struct ServerpushPartyStarting;
struct SretvalHostParty;

// A charm party that the player is at. His fee is set aside for as long as it lives, and the server is asked to hand
// out the gifts whenever the room is full enough.
class MavCharmParty : public Mav {
 public:
  MavCharmParty(MavRoomCondo* mavRoom, Long partyid, int32_t cplayerForCharmParty, int32_t gemCommitment);

  const Long partyid;
  const int32_t cplayerForCharmParty;
  PROPERTY(int32_t, cplayerInRoom)
  PROPERTY(bool, fFriendInvitationSent)
  PROPERTY(bool, fCharmHandoutSuccessful)

  // Once.
  COMMAND(command_inviteFriends)
  void deductGemsFromPlayer();

 private:
  void onDispose() override;
  void releaseCommitment();
  void onPlayers();
  void onTriggered(const SretvalHostParty& sretval);

  MavRoomCondo* const m_mavRoom;
  int32_t m_gemCommitment;
};

// A player's suite. The radio plays the station that the player likes. If the owner is throwing a party, the bouncer
// has his say; and it is entered anew when its owner changes its floor or theme.
class MavRoomCondo : public MavRoomSocialClub {
 public:
  MavRoomCondo(Autocleaner* owner, Room* room);

  // None unless the player has a place at one.
  PROPERTY(Ref<MavCharmParty>, mavCharmParty)

 private:
  void onDispose() override;
  void onRunningParty(Party* party);
  void onHosted(Party* party, const SretvalHostParty& sretval);
  void checkBouncer();
  void onBouncer(const SretvalPartyBouncer& sretval);
  void onPartyStarting(const ServerpushPartyStarting& serverpush);
  void onPartyGift(const ServerpushPartyGiftReceived& serverpush);
  void endCharmParty();
  void onEcho(const ServerpushEcho& serverpush);
  void enterAnew();
};

}  // namespace rooms
