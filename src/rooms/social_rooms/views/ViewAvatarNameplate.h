#pragma once

#include "app/model_view/SpriteView.h"

namespace display {
class SpriteRow;
}

namespace rooms {

class ViewAvatar;

// The name at an avatar's feet. It lies beside the avatar in its parent, just below it, and so keeps its size.
class ViewAvatarNameplate : public SpriteView {
 public:
  ViewAvatarNameplate(Autocleaner* owner, ViewAvatar* avatar, bool fCondo);

 private:
  void layOut();
  void goBelowAvatar();
  void follow();

  const Weak<ViewAvatar> m_avatar;
  Ref<SpriteRow> m_row;
  Point m_size;  // in the parent
};

}  // namespace rooms
