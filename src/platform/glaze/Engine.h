#pragma once

#include "platform/glaze/Painter.h"
#include "platform/glaze/Stage.h"
#include "platform/picture/Picture.h"
#include "platform/window/Window.h"

namespace glaze {

// Shows a stage in a window, and brings the player's pointers to it.
//
// The stage keeps its design size; the viewport, a rectangle of window pixels, is where it appears, with bars around
// it. Whoever runs the frames calls `advance` and `render` once per frame. A lost GL context is made again by itself,
// and every texture restored.
class Engine : public virtual Object {
 public:
  Engine(platform::Window* window, double stageWidth, double stageHeight);

  Stage& stage() { return *m_stage; }
  platform::Window& window() { return *m_window; }
  Gpu& gpu() { return m_gpu; }
  const Painter& painter() const { return m_painter; }

  // Makes the GL context. False when none can be had; it may be tried again.
  bool makeContext(platform::RenderMode mode = platform::RenderMode::Automatic);
  bool fContextValid() const { return m_gpu.fValid() && m_window->fContextValid(); }

  // In window pixels; may have fractions and may reach over the window's edge.
  const Rect& viewport() const { return m_viewport; }
  void setViewport(const Rect& viewport) { m_viewport = viewport; }
  // The largest place in the window that has the stage's shape.
  Rect fittedViewport() const;
  Point windowToStage(Point point) const;
  Point stageToWindow(Point point) const;

  // A stopped engine doesn't move time on, nor does it draw if rendering is suspended as well. Touches end outside the
  // stage. The first step after a stop is 0 seconds long.
  void start();
  void stop(bool fSuspendRendering = false);
  bool fStarted() const { return m_fStarted; }

  // Moves the stage's time on.
  void advance();
  // Draws the stage and shows it, unless the window shows just that already.
  void render();
  // Goes through the drawing of a frame, with all draw hooks, but fills no pixel of the window.
  void rehearse();
  // Draws now and hands the picture over, without showing it: the whole window, or only the stage in its viewport.
  platform::Picture capture() { return capture(true); }
  platform::Picture captureStage();

  // A second stage above the first, in window pixels: for panels that must stand beside or before everything else.
  Stage& overlay() { return *m_overlay; }
  // From now on, its bottom right corner tells the frames a second, the draws and the memory of the textures.
  void showStats();

 protected:
  void onDispose() override;

 private:
  bool draw(Painter::Output output, bool fOverlay = true);
  platform::Picture capture(bool fOverlay);
  void pointerChanged(const platform::PointerInput& pointer);
  void windowResized();

  Ref<platform::Window> m_window;
  Gpu m_gpu;
  Painter m_painter;
  Ref<Stage> m_stage, m_overlay;
  Rect m_viewport;
  double m_seconds = -1;
  double m_secondsRetry = 0;  // when a missing context may be asked for again
  bool m_fStarted = false, m_fSuspended = false;
  std::vector<int> m_rgidOverlay;  // pointers that the overlay has taken
};

}  // namespace glaze
