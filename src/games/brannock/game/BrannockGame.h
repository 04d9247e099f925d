#pragma once

#include "games/brannock/shared/Context.h"
#include "server/server_objects/player_interface/Player.h"

namespace brannock {

class BrannockGame : public Root {
 public:
  BrannockGame(Autocleaner* owner, BrannockAssetManager* assets);
  // Once it is on the stage.
  void init() { send(GameEvent::INITIALIZE_APP); }
  // Who is in the room changes nothing: the match tells of its two sides.
  void updatePlayers(const std::vector<Ref<Player>>&) {}
  void onMessageReceived(const MessageBody& msgBody) { send(ServerEvent::MESSAGE_RECEIVED, {.messageBody = msgBody}); }
};

}  // namespace brannock
