/*
 * Makes the tweens and jugglers of the framework. The base class returns null, so callers get
 * working objects from the Glaze factory, which passes itself as the owner.
 */
#include "games/quimble/framework/AnimationFactory.h"

#include "services/tweening/TweenerGroup.h"

namespace quimble {

Ref<IJuggler> AnimationFactory::createJuggler() {
  return nullptr;
}

Ref<ITween> AnimationFactory::createTween(Object*, int32_t, std::string_view) {
  return nullptr;
}

Ref<IJuggler> GlazeAnimationFactory::createJuggler() {
  return TweenerGroup::mk(this);
}

Ref<ITween> GlazeAnimationFactory::createTween(Object* target, int32_t duration, std::string_view transition) {
  if (transition == "easeIn") return Tweener::mk(this, target, duration, &EasingSine::easeIn);
  if (transition == "easeOut") return Tweener::mk(this, target, duration, &EasingSine::easeOut);
  // "linear" ends up here, and so does any unknown name.
  return Tweener::mk(this, target, duration);
}

}  // namespace quimble
