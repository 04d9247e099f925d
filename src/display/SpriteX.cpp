/*
 * Makes quads, tweens and tween groups for a view, fades display objects, and ties a plain sprite
 * to its owner. Tweens and groups are made with autocleaner(), which the subclass supplies, so
 * they come under the same owner as the sprite's other helpers. Both fades are built on mkTweener.
 */
#include "display/SpriteX.h"

#include "core/helpers/Delayer.h"
#include "display/Filterman.h"
#include "display/texture_assets/Txman.h"
#include "platform/glaze/Shapes.h"
#include "services/tweening/TweenerGroup.h"

namespace display {

Ref<glaze::Quad> SpriteXAbstract::mkQuad(double width, double height, uint32_t color, double alpha) {
  return make<glaze::Quad>(width, height, color, alpha);
}

Ref<Tweener> SpriteXAbstract::mkTweener(Object* objectTarget, int32_t dtickDuration) {
  return Tweener::mk(autocleaner(), objectTarget, dtickDuration);
}

Ref<Tweener> SpriteXAbstract::mkTweener(Object* objectTarget, int32_t dtickDuration, const Easing& functionEasing) {
  return Tweener::mk(autocleaner(), objectTarget, dtickDuration, functionEasing);
}

Ref<TweenerGroup> SpriteXAbstract::mkTweenerGroup(int32_t dtickDurationDefault) {
  return TweenerGroup::mk(autocleaner(), dtickDurationDefault);
}

Ref<TweenerGroup> SpriteXAbstract::mkTweenerGroup(int32_t dtickDurationDefault, const Easing& functionEasingDefault) {
  return TweenerGroup::mk(autocleaner(), dtickDurationDefault, functionEasingDefault);
}

void SpriteXAbstract::fadeIn(DisplayObject* dob, int32_t dtick) {
  // Comes before the tween because an earlier fadeOut may have hidden the object.
  dob->setVisible(true);
  mkTweener(dob, dtick)->tweenFromTo("alpha", 0, 1)->start();
}

void SpriteXAbstract::fadeOut(DisplayObject* dob, int32_t dtick, const Callback<void()>& functionComplete) {
  mkTweener(dob, dtick)->tweenTo("alpha", 0)->start();
  // A separate delay of the same length marks the end, not the tween. A given callback replaces
  // the hiding.
  after(autocleaner(), dtick,
        functionComplete ? functionComplete : Callback<void()>{dob, &DisplayObject::setVisible, false});
}

SpriteX::SpriteX(Autocleaner* autocleaner, Txman* txman, Filterman* filterman)
    : m_owner(autocleaner, this), m_txman(txman), m_filterman(filterman) {}

// Leaves the owner last, so that autocleaner() still returns it while the container is disposed.
void SpriteX::onDispose() {
  Container::onDispose();
  m_owner.leave();
}

}  // namespace display
