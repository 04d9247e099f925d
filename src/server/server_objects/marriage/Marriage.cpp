/*
 * Reads marriages and proposals from messages and carries out the steps between their states:
 * accepting, rejecting and divorcing. Each step sends a `SreqMarriage` for the signed-in player,
 * and the status changes only in the handler of the answer, once the server has agreed. The
 * caller's callback is wrapped in a `reply` that is passed along to that handler or, if no answer
 * comes, called directly. Objects are shared, so a change of status is seen by everyone who holds
 * the marriage.
 */
#include "server/server_objects/marriage/Marriage.h"

#include "server/gameserver/messages/Kserror.h"
#include "server/gameserver/messages/Tag.h"
#include "server/server_objects/Live.h"
#include "server/server_objects/marriage/SreqMarriage.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace server {

const Kmarriage Kmarriage::ProposalSent{1, "Proposal Sent"};
const Kmarriage Kmarriage::ProposalReceived{2, "Proposal Received"};
const Kmarriage Kmarriage::Married{3, "Married"};
const Kmarriage Kmarriage::HasWedding{4, "Has Wedding"};
const Kmarriage Kmarriage::Divorced{5, "Divorced"};
const Kmarriage Kmarriage::ProposalRejected{6, "Proposal Rejected"};

SreqMarriage::SreqMarriage(Player* player, KactionMarriage kaction, const Kmarriage* kmarriage, int32_t coin,
                           int32_t useridOther) {
  msg.addInteger(Tag::kTagUser, player->userid());
  msg.addInteger(Tag::kTagAction, int32_t(kaction));
  // The last three fields are left out if they are null, negative or 0. An amount of 0 coins is
  // still sent, so -1 is the way to say that there is none.
  if (kmarriage) msg.addInteger(Tag::kDBType, kmarriage->dbvalue());
  if (coin >= 0) msg.addLong(Tag::kDBLongCoins, Long::fromInt(coin));
  if (useridOther) msg.addInteger(Tag::kTagFriend, useridOther);
}

std::vector<Ref<Marriage>> SretvalMarriage::rgmarriage(Player* player) const {
  std::vector<Ref<Marriage>> rgmarriage;
  for (const MessageBody& child : msgbody.getChildren(Tag::kDBUsers)) {
    rgmarriage.push_back(Marriage::readFromMessage(player, child));
  }
  return rgmarriage;
}

Marriage::Marriage(Player* playerQueryFrom, const MessageBody& msgbody)
    : playerQueryFrom(playerQueryFrom),
      userid(msgbody.getInteger(Tag::kDBUserId)),
      name(msgbody.getString(Tag::kDBName)),
      urlThumbnail(msgbody.getString(Tag::kDBThumbnailURL)),
      dateCreated(msgbody.getDate(Tag::kDBCreated)) {}

Ref<Marriage> Marriage::readFromMessage(Player* playerQueryFrom, const MessageBody& msgbody) {
  // The creation time is part of the key because the same two players can have more than one
  // entry, such as a new proposal after a divorce. The spaces keep ids apart: without them, 1 and
  // 23 would look like 12 and 3.
  std::string key = text(playerQueryFrom->userid(), " ", msgbody.getInteger(Tag::kDBUserId), " ",
                         msgbody.getLong(Tag::kDBCreated).toInt64());
  Ref<Marriage> marriage = Live<std::string, Marriage>::findOrMake(key, playerQueryFrom, msgbody);
  // Set outside the constructor, so that an object which already existed gets the new status too.
  marriage->kmarriage_(Kmarriage::fromValue(msgbody.getInteger(Tag::kDBType)));
  return marriage;
}

// Returns the first match, or null. Only `Married` counts; an entry with the status `HasWedding`
// is passed over.
Marriage* Marriage::findMarried(const MvectorMarriage_RO* rgmarriage) {
  for (Marriage* marriage : *rgmarriage) {
    if (marriage->kmarriage() == Kmarriage::Married) return marriage;
  }
  return nullptr;
}

