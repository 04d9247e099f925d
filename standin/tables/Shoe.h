#pragma once

#include <string_view>
#include <vector>

#include "gamekit/cards/model/Card.h"
#include "standin/Random.h"

namespace standin {

class World;
using gamekit::Card;

// A number of shuffled decks. Each card has an id, from 0: its code, plus 52 for each deck before its own. A copy of a
// shoe continues with the same cards.
class Shoe {
 public:
  Shoe(int32_t cdeck, Random random);
  static Card cardOf(int32_t id) { return Card(id % Card::kCount); }

  int32_t cleft() const { return m_cleft; }
  // These functions draw a card, and throw if the shoe is empty.
  int32_t drawId();
  Card draw() { return cardOf(drawId()); }

  // Returns all cards, and shuffles them.
  void refill();

  // Puts cards on top, the first one topmost: "As,10h", or "8,8,K" for any suit. Throws if one of them isn't left.
  void stack(std::string_view stCards);
  // Puts the cards on top that this setting lists, and removes the setting.
  void stackAsSet(World& world, std::string_view key = "cards");

 private:
  // The first `m_cleft` cards are in the shoe, the top one last. They aren't shuffled in advance: a card is chosen when
  // it is drawn, so that a hand of six cards doesn't cost the shuffling of hundreds.
  std::vector<int32_t> m_rgid;
  int32_t m_cleft, m_cordered = 0;
  Random m_random;
};

}  // namespace standin
