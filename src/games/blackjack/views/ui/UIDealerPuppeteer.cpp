/*
 * Turns what the core knows of the dealer into cards, animations, sounds and the insurance
 * question. Cards go to one card stack: setData feeds it during a hand, setShowdown at the end.
 * Only setShowdown arms the flag that onCardsDealt turns into a complete event, and the table
 * waits for that before it asks for a reaction. The insurance question comes in through the core's
 * insuranceShown, and the answer leaves through insuranceAnswered.
 */
#include "games/blackjack/views/ui/UIDealerPuppeteer.h"

#include "core/helpers/PRandom.h"
#include "gamekit/cards/model/Card.h"
#include "games/blackjack/controllers/BlackjackCore.h"
#include "games/blackjack/model/BlackjackLayout.h"
#include "games/blackjack/views/game/DealerInterface.h"

namespace blackjack::classic {

namespace uiDealerPuppeteer_cpp {

// A reaction of the dealer. In each theme it has an animation, and a sound with her voice and one without.
struct Reaction {
  struct Play {
    const char *stAnimation, *stSound;
  };
  std::string_view stName;
  Play classic, hula;
};
constexpr Reaction kReactions[] = {
    {"lose1", {"lose", "dealer_lose"}, {"lose", "dealer_lose_cry"}},
    {"lose2", {"lose", "dealer_lose"}, {"lose2", "dealer_lose_nervous"}},
    {"win1", {"win", "dealer_win"}, {"win", "dealer_win_dance"}},
    {"win2", {"win", "dealer_win"}, {"win2", "dealer_win_hearts"}},
    {"push", {"win", nullptr}, {"push", nullptr}},
};
constexpr double kOddsVoice = 0.7;

}  // namespace uiDealerPuppeteer_cpp

UIDealerPuppeteer::UIDealerPuppeteer(BlackjackCore* core, DealerInterface* puppet, DealQueue* queue, bool fHula)
    : SubscriberBase(core),
      insurancePopup(make<InsurancePopup>(this, Answered{this, &UIDealerPuppeteer::buyInsurance})),
      m_core(core),
      m_puppet(puppet),
      m_cardStack(make<UICardStackPuppeteer>(this, puppet->cardHolder, UICardStackPuppeteer::kIplaceDealer, queue,
                                             core->sounds)),
      m_fHula(fHula) {
  BlackjackLayout::INSURANCE_WINDOW.build(insurancePopup, false);
  m_cardStack->complete.add({this, &UIDealerPuppeteer::onCardsDealt});
  queue->cardLeaves.add({puppet->dealer.get(), &DealerAnimations::setAnimation, std::string("deal")});
  core->stoppedAllTimers.add({puppet->dealer.get(), &DealerAnimations::stopAnimation});
  core->insuranceShown.add({this, &UIDealerPuppeteer::showInsurance});
  // However the question ends, withdrawn or overtaken by either timeout, the popup has to go.
  for (Event<>* event : {&core->insuranceHidden, &core->timeoutClientExpired, &core->timeoutClientExpiredStand}) {
    event->add({insurancePopup.get(), &DisplayObject::setVisible, false});
  }
}

// Shows the dealer's cards during a hand, of which the second lies face down.
void UIDealerPuppeteer::setData(const std::vector<int32_t>& cards) {
  // Disarms a showdown still pending, so that the cards of this hand can't complete it.
  m_showingShowdown = false;
  Hand hand{.cardAC = cards};
  // Only a lone card gets a face-down partner. An empty list stays empty, and two or more cards
  // are shown as they are.
  if (cards.size() == 1) hand.cardAC.push_back(Card::kFaceDown);
  m_cardStack->dtickBetweenCards = pace::kBetweenCards;
  m_cardStack->setData({hand});
}

void UIDealerPuppeteer::setShowdown(const Showdown* showdown) {
  // Set before the cards are handed over, so that a complete fired by the stack finds it set.
  m_showingShowdown = true;
  insurancePopup->setVisible(false);
  if (showdown && !showdown->playerHands.empty()) {
    m_cardStack->dtickBetweenCards = pace::kBetweenDealerCards;
    m_cardStack->setData({Hand{.cardAC = showdown->playerHands[0].cardAC}});
  }
  // With no card left to turn there is no dealing to wait for, so the end is reported by a timer
  // instead. Without this UIMain would stay in Wait::Showdown.
  if (!m_cardStack->isWaitingForFlip()) after(this, 1, {this, &UIDealerPuppeteer::onCardsDealt});
}

void UIDealerPuppeteer::onCardsDealt() {
  // Clearing the flag while reading it lets a showdown complete once, even if both the stack and
  // the timer report.
  if (std::exchange(m_showingShowdown, false)) complete.fire();
}

void UIDealerPuppeteer::playDealerAnimation(std::string_view stReaction) {
  using namespace uiDealerPuppeteer_cpp;
  for (const Reaction& reaction : kReactions) {
    // A name that isn't in the table plays nothing.
    if (reaction.stName != stReaction) continue;
    auto [stAnimation, stSound] = m_fHula ? reaction.hula : reaction.classic;
    std::string_view stVariant = randomFraction() <= kOddsVoice ? "_voice.mp3" : "_silent.mp3";
    // A push has no sound of its own in either theme, so it takes the fixed one and ignores the
    // variant.
    m_core->sounds->play(stSound ? text(stSound, stVariant) : SoundBlackjack::ksoundDealerPush);
    m_puppet->dealer->setAnimation(stAnimation);
  }
}

void UIDealerPuppeteer::showInsurance(int32_t amount) {
  insurancePopup->setInsuranceAmount(amount);
  insurancePopup->setVisible(true);
  m_core->sounds->play(SoundBlackjack::ksoundDialogPrompt);
}

void UIDealerPuppeteer::buyInsurance(bool fBuy) {
  // Reached from the popup's buttons and from the Y and N keys in UIMain::onKey, so the popup is
  // hidden here for both.
  insurancePopup->setVisible(false);
  m_core->insuranceAnswered.fire(fBuy);
}

}  // namespace blackjack::classic