void Marriage::acceptProposal() {
  // Only a received proposal can be accepted, so callers have to check the status first, as
  // `onAccepted` does.
  Assert::check(kmarriage() == Kmarriage::ProposalReceived, "What is going on here?");
  kmarriage_(Kmarriage::Married);
}

void Marriage::sendAcceptance(Autocleaner* autocleaner, const Callback<void(Kserror)>& functionComplete) {
  auto reply = make<CancellableCallback<Kserror>>(autocleaner, functionComplete);
  // `userid` is the other player, and -1 leaves out the coins. Without an answer the caller gets
  // `BadConnection` and the status stays as it was.
  SreqMarriage(Pcache::playerMe(), KactionMarriage::ModifyStatus, Kmarriage::Married, -1, userid)
      .send(nullptr, {this, &Marriage::onAccepted, reply},
            {reply.get(), &CancellableCallback<Kserror>::doCallback, Kserror::BadConnection});
}

void Marriage::onAccepted(CancellableCallback<Kserror>* reply, const SretvalMarriage& sretval) {
  // The status may have changed while the request was under way, for example through a newer
  // message. Without the second check, the assertion in `acceptProposal` would fail.
  if (fSuccess(sretval.kserror) && kmarriage() == Kmarriage::ProposalReceived) acceptProposal();
  reply->doCallback(sretval.kserror);
}

void Marriage::rejectProposal(Autocleaner* autocleaner, const Callback<void()>& functionComplete) {
  Assert::check(kmarriage() == Kmarriage::ProposalReceived, "cannot reject this as it is not a proposal");
  auto reply = make<CancellableCallback<>>(autocleaner, functionComplete);
  SreqMarriage(Pcache::playerMe(), KactionMarriage::RejectProposal, nullptr, -1, userid)
      .send(nullptr, {this, &Marriage::onRejected, reply}, {reply.get(), &CancellableCallback<>::doCallback});
}

void Marriage::onRejected(CancellableCallback<>* reply, const SretvalMarriage& sretval) {
  if (fSuccess(sretval.kserror)) kmarriage_(Kmarriage::ProposalRejected);
  // The callback carries no error and also comes after a refusal or a lost connection. Callers
  // have to read `kmarriage()` to learn whether the proposal was rejected.
  reply->doCallback();
}

void Marriage::divorce(Autocleaner* autocleaner, const Callback<void(Kserror)>& functionComplete) {
  Assert::check(kmarriage() == Kmarriage::Married, "cannot get divorced if we are not married");
  auto reply = make<CancellableCallback<Kserror>>(autocleaner, functionComplete);
  // The price goes along with the request, but the player's balance is left alone until the server
  // has agreed.
  SreqMarriage(Pcache::playerMe(), KactionMarriage::ModifyStatus, Kmarriage::Divorced, coinDivorce, userid)
      .send(nullptr, {this, &Marriage::onDivorced, reply},
            {reply.get(), &CancellableCallback<Kserror>::doCallback, Kserror::BadConnection});
}

void Marriage::onDivorced(CancellableCallback<Kserror>* reply, const SretvalMarriage& sretval) {
  // `NotPossible` means that the partner has divorced already, and paid.
  bool fByPartner = sretval.kserror == Kserror::NotPossible;
  // Both cases end the marriage here, but only the player's own divorce costs coins. On
  // `NotPossible` the status becomes `Divorced`, the balance stays, and the caller is told
  // `Success`. After any other error nothing changes and the caller gets that error.
  if (fSuccess(sretval.kserror) || fByPartner) kmarriage_(Kmarriage::Divorced);
  if (fSuccess(sretval.kserror)) Pcache::playerMe()->adjustCoinBalance("Pay for divorce", -coinDivorce);
  reply->doCallback(fByPartner ? Kserror::Success : sretval.kserror);
}

}  // namespace server
