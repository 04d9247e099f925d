#pragma once

#include "games/brannock/model/Match.h"
#include "standin/Random.h"

// Chooses moves for a seat. They are based on its own hand and on open cards only.
namespace standin::football {
using namespace ::brannock;

void moveThoughtfully(Match& match, int seat, Random& random);
// Makes any allowed move.
void moveAtRandom(Match& match, int seat, Random& random);
// Moves for a player whose time has run out: the first player, no power, and a kick on fourth down.
void moveByDefault(Match& match, int seat);

}  // namespace standin::football
