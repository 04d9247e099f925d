/*
 * Turns each batch of server text into changes of blackjackGame and then into one queued state,
 * while decisions leave through sendmessage. Two views of the game exist side by side: messages
 * change the live one, but the checks on the player's turn read the shown one, m_currentState,
 * which may lag behind. Buying in needs both a revealed screen and a list of seats, which may come
 * in either order. Of the two timers, m_patienceTimer asks for the table again after a silence,
 * and m_autoBootTimer leaves the table when the player doesn't answer.
 */
#include "games/blackjack/controllers/BlackjackCore.h"

#include <algorithm>

#include "core/debugging/Output.h"
#include "core/helpers/HelperString.h"
#include "rooms/social_rooms/views/ViewAvatar.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace blackjack::classic {

namespace blackjackCore_cpp {

// There is one table in each room, so all have the same id.
constexpr std::string_view kTableID = "0";
// If the server says nothing for so long, a request or decision got lost.
constexpr int32_t kDtickPatience = 10'000;

// The sound of another player's action.
SoundBlackjack::File soundOf(const BlackjackStatus& status, const Player& player) {
  // The first match wins, so a status that carries several values still gives one sound.
  if (status.playerStand > 0) return SoundBlackjack::ksoundStay;
  if (status.playerHit > 0) return SoundBlackjack::ksoundHit;
  if (status.playerSplit > 0) return SoundBlackjack::ksoundSplit;
  // A bet on top of an ante is a double down: a bet of 100 at ante 0 gives ksoundBet, a further
  // one at ante 100 gives ksoundDoubleDown.
  if (status.playerBet > 0 && player.ante > 0) return SoundBlackjack::ksoundDoubleDown;
  return status.playerBet > 0 || status.playerInsurance > 0 ? SoundBlackjack::ksoundBet : nullptr;
}

}  // namespace blackjackCore_cpp

BlackjackCore::BlackjackCore(Autocleaner* owner, SoundBlackjack* sounds)
    : SubscriberBase(owner), sounds(sounds), m_timeout(this, {this, &BlackjackCore::timeoutUpdateFunction}) {}

void BlackjackCore::onDispose() {
  m_dictPersons.clear();
  SubscriberBase::onDispose();
}

// The server's messages

void BlackjackCore::onMessageReceived(const std::string& stBatch) {
  // Must come before the parsing: a login message in the batch asks for the table and starts this
  // timer anew, which a later cancel would undo.
  m_patienceTimer.cancel();
  std::vector<Xml> messages = BlackjackMessaging::messagesOf(stBatch);
  if (messages.empty()) return;
  BatchNotes notes;
  for (const Xml& message : messages) parseBlackjackMessage(message, notes);
  // The state is queued before newState fires, so a listener can fetch it at once with
  // takeNextState().
  m_blackjackStateQueue.push_back(make<BlackjackState>(blackjackGame, notes));
  newState.fire();
}

void BlackjackCore::parseBlackjackMessage(const Xml& message, BatchNotes& notes) {
  using M = BlackjackMessaging;
  BlackjackGameCore& game = blackjackGame;
  auto integer = [&](std::string_view stName) { return M::integer(message[stName]); };
  std::string_view type = message.attribute("type");

  if (type == M::LOGIN) {
    sessionReceived(integer("userID"), message["userName"].text());
  } else if (type == M::TABLE) {
    tableDataReceived(message);
  } else if (type == M::SEATS_AVAILABLE) {
    seatsAvailableReceived(M::integers(message, "seat"));
  } else if (type == M::PLAYER_STATUS) {
    game.playerDataReceived(M::parsePlayerStatusMessage(message));
  } else if (type == M::PLAYER_ACTION) {
    playerBJActionReceived(M::parsePlayerActionMessage(message), notes);
  } else if (type == M::ROUND) {
    game.dealerSeat = integer("dealer");
    game.currentround = integer("currentRound");
  } else if (type == M::TURN) {
    game.turnDataReceived(integer("inTurnSeat"), integer("inTurnHand"), integer("pot"), integer("timeout"));
    notes.containsTurnMessage = true;
  } else if (type == M::YOUR_CARDS) {
    game.yourCardsReceived(M::parseHands(message));
  } else if (type == M::OTHER_PLAYERS) {
    std::vector<Hand> hands = M::parseHands(message);
    for (Hand& hand : hands) hand.doubleBet = 0;
    game.otherPlayerReceived(integer("playerID"), hands);
  } else if (type == M::COMMUNITY_CARDS) {
    game.dealerHand.cardAC = M::parseCards(message);
  } else if (type == M::VALID_TURNS) {
    game.validTurnsDataReceived(integer("timeout"), M::parseValidTurnsMessage(message));
    notes.containsValidTurns = true;
  } else if (type == M::AUTO_TURN_INFO) {
    // The game holds a single autoTurn, the player's own, so info about others is dropped.
    if (integer("playerID") == currentPlayerID()) game.autoTurn = M::parseAutoTurnInfo(message);
  } else if (type == M::SHOWDOWN) {
    game.showdownArray.push_back(M::parseShowdownMessage(message));
  } else if (type == M::RESULT) {
    game.resultReceived(M::parseResultMessage(message));
  } else if (type == M::PLAYER_LEFT) {
    game.playerLeftReceived(integer("userID"));
  } else if (type == M::TURN_TIMEOUT) {
    playerTimedOut();
  } else if (type == M::ERROR) {
    serverError(message["messageToPlayer"].text());
  } else if (type == M::OUT_OF_CHIPS || type == M::OUT_OF_COINS) {
    notes.outOfCoins = true;
  }
}

