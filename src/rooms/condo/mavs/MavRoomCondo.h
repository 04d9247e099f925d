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

// A charm party that the player is at. The player's fee is set aside for as long as this object lives, and the server
// is asked to hand out the gifts whenever the room is full enough.
class MavCharmParty : public Mav {
 public:
  MavCharmParty(MavRoomCondo* mavRoom, Long partyid, int32_t cplayerForCharmParty, int32_t gemCommitment);

  const Long partyid;
  const int32_t cplayerForCharmParty;
  PROPERTY(int32_t, cplayerInRoom)
  PROPERTY(bool, fFriendInvitationSent)
  PROPERTY(bool, fCharmHandoutSuccessful)

  // Invites the player's friends. Further calls do nothing.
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
// decides who comes in. When the owner changes the floor or the theme, everybody enters the suite again.
class MavRoomCondo : public MavRoomSocialClub {
 public:
  MavRoomCondo(Autocleaner* owner, Room* room);

  // The charm party, or null unless the player takes part in one.
  PROPERTY(Ref<MavCharmParty>, mavCharmParty)

 private:
  void onDispose() override;
  void onRunningParty(Party* party);
  void onHosted(Party* party, const SretvalHostParty& sretval);
  void checkBouncer();
  void checkBouncerLater();
  void onBouncer(const SretvalPartyBouncer& sretval);
  void onPartyStarting(const ServerpushPartyStarting& serverpush);
  void onPartyGift(const ServerpushPartyGiftReceived& serverpush);
  void endCharmParty();
  void onEcho(const ServerpushEcho& serverpush);
  void enterAnew();
};

}  // namespace rooms
