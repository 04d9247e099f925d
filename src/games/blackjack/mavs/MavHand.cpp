/*
 * Keeps the cards, stake and total of one blackjack hand in step with the server's messages, and
 * settles it against the dealer's. A message changes the existing card objects as little as
 * possible, so cards already dealt keep their reveal state. A hand without a seat is the dealer's
 * and treats short card lists differently. MavDealer makes that hand on the first message after a
 * clear and updates it afterwards.
 */
#include "games/blackjack/mavs/MavHand.h"

#include "core/debugging/Output.h"
#include "games/blackjack/mavs/MavPlayer.h"

namespace blackjack::second {

namespace mavHand_cpp {

const char* logOf(Khandresult khandresult) {
  switch (khandresult) {
    case Khandresult::PlayerBlackjack:
      return "PLAYER BLACKJACK, WIN";
    case Khandresult::PlayerWin:
      return "PLAYER WIN";
    case Khandresult::Push:
      return "PUSH";
    case Khandresult::DealerBlackjack:
      return "DEALER BLACKJACK, PLAYER LOSS";
    case Khandresult::PlayerBust:
      return "PLAYER BUST";
    default:
      // A hand without a result would be logged as a loss too, so call this with a settled one.
      return "PLAYER LOSS";
  }
}

}  // namespace mavHand_cpp

MavHand::MavHand(Autocleaner* owner, const DataHand& data, MavPlayer* mavPlayer) : Mav(owner), m_mavPlayer(mavPlayer) {
  m_mvectorMavCard->autocleaner(this);
  updateFromMessage(data);
}

std::vector<int32_t> MavHand::ids() const {
  std::vector<int32_t> rgid;
  for (MavCard* mavCard : *m_mvectorMavCard) rgid.push_back(mavCard->id);
  return rgid;
}

std::vector<MavCard*> MavHand::cardsUnrevealed() const {
  std::vector<MavCard*> cards;
  for (MavCard* mavCard : *m_mvectorMavCard) {
    if (!mavCard->fRevealed()) cards.push_back(mavCard);
  }
  return cards;
}

void MavHand::reveal(int32_t icard, int32_t dmillisReveal) {
  // A place beyond the last card is ignored, so a split can ask for a second card that may not
  // have come yet.
  if (icard < m_mvectorMavCard->length()) m_mvectorMavCard->getAt(icard)->dmillisReveal(dmillisReveal);
}

int32_t MavHand::getFlippedValue() const {
  std::vector<int32_t> rgid;
  for (MavCard* mavCard : *m_mvectorMavCard) {
    // Views set `fFlipped` when the face shows, so this value can lag behind totalValue().
    if (mavCard->fFlipped) rgid.push_back(mavCard->id);
  }
  return totalOf(rgid).value;
}

bool MavHand::fPlayable() const {
  // This check comes first because the next line needs a seat, which the dealer's hand lacks.
  if (!fActive()) return false;
  // A hand of 21 has nothing left to play, but its owner may still have to answer about insurance.
  return totalValue() < kTwentyOne || m_mavPlayer->kplayerstatus() == Kplayerstatus::TimeToDecideAboutInsurance;
}

bool MavHand::fBlackjack() const {
  // After a split, an ace with a ten counts as a plain 21. The dealer's hand has no seat and skips
  // that test.
  return fNatural(ids()) && (!m_mavPlayer || m_mavPlayer->countHands() == 1);
}

bool MavHand::fMeWon() const {
  return m_fWon && m_mavPlayer->fMine();
}

void MavHand::updateFromMessage(const DataHand& data) {
  if (data.coinBet) {
    // The first stake other than zero is kept: if 100 later becomes 200, fDoubledDown() is true.
    if (m_coinBetOriginal == 0) m_coinBetOriginal = *data.coinBet;
    coinBet_(*data.coinBet);
  }
  // This runs after the stake is set, since an empty card list puts the stake back to 0.
  takeCards(data.rgid);
  totalValue_(totalOf(ids()).value);
  aaaDebug_(debugText());
}

void MavHand::takeCards(const std::vector<int32_t>& rgid) {
  MvectorMavCard& cards = *m_mvectorMavCard;
  int32_t clisted = int32_t(rgid.size());
  if (clisted == 0) {
    cards.removeAll();
    return coinBet_(0);
  }
  if (clisted < cards.length()) {
    // For the dealer this is normal: the server lists one card while he holds two.
    if (m_mavPlayer) Output::warn(this, "Invalid hand change!");
    return;
  }
  // The second card has been replaced by the hole card, or a split has moved it to the other hand.
  if (cards.length() == 2 && cards.getAt(1)->id != rgid[1]) cards.pop();
  while (cards.length() < clisted) addCard(rgid[cards.length()]);
  // If the dealer holds an ace and this blank, a list of ace and king pops the blank and adds the
  // king. Repeating the one-card list adds no second blank, because the check for shorter lists
  // returns first.
  if (!m_mavPlayer && clisted == 1) addCard(MavCard::kIdBlank);
}

void MavHand::addCard(int32_t id) {
  m_mvectorMavCard->push(make<MavCard>(this, id));
}

double MavHand::resolve(const MavHand& mavHandDealer, double coinInsurance) {
  std::vector<int32_t> rgidDealer = mavHandDealer.ids();
  int64_t coinsOfInsurance = coinsReturnedOfInsurance(int64_t(coinInsurance), rgidDealer);
  if (coinInsurance > 0) Output::info(this, coinsOfInsurance ? "INSURANCE WIN" : "INSURANCE LOSS");

  Khandresult khandresult = resultOf(ids(), m_mavPlayer->fSplit(), rgidDealer);
  int64_t coins = coinsReturned(khandresult, int64_t(coinBet())) + coinsOfInsurance;
  // For an insured player the result is a push, since the insurance makes up for the stake.
  bool fInsured = khandresult == Khandresult::DealerBlackjack && coinsOfInsurance > 0;
  Output::info(this, fInsured ? "DEALER BLACKJACK, PLAYER INSURED/PUSH" : mavHand_cpp::logOf(khandresult));
  // Any coins coming back count, so a payment from the insurance alone is enough.
  m_fWon = coins > 0;
  khandresult_(fInsured ? Khandresult::Push : khandresult);
  return double(coins);
}

std::string MavHand::debugText() const {
  std::string stCards;
  for (MavCard* mavCard : *m_mvectorMavCard) {
    stCards += text(stCards.empty() ? "" : ", ", mavCard->card.fKnown() ? mavCard->card.toString() : "Blank");
  }
  return text(coinBet() ? text("Bet: ", coinBet(), "\n") : "",
              stCards.empty() ? "No Hand" : text("Hand: ", stCards, " (", totalValue(), ")"));
}

void MavDealer::updateFromMessage(const DataHand& data) {
  // Updating the hand in place keeps its cards; a new hand would have to reveal them again.
  if (mavHand()) return mavHand()->updateFromMessage(data);
  mavHand_(make<MavHand>(this, data));
}

void MavDealer::clearHand() {
  // Settling calls queued by MavPlayer::handFinished() hold a plain pointer to this hand, so clear
  // it after the last of them.
  replaceMav(prop_mavHand, m_mavHand, nullptr);
}

}  // namespace blackjack::second
