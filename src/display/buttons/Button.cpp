/*
 * Turns touches into button states, a hover zoom and clicks, and swaps frame and content to match.
 * onPointer drives setState, setZoom and click, while setKbuttonstate passes a state to both
 * frames and then picks the content. m_buttonstate holds the current state even while the selected
 * frame is shown. The zoom is laid over the normal geometry, so code that replaces or lays out
 * frame or content takes it off first through Unzoomed.
 */
#include "display/buttons/Button.h"

#include "core/debugging/Output.h"
#include "display/SpriteX.h"
#include "display/buttons/Buttonstate.h"
#include "display/layout/HelperDob.h"
#include "platform/glaze/Stage.h"
#include "platform/glaze/Thumb.h"
#include "platform/window/Window.h"
#include "services/audio/Ksound.h"
#include "services/tweening/Tweener.h"

namespace display {

using glaze::Touch;
using glaze::TouchPhase;

namespace button_cpp {

// How far beside the button a finger may be released and still click.
constexpr double duMaxDragStillClick = 20;

// The edges count as inside: with a margin of 20, a rectangle from x 50 to 150 accepts 30 to 170.
bool fInside(const Rect& rc, Point at, double margin = 0) {
  return at.x >= rc.x - margin && at.x <= rc.right() + margin && at.y >= rc.y - margin && at.y <= rc.bottom() + margin;
}

}  // namespace button_cpp

// Resets the zoom for as long as it lives, so that what is measured and placed meanwhile doesn't grow with the button.
class Button::Unzoomed {
 public:
  // The share is saved before zoomTo(0) clears it. On the way back zoomTo starts from 0, so it
  // records the geometry of the content that is there by then. Nesting is harmless: an inner
  // instance finds 0 and restores 0.
  explicit Unzoomed(Button& button) : m_button(button), m_pctZoomed(button.m_pctZoomed) { button.zoomTo(0); }
  ~Unzoomed() { m_button.zoomTo(m_pctZoomed); }

