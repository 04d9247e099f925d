#pragma once

#include <map>

#include "app/room_interface/Playerpos.h"

namespace server {
class Player;
}

namespace app {

struct ServerpushMove;
struct ServerpushPeopleStatus;

// All players in the player's room, himself among them, and where they are. The list is asked for once; from then on
// the server tells of every change, also when the player himself goes to another room.
class Roomplayers : public SubscriberBase {
 public:
  // Made when it is first needed. It is disposed with the `PlaceController`.
  static Roomplayers* instance();

  MvectorOf_RO<Player>* rgplayer() const { return m_rgplayer; }
  bool fPlayerInRoom(Player* player) const;
  // The position of a player: the same object for as long as he stays. Null, with an error, for somebody who isn't
  // here.
  Playerpos* getPlayerpos(Player* player) const;

 private:
  friend Ref<Roomplayers> base::make<Roomplayers>();
  Roomplayers();

  void onPeopleStatus(const ServerpushPeopleStatus& serverpush);
  void onMove(const ServerpushMove& serverpush);

  const Ref<MvectorOf<Player>> m_rgplayer;
  std::map<int32_t, Ref<Playerpos>> m_mp_userid_playerpos;
};

}  // namespace app