// The dealer's actions stop here. Those of an unknown player still reach the notes, but change no
// stake and make no sound.
void BlackjackCore::playerBJActionReceived(const BlackjackStatus& status, BatchNotes& notes) {
  if (status.playerID == kDealerId) return;
  notes.playerStatusArray.push_back(status);
  Player* player = blackjackGame.getPlayerByID(status.playerID);
  if (!player) return;
  // Chosen before the stakes change below, because soundOf() tells a double down from a first bet
  // by the ante.
  SoundBlackjack::File sound = blackjackCore_cpp::soundOf(status, *player);
  if (sound && status.playerID != currentPlayerID()) sounds->play(sound);
  // At ante 0 a bet of 100 becomes the ante; the next bet of 100 then becomes doubleDown.
  if (status.playerBet > 0) (player->ante <= 0 ? player->ante : player->doubleDown) = status.playerBet;
  if (status.playerInsurance > 0) player->currentInsurance = status.playerInsurance;
}

void BlackjackCore::serverError(const std::string& stError) {
  if (stError == "seat not available") {
    // Both flags have to fall, or seatsAvailableReceived() wouldn't try again with the list that
    // the new request brings.
    blackjackGame.isBoughtIn = m_buyInAttempted = false;
    askForTable();
  } else if (HelperString::contains(stError, "do not have enough coins to buy") ||
             HelperString::contains(stError, "do not have enough coins to rebuy")) {
    notEnoughCash.fire();
  } else {
    Output::error(this, "UNHANDLED ERROR: ", stError);
  }
}

// On an empty queue the current state stays, so there is still something to show.
bool BlackjackCore::takeNextState() {
  if (m_blackjackStateQueue.empty()) return false;
  m_currentState = m_blackjackStateQueue.front();
  m_blackjackStateQueue.pop_front();
  return true;
}

// Taking a seat

void BlackjackCore::onGameReady() {
  m_gameRevealed = true;
  // Sets the id and name that doBuyIn() sends, so it has to run first. If no seats have come yet,
  // seatsAvailableReceived() buys in later.
  sessionReceived(Pcache::useridMe(), Pcache::playerMe()->name());
  if (m_seatsReceived) doBuyIn();
}

void BlackjackCore::sessionReceived(int32_t userID, const std::string& userName) {
  blackjackGame.yourPlayerID = userID;
  blackjackGame.playerName = userName;
  askForTable();
}

// Asks for the table, again and again until the server has told something.
void BlackjackCore::askForTable() {
  sendmessage.fire(BlackjackMessaging::requestTableInformation(currentPlayerID(), blackjackCore_cpp::kTableID));
  m_patienceTimer.start(blackjackCore_cpp::kDtickPatience, {this, &BlackjackCore::askForTable});
}

void BlackjackCore::tableDataReceived(const Xml& message) {
  // Set before gotTable fires, so its listeners can read it. The fields of currentTable are filled
  // after the event.
  minBuyIn = BlackjackMessaging::integer(message["minBuyin"]);
  gotTable.fire();
  Table& table = blackjackGame.currentTable;
  table.tableID = BlackjackMessaging::integer(message["tableID"]);
  table.smallBlind = BlackjackMessaging::integer(message["smallBlind"]);
  table.defaultBuyIn = BlackjackMessaging::integer(message["defaultBuyin"]);
}

void BlackjackCore::seatsAvailableReceived(std::vector<int32_t> seats) {
  blackjackGame.currentTable.seatAvailableArray = std::move(seats);
  m_seatsReceived = true;
  // Lists can arrive repeatedly, as the table is asked for more than once; m_buyInAttempted keeps
  // a second one from sending another request.
  if (!blackjackGame.isBoughtIn && !m_buyInAttempted && m_gameRevealed) doBuyIn();
}

void BlackjackCore::doBuyIn() {
  m_buyInAttempted = true;
  const std::vector<int32_t>& seats = blackjackGame.currentTable.seatAvailableArray;
  if (seats.empty()) return;
  sendmessage.fire(BlackjackMessaging::playerBuyIn(blackjackGame.playerName, blackjackCore_cpp::kTableID,
                                                   currentPlayerID(), seats.front()));
}

void BlackjackCore::checkBackIn() {
  m_autoBootTimer.cancel();
  sendmessage.fire(BlackjackMessaging::reBuyIn(currentPlayerID(), blackjackCore_cpp::kTableID));
}

