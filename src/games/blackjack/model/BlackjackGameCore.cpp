/*
 * Applies the server's messages to one shared picture of the table. Players are looked up by id;
 * playerDataReceived adds those it doesn't know, and playerLeftReceived removes them. Turn and
 * limit messages overwrite the last ones, while results gather until clearHand, which empties the
 * hand's data but leaves the players in their seats.
 */
#include "games/blackjack/model/BlackjackGameCore.h"

#include <algorithm>

#include "base/Text.h"

namespace blackjack::classic {

namespace blackjackGameCore_cpp {
// The client's time for a turn, which is a little shorter than the server's.
int32_t secondsOfTurn(int32_t timeout) {
  // Clamped before the subtraction, so the result lies between -3 and 3598: 30 gives 28, and 5000
  // gives 3598.
  return std::clamp(timeout, -1, 3600) - 2;
}
}  // namespace blackjackGameCore_cpp

void Player::startNewGame() {
  ante = doubleDown = currentTotalBet = currentInsurance = gameStatus = 0;
  currentStatus.clear();
  playerHands.clear();
}

void Player::updateStatus(const PlayerData& data) {
  currentSeat = data.seat;
  currentBankroll = data.bankroll;
  currentTotalBet = data.totalBet;
  currentInsurance = data.insurance;
  // The total includes the insurance: 150 with an insurance of 50 is a bet of 100.
  currentBet = data.totalBet - data.insurance;
  // An empty status keeps the one before it.
  if (!data.clientStatus.empty()) currentStatus = data.clientStatus;
  gameStatus = data.gameStatus;
  updateCards(data.hands);
  // playerBuyIn sends the name as clientStatus too, so the status can serve a player who has no
  // name yet.
  if (playerName.empty()) playerName = currentStatus;
}

void Player::updateCards(const std::vector<Hand>& hands) {
  for (const Hand& hand : hands) {
    auto held = std::ranges::find(playerHands, hand.handID, &Hand::handID);
    if (held == playerHands.end()) {
      playerHands.push_back(hand);
    } else {
      *held = hand;
    }
  }
  // Hands that the message doesn't list are dropped, so an empty list removes them all. With 1 and
  // 2 held and 2 and 3 received, 2 is overwritten, 3 appended and 1 erased.
  std::erase_if(playerHands, [&](const Hand& held) { return !std::ranges::count(hands, held.handID, &Hand::handID); });
}

const Hand* Player::getHandByID(int32_t handID) const {
  auto found = std::ranges::find(playerHands, handID, &Hand::handID);
  // The pointer leads into playerHands, and must not be kept across a change of that list.
  return found == playerHands.end() ? nullptr : &*found;
}

// The order of the tests decides when several values are set: a stand wins over everything else. A
// bet of 200 reads "Bet 200" in the betting round and "Double!" after it.
std::string BlackjackStatus::label(int32_t round) const {
  if (playerStand == 1) return "Stand";
  if (playerAllIn == 1) return "All In!";
  if (playerHit == 1 && !playerBet && !playerStand && !playerAllIn) return "Hit";
  if (playerInsurance > 0 && !playerBet) return "Insurance";
  return playerBet > 1 && round > kRoundBets ? "Double!" : base::text("Bet ", playerBet);
}

void BlackjackGameCore::playerDataReceived(const PlayerData& data) {
  if (data.playerID == kDealerId) return;
  Player* player = getPlayerByID(data.playerID);
  // Without this, a late message about someone who has left would seat him again.
  if (!player && data.gameStatus == kStatusGone) return;
  // Adding may move the whole list, which invalidates pointers that getPlayerByID gave before.
  if (!player) player = &playerAC.emplace_back(Player{.playerID = data.playerID, .playerName = data.playerName});
  player->updateStatus(data);
  if (data.playerID == yourPlayerID) isBoughtIn = true;
}

void BlackjackGameCore::otherPlayerReceived(int32_t playerID, const std::vector<Hand>& hands) {
  if (Player* player = getPlayerByID(playerID)) player->updateCards(hands);
}

void BlackjackGameCore::playerLeftReceived(int32_t playerID) {
  std::erase_if(playerAC, [&](const Player& player) { return player.playerID == playerID; });
}

void BlackjackGameCore::turnDataReceived(int32_t seat, int32_t hand, int32_t pot, int32_t timeout) {
  currentSeat = seat;
  currentHand = hand;
  totalPot = pot;
  timeoutForThisState = blackjackGameCore_cpp::secondsOfTurn(timeout);
  // Starts from -1, so the first turn is 0. It grows even if seat and hand are the same as before,
  // which tells a new turn from the old one.
  ++turnIndex;
}

void BlackjackGameCore::validTurnsDataReceived(int32_t timeout, const ValidTurns& turns) {
  validTurns = turns;
  // turnIndex stays, as this renews the limits and the time but begins no turn.
  timeoutForThisState = blackjackGameCore_cpp::secondsOfTurn(timeout);
}

void BlackjackGameCore::resultReceived(BlackjackResultItem result) {
  if (result.playerID == kDealerId) return;
  // Name and status are copied now, so the result still has them once the player has left. For an
  // unknown player the defaults "Unknown" and -1 remain.
  if (const Player* player = getPlayerByID(result.playerID)) {
    result.playerName = player->playerName;
    result.playerStatus = player->gameStatus;
  }
  resultArray.push_back(std::move(result));
}

void BlackjackGameCore::clearHand() {
  showdownArray.clear();
  resultArray.clear();
  currentround = -1;
  for (Player& player : playerAC) player.startNewGame();
}

Player* BlackjackGameCore::getPlayerByID(int32_t playerID) {
  auto found = std::ranges::find(playerAC, playerID, &Player::playerID);
  return found == playerAC.end() ? nullptr : &*found;
}

int32_t BlackjackGameCore::getSeatByPlayerID(int32_t playerID) const {
  auto found = std::ranges::find(playerAC, playerID, &Player::playerID);
  return found == playerAC.end() ? -1 : found->currentSeat;
}

}  // namespace blackjack::classic
