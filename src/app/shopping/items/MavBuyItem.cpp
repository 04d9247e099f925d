#include "app/shopping/items/MavBuyItem.h"

#include "app/shopping/items/SreqBuy.h"
#include "core/helpers/HelperNumber.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/server_objects/currency/Ledger.h"
#include "server/server_objects/gifts/CacheItemgift.h"
#include "server/server_objects/item_interface/CacheInventory.h"
#include "server/server_objects/item_interface/SreqItems.h"
#include "server/server_objects/shopping_carts/CacheCart.h"

namespace app {

namespace mavBuyItem_cpp {

constexpr std::pair<Kserror, const char*> kErrors[] = {
    {Kserror::InsufficientInventorySpace, "qy.item_purchase.error.inventory"},
    {Kserror::ItemAlreadySold, "qy.item_purchase.error.sold"},
    {Kserror::InvalidStats, "qy.item_purchase.error.invalid_stats"},
    {Kserror::TooSoon, "qy.item_purchase.error.too_soon"},
    {Kserror::TooLate, "qy.item_purchase.error.too_late"},
    {Kserror::TradeItemNotFound, "qy.item_purchase.error.no_trade"},
    {Kserror::BuyingItemYouListed, "qy.item_purchase.error.you_listed"},
    {Kserror::ListingPriceTooLow, "qy.item_purchase.error.listing_price_low.selling"},
    {Kserror::ListingPriceTooHigh, "qy.item_purchase.error.listing_price_high.selling"},
    {Kserror::AlreadyHas, "qy.item_purchase.error.better_trade_offer"},
    {Kserror::Blocked, "qy.item_purchase.error.blocked.1"},
    {Kserror::Full, "qy.item_purchase.error.full"},
    {Kserror::BadConnection, "qy.item_purchase.error.bad_connection"},
    {Kserror::VIPOnly, "qy.item_purchase.error.vip_only"},
    {Kserror::InsufficientPrivilege, "qy.item_purchase.error.insufficient_privilege"},
};

FString buildConfirmation(const OptionsBuyItem& options) {
  const DefItemShop* def = options.def;
  std::string stTotal = HelperNumber::format(options.currencyTotal());
  const std::string& name = options.playerReceiving->name();
  FString stCurrency = def->kcurrencyBuy()->getString(def->currencyBuyPrice());
  int32_t count = options.countStackable;
  FString st = count > 1 && options.fGift()
                   ? LS("qy.item_purchase.confirmation.gift.multiple", count, def->name, name, stTotal, stCurrency)
               : count > 1       ? LS("qy.item_purchase.confirmation.multiple", count, def->name, stTotal, stCurrency)
               : options.fGift() ? LS("qy.item_purchase.confirmation.gift", def->name, name, stTotal, stCurrency)
                                 : LS("qy.item_purchase.confirmation", def->name, stTotal, stCurrency);
  std::string stDescription = def->stkeyDescription.empty() ? "" : LS(def->stkeyDescription).toString();
  return stDescription.empty() ? st : FS(text(stDescription, "\n\n", st.toString()));
}

}  // namespace mavBuyItem_cpp

bool OptionsBuyItem::fGift() const {
  return playerReceiving->userid() != Pcache::useridMe();
}

std::optional<ErrorBuyItem> ErrorBuyItem::buildClientSideError(const OptionsBuyItem& options) {
  const DefItemShop* def = options.def;
  const PlayerMe* me = Pcache::playerMe();
  double gemTotal = double(def->gemBuyPrice) * options.countStackable;
  if (!def->fForSale) return {{LS("qy.item_purchase.error.not_for_sale")}};
  if (def->levelMinimumToBuy > options.playerReceiving->level()) {
    return {{options.fGift() ? LS("qy.item_purchase.error.level_low.gift", def->levelMinimumToBuy)
                             : LS("qy.item_purchase.error.level_low", def->levelMinimumToBuy)}};
  }
  if (gemTotal > me->gemBalance()) return {{LS("qy.item_purchase.error.not_enough_gems"), Kserror::InsufficientMoney}};
  if (gemTotal > 0 && gemTotal > me->gemBalance() - me->gemCharmPartyCommitment()) {
    return {{LS("qy.item_purchase.error.charm_commitment", me->gemCharmPartyCommitment())}};
  }
  if (def->coinBuyPrice * options.countStackable > me->coinBalance()) {
    return {{LS("qy.item_purchase.error.not_enough_coins"), Kserror::InsufficientMoney}};
  }
  if (def->fEliteOnlyCanBuy() && !me->fPlatinum()) return {{LS("qy.item_purchase.error.elite_only"), Kserror::VIPOnly}};
  return {};
}

ErrorBuyItem ErrorBuyItem::fromServer(Kserror kserror, const OptionsBuyItem& options) {
  if (kserror == Kserror::InsufficientMoney) {
    FString stCurrency = options.def->kcurrencyBuy()->stMultiple();
    return {LS("qy.item_purchase.error.insufficient_currency", stCurrency), kserror};
  }
  if (kserror == Kserror::BadConnection && options.fGift())
    return {LS("qy.item_purchase.error.bad_connection.gift", options.playerReceiving->name()), kserror};
  if (kserror == Kserror::NotPossible) {
    return {Pcache::playerMe()->kgender() == Kgender::Male ? LS("qy.item_purchase.error.wrong_gender.player_is_male")
                                                           : LS("qy.item_purchase.error.wrong_gender.player_is_female"),
            kserror};
  }
  for (auto [kserrorRow, stkey] : mavBuyItem_cpp::kErrors) {
    if (kserrorRow == kserror) return {LS(stkey), kserror};
  }
  return {LS("qy.item_purchase.error.unexpected", getCode(kserror)), kserror};
}

MavBuyItem::MavBuyItem(Autocleaner* owner, const OptionsBuyItem& options) : Mav(owner), options(options) {
  Assert::check(!options.fUseImmediately || !options.fBuyingCharmDirect,
                "It does not make sense for fUseImmediately to be true when purchasing a Charm directly.");
  error_(ErrorBuyItem::buildClientSideError(options));
  if (!error())
    stConfirmation_(options.stConfirmation ? options.stConfirmation : mavBuyItem_cpp::buildConfirmation(options));
}

void MavBuyItem::onDispose() {
  fire(trig_dispose);
  Mav::onDispose();
}

void MavBuyItem::command_doTransaction() {
  if (error() || fPurchaseInProgress() || fPurchased() || m_fFinished) return;
  fPurchaseInProgress_(true);
  // The request waits a frame, so that the player first sees that the purchase has begun: packing a picture may take a
  // while.
  after(this, 1, {this, &MavBuyItem::send});
}

void MavBuyItem::send() {
  Callback<void()> noAnswer = Ledger::whenKnown({this, &MavBuyItem::complete, Kserror::BadConnection});
  if (options.fBuyingCharmDirect) {
    SreqBuyCharm(options).send(nullptr, {this, &MavBuyItem::onCharm}, noAnswer);
  } else if (options.def->fClothingSetBox()) {
    Assert::check(options.bitmapdataOutfit || options.kbuymethod != Kbuymethod::TraditionalStore,
                  "Outfit image must be provided.");
    SreqBuyOutfit(options).send(nullptr, {this, &MavBuyItem::onOutfit}, noAnswer);
  } else {
    SreqBuyItems(options).send(nullptr, {this, &MavBuyItem::onItems}, noAnswer);
  }
}

void MavBuyItem::onCharm(const SretvalBuyCharm& sretval) {
  if ((m_charmPurchased = sretval.charm)) m_rgrankItemPurchased = {m_charmPurchased->rank};
  complete(sretval.kserror);
}

// Only other items are in the answer; charms and food come by a push.
void MavBuyItem::onItems(const SretvalBuyItems& sretval) {
  m_rgrankItemPurchased = sretval.rgrank;
  if (sretval.rankDummyGift) CacheItemgift::notifyGiftAdded(options.playerReceiving, sretval.rankDummyGift);
  if (sretval.rgrank.empty() || options.fGift() || options.fUseImmediately ||
      options.def->kitemcat == Kitemcat::Charm) {
    return complete(sretval.kserror);
  }
  SreqSpecificItemInventory(sretval.rgrank)
      .send(nullptr, {this, &MavBuyItem::onItemsKnown}, {this, &MavBuyItem::complete, Kserror::Success});
}

void MavBuyItem::onItemsKnown(const SretvalInventory& sretval) {
  CacheInventory::notifyNewlyPurchasedItems(sretval.rgitem);
  if (fDisposed() || !options.functionWearItem) return updateImages();
  for (Item* item : sretval.rgitem) options.functionWearItem(item);
  syncClothes();
}

void MavBuyItem::onOutfit(const SretvalBuyOutfit& sretval) {
  if (!sretval.outfit) return complete(sretval.kserror);
  if (fDisposed() || !options.functionWearOutfit) return updateImages();
  options.functionWearOutfit(this, sretval.outfit, {this, &MavBuyItem::syncClothes});
}

void MavBuyItem::syncClothes() {
  CacheInventory::syncItemstatus(this, true, {this, &MavBuyItem::updateImages});
}

void MavBuyItem::updateImages() {
  if (fDisposed() || !options.functionUpdateServerImages) return complete(Kserror::Success);
  options.functionUpdateServerImages(this, {this, &MavBuyItem::complete, Kserror::Success});
}

void MavBuyItem::complete(Kserror kserror) {
  // After a refusal, too: somebody else may have fulfilled the wish.
  if (options.fGift()) CacheCart::instance()->updateWishlist(options.playerReceiving->userid());
  pausePropertyDispatch();
  if (!fSuccess(kserror)) error_(ErrorBuyItem::fromServer(kserror, options));
  fPurchased_(fSuccess(kserror));
  fPurchaseInProgress_(false);
  resumePropertyDispatch();
  if (!fPurchased()) return;
  fire(trig_initialPurchase);
  if (!options.fShowSuccessMessage) command_close();
}

void MavBuyItem::command_close() {
  if (fPurchaseInProgress() || std::exchange(m_fFinished, true)) return;
  Ref<MavBuyItem> alive = this;
  fire(fPurchased() ? trig_success : error() ? trig_error : trig_cancel);
  fire(trig_finished);
  dispose();
}

}  // namespace app
