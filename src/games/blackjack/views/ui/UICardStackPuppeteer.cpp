/*
 * Turns lists of hands into moving cards. setData() compares the new hands with those shown: it
 * sweeps away what is gone, makes stacks for new hands, requests missing cards and arranges the
 * stacks. Requested cards wait in the DealQueue that is passed in, which calls deal() for one at a
 * time; turn() and onTurned() follow after delays. Totals and stamps come as cards are turned, and
 * `complete` fires when no requested card is left.
 */
#include "games/blackjack/views/ui/UICardStackPuppeteer.h"

#include <algorithm>
#include <numbers>

#include "gamekit/cards/SpriteCard.h"
#include "games/blackjack/SoundBlackjack.h"
#include "games/blackjack/model/BlackjackLayout.h"
#include "games/blackjack/views/game/CardHandStack.h"

namespace blackjack::classic {

namespace uiCardStackPuppeteer_cpp {

using Layout = BlackjackLayout;

constexpr double kScaleOpen = Layout::CARD_HAND_OPEN.scale;
constexpr Spread kRowOfDealer{.middle = {0, -55}, .dx = 150, .widthMost = 620, .scale = kScaleOpen};
constexpr Spread kFan{.middle = {Layout::CARD_HAND_OPEN.x, Layout::CARD_HAND_OPEN.y},
                      .dx = 100,
                      .widthMost = 270,
                      .drotation = 0.2,
                      .scale = kScaleOpen};
// It has no middle, because spreadOf() fills that in for each stack.
constexpr Spread kStack{.dx = 34, .widthMost = 68, .drotation = 0.07, .scale = 0.42};
// The distance between the stacks above an open hand.
constexpr double kDxStacksAbove = 180;

}  // namespace uiCardStackPuppeteer_cpp

void DealQueue::add(const Entry& entry) {
  m_rgentryNew.push_back(entry);
  // The short wait lets all requests made in one go arrive first, so that dealNext() can sort them
  // together. If the timer is running, the new entry waits for its next turn.
  if (!m_timer.fPending()) m_timer.start(1, {this, &DealQueue::dealNext});
}

void DealQueue::dealNext() {
  // Sorts by card and then by place: (1, 0), (0, 2), (0, 0) becomes (0, 0), (0, 2), (1, 0). Equal
  // entries, as from two hands of one seat, keep their order. Only new entries are sorted, so they
  // don't overtake those already in the queue.
  std::ranges::stable_sort(m_rgentryNew, {}, [](const Entry& entry) { return std::pair(entry.icard, entry.iplace); });
  m_queue.insert(m_queue.end(), m_rgentryNew.begin(), m_rgentryNew.end());
  m_rgentryNew.clear();
  if (m_queue.empty()) return;
  Entry entry = m_queue.front();
  m_queue.pop_front();
  // Started before the card is dealt, so that an add() made during deal() finds the timer pending
  // and can't cut the pause short. It runs after the last card too, which spaces a later request
  // from it.
  m_timer.start(entry.dtickAfter, {this, &DealQueue::dealNext});
  entry.deal();
}

UICardStackPuppeteer::UICardStackPuppeteer(Autocleaner* owner, Container* holder, int32_t iplace, DealQueue* queue,
                                           Sounds* sounds)
    : SubscriberBase(owner), m_holder(holder), m_iplace(iplace), m_queue(queue), m_sounds(sounds) {}

// Changes of the hands

void UICardStackPuppeteer::setData(const std::vector<Hand>& hands) {
  // True on the first call only, even if that call brings no hands.
  bool fAtOnce = std::exchange(m_fFirst, false);
  // A hand without cards counts as gone, so no shown stack is without a hand that has cards.
  std::erase_if(m_rgshown, [&](const Shown& shown) {
    auto hand = std::ranges::find(hands, shown.stack->handID, &Hand::handID);
    bool fGone = hand == hands.end() || hand->cardAC.empty();
    if (fGone) sweep(shown.stack);
    return fGone;
  });
  // New hands come first: after a split, the new hand has to take its card before the old hand gives it up.
  for (const Hand& hand : hands) {
    // This pass makes all missing stacks before takeCards() changes any old one. The reference is
    // used at once, because a later shownOf() can move the vector's elements.
    if (!hand.cardAC.empty()) shownOf(hand).fDoubled = hand.doubleBet > 0;
  }
  for (const Hand& hand : hands) {
    if (!hand.cardAC.empty()) takeCards(shownOf(hand).stack, hand.cardAC, fAtOnce);
  }
  arrange(fAtOnce);
  // Done for unchanged hands as well, since a doubled bet can alter the stamp without a new card.
  for (const Shown& shown : m_rgshown) showDetails(shown, fAtOnce);
}

UICardStackPuppeteer::Shown& UICardStackPuppeteer::shownOf(const Hand& hand) {
  auto found = std::ranges::find(m_rgshown, hand.handID, [](const Shown& shown) { return shown.stack->handID; });
  if (found != m_rgshown.end()) return *found;
  auto stack = make<CardHandStack>(this, hand.handID);
  m_holder->addChild(stack);
  // Needs at least one card, which setData() checks before it calls.
  slideSplitCard(stack, hand.cardAC[0]);
  return m_rgshown.emplace_back(Shown{stack});
}

void UICardStackPuppeteer::slideSplitCard(CardHandStack* to, int32_t code) {
  CardHandStack* from = nullptr;
  for (const Shown& shown : m_rgshown) {
    const std::vector<CardHandStack::Held>& cards = shown.stack->cards;
    // The giving hand must have exactly two cards, the second turned and equal to the new hand's
    // first. If several fit, the hand in turn wins, and otherwise the first one found.
    bool fPair = cards.size() == 2 && cards[1].code == code && cards[1].fTurned;
    if (fPair && (!from || shown.stack->handID == activeHandIndex)) from = shown.stack;
  }
  // No pair fits, so this is an ordinary new hand and takeCards() will have its first card dealt.
  if (!from) return;
  // The old sprite is handed to add() before it is taken away. Afterwards the old hand has one
  // card left, and its replacement is dealt like any other.
  to->add(code, from->cards[1].sprite);
  takeAway(from->cards[1].sprite);
  from->cards.pop_back();
}

void UICardStackPuppeteer::sweep(CardHandStack* stack) {
  for (const CardHandStack::Held& held : stack->cards) held.sprite->flyTo(spotOfDeck(), pace::kCardFlight);
  // Emptied first, so that total and stamp are updated for a hand without cards. The stack fades
  // for as long as the cards fly and then leaves its parent.
  stack->cards.clear();
  stack->showTotal();
  stack->showStamp({}, true);
  stack->fadeOut(stack, pace::kCardFlight, {stack, &DisplayObject::removeFromParent, true});
}

// Makes a hand's cards match. Cards that are the same stay, and a card that lay face down is turned in its place.
void UICardStackPuppeteer::takeCards(CardHandStack* stack, const std::vector<int32_t>& codes, bool fAtOnce) {
  std::vector<CardHandStack::Held>& cards = stack->cards;
  std::size_t ckept = 0;
  // Counts the cards that can stay from the start. Shown K, 5, 9 against K, 6 keeps one: 5 and 9
  // are removed and 6 is added. Shown K and a face-down card against K, 7 keeps both, and the
  // second is turned.
  while (ckept < std::min(cards.size(), codes.size()) &&
         (cards[ckept].code == codes[ckept] || cards[ckept].code == Card::kFaceDown)) {
    ++ckept;
  }
  for (; cards.size() > ckept; cards.pop_back()) takeAway(cards.back().sprite);

  for (std::size_t icard = 0; icard < codes.size(); ++icard) {
    if (icard < ckept && cards[icard].code == codes[icard]) continue;
    if (icard >= ckept) stack->add(codes[icard]);
    CardHandStack::Held& held = cards[icard];
    // Recorded before the card is dealt, so that another setData() in the meantime sees it as
    // present and doesn't request it again.
    held.code = codes[icard];
    held.fTurned = fAtOnce;
    if (fAtOnce) {
      held.sprite->setVisible(true);
      held.sprite->setCard(Card(held.code));
    } else {
      // Each request counted here must reach onTurned() once, or `complete` would never fire.
      ++m_ccardPending;
      m_queue->add({int32_t(icard),
                    m_iplace,
                    dtickBetweenCards,
                    {this, &UICardStackPuppeteer::deal, stack, held.sprite.get(), held.code}});
    }
  }
}

// The places of the hands

void UICardStackPuppeteer::arrange(bool fAtOnce) {
  auto active = std::ranges::find(m_rgshown, activeHandIndex, [](const Shown& shown) { return shown.stack->handID; });
  // A single hand is open even if no hand is in turn. With several, it is the one in turn, or -1
  // if there is none.
  int32_t indexOpen = m_rgshown.size() == 1 ? 0 : active == m_rgshown.end() ? -1 : int32_t(active - m_rgshown.begin());
  for (int32_t index = 0; index < std::ssize(m_rgshown); ++index) {
    m_rgshown[index].stack->arrange(spreadOf(index, indexOpen), fAtOnce);
  }
}

// How a hand is spread. A single hand, or the one whose turn it is, lies open. The others are stacks, which make room
// for an open hand.
Spread UICardStackPuppeteer::spreadOf(int32_t index, int32_t indexOpen) const {
  using namespace uiCardStackPuppeteer_cpp;
  if (m_iplace == kIplaceDealer) return kRowOfDealer;
  if (index == indexOpen) return kFan;
  Spread stack = kStack;
  stack.middle = Layout::CARD_STACK[index].at();
  if (indexOpen >= 0) {
    // Numbers the closed stacks without the open one and centers them. Of three hands with the
    // middle one open, the others get -0.5 and 0.5, so they lie at -90 and 90. Of two, the closed
    // one lies at 0.
    double offset = index - (index > indexOpen) - (double(m_rgshown.size()) - 2) / 2;
    stack.middle = {offset * kDxStacksAbove, Layout::CARD_STACK[2].y};
  }
  return stack;
}

Spot UICardStackPuppeteer::spotOfDeck() const {
  const DisplayLayout& deck = BlackjackLayout::DEALER_DECK;
  Container* seat = m_holder->parent();
  // The deck's place is given in the coordinates of the seat's parent and has to be converted to
  // the holder's. The holder must therefore be in a seat that has a parent itself. The rotation
  // changes from degrees to radians.
  return {seat->parent()->matrixTo(m_holder).apply(deck.at()), deck.rotation * std::numbers::pi / 180, deck.scale};
}

// Dealing. Each card goes through all three steps, even if its hand has been swept away meanwhile.

void UICardStackPuppeteer::deal(CardHandStack* stack, SpriteCard* sprite, int32_t code) {
  // A visible sprite is a face-down card that already lies in the hand, and a disposed one was
  // removed while it waited. Neither flies, but both go on, so that the count of pending cards
  // comes out right.
  if (sprite->fVisible() || sprite->fDisposed()) return turn(stack, sprite, code);
  // Placed at the deck before gather(), so that the flight starts there.
  sprite->place(spotOfDeck());
  sprite->setVisible(true);
  stack->gather(false);
  m_queue->cardLeaves.fire();
  after(this, pace::kCardFlight, {this, &UICardStackPuppeteer::turn, stack, sprite, code});
}

void UICardStackPuppeteer::turn(CardHandStack* stack, SpriteCard* sprite, int32_t code) {
  // A card that is still unknown stays face down without a sound, but takes the same time as one
  // that is turned.
  if (Card(code).fKnown() && !sprite->fDisposed()) {
    sprite->flipTo(Card(code), pace::kCardTurn);
    m_sounds->play(SoundBlackjack::ksoundCardflip);
  }
  after(this, pace::kCardTurn, {this, &UICardStackPuppeteer::onTurned, stack, sprite, code});
}

void UICardStackPuppeteer::onTurned(CardHandStack* stack, SpriteCard* sprite, int32_t code) {
  // The code is compared as well as the sprite: if a face-down card has been given its value
  // meanwhile, the end of its first deal must not mark it as turned.
  for (CardHandStack::Held& held : stack->cards) held.fTurned |= held.sprite == sprite && held.code == code;
  for (const Shown& shown : m_rgshown) showDetails(shown, false);
  if (--m_ccardPending == 0) complete.fire();
}

void UICardStackPuppeteer::showDetails(const Shown& shown, bool fAtOnce) {
  CardHandStack& stack = *shown.stack;
  bool fDealer = m_iplace == kIplaceDealer;
  // The dealer's total is updated with each card, while a seat's waits until all the hand's cards
  // are turned.
  if (fDealer || stack.fAllTurned()) stack.showTotal();
  if (!stack.fAllTurned()) return;

  int32_t value = stack.total().value;
  if (value > kTwentyOne) {
    SoundBlackjack::File sound = fDealer ? SoundBlackjack::ksoundBustDealer : SoundBlackjack::ksoundBustPlayer;
    // This method runs for every hand after each card, so the sound depends on what showStamp()
    // returns and would otherwise repeat.
    if (stack.showStamp("bust", fAtOnce)) m_sounds->play(sound);
  } else if (value == kTwentyOne && stack.cards.size() == 2 && m_rgshown.size() == 1) {
    if (stack.showStamp("blackjack", fAtOnce)) m_sounds->play(SoundBlackjack::ksoundBlackjack21);
  } else {
    // Reached only without a bust or blackjack, so a doubled hand worth 22 shows "bust" and not
    // "double".
    stack.showStamp(shown.fDoubled ? "double" : "", fAtOnce);
  }
}

}  // namespace blackjack::classic
