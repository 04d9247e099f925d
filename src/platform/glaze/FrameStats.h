#pragma once

#include "platform/glaze/Container.h"

namespace glaze {

class Engine;
class GlyphText;
class Quad;

// An engine's figures for developers, on its overlay. They are updated twice a second.
class FrameStats : public Container {
 public:
  explicit FrameStats(Engine* engine);

 private:
  void onFrame(double dsecond);

  Engine* const m_engine;  // it owns the overlay, and so this object
  const Ref<Quad> m_background;
  const Ref<GlyphText> m_text;
  double m_seconds = 0;
  int m_cframe = 0;
};

}  // namespace glaze
