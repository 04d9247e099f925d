#pragma once

#include "app/model_view/SpriteView.h"

namespace shell {

// One photo being taken: a flash, the snapshot, and its flight to the button behind which the album lies.
class ViewPhotoCapture : public SpriteView {
 public:
  // The first function takes the interface out of the picture, and back before anybody misses it. The second is called
  // when the snapshot has landed.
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
