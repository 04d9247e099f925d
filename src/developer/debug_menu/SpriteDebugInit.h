#pragma once

#include "developer/VellumView.h"

namespace developer {

// The start-up debug menu: overrides of the graphics settings, the developers' switches, and a phone's server and file
// cache. The start waits until it is closed. The choices apply to this run only, and aren't stored.
class SpriteDebugInit : public VellumView {
 public:
  // Adds the menu to the stage, as large as it fits. The callback is called when it is closed.
  SpriteDebugInit(glaze::Stage* stage, const Callback<void()>& callback);

 private:
  static constexpr double dxWidth = 800, dyHeight = 600;

  void sizeToStage();
  void onClose();

  KeptCallback<void()> m_callback;
};

}  // namespace developer
