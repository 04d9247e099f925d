#pragma once

#include "app/room_interface/Round.h"
#include "core/broadcasting/SubscriberBase.h"

namespace app {

class Room;

// The account of a stay at a table that settles by pushes. A game's class hears those and notes what they say; its
// screen credits what the player has seen:
//
//   struct VisitPoker : Visit {
//     VisitPoker() : Visit("Poker") { subscribeServerpush<ServerpushPaid>({this, &VisitPoker::onPaid}); }
//     void onPaid(const ServerpushPaid& serverpush) { round->owe({serverpush.coins}); }
//   };
//   m_visit->round->credit({coinsShown}, 1000);
//
// A visit outlives its screen, since the table goes on until the server has let the player out of the current room.
// Then the visit books what was never shown.
class Visit : public SubscriberBase {
 public:
  const Ref<Round> round;

 protected:
  explicit Visit(std::string stGame);

 private:
  void onLeftOldRoom();

  const Weak<Room> m_room;
};

}  // namespace app
