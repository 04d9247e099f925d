/*
 * Loads the signed-in player's inventory once, when the tab is first selected, and keeps it sorted
 * into categories and subtypes. The item models follow the inventory's list, and a change in it
 * runs the sorting again, which refills the lists of every category. An item hands a sale or the
 * opening of a box to the tab, which holds a model for the pending action and drops it at the end.
 * Choosing a category resets both the item selection and the subtype.
 */
#include "features/profile/inventory/MavInventoryItems.h"

#include <algorithm>

#include "avatar/views/Avatarmgr.h"
#include "core/debugging/Output.h"
#include "core/helpers/Delayer.h"
#include "features/profile/shared/Answers.h"
#include "features/profile/shared/MavProfilePage.h"
#include "server/server_objects/item_interface/CacheClothing.h"
#include "server/server_objects/item_interface/CacheInventory.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "server/server_objects/player_interface/Player.h"

namespace profile {

MavItem::MavItem(Autocleaner* owner, Item* item, MavProfilePage* page, MavInventoryItems* mavItems)
    : MavSelectable(owner), item(item), m_page(page), m_mavItems(mavItems) {}

Value MavItem::key() const {
  return item;
}

bool MavItem::fOwn() const {
  return item->useridOwner == Pcache::useridMe();
}

void MavItem::command_pick() {
  if (!fOwn() || fDisposed()) return;
  command_select();
  // An item without a location stays selected but is never handed to the avatar.
  if (item->def->dbvalueLocation.empty()) return;
  Avatarmgr* avatarmgr = m_page->getAvatarmgr();
  if (!avatarmgr || !avatarmgr->person()) return m_page->showError(LS("qy.profile.inventory.no_avatar"));
  avatarmgr->toggleWearItem(item);
}

void MavItem::command_sell() {
  if (m_mavItems && !fDisposed()) m_mavItems->sellItem(this);
}

void MavItem::command_openSetBox() {
  if (m_mavItems && !fDisposed()) m_mavItems->onOpenOutfitSetBox(this);
}

FString MavSubtype::nameUI() const {
  return LS(text("qy.profile.inventory.subtype.", stSubtype.empty() ? "all" : stSubtype));
}

MavInvcat::MavInvcat(Autocleaner* owner, const Invcat& invcat) : MavSelectable(owner), invcat(invcat) {
  m_rgmavSubtype.push_back(make<MavSubtype>(this, ""));
  // The entry for all items must be pushed first, since mavSubtypeAll reads the front of the list.
  // With fNeverShowSubtypesIndividually it stays the only one.
  changeSelectedSubtype(mavSubtypeAll());
  if (invcat.fNeverShowSubtypesIndividually) return;
  for (std::string_view stSubtype : invcat.rgstSubtype) m_rgmavSubtype.push_back(make<MavSubtype>(this, stSubtype));
}

// Whether the category takes an item. A category without subtypes takes any.
bool MavInvcat::fLists(const MavItem* mavItem) const {
  return invcat.rgstSubtype.empty() || std::ranges::count(invcat.rgstSubtype, mavItem->item->def->dbvalueSubtype);
}

// Fills each list from the same items: the first gets all of them, the others only those of their
// own subtype. In feet, two boots and a sock give 3 items under all, 2 under boot, 0 under shoe
// and 1 under sock. Each list is replaced whole, so items that have left the category go too.
void MavInvcat::take(const std::vector<Ref<MavItem>>& rgmavItem) {
  for (MavSubtype* mavSubtype : m_rgmavSubtype) {
    std::vector<Ref<MavItem>> rgmav = rgmavItem;
    if (mavSubtype != mavSubtypeAll()) {
      std::erase_if(rgmav, [&](MavItem* mav) { return mav->item->def->dbvalueSubtype != mavSubtype->stSubtype; });
    }
    mavSubtype->rgmavItem->replaceAll(rgmav, true);
  }
}

MavSellItem::MavSellItem(MavInventoryItems* mavItems, Item* item, MavProfilePage* page)
    : Mav(mavItems), item(item), m_mavItems(mavItems), m_page(page) {}

// Runs in steps that wait for each other: the item comes off the avatar, the cache is told, the
// item status is synced, and only onTakenOff starts the sale. A second confirm is ignored while
// fSelling is set.
void MavSellItem::command_confirm() {
  if (fSelling()) return;
  fSelling_(true);
  if (Avatarmgr* avatarmgr = m_page->getAvatarmgr()) avatarmgr->takeOffItem(item);
  CacheClothing::instance()->notifyCarryItem(item);
  CacheInventory::syncItemstatus(this, true, {this, &MavSellItem::onTakenOff});
}

void MavSellItem::onTakenOff(bool fChangesSent) {
  Avatarmgr* avatarmgr = m_page->getAvatarmgr();
  if (fChangesSent && avatarmgr) avatarmgr->updateServerImages(m_page);
  item->sell(this, {this, &MavSellItem::onSold});
}

void MavSellItem::onSold(Kserror kserrorSale) {
  fSelling_(false);
  kserror_(kserrorSale);
  if (kserrorSale == Kserror::BadConnection) {
    m_page->showError(stWhyNot(kserrorSale));
  } else if (!fSuccess(kserrorSale)) {
    m_page->showError(LS("qy.profile.inventory.sell.error", getCode(kserrorSale)));
  }
  // This model is dropped after a failure too, which is why the error goes to the page.
  m_mavItems->itemSellFinished();
}

void MavSellItem::command_cancel() {
  m_mavItems->itemSellFinished();
}

MavInventoryItems::MavInventoryItems(MavProfilePage* page)
    : MavTab(page, LS("qy.profile.inventory.tab.items")), m_page(page) {
  subscribe(this, prop_fSelected, {this, &MavInventoryItems::onSelected});
}

// Loads the whole inventory, not one type of item: only the whole list knows whether it has loaded.
void MavInventoryItems::onSelected() {
  if (std::exchange(m_fRequested, true)) return;
  CacheInventory::getInventory(this, false, {this, &MavInventoryItems::onInventory});
}

void MavInventoryItems::onInventory(MvectorItem_RO* rgitemAll) {
  if (!fListLoaded(rgitemAll)) return m_page->setLoadFailed();
  CacheInventory::getInventory(this, true, {this, &MavInventoryItems::onVisibleInventory});
}

void MavInventoryItems::onVisibleInventory(MvectorItem_RO* rgitem) {
  pausePropertyDispatch();
  rgmavItem_(make<MvectorMavItem>(true));
  rgmavItem()->fDisposeElementsOnRemoval = true;
  rgmavItem()->sync<Item>(this, rgitem, {this, &MavInventoryItems::mkMav});
  // onInvcatSelected relies on this helper, and sortIntoCategories on the categories, so both are
  // made before the list is watched.
  m_selectionItem = make<HelperMutuallyExclusiveMav>(this, rgmavItem().get());
  buildCategories();
  subscribeVector(rgmavItem(), {this, &MavInventoryItems::sortIntoCategories}, true);
  resumePropertyDispatch();
}

Ref<MavItem> MavInventoryItems::mkMav(Item* item) {
  return make<MavItem>(this, item, m_page, this);
}

void MavInventoryItems::buildCategories() {
  std::vector<Invcat> rginvcat = inventoryCategories(Pcache::playerMe()->kgender());
  // Without subtypes this category takes any item, so it must stay last; placed earlier, it would
  // leave nothing for those behind it.
  rginvcat.push_back({"qy.profile.inventory.category.other", "profile/icons/inventory/other", {}, true});
  rgmavInvcat_(make<MvectorOf<MavInvcat>>(true));
  for (const Invcat& invcat : rginvcat) {
    auto mav = make<MavInvcat>(this, invcat);
    subscribe(mav, mav->prop_fSelected, {this, &MavInventoryItems::onInvcatSelected, mav});
    rgmavInvcat()->push(mav);
  }
}

// Puts each item into the first category that takes it.
void MavInventoryItems::sortIntoCategories() {
  std::vector<Ref<MavItem>> rgmavLeft = rgmavItem()->vectorClone();
  for (MavInvcat* mavInvcat : *rgmavInvcat()) {
    // Items that the category takes move to the front in their old order, and `rest` marks the
    // first one left over. With shoe, hats and slee, tops takes slee, then head takes hats, and
    // feet gets shoe.
    auto rest = std::ranges::stable_partition(rgmavLeft, [&](MavItem* mav) { return mavInvcat->fLists(mav); }).begin();
    mavInvcat->take({rgmavLeft.begin(), rest});
    rgmavLeft.erase(rgmavLeft.begin(), rest);
  }
}

void MavInventoryItems::onInvcatSelected(MavInvcat* mavInvcat) {
  m_selectionItem->deselectAll();
  if (!mavInvcat->fSelected()) return mavInvcatSelected_(nullptr);
  pausePropertyDispatch();
  // Deselecting the old category brings it back to this handler, which then clears
  // mavInvcatSelected, so the new one is stored afterwards.
  if (mavInvcatSelected()) mavInvcatSelected()->command_deselect();
  mavInvcat->changeSelectedSubtype(mavInvcat->mavSubtypeAll());
  mavInvcatSelected_(mavInvcat);
  resumePropertyDispatch();
}

void MavInventoryItems::sellItem(MavItem* mavItem) {
  Assert::check(!mavSellItem(), "Cannot sell more than one item at a time");
  mavSellItem_(make<MavSellItem>(this, mavItem->item, m_page));
}

void MavInventoryItems::itemSellFinished() {
  replaceMav(prop_mavSellItem, m_mavSellItem, nullptr);
}

// Opens a box of clothes. Its pieces are put on and photographed, so there must be an avatar to wear them.
void MavInventoryItems::onOpenOutfitSetBox(MavItem* mavItem) {
  Avatarmgr* avatarmgr = m_page->getAvatarmgr();
  if (!avatarmgr || !avatarmgr->fAvatarBuilt()) return m_page->showError(LS("qy.profile.inventory.no_avatar"));
  auto mav = make<MavOpenOutfitSetBox>(this, mavItem->item, avatarmgr);
  auto onEnded = [](MavInventoryItems* self, MavOpenOutfitSetBox* mav) {
    // endOpening disposes the model, so it is put off until the model's own notification of
    // kserror is over.
    after(self, 1, {self, &MavInventoryItems::endOpening, mav});
  };
  subscribe(mav, mav->prop_kserror, {this, onEnded, mav});
  mavOpenOutfitSetBox_(mav);
  mav->command_open();
}

void MavInventoryItems::endOpening(MavOpenOutfitSetBox* mav) {
  mav->dispose();
  // The property is cleared only if it still holds this model, as another box may have been opened
  // during the delay.
  if (mav == mavOpenOutfitSetBox()) mavOpenOutfitSetBox_(nullptr);
  if (!fSuccess(*mav->kserror())) m_page->showError(stWhyNot(*mav->kserror()));
}

}  // namespace profile
