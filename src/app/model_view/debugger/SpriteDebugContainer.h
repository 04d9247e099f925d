#pragma once

#include "platform/glaze/Container.h"

namespace app {

// The layer for developers' panels. It is above the game, and measured in window pixels. It reports the size that it is
// given, whatever it contains: that of the window, or in split-screen mode of the half beside the game.
class SpriteDebugContainer : public glaze::Container {
 public:
  // Made once in a run, by the start-up.
  SpriteDebugContainer() { s_instance = this; }
  static SpriteDebugContainer* instance() { return s_instance; }

  double width() const override { return m_width; }
  void setWidth(double width) override { m_width = width; }
  double height() const override { return m_height; }
  void setHeight(double height) override { m_height = height; }

 private:
  inline static Weak<SpriteDebugContainer> s_instance;
  double m_width = 0, m_height = 0;
};

}  // namespace app