void BlackjackCore::leaveTable() {
  // The timers end first, so that no request for the table goes out after the player has left.
  stopAllTimers();
  leftTable.fire();
}

// The player's turn

void BlackjackCore::decide(const Decision& decision, SoundBlackjack::File sound) {
  // Stopping the countdown keeps timeoutUpdateFunction() from deciding a second time in the same
  // turn.
  resetTimeout();
  blackjackGame.clearSeat();
  if (sound) sounds->play(sound);
  sendmessage.fire(BlackjackMessaging::sendPlayerAction(currentPlayerID(), blackjackCore_cpp::kTableID, decision));
  m_patienceTimer.start(blackjackCore_cpp::kDtickPatience, {this, &BlackjackCore::askForTable});
}

// Goes by the state on the screen, not by the live game, so nothing is decided for a turn the
// player hasn't seen yet. False before the first state.
bool BlackjackCore::fMyTurnShown() const {
  const Player* me = m_currentState ? m_currentState->getPlayerByID(currentPlayerID()) : nullptr;
  return me && me->currentSeat == m_currentState->currentSeat;
}

void BlackjackCore::timeoutUpdateFunction(int32_t tics, int32_t total) {
  // A turn of 20 seconds has 200 ticks and a total of 100: tick 50 reports 0.5, and tick 100
  // passes this line and acts. If it isn't the player's turn, the ticks go on and report up to
  // 1.99.
  if (tics != total) return timerupdate.fire(double(tics) / total, blackjackGame.currentSeat);
  if (!fMyTurnShown()) return;
  if (m_currentState->currentRound == kRoundInsurance) {
    declineInsurance();
  } else if (m_currentState->canStand) {
    blackjackStand();
  } else {
    // No decision can be made for him here, so the server is told and the player is asked. The
    // early return skips the event below, since nobody has stood.
    forceTimeout();
    return askWhetherStillPlaying();
  }
  timeoutClientExpiredStand.fire();
}

// Called when the server's own time limit has ended a player's turn.
void BlackjackCore::playerTimedOut() {
  if (!fMyTurnShown()) return;
  resetTimeout();
  // The server itself announced this timeout, so no forceTimeout() is sent back, unlike after the
  // client's own countdown.
  if (!m_currentState->canStand) return askWhetherStillPlaying();
  blackjackStand();
  timeoutClientExpiredStand.fire();
}

void BlackjackCore::forceTimeout() {
  sendmessage.fire(BlackjackMessaging::sendPlayerTimeout(currentPlayerID(), blackjackCore_cpp::kTableID));
}

void BlackjackCore::askWhetherStillPlaying() {
  m_currentlyShowingTimeoutUI = true;
  // A wait that is already running goes on: asking again doesn't give the player another 120
  // seconds.
  if (!m_autoBootTimer.fPending()) m_autoBootTimer.start(kDtickAutoBoot, {this, &BlackjackCore::onAutoBoot});
  timeoutClientExpired.fire();
}

void BlackjackCore::onAutoBoot() {
  if (!debugMode) leaveTable();
}

void BlackjackCore::clearTimeout() {
  m_autoBootTimer.cancel();
  m_currentlyShowingTimeoutUI = false;
}

void BlackjackCore::stopAllTimers() {
  m_autoBootTimer.cancel();
  m_patienceTimer.cancel();
  resetTimeout();
  stoppedAllTimers.fire();
}

// Avatars

void BlackjackCore::addAvatar(int32_t userID, ViewAvatar* avatar) {
  // emplace() keeps an avatar that this user already has. The last seat order is then applied
  // again, in case the seat was known before the avatar.
  m_dictPersons.emplace(userID, avatar);
  updateAvatarLocations(m_seatOrder);
}

void BlackjackCore::updateAvatarLocations(const SeatOrder& seatOrder) {
  m_seatOrder = seatOrder;
  for (const Player& player : blackjackGame.playerAC) {
    auto place = std::ranges::find(m_seatOrder, player.currentSeat);
    auto person = m_dictPersons.find(player.playerID);
    // Players skipped here aren't marked as placed, so a later call can still place them.
    if (place == m_seatOrder.end() || person == m_dictPersons.end()) continue;
    // insert() reports true just the first time, so placed fires once per user. With the order 3,
    // 4, 5, 0, 1, 2 a player in seat 5 gets position 2.
    if (m_playersSet.insert(player.playerID).second) placed.fire(person->second, int32_t(place - m_seatOrder.begin()));
  }
}

void BlackjackCore::removePlayer(int32_t userID) {
  // Both entries go, so that a user who returns with a new avatar is placed again.
  m_dictPersons.erase(userID);
  m_playersSet.erase(userID);
  if (userID == currentPlayerID()) stopAllTimers();
}

void BlackjackCore::playAnimation(const std::string& animation, int32_t userID) {
  if (auto person = m_dictPersons.find(userID); person != m_dictPersons.end())
    person->second->startAnimation(animation);
}

}  // namespace blackjack::classic
