#pragma once

#include <cstdint>

// What the classic table's client and server agree on.
namespace blackjack::classic {

constexpr int32_t kDealerId = -2;
// The number of seats, which the server counts from 1.
constexpr int32_t kCseat = 6;

constexpr int32_t kRoundBets = 1, kRoundPlay = 2, kRoundInsurance = 6;

// The values of a player's `gameStatus`.
constexpr int32_t kStatusBroke = 0, kStatusPlaying = 1, kStatusSittingOut = 2, kStatusGone = 3, kStatusWaiting = 7;

// How long the screen takes, in milliseconds. The server waits for it.
namespace pace {
constexpr int32_t kCardFlight = 300, kCardTurn = 200;
constexpr int32_t kBetweenCards = 250, kBetweenDealerCards = 700;
constexpr int32_t kBetweenResults = 1000, kResultStays = 2500;

constexpr int32_t ofDeal(int32_t ccard, int32_t dtickBetween = kBetweenCards) {
  return ccard > 0 ? (ccard - 1) * dtickBetween + kCardFlight + kCardTurn : 0;
}
}  // namespace pace

}  // namespace blackjack::classic
