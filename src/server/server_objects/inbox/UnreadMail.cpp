/*
 * Holds the unread count in one property, filled here by the answer to update and by the server's
 * pushes, so whichever arrives last counts.
 */
#include "server/server_objects/inbox/UnreadMail.h"

#include "server/server_objects/inbox/SreqInbox.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "server/server_objects/readChildren.h"

namespace server {

UnreadMail::UnreadMail() {
  subscribeServerpush<ServerpushNewMail>({this, &UnreadMail::onNewMail});
}

void UnreadMail::onDispose() {
  Cache::onDispose();
  BroadcastBase::onDispose();
}

void UnreadMail::update() {
  // cboxmsgMax stays 0, because only the count is used.
  SreqInbox({.userid = Pcache::useridMe()}).send(this, {this, &UnreadMail::onAnswer}, Sreq::kIgnoreNoAnswer);
}

void UnreadMail::onAnswer(const Sretval& sretval) {
  // A refused answer leaves the number as it was.
  if (!fRefused(sretval.msgbody)) cboxmsgUnread(sretval.msgbody.getInteger(Tag::kTagUnread));
}

void UnreadMail::onNewMail(const ServerpushNewMail& serverpush) {
  cboxmsgUnread(serverpush.cboxmsgUnread);
}

}  // namespace server
