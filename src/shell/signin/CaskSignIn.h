#pragma once

#include "app/component_factory/Component.h"

namespace shell {

// The screens for somebody who isn't signed in.
class CaskSignIn : public ComponentSignIn {
 public:
  Ref<Cancellable> buildGlazeSprite(double width, double height, const ComponentView::Built& functionCallback) override;
  // Called when somebody has signed in and that has been stored. Only the first call counts.
  void callSignInComplete();
};

}  // namespace shell
