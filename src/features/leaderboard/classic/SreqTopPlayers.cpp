/*
 * Builds the request for a stretch of the classic ranking and turns its answer into `Topscore`
 * rows. Success is judged by whether a result child is present, so the error code is set here and
 * not read from the message.
 */
#include "features/leaderboard/classic/SreqTopPlayers.h"

#include "server/gameserver/messages/Kserror.h"
#include "server/gameserver/messages/Tag.h"
#include "server/server_objects/readChildren.h"

namespace leaderboard::classic {

Topscore::Topscore(const MessageBody& msgbody)
    : userID(msgbody.getInteger(Tag::kDBUserId)),
      name(msgbody.getString(Tag::kDBName)),
      imageURL(msgbody.getString(Tag::kDBThumbnailURL)),
      stDescription(msgbody.getString(Tag::kDBDescription)),
      fOnline(msgbody.getBoolean(Tag::kDBOnline)),
      versionImage(msgbody.getInteger(Tag::kDBImageVersion)),
      cWinnings(msgbody.getLong(Tag::kDBValue)),
      state(msgbody.getLong(Tag::kDBState)),
      stats(msgbody.getLong(Tag::kTagStats)) {}

SretvalTopPlayers::SretvalTopPlayers(const Sretval& sretval) : Sretval(sretval) {
  MessageBody result = msgbody.getChildByTag(Tag::kTagResult);
  // Without a result the defaults stay: `UnexpectedError`, no rows and a rank of 0. That 0 looks
  // like first place, so `kserror` has to be checked before the rank is used.
  if (!result) return;
  kserror = Kserror::Success;
  total = result.getInteger(Tag::kTagTotal);
  rank = result.getInteger(Tag::kTagUser);
  rgTopscores = readChildren(result, Tag::kTagPlayer, &Topscore::read);
}

SreqTopPlayers::SreqTopPlayers(const Kleaderboard_Old* kleaderboard, int32_t cStartPos, bool fDayQuery,
                               bool fFriendFilter, int32_t cQuerySize) {
  msg.addInteger(Tag::kTagSize, cQuerySize);
  msg.addBoolean(Tag::kTagSortDown, false);
  msg.addInteger(Tag::kTagStart, cStartPos);
  // For slots this is 28 for the day and 29 for the week.
  msg.addInteger(Tag::kTagSort, kleaderboard->sortCode(fDayQuery));
  // The filter child is created in either case; only a list of friends puts a condition into it.
  MessageBody filter = msg.createChild(Tag::kTagFilter);
  if (!fFriendFilter) return;
  MessageBody fields = filter.createChild(Tag::kTagFields);
  fields.addInteger(Tag::kTagName, getValue(Tag::kDBFriends));
  fields.addInteger(Tag::kTagValue, 1);
  fields.addInteger(Tag::kTagTest, 6);
}

}  // namespace leaderboard::classic
