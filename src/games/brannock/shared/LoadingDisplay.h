#pragma once

#include "app/model_view/SpriteView.h"

namespace brannock {
using namespace app;

// The lobby's loading screen. Its bar moves on by itself, and is corrected to the real progress by each step of the
// load.
class LoadingDisplay : public SpriteView {
 public:
  explicit LoadingDisplay(Autocleaner* owner);

  void startLoading(int32_t totalLoadSteps);
  void stepComplete(std::string_view label);

 private:
  void runOn(std::string_view stLog);

  Ref<glaze::Quad> m_bar;
  Ref<Tweener> m_tweener;
  int32_t m_cstep = 1, m_cstepDone = 0;
};

}  // namespace brannock
