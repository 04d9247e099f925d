#pragma once

#include "games/brannock/shared/Context.h"
#include "server/server_objects/player_interface/Player.h"

namespace brannock {

class BrannockGame : public Root {
 public:
  BrannockGame(Autocleaner* owner, BrannockAssetManager* assets);
  // Starts the match. Called once the view is on the stage.
  void init() { send(GameEvent::INITIALIZE_APP); }
  // Does nothing: the match itself tells who plays, whoever else is in the room.
  void updatePlayers(const std::vector<Ref<Player>>&) {}
  void onMessageReceived(const MessageBody& msgBody) { send(ServerEvent::MESSAGE_RECEIVED, {.messageBody = msgBody}); }
};

}  // namespace brannock
