/*
 * Mirrors the server's list of the people in the room, with one position object for each user id.
 * A status push is taken as the complete list: newcomers get a position, whoever is missing from
 * it is dropped, and whoever stays keeps his object. Moves that come between such pushes tween a
 * position that exists already.
 */
#include "app/room_interface/Roomplayers.h"

#include <algorithm>

#include "app/room_interface/PlaceController.h"
#include "app/room_interface/messages/ServerpushPresence.h"
#include "core/debugging/Output.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace app {

// The static reference is weak, so it doesn't keep the list alive. Once that has been disposed,
// the next call makes a new one, which asks the server again.
Roomplayers* Roomplayers::instance() {
  static Weak<Roomplayers> instance;
  if (!instance || instance->fDisposed()) instance = make<Roomplayers>();
  return instance;
}

Roomplayers::Roomplayers() : SubscriberBase(PlaceController::instance()), m_rgplayer(make<MvectorOf<Player>>(true)) {
  m_rgplayer->autocleaner(this);
  subscribeServerpush<ServerpushPeopleStatus>({this, &Roomplayers::onPeopleStatus});
  subscribeServerpush<ServerpushMove>({this, &Roomplayers::onMove});
  // The request is sent without a callback, so the subscriptions have to stand before it goes out.
  SreqPeopleStatus().send();
}

bool Roomplayers::fPlayerInRoom(Player* player) const {
  return m_rgplayer->fContains(player);
}

Playerpos* Roomplayers::getPlayerpos(Player* player) const {
  auto found = m_mp_userid_playerpos.find(player->userid());
  if (found != m_mp_userid_playerpos.end()) return found->second;
  Assert::check(false, "We are asking for the position of a player that we do not have the position for");
  return nullptr;
}

// Positions are updated before the list of players, so that a listener of the list finds the newcomer's.
void Roomplayers::onPeopleStatus(const ServerpushPeopleStatus& serverpush) {
  std::vector<Ref<Player>> rgplayer;
  for (const MessageBody& msgbody : serverpush.rgmsgbodyPlayer) {
    Ref<Player> player = Pcache::parsePlayer(msgbody);
    // A player who is named twice in one push counts once, with the position that was read first.
    if (std::ranges::count(rgplayer, player)) continue;
    rgplayer.push_back(player);
    player->fInSameRoom_OnlyRoomplayersToCall(true);
    Roompos roompos = readRoompos(msgbody, Tag::kTagX, Tag::kTagY, Tag::kTagZ);
    // For a newcomer the lookup inserts a null entry, which the next line fills. For somebody who
    // stays it finds his object, so references held elsewhere remain valid.
    Ref<Playerpos>& playerpos = m_mp_userid_playerpos[player->userid()];
    if (!playerpos) playerpos = make<Playerpos>(this, roompos);
    playerpos->setPosition(roompos);
  }
  // Compares the old list with the new one. If A and B were here and the push names B and C, A
  // loses his flag and his position, and B is left alone. `mapped()` needs an entry to exist; it
  // does, because whoever is in the old list was given one by an earlier push.
  for (const Ref<Player>& player : m_rgplayer->vectorClone()) {
    if (std::ranges::count(rgplayer, player)) continue;
    player->fInSameRoom_OnlyRoomplayersToCall(false);
    m_mp_userid_playerpos.extract(player->userid()).mapped()->dispose();
  }
  m_rgplayer->replaceAll(rgplayer, true);
}

void Roomplayers::onMove(const ServerpushMove& serverpush) {
  auto found = m_mp_userid_playerpos.find(serverpush.userid);
  // A move of somebody without a position is ignored; a status push has to introduce him first.
  if (found != m_mp_userid_playerpos.end())
    found->second->tween(serverpush.roomposStart, serverpush.roomposDest, serverpush.dtick);
}

}  // namespace app
