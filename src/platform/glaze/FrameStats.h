#pragma once

#include "platform/glaze/Container.h"

namespace glaze {

class Engine;
class GlyphText;
class Quad;

// For developers, on an engine's overlay: its figures, anew twice a second.
class FrameStats : public Container {
 public:
  explicit FrameStats(Engine* engine);

 private:
  void onFrame(double dsecond);

  Engine* const m_engine;  // disposes its overlay
  const Ref<Quad> m_background;
  const Ref<GlyphText> m_text;
  double m_seconds = 0;
  int m_cframe = 0;
};

}  // namespace glaze
