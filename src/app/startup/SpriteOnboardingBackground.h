#pragma once

#include "app/model_view/SpriteView.h"

namespace app {

// The picture that fills the stage while the client loads, and behind the onboarding screens. It fades in.
class SpriteOnboardingBackground : public SpriteView {
 public:
  SpriteOnboardingBackground(Autocleaner* autocleanerParent, double width, double height);

 private:
  void onManifest(double width, double height);
};

}  // namespace app
