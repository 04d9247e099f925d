#include "games/bingo/hall/mavs/PlayerCards.h"

#include <algorithm>
#include <iterator>

#include "app/room_interface/Unanswered.h"
#include "core/debugging/Output.h"
#include "core/helpers/Delayer.h"
#include "games/bingo/hall/server/SreqBingo.h"

namespace bingo::hall {
namespace playerCards_cpp {

constexpr int32_t kDtickPenalty = 5000, kDtickCredit = 1000;

}  // namespace playerCards_cpp

Card* PlayerCards::getPlayerCard(int32_t cardid) {
  auto found = std::ranges::find(m_rgcard, cardid, &Card::cardid);
  return found == m_rgcard.end() ? nullptr : &*found;
}

Card* PlayerCards::cardInPlay(int32_t cardid) {
  Card* card = getPlayerCard(cardid);
  return card && !card->fPrizeGiven() ? card : nullptr;
}

bool PlayerCards::fHasCards(const std::vector<int32_t>& rgcardid) {
  for (std::size_t i = 0; i < rgcardid.size(); ++i) {
    if (getPlayerCard(rgcardid[i])) continue;
    Output::warn(this, "PlayerCards::fHasCards ERROR player does not have card at index: ", i,
                 " with cardid: ", rgcardid[i]);
    return false;
  }
  return true;
}

void PlayerCards::spliceOutCards(const CardsInPlay& cards) {
  int32_t ccardHad = getNumCards();
  // The push brings the cards that were paid for, even if the answer to their purchase was lost.
  if (!cards.rgcard.empty()) m_rgcard = cards.rgcard;
  std::erase_if(m_rgcard, [&](const Card& card) { return !std::ranges::count(cards.rgcardid, card.cardid); });
  for (Card& card : m_rgcard) card.f10xCard |= cards.setcardidSpecial.contains(card.cardid);

  if (getNumCards() >= ccardHad) return;
  told.fire(m_rgcard.empty() ? LS("qy.bingo.no_cards", ccardHad)
                             : LS("qy.bingo.removing_cards", getNumCards(), ccardHad));
}

// Daubs.

void PlayerCards::toggleDaub(int32_t cardid, int32_t isquare) {
  Card* card = cardInPlay(cardid);
  if (!card || !card->rgcardslot[isquare].fEnabled) return;
  Cardslot& cardslot = card->rgcardslot[isquare];
  cardslot.fDaubed = !cardslot.fDaubed;
  m_hall->sounds->play(m_hall->sounds->Daub);
  if (cardslot.fDaubed) {
    squareChanged.fire(cardslot, Ksquare::Daubed);
    onDaubCardslot(cardslot);
  }
  cardChanged.fire(*card);
}

void PlayerCards::onDaubCardslot(Cardslot& cardslot) {
  if (!cardslot.fFirstCorrectDaub && fBingvalCalled(m_hall->rgbingvalCalled, cardslot.bingval)) {
    cardslot.fFirstCorrectDaub = true;
    m_hall->round->bet({}, SreqDaubCard(cardslot), {this, &PlayerCards::onSendDaub}, nullptr);
  } else if (cardslot.fContainsPowerup()) {
    cardslot.kpowerup = Kpowerups::NoPowerup;
    squareChanged.fire(cardslot, Ksquare::PowerupLost);
  }
}

void PlayerCards::onSendDaub(const SretvalDaubCard& sretval) {
  onCollected(sretval);
  if (!fDisposed() && sretval.fSuccess()) onDaubSuccess.fire(sretval.powerLevel);
}

void PlayerCards::autoCorrectAllSquares(bool fAnimate) {
  std::vector<Cardslot> rgCardslotDue;
  for (Card& card : m_rgcard) {
    if (!card.fPrizeGiven()) std::ranges::copy(autoCorrect(card, fAnimate), std::back_inserter(rgCardslotDue));
  }
  collect(rgCardslotDue);
}

std::vector<Cardslot> PlayerCards::autoCorrect(Card& card, bool fAnimate) {
  std::vector<Cardslot> rgCardslotDue;
  for (Cardslot& cardslot : card.rgcardslot) {
    if (fAnimate) squareChanged.fire(cardslot, Ksquare::Checked);
    if (cardslot.fCorrectlyDaubed(m_hall->rgbingvalCalled)) continue;
    cardslot.fDaubed = !cardslot.fDaubed;
    squareChanged.fire(cardslot, Ksquare::Fixed);
    if (!cardslot.fDaubed) continue;
    cardslot.fEnabled = false;
    onDaubCardslot(cardslot);
    if (fBonus(cardslot.kpowerup)) rgCardslotDue.push_back(cardslot);
  }
  if (!rgCardslotDue.empty()) m_hall->sounds->play(m_hall->sounds->Daub);
  cardChanged.fire(card);
  return rgCardslotDue;
}

// Power-ups.

void PlayerCards::animatePowerupToCardslots(const std::vector<Cardslot>& rgCardslot) {
  for (const Cardslot& cardslot : rgCardslot) {
    if (cardInPlay(cardslot.cardid)) squareChanged.fire(cardslot, Ksquare::PowerupComing);
  }
}

void PlayerCards::applyPowerupToSquares(const std::vector<Cardslot>& rgCardslot) {
  std::vector<Cardslot> rgCardslotDue;
  for (const Cardslot& given : rgCardslot) {
    Card* card = cardInPlay(given.cardid);
    if (!card) continue;
    if (card->applyPowerupToSquare(given.iRow, given.iCol, given.kpowerup, m_hall->rgbingvalCalled)) {
      rgCardslotDue.push_back(given);
    }
    squareChanged.fire(given, Ksquare::PowerupLanded);
    cardChanged.fire(*card);
  }
  collect(rgCardslotDue);
}

void PlayerCards::upgradeAllCardsToSpecial() {
  for (Card& card : m_rgcard) {
    card.f10xCard |= !card.fPrizeGiven();
    cardChanged.fire(card);
  }
}

void PlayerCards::collect(const std::vector<Cardslot>& rgCardslot) {
  if (rgCardslot.empty()) return;
  m_hall->round->bet({}, SreqCollectPowerupBonus(rgCardslot), {this, &PlayerCards::onCollected}, nullptr);
}

void PlayerCards::onCollected(const SretvalCollectPowerupBonus& sretval) {
  m_hall->round->settle(playerCards_cpp::kDtickCredit);
  if (fDisposed() || !sretval.fSuccess()) return;
  for (const Cardslot& cardslot : sretval.rgCardslot) squareChanged.fire(cardslot, Ksquare::Collected);
  if (double coins = sretval.coinsOfSquares(); coins > 0) {
    m_hall->coinsOfSquares += coins;
    m_hall->showTotalCoinsToast(coins);
  }
  m_hall->showNewPowerupsToast(sretval.powerupInventoryNew);
}

// Claims.

void PlayerCards::callBingo(int32_t cardid) {
  Card* card = cardInPlay(cardid);
  if (!card || card->fLocked) return;
  setLocked(cardid, true);
  m_hall->round->bet({}, SreqCallBingo(*card), {this, &PlayerCards::onBingoAnswered, cardid},
                     {this, &PlayerCards::onBingoUnanswered, cardid});
}

void PlayerCards::onBingoAnswered(int32_t cardid, const SretvalCallBingo& sretval) {
  using namespace playerCards_cpp;
  m_hall->round->settle(kDtickCredit);
  Card* card = cardInPlay(cardid);
  if (fDisposed() || !card) return;
  KsoundBingo* sounds = m_hall->sounds;

  if (sretval.fSuccess() || sretval.kserror == Kserror::AlreadyHas) {
    card->place = std::max(sretval.place, 1);
    card->coinWon = sretval.coins();
    sounds->play(sounds->BingoSfxGood);
    cardChanged.fire(*card);
    return cardWon.fire(*card);
  }
  if (sretval.kserror == Kserror::NotPossible) {
    sounds->play(sounds->BingoSfxBad);
    sounds->say(sounds->BingoBad);
    collect(autoCorrect(*card, true));
    claimFalse.fire(*card);
    return after(this, kDtickPenalty, {this, &PlayerCards::setLocked, cardid, false});
  }
  setLocked(cardid, false);
  if (sretval.kserror == Kserror::TooLate) return told.fire(LS("qy.bingo.too_late"));
  showRefusal(this, sretval.kserror);
}

void PlayerCards::onBingoUnanswered(int32_t cardid) {
  if (fDisposed()) return;
  setLocked(cardid, false);
  showNoAnswer(this);
}

void PlayerCards::setLocked(int32_t cardid, bool fLocked) {
  Card* card = getPlayerCard(cardid);
  if (!card) return;
  card->fLocked = fLocked;
  cardChanged.fire(*card);
}

}  // namespace bingo::hall
