/*
 * Reads the push that announces received gifts: who sent them, the items, and the offer that may
 * come with a jackpot winner's gift. It also defines the kinds of that offer.
 */
#include "server/server_objects/gifts/ServerpushGiftReceived.h"

#include <algorithm>

#include "server/gameserver/messages/Tag.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace server {

// These numbers are matched with kDBType in messages, so they can't be renumbered freely.
const KofferJackpot KofferJackpot::BonusJackpot_2xJackpot{1};
const KofferJackpot KofferJackpot::BonusJackpot_2xJackpot_2for1Charm{2};
const KofferJackpot KofferJackpot::BonusJackpot_2xJackpot_2for1Charm_2for1CharmForAll{3};
const KofferJackpot KofferJackpot::BonusJackpot_2xJackpot_JackpotForAll{4};

OfferJackpot OfferJackpot::mk(const MessageBody& msgbody) {
  // The values are assigned by position and must keep the order of the fields in OfferJackpot.
  return {KofferJackpot::fromValue(msgbody.getInteger(Tag::kDBType)),
          msgbody.getLong(Tag::kDBID),
          msgbody.getInteger(Tag::kDBUserId),
          msgbody.getInteger(Tag::kDBItemID),
          msgbody.getLong(Tag::kDBLongCoins),
          msgbody.getLong(Tag::kDBBet)};
}

// nameSending is formatted with useridSending, which must therefore be declared before it in the
// class.
ServerpushGiftReceived::ServerpushGiftReceived(const IServerpush& serverpush)
    : Serverpush(serverpush),
      ktype(msgbody.getInteger(Tag::kTagType)),
      useridSending(msgbody.getInteger(Tag::kDBUserId)),
      nameSending(Pcache::formatPlayerName(msgbody.getString(Tag::kDBName), useridSending,
                                           msgbody.getBoolean(Tag::kDBIsGuest), msgbody.getBoolean(Tag::kDBChoseName))),
      urlPlayerSending(msgbody.getString(Tag::kDBThumbnailURL)),
      fDailySpecial(msgbody.getInteger(Tag::kDBSpecial, 0) > 0) {
  // A limit, so that a wrong count in a message can't use up the memory.
  constexpr int32_t kCountMost = 10'000;
  // An item is entered once for each piece: a count of 3 gives three equal entries, -2 gives none,
  // and 50'000 is cut to 10'000. The limit holds for each child, not for the sum.
  for (const MessageBody& child : msgbody.getChildren(Tag::kTagItem)) {
    rggift.insert(rggift.end(), std::clamp(child.getInteger(Tag::kDBCount), 0, kCountMost),
                  {child.getInteger(Tag::kDBItemID), child.getInteger(Tag::kDBRank), child.getString(Tag::kDBItemURL)});
  }
  // If there are several offers, the last one is kept.
  for (const MessageBody& child : msgbody.getChildren(Tag::kDBJackpotTokens)) offerJackpot = OfferJackpot::mk(child);
}

}  // namespace server
