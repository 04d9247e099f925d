/*
 * Runs the store for one receiving player, from the categories to the purchase. Each change of the
 * selected article leads to tryOn(), which dresses the avatar. Buying goes from
 * command_buySelectedItem() to buy(), for clothing sets by way of a picture and onCaptured().
 * Gifts take the same path, but load neither worn items nor inventory and skip onBought(). The
 * wish list must have come before select() is called, since new article models subscribe to it.
 */
#include "features/outfit_store/mavs/MavOutfitStore.h"

#include <algorithm>

#include "app/shell_communication/Linkshell.h"
#include "app/shopping/items/MavBuyItem.h"
#include "avatar/views/Avatarmgr.h"
#include "server/server_objects/item_interface/CacheClothing.h"
#include "server/server_objects/item_interface/CacheInventory.h"
#include "server/server_objects/outfit_interface/Outfit.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace outfit_store {

using avatar::Avatarmgr;

MavOutfitStore::MavOutfitStore(Autocleaner* owner, Player* player) : Mav(owner), player(player) {
  bool fMale = player->kgender() == Kgender::Male;
  // A prefix that the hair categories complete, as in "store/icons/hair_male_" + "long".
  std::string txnameHair = fMale ? "store/icons/hair_male_" : "store/icons/hair_female_";
  auto mk = [&](const Shopcat& shopcat) { return make<MavShopcat>(this, shopcat, player->kgender()); };
  rgmavShopcatOutfit = {
      mk({"qy.outfit_store.category.party",
          {"styl.dat", "fun.dat", "beac.dat", "hats.dat", "neck.dat"},
          "store/icons/party"}),
      mk({"qy.outfit_store.category.sports", {"spor.dat"}, "store/icons/sports", KsortDefItem::Alphabetical}),
      mk({"qy.outfit_store.category.vip", {"vip.dat"}, "store/icons/vip"})};
  if (fMale)
    rgmavShopcatHair.push_back(mk({"qy.outfit_store.category.hair.facial", {"fhai.dat"}, txnameHair + "face"}));
  rgmavShopcatHair.push_back(mk({"qy.outfit_store.category.hair.long", {"lhai.dat"}, txnameHair + "long"}));
  rgmavShopcatHair.push_back(mk({"qy.outfit_store.category.hair.short", {"shai.dat"}, txnameHair + "short"}));
  rgmavShopcatHair.push_back(mk({"qy.outfit_store.category.hair.special", {"xhai.dat"}, txnameHair + "special"}));

  CacheCart::instance()->getCart(this, Kcart::Wishlist, player->userid(), {this, &MavOutfitStore::rgitemcartWishlist_},
                                 fGift());
  // The worn items are loaded now, so that the cache knows which ones a purchase replaces.
  if (!fGift()) {
    CacheClothing::instance()->getItemsWorn(this, player, false, nullptr);
    CacheInventory::getInventory(this, false, {this, &MavOutfitStore::onInventory});
  }
  // Clearing the selection also comes through here, which is how the avatar gets out of a tried-on
  // article.
  subscribe(this, prop_mavDefItemSelected, {this, &MavOutfitStore::tryOn});
}

bool MavOutfitStore::fGift() const {
  return player->userid() != Pcache::useridMe();
}

void MavOutfitStore::onInventory(MvectorItem_RO* rgitem) {
  m_rgitemOwned = rgitem;
  subscribeVector(rgitem, {this, &MavOutfitStore::fire, trig_owned}, true);
}

bool MavOutfitStore::fOwned(const DefItemShop* def) const {
  // Compares ids, not pointers, so separate definition objects of one article still match. Until
  // the inventory has come the answer is false.
  return m_rgitemOwned && std::ranges::any_of(m_rgitemOwned->vectorClone(),
                                              [&](Item* item) { return item->def->itemid == def->itemid; });
}

