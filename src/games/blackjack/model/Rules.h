#pragma once

#include <cstdint>
#include <span>

#include "base/Namespaces.h"

// The rules of both tables, for the client and the stand-in. Cards are their codes, of any deck of the shoe; a negative
// one lies face down and counts nothing.
namespace blackjack {

using namespace gamekit;

using Cards = std::span<const int32_t>;

constexpr int32_t kTwentyOne = 21, kPointsAce = 11;
constexpr int32_t kCdeck = 3, kChandMost = 4;

// An ace counts 11 here.
int32_t pointsOf(int32_t card);

struct Total {
  int32_t value = 0;
  bool fSoft = false;  // an ace counts 11 in it
};
Total totalOf(Cards cards);

// Twenty-one with two cards. It is a blackjack unless they come of a split.
bool fNatural(Cards cards);

enum class Khandresult { None, PlayerBlackjack, PlayerWin, Push, DealerBlackjack, PlayerLoss, PlayerBust };
Khandresult resultOf(Cards cards, bool fSplit, Cards cardsDealer);

// What comes back to the player: the stake and its winnings together.
int64_t coinsReturned(Khandresult khandresult, int64_t coinBet);
int64_t coinsReturnedOfInsurance(int64_t coinInsurance, Cards cardsDealer);

}  // namespace blackjack
