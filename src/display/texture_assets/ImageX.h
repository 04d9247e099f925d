#pragma once

#include "core/object_cleanup/Autoclean.h"
#include "platform/glaze/Shapes.h"
#include "services/tweening/Easing.h"

namespace services {
class Tweener;
}

namespace display {

// An image of a picture file, as texture handles make it.
class ImageX : public glaze::Image {
 public:
  using Told = Callback<void(ImageX* image)>;

  explicit ImageX(glaze::Texture* texture);

  // Stays transparent until the picture is there, and then fades in. Asked for a second time it does nothing new.
  // Cancelling keeps a fade from beginning.
  Ref<Cancellable> fadeInUponLoad(Autocleaner* autocleaner, int32_t dtick, const Easing& functionEasing = {},
                                  const Told& functionStart = nullptr, const Told& functionComplete = nullptr);

 protected:
  ~ImageX() override;
  void onDispose() override;

 private:
  struct Fade;

  void onLoaded();
  void onFaded();

  Ref<Fade> m_fade;
};

}  // namespace display
