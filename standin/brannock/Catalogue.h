#pragma once

#include "games/brannock/model/Collection.h"
#include "standin/Random.h"

namespace standin::sports {
struct Athlete;
}

// The game's cards. 1 to 160 are the offence of the sports world's 32 teams, 161 to 320 their defence. Ten powers for
// each side follow.
namespace standin::football {
using namespace ::brannock;

constexpr int32_t kFirstPowerOffense = 321, kFirstPowerDefense = 331;

const CardSet& allCards();
// The athlete on a card; none for a power.
const sports::Athlete* athleteOf(int32_t id);

// A deck of 24 players, whose mean value is about `mean`, and six powers.
CardIds deckOfMean(bool fOffense, double mean, Random& random);
// The deck that every new player has, in the order in which his first match deals it.
CardIds starterDeck(bool fOffense);
CardIds drawPack(Random& random);
int32_t drawCard(Krarity rarity, Random& random);

}  // namespace standin::football
