#pragma once

#include <string>

#include "core/broadcasting/Mvector.h"
#include "core/data_structures/Date.h"
#include "core/data_structures/Long.h"

namespace server {

class MessageBody;

enum class Kparty : int32_t { Unknown = -1, GeneralEvent = 1, Wedding = 4, Charm = 5, MatchUp = 6, Admin = 7 };

// An event that a player has scheduled in a venue or a suite. It never changes.
class Party : public virtual Object {
 public:
  // A party that somebody still holds is that very record again, as it was first read.
  static Ref<Party> parseFromMessage(const MessageBody& msgbody);
  explicit Party(const MessageBody& msgbody);

  bool fCurrentlyRunning() const;
  // Its guests pay with items.
  bool fCharmParty() const { return itemidEntranceFee > 0 && countEntranceFee > 0; }
  int32_t gemEntranceFeeTotal() const { return int32_t(int64_t(countEntranceFee) * gemEntranceFeeItem); }

  const Long partyid;
  const Kparty kparty;
  const int32_t useridHost;
  const std::string nameHost;
  const int32_t placeid, useridPlaceOwner;
  const std::string stTitle, stDescription;
  const Date dateStart, dateEnd;
  const int32_t itemidEntranceFee, countEntranceFee, gemEntranceFeeItem;
};

using MvectorParty = MvectorOf<Party>;
using MvectorParty_RO = MvectorOf_RO<Party>;

}  // namespace server
