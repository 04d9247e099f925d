/*
 * Answers which cards of a board are covered and which of them the open card removes, and takes
 * cards off the board. Covering is computed from the cards' places at each call and isn't stored,
 * so a removal uncovers the cards below without a further step. Cards that are turned are compared
 * in each other's coordinates.
 */
#include "games/solitaire/lilypond/model/LilypondLayout.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <utility>

namespace solitaire::lilypond {
namespace lilypondLayout_cpp {

using base::Matrix;

// Cards whose edges overlap by no more than this only touch, and don't cover each other.
constexpr double kEdge = 3;
constexpr base::Rect kInside{kEdge, kEdge, CardDataLilypond::kWidth - 2 * kEdge, CardDataLilypond::kHeight - 2 * kEdge};

Matrix toBoard(const CardDataLilypond& card) {
  // The turn must come first, while the card's corner is at the origin. After the move it would
  // swing the card around the board's origin.
  return Matrix::rotation(card.rotation * std::numbers::pi / 180).then(Matrix::translation(card.x, card.y));
}

// True unless an edge of the first card separates the two. If it is true both ways, the cards overlap.
bool fReaches(const CardDataLilypond& card, const CardDataLilypond& other) {
  // Brings the other card into the first one's own coordinates, where the first is upright.
  return !toBoard(other).then(toBoard(card).inverse()).apply(kInside).intersection(kInside).fEmpty();
}

}  // namespace lilypondLayout_cpp

bool CardDataLilypond::fCardDataRemoves(const CardDataLilypond& other) const {
  if (fWild()) return true;
  // Ace and king are 12 ranks apart, which is kRanks - 1.
  int32_t distance = std::abs(card.numberAceLow() - other.card.numberAceLow());
  return distance == 1 || distance == Card::kRanks - 1;
}

bool CardDataLilypond::fOverlaps(const CardDataLilypond& other) const {
  using namespace lilypondLayout_cpp;
  // Upright cards need no matrices. They overlap if they are less than 74 apart in x and 94 in y,
  // so neighbours in a row, 84 apart, don't.
  if (!rotation && !other.rotation)
    return std::abs(x - other.x) < kInside.width && std::abs(y - other.y) < kInside.height;
  return fReaches(*this, other) && fReaches(other, *this);
}

base::Point CardDataLilypond::center() const {
  return lilypondLayout_cpp::toBoard(*this).apply(base::Point{kWidth / 2, kHeight / 2});
}

const CardDataLilypond* LilypondLayout::getCardByName(std::string_view name) const {
  auto found = std::ranges::find(rgCardData, name, &CardDataLilypond::cardName);
  // Points into rgCardData, so it holds only until the cards change, as in removeCard().
  return found == rgCardData.end() ? nullptr : &*found;
}

bool LilypondLayout::fCovered(const CardDataLilypond& card) const {
  for (const CardDataLilypond& other : rgCardData) {
    // Only a higher z covers, which also keeps the card from covering itself.
    if (other.z > card.z && other.fOverlaps(card)) return true;
  }
  return false;
}

const CardDataLilypond* LilypondLayout::getHint(const CardDataLilypond& cardOpen) const {
  for (const CardDataLilypond& card : rgCardData) {
    if (cardOpen.fCardDataRemoves(card) && !fCovered(card)) return &card;
  }
  return nullptr;
}

// The name must be on the board. Call getWinningsForNextCard() before this, since the front amount
// is dropped here.
CardDataLilypond LilypondLayout::removeCard(std::string_view name) {
  auto found = std::ranges::find(rgCardData, name, &CardDataLilypond::cardName);
  CardDataLilypond card = *found;
  rgCardData.erase(found);
  // Hands the power-up over to the player, so the returned card no longer has it.
  if (card.hasPowerUp()) rgpowerup.push_back(std::exchange(card.powerUp, Ksolitairepowerup::none));
  if (!rgcoinWinnings.empty()) rgcoinWinnings.erase(rgcoinWinnings.begin());
  return card;
}

}  // namespace solitaire::lilypond
