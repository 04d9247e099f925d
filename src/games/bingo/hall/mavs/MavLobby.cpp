#include "games/bingo/hall/mavs/MavLobby.h"

#include "app/room_interface/Unanswered.h"
#include "app/shell_communication/Linkshell.h"
#include "app/shopping/food_selection/CacheFoodForSale.h"
#include "core/debugging/Output.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace bingo::hall {

MavLobby::MavLobby(Autocleaner* owner, BingoStatics* hall, PlayerCards* cards)
    : Mav(owner), m_hall(hall), m_cards(cards) {
  loadFood();
}

void MavLobby::beginWait(const FString& st) {
  m_stWait = st;
  waitChanged.fire();
}

bool MavLobby::endWait() {
  m_hall->round->settle();
  if (!fDisposed()) beginWait({});
  return !fDisposed();
}

void MavLobby::onNoAnswer() {
  if (endWait()) showNoAnswer(this);
}

bool MavLobby::fAffords(int32_t gems) const {
  if (Pcache::playerMe()->gemBalance() >= gems) return true;
  Linkshell::instance().showNoticeGems();
  return false;
}

// The purchase of cards.

void MavLobby::buyCards(int32_t ccard) {
  if (m_stWait) return;
  if (Pcache::playerMe()->coinBalance() < ccard * m_hall->coinsPerCard) return Linkshell::instance().showNoticeCoins();
  m_cards->fWaitingForServerCards = true;
  beginWait(LS("qy.bingo.wait_buying_cards"));
  SreqBuyCards(ccard).send(this, {this, &MavLobby::onBuyCards}, {this, &MavLobby::onBuyCardsUnanswered});
}

void MavLobby::onBuyCards(const SretvalBuyCards& sretval) {
  m_cards->fWaitingForServerCards = false;
  endWait();
  if (!sretval.fSuccess() || sretval.rgcard.empty()) return showRefusal(this, sretval.kserror);
  m_cards->addCards(sretval.rgcard);
  cardsBought.fire();
}

void MavLobby::onBuyCardsUnanswered() {
  m_cards->fWaitingForServerCards = false;
  onNoAnswer();
}

bool MavLobby::takeWelcome() {
  constexpr int32_t kSecondsToRead = 10;
  const GameState& state = m_hall->gamestate;
  return std::exchange(m_fFirstTimePlaying, false) && (state.secondsRemaining() > kSecondsToRead || !state.fWaiting());
}

// Joining a round that has begun.

void MavLobby::command_joinEarly() {
  if (m_stWait) return;
  beginWait(LS("qy.bingo.joining_existing_game"));
  m_hall->round->bet({}, SreqJoinExistingGame(), {this, &MavLobby::onJoined}, {this, &MavLobby::onJoinUnanswered});
}

void MavLobby::onJoined(const SretvalJoinExistingGame& sretval) {
  if (!endWait()) return;
  if (!m_cards->fHasCards(sretval.cards.rgcardid)) return joinRefused.fire(LS("qy.bingo.error_wait_card_mismatch"));
  if (sretval.fSuccess()) return joined.fire(sretval);
  joinRefused.fire(sretval.kserror == Kserror::Missing   ? LS("qy.bingo.error_wait_game_ended")
                   : sretval.kserror == Kserror::TooLate ? LS("qy.bingo.error_wait_not_enough_bingos")
                                                         : LS("qy.bingo.error_wait_code", getCode(sretval.kserror)));
}

void MavLobby::onJoinUnanswered() {
  onNoAnswer();
  if (!fDisposed()) joinUnanswered.fire();
}

// Tables.

void MavLobby::loadFood() {
  if (!m_rgdefFood.empty()) return;
  CacheFoodForSale::instance()->getFoodForCurrentPlace(this, false, {this, &MavLobby::onFood});
}

void MavLobby::onFood(MvectorDefItem_RO* rgdef) {
  m_rgdefFood.clear();
  for (const auto& def : *rgdef) {
    if (def->gemBuyPrice > 0) m_rgdefFood.emplace_back(def);
  }
  foodLoaded.fire();
}

void MavLobby::buyFood(int32_t tableid, DefItemShop* def) {
  int32_t cost = def->gemBuyPrice;
  if (m_stWait || !fAffords(cost)) return;
  if (tableid == m_hall->tableidPlayer()) {
    beginWait(LS("qy.bingo.wait_buying_table_gift"));
    m_hall->round->bet({.gems = cost}, SreqBuyTableGift(def->itemid, cost), {this, &MavLobby::onFoodBought},
                       {this, &MavLobby::onNoAnswer});
  } else {
    beginWait(LS("qy.bingo.moving_to_a_new_table"));
    m_hall->round->bet({.gems = cost}, SreqChangeTable(tableid, def->itemid, cost), {this, &MavLobby::onFoodBought},
                       {this, &MavLobby::onNoAnswer});
  }
}

// Nothing more to do: pushes tell about the gift and the new seat.
void MavLobby::onFoodBought(const SretvalBingo& sretval) {
  if (endWait() && !sretval.fSuccess()) showRefusal(this, sretval.kserror);
}

// Power-ups.

void MavLobby::updatePowerupInventory() {
  SreqPowerupInventory().send(this, {this, &MavLobby::onPowerupInventory}, Sreq::kIgnoreNoAnswer);
}

void MavLobby::onPowerupInventory(const SretvalPowerupInventory& sretval) {
  if (!sretval.fSuccess()) return Output::error(this, "SpriteLobby::onPowerupInventory Powerup retrieval falure.");
  m_powerupInventory = sretval.powerupInventory;
  m_powerupStore = sretval.powerupStore;
  powerupsChanged.fire();
}

void MavLobby::buyPowerups(const PowerupPack& pack) {
  if (m_stWait || !fAffords(pack.gems)) return;
  beginWait(LS("qy.bingo.wait_buying_powerups"));
  m_hall->round->bet({.gems = pack.gems}, SreqBuyPowerups(pack), {this, &MavLobby::onPowerupsBought},
                     {this, &MavLobby::onPowerupsUnanswered});
}

void MavLobby::onPowerupsBought(const SretvalPowerupInventory& sretval) {
  if (!endWait()) return;
  sretval.fSuccess() ? onPowerupInventory(sretval) : showRefusal(this, sretval.kserror);
}

void MavLobby::onPowerupsUnanswered() {
  onNoAnswer();
  if (!fDisposed()) updatePowerupInventory();
}

}  // namespace bingo::hall
