#pragma once

#include <map>
#include <optional>
#include <vector>

#include "avatar/model/PersonAttributes.h"
#include "core/helpers/Delayer.h"
#include "features/profile/shared/MavProfilePage.h"
#include "platform/formats/Xml.h"
#include "server/server_objects/item_interface/CacheDefItem.h"
#include "server/server_objects/item_interface/Item.h"

namespace avatar {
class Avatarmgr;
}
namespace server {
class Kitemtype;
struct Sretval;
}  // namespace server

namespace profile {

using namespace avatar;

class HasChanged;
class MavLookitem;
class MavValueRange;

// The signed-in player's face and body. Changes show on the page's avatar, and are saved when the dialog closes while
// this tab is shown; another tab drops them. The models take their first values from that avatar, so the page needs its
// view to be initialized.
class MavProfileLooks : public MavProfilePage {
 public:
  // Reads the colours in the `stColor` elements of all `stList` elements in the document of colours.
  static std::vector<int32_t> readColors(const platform::Xml& xml, std::string_view stList, std::string_view stColor);

  explicit MavProfileLooks(Autocleaner* owner);

  // The models of the page's choices. They exist once the page is initialized.
  MavLookitem* mavLookitem(const Kitemtype* kitemtype) const { return m_mp_kitemtype_mav.at(kitemtype); }
  MavValueRange* mavMeasure(Kavatarmetric kavatarmetric) const { return m_mp_kavatarmetric_mav.at(kavatarmetric); }

  Ref<Cancellable> checkLeaveTab(Autocleaner* owner, const Leave& functionCallback) override;

 protected:
  void onDispose() override;

 private:
  void onColors(const platform::Xml& xml);
  void onFeatures(const Sretval& sretval);
  void onInventory(MvectorItem_RO* rgitem);
  void onWorn(MvectorItem_RO* rgitem, MvectorItem_RO*);
  void checkLoaded();
  VectorDefItemShop rgdefSkinAndHair() const;
  void buildModels(Avatarmgr* avatar);
  std::vector<int32_t> rgitemidFeatures() const;
  void wearHair();
  void sendUpdate();

  Ref<Cancellable> m_cancellableColors;
  std::vector<int32_t> m_rgcolorSkin, m_rgcolorOther;
  std::optional<VectorDefItemShop> m_rgdefFeatures;
  Ref<MvectorItem_RO> m_rgitemInventory, m_rgitemWorn;
  Timer m_timerCheckLoaded{this};
  int32_t m_ccheckAvatar = 0;

  std::map<const Kitemtype*, Ref<MavLookitem>> m_mp_kitemtype_mav;
  std::map<Kavatarmetric, Ref<MavValueRange>> m_mp_kavatarmetric_mav;
  std::vector<Ref<HasChanged>> m_rghaschanged;
  std::vector<int32_t> m_rgitemidWearingInitial;
};

}  // namespace profile
