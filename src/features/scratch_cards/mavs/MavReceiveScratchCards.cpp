/*
 * Plays the received cards with the server and reveals their coins one by one. The constructor
 * takes a stake in the round for each card and sends a request with it; the answer decides the
 * stake and, if there is a prize, adds a card to the list. Once the round waits for nothing more,
 * checkReady() announces the model as ready. A scratch goes from the card to onScratched(), which
 * credits the coins and tells the listeners. A stake that is left undecided would keep the model
 * from becoming ready.
 */
#include "features/scratch_cards/mavs/MavReceiveScratchCards.h"

#include <vector>

#include "app/room_interface/Outcome.h"
#include "core/debugging/Debugging.h"
#include "core/debugging/Output.h"
#include "core/helpers/Delayer.h"
#include "core/helpers/PRandom.h"
#include "server/prize_wheel/SreqSpinPrizeWheel.h"
#include "server/server_objects/scratch_cards/Scratchcard.h"

namespace scratch_cards {
namespace mavReceiveScratchCards_cpp {

constexpr int32_t kDtickBetweenCards = 300, kDtickCountUp = 300;

// Colours are drawn without being put back, and the pool is refilled only when it is empty. It is
// static, so it carries on from one model to the next: after three cards, the next four get the
// colours that are left.
std::string_view drawColor() {
  static std::vector<std::string_view> pool;
  if (pool.empty()) pool = {"red_", "green_", "blue_", "pink_", "purple_", "navy_", ""};
  auto drawn = pool.begin() + randomIndex(pool.size());
  // The view is copied before the erasure, which invalidates the iterator. It points to a literal,
  // so it stays valid.
  std::string_view stColor = *drawn;
  pool.erase(drawn);
  return stColor;
}

}  // namespace mavReceiveScratchCards_cpp

MavReceivedScratchcard::MavReceivedScratchcard(MavReceiveScratchCards* mavCards, std::string stName, int32_t coinAward)
    : Mav(mavCards),
      stName(std::move(stName)),
      coinAward(coinAward),
      stColor(mavReceiveScratchCards_cpp::drawColor()),
      m_mavCards(mavCards) {}

void MavReceivedScratchcard::command_scratch() {
  // A card that was scratched by hand can still have a delayed command coming from
  // command_scratchAll(), and must not be credited again.
  if (fScratched() || fDisposed()) return;
  // The flag is set first, because onScratched() checks the flags of all cards to see whether this
  // was the last.
  fScratched_(true);
  m_mavCards->onScratched(this);
}

MavReceiveScratchCards::MavReceiveScratchCards(Autocleaner* owner, const Callback<void(bool)>& functionShouldShow,
                                               const Callback<void()>& functionOnboardComplete)
    : MavOnboard(owner, functionShouldShow, functionOnboardComplete) {
  for (Scratchcard* card : *Scratchcard::rgscratchcardMe()) {
    // The stake goes to both callbacks, so that whichever is called can decide it.
    Ref<Stake> stake = m_round->take({});
    SreqSpinPrizeWheel(Kprizewheel::SocialGiftSpin, card->userid, card->id)
        .send(nullptr, {this, &MavReceiveScratchCards::onSpin, stake, card->namePlayer},
              {this, &MavReceiveScratchCards::onNoAnswer, stake});
  }
  // Samples are left out of onboarding, where they would make checkReady() ask to be shown without
  // a real card.
  if (!m_round->fWaiting() && Future::fEnabled() && !fOnboarding()) addSamples();
  // With no cards there is no answer that could make the model ready, so it is checked here too.
  checkReady();
}

void MavReceiveScratchCards::onDispose() {
  // The sample coins owed to the round are taken back, as they were never paid.
  if (m_coinSamples) m_round->owe({.coins = -m_coinSamples});
  MavOnboard::onDispose();
}

void MavReceiveScratchCards::addSamples() {
  for (const char* stName : {"Anna", "Ben", "Clara", "David", "Ella"}) {
    // The length is read before the push, so the cards are worth 1000 to 5000, and 15000 together.
    int32_t coin = 1000 * (m_rgmavScratchcard->length() + 1);
    m_rgmavScratchcard->push(make<MavReceivedScratchcard>(this, stName, coin));
    m_coinSamples += coin;
  }
  m_round->owe({.coins = m_coinSamples});
}

void MavReceiveScratchCards::onSpin(const Ref<Stake>& stake, const std::string& stName,
                                    const SretvalSpinPrizeWheel& sretval) {
  if (!fSuccess(sretval.kserror)) {
    Output::warn(this, "The card from ", stName, " was refused with ", getCode(sretval.kserror));
    stake->decide(Outcome::refused());
    return checkReady();
  }
  // An answer without a prize, or with a negative one, says nothing usable about the coins and is
  // treated like a missing answer.
  if (!sretval.prizeWon || sretval.prizeWon->coin < 0) return onNoAnswer(stake);
  // The stake is decided even after disposal, because the prize has been won all the same. Only
  // the card is left out then.
  stake->decide(Outcome::won({.coins = double(sretval.prizeWon->coin)}));
  if (!fDisposed()) m_rgmavScratchcard->push(make<MavReceivedScratchcard>(this, stName, sretval.prizeWon->coin));
  checkReady();
}

void MavReceiveScratchCards::onNoAnswer(const Ref<Stake>& stake) {
  stake->decide(Outcome::unknown());
  checkReady();
}

void MavReceiveScratchCards::checkReady() {
  if (fDisposed() || m_round->fWaiting()) return;
  fReady_(true);
  shouldShow(m_rgmavScratchcard->length() > 0);
}

void MavReceiveScratchCards::command_scratchAll() {
  int32_t dtick = 0;
  for (MavReceivedScratchcard* mav : *m_rgmavScratchcard) {
    // Cards that are already scratched take up no time: with the second of three done, the others
    // follow at 0 and 300.
    if (mav->fScratched()) continue;
    after(this, dtick, {mav, &MavReceivedScratchcard::command_scratch});
    dtick += mavReceiveScratchCards_cpp::kDtickBetweenCards;
  }
}

void MavReceiveScratchCards::onScratched(MavReceivedScratchcard* mav) {
  m_round->credit({.coins = double(mav->coinAward)}, mavReceiveScratchCards_cpp::kDtickCountUp);
  coinTotal_(coinTotal() + mav->coinAward);
  // This is set before the trigger fires, since listeners read it to find the card.
  m_mavScratchedLast = mav;
  fire(trig_scratched);
  command_checkAllScratched();
}

void MavReceiveScratchCards::command_checkAllScratched() {
  // An empty list counts as all scratched.
  for (MavReceivedScratchcard* mav : *m_rgmavScratchcard) {
    if (!mav->fScratched()) return;
  }
  fAllScratched_(true);
}

}  // namespace scratch_cards
