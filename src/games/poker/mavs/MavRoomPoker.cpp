#include "games/poker/mavs/MavRoomPoker.h"

#include "app/room_interface/Roomplayers.h"
#include "games/poker/server/SreqPoker.h"

namespace poker {

void MavRoomPoker::game(PokerListener* game) {
  m_game = game;
  subscribeVector(Roomplayers::instance()->rgplayer(), {this, &MavRoomPoker::onPlayers}, true);
  subscribeServerpush<ServerpushGameStateUpdate>({this, &MavRoomPoker::onPush});
  subscribeServerpush<ServerpushHoleCards>({this, &MavRoomPoker::onPush});
}

void MavRoomPoker::onPlayers() {
  if (m_game) m_game->updatePlayers(Roomplayers::instance()->rgplayer());
}

void MavRoomPoker::onPush(const IServerpush& serverpush) {
  if (m_game) m_game->onMessageReceived(serverpush.getMsgBody());
}

}  // namespace poker
