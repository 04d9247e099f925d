#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "base/Namespaces.h"

namespace platform {
class Json;
}

namespace brannock {
using namespace server;

using CardIds = std::vector<int32_t>;

enum class Kposition { QB, RB, WR, DL, LB, DB, Power };
// The signs of players. Each beats the next one, and the last beats the first.
enum class Ksign { Fist, Feather, Crosshair };
enum class Krarity { Common, Uncommon, Rare, Epic };
// What a power card does, apart from adding its value. All but the first have the player choose cards, or show him
// some.
enum class Kpower {
  Boost,
  DiscardCards,
  DiscardForFV,
  OpponentReveal,
  OpponentRevealAndDiscard,
  RevealPositionsForFV,
  RevealAndSetPlayerForFV,
  SwapSetPlayer,
};

// The names that keys of texts and pictures use: "QB", "fist", "common".
std::string_view nameOf(Kposition position);
std::string_view nameOf(Ksign sign);
std::string_view nameOf(Krarity rarity);

Ksign signOf(Kposition position);
bool fBeats(Kposition position, Kposition other);
// The position of the other side that this one beats.
Kposition preyOf(Kposition position);
// The three positions of a side.
std::vector<Kposition> positionsOf(bool fOffense);

struct CardData {
  int32_t id = 0;
  bool fOffense = true;
  Kposition position = Kposition::QB;
  Krarity rarity = Krarity::Common;
  int32_t value = 0;
  // What a power card does. A power is paid for with momentum.
  Kpower power = Kpower::Boost;
  int32_t cost = 0;
  std::string stName = {}, stTeam = {};

  bool fPlayer() const { return position != Kposition::Power; }
};

// All cards of the game.
class CardSet {
 public:
  // Reads cards, and leaves out those that make no sense.
  static CardSet read(const platform::Json& json);
  platform::Json write() const;

  void add(CardData card);
  bool fEmpty() const { return m_rgcard.empty(); }
  bool has(int32_t id) const { return id > 0 && (*this)[id].id == id; }
  // Finds a card. For an unknown id it is a nameless player card without value.
  const CardData& operator[](int32_t id) const;
  CardIds ids() const;

  // Sorts cards: players before powers, and the best first.
  void sort(CardIds& ids) const;
  int32_t cplayerIn(const CardIds& ids) const;
  // The mean value of the player cards among these.
  double meanValue(const CardIds& ids) const;

 private:
  std::vector<CardData> m_rgcard;  // sorted by id
};

// Removes one copy of each of these cards. Returns false, and removes nothing, unless all are there.
bool takeOut(CardIds& from, const CardIds& cards);

}  // namespace brannock
