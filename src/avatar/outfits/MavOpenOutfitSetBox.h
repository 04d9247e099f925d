#pragma once

#include <optional>

#include "app/model_view/Mav.h"
#include "server/gameserver/messages/ProtocolTypes.h"
#include "server/server_objects/item_interface/Item.h"

namespace server {
class Outfit;
}

namespace avatar {

class Avatarmgr;
struct AvatarPictures;

// Opens a box of clothes that the signed-in player owns: the avatar puts them on, and they are saved as an outfit of
// the box's name. Once the request is sent, the pieces replace the box in the inventory even if this Mav is disposed.
class MavOpenOutfitSetBox : public Mav {
 public:
  MavOpenOutfitSetBox(Autocleaner* owner, Item* item, Avatarmgr* avatar);

  // The server's answer; null until it has come.
  PROPERTY(std::optional<Kserror>, kserror)
  // Opens the box. Further calls do nothing.
  COMMAND(command_open)

 private:
  struct SretvalUseItem;

  void onOpened(const SretvalUseItem& sretval);
  void onWorn();
  void capture();
  void save(const AvatarPictures& pictures);
  void onSaved(Kserror kserrorSave, Outfit*);
  void finish(Kserror kserrorEnd) { kserror_(kserrorEnd); }

  const Ref<Item> m_item;
  const Ref<Avatarmgr> m_avatar;
  bool m_fBegun = false;
};

}  // namespace avatar
