/*
 * Reads friend lists, online states and groups out of the server's messages.
 */
#include "server/server_objects/friend_interface/SreqFriends.h"

#include "server/server_objects/player_interface/Pcache.h"

namespace server {

std::vector<Ref<Player>> SretvalFriends::readFriends() const {
  std::vector<Ref<Player>> rgplayerFriend;
  // Taken from the request: a friend who hides his status is left out of an online list but stays
  // in the full one.
  bool fOnlineOnly = msgbodyRequest.getBoolean(Tag::kDBOnline);
  for (const MessageBody& child : msgbody.getChildren(Tag::kDBCharacters)) {
    Ref<Player> player = Pcache::parsePlayerFriend(child, child.getInteger(Tag::kDBFriendID));
    if (!fOnlineOnly || !player->fHideOnlineStatus()) rgplayerFriend.push_back(player);
  }
  return rgplayerFriend;
}

SretvalCheckOnlineStatus::SretvalCheckOnlineStatus(const Sretval& sretval) : Sretval(sretval) {
  // Users whom the answer leaves out get no entry, and fOnline() then gives false.
  for (const MessageBody& child : msgbody.getChildren(Tag::kDBUsers)) {
    mp_userid_fOnline[child.getInteger(Tag::kDBUserId)] = child.getBoolean(Tag::kDBOnline);
  }
}

ServerpushGroup::ServerpushGroup(const IServerpush& serverpush) : Serverpush(serverpush) {
  for (const MessageBody& child : msgbody.getChildren()) {
    rguserid.push_back(child.getInteger(Tag::kTagUser));
    // The id was just appended, so back() is this child's. Without a leader, useridLeader stays 0.
    if (child.getBoolean(Tag::kTagLeader)) useridLeader = rguserid.back();
  }
}

}  // namespace server
