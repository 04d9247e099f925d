#pragma once

#include <string>

#include "app/model_view/ViewArea.h"
#include "core/display_strings/FString.h"

namespace avatar {

class SpriteAvatarStatic;

// A player's head in a frame. It needs the manifest "features/main_menu".
class ViewHeadshot : public ViewArea {
 public:
  ViewHeadshot(Autocleaner* owner, std::string_view urlPlayer, int32_t versionImage, double size);

 protected:
  Ref<SpriteAvatarStatic> m_head;
};

// A row of a list of players: the head, as high as the row, and beside it the name, perhaps with a further line below.
// The whole row is one button.
class ViewPlayerRow : public ViewArea {
 public:
  struct Who {
    std::string urlPlayer;
    int32_t versionImage = 0;
    std::string name;
    FString stDetail = {};
  };

  ViewPlayerRow(Autocleaner* owner, const Who& who, double width, double height, const Callback<void()>& functionClick);

 private:
  const Callback<void()> m_functionClick;
};

}  // namespace avatar
