#pragma once

#include <optional>
#include <string>

#include "core/broadcasting/Mvector.h"
#include "core/data_structures/Date.h"
#include "core/data_structures/Long.h"
#include "server/server_objects/parties/Kparty.h"

namespace server {

class Kgender;
class MessageBody;

// An event that a player has scheduled in a venue or a suite. It never changes.
class Party : public virtual Object {
 public:
  // Reads a party. If an object with its id is still held, that is returned unchanged.
  static Ref<Party> parseFromMessage(const MessageBody& msgbody);
  explicit Party(const MessageBody& msgbody);

  bool fCurrentlyRunning() const;
  // The milliseconds until the party begins or ends, or at most a minute. None if it is over.
  std::optional<int32_t> dtickToChange() const;
  // Whether the guests pay with items.
  bool fCharmParty() const { return itemidEntranceFee > 0 && countEntranceFee > 0; }
  int32_t gemEntranceFeeTotal() const { return int32_t(int64_t(countEntranceFee) * gemEntranceFeeItem); }

  const Long partyid;
  const Kparty* const kparty;
  const int32_t useridHost;
  const std::string nameHost, urlThumbnail;
  const int32_t useridCrew;
  const int32_t placeid, useridPlaceOwner, serverid;
  const std::string stTitle, stDescription;
  const bool fInviteFriends, fInviteEveryone, fInviteResidentsOnly;
  const int32_t levelMin, levelMax;
  const Kpartyset* const kpartyset;
  const Kgender* const kgender;
  const Date dateStart, dateEnd;
  const int32_t itemidEntranceFee, countEntranceFee, gemEntranceFeeItem;
  const std::string urlEntranceFee;
  const FString nameEntranceFee;
};

using MvectorParty = MvectorOf<Party>;
using MvectorParty_RO = MvectorOf_RO<Party>;

}  // namespace server
