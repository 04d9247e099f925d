#pragma once

#include <memory>

#include "core/broadcasting/Triggers.h"
#include "display/SpriteContentContainer.h"
#include "display/buttons/StyleButton.h"

namespace glaze {
struct Touch;
class TouchEvent;
}  // namespace glaze
namespace services {
class Tweener;
}

namespace display {

class Buttonstate;

// A button: a frame that the style makes, and any content. A press that is released on the button plays the style's
// sound and fires `trig_clicked`, whose listeners get the button and may dispose it. It doesn't click when an ancestor
// has become untouchable meanwhile, as lists do while they are dragged.
//
// Under a mouse the button looks hovered and may grow a little. A finger may slide a little way off it and still click.
class Button : public SpriteContentContainer, public Triggering {
 public:
  using Clicked = Triggers::Listener;

  // A negative width or height is worked out from the content or the style.
  Button(Autocleaner* autocleaner, const Ref<StyleButton>& style, DisplayObject* dobContent = nullptr,
         double width = -1, double height = -1, const Clicked& functionClick = nullptr);

  const Trig trig_clicked = trigNext();
  const Ref<StyleButton>& style() const { return m_style; }
  Kbuttonstate kbuttonstate() const;
  // Sets the look alone, for a button that follows another control.
  void setKbuttonstate(Kbuttonstate kbuttonstate);
  bool fEnabled() const { return kbuttonstate() != Kbuttonstate::Disabled; }
  void setEnabled(bool fEnabled);
  // Makes a double click count as one, for a button that buys or sends something, or means something else after a
  // click.
  void countDoubleClickOnce() { m_fOncePerDoubleClick = true; }
  // Whether a click could press the button now. `press` is for keyboard shortcuts, and does nothing when it couldn't.
  bool fInReach() const;
  void press();
  // Shows the selected style's frame, if there is one, and the contents for a selected button.
  bool fSelected() const { return m_fSelected; }
  virtual void setSelected(bool fSelected);

  // Sets the content for one state; states without one show the content of another. A selected button shows the same
  // contents until it is given any of its own. A content that isn't shown belongs to whoever made it.
  void setContentForState(Kbuttonstate kbuttonstate, bool fSelected, DisplayObject* dobContentForState);

  void setDobFrame(DisplayObject* dobFrame) override;
  void setDobContent(DisplayObject* dobContent) override;
  platform::PointerShape pointerShape() const override;

 protected:
  void onDispose() override;
  void layoutContent() override;
  // Null once the button is disposed.
  Autocleaner* autocleaner() const { return m_owner.get(); }

 private:
  using Contents = PerState<Ref<DisplayObject>>;
  class Unzoomed;

  void onPointer(glaze::TouchEvent& event);
  void click(const Rect& rcBounds, const glaze::Touch& touch);
  void setState(Kbuttonstate kbuttonstate) {
    if (kbuttonstate != this->kbuttonstate()) setKbuttonstate(kbuttonstate);
  }
  void updateDobContentForCurrentState();
  void setZoom(bool fZoomed);
  void zoomTo(double pctZoomed);

  OwnedBy m_owner;
  const Ref<StyleButton> m_style;
  const Ref<Buttonstate> m_buttonstate;
  Ref<Buttonstate> m_buttonstateSelected;  // made when the button is first selected
  std::unique_ptr<Contents> m_contents, m_contentsSelected;
  bool m_fSelected = false, m_fDown = false, m_fZoomed = false, m_fOncePerDoubleClick = false;

  Ref<services::Tweener> m_tweenerMouseZoom;
  double m_pctZoomed = 0;  // by which share the button is enlarged now
  struct {
    double x, y, width, height, scaleX, scaleY;
  } m_contentPreZoom{};
};

}  // namespace display
