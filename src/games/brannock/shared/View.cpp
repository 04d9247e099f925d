/*
 * Builds the children of a view and wires their touches. The add functions make an object in the
 * size of a rectangle and hand it to a shared helper, which positions it and makes it a child;
 * text goes through a box that refits its label after each change. Clicks and help bubbles leave
 * the view as events, and do no work here.
 */
#include "games/brannock/shared/View.h"

#include "display/layout/HelperDob.h"
#include "display/layout/Layr.h"
#include "display/slicing_tiling/Slice.h"
#include "display/text_rendering/Label.h"
#include "platform/glaze/Shapes.h"
#include "platform/glaze/Touch.h"

namespace brannock {
namespace view_cpp {

// The size in `rc` is not applied here, so callers pass it when they make the object. The plain
// pointer returned relies on the parent to keep the child alive.
template <class T>
T* place(Container* parent, const Ref<T>& dob, const Rect& rc) {
  dob->setPosition(rc.x, rc.y);
  parent->addChild(dob);
  return dob;
}

}  // namespace view_cpp

// The box's origin is the centre of `rc`, so `fit` lays the label out around 0.
TextBox::TextBox(Label* label, const Rect& rc) : m_label(label), m_rc(rc) {
  setTouchable(false);
  setPosition(rc.center().x, rc.center().y);
  addChild(label);
  fit();
}

void TextBox::setSt(const FString& st) {
  if (st == m_label->st()) return;
  m_label->setSt(st);
  fit();
}

void TextBox::setColor(uint32_t rgb) {
  if (rgb != m_label->styleText()->color()) m_label->setStyleText(colored(m_label->styleText(), rgb));
}

// The scale goes back to 1 first, or a text once shrunk would stay small when a shorter one
// follows. In a box 200 wide, a label 120 wide starts at -100 if aligned left, at -60 if centred
// and at -20 if aligned right.
void TextBox::fit() {
  m_label->setScale(1);
  HelperDob::shrinkToFit(m_label, m_rc.width, -1);
  const Kalign* kalign = m_label->styleText()->kalignX();
  double share = kalign == &Kalign::Center ? 0.5 : kalign == &Kalign::Right ? 1 : 0;
  m_label->setPosition(share * (m_rc.width - m_label->width()) - m_rc.width / 2, -m_label->height() / 2);
}

glaze::Quad* View::addQuad(const Rect& rc, uint32_t rgb, double alpha) {
  return view_cpp::place(this, mkQuad(rc.width, rc.height, rgb, alpha), rc);
}

ImageX* View::addImage(std::string_view name, const Rect& rc) {
  return view_cpp::place(this, mkImage(tx(name), rc.width, rc.height), rc);
}

SpriteArmature* View::addAnimation(std::string_view name, Point at, bool fStays) {
  Ref<SpriteArmature> animation = mkSpriteArmature(tx("animations/", name), std::string(name));
  animation->setPosition(at.x, at.y);
  animation->setTouchable(false);
  addChild(animation);
  Callback<void()> remove{animation.get(), &DisplayObject::removeFromParent, true};
  animation->play(this, "on", fStays ? nullptr : remove);
  return animation;
}

DisplayObject* View::addPanel(std::string_view name, const Rect& rc, double border) {
  return view_cpp::place(this, mkSlice(tx(name), Slice9(border, border, border, border), rc.width, rc.height), rc);
}

// `place` is not used, since it would move the box's origin from the centre of `rc` to its corner.
TextBox* View::addText(const FString& st, const Ref<StyleText>& style, const Rect& rc) {
  Ref<TextBox> box = make<TextBox>(mkLabel(st, style).get(), rc);
  addChild(box);
  return box;
}

Label* View::addParagraph(const FString& st, const Ref<StyleText>& style, const Rect& rc) {
  Label* label = view_cpp::place(this, mkLabel(st, style, rc.width, rc.height), rc);
  label->setTouchable(false);
  return label;
}

ButtonText* View::addButton(const Ref<StyleButton>& style, const FString& st, const Rect& rc,
                            const Clicked& functionClick) {
  return view_cpp::place(this, mkButtonText(style, st, rc.width, rc.height, functionClick), rc);
}

Button* View::addButton(const Ref<StyleButton>& style, const Rect& rc, const Clicked& functionClick) {
  return view_cpp::place(this, mkButton(style, nullptr, rc.width, rc.height, functionClick), rc);
}

View::Clicked View::sending(EventName name, const Record& record) {
  return {this, [](View* view, const std::string& name, const Record& record) { view->send(name, record); },
          std::string(name), record};
}

void View::explain(DisplayObject* dob, const FString& st) {
  dob->onTouch({this, &View::onExplained, st});
}

// A missing touch means that the pointer has left the object. Bounds are taken in the space of
// `topmost()`: an object at x 100, y 50 and 40 wide puts the bubble at (120, 50), the middle of
// its top edge.
void View::onExplained(const FString& st, glaze::TouchEvent& event) {
  const glaze::Touch* touch = event.getTouch(event.currentTarget());
  if (!touch || touch->phase == glaze::TouchPhase::Ended) return send(UIEvent::HIDE_CONTEXTUAL_HELP);
  Rect rc = event.currentTarget()->getBounds(topmost());
  send(UIEvent::SHOW_CONTEXTUAL_HELP, {.st = st, .at = {rc.center().x, rc.y}});
}

Tweener* View::tween(DisplayObject* dob, int32_t dtick) {
  return mkTweener(dob, dtick, &EasingCubic::easeOut).get();
}

// Both scales end at 1, whatever they were before.
void View::pulse(DisplayObject* dob) {
  tween(dob, 2 * kDtickTween)->tweenFromTo("scaleX", 1.5, 1)->tweenFromTo("scaleY", 1.5, 1)->start();
}

}  // namespace brannock
