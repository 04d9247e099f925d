#pragma once

#include "app/model_view/SpriteView.h"

namespace display {
class SpriteRow;
}

namespace rooms {

class ViewAvatar;

// The name at an avatar's feet. It is a sibling of the avatar, just below it in the parent, and so isn't scaled with
// it.
class ViewAvatarNameplate : public SpriteView {
 public:
  ViewAvatarNameplate(Autocleaner* owner, ViewAvatar* avatar, bool fCondo);

 private:
  void layOut();
  void goBelowAvatar();
  void follow();

  const Weak<ViewAvatar> m_avatar;
  Ref<SpriteRow> m_row;
  Point m_size;  // in the parent's units
};

}  // namespace rooms
