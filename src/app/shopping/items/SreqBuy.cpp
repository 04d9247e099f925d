#include "app/shopping/items/SreqBuy.h"

#include <algorithm>

#include "app/shopping/items/MavBuyItem.h"
#include "core/debugging/Output.h"
#include "platform/picture/PictureFile.h"
#include "server/server_objects/actionitem_interface/Actionitem.h"
#include "server/server_objects/item_interface/CacheInventory.h"
#include "server/server_objects/item_interface/SreqItems.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace app {

namespace sreqBuy_cpp {

void addArticle(MessageBody& msg, const OptionsBuyItem& options) {
  msg.addInteger(Tag::kDBItemID, options.def->itemid);
  msg.addInteger(Tag::kDBBuy, int32_t(options.kbuymethod));
}

void addReceiver(MessageBody& msg, const OptionsBuyItem& options) {
  msg.addInteger(Tag::kDBGift, options.fGift() ? std::max(0, options.playerReceiving->userid()) : 0);
}

}  // namespace sreqBuy_cpp

SretvalBuy::SretvalBuy(const Sretval& sretval, std::string_view stDescription)
    : Sretval(sretval), kserror(msgbody.getKserror()) {
  if (!fSuccess(kserror)) return;
  if (int32_t dcoinSpent = msgbody.getInteger(Tag::kTagTotal); dcoinSpent > 0)
    Pcache::playerMe()->adjustCoinBalance(stDescription, -dcoinSpent);
  if (int32_t dgemSpent = msgbody.getInteger(Tag::kTagCashChange); dgemSpent > 0)
    Pcache::playerMe()->adjustGemBalance(-dgemSpent);
}

SreqBuyItems::SreqBuyItems(const OptionsBuyItem& options) {
  sreqBuy_cpp::addArticle(msg, options);
  sreqBuy_cpp::addReceiver(msg, options);
  msg.addInteger(Tag::kDBCount, options.countStackable);
  msg.addBoolean(Tag::kTagTake, options.fUseImmediately);
  if (options.charmgift && options.charmgift->offerJackpot)
    msg.addLong(Tag::kDBJackpotTokens, options.charmgift->offerJackpot->jackpotid);
}

SretvalBuyItems::SretvalBuyItems(const Sretval& sretval) : SretvalBuy(sretval, "SretvalBuyItems") {
  if (!fSuccess(kserror)) return;
  for (const MessageBody& row : msgbody.getChildren(Tag::kDBItems)) {
    if (row.getInteger(Tag::kDBItemID) != kItemidGiftRecord) {
      rgrank.push_back(row.getInteger(Tag::kDBRank));
    } else if (std::exchange(rankDummyGift, row.getInteger(Tag::kDBRank))) {
      Output::error("SretvalBuyItems", "Why are we receiving more than one dummy gift?  Not expected.");
    }
  }
  if (msgbodyRequest.getInteger(Tag::kDBGift)) return;
  ActionitemStack::notifyPurchase(msgbodyRequest.getInteger(Tag::kDBItemID), msgbodyRequest.getInteger(Tag::kDBCount));
}

SreqBuyCharm::SreqBuyCharm(const OptionsBuyItem& options) {
  sreqBuy_cpp::addArticle(msg, options);
  msg.addInteger(Tag::kDBGems, options.def->gemBuyPrice);
}

SretvalBuyCharm::SretvalBuyCharm(const Sretval& sretval) : SretvalBuy(sretval, "SretvalBuyCharm") {
  if (!fSuccess(kserror)) return;
  std::vector<Ref<Charm>> rgcharm = Charm::parseCharmsFromMessage(msgbody);
  if (rgcharm.size() != 1) Output::error("SretvalBuyCharm", "Only expecting one Charm to be returned");
  if (rgcharm.empty()) return;
  charm = rgcharm[0];
  charm->fNeedsToShowHatchBonus = charm->coinHatchBonus() > 0;
}

SreqBuyOutfit::SreqBuyOutfit(const OptionsBuyItem& options) {
  sreqBuy_cpp::addArticle(msg, options);
  sreqBuy_cpp::addReceiver(msg, options);
  msg.addString(Tag::kDBName, options.def->name.toString());
  msg.addByteArray(Tag::kDBChangeImage, options.bitmapdataOutfit ? platform::writePng(*options.bitmapdataOutfit) : "");
  for (int32_t itemid : options.rgitemidOutfit) msg.createChild(Tag::kDBItems).addInteger(Tag::kDBItemID, itemid);
}

SretvalBuyOutfit::SretvalBuyOutfit(const Sretval& sretval) : SretvalBuy(sretval, "SretvalBuyOutfit") {
  if (!fSuccess(kserror) || msgbodyRequest.getInteger(Tag::kDBGift)) return;
  CacheInventory::notifyNewlyPurchasedItems(HelperItem::parseRgItem(Pcache::useridMe(), msgbody, Kitemstatus::Carried));
  outfit = Outfit::mk(msgbody.getInteger(Tag::kTagSlot), msgbody.getString(Tag::kDBName),
                      msgbody.getString(Tag::kDBURL), msgbody.getInteger(Tag::kDBImageVersion));
  CacheOutfits::notifyNewOutfitPurchased(outfit);
}

}  // namespace app
