/*
 * Takes an offer of a charm with coins through its purchase, and keeps a copy in local storage so
 * that the offer can be rebuilt later. Buying stores the offer, fetches the charm's definition,
 * puts together the confirmation text and hands the purchase to the shell. From then on the
 * purchase's own signals decide: its progress deletes or restores the copy, and its success
 * credits the coins. Writing, checking and deleting share one list of names, so a new stored
 * number has to be added there.
 */
#include "games/slotmachine/mavs/MavBuyJackpotBenefits.h"

#include <cmath>

#include "app/shell_communication/Linkshell.h"
#include "app/shopping/items/MavBuyItem.h"
#include "core/debugging/Output.h"
#include "core/helpers/HelperNumber.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/server_objects/currency/Kcurrency.h"
#include "server/server_objects/item_interface/CacheDefItem.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "services/storage/HelperSharedObject.h"

namespace slotmachine {
namespace mavBuyJackpotBenefits_cpp {

constexpr const char *kType = "jackpotType", *kId = "jackpotId", *kUser = "jackpotUserId", *kCharm = "jackpotCharmId";
constexpr const char *kWon = "jackpotCoinsWon", *kBet = "jackpotCoinsBet";
constexpr const char* kNumbers[] = {kType, kId, kUser, kCharm, kWon, kBet};
// Kept out of kNumbers because it is written only for another player's jackpot. An offer without
// it still counts as complete.
constexpr const char* kGiver = "jackpotFrom";

// The user's id is part of each key, so accounts that share a device don't see each other's
// offers.
KstorageKey keyOf(const char* name) {
  return {text(name, Pcache::useridMe())};
}

}  // namespace mavBuyJackpotBenefits_cpp

// The winner is offered the amount won, anyone else twice that: 5,000 coins won give 5,000 or
// 10,000. The initializers build on each other, so offer and fOwn must stay declared before the
// other two fields.
JackpotBenefits::JackpotBenefits(const Charmgift& charmgift)
    : offer(*charmgift.offerJackpot),
      fOwn(charmgift.useridGiftedFrom == Pcache::useridMe()),
      coinsOffered(offer.coinWon.toNumber() * (fOwn ? 1 : 2)),
      fTwoForOne((fOwn && offer.koffer == KofferJackpot::BonusJackpot_2xJackpot_2for1Charm) ||
                 offer.koffer == KofferJackpot::BonusJackpot_2xJackpot_2for1Charm_2for1CharmForAll) {}

void MavBuyJackpotBenefits::command_buy(Charmgift* charmgift) {
  // Stored before anything is requested, so the offer outlasts a break while the definition is
  // loading.
  store(charmgift);
  CacheDefItem::getDefFull(this, charmgift->offerJackpot->itemidCharm,
                           {this, &MavBuyJackpotBenefits::onDef, charmgift});
}

void MavBuyJackpotBenefits::store(Charmgift* charmgift) {
  using namespace mavBuyJackpotBenefits_cpp;
  const OfferJackpot& offer = *charmgift->offerJackpot;
  auto write = [](const char* name, double number) { HelperSharedObject::write(keyOf(name), number); };
  // The kind is stored by its database value, which mkCharmgiftStored turns back into a kind with
  // find.
  write(kType, offer.koffer->dbvalue());
  write(kId, offer.jackpotid.toNumber());
  write(kUser, offer.useridFrom);
  write(kCharm, offer.itemidCharm);
  write(kWon, offer.coinWon.toNumber());
  write(kBet, offer.coinBet.toNumber());
  if (!JackpotBenefits(*charmgift).fOwn) HelperSharedObject::write(keyOf(kGiver), charmgift->nameGiftedFrom);
}

void MavBuyJackpotBenefits::onDef(Charmgift* charmgift, DefItemShop* def) {
  // Without a definition nothing is bought, and the stored offer stays for another time.
  if (!def) return;
  JackpotBenefits benefits(*charmgift);
  const OfferJackpot& offer = benefits.offer;
  double price = def->currencyBuyPrice();
  std::string st =
      LS("qy.item_purchase.confirmation", def->name, HelperNumber::format(price), def->kcurrencyBuy()->getString(price))
          .toString();
  // The amount of coins is mentioned to the winner, and to others only for the two kinds that
  // extend to everyone.
  if (benefits.fOwn || offer.koffer == KofferJackpot::BonusJackpot_2xJackpot_JackpotForAll ||
      offer.koffer == KofferJackpot::BonusJackpot_2xJackpot_2for1Charm_2for1CharmForAll) {
    const char* stkey =
        offer.fMegaWin() ? "qy.jackpot_benefits.confirmation.mega_win" : "qy.jackpot_benefits.confirmation.big_win";
    st += "\n\n" + LS(stkey, HelperNumber::format(benefits.coinsOffered)).toString();
  }
  if (benefits.fTwoForOne) st += "\n\n" + LS("qy.jackpot_benefits.confirmation.2for1").toString();

  Ref<MavBuyItem> purchase = Linkshell::instance().buyItem(this, {.def = def,
                                                                  .playerReceiving = Pcache::playerMe(),
                                                                  .kbuymethod = Kbuymethod::PopupStore,
                                                                  .stConfirmation = FS(st),
                                                                  .charmgift = charmgift});
  // No purchase was started, so there is nothing to listen to and the offer remains stored.
  if (!purchase) return;
  subscribe(purchase, purchase->prop_fPurchaseInProgress, {this, &MavBuyJackpotBenefits::onProgress, purchase.get()});
  // The amount is bound now, so the credit doesn't depend on the gift later.
  subscribeTrig(purchase, purchase->trig_success, {this, &MavBuyJackpotBenefits::credit, benefits.coinsOffered});
}

// Deletes the stored offer when the server is asked, and stores it again after a clear refusal. If the purchase may
// have succeeded, the offer isn't shown again.
void MavBuyJackpotBenefits::onProgress(MavBuyItem* purchase) {
  if (purchase->fPurchaseInProgress()) return deleteOffer();
  if (!purchase->error()) return;
  // An error without a code becomes Unknown, which counts as a clear refusal and so brings the
  // offer back.
  Kserror kserror = purchase->error()->kserror.value_or(Kserror::Unknown);
  if (kserror != Kserror::BadConnection && kserror != Kserror::TooLate) store(purchase->options.charmgift);
}

void MavBuyJackpotBenefits::credit(double coins) {
  // Changes the balance in the client's own record of the player.
  Pcache::playerMe()->adjustCoinBalance("Jackpot Benefit", coins, 1000);
}

void MavBuyJackpotBenefits::deleteOffer() {
  using namespace mavBuyJackpotBenefits_cpp;
  for (const char* name : kNumbers) HelperSharedObject::remove(keyOf(name));
  HelperSharedObject::remove(keyOf(kGiver));
}

Ref<Charmgift> MavBuyJackpotBenefits::mkCharmgiftStored() {
  using namespace mavBuyJackpotBenefits_cpp;
  // One missing number is enough to treat the offer as absent, so a half-written one is never
  // rebuilt.
  for (const char* name : kNumbers) {
    if (!HelperSharedObject::hasValue(keyOf(name))) return nullptr;
  }
  auto read = [](const char* name) { return Long::fromNumber(HelperSharedObject::readNumber(keyOf(name))); };
  auto readId = [&](const char* name) { return int32_t(read(name).toInt64()); };
  OfferJackpot offer{
      KofferJackpot::find(readId(kType)), read(kId), readId(kUser), readId(kCharm), read(kWon), read(kBet)};
  // A stored value may match no known kind. The offer is then dropped with a warning, since later
  // steps read the kind without checking it.
  if (!offer.koffer) {
    Output::warn("DialogJackpotBenefits", "ERROR: Resurrect Jackpot Offer - its kind is unknown");
    return nullptr;
  }
  return make<Charmgift>(offer.useridFrom, HelperSharedObject::readString(keyOf(kGiver)), true, offer);
}

}  // namespace slotmachine
