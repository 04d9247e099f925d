#pragma once

#include "games/quimble/framework/FObject.h"
#include "services/tweening/Tweener.h"

namespace quimble {

// The framework's names for the client's own timers and tweens. Durations are in milliseconds.
using GlazeJuggler = TweenerGroup;
using GlazeTween = Tweener;
using IJuggler = GlazeJuggler;
using ITween = GlazeTween;
using IDelayedCall = Cancellable;

// Makes tweens and delayed calls. The base class makes none.
class AnimationFactory : public FObject {
 public:
  inline static Weak<AnimationFactory> current;

  using FObject::FObject;

  virtual Ref<IJuggler> createJuggler();
  // `transition` is "linear", "easeIn" or "easeOut".
  virtual Ref<ITween> createTween(Object* target, int32_t duration, std::string_view transition = "linear");
  Ref<IDelayedCall> createDelayedCall(const Callback<void()>&, int32_t) { return nullptr; }
  Easing getTransition(std::string_view) { return {}; }
};

// The factory that is used. Everything that it makes ends with it.
class GlazeAnimationFactory : public AnimationFactory {
 public:
  using AnimationFactory::AnimationFactory;

  Ref<IJuggler> createJuggler() override;
  Ref<ITween> createTween(Object* target, int32_t duration, std::string_view transition) override;
};

}  // namespace quimble
