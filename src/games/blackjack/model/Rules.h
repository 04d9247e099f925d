#pragma once

#include <cstdint>
#include <span>

#include "base/Namespaces.h"

// The rules of both tables, for the client and the stand-in. A card is its code, whichever deck of the shoe it is from.
// A negative code is a card that lies face down, and counts nothing.
namespace blackjack {

using namespace gamekit;

using Cards = std::span<const int32_t>;

constexpr int32_t kTwentyOne = 21, kPointsAce = 11;
constexpr int32_t kCdeck = 3, kChandMost = 4;

// The points of one card, where an ace counts 11.
int32_t pointsOf(int32_t card);

struct Total {
  int32_t value = 0;
  bool fSoft = false;  // whether an ace counts 11 in it
};
Total totalOf(Cards cards);

// True for twenty-one with two cards, which is a blackjack unless the hand comes from a split.
bool fNatural(Cards cards);

enum class Khandresult { None, PlayerBlackjack, PlayerWin, Push, DealerBlackjack, PlayerLoss, PlayerBust };
Khandresult resultOf(Cards cards, bool fSplit, Cards cardsDealer);

// What the player gets back: the stake and the winnings together.
int64_t coinsReturned(Khandresult khandresult, int64_t coinBet);
int64_t coinsReturnedOfInsurance(int64_t coinInsurance, Cards cardsDealer);

}  // namespace blackjack
