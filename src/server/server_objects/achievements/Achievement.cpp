/*
 * Creates achievements from messages, with one shared object for each id, so that all holders see
 * the same state. The constructor reads what never changes; completion and the link to the locking
 * achievement are set afterwards by the code that loads the list.
 */
#include "server/server_objects/achievements/Achievement.h"

#include "server/gameserver/messages/MessageBody.h"
#include "server/gameserver/messages/Tag.h"
#include "server/server_objects/Live.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace server {

Achievement::Achievement(const MessageBody& msgbody)
    : achievementid(msgbody.getInteger(Tag::kDBID)),
      gameid(msgbody.getInteger(Tag::kDBGameID)),
      name(msgbody.getString(Tag::kDBTitle)),
      stSummary(msgbody.getString(Tag::kDBSummary)),
      coinReward(msgbody.getLong(Tag::kDBLongCoins).toNumber()),
      m_achievementidLockedBy(msgbody.getInteger(Tag::kDBUnlocks)) {}

Ref<Achievement> Achievement::fromMessage(const MessageBody& msgbody) {
  // The message is used for construction only if no object with this id is alive. An existing one
  // isn't updated, so the check below demands that its constant fields agree with the message.
  Ref<Achievement> achievement = Live<int32_t, Achievement>::findOrMake(msgbody.getInteger(Tag::kDBID), msgbody);
  Assert::check(achievement->gameid == msgbody.getInteger(Tag::kDBGameID) &&
                    achievement->name.stkey() == msgbody.getString(Tag::kDBTitle) &&
                    achievement->stSummary.stkey() == msgbody.getString(Tag::kDBSummary) &&
                    achievement->coinReward == msgbody.getLong(Tag::kDBLongCoins).toNumber() &&
                    achievement->m_achievementidLockedBy == msgbody.getInteger(Tag::kDBUnlocks),
                "Property mismatch in achievement ", achievement->achievementid);
  return achievement;
}

bool Achievement::fSelectedTitle() const {
  // Titles are compared by name, not by id.
  return fCompleted() && Pcache::playerMe()->stTitle().equals(name);
}

}  // namespace server
