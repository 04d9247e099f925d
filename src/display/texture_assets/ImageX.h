#pragma once

#include "core/object_cleanup/Autoclean.h"
#include "platform/glaze/Shapes.h"
#include "services/tweening/Easing.h"

namespace services {
class Tweener;
}

namespace display {

// An image of a texture that comes through a texture handle.
class ImageX : public glaze::Image {
 public:
  using Told = Callback<void(ImageX* image)>;

  explicit ImageX(glaze::Texture* texture);

  // Keeps the image transparent until its picture is loaded, and then fades it in. Another call has no further effect.
  // Cancelling prevents a fade that hasn't begun.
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
