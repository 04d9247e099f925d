#pragma once

#include "games/blackjack/views/ui/UICardStackPuppeteer.h"

namespace blackjack::classic {

class BlackjackCore;
class DealerInterface;
class InsurancePopup;

// Drives the dealer's side: her cards, her reactions, and her offer of insurance.
class UIDealerPuppeteer : public SubscriberBase {
 public:
  UIDealerPuppeteer(BlackjackCore* core, DealerInterface* puppet, DealQueue* queue, bool fHula);

  // Fired when the cards of the showdown have been dealt. The table doesn't wait for the cards that she gets during a
  // hand.
  Event<> complete;
  // The offer of insurance. The table's builder adds it to the stage, above the seats.
  const Ref<InsurancePopup> insurancePopup;

  void setData(const std::vector<int32_t>& cards);
  // Shows the dealer's final hand. Without a showdown there is nothing to deal.
  void setShowdown(const Showdown* showdown);
  // Plays a reaction: "win1", "win2", "lose1", "lose2" or "push".
  void playDealerAnimation(std::string_view stReaction);
  void buyInsurance(bool fBuy);

 private:
  void onCardsDealt();
  void showInsurance(int32_t amount);

  BlackjackCore* const m_core;  // its owner
  const Ref<DealerInterface> m_puppet;
  const Ref<UICardStackPuppeteer> m_cardStack;
  const bool m_fHula;
  bool m_showingShowdown = false;
};

}  // namespace blackjack::classic
