#include "shell/social/mavs/MavFriending.h"

#include "core/debugging/Output.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/server_objects/friend_interface/CacheRelation.h"
#include "server/server_objects/friend_interface/SreqFriends.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "shell/social/server/SreqSocial.h"

namespace shell {
namespace mavFriending_cpp {

FString stWhyNot(Kserror kserror, const Player* player) {
  switch (kserror) {
    case Kserror::Success:
      return {};
    case Kserror::AlreadyHas:
      return LS("qy.social.friend.already", player->name());
    case Kserror::BadWords:
      return LS("qy.social.friend.bad_words");
    case Kserror::Blocked:
    case Kserror::PlayerSaysNo:
      return LS("qy.social.friend.refuses", player->name());
    default:
      return LS("qy.social.friend.failed", player->name());
  }
}

}  // namespace mavFriending_cpp

void MavFriendRequest::command_send() {
  if (fSending()) return;
  fSending_(true);
  stError_({});
  SreqFriendRequest(player->userid(), firstCodeUnits(stMessage(), ccharMax))
      .send(this, {this, &MavFriendRequest::onAnswer}, {this, &MavFriendRequest::fail, Kserror::UnexpectedError});
}

void MavFriendRequest::onAnswer(const SretvalFriendRequest& sretval) {
  if (!fSuccess(sretval.kserror)) return fail(sretval.kserror);
  CacheRelation::instance()->forget(player->userid());
  command_close();
}

void MavFriendRequest::fail(Kserror kserror) {
  fSending_(false);
  stError_(mavFriending_cpp::stWhyNot(kserror, player));
}

MavInstantFriendIncoming::MavInstantFriendIncoming(MavFriending* friending, Player* player)
    : MavPrompt(friending, player), m_friending(friending) {}

void MavInstantFriendIncoming::command_accept() {
  respond(true);
}

void MavInstantFriendIncoming::command_close() {
  respond(false);
}

void MavInstantFriendIncoming::respond(bool fAccept) {
  if (fDisposed()) return;
  SreqInstantFriendResponse(player->userid(), fAccept).send();
  m_friending->m_rgmavIncoming->remove(this);
}

MavInstantFriendResponse::MavInstantFriendResponse(MavFriending* friending, Player* player, Kserror kserror)
    : MavPrompt(friending, player), stError(mavFriending_cpp::stWhyNot(kserror, player)), m_friending(friending) {}

void MavInstantFriendResponse::command_close() {
  if (!fDisposed()) m_friending->m_rgmavResponse->remove(this);
}

MavFriending::MavFriending(Autocleaner* owner) : Mav(owner) {
  subscribeServerpush<ServerpushInstantFriendAsk>({this, &MavFriending::onAsk});
  subscribeServerpush<ServerpushInstantFriendResponse>({this, &MavFriending::onResponse});
}

void MavFriending::openFriendRequest(Player* player) {
  bool fOpen = bool(mavFriendRequest());
  replaceMav(prop_mavFriendRequest, m_mavFriendRequest,
             make<MavFriendRequest>(this, player, closing(prop_mavFriendRequest, m_mavFriendRequest)));
  if (fOpen) Output::error(this, "Can only do one friend request at a time.");
}

void MavFriending::onAsk(const ServerpushInstantFriendAsk& serverpush) {
  Pcache::getPlayer(this, serverpush.userid, {this, &MavFriending::queueAsk});
}

void MavFriending::queueAsk(Player* player) {
  if (!player || findPrompt(m_rgmavIncoming.get(), player->userid())) return;
  m_rgmavIncoming->push(make<MavInstantFriendIncoming>(this, player));
}

void MavFriending::onResponse(const ServerpushInstantFriendResponse& serverpush) {
  if (!serverpush.fAccepted && fSuccess(serverpush.kserror)) return;
  Pcache::getPlayer(this, serverpush.userid, {this, &MavFriending::queueResponse, serverpush.kserror});
}

void MavFriending::queueResponse(Kserror kserror, Player* player) {
  if (player) m_rgmavResponse->push(make<MavInstantFriendResponse>(this, player, kserror));
}

}  // namespace shell
