/*
 * Couples a window, a stage of fixed design size, an overlay in window pixels and a painter on one
 * GL context. A pointer from the window goes to the overlay if it hits something there, otherwise
 * to the stage, converted through the viewport. `render` renews an invalid context, draws the
 * overlay above the stage and presents the frame only if the painter reports one. `draw` needs a
 * valid context, which its callers ensure first.
 */
#include "platform/glaze/Engine.h"

#include <GLES3/gl3.h>

#include <algorithm>

#include "base/Log.h"
#include "platform/clock/Clock.h"
#include "platform/glaze/FrameStats.h"
#include "platform/glaze/GlyphText.h"

namespace glaze {

Engine::Engine(platform::Window* window, double stageWidth, double stageHeight)
    : m_window(window),
      m_painter(m_gpu),
      m_stage(make<Stage>(stageWidth, stageHeight)),
      m_overlay(make<Stage>(window->width(), window->height())),
      m_viewport(fittedViewport()) {
  m_stage->m_window = m_overlay->m_window = window;
  m_window->pointerChanged.add({this, &Engine::pointerChanged});
  m_window->resized.add({this, &Engine::windowResized});
  m_window->exposed.add({this, [](Engine* engine) { engine->m_painter.invalidate(); }});
}

void Engine::onDispose() {
  m_window->pointerChanged.remove({this, &Engine::pointerChanged});
  m_window->resized.remove({this, &Engine::windowResized});
  m_overlay->dispose();
  m_stage->dispose();
  m_stage->m_window = m_overlay->m_window = nullptr;
}

bool Engine::makeContext(platform::RenderMode mode) {
  // What the GPU object holds belongs to the former context, so it is told of the loss before the
  // window replaces that. `contextMade` follows only if there is a new one.
  if (m_gpu.fValid()) m_gpu.contextLost();
  if (!m_window->makeContext(mode)) return false;
  m_gpu.contextMade();
  return true;
}

Rect Engine::fittedViewport() const {
  // The smaller ratio lets the whole stage fit. A window of 1000 x 400 and a stage of 800 x 400
  // give min(1.25, 1) = 1, hence a width of 800 and bars of 100 at the left and right.
  double scale = std::min(m_window->width() / m_stage->stageWidth(), m_window->height() / m_stage->stageHeight());
  double width = m_stage->stageWidth() * scale, height = m_stage->stageHeight() * scale;
  return {(m_window->width() - width) / 2, (m_window->height() - height) / 2, width, height};
}

Point Engine::windowToStage(Point point) const {
  return {(point.x - m_viewport.x) * m_stage->stageWidth() / m_viewport.width,
          (point.y - m_viewport.y) * m_stage->stageHeight() / m_viewport.height};
}

Point Engine::stageToWindow(Point point) const {
  return {m_viewport.x + point.x * m_viewport.width / m_stage->stageWidth(),
          m_viewport.y + point.y * m_viewport.height / m_stage->stageHeight()};
}

void Engine::start() {
  m_fStarted = true;
  m_fSuspended = false;
  // A negative time means that there is no previous step, so the next `advance` passes 0 instead
  // of the length of the pause.
  m_seconds = -1;
  m_painter.invalidate();
}

void Engine::stop(bool fSuspendRendering) {
  m_fStarted = false;
  m_fSuspended = fSuspendRendering;
  m_stage->touches().interrupt();
  m_overlay->touches().interrupt();
}

void Engine::advance() {
  // A listener called below may drop the last other reference to the engine; this one keeps it
  // alive until the return.
  Ref<Engine> alive = this;
  if (!m_fStarted) {
    // Without drawing, disposed objects must be removed here, since the client goes on.
    m_stage->removeDisposed();
    m_overlay->removeDisposed();
    return;
  }
  double seconds = platform::clock().seconds();
  double dsecond = m_seconds < 0 ? 0 : seconds - m_seconds;
  m_seconds = seconds;
  m_stage->advance(dsecond);
  m_overlay->advance(dsecond);
}

void Engine::windowResized() {
  m_painter.invalidate();
  m_overlay->setStageSize(m_window->width(), m_window->height());
}

void Engine::pointerChanged(const platform::PointerInput& pointer) {
  using platform::PointerPhase;
  Ref<Engine> alive = this;
  auto tell = [&](Stage& stage, Point at) {
    TouchProcessor& touches = stage.touches();
    switch (pointer.phase) {
      case PointerPhase::Left:
        return touches.hoverLeft(pointer.id);
      case PointerPhase::Cancelled:
        return touches.interrupt();
      default:
        break;
    }
    // Indexed by the pointer's phase, so the four phases that get here must have the values 0 to 3
    // in this order.
    constexpr TouchPhase kPhases[] = {TouchPhase::Hover, TouchPhase::Began, TouchPhase::Moved, TouchPhase::Ended};
    touches.pointer(pointer.id, kPhases[int(pointer.phase)], at, pointer.modifiers);
  };

  // The overlay gets a pointer first. If it takes it, it keeps it until it is up again.
  auto taken = std::find(m_rgidOverlay.begin(), m_rgidOverlay.end(), pointer.id);
  bool fTaken = taken != m_rgidOverlay.end();
  // Only these phases may hand a pointer from the overlay to the stage or back. A drag stays where
  // it began, even when it crosses the other one.
  bool fFresh = pointer.phase == PointerPhase::Hover || pointer.phase == PointerPhase::Began;
  if (fFresh) {
    bool fHit = m_overlay->hitTest(pointer.at, true) != m_overlay.get();
    if (fHit && !fTaken) {
      m_rgidOverlay.push_back(pointer.id);
      m_stage->touches().hoverLeft(pointer.id);
    } else if (!fHit && fTaken) {
      m_rgidOverlay.erase(taken);
      m_overlay->touches().hoverLeft(pointer.id);
    }
    fTaken = fHit;
  } else if (fTaken && pointer.phase != PointerPhase::Moved) {
    // `fTaken` stays true, so the overlay still hears this last event.
    m_rgidOverlay.erase(taken);
  }
  if (fTaken) {
    tell(*m_overlay, pointer.at);
  } else {
    tell(*m_stage, windowToStage(pointer.at));
  }
  if (pointer.fMouse() && fFresh) {
    m_window->setPointerShape((fTaken ? *m_overlay : *m_stage).touches().pointerShape());
  }
}

bool Engine::draw(Painter::Output output, bool fOverlay) {
  // Letters are dropped before the frame begins, since those used within it must last until its
  // end.
  GlyphTextures::trim();
  m_painter.begin(m_window->width(), m_window->height(), m_viewport, m_stage->backgroundColor());
  Painter::State state = m_painter.state();
  state.matrix = {m_viewport.width / m_stage->stageWidth(),
                  0,
                  0,
                  m_viewport.height / m_stage->stageHeight(),
                  m_viewport.x,
                  m_viewport.y};
  m_painter.setState(state);
  m_stage->render(m_painter);
  m_painter.leaveViewport();
  if (fOverlay) m_overlay->render(m_painter);
  return m_painter.end(output);
}

void Engine::render() {
  if (m_fSuspended) return;
  Ref<Engine> alive = this;
  if (!fContextValid()) {
    // Attempts are limited, since each creates a window and, if it fails, a log line.
    double seconds = platform::clock().seconds();
    if (seconds < m_secondsRetry) return;
    // Set before the attempt, so that a failure delays the next one by a second.
    m_secondsRetry = seconds + 1;
    if (!makeContext()) return;
  }
  if (draw(Painter::Output::IfChanged)) m_window->present();
}

void Engine::rehearse() {
  Ref<Engine> alive = this;
  if (fContextValid()) draw(Painter::Output::None);
}

void Engine::showStats() {
  m_overlay->addChild(make<FrameStats>(this));
}

platform::Picture Engine::captureStage() {
  return capture(false).cropped(m_viewport);
}

platform::Picture Engine::capture(bool fOverlay) {
  if (!fContextValid() && !makeContext()) return {};
  draw(Painter::Output::Always, fOverlay);
  int width = m_window->width(), height = m_window->height();
  std::vector<uint32_t> rgpixel(std::size_t(width) * std::size_t(height));
  glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, rgpixel.data());
  platform::Picture picture(width, height);
  uint32_t* to = picture.pixelsForWriting();
  for (int y = 0; y < height; ++y) {
    // GL's first row is the lowest, the picture's the highest: with a height of 200, row 0 comes
    // from row 199.
    const uint32_t* from = &rgpixel[std::size_t(height - 1 - y) * std::size_t(width)];
    // Swaps red and blue and makes the pixel opaque. The bytes R, G, B, A read as 0xAABBGGRR on a
    // little-endian processor, so 0xFF0080FF becomes 0xFFFF8000.
    for (int x = 0; x < width; ++x, ++to, ++from) {
      *to = 0xFF000000 | (*from & 0xFF) << 16 | (*from & 0xFF00) | (*from >> 16 & 0xFF);
    }
  }
  return picture;
}

}  // namespace glaze
