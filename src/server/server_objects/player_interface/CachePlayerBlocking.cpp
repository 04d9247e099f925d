/*
 * Keeps two sets of user ids, one for each direction of blocking, and carries out a player's
 * commands to block, report or disconnect another. The sets are filled by a request at the start,
 * and then follow messages pushed by the server and the player's own commands. Each of these ways
 * ends in `change`, which also brings the relation cache and the player's record up to date.
 */
#include "server/server_objects/player_interface/CachePlayerBlocking.h"

#include "core/debugging/Output.h"
#include "core/helpers/Delayer.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/gameserver/server_requests/Sreq.h"
#include "server/server_objects/friend_interface/CacheRelation.h"
#include "server/server_objects/player_interface/Kreportuser.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "server/server_objects/player_interface/PlayerImp.h"
#include "server/server_objects/player_interface/ServerpushPlayer.h"
#include "server/server_objects/readChildren.h"

namespace server {

struct SreqGetBlocks : SreqInfo<MsgTag::kTagMessageGetBlocks, Sretval> {};

struct SreqBlockRequest : SreqInfo<MsgTag::kTagMessageBlockRequest> {
  SreqBlockRequest(int32_t userid, bool fBlock) {
    msg.addInteger(Tag::kTagUser, userid);
    msg.addBoolean(Tag::kTagStatus, fBlock);
  }
};

struct SreqForceDisconnect : SreqInfo<MsgTag::kTagMessageForceDisconnect> {
  explicit SreqForceDisconnect(int32_t userid) {
    msg.addInteger(Tag::kTagUser, userid);
    msg.addBoolean(Tag::kDBAction, true);
  }
};

struct SreqSendEmail : SreqInfo<MsgTag::kTagMessageSendEmail, Sretval> {
  SreqSendEmail(int32_t userid, const Kreportuser* kreportuser, std::string_view stText) {
    msg.addInteger(Tag::kTagType, 1);
    msg.addInteger(Tag::kTagUser, userid);
    msg.addInteger(Tag::kTagCategory, kreportuser->value());
    msg.addString(Tag::kTagText, stText);
  }
};

void CachePlayerBlocking::init() {
  askForBlocks();
  subscribeServerpush<ServerpushBlocked>({this, &CachePlayerBlocking::onBlocked});
}

void CachePlayerBlocking::askForBlocks() {
  SreqGetBlocks().send(this, {this, &CachePlayerBlocking::onBlocks}, {this, &CachePlayerBlocking::askAgain});
}

// Nobody else would notice that somebody whom the player has blocked isn't.
void CachePlayerBlocking::askAgain() {
  constexpr int32_t kDtickBetween = 5000;
  // Lost and refused answers both lead here, so the question is repeated until the lists arrive.
  after(this, kDtickBetween, {this, &CachePlayerBlocking::askForBlocks});
}

void CachePlayerBlocking::onBlocks(const Sretval& sretval) {
  if (fRefused(sretval.msgbody)) return askAgain();
  // `kTagBlocking` lists those whom the player blocks, and `kTagBlocked` those who block him. The
  // user id has a different tag in each. Entries are only added, so an id that came in by a push
  // before this answer stays.
  for (const MessageBody& child : sretval.msgbody.getChildByTag(Tag::kTagBlocking).getChildren()) {
    change(m_rguseridBlockedByMe, child.getInteger(Tag::kDBBlockedID), true);
  }
  for (const MessageBody& child : sretval.msgbody.getChildByTag(Tag::kTagBlocked).getChildren()) {
    change(m_rguseridBlockingMe, child.getInteger(Tag::kDBUserId), true);
  }
}

void CachePlayerBlocking::onBlocked(const ServerpushBlocked& serverpush) {
  change(m_rguseridBlockingMe, serverpush.userid, serverpush.fBlocked);
}

void CachePlayerBlocking::setBlocking(int32_t userid, bool fBlock, bool fSendToServer) {
  // If the state is already the wanted one, neither a request nor an update is needed.
  if (fBlock == fBlockedByMe(userid)) return;
  if (fSendToServer) SreqBlockRequest(userid, fBlock).send();
  // The set changes at once, without waiting for an answer to the request.
  change(m_rguseridBlockedByMe, userid, fBlock);
}

void CachePlayerBlocking::change(std::set<int32_t>& rguserid, int32_t userid, bool fListed) {
  if (fListed) {
    rguserid.insert(userid);
  } else {
    rguserid.erase(userid);
  }
  CacheRelation::instance()->forget(userid);  // a block also ends requests for friendship
  // Without a record for this id only the set changes, and `fBlockedByMe` and `fBlockingMe` still
  // answer correctly.
  if (Ref<PlayerImp> player = PlayerImp::getPlayerImp(userid)) player->updateBlockingFields();
}

void Player::block() {
  CachePlayerBlocking::instance()->setBlocking(userid(), true);
}

void Player::unblock() {
  CachePlayerBlocking::instance()->setBlocking(userid(), false);
}

void Player::forceDisconnect() {
  // Without this right nothing is sent and only an error is logged.
  if (!Pcache::playerMe()->fCanForceDisconnect()) {
    return Output::error(this, "Must be a moderator or administrator to force another player to disconnect.");
  }
  SreqForceDisconnect(userid()).send();
}

// The server also blocks the reported player, so the answer is handled even if the dialog has closed.
void Player::sendReport(Autocleaner* autocleaner, const Kreportuser* kreportuser,
                        std::string_view stAdditionalInformation, const Callback<void(Kserror)>& functionComplete) {
  using Reply = CancellableCallback<Kserror>;
  auto reply = make<Reply>(autocleaner, functionComplete);
  // The user id is passed along as a value, so the answer can be handled without the `Player`
  // object.
  auto onAnswer = [](Reply* reply, int32_t userid, const Sretval& sretval) {
    Kserror kserror = sretval.msgbody.getKserror();
    // The last argument is false because the server has set the block itself; only the local state
    // has to follow.
    if (fSuccess(kserror)) CachePlayerBlocking::instance()->setBlocking(userid, true, false);
    reply->doCallback(kserror);
  };
  // If no answer comes, the caller gets `Unknown` and no block is recorded here.
  SreqSendEmail(userid(), kreportuser, stAdditionalInformation)
      .send(nullptr, {reply.get(), onAnswer, userid()}, {reply.get(), &Reply::doCallback, Kserror::Unknown});
}

}  // namespace server
