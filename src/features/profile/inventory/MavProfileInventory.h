#pragma once

#include <string>
#include <vector>

#include "app/model_view/Mav.h"
#include "app/model_view/MavSelectable.h"
#include "core/display_strings/FString.h"
#include "features/profile/inventory/MavInventoryItems.h"
#include "features/profile/inventory/MavOutfits.h"
#include "features/profile/shared/MavProfilePage.h"
#include "platform/picture/Picture.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/server_objects/item_interface/Item.h"

namespace avatar {
struct AvatarPictures;
}
namespace server {
class Outfit;
}

namespace profile {

using namespace avatar;

class MavWearing;

// Saves the worn clothes as an outfit, with a picture of the avatar and a name.
class MavSaveOutfit : public Mav {
 public:
  explicit MavSaveOutfit(MavWearing* mavWearing);

  PROPERTY_RW(std::string, name)
  // Whether the picture has been taken. The outfit can't be saved before.
  PROPERTY(bool, fCaptured)
  const platform::Picture& picture() const { return m_picture; }
  PROPERTY(bool, fSaving)
  PROPERTY(FString, stSaveError)

  COMMAND(command_save)
  COMMAND(command_clearSaveError)
  COMMAND(command_close)

 private:
  void onCaptured(const AvatarPictures& pictures);
  void onSaved(Kserror kserror, Outfit*);

  MavWearing* const m_mavWearing;
  platform::Picture m_picture;
};

// The tab with the clothes that the shown player wears.
class MavWearing : public MavTab {
 public:
  explicit MavWearing(MavProfilePage* page);

  MavProfilePage* const page;
  // The worn items without skin and underwear. Null until they have come.
  PROPERTY(Ref<MvectorMavItem>, rgmavItemClothesOnly)
  PROPERTY(Ref<MavSaveOutfit>, mavSaveOutfit)
  COMMAND(command_saveOutfit)

 private:
  friend class MavSaveOutfit;

  void onItems(MvectorItem_RO* rgitem, MvectorItem_RO* rgitemClothesOnly);
  std::vector<int32_t> buildWearingItemids() const;
  void saveOutfitComplete();

  Ref<MvectorItem_RO> m_rgitemWorn;
};

// The page of the wardrobe. For another player it shows only what he wears.
class MavProfileInventory : public MavProfilePage {
 public:
  using MavProfilePage::MavProfilePage;

  void initPage() override;

  PROPERTY(Ref<MavWearing>, mavWearing)
  PROPERTY(Ref<MavOutfits>, mavOutfits)
  PROPERTY(Ref<MavInventoryItems>, mavInventoryItems)
};

}  // namespace profile
