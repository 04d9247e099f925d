#pragma once

#include "app/model_view/SpriteView.h"

namespace shell {

// Takes one photo: a flash, the snapshot, and its flight to the button of the menu with the album.
class ViewPhotoCapture : public SpriteView {
 public:
  // `functionShowInterface` hides the interface for the picture, and shows it again at once. `functionComplete` is
  // called when the snapshot has landed.
  ViewPhotoCapture(Autocleaner* owner, const Rect& rcButtonProfileMenu, const Rect& rcPhoto,
                   const Callback<void(bool)>& functionShowInterface, const Callback<void()>& functionComplete);

  void takePhoto();

 protected:
  void onDispose() override;

 private:
  void onFlashed();
  void fly();

  const Rect m_rcButton, m_rcPhoto;
  const Callback<void(bool)> m_functionShowInterface;
  const Callback<void()> m_functionComplete;
  Ref<glaze::Texture> m_texture;
};

}  // namespace shell
