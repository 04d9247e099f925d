#pragma once

#include "server/gameserver/server_requests/Sreq.h"

// For games whose screen, and whose coins, wait for an answer:
//
//   me->adjustCoinBalance("Bet", -bet);
//   watchAnswer(this, SreqBet(bet).send(this, {this, &Game::onAnswer}, {this, &Game::onNoAnswer, coinsUntold()}));
//   void Game::onNoAnswer(double untoldBefore);  // the player is owed bet + coinsUntold() - untoldBefore
namespace app {

// The wait for a request of the Town connection doesn't go on for ever unnoticed: an answer that the server has left
// out is found to be missing, and the player is told of a server that says nothing at all.
void watchAnswer(Autocleaner* owner, const Ref<Sreq>& sreq);

// What the server has booked, and the player has neither in his balance nor coming from his charms. By how much this
// has grown tells what a lost answer has brought, whatever else he has won or spent meanwhile. The server's balance
// follows its answers, by up to so long.
double coinsUntold();
constexpr int32_t kDtickBalanceFollows = 1000;

}  // namespace app
