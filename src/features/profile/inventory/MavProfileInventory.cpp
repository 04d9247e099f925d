/*
 * Sets up the wardrobe page and saves the worn clothes as an outfit. The worn items are requested
 * as soon as their tab is made, while the other two tabs load on their first selection. Saving
 * starts in MavWearing, which makes a MavSaveOutfit; this captures the avatar, waits for
 * command_save, and is dropped when it closes.
 */
#include "features/profile/inventory/MavProfileInventory.h"

#include "avatar/views/Avatarcap.h"
#include "avatar/views/Avatarmgr.h"
#include "core/broadcasting/Mvector.h"
#include "core/debugging/Output.h"
#include "core/helpers/HelperString.h"
#include "features/profile/shared/Answers.h"
#include "platform/picture/PictureFile.h"
#include "server/server_objects/item_interface/CacheClothing.h"
#include "server/server_objects/outfit_interface/Outfit.h"
#include "server/server_objects/player_interface/Player.h"

namespace profile {

MavSaveOutfit::MavSaveOutfit(MavWearing* mavWearing) : Mav(mavWearing), m_mavWearing(mavWearing) {
  // Needs an avatar, which command_saveOutfit checks before it makes this model.
  mavWearing->page->getAvatarmgr()->captureBitmap(this, 0, {this, &MavSaveOutfit::onCaptured});
}

void MavSaveOutfit::onCaptured(const AvatarPictures& pictures) {
  m_picture = pictures.body;
  fCaptured_(true);
}

void MavSaveOutfit::command_save() {
  if (!fCaptured() || fSaving()) return;
  fSaving_(true);
  // A capture that gave no picture doesn't stop the save; no PNG is written then.
  Outfit::saveCurrent(this, HelperString::trim(name()), m_picture.fEmpty() ? "" : platform::writePng(m_picture),
                      m_mavWearing->buildWearingItemids(), {this, &MavSaveOutfit::onSaved});
}

void MavSaveOutfit::onSaved(Kserror kserror, Outfit*) {
  fSaving_(false);
  // Success closes the model; a failure keeps it open with fSaving off, so that the player can try
  // again.
  fSuccess(kserror) ? command_close() : stSaveError_(stWhyNot(kserror));
}

void MavSaveOutfit::command_clearSaveError() {
  stSaveError_({});
}

void MavSaveOutfit::command_close() {
  m_mavWearing->saveOutfitComplete();
}

MavWearing::MavWearing(MavProfilePage* page) : MavTab(page, LS("qy.profile.inventory.tab.wearing")), page(page) {
  CacheClothing::instance()->getItemsWorn(this, page->player(), !page->fOwn(), {this, &MavWearing::onItems});
}

void MavWearing::onItems(MvectorItem_RO* rgitem, MvectorItem_RO* rgitemClothesOnly) {
  if (!fListLoaded(rgitem)) return page->setLoadFailed();
  // The full list is kept for saving, since the clothes-only list leaves out worn items that
  // belong to the outfit too.
  m_rgitemWorn = rgitem;
  auto rgmav = make<MvectorMavItem>(true);
  rgmav->fDisposeElementsOnRemoval = true;
  rgmav->sync<Item>(this, rgitemClothesOnly,
                    {this, [](MavWearing* mav, Item* item) { return make<MavItem>(mav, item, mav->page); }});
  make<HelperMutuallyExclusiveMav>(this, rgmav.get());
  rgmavItemClothesOnly_(rgmav);
}

void MavWearing::command_saveOutfit() {
  Assert::check(!mavSaveOutfit(), "Can only save one outfit at a time");
  Assert::check(bool(rgmavItemClothesOnly()), "rgmavItemClothesOnly has not been initialized yet");
  Avatarmgr* avatarmgr = page->getAvatarmgr();
  if (!avatarmgr || !avatarmgr->fAvatarBuilt()) return page->showError(LS("qy.profile.inventory.no_avatar"));
  if (m_rgitemWorn) mavSaveOutfit_(make<MavSaveOutfit>(this));
}

std::vector<int32_t> MavWearing::buildWearingItemids() const {
  std::vector<int32_t> rgitemid;
  // These are the ids of the item definitions, not of the player's own pieces.
  for (const Item* item : *m_rgitemWorn) rgitemid.push_back(item->def->itemid);
  return rgitemid;
}

void MavWearing::saveOutfitComplete() {
  replaceMav(prop_mavSaveOutfit, m_mavSaveOutfit, nullptr);
}

void MavProfileInventory::initPage() {
  auto rgmavTab = make<MvectorOf<MavTab>>(true);
  mavWearing_(make<MavWearing>(this));
  rgmavTab->push(mavWearing());
  // For another player these two properties stay null.
  if (fOwn()) {
    mavOutfits_(make<MavOutfits>(this));
    mavInventoryItems_(make<MavInventoryItems>(this));
    rgmavTab->push(mavOutfits());
    rgmavTab->push(mavInventoryItems());
  }
  make<HelperMutuallyExclusiveMav>(this, rgmavTab.get());
  // Selected after the helper is attached, so that choosing another tab later deselects this one.
  mavWearing()->command_select();
  setInitialized();
}

}  // namespace profile
