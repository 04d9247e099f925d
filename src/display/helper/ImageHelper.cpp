/*
 * Builds pictures for dialogs and delays showing things until their textures are there. Waiting
 * goes through the Txman, which gets a callback object; for a hidden object that callback first
 * shows it and then tells the caller.
 */
#include "display/helper/ImageHelper.h"

#include "display/SpriteX.h"
#include "display/texture_assets/ImageX.h"
#include "display/texture_assets/Txman.h"
#include "services/game_context/URLs.h"

namespace display {

namespace imageHelper_cpp {

constexpr double kDividerEnd = 25;  // of the texture's right end, which is left out

// The order matters to the caller: its function finds the object visible already.
void show(glaze::DisplayObject* dob, CancellableCallback<>* ready) {
  dob->setVisible(true);
  ready->doCallback();
}

}  // namespace imageHelper_cpp

void ImageHelper::triggerWhenReady(Txman* txman, const Callback<void()>& functionReady) {
  auto ready = make<CancellableCallback<>>(nullptr, functionReady);
  txman->waitForChildrenAndSiblingsToLoad({ready.get(), &CancellableCallback<>::doCallback});
}

void ImageHelper::displayWhenReady(glaze::DisplayObject* dob, Txman* txman, const Callback<void()>& functionReady) {
  dob->setVisible(false);
  auto ready = make<CancellableCallback<>>(nullptr, functionReady);
  txman->waitForChildrenAndSiblingsToLoad({dob, &imageHelper_cpp::show, ready.get()});
}

Ref<glaze::Image> ImageHelper::buildDivider(SpriteXAbstract* owner, double width) {
  glaze::Texture* texture = owner->mkTexture("shared/ui/dialogs/standard/divider");
  auto image = make<glaze::Image>(texture);
  // Cuts the texture before the line is stretched. A texture 200 wide keeps 1 - 25 / 200 = 0.875
  // of its width.
  image->setTexturePart({0, 0, 1 - imageHelper_cpp::kDividerEnd / texture->width(), 1});
  // The owner's width is read once, so the line doesn't follow a later change.
  image->setWidth(width == 0 ? owner->width() : width);
  return image;
}

void ImageHelper::showBounds(glaze::DisplayObject* dob, uint32_t color, double alpha) {
  if (!dob->parent()) return;
  auto quad = make<glaze::Quad>(dob->width(), dob->height(), color, alpha);
  quad->setPosition(dob->x(), dob->y());
  // Lets clicks through to the object underneath.
  quad->setTouchable(false);
  dob->parent()->addChild(quad);
}

Ref<ImageX> CharmsHelper::mkCharm(Txman* txman, std::string_view path, double size, bool fSnapToPowerOfTwo) {
  return txman->createImageFromCask(text(URLs::urlImage(), path, "/item.cask"), size, size, fSnapToPowerOfTwo);
}

}  // namespace display
