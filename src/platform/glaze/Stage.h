#pragma once

#include <vector>

#include "platform/glaze/Container.h"
#include "platform/glaze/Touch.h"

namespace platform {
class Window;
}

namespace glaze {

// The root of the display list. It always has the design size. Objects that are added to the stage itself are above the
// root object. Touches without another target go to the stage, and all others reach it last.
class Stage : public Container {
 public:
  Stage(double stageWidth, double stageHeight, uint32_t rgbBackground = 0);

  double stageWidth() const { return m_stageWidth; }
  double stageHeight() const { return m_stageHeight; }
  void setStageSize(double stageWidth, double stageHeight);
  uint32_t backgroundColor() const { return m_rgbBackground; }
  void setBackgroundColor(uint32_t rgb) { m_rgbBackground = rgb; }

  TouchProcessor& touches() { return m_touches; }
  // The window in which the stage is shown; null without an engine.
  platform::Window* window() const { return m_window; }

  // Advances by one frame: calls the stage's own listeners, then those of all objects, and then removes disposed
  // objects from the tree.
  void advance(double dsecond);
  void removeDisposed();
  Event<double> enterFrame;
  Event<> resized;

  DisplayObject* hitTest(Point point, bool fForTouch = false) override;
  Stage* asStage() override { return this; }

 protected:
  void onDispose() override;

 private:
  friend class DisplayObject;
  friend class Container;
  friend class Engine;

  void addEntering(DisplayObject* object);

  double m_stageWidth, m_stageHeight;
  uint32_t m_rgbBackground;
  TouchProcessor m_touches;
  platform::Window* m_window = nullptr;
  VectorIterateModify<Ref<DisplayObject>> m_rgentering;  // objects that may have listeners for frames
  std::vector<Ref<DisplayObject>> m_rgdisposed;
};

}  // namespace glaze
