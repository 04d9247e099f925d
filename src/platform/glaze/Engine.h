#pragma once

#include "platform/glaze/Painter.h"
#include "platform/glaze/Stage.h"
#include "platform/picture/Picture.h"
#include "platform/window/Window.h"

namespace glaze {

// Shows a stage in a window, and passes the player's pointers to it.
//
// The stage keeps its design size. The viewport is the rectangle of window pixels in which it appears, with bars around
// it. The frame loop calls `advance` and `render` once per frame. After a lost GL context, the engine makes a new one
// and restores every texture.
class Engine : public virtual Object {
 public:
  Engine(platform::Window* window, double stageWidth, double stageHeight);

  Stage& stage() { return *m_stage; }
  platform::Window& window() { return *m_window; }
  Gpu& gpu() { return m_gpu; }
  const Painter& painter() const { return m_painter; }

  // Creates the GL context. Returns false if that fails; it may be tried again.
  bool makeContext(platform::RenderMode mode = platform::RenderMode::Automatic);
  bool fContextValid() const { return m_gpu.fValid() && m_window->fContextValid(); }

  // In window pixels. The viewport may have fractions, and may extend beyond the window.
  const Rect& viewport() const { return m_viewport; }
  void setViewport(const Rect& viewport) { m_viewport = viewport; }
  // The largest rectangle in the window with the stage's aspect ratio.
  Rect fittedViewport() const;
  Point windowToStage(Point point) const;
  Point stageToWindow(Point point) const;

  // A stopped engine doesn't advance the time; if rendering is suspended too, it doesn't draw either. All touches end
  // outside the stage. The first step after a stop is 0 seconds long.
  void start();
  void stop(bool fSuspendRendering = false);
  bool fStarted() const { return m_fStarted; }

  // Advances the stage's time.
  void advance();
  // Draws the stage and shows it, unless the window shows the same picture already.
  void render();
  // Runs all draw hooks of a frame, without drawing into the window.
  void rehearse();
  // Draws now and returns the picture without showing it: the whole window, or only the stage in its viewport.
  platform::Picture capture() { return capture(true); }
  platform::Picture captureStage();

  // A second stage above the first, in window pixels, for panels beside or above everything else.
  Stage& overlay() { return *m_overlay; }
  // From now on, the bottom right corner of the overlay shows the frames per second, the number of draw calls and the
  // memory of the textures.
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
  double m_secondsRetry = 0;  // when the next attempt to create a context is allowed
  bool m_fStarted = false, m_fSuspended = false;
  std::vector<int> m_rgidOverlay;  // pointers that went down on the overlay
};

}  // namespace glaze
