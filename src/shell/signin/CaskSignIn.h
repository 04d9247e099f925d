#pragma once

#include "app/component_factory/Component.h"

namespace shell {

// The screens of somebody who isn't signed in.
class CaskSignIn : public ComponentSignIn {
 public:
  Ref<Cancellable> buildGlazeSprite(double width, double height, const ComponentView::Built& functionCallback) override;
  // Somebody has signed in, and that is stored. Only the first call counts.
  void callSignInComplete();
};

}  // namespace shell
