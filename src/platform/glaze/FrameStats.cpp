/*
 * Shows the frame rate, the painter's draw count and the GPU memory in the overlay's bottom right
 * corner. `onFrame` collects until half a second has passed, then writes the text and fits the
 * background to it.
 */
#include "platform/glaze/FrameStats.h"

#include <cmath>

#include "base/Text.h"
#include "platform/glaze/Engine.h"
#include "platform/glaze/GlyphText.h"
#include "platform/glaze/Shapes.h"

namespace glaze {

FrameStats::FrameStats(Engine* engine)
    : m_engine(engine), m_background(make<Quad>(0, 0, 0, 0.7)), m_text(make<GlyphText>()) {
  addChild(m_background);
  addChild(m_text);
  setTouchable(false);
  onEnterFrame({this, &FrameStats::onFrame});
}

void FrameStats::onFrame(double dsecond) {
  ++m_cframe;
  m_seconds += dsecond;
  if (m_seconds < 0.5) return;
  platform::TextLayout& layout = m_text->layout();
  // 30 frames in 0.5 seconds show as 60.
  layout.setText(text("FPS ", std::lround(m_cframe / m_seconds), "   DRW ", m_engine->painter().cdraw(), "   GPU ",
                      m_engine->gpu().cbyte() >> 20, " MB"),
                 {.size = 13 * m_engine->window().pixelsPerPoint(), .color = 0xFFFFFF});
  m_text->laidOut(1);
  m_seconds = m_cframe = 0;

  double width = std::ceil(layout.width()) + 2 * layout.kInset, height = std::ceil(layout.height()) + 2 * layout.kInset;
  // The size comes from the new layout, and the position from that size, so the order matters.
  m_background->setSize(width, height);
  setPosition(m_engine->overlay().stageWidth() - width, m_engine->overlay().stageHeight() - height);
}

}  // namespace glaze
