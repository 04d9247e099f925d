#pragma once

#include "developer/VellumView.h"

namespace developer {

// The start-up debug menu: overrides of the graphics settings, the developers' switches, and a phone's server and file
// cache. The start waits until it is closed. What is chosen holds for this run, and is stored nowhere.
class SpriteDebugInit : public VellumView {
 public:
  // Shows itself there, as large as fits.
  SpriteDebugInit(glaze::Stage* stage, const Callback<void()>& callback);

 private:
  static constexpr double dxWidth = 800, dyHeight = 600;

  void sizeToStage();
  void onClose();

  KeptCallback<void()> m_callback;
};

}  // namespace developer
