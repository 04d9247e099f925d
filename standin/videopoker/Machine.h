#pragma once

#include "games/videopoker/model/VideoPokerWinningHand.h"

// What a video poker machine makes of five cards. It knows no player.
namespace standin::videopoker {

using namespace ::videopoker;
using gamekit::FiveCards;

// A choice among the five: a bit for each, the first card's lowest.
using Choice = uint32_t;

// Those without which the hand would pay less.
Choice winnersOf(const VideoPokerGameType& type, const FiveCards& cards);
// A hand that pays, else four to a flush, a pair, four to a straight, or the high cards.
Choice suggestedHolds(const VideoPokerGameType& type, const FiveCards& cards);

}  // namespace standin::videopoker
