#pragma once

#include <string_view>
#include <vector>

#include "gamekit/cards/model/Card.h"
#include "standin/Random.h"

namespace standin {

class World;
using gamekit::Card;

// So many decks, shuffled. Each card has an id of its own, from 0: its code, plus 52 for each deck before its own.
// A copy goes on as the shoe would.
class Shoe {
 public:
  Shoe(int32_t cdeck, Random random);
  static Card cardOf(int32_t id) { return Card(id % Card::kCount); }

  int32_t cleft() const { return m_cleft; }
  // They throw when it is empty.
  int32_t drawId();
  Card draw() { return cardOf(drawId()); }

  // All cards go back in, and are shuffled anew.
  void refill();

  // Brings cards to the top, the first of them topmost: "As,10h", or "8,8,K" for any suit. Throws for one that isn't
  // left.
  void stack(std::string_view stCards);
  // The same with the cards of a setting, which then loses them.
  void stackAsSet(World& world, std::string_view key = "cards");

 private:
  // The first `m_cleft` are in the shoe, the top last. Until it is stacked, a card is only
  // chosen as it is drawn, so that a hand of six cards doesn't cost the shuffle of hundreds.
  std::vector<int32_t> m_rgid;
  int32_t m_cleft, m_cordered = 0;
  Random m_random;
};

}  // namespace standin
