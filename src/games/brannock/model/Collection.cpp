/*
 * Decides which cards may go into a deck, and builds decks by that same rule. objectionTo judges
 * one more card against the deck as it stands, and both fLegal and fill go through it, so a change
 * there affects checking and filling alike.
 */
#include "games/brannock/model/Collection.h"

#include <algorithm>

namespace brannock {

int32_t Holdings::countOf(int32_t id) const {
  auto found = mp_id_count.find(id);
  return found == mp_id_count.end() ? 0 : found->second;
}

int32_t Deck::countOf(int32_t idCard) const {
  return int32_t(std::ranges::count(cards, idCard));
}

Deck::Objection Deck::objectionTo(const CardData& card, const CardSet& set, const Holdings& holdings) const {
  if (std::ssize(cards) >= kCards) return Objection::Full;
  if (card.fOffense != fOffense) return Objection::OtherSide;
  if (countOf(card.id) >= kCopiesMost) return Objection::TwoAlready;
  if (countOf(card.id) >= holdings.countOf(card.id)) return Objection::NoneLeft;
  if (!card.fPlayer() && std::ssize(cards) - set.cplayerIn(cards) >= kPowersMost) return Objection::TooManyPowers;
  return Objection::None;
}

bool Deck::fLegal(const CardSet& set, const Holdings& holdings) const {
  Deck built{.fOffense = fOffense};
  for (int32_t idCard : cards) {
    // An unknown id yields the blank card with id 0, which is refused as long as the holdings have
    // no entry for 0.
    if (built.objectionTo(set[idCard], set, holdings) != Objection::None) return false;
    built.cards.push_back(idCard);
  }
  return true;
}

void Deck::fill(const CardSet& set, const Holdings& holdings) {
  constexpr int32_t kPlayersWanted = 24;
  CardIds best = set.ids();
  set.sort(best);
  // In the second pass, more players fill the places for which there weren't enough powers.
  for (int32_t cplayerMost : {kPlayersWanted, kCards}) {
    for (int32_t idCard : best) {
      // Takes further copies of a card until objectionTo refuses. Players come first in the order,
      // so the first pass stops them at 24 and leaves places for powers. Cards already in the deck
      // stay, and with small holdings it may not get full.
      while (objectionTo(set[idCard], set, holdings) == Objection::None &&
             (!set[idCard].fPlayer() || set.cplayerIn(cards) < cplayerMost)) {
        cards.push_back(idCard);
      }
    }
  }
}

const Deck* Collection::deck(int32_t id) const {
  auto found = std::ranges::find(decks, id, &Deck::id);
  // Points into the vector, so it is valid only until the decks are changed.
  return found == decks.end() ? nullptr : &*found;
}

}  // namespace brannock
