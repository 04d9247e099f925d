/*
 * Defines the cards of the football game and deals decks and packs from them. Player ids run from
 * 1 in blocks of five per team, first the offence of all teams and then the defence; the powers
 * follow. slotOf() and athleteOf() turn an id into a position and an athlete by arithmetic alone,
 * and tierOf() derives value and rarity from the athlete's rank among his peers. allCards() builds
 * the set once, and the functions for decks and packs choose from it.
 */
#include "standin/brannock/Catalogue.h"

#include <algorithm>
#include <cmath>

#include "standin/sports/Leagues.h"

namespace standin::football {
namespace catalogue_cpp {

constexpr int32_t kTeams = 32, kPerSide = 5, kPlayersInDeck = 24;

struct Slot {
  Kposition position;
  int32_t depth;
};
// The first row is the offence, the second the defence. `depth` tells players of the same position
// in one team apart.
constexpr Slot kSlots[2][kPerSide] = {
    {{Kposition::QB, 0}, {Kposition::RB, 0}, {Kposition::RB, 1}, {Kposition::WR, 0}, {Kposition::WR, 1}},
    {{Kposition::DL, 0}, {Kposition::DL, 1}, {Kposition::LB, 0}, {Kposition::DB, 0}, {Kposition::DB, 1}}};

// A level of players: each position's best of 32 athletes are in the first, and so on. `placesOf32` is the last place
// in this level.
struct Tier {
  int32_t placesOf32, value;
  Krarity rarity;
};
// Must stay in ascending order, as the first match is taken. The last limit of 32 catches
// everybody, because the scaled place is always below 32.
constexpr Tier kTiers[] = {{1, 9, Krarity::Epic},    {2, 8, Krarity::Epic},      {4, 7, Krarity::Rare},
                           {6, 6, Krarity::Rare},    {10, 5, Krarity::Uncommon}, {14, 4, Krarity::Uncommon},
                           {19, 4, Krarity::Common}, {26, 3, Krarity::Common},   {32, 2, Krarity::Common}};

struct Power {
  Kpower power;
  int32_t value, cost;
  const char *stOffense, *stDefense;
};
// The order matters: ids are given out in this order, and deckOfMean() picks powers by their
// offset in it.
constexpr Power kPowers[] = {
    {Kpower::Boost, 2, 1, "Stiff Arm", "Hard Hit"},
    {Kpower::Boost, 3, 2, "Breakaway", "Blitz"},
    {Kpower::Boost, 5, 3, "Hail Mary", "Brick Wall"},
    {Kpower::DiscardCards, 1, 1, "Fresh Legs", "Rotation"},
    {Kpower::DiscardForFV, 0, 1, "All In", "Sell Out"},
    {Kpower::OpponentReveal, 1, 1, "Film Study", "Read the Play"},
    {Kpower::OpponentRevealAndDiscard, 2, 2, "Hard Count", "Shutdown"},
    {Kpower::RevealPositionsForFV, 0, 1, "Heavy Set", "Stack the Box"},
    {Kpower::RevealAndSetPlayerForFV, 2, 3, "Lead Blocker", "Double Team"},
    {Kpower::SwapSetPlayer, 0, 2, "Audible", "Late Shift"},
};

// For id 167, 166 / 160 = 1 selects the defence and 166 % 5 = 1 its second slot, the DL of depth
// 1.
const Slot& slotOf(int32_t id) {
  return kSlots[(id - 1) / (kTeams * kPerSide)][(id - 1) % kPerSide];
}

const Tier& tierOf(int32_t id) {
  int32_t cbetter = 0, cpeer = 0;
  for (int32_t other = 1; other < kFirstPowerOffense; ++other) {
    if (slotOf(other).position != slotOf(id).position) continue;
    ++cpeer;
    cbetter += athleteOf(other)->rank < athleteOf(id)->rank;
  }
  // Scales the place to 32 so that positions with one and two slots per team compare fairly. With
  // five better athletes, a QB among 32 is at 5 and gets value 6, while an RB among 64 is at 2 and
  // gets value 7. Equal ranks don't count as better.
  return *std::ranges::find_if(kTiers, [&](const Tier& tier) { return cbetter * 32 / cpeer < tier.placesOf32; });
}

CardSet makeCards() {
  CardSet set;
  for (int32_t id = 1; id < kFirstPowerOffense; ++id) {
    const Tier& tier = tierOf(id);
    set.add({.id = id,
             .fOffense = id <= kTeams * kPerSide,
             .position = slotOf(id).position,
             .rarity = tier.rarity,
             .value = tier.value,
             .stName = athleteOf(id)->name(),
             .stTeam = athleteOf(id)->team->stName});
  }
  int32_t id = kFirstPowerOffense;
  for (bool fOffense : {true, false}) {
    for (const Power& power : kPowers) {
      // `id` runs on across both sides, so the defence's powers start right after the last one of
      // the offence. Rarity follows from cost: a cost of 3 gives Krarity(2).
      set.add({id++, fOffense, Kposition::Power, Krarity(power.cost - 1), power.value, power.power, power.cost,
               fOffense ? power.stOffense : power.stDefense});
    }
  }
  return set;
}

}  // namespace catalogue_cpp

const sports::Athlete* athleteOf(int32_t id) {
  using namespace catalogue_cpp;
  static const std::vector<const sports::Athlete*> athletes = [] {
    // The null at index 0 lets ids serve as indices, since they start at 1.
    std::vector<const sports::Athlete*> all{nullptr};
    for (int32_t next = 1; next < kFirstPowerOffense; ++next) {
      // The remainder makes the teams start over for the defence: id 167 gives 166 / 5 = 33 and so
      // team 1, just as id 7 does.
      const sports::Team* team = sports::league(sports::KSport::ProFootball).teams[(next - 1) / kPerSide % kTeams];
      all.push_back(team->at(nameOf(slotOf(next).position), slotOf(next).depth));
    }
    return all;
  }();
  return id > 0 && id < kFirstPowerOffense ? athletes[id] : nullptr;
}

const CardSet& allCards() {
  static const CardSet set = catalogue_cpp::makeCards();
  return set;
}

CardIds deckOfMean(bool fOffense, double mean, Random& random) {
  using namespace catalogue_cpp;
  const CardSet& set = allCards();
  CardIds pool = set.ids(), deck;
  std::erase_if(pool, [&](int32_t id) { return set[id].fOffense != fOffense || !set[id].fPlayer(); });
  random.shuffle(pool);
  std::vector<Kposition> positions = positionsOf(fOffense);
  double owed = 0;
  for (int32_t i = 0; i < kPlayersInDeck; ++i) {
    // `owed` carries over what earlier picks were too high or too low, so errors don't add up.
    // With a mean of 3.75 the first pick aims at 5.25; if it takes a 5, -1.25 is left and the
    // second aims at 2.5.
    owed += mean;
    // Good players alternate with weak ones, so that every four of them have the wanted mean.
    double wanted = owed + std::array{1.5, 0., -1., 0.}[i % 4];
    auto best = std::ranges::min_element(pool, {}, [&](int32_t id) {
      // The penalty of 100 outweighs any difference in value, so the position comes first and the
      // value decides within it. Among equals the shuffled order decides.
      return std::abs(set[id].value - wanted) + (set[id].position == positions[i % 3] ? 0 : 100);
    });
    owed -= set[*best].value;
    deck.push_back(*best);
    // Keeps a player from being chosen twice. It has to come last, because erasing invalidates
    // `best`.
    pool.erase(best);
  }
  int32_t first = fOffense ? kFirstPowerOffense : kFirstPowerDefense;
  // Offsets into kPowers: the cheapest Boost twice, the next Boost, DiscardForFV and
  // SwapSetPlayer. With the random one below, 24 players and 6 powers make 30 cards.
  deck.insert(deck.end(), {first, first, first + 1, first + 4, first + 9});
  deck.push_back(first + std::array{2, 3, 6, 7, 8}[random.nextIntRange(5)]);
  return deck;
}

CardIds starterDeck(bool fOffense) {
  // The fixed seeds give each side the same starter deck every time.
  Random random(fOffense ? 7 : 11);
  CardIds deck = deckOfMean(fOffense, 3.75, random);
  // One card in five is a power.
  for (int32_t i = 0; i < Deck::kCards - catalogue_cpp::kPlayersInDeck; ++i) {
    // Swaps the powers from the end into places 4, 9, 14 and so on. For i = 4 this is place 24,
    // which by then holds the player moved there at i = 0, so no power is displaced.
    std::swap(deck[5 * i + 4], deck[catalogue_cpp::kPlayersInDeck + i]);
  }
  return deck;
}

int32_t drawCard(Krarity rarity, Random& random) {
  CardIds pool = allCards().ids();
  std::erase_if(pool, [&](int32_t id) { return allCards()[id].rarity != rarity; });
  return pool[random.nextIntRange(int32_t(pool.size()))];
}

CardIds drawPack(Random& random) {
  CardIds cards;
  while (std::ssize(cards) < Prices::kCardsInPack) {
    // Walks through the rarities and subtracts each share until the rest falls within one. The
    // shares must add up to at least 1000, or the walk would leave the table. Cards are drawn
    // independently, so a pack can hold duplicates.
    int32_t drawn = random.nextIntRange(1000), rarity = 0;
    while (drawn >= Prices::kPermilles[rarity]) drawn -= Prices::kPermilles[rarity++];
    cards.push_back(drawCard(Krarity(rarity), random));
  }
  return cards;
}

}  // namespace standin::football
