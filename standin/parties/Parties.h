#pragma once

#include <optional>

#include "server/server_objects/parties/Kparty.h"
#include "server/server_objects/parties/PartyPlan.h"
#include "standin/Room.h"

namespace standin {

struct ItemRow;

// A party on the schedule.
struct Gathering {
  int64_t id = 0;
  int32_t dbvalueKparty = 0, useridHost = 0, placeid = 0;
  std::string stTitle, stDescription;
  Date dateStart, dateEnd;
  int32_t itemidFee = 0, countFee = 0;
  // Otherwise it is for the host's friends.
  bool fEveryone = true;
  bool fMembersOnly = false;
  int32_t levelMin = 0, levelMax = PartyPlan::levelNoLimit, dbvalueGender = 0;
  STORED(id, dbvalueKparty, useridHost, placeid, stTitle, stDescription, dateStart, dateEnd, itemidFee, countFee,
         fEveryone, fMembersOnly, levelMin, levelMax, dbvalueGender)

  bool fRunning(const World& world) const;
  bool fInvited(Player& player) const;
  // The box of food that guests pay for; none at a free party.
  const ItemRow* rowFee() const;
  int32_t gemFee() const;
};

// Those that persons have scheduled, and the ids of all that were deleted or have handed out their charms.
struct Schedule {
  std::vector<Gathering> parties;
  std::set<int64_t> idsDeleted, idsHandedOut;
  int64_t idLast = 0;
  // From when the residents take their turns.
  Date dateFirst;
  STORED(parties, idsDeleted, idsHandedOut, idLast, dateFirst)
};

// All that haven't ended, the residents' among them; the earliest first.
std::vector<Gathering> scheduledParties(World& world);
// The earliest in that room that hasn't ended, whether or not it has begun.
std::optional<Gathering> nextPartyIn(const Room& room);
// A party is running in the owner's suite, to which the player is invited.
bool fInvitedToSuite(Player& player, Player& owner);

// The worth of a player's passes in gems, and the use of some of it.
int32_t gemPasses(Player& player);
void usePasses(Player& player, int32_t gems);

// With its host.
inline Hook<Player&> onPartyScheduled, onPartyDeleted;

}  // namespace standin
