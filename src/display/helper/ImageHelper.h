#pragma once

#include <cstdint>
#include <string_view>

#include "base/Callback.h"

namespace glaze {
class DisplayObject;
class Image;
}  // namespace glaze

namespace display {

class ImageX;
class SpriteXAbstract;
class Txman;

// Pictures that many features show in the same way.
class ImageHelper {
 public:
  // Calls back once the textures of the handle, and those of its owner's children and siblings, are loaded.
  static void triggerWhenReady(Txman* txman, const Callback<void()>& functionReady);
  // Hides the object until those textures are loaded.
  static void displayWhenReady(glaze::DisplayObject* dob, Txman* txman,
                               const Callback<void()>& functionReady = nullptr);

  // A dividing line between the parts of a dialog, as wide as the owner unless a width is given.
  static Ref<glaze::Image> buildDivider(SpriteXAbstract* owner, double width = 0);

  // Draws a rectangle over an object's bounds, for developing a screen.
  static void showBounds(glaze::DisplayObject* dob, uint32_t color = 0xFF0000, double alpha = 0.35);
};

class CharmsHelper {
 public:
  // The picture of a charm, by its item's path.
  static Ref<ImageX> mkCharm(Txman* txman, std::string_view path, double size = 480, bool fSnapToPowerOfTwo = false);
};

}  // namespace display
