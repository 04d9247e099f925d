#pragma once

#include "app/model_view/SpriteView.h"

namespace shell {

// One photo being taken: a flash, the snapshot, and its flight to the button behind which the album lies.
class ViewPhotoCapture : public SpriteView {
 public:
  // The first function is called once the snapshot is taken, the second when it has landed.
  ViewPhotoCapture(Autocleaner* owner, const Rect& rcButtonProfileMenu, const Rect& rcPhoto,
                   const Callback<void()>& functionShowInterface, const Callback<void()>& functionComplete);

  void takePhoto();

 protected:
  void onDispose() override;

 private:
  void onFlashed();
  void fly();

  const Rect m_rcButton, m_rcPhoto;
  const Callback<void()> m_functionShowInterface, m_functionComplete;
  Ref<glaze::Texture> m_texture;
};

}  // namespace shell
