/*
 * Shows one hand of cards with its total and a stamp, and keeps for each card its code, its sprite
 * and whether it has been turned. Cards are added first and moved afterwards: arrange() stores the
 * spread and gather() sends the visible cards to their spots in it. The total counts a card's code
 * only once the card is marked as turned, so callers refresh it with showTotal() after such a
 * change.
 */
#include "games/blackjack/views/game/CardHandStack.h"

#include <algorithm>
#include <cmath>

#include "display/slicing_tiling/Slice.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "gamekit/cards/SpriteCard.h"
#include "games/blackjack/controllers/BlackjackAssets.h"
#include "games/blackjack/model/BlackjackLayout.h"
#include "games/blackjack/views/game/BlackjackTFHelper.h"
#include "services/tweening/Tweener.h"

namespace blackjack::classic {

namespace cardHandStack_cpp {
constexpr double kWidthTotal = 150, kHeightTotal = 72;
// Distances from a card's middle, at its full size.
constexpr double kDyTotal = 215, kDyStamp = 30;
constexpr int32_t kDtickStamp = 250;
}  // namespace cardHandStack_cpp

// The order of the children sets what covers what: the total lies over the cards, and the stamp
// over both.
CardHandStack::CardHandStack(Autocleaner* owner, int32_t handID) : SpriteView(owner), handID(handID) {
  using namespace cardHandStack_cpp;
  m_total->addChild(
      mkSlice(BlackjackAssets::txShared("frames/winnings_bg"), Slice9(34, 34, 34, 34), kWidthTotal, kHeightTotal));
  m_total->addChild(m_labelTotal = mkLabelString("", BlackjackTFHelper::MED_WHITE, kWidthTotal, kHeightTotal));
  m_total->alignPivot();
  m_total->setVisible(false);
  addChild(m_layerCards);
  addChild(m_total);
  addChild(m_layerStamp);
}

void CardHandStack::add(int32_t code, SpriteCard* spriteBefore) {
  auto sprite = make<SpriteCard>(this, txman(), spriteBefore ? spriteBefore->card() : Card());
  // A card without an earlier sprite starts blank and hidden. One that has lain on the table keeps
  // its face and place, so the next gather() can fly it from there.
  sprite->setVisible(spriteBefore != nullptr);
  if (spriteBefore)
    sprite->place({{spriteBefore->x(), spriteBefore->y()}, spriteBefore->rotation(), spriteBefore->scaleX()});
  m_layerCards->addChild(sprite);
  cards.push_back({code, sprite, spriteBefore != nullptr});
}

void CardHandStack::arrange(const Spread& spread, bool fAtOnce) {
  using namespace cardHandStack_cpp;
  m_spread = spread;
  m_total->setPosition(spread.middle.x, spread.middle.y + kDyTotal * spread.scale);
  m_layerStamp->setPosition(spread.middle.x, spread.middle.y + kDyStamp * spread.scale);
  // The square makes the stamp shrink faster than the cards: at half the open hand's scale it is
  // drawn at a quarter.
  m_layerStamp->setScale(std::pow(spread.scale / BlackjackLayout::CARD_HAND_OPEN.scale, 2));
  gather(fAtOnce);
}

void CardHandStack::gather(bool fAtOnce) {
  // The count is used as an index limit, so visible cards must come before hidden ones in the
  // vector. Hidden cards take no room in the spread.
  auto cshown = int32_t(std::ranges::count_if(cards, [](const Held& held) { return held.sprite->fVisible(); }));
  for (int32_t icard = 0; icard < cshown; ++icard) {
    Spot spot = m_spread.spot(icard, cshown);
    fAtOnce ? cards[icard].sprite->place(spot) : cards[icard].sprite->flyTo(spot, pace::kCardFlight);
  }
}

Total CardHandStack::total() const {
  std::vector<int32_t> codes;
  // Unturned cards go in as face down, so the total doesn't give away their codes.
  for (const Held& held : cards) codes.push_back(held.fTurned ? held.code : Card::kFaceDown);
  return totalOf(codes);
}

// True for an empty hand too.
bool CardHandStack::fAllTurned() const {
  return std::ranges::all_of(cards, &Held::fTurned);
}

void CardHandStack::showTotal() {
  auto [value, fSoft] = total();
  // A soft 17 reads "7/17", while a soft 21 reads just "21". A total of 0 hides the box.
  m_labelTotal->setSt(fSoft && value < kTwentyOne ? text(value - 10, "/", value) : text(value));
  m_total->setVisible(value > 0);
}

// Returns true only if the stamp's animation has begun: a repeated, removed or instantly placed
// stamp gives false.
bool CardHandStack::showStamp(std::string_view stStamp, bool fAtOnce) {
  if (stStamp == m_stStamp) return false;
  m_stStamp = stStamp;
  m_layerStamp->removeChildren(true);
  if (stStamp.empty()) return false;
  Ref<ImageX> stamp = mkImage(BlackjackAssets::txShared(text("icons/", stStamp)));
  stamp->alignPivot();
  m_layerStamp->addChild(stamp);
  if (fAtOnce) return false;
  mkTweener(stamp, cardHandStack_cpp::kDtickStamp, &EasingBack::easeOut)
      ->tweenFromTo("scaleX", 2, 1)
      ->tweenFromTo("scaleY", 2, 1)
      ->start();
  return true;
}

}  // namespace blackjack::classic