void MavOutfitStore::select(DefItemGroup* group, DefItemShop* def) {
  // The chosen variant becomes the group's default, so a later select() without a variant comes
  // back to it.
  if (def) group->defDefault(def);
  // There is one model per variant, kept as long as the store, so a pending wish list request or
  // its error is still there when the player returns. The model holds a Ref to its article, which
  // keeps the map's plain pointer key valid.
  Ref<MavDefItem>& mav = m_mp_def_mav[group->defDefault()];
  if (!mav) mav = make<MavDefItem>(this, group->defDefault(), player->userid(), rgitemcartWishlist());
  groupSelected_(group);
  mavDefItemSelected_(mav);
}

void MavOutfitStore::command_clearSelectedShopcat() {
  mavShopcatSelected(nullptr);
  command_clearSelectedDefItem();
}

void MavOutfitStore::command_clearSelectedDefItem() {
  // The article goes before its group, and select() sets them the other way round, so a listener
  // doesn't find an article without a group.
  mavDefItemSelected_(nullptr);
  groupSelected_(nullptr);
}

void MavOutfitStore::setAvatarmgr(Avatarmgr* avatar) {
  m_avatar = avatar;
  subscribe(avatar, avatar->prop_fAvatarBuilt, {this, &MavOutfitStore::tryOn}, true);
}

// Tries on the selected article alone, so that no picture shows anything that wasn't bought.
void MavOutfitStore::tryOn() {
  if (!m_avatar || !m_avatar->fAvatarBuilt()) return;
  // The last try-on ends first, so articles don't pile up. With nothing selected, that is all that
  // happens.
  m_avatar->endTryOn();
  if (mavDefItemSelected()) m_avatar->tryOnDefItem(mavDefItemSelected()->def);
}

void MavOutfitStore::command_buySelectedItem() {
  Avatarmgr* avatar = m_avatar.get();
  // A purchase that still waits for its picture blocks another one.
  if (!mavDefItemSelected() || fCapturingAvatarBitmap() || !avatar || !avatar->fAvatarBuilt()) return;
  OptionsBuyItem options{.def = mavDefItemSelected()->def, .playerReceiving = player, .fShowSuccessMessage = fGift()};
  // The try-on ends before the bought item is put on, here and for outfits below.
  options.functionWearItem = {avatar,
                              [](Avatarmgr* avatar, Item* item) { avatar->endTryOn(), avatar->wearItem(item); }};
  options.functionWearOutfit = {avatar,
                                [](Avatarmgr* avatar, Autocleaner* owner, Outfit* outfit, const Avatarmgr::Done& done) {
                                  avatar->endTryOn(), avatar->wearOutfit(owner, outfit, done);
                                }};
  options.functionUpdateServerImages = {avatar, &Avatarmgr::updateServerImages};
  // Only a clothing set needs a picture and the list of its items; other articles are bought at
  // once.
  if (!options.def->fClothingSetBox()) return buy(options);
  fCapturingAvatarBitmap_(true);
  // The options are bound now, so selecting something else during the capture doesn't change which
  // article is bought.
  avatar->captureBitmap(this, 0, {this, &MavOutfitStore::onCaptured, options});
}

void MavOutfitStore::onCaptured(const OptionsBuyItem& optionsAsked, const avatar::AvatarPictures& pictures) {
  fCapturingAvatarBitmap_(false);
  OptionsBuyItem options = optionsAsked;
  options.bitmapdataOutfit = pictures.body;
  options.rgitemidOutfit = m_avatar->rgitemidForOutfitPurchase();
  buy(options);
}

void MavOutfitStore::buy(const OptionsBuyItem& options) {
  Ref<MavBuyItem> purchase = Linkshell::instance().buyItem(this, options);
  // After a gift the player's own clothes are unchanged, so the avatar isn't rebuilt and the
  // selection stays.
  if (!fGift()) subscribeTrig(purchase, purchase->trig_success, {this, &MavOutfitStore::onBought});
}

// The avatar is built again in the clothes that the player wears now. The next article is tried on with them.
void MavOutfitStore::onBought() {
  if (m_avatar) m_avatar->init(false);
  command_clearSelectedDefItem();
}

}  // namespace outfit_store
