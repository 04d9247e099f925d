#pragma once

#include "games/videopoker/model/VideoPokerWinningHand.h"

// How a video poker machine judges five cards. It knows no player.
namespace standin::videopoker {

using namespace ::videopoker;
using gamekit::FiveCards;

// Some of the five cards, as a mask. The lowest bit is for the first card.
using Choice = uint32_t;

// The cards that make the hand what it is: without any of them it would pay less.
Choice winnersOf(const VideoPokerGameType& type, const FiveCards& cards);
// The cards to keep: a hand that pays; or else four to a flush, a pair, four to a straight, or the high cards.
// Deuces that are wild are kept alone, unless the hand with them is better.
Choice suggestedHolds(const VideoPokerGameType& type, const FiveCards& cards);

}  // namespace standin::videopoker
