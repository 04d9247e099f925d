#include "server/charm_interface/Charm.h"

#include <algorithm>
#include <map>

#include "core/debugging/Debugging.h"
#include "server/charm_interface/CacheCharmsOwned.h"
#include "server/charm_interface/SreqTotems.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/server_objects/Live.h"
#include "server/server_objects/currency/Ledger.h"
#include "server/server_objects/gifts/ServerpushGiftReceived.h"

namespace server {

namespace charm_cpp {

int32_t stat(const MessageBody& record, Kcharmstat kcharmstat, int32_t valueMissing = 0) {
  for (const MessageBody& stat : record.getChildren(Tag::kDBItemStats)) {
    if (stat.getInteger(Tag::kDBPropertyID) == int32_t(kcharmstat)) return stat.getInteger(Tag::kDBValue);
  }
  return valueMissing;
}

// If several options cost the same, the first one counts.
std::vector<Revive> revives(const MessageBody& record) {
  std::vector<Revive> rgrevive = readChildren(record, Tag::kDBUpgrade, [](const MessageBody& option) {
    return Revive{option.getInteger(Tag::kDBItemID), option.getInteger(Tag::kDBGems),
                  Kstarrate::fromDbvalue(option.getInteger(Tag::kDBRating))};
  });
  std::ranges::stable_sort(rgrevive, {}, &Revive::gemCost);
  auto fSameCost = [](const Revive& a, const Revive& b) { return a.gemCost == b.gemCost; };
  rgrevive.erase(std::unique(rgrevive.begin(), rgrevive.end(), fSameCost), rgrevive.end());
  return rgrevive;
}

// Logs an error for developers if the server sends statistics that the client doesn't know.
void checkStats(const MessageBody& record) {
  constexpr int32_t kIdsKnown[] = {203, 208, 210, 211, 212, 213, 214, 216};
  for (const MessageBody& stat : record.getChildren(Tag::kDBItemStats)) {
    int32_t id = stat.getInteger(Tag::kDBPropertyID);
    if (!std::ranges::count(kIdsKnown, id)) Output::error("Charm", "Unknown database value for Ktotemstat: ", id);
  }
}

}  // namespace charm_cpp

const Revive* Revive::getRecommendedRevive(const Kstarrate* starrateCurrent, const std::vector<Revive>& rgrevive) {
  for (std::size_t i = 1; i < rgrevive.size() && Pcache::playerMe()->level() > 10; ++i) {
    if (rgrevive[i - 1].kstarrate == starrateCurrent && rgrevive[i].gemCost < 1000) return &rgrevive[i];
  }
  auto same = std::ranges::find(rgrevive, starrateCurrent, &Revive::kstarrate);
  return same == rgrevive.end() ? nullptr : &*same;
}

Charm::Charm(int32_t rank, Charmgift* charmgift, bool fDailySpecial)
    : rank(rank),
      charmgift(charmgift),
      m_fNeedToShowGiftNotice(charmgift && !fDailySpecial),
      m_fNeedToShowDailySpecialNotice(fDailySpecial) {}

void Charm::onDispose() {
  triggers().dispose();
  BroadcastBase::onDispose();
}

// Records

Ref<Charm> Charm::getCharmFromMap(int32_t rank) {
  return Live<int32_t, Charm>::find(rank);
}

std::vector<Ref<Charm>> Charm::parseCharmsFromMessage(const MessageBody& msgbody, Charmgift* charmgift) {
  return readChildren(msgbody, Tag::kDBItems, [&](const MessageBody& record) {
    return createOrUpdateCharm(record, record.getInteger(Tag::kDBRank), charmgift, false);
  });
}

Ref<Charm> Charm::createOrUpdateCharm(const MessageBody& record, int32_t rank, Charmgift* charmgift,
                                      bool fDailySpecial) {
  using charm_cpp::stat;
  DefCharm* def = DefCharm::getDefFromMsgbody(record);
  const Kstarrate* kstarrate = Kstarrate::fromDbvalue(stat(record, Kcharmstat::StarRating, 100));
  std::vector<Revive> rgrevive = charm_cpp::revives(record);

  Ref<Charm> charm = Live<int32_t, Charm>::findOrMake(rank, rank, charmgift, fDailySpecial);
  charm->pausePropertyDispatch();
  charm->def_(def);
  charm->kstarrate_(kstarrate);
  charm->m_rgrevive = std::move(rgrevive);
  if (Future::fEnabled()) charm_cpp::checkStats(record);
  charm->m_coinHatchBonus = stat(record, Kcharmstat::HatchBonus);
  if (!charm->fEquipChangePending()) charm->fEquipped_(record.getString(Tag::kDBStatus) == "w");
  charm->fCrackBonusPaid_(stat(record, Kcharmstat::BonusReceived) == 2);
  charm->stackcharm_(stat(record, Kcharmstat::NumberInGroup, 1));
  charm->setPercentFull(stat(record, Kcharmstat::UsedPercentage));
  charm->resumePropertyDispatch();

  CacheCharmsOwned::instance()->addCharm(charm);
  if (!charm->fEquipped()) charm->autoDelete();
  return charm;
}

void Charm::sortByStatusAndValue(std::vector<Ref<Charm>>& rgcharm) {
  std::ranges::sort(rgcharm, std::greater(), [](const Charm* charm) {
    return std::tuple(charm->fEquipped(), !charm->fCrackBonusPaid(), charm->def()->gemBuyPrice, charm->rank);
  });
}

// Gifts

void Charm::processGiftMessage(Autocleaner* autocleaner, const ServerpushGiftReceived& serverpush,
                               const Got& functionCallback) {
  bool fRoomGift = serverpush.ktype == ServerpushGiftReceived::KtypeRoomGiftOpened;
  if (!fRoomGift && serverpush.ktype != ServerpushGiftReceived::KtypeTotemGiftSent) return;
  std::vector<int32_t> rgitemid, rgrank;
  for (const ServerpushGiftReceived::Gift& gift : serverpush.rggift)
    rgitemid.push_back(gift.itemid), rgrank.push_back(gift.rank);
  Ref<Charmgift> charmgift;
  if (serverpush.useridSending != Pcache::useridMe()) {
    charmgift = make<Charmgift>(serverpush.useridSending, serverpush.nameSending, fRoomGift, serverpush.offerJackpot);
  }
  processGiftOrPartyCharms(autocleaner, rgitemid, rgrank, charmgift, serverpush.fDailySpecial, functionCallback);
}

// All charms of a gift are of the same kind, so only the first definition is loaded.
void Charm::processGiftOrPartyCharms(Autocleaner* autocleaner, const std::vector<int32_t>& rgitemid,
                                     const std::vector<int32_t>& rgrank, Charmgift* charmgift, bool fDailySpecial,
                                     const Got& functionCallback) {
  struct Gift : CancellableForAutoclean {
    using CancellableForAutoclean::CancellableForAutoclean;

    void onRecord(const std::vector<int32_t>& rgrank, Charmgift* charmgift, bool fDailySpecial,
                  const KeptCallback<void(Charm*)>& functionCallback, const Sretval& sretval) {
      leaveOwner();
      MessageBody record = sretval.msgbody.getChildByTag(Tag::kDBItems);
      if (!record) return;
      std::map<int32_t, Ref<Charm>> mp_rank_charm;
      for (int32_t rank : rgrank) {
        Ref<Charm>& charm = mp_rank_charm[rank];
        if (!charm) {
          charm = createOrUpdateCharm(record, rank, charmgift, fDailySpecial && rank != rgrank[0]);
          charm->fNeedsToShowHatchBonus = charm->coinHatchBonus() > 0;
          charm->equip();
        }
        if (!fCancelled()) functionCallback.callback()(charm);
      }
    }
  };
  if (rgitemid.empty() || rgitemid.size() != rgrank.size()) return Output::error("Charm", "itemid rank mismatch");
  auto gift = make<Gift>(autocleaner);
  SreqGetTotems(true, false, false)
      .only(rgitemid[0], rgrank[0])
      .send(nullptr, {gift.get(), &Gift::onRecord, rgrank, charmgift, fDailySpecial, KeptCallback(functionCallback)},
            {gift.get(), &Gift::cancel});
}

// Slots

int32_t Charm::stackcharmEquip() const {
  return def()->fFood() ? std::min(CacheCharmsOwned::instance()->stackcharmDefault(), stackcharm()) : 1;
}

void Charm::equip() {
  if (fCanBeEquipped() && CharmSlots::current) CharmSlots::current->equip(this);
}

void Charm::unequip() {
  if (fEquipped() && CharmSlots::current) CharmSlots::current->unequip(this);
}

void Charm::setEquipped(bool fEquippedNow) {
  if (fEquippedNow == fEquipped()) return;
  fEquipChangePending_(true);
  fEquipped_(fEquippedNow);
}

void Charm::doHatchBonusIfDue() {
  if (std::exchange(fNeedsToShowHatchBonus, false)) showPayout(m_coinHatchBonus);
}

void Charm::splitStack(int32_t stackcharmDest, const Got& functionComplete) {
  Assert::check(fCanBeSplit(), "This Charm cannot be split");
  KeptCallback kept(functionComplete);
  SreqGroupCharms(this, stackcharm() - stackcharmDest, stackcharmDest)
      .send(nullptr, {this, &Charm::onSplit, stackcharmDest, kept},
            {this, &Charm::onSplit, stackcharmDest, kept, Sretval()});
  stackcharm_(stackcharm() - stackcharmDest);
}

void Charm::onSplit(int32_t stackcharmDest, const KeptCallback<void(Charm*)>& functionComplete,
                    const Sretval& sretval) {
  std::vector<Ref<Charm>> rgcharm;
  if (fRefused(sretval.msgbody)) {
    Output::warn(this, "Error with SretvalGroupCharms: ", getCode(sretval.msgbody.getKserror()));
  } else {
    rgcharm = parseCharmsFromMessage(sretval.msgbody);
  }
  if (rgcharm.empty()) stackcharm_(stackcharm() + stackcharmDest);
  functionComplete.callback()(rgcharm.empty() ? nullptr : rgcharm[0].get());
}

// Coins

void Charm::showPayout(double coin) {
  Assert::check(coin >= 0, "We do not support negative payouts");
  coinLastPayout_(coin);
  if (coin <= 0) return;
  if (triggers().fHasTrigListener(trig_payout)) return triggers().fire(trig_payout);
  Pcache::playerMe()->adjustCoinBalance("Charm Payout", coin, 1000);
}

void Charm::doPayout(const Charmpayout& charmpayout) {
  Assert::check(charmpayout.rank == rank, "Rank mismatch");
  pausePropertyDispatch();
  setPercentFull(charmpayout.percentAfterPayout);
  stackcharm_(charmpayout.stackcharmAfterPayout);
  showPayout(charmpayout.coin);
  resumePropertyDispatch();
}

void Charm::setPercentFull(int32_t percent) {
  percentFull_(percent);
  if (fReadyToAutoDelete()) after(CacheCharmsOwned::instance(), 1500, {this, &Charm::autoDelete});
}

void Charm::autoDelete() {
  if (fReadyToAutoDelete()) discard();
}

void Charm::discard() {
  if (def()->fHasCrackBonus() && !fCrackBonusPaid())
    return Output::error(this, "Cannot sell a Charm before its crack bonus has been paid");
  if (fDiscarded() || fDiscardInProgress() || fReviveInProgress()) return;
  fDiscardInProgress_(true);
  unequip();
  SreqSellItems(def()->itemid, rank)
      .send(nullptr, {this, &Charm::onSold}, Ledger::whenKnown({this, &Charm::onSaleKnown}));
}

void Charm::onSold(const SretvalSellItems& sretval) {
  if (sretval.coin) Pcache::playerMe()->adjustCoinBalance("Charm Sold", sretval.coin);
  if (!fSuccess(sretval.kserror)) Output::warn(this, "Unknown sell error: ", getCode(sretval.kserror));
  if (sretval.fSold()) CacheCharmsOwned::instance()->removeCharm(this);
  fDiscarded_(sretval.fSold());
  fDiscardInProgress_(false);
}

void Charm::onSaleKnown() {
  fDiscarded_(!CacheCharmsOwned::instance()->rgcharmOwned()->fContains(this));
  fDiscardInProgress_(false);
}

void Charm::doCrackBonus() {
  if (!fReadyToCrack()) return Output::error(this, "Not ready to crack");
  fCrackBonusInProcess_(true);
  SreqManageTotem(this).send(nullptr, {this, &Charm::onCracked}, Ledger::whenKnown({this, &Charm::onCrackKnown}));
}

void Charm::onCracked(const Sretval& sretval) {
  Kserror kserror = sretval.msgbody.getKserror();
  pausePropertyDispatch();
  fCrackBonusPaid_(fSuccess(kserror));
  fCrackBonusInProcess_(false);
  resumePropertyDispatch();
  if (!fSuccess(kserror)) return Output::warn(this, "Crack bonus failed: ", getCode(kserror));
  showPayout(sretval.msgbody.getInteger(Tag::kDBCoins));
}

void Charm::onCrackKnown() {
  fCrackBonusInProcess_(false);
}

void Charm::doRevive(Autocleaner* autocleaner, const Revive& revive, const Callback<void(Kserror)>& functionComplete) {
  auto reply = make<Revived>(autocleaner, functionComplete);
  fReviveInProgress_(true);
  SreqManageTotem(this, &revive)
      .send(nullptr, {this, &Charm::onRevived, reply, revive}, Ledger::whenKnown({this, &Charm::onReviveKnown, reply}));
}

// The request's answer doesn't contain the revived charm, so its record is loaded.
void Charm::onRevived(Revived* reply, const Revive& revive, const Sretval& sretval) {
  Kserror kserror = sretval.msgbody.getKserror();
  if (!fSuccess(kserror)) return endRevive(reply, kserror, 0);
  percentFull_(0);
  fCrackBonusPaid_(false);
  Pcache::playerMe()->adjustGemBalance(-revive.gemCost);
  Callback<void()> end{this, &Charm::endRevive, reply, kserror, sretval.msgbody.getInteger(Tag::kDBCoins)};
  auto onRecord = [](Charm*, const Callback<void()>& end, const Sretval& sretval) {
    parseCharmsFromMessage(sretval.msgbody), end();
  };
  SreqGetTotems(false, false, false).only(revive.itemid, rank).send(nullptr, {this, onRecord, end}, end);
}

void Charm::onReviveKnown(Revived* reply) {
  endRevive(reply, fCrackBonusPaid() ? Kserror::BadConnection : Kserror::Success, m_coinHatchBonus);
}

void Charm::endRevive(Revived* reply, Kserror kserror, int32_t coinHatch) {
  if (fSuccess(kserror)) equip(), showPayout(coinHatch);
  fReviveInProgress_(false);
  reply->doCallback(kserror);
}

}  // namespace server
