#pragma once

#include <optional>
#include <string>
#include <vector>

#include "app/model_view/Mav.h"
#include "app/model_view/MavSelectable.h"
#include "avatar/outfits/MavOpenOutfitSetBox.h"
#include "core/broadcasting/Mvector.h"
#include "core/display_strings/FString.h"
#include "core/display_strings/HasNameUI.h"
#include "features/profile/inventory/InventoryCategories.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/server_objects/item_interface/Item.h"

namespace profile {

using namespace avatar;

class MavInventoryItems;
class MavProfilePage;

// Something that a player owns, in a list of the wardrobe.
class MavItem : public MavSelectable, public Keyable {
 public:
  // With `mavItems`, the model of the items tab, the item can also be sold or opened.
  MavItem(Autocleaner* owner, Item* item, MavProfilePage* page, MavInventoryItems* mavItems = nullptr);

  const Ref<Item> item;
  Value key() const override;
  // `fOwn` tells whether the item is the signed-in player's, `fSellable` whether this list allows selling.
  bool fOwn() const;
  bool fSellable() const { return m_mavItems; }

  // Selects the item, and puts it on or takes it off.
  COMMAND(command_pick)
  COMMAND(command_sell)
  COMMAND(command_openSetBox)

 private:
  MavProfilePage* const m_page;
  MavInventoryItems* const m_mavItems;
};
using MvectorMavItem = MvectorOf<MavItem>;

// The items of one subtype in a category, or all items of the category.
class MavSubtype : public Mav, public HasNameUI {
 public:
  MavSubtype(Autocleaner* owner, std::string_view stSubtype) : Mav(owner), stSubtype(stSubtype) {}

  // Empty for all items.
  const std::string stSubtype;
  FString nameUI() const override;
  const Ref<MvectorMavItem> rgmavItem = make<MvectorMavItem>(true);
};

// A category of items. Its lists follow the inventory.
class MavInvcat : public MavSelectable {
 public:
  MavInvcat(Autocleaner* owner, const Invcat& invcat);

  const Invcat invcat;
  FString name() const { return LS(invcat.stkeyName); }
  // The subtypes. The first entry stands for all of them.
  const std::vector<Ref<MavSubtype>>& rgmavSubtype() const { return m_rgmavSubtype; }
  MavSubtype* mavSubtypeAll() const { return m_rgmavSubtype.front(); }
  PROPERTY(Ref<MavSubtype>, mavSubtypeSelected)
  void changeSelectedSubtype(MavSubtype* mavSubtype) { mavSubtypeSelected_(mavSubtype); }

  bool fLists(const MavItem* mavItem) const;
  void take(const std::vector<Ref<MavItem>>& rgmavItem);

 private:
  std::vector<Ref<MavSubtype>> m_rgmavSubtype;
};

// Asks before an item is sold, and sells it. If it is worn, it is taken off first.
class MavSellItem : public Mav {
 public:
  MavSellItem(MavInventoryItems* mavItems, Item* item, MavProfilePage* page);

  const Ref<Item> item;
  PROPERTY(bool, fSelling)
  // The server's answer; null until it has come.
  PROPERTY(std::optional<Kserror>, kserror)
  COMMAND(command_confirm)
  COMMAND(command_cancel)

 private:
  void onTakenOff(bool fChangesSent);
  void onSold(Kserror kserrorSale);

  MavInventoryItems* const m_mavItems;
  MavProfilePage* const m_page;
};

// What the signed-in player owns, by category. It is loaded when the tab is first selected.
class MavInventoryItems : public MavTab {
 public:
  explicit MavInventoryItems(MavProfilePage* page);

  // The items and their categories. Null until the inventory has come.
  PROPERTY(Ref<MvectorMavItem>, rgmavItem)
  PROPERTY(Ref<MvectorOf<MavInvcat>>, rgmavInvcat)
  PROPERTY(Ref<MavInvcat>, mavInvcatSelected)
  PROPERTY(Ref<MavSellItem>, mavSellItem)
  PROPERTY(Ref<MavOpenOutfitSetBox>, mavOpenOutfitSetBox)

 private:
  friend class MavItem;
  friend class MavSellItem;

  void onSelected();
  void onInventory(MvectorItem_RO* rgitemAll);
  void onVisibleInventory(MvectorItem_RO* rgitem);
  Ref<MavItem> mkMav(Item* item);
  void buildCategories();
  void sortIntoCategories();
  void onInvcatSelected(MavInvcat* mavInvcat);

  void sellItem(MavItem* mavItem);
  void itemSellFinished();
  void onOpenOutfitSetBox(MavItem* mavItem);
  void endOpening(MavOpenOutfitSetBox* mav);

  MavProfilePage* const m_page;
  bool m_fRequested = false;
  Ref<HelperMutuallyExclusiveMav> m_selectionItem;
};

}  // namespace profile
