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
  // True if everyone may come, and false if only friends of the host may.
  bool fEveryone = true;
  bool fMembersOnly = false;
  int32_t levelMin = 0, levelMax = PartyPlan::levelNoLimit, dbvalueGender = 0;
  STORED(id, dbvalueKparty, useridHost, placeid, stTitle, stDescription, dateStart, dateEnd, itemidFee, countFee,
         fEveryone, fMembersOnly, levelMin, levelMax, dbvalueGender)

  bool fRunning(const World& world) const;
  // Whether its limits let a player in: those of membership, level and sex.
  bool fSuits(Player& player) const;
  bool fInvited(Player& player) const;
  // The box of food that guests pay as a fee; none at a free party.
  const ItemRow* rowFee() const;
  int32_t gemFee() const;
};

// All parties that persons have scheduled, and the ids of those that were deleted or have handed out their charms.
struct Schedule {
  std::vector<Gathering> parties;
  std::set<int64_t> idsDeleted, idsHandedOut;
  int64_t idLast = 0;
  // When the residents' parties begin, which they hold in turn.
  Date dateFirst;
  STORED_AS("schedule", parties, idsDeleted, idsHandedOut, idLast, dateFirst)
};

// All parties that haven't ended, including those of the residents, the earliest first.
std::vector<Gathering> scheduledParties(World& world);
// The next party in a room, or the one that is going on there. In a club, a person's goes before a resident's.
std::optional<Gathering> nextPartyIn(const Room& room);
// True if there is a party in the owner's suite now, to which the player is invited.
bool fInvitedToSuite(Player& player, Player& owner);

// The value of a player's party passes in gems, and a payment with them.
int32_t gemPasses(Player& player);
void usePasses(Player& player, int32_t gems);

// Fired with the party's host.
inline Hook<Player&> onPartyDeleted;

}  // namespace standin
