#pragma once

#include "rooms/social_rooms/mavs/MavRoomSocial.h"

namespace server {
struct IServerpush;
}

namespace poker {
using namespace rooms;

// The game in the room, which is told about the room's players and messages.
class PokerListener : public virtual Object {
 public:
  virtual void updatePlayers(MvectorOf_RO<Player>* rgplayers) = 0;
  virtual void onMessageReceived(const MessageBody& msgBody) = 0;
};

class MavRoomPoker : public MavRoomSocial {
 public:
  using MavRoomSocial::MavRoomSocial;
  // Sets the game, which can be done once. It is told about the players at once.
  void game(PokerListener* game);

 private:
  void onPlayers();
  void onPush(const IServerpush& serverpush);

  Weak<PokerListener> m_game;
};

}  // namespace poker
