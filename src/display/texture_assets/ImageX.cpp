/*
 * Shows a texture and can fade it in once its picture has loaded. fadeInUponLoad makes the image
 * transparent and waits; onLoaded starts the tween of alpha to 1, and onFaded reports its end. A
 * Fade object holds the state of this sequence and is also the handle by which the caller cancels
 * it.
 */
#include "display/texture_assets/ImageX.h"

#include "core/debugging/Output.h"
#include "display/texture_assets/TextureMaster.h"
#include "display/texture_assets/Txman.h"
#include "services/tweening/Tweener.h"

namespace display {

struct ImageX::Fade : CancellableForAutoclean {
  using CancellableForAutoclean::CancellableForAutoclean;

  Autocleaner* autocleaner;
  int32_t dtick;
  Easing functionEasing;
  KeptCallback<void(ImageX*)> functionStart, functionComplete;
  Ref<Cancellable> waiting;
  Ref<Tweener> tweener;
};

ImageX::ImageX(glaze::Texture* texture) : Image(texture) {
  Assert::check(dynamic_cast<TextureMasterConcrete*>(texture->root()),
                "ImageX can only be used with textures created by Txman");
}

ImageX::~ImageX() = default;

void ImageX::onDispose() {
  if (m_fade) {
    if (m_fade->waiting) m_fade->waiting->cancel();
    if (m_fade->tweener) m_fade->tweener->dispose();
    m_fade->dispose();
    // The caller may still hold the fade, so its callbacks are cleared here. m_fade itself stays
    // set, because onLoaded reads it without a null check.
    m_fade->functionStart = m_fade->functionComplete = nullptr;
  }
  Image::onDispose();
}

Ref<Cancellable> ImageX::fadeInUponLoad(Autocleaner* autocleaner, int32_t dtick, const Easing& functionEasing,
                                        const Told& functionStart, const Told& functionComplete) {
  if (m_fade) return m_fade;
  m_fade = make<Fade>(autocleaner);
  m_fade->autocleaner = autocleaner;
  m_fade->dtick = dtick;
  m_fade->functionEasing = functionEasing;
  m_fade->functionStart = functionStart;
  m_fade->functionComplete = functionComplete;
  setAlpha(0);
  // The wait begins last, when everything that onLoaded reads is stored.
  m_fade->waiting = Txman::waitForTextureToLoad(autocleaner, texture(), {this, &ImageX::onLoaded});
  return m_fade;
}

void ImageX::onLoaded() {
  // After an early cancel nothing here raises alpha again from the 0 set by fadeInUponLoad.
  if (m_fade->fCancelled()) return;
  m_fade->functionStart.callOnce(this);
  // The start callback may itself have cancelled the fade, so this is asked again before a tweener
  // is made.
  if (m_fade->fCancelled()) return;
  m_fade->tweener = Tweener::mk(m_fade->autocleaner, this, m_fade->dtick, m_fade->functionEasing);
  m_fade->tweener->tweenTo("alpha", 1)->setComplete({this, &ImageX::onFaded})->start();
}

void ImageX::onFaded() {
  m_fade->functionComplete.callOnce(this);
}

}  // namespace display
