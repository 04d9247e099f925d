#pragma once

#include "games/brannock/model/Match.h"
#include "standin/Random.h"

// Moves for a seat that is awaited. They go by its own hand and by what lies open.
namespace standin::football {
using namespace ::brannock;

void moveThoughtfully(Match& match, int seat, Random& random);
// Any move that is allowed.
void moveAtRandom(Match& match, int seat, Random& random);
// For who has let the time pass: the first player, no power, the kick.
void moveByDefault(Match& match, int seat);

}  // namespace standin::football
