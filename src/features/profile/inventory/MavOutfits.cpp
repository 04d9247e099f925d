/*
 * Lists the signed-in player's outfits, loaded once when the tab is first selected, and lets him
 * wear or delete one. The models follow the cache's list, so an outfit that leaves it takes its
 * model along. A deletion goes through a MavDeleteOutfit, which the tab holds until the answer or
 * a cancel.
 */
#include "features/profile/inventory/MavOutfits.h"

#include <algorithm>
#include <vector>

#include "avatar/views/Avatarmgr.h"
#include "core/debugging/Output.h"
#include "core/display_strings/FString.h"
#include "features/profile/shared/MavProfilePage.h"
#include "server/server_objects/item_interface/Item.h"
#include "server/server_objects/item_interface/Kitem.h"

namespace profile {

using namespace avatar;

MavOutfit::MavOutfit(MavOutfits* mavOutfits, Outfit* outfit)
    : MavSelectable(mavOutfits), outfit(outfit), m_mavOutfits(mavOutfits) {}

Value MavOutfit::key() const {
  return outfit;
}

void MavOutfit::command_wear() {
  auto onItems = [](MavOutfit* mav, const std::vector<Ref<Item>>& rgitem, bool fLoaded) {
    MavProfilePage* page = mav->m_mavOutfits->page;
    if (!fLoaded) return page->showError(LS("qy.profile.load_failed"));
    if (rgitem.empty()) return page->showError(LS("qy.profile.inventory.outfit.empty"));
    // The present hair stays on if the outfit has none.
    bool fHair = std::ranges::any_of(rgitem, [](Item* item) { return item->def->kitemtype == Kitemtype::Hair; });
    if (Avatarmgr* avatarmgr = page->getAvatarmgr()) avatarmgr->wearOutfitItems(mav, rgitem, fHair);
  };
  // Selection doesn't wait for the pieces, so an outfit stays selected even if they can't be
  // loaded or there are none.
  command_select();
  outfit->getItems(this, {this, onItems});
}

void MavOutfit::command_delete() {
  if (!fDisposed()) m_mavOutfits->deleteOutfit(outfit);
}

MavDeleteOutfit::MavDeleteOutfit(MavOutfits* mavOutfits, Outfit* outfit)
    : Mav(mavOutfits), outfit(outfit), m_mavOutfits(mavOutfits) {}

void MavDeleteOutfit::command_confirm() {
  fDeleting_(true);
  outfit->deleteFromInventory(this, {this, &MavDeleteOutfit::onAnswer});
}

// The answer carries no result, so the list tells the outcome: if the outfit's key is still found
// there, the deletion has failed.
void MavDeleteOutfit::onAnswer() {
  m_mavOutfits->outfitDeleteFinished();
  if (m_mavOutfits->rgmavOutfit()->valueFromKey(outfit)) {
    m_mavOutfits->page->showError(LS("qy.profile.inventory.outfit.not_deleted"));
  }
}

void MavDeleteOutfit::command_cancel() {
  m_mavOutfits->outfitDeleteFinished();
}

MavOutfits::MavOutfits(MavProfilePage* page) : MavTab(page, LS("qy.profile.inventory.tab.outfits")), page(page) {
  subscribe(this, prop_fSelected, {this, &MavOutfits::onSelected});
}

void MavOutfits::onSelected() {
  // The flag is set before the request, so selecting the tab again never asks a second time, not
  // even after a failed load.
  if (!std::exchange(m_fRequested, true)) CacheOutfits::getOutfits(this, {this, &MavOutfits::onOutfits});
}

void MavOutfits::onOutfits(MvectorOutfit_RO* rgoutfit) {
  if (!fListLoaded(rgoutfit)) return page->setLoadFailed();
  auto rgmav = make<MvectorOf<MavOutfit>>(true);
  rgmav->fDisposeElementsOnRemoval = true;
  rgmav->sync<Outfit>(this, rgoutfit,
                      {this, [](MavOutfits* mav, Outfit* outfit) { return make<MavOutfit>(mav, outfit); }});
  make<HelperMutuallyExclusiveMav>(this, rgmav.get());
  rgmavOutfit_(rgmav);
}

void MavOutfits::deleteOutfit(Outfit* outfit) {
  // The property holds one model, so an earlier question must be finished before the next.
  Assert::check(!mavDeleteOutfit(), "Can only delete one outfit at a time");
  mavDeleteOutfit_(make<MavDeleteOutfit>(this, outfit));
}

void MavOutfits::outfitDeleteFinished() {
  replaceMav(prop_mavDeleteOutfit, m_mavDeleteOutfit, nullptr);
}

}  // namespace profile