 private:
  Button& m_button;
  const double m_pctZoomed;
};

// The base takes the new state as its frame, and m_buttonstate reads it back from dobFrame(). The
// cast relies on that frame being the one from createState.
Button::Button(Autocleaner* autocleaner, const Ref<StyleButton>& style, DisplayObject* dobContent, double width,
               double height, const Clicked& functionClick)
    : SpriteContentContainer(style->createState(autocleaner, width, height, dobContent).get(), dobContent, width,
                             height, style->marginLeft(), style->marginTop(), style->marginRight(),
                             style->marginBottom(), style->fScaleContentToFit(), style->kalignX(), style->kalignY()),
      m_style(style),
      m_buttonstate(static_cast<Buttonstate*>(dobFrame())) {
  setTouchGroup(true);
  setUseHandCursor(true);
  if (functionClick) triggers().add(trig_clicked, this, functionClick);
  onTouch({this, &Button::onPointer});
  m_owner.enter(autocleaner, this);
}

// Only one of the two states is the frame at a time, so both are disposed here by hand. The
// contents per state are merely let go, since their makers own them.
void Button::onDispose() {
  SpriteContentContainer::onDispose();
  m_buttonstate->dispose();
  if (m_buttonstateSelected) m_buttonstateSelected->dispose();
  if (m_tweenerMouseZoom) m_tweenerMouseZoom->dispose();
  m_contents = nullptr;
  m_contentsSelected = nullptr;
  m_owner.leave();
}

Kbuttonstate Button::kbuttonstate() const {
  return m_buttonstate->kbuttonstate();
}

void Button::setKbuttonstate(Kbuttonstate kbuttonstate) {
  // A text fades with the frame of a disabled button.
  double alpha = m_style->alpha().disabled;
  // The comparison is true only when the button crosses between enabled and disabled: Up to
  // Disabled gives true == true, Disabled to Up false == false, but Up to Over false == true.
  bool fFades =
      (kbuttonstate == Kbuttonstate::Disabled) == fEnabled() && m_style->styleText() && alpha > 0 && alpha < 1;
  // Must run before the state changes: fEnabled() still tells the old state, so an enabled button
  // is about to fade and a disabled one gets its full alpha back. Contents set per state are left
  // as they are.
  if (fFades && dobContent() && !m_contents) dobContent()->setAlpha(fEnabled() ? alpha : 1);
  m_buttonstate->setKbuttonstate(kbuttonstate);
  if (m_buttonstateSelected) m_buttonstateSelected->setKbuttonstate(kbuttonstate);
  updateDobContentForCurrentState();
}

// Enabling an enabled button changes nothing, so a hovered or pressed look isn't reset to Up.
void Button::setEnabled(bool fEnabled) {
  if (fEnabled != this->fEnabled()) setKbuttonstate(fEnabled ? Kbuttonstate::Up : Kbuttonstate::Disabled);
}

platform::PointerShape Button::pointerShape() const {
  return fEnabled() ? SpriteContentContainer::pointerShape() : platform::PointerShape::Arrow;
}

void Button::onPointer(glaze::TouchEvent& event) {
  if (!fEnabled()) return setZoom(false);
  const Touch* touch = event.getTouch(this);
  if (!touch) {
    setState(Kbuttonstate::Up);
    return setZoom(false);
  }
  Rect rcBounds = boundsThrough(worldMatrix());
  // A mouse that hovers has no button down, so the press ended elsewhere.
  if (touch->phase == TouchPhase::Hover) m_fDown = false;
  if (touch->fMouse()) {
    bool fInside = button_cpp::fInside(rcBounds, touch->at);
    // m_fDown outlasts a drag off the button: with the mouse held, it looks Up outside and Down
    // again on return.
    setState(!fInside ? Kbuttonstate::Up : m_fDown ? Kbuttonstate::Down : Kbuttonstate::Over);
    setZoom(fInside);
  }
  if (touch->phase == TouchPhase::Began) {
    setState(Kbuttonstate::Down);
    m_fDown = true;
  } else if (touch->phase == TouchPhase::Ended && m_fDown) {
    // Cleared before the click, which comes last because a listener may dispose the button.
    m_fDown = false;
    setState(Kbuttonstate::Up);
    click(rcBounds, *touch);
  }
}

void Button::click(const Rect& rcBounds, const Touch& touch) {
  if (!stage() || HelperDob::fHasUntouchableAncestor(this)) return;
  // A finger has two chances: the area that reachOfFinger gives, or the bounds widened by
  // duMaxDragStillClick. A mouse must be released within the bounds themselves.
  bool fBeside = !touch.fMouse() && button_cpp::fInside(glaze::reachOfFinger(rcBounds, *stage()), touch.at);
  if (!fBeside && !button_cpp::fInside(rcBounds, touch.at, touch.fMouse() ? 0 : button_cpp::duMaxDragStillClick))
    return;
  if (m_style->ksoundClick()) m_style->ksoundClick()->play(this);
  // Listeners may dispose the button or take it off the stage. The reference keeps it alive until
  // the end of the method, and the stage is fetched while the button is still on it.
  Ref<Button> alive = this;
  Ref<glaze::Stage> stage = this->stage();
  triggers().fire(trig_clicked);
  stage->touches().answeredBy(m_fOncePerDoubleClick ? nullptr : this);
}

bool Button::fInReach() const {
  return !fDisposed() && fEnabled() && HelperDob::fClickReaches(this);
}

// Fires the trigger directly, without the click sound or a change of state.
void Button::press() {
  if (fInReach()) triggers().fire(trig_clicked);
}

void Button::setSelected(bool fSelected) {
  if (fSelected == m_fSelected) return;
  m_fSelected = fSelected;
  const Ref<StyleButton>& styleSelected = m_style->styleSelected();
  if (fSelected && styleSelected) {
    if (!m_buttonstateSelected) {
      // Made late, this frame has missed earlier changes, so it copies the current state. From
      // then on setKbuttonstate keeps both frames in step.
      m_buttonstateSelected = styleSelected->createState(m_owner.get(), width(), height(), dobContent());
      m_buttonstateSelected->setKbuttonstate(kbuttonstate());
    }
    setDobFrame(m_buttonstateSelected);
  } else {
    setDobFrame(m_buttonstate);
  }
  updateDobContentForCurrentState();
}

void Button::setContentForState(Kbuttonstate kbuttonstate, bool fSelected, DisplayObject* dobContentForState) {
  if (kbuttonstate == Kbuttonstate::Up && !fSelected && !m_contents) return setDobContent(dobContentForState);
  // The first content for another state turns the present content into the Up entry: a button that
  // shows A and is given B for Over then holds A for Up and B for Over. The selected set starts
  // empty instead, so give it an Up content first.
  if (!m_contents) m_contents = std::make_unique<Contents>(Contents{.up = dobContent()});
  if (fSelected && !m_contentsSelected) m_contentsSelected = std::make_unique<Contents>();
  (fSelected ? *m_contentsSelected : *m_contents)[kbuttonstate] = dobContentForState;
  updateDobContentForCurrentState();
}

void Button::updateDobContentForCurrentState() {
  // Without contents per state, the single content stays in place for every state.
  if (!m_contents) return;
  const Contents& contents = m_fSelected && m_contentsSelected ? *m_contentsSelected : *m_contents;
  const Ref<DisplayObject>& dobContentForState = contents.of(kbuttonstate());
  Assert::check(bool(dobContentForState), "We must have an Up state assigned for our selected status");
  setDobContent(dobContentForState);
}

void Button::setDobFrame(DisplayObject* dobFrame) {
  Unzoomed unzoomed(*this);
  SpriteContentContainer::setDobFrame(dobFrame);
}

void Button::setDobContent(DisplayObject* dobContent) {
  Unzoomed unzoomed(*this);
  SpriteContentContainer::setDobContent(dobContent);
}

void Button::layoutContent() {
  Unzoomed unzoomed(*this);
  SpriteContentContainer::layoutContent();
}

void Button::setZoom(bool fZoomed) {
  double pct = m_style->pctMouseZoom();
  if (pct == 0 || fZoomed == m_fZoomed) return;
  m_fZoomed = fZoomed;
  // A started tween is turned round, so that two tweens never drive zoomTo against each other.
  if (m_tweenerMouseZoom && m_tweenerMouseZoom->fStarted()) return m_tweenerMouseZoom->reverse();
  auto zoom = [](Button* self, std::string_view, double pctZoomed) { self->zoomTo(pctZoomed); };
  m_tweenerMouseZoom =
      services::Tweener::mk(m_owner.get(), this, m_style->dtickMouseZoom(), &services::EasingSine::easeOut);
  // The lambda sends each value to zoomTo and ignores the name "pctZoomed". With a pctMouseZoom of
  // 0.1, the value runs from 0 to 0.1 on entering and from 0.1 to 0 on leaving.
  m_tweenerMouseZoom->setFunctionSetValue({this, zoom})
      ->tweenFromTo("pctZoomed", fZoomed ? 0 : pct, fZoomed ? pct : 0)
      ->start();
}

// Frame and content each grow about their middle.
void Button::zoomTo(double pctZoomed) {
  if (pctZoomed == m_pctZoomed) return;
  DisplayObject* content = dobContent();
  // Recorded only when leaving 0, the one moment when the content has its normal geometry. Later
  // steps work from this record, so scaling doesn't pile up.
  if (m_pctZoomed == 0 && content) {
    m_contentPreZoom = {content->x(),      content->y(),      content->width(),
                        content->height(), content->scaleX(), content->scaleY()};
  }
  m_pctZoomed = pctZoomed;
  double factor = 1 + pctZoomed;
  dobFrame()->setScale(factor);
  // For a width of 200 and a share of 0.1, the frame is scaled by 1.1 and moved to x -10, so its
  // middle stays at 100. At 0 it returns to scale 1 and the origin, so a frame can't keep a scale
  // or offset of its own.
  dobFrame()->setPosition(-width() * pctZoomed / 2, -height() * pctZoomed / 2);
  if (!content) return;
  const auto& before = m_contentPreZoom;
  content->setScaleX(before.scaleX * factor);
  content->setScaleY(before.scaleY * factor);
  // A content at x 50 and 100 wide moves to 45 and grows to 110, still centred on 100.
  content->setPosition(before.x - before.width * pctZoomed / 2, before.y - before.height * pctZoomed / 2);
}

Ref<Button> SpriteXAbstract::mkButton(const Ref<StyleButton>& style, glaze::DisplayObject* dobContent, double width,
                                      double height, const Clicked& functionClick) {
  return make<Button>(autocleaner(), style, dobContent, width, height, functionClick);
}

// Each call builds a style of its own from the texture names.
Ref<Button> SpriteXAbstract::mkButtonTx(const std::string& txnameUp, const std::string& txnameOver,
                                        const std::string& txnameDown, const Clicked& functionClick) {
  Ref<StyleButton> style =
      StyleButtonTx::build().txnameUp(txnameUp).txnameOver(txnameOver).txnameDown(txnameDown).finish();
  return mkButton(style, nullptr, -1, -1, functionClick);
}

}  // namespace display
