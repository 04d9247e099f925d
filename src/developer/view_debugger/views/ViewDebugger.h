#pragma once

#include "developer/VellumView.h"
#include "developer/view_debugger/views/Blocks.h"

namespace platform {
struct WheelInput;
}

namespace developer {

// The panel of the view debugger. A click on a title opens or closes it; with Shift everything below it opens, with
// Ctrl it closes, and with Alt the object takes the panel for itself.
//
// The lines are computed at most once in a frame, and only those in view are drawn.
class ViewDebugger : public VellumView {
 public:
  explicit ViewDebugger(const Value& debugmav);

 private:
  class SpriteLine;

  void onDispose() override;
  void onAddedToStage();
  void onFrame(double dsecond);
  void onWheel(const platform::WheelInput& wheel);
  void onScrollButton(int32_t direction, glaze::TouchEvent& event);
  void scrollBy(double dy);
  void layOut();
  void redraw() { m_fNeedsRedraw = true; }
  void rebuild();
  void showLines();

  const Ref<MavDebugger> m_mavDebugger;
  const Ref<BlockMav> m_blockRoot;
  Rect m_rcContainer;  // the area for which the panel is laid out
  double m_width = 0;
  std::vector<DebugLine> m_rgline;
  // A sprite for each line in view. The sprites are reused, so that a click isn't lost when the lines change.
  std::vector<Ref<SpriteLine>> m_rgspriteLine;
  double m_dyScroll = 0;
  int32_t m_dyScrollDirection = 0;
  bool m_fNeedsRedraw = true;
};

}  // namespace developer
