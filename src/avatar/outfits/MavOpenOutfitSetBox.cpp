/*
 * Runs the opening of a box as a chain of callbacks in which each step starts the next: ask the
 * server, swap the items in the inventory, dress the avatar, sync the item states, capture a
 * picture, save the outfit and update the server's images. The chain ends in finish, which
 * publishes the result through kserror; a failed request ends it early.
 */
#include "avatar/outfits/MavOpenOutfitSetBox.h"

#include "avatar/views/Avatarmgr.h"
#include "platform/picture/PictureFile.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/server_objects/item_interface/CacheInventory.h"
#include "server/server_objects/item_interface/SreqItems.h"
#include "server/server_objects/outfit_interface/Outfit.h"

namespace avatar {

struct MavOpenOutfitSetBox::SretvalUseItem : Sretval {
  Kserror kserror = msgbody.getKserror();
  std::vector<Ref<Item>> rgitem = HelperItem::parseRgItem(Pcache::useridMe(), msgbody, Kitemstatus::Carried);
};

MavOpenOutfitSetBox::MavOpenOutfitSetBox(Autocleaner* owner, Item* item, Avatarmgr* avatar)
    : Mav(owner), m_item(item), m_avatar(avatar) {}

void MavOpenOutfitSetBox::command_open() {
  // kserror stays null until the chain ends, so it can't tell whether a request is already on its
  // way.
  if (std::exchange(m_fBegun, true)) return;
  struct SreqUseItem : SreqInfo<MsgTag::kTagMessageUseItem, SretvalUseItem> {
    explicit SreqUseItem(const Item* item) {
      msg.addInteger(Tag::kDBItemID, item->def->itemid);
      msg.addInteger(Tag::kDBRank, item->rank);
    }
  };
  SreqUseItem(m_item).send(nullptr, {this, &MavOpenOutfitSetBox::onOpened},
                           {this, &MavOpenOutfitSetBox::finish, Kserror::BadConnection});
}

void MavOpenOutfitSetBox::onOpened(const SretvalUseItem& sretval) {
  if (!fSuccess(sretval.kserror)) return finish(sretval.kserror);
  // The server has already exchanged the items, so the inventory is updated before the check for
  // disposal can end the chain.
  CacheInventory::notifyItemSold(m_item);
  CacheInventory::notifyNewlyPurchasedItems(sretval.rgitem);
  if (fDisposed() || m_avatar->fDisposed()) return finish(Kserror::Success);
  m_avatar->wearOutfitItems(this, sretval.rgitem, false, {this, &MavOpenOutfitSetBox::onWorn});
}

void MavOpenOutfitSetBox::onWorn() {
  CacheInventory::syncItemstatus(this, true, {this, &MavOpenOutfitSetBox::capture});
}

void MavOpenOutfitSetBox::capture() {
  m_avatar->captureBitmap(this, 0, {this, &MavOpenOutfitSetBox::save});
}

void MavOpenOutfitSetBox::save(const AvatarPictures& pictures) {
  Outfit::saveCurrent(this, m_item->def->name.toString(), platform::writePng(pictures.body),
                      m_avatar->rgitemidForOutfitPurchase(), {this, &MavOpenOutfitSetBox::onSaved});
}

void MavOpenOutfitSetBox::onSaved(Kserror kserrorSave, Outfit*) {
  // The result of saving is carried along and published after the images are updated.
  m_avatar->updateServerImages(this, {this, &MavOpenOutfitSetBox::finish, kserrorSave});
}

}  // namespace avatar
