/*
 * Routes the server's pushes to the game logic and decides where the player goes on leaving. Each
 * kind of push is registered with a trace text, a rule for coming too early and a handler, and
 * they all pass through onPush. Until tableReady has set the game logic's table, held pushes queue
 * up in m_rgPendingMessage; afterwards pushes go straight to their handlers.
 */
#include "games/fivecarddraft/mavs/MavRoomFerrowickPoker.h"

#include "app/room_interface/PlaceController.h"
#include "app/shell_communication/Linkshell.h"
#include "core/debugging/Output.h"
#include "games/fivecarddraft/model/Common.h"
#include "games/fivecarddraft/server/Messages.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace fivecarddraft {

MavRoomFerrowickPoker::MavRoomFerrowickPoker(Autocleaner* owner, Room* room) : MavRoomSocial(owner, room) {
  using enum Early;
  using Logic = GameLogic;
  // The member gamelogic is created by its initializer before this body runs, so handlers can be
  // bound to it here.
  Logic* logic = gamelogic;
  route<ServerpushSyncGameState>("RECEIVED SYNC STATE", Held, {logic, &Logic::syncGameState});
  route<ServerpushOutOfCoins>("RECEIVED OUT OF COINS", Held, {logic, &Logic::handleOutOfCoins});
  route<ServerpushPlayerJoinedSyncData>("RECEIVED PLAYER JOINED", Held, {logic, &Logic::syncPlayerJoined});
  route<ServerpushStartRoundRecap>("RECEIVED START ROUND RECAP", Held, {logic, &Logic::roundRecapStarted});
  route<ServerpushGoToNewRoom>("RECEIVED GO TO NEW ROOM", Held, {this, &MavRoomFerrowickPoker::command_goToNewRoom});
  route<ServerpushPlayerDropped>("RECEIVED PROCESS DROPPED PLAYER", Dropped, {logic, &Logic::processDroppedPlayer});
  route<ServerpushKickPlayer>("RECEIVED KICKING PLAYER", Held, {logic, &Logic::kickPlayer});
  route<ServerpushShowGameAboutToStart>("RECEIVED START GAME COUNTDOWN", Held, {logic, &Logic::showGameAboutToStart});
  route<ServerpushMVPGracePeriodEnded>("RECEIVED MVP GRACE PERIOD ENDED", Dropped,
                                       {logic, &Logic::receivedMVPGracePeriodEnded});
  route<ServerpushNewJackpotWinner>("RECEIVED JACKPOT WINNER", Dropped, {logic, &Logic::receivedNewJackpotWinner});
  route<ServerpushShowReadyWidget>("RECEIVED SHOW READY WIDGET", Dropped, {logic, &Logic::receivedShowReadyMessage});
  route<ServerpushSetReadyStatus>("RECEIVED SET READY STATUS", Held, {logic, &Logic::setPlayerReady});
}

template <class Push>
void MavRoomFerrowickPoker::route(std::string stTrace, Early early, const Handler& handler) {
  subscribeServerpush<Push>({this, &MavRoomFerrowickPoker::onPush, std::move(stTrace), early, handler});
}

void MavRoomFerrowickPoker::onPush(const std::string& stTrace, Early early, const Handler& handler,
                                   const IServerpush& serverpush) {
  Output::debug(this, Common::stTracePrefix, stTrace);
  // The table is looked up anew for each push, because the game logic has none again after the
  // game's end.
  if (gamelogic->table) return handler(serverpush.msgbody);
  if (early == Early::Held) m_rgPendingMessage.emplace_back(handler, serverpush.msgbody);
}

void MavRoomFerrowickPoker::tableReady(TableShow* table) {
  gamelogic->table = table;
  gamelogic->sendClientInitializedMessage();
  // The list is emptied before the first handler runs, so a push that is queued meanwhile joins a
  // new list and doesn't disturb the loop. If a handler takes the table away, the rest is
  // discarded.
  for (const auto& [handler, msgbody] : std::exchange(m_rgPendingMessage, {})) {
    if (gamelogic->table) handler(msgbody);
  }
}

void MavRoomFerrowickPoker::command_goToNewRoom() {
  const GameSync& sync = gamelogic->sync();
  // An empty seat list leads to the lobby whatever the balance. A balance equal to the cost is
  // enough: with 500 coins and a cost of 500 the player gets another table.
  if (sync.rgSeatAllPlayers.empty() || Pcache::playerMe()->coinBalance() < sync.coinRoomCost) {
    return Linkshell::instance().command_gotoCasinoLobby();
  }
  PlaceController::switchPlace(room->defPlace, room->defGame, room->gameconfig);
}

void MavRoomFerrowickPoker::command_back() {
  Linkshell::instance().command_gotoCasinoLobby();
}

}  // namespace fivecarddraft
