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
// Each beats the next, and the last the first.
enum class Ksign { Fist, Feather, Crosshair };
enum class Krarity { Common, Uncommon, Rare, Epic };
// What a power card does beside adding its value. From the second on, the player chooses or is shown cards.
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

// "QB", "fist", "common": for texts and pictures.
std::string_view nameOf(Kposition position);
std::string_view nameOf(Ksign sign);
std::string_view nameOf(Krarity rarity);

Ksign signOf(Kposition position);
bool fBeats(Kposition position, Kposition other);
// Of the other side, the one that it beats.
Kposition preyOf(Kposition position);
// The three of a side.
std::vector<Kposition> positionsOf(bool fOffense);

struct CardData {
  int32_t id = 0;
  bool fOffense = true;
  Kposition position = Kposition::QB;
  Krarity rarity = Krarity::Common;
  int32_t value = 0;
  // Of a power card; its cost is momentum.
  Kpower power = Kpower::Boost;
  int32_t cost = 0;
  std::string stName = {}, stTeam = {};

  bool fPlayer() const { return position != Kposition::Power; }
};

// All cards of the game.
class CardSet {
 public:
  // Leaves out what makes no sense.
  static CardSet read(const platform::Json& json);
  platform::Json write() const;

  void add(CardData card);
  bool fEmpty() const { return m_rgcard.empty(); }
  bool has(int32_t id) const { return id > 0 && (*this)[id].id == id; }
  // An unknown id is a nameless player without value.
  const CardData& operator[](int32_t id) const;
  CardIds ids() const;

  // Players before powers, the best first.
  void sort(CardIds& ids) const;
  int32_t cplayerIn(const CardIds& ids) const;
  // Of the players among them.
  double meanValue(const CardIds& ids) const;

 private:
  std::vector<CardData> m_rgcard;  // by their ids
};

// Takes one copy of each out. False, and nothing is taken, unless all are there.
bool takeOut(CardIds& from, const CardIds& cards);

}  // namespace brannock
