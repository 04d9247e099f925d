/*
 * Builds simple panels out of quads and labels, and turns a view into a button. The drawing
 * helpers all end in add(), which positions a child and appends it, so later calls come after
 * earlier ones in the child order. For clicks, actAsButton() stores the callback and onPointer()
 * decides whether a touch triggers it.
 */
#include "developer/VellumView.h"

#include "platform/glaze/Shapes.h"

namespace developer {

constinit const Ktypeface VellumView::Courier{"courier"};

BuilderStyleText VellumView::styleText(const Ktypeface* ktypeface, double size, uint32_t color) {
  return StyleText::build().ktypeface(ktypeface).size(size).color(color);
}

Ref<LabelString> VellumView::buildText(std::string_view st, BuilderStyleText style, double height) {
  return make<LabelString>(nullptr, st, style.centerY().finish(), -1, height);
}

Ref<VellumView> VellumView::buildButton(std::string_view st, BuilderStyleText style, double width, double height,
                                        uint32_t colorBg, const Callback<void()>& functionClick, double alphaBg) {
  auto button = make<VellumView>();
  button->fillRect({0, 0, width, height}, colorBg, alphaBg);
  button->addChild(make<LabelString>(nullptr, st, style.centerXY().ktextfit(Ktextfit::None).finish(), width, height));
  // The lambda adapts a function without parameters to a callback that receives the touch event.
  button->actAsButton({button.get(), [](VellumView*, const Callback<void()>& function) { function(); }, functionClick});
  return button;
}

void VellumView::add(DisplayObject* dob, double x, double y) {
  dob->setPosition(x, y);
  addChild(dob);
}

void VellumView::fillRect(const Rect& rc, uint32_t color, double alpha) {
  add(make<glaze::Quad>(rc.width, rc.height, color, alpha).get(), rc.x, rc.y);
}

void VellumView::drawRect(const Rect& rc, uint32_t color) {
  // The far edges move in by one so that the outline stays within the rectangle: with y 20 and
  // height 10, the lines lie at 20 and 29.
  for (double y : {rc.y, rc.bottom() - 1}) fillRect({rc.x, y, rc.width, 1}, color);
  for (double x : {rc.x, rc.right() - 1}) fillRect({x, rc.y, 1, rc.height}, color);
}

void VellumView::actAsButton(const Callback<void(const glaze::TouchEvent&)>& functionClick) {
  m_functionClick = functionClick;
  setTouchGroup(true);
  setUseHandCursor(true);
  onTouch({this, &VellumView::onPointer});
}

void VellumView::onPointer(glaze::TouchEvent& event) {
  const glaze::Touch* touch = event.getTouch(this, glaze::TouchPhase::Ended);
  // The release point is tested in the view's own coordinates, so a press that is dragged off the
  // view and released there does nothing.
  if (touch && hitTest(touch->location(this), true)) m_functionClick(event);
}

}  // namespace developer
