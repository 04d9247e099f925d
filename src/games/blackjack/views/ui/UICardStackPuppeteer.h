#pragma once

#include <deque>

#include "base/Event.h"
#include "core/broadcasting/SubscriberBase.h"
#include "core/helpers/Delayer.h"
#include "games/blackjack/model/BlackjackGameCore.h"
#include "games/blackjack/model/Rules.h"

namespace glaze {
class Container;
}

namespace gamekit {
class Sounds;
class SpriteCard;
struct Spot;
struct Spread;
}  // namespace gamekit

namespace blackjack::classic {

class CardHandStack;

// The queue in which all cards of the table wait to be dealt, since the dealer has one pair of hands. Cards that are
// requested together go round the table: everybody's first card before anybody's second.
class DealQueue : public SubscriberBase {
 public:
  struct Entry {
    int32_t icard, iplace;
    int32_t dtickAfter;  // the pause before the next card
    Callback<void()> deal;
  };

  explicit DealQueue(Autocleaner* owner) : SubscriberBase(owner) {}

  Event<> cardLeaves;

  void add(const Entry& entry);

 private:
  void dealNext();

  std::vector<Entry> m_rgentryNew;
  std::deque<Entry> m_queue;
  Timer m_timer{this};
};

// Shows the hands of one seat, or the dealer's. It is given all of them each time, and deals the new cards. The cards
// that it is given first aren't dealt: they lie there at once.
class UICardStackPuppeteer : public SubscriberBase {
 public:
  static constexpr int32_t kIplaceDealer = kCseat + 1;

  // `iplace` counts the seats from the left of the screen.
  UICardStackPuppeteer(Autocleaner* owner, glaze::Container* holder, int32_t iplace, DealQueue* queue, Sounds* sounds);

  // Fired when the last card that had to be dealt has been turned.
  Event<> complete;
  // The id of the hand in turn, or -1.
  int32_t activeHandIndex = -1;
  int32_t dtickBetweenCards = pace::kBetweenCards;

  bool isWaitingForFlip() const { return m_ccardPending > 0; }
  // Shows these hands. An empty list sweeps the cards away.
  void setData(const std::vector<Hand>& hands);

 private:
  struct Shown {
    Ref<CardHandStack> stack;
    bool fDoubled = false;
  };

  Shown& shownOf(const Hand& hand);
  void sweep(CardHandStack* stack);
  void slideSplitCard(CardHandStack* to, int32_t code);
  void takeCards(CardHandStack* stack, const std::vector<int32_t>& codes, bool fAtOnce);
  void arrange(bool fAtOnce);
  Spread spreadOf(int32_t index, int32_t indexOpen) const;
  Spot spotOfDeck() const;

  void deal(CardHandStack* stack, SpriteCard* sprite, int32_t code);
  void turn(CardHandStack* stack, SpriteCard* sprite, int32_t code);
  void onTurned(CardHandStack* stack, SpriteCard* sprite, int32_t code);
  void showDetails(const Shown& shown, bool fAtOnce);

  const Ref<glaze::Container> m_holder;
  const int32_t m_iplace;
  const Ref<DealQueue> m_queue;
  const Ref<Sounds> m_sounds;

  std::vector<Shown> m_rgshown;
  int32_t m_ccardPending = 0;
  bool m_fFirst = true;
};

}  // namespace blackjack::classic
