/*
 * Turns the running game and the notes of one batch into a snapshot for the screen, and picks the
 * dealer's reaction from it. The constructor copies the table, settles the bet limits, labels the
 * copied players and, if there are results, ends the hand in the game. Lookups and dealerReaction
 * read the snapshot's own copies, so they still see the finished hand.
 */
#include "games/blackjack/model/BlackjackState.h"

#include <algorithm>
#include <ranges>

#include "games/blackjack/model/Rules.h"

namespace blackjack::classic {

namespace blackjackState_cpp {

template <class T>
const T* findLast(const std::vector<T>& list, int32_t T::*field, int32_t value) {
  // Searching from the back lets the last entry win when a player acted twice in one batch. The
  // result points into the list, so it holds only while the list is unchanged.
  auto found = std::ranges::find(list.rbegin(), list.rend(), value, field);
  return found == list.rend() ? nullptr : &*found;
}

Cards firstHandOf(const Showdown* showdown) {
  return showdown && !showdown->playerHands.empty() ? Cards(showdown->playerHands[0].cardAC) : Cards();
}

}  // namespace blackjackState_cpp

BlackjackState::BlackjackState(BlackjackGameCore& game, const BatchNotes& notes)
    : ValidTurns(game.validTurns),
      BatchNotes(notes),
      currentRound(game.currentround),
      canHit(!canBet),
      canStand(!canBet),
      dealerHand(game.dealerHand),
      currentSeat(game.currentSeat),
      currentHandIndex(game.currentHand),
      currentTurnIndex(game.turnIndex),
      playerAC(game.playerAC),
      resultArray(game.resultArray),
      showdownArray(game.showdownArray),
      autoTurnInfo(game.autoTurn),
      moneySpent(!playerStatusArray.empty() && playerStatusArray.back().fSpendsMoney()),
      myTurn(currentSeat == game.playerSeat()),
      bStartTimeout(myTurn ? containsValidTurns : containsTurnMessage),
      timeoutValue(game.timeoutForThisState) {
  if (autoTurnInfo && autoTurnInfo->canBet) {
    minBetAmount = autoTurnInfo->minBetAmount;
    maxBetAmount = autoTurnInfo->maxBetAmount;
  }
  // canHit and canStand were derived from canBet earlier, so a maximum of 0 during betting leaves
  // all three false.
  if (maxBetAmount == 0) canBet = false;

  for (Player& player : playerAC) {
    auto* status = blackjackState_cpp::findLast(playerStatusArray, &BlackjackStatus::playerID, player.playerID);
    if (status) player.playerStatus = status->label(currentRound);
    player.isDealer = player.currentSeat == game.dealerSeat;
    player.isTurn = player.currentSeat == currentSeat;
    player.isPlayer = player.playerID == game.yourPlayerID;
  }

  // This has to come last: the copies and the turn flags above need the hand and the seat that are
  // reset here.
  if (resultArray.empty()) return;
  game.clearHand();
  currentHandIndex = currentSeat = -1;
}

const Player* BlackjackState::getPlayerByID(int32_t playerID) const {
  return blackjackState_cpp::findLast(playerAC, &Player::playerID, playerID);
}

const Player* BlackjackState::getPlayerBySeat(int32_t seat) const {
  return blackjackState_cpp::findLast(playerAC, &Player::currentSeat, seat);
}

const Showdown* BlackjackState::getShowdownByID(int32_t playerID) const {
  return blackjackState_cpp::findLast(showdownArray, &Showdown::playerID, playerID);
}

std::string_view BlackjackState::dealerReaction(int32_t yourPlayerID) const {
  using blackjackState_cpp::firstHandOf;
  Cards cardsDealer = firstHandOf(getShowdownByID(kDealerId));
  int32_t value = totalOf(cardsDealer).value;
  if (value > kTwentyOne) return "lose1";
  if (fNatural(cardsDealer)) return "win1";

  auto cwinner = std::ranges::count_if(resultArray, [](const auto& result) { return result.playerTake > 0; });
  // The half is a whole number: of 5 players, 3 winners exceed 2 and give "lose2", while 2 winners
  // give "push".
  if (cwinner > 0) return cwinner > std::ssize(playerAC) / 2 ? "lose2" : "push";
  bool fNoHand = playerAC.empty() || playerAC[0].playerHands.empty();
  // A missing showdown totals 0, so it ties with a dealer who has none either.
  return fNoHand || totalOf(firstHandOf(getShowdownByID(yourPlayerID))).value == value ? "push" : "win1";
}

}  // namespace blackjack::classic
