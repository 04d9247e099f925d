/*
 * Turns messages into scratch cards and holds the signed-in player's list of them. Cards are
 * looked up by row id, so that a card that is still alive is reused when it comes in another
 * message.
 */
#include "server/server_objects/scratch_cards/Scratchcard.h"

#include "server/gameserver/messages/MessageBody.h"
#include "server/gameserver/messages/Tag.h"
#include "server/server_objects/Live.h"

namespace server {

MvectorScratchcard* Scratchcard::rgscratchardMeWriteable() {
  // The list object is const and stays the same; only its contents change.
  struct Mine : Cache<Mine> {
    const Ref<MvectorScratchcard> rgscratchcard = make<MvectorScratchcard>(true);
  };
  return Mine::instance()->rgscratchcard;
}

Scratchcard::Scratchcard(const MessageBody& msgbody)
    : id(msgbody.getLong(Tag::kDBRowID)),
      userid(msgbody.getInteger(Tag::kDBUserId)),
      namePlayer(msgbody.getString(Tag::kDBName)),
      urlPlayer(msgbody.getString(Tag::kDBThumbnailURL)) {}

Ref<Scratchcard> Scratchcard::fromMessage(const MessageBody& msgbody) {
  Ref<Scratchcard> card = Live<Long, Scratchcard>::findOrMake(msgbody.getLong(Tag::kDBRowID), msgbody);
  // A reused card can't take over new values, because its fields are const. The checks make sure
  // that the message agrees with it; for a new card they hold anyway.
  Assert::check(card->userid == msgbody.getInteger(Tag::kDBUserId), "Userid mismatch");
  Assert::check(card->namePlayer == msgbody.getString(Tag::kDBName), "Player mismatch");
  Assert::check(card->urlPlayer == msgbody.getString(Tag::kDBThumbnailURL), "Url mismatch");
  return card;
}

}  // namespace server
