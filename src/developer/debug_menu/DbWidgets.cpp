#include "developer/debug_menu/DbWidgets.h"

#include <algorithm>

#include "platform/glaze/Shapes.h"

namespace developer {

namespace dbWidgets_cpp {

constexpr uint32_t colorSelection = 0xBAD4FF, colorFg = 0x000000, colorBg = 0xFFFFFF;
constexpr double kHeightRow = 22, kInset = 4;

Ref<LabelString> smallText(std::string_view st) {
  return VellumView::buildText(st, VellumView::styleText(Ktypeface::Arial, 18, colorFg), kHeightRow);
}

}  // namespace dbWidgets_cpp

DbButton::DbButton(std::string_view st, const Callback<void()>& fnClicked, double minWidth) {
  using namespace dbWidgets_cpp;
  Ref<LabelString> label = smallText(st);
  Rect rc{0, 0, std::max(label->width() + 2 * kInset, minWidth), kHeightRow + 4};
  addChild(m_background = make<glaze::Quad>(rc.width, rc.height, colorBg));
  drawRect(rc, colorFg);
  add(label, kInset, 2);
  onTouch({this, &DbButton::onPress});
  actAsButton({this, [](DbButton*, const Callback<void()>& fn) { fn(); }, fnClicked});
}

void DbButton::onPress(glaze::TouchEvent& event) {
  const glaze::Touch* touch = event.getTouch(this);
  bool fDown = touch && (touch->phase == glaze::TouchPhase::Began || touch->phase == glaze::TouchPhase::Moved);
  bool fPressed = fDown && hitTest(touch->location(this));
  m_background->setColor(fPressed ? dbWidgets_cpp::colorSelection : dbWidgets_cpp::colorBg);
}

DbCheckbox::DbCheckbox(std::string_view st, bool* fSwitch) : m_fSwitch(fSwitch) {
  using namespace dbWidgets_cpp;
  Rect rcBox{2, 2, kHeightRow - 4, kHeightRow - 4};
  Ref<LabelString> label = smallText(st);
  fillRect({0, 0, kHeightRow + kInset + label->width(), kHeightRow}, colorBg, 0);
  fillRect(rcBox, colorBg);
  add(m_tick = make<glaze::Quad>(rcBox.width, rcBox.height, colorSelection), rcBox.x, rcBox.y);
  m_tick->setVisible(*fSwitch);
  drawRect(rcBox, colorFg);
  add(label, kHeightRow + kInset, 0);
  actAsButton({this, &DbCheckbox::toggle});
}

void DbCheckbox::toggle() {
  *m_fSwitch = !*m_fSwitch;
  m_tick->setVisible(*m_fSwitch);
}

DbComboBox::DbComboBox(const std::vector<std::string>& rgst, const Callback<void(int32_t)>& fnChanged)
    : m_fnChanged(fnChanged) {
  using namespace dbWidgets_cpp;
  double width = 100;
  for (const std::string& st : rgst) width = std::max(width, smallText(st)->width() + 2 * kInset);
  width += kHeightRow;
  for (int32_t i = 0; const std::string& st : rgst) {
    auto button = make<DbButton>(st, Callback<void()>{this, &DbComboBox::select, i, st}, width);
    m_items->add(button, 0, i++ * (button->height() - 1));
  }

  fillRect({0, 0, width, kHeightRow}, colorBg);
  add(buildButton("▼", styleText(Ktypeface::Arial, 12, colorFg), kHeightRow, kHeightRow, colorSelection).get(),
      width - kHeightRow, 0);
  drawRect({0, 0, width, kHeightRow}, colorFg);
  m_label = smallText(rgst.at(0));
  add(m_label, kInset, 0);
  actAsButton({this, &DbComboBox::toggleItems});
}

// The open list is a child of the menu, so that it lies above the rows of all groups.
void DbComboBox::toggleItems() {
  if (m_items->parent()) return m_items->removeFromParent();
  Container* menu = parent()->parent();
  Rect rc = getBounds(menu);
  m_items->setPosition(rc.x, rc.y + dbWidgets_cpp::kHeightRow);
  menu->addChild(m_items);
}

void DbComboBox::select(int32_t i, const std::string& st) {
  m_items->removeFromParent();
  if (std::exchange(m_iSelected, i) == i) return;
  m_label->setSt(st);
  m_fnChanged(i);
}

DbGroup::DbGroup(std::string_view stTitle) {
  addComponent(buildText(stTitle, styleText(Ktypeface::Arial, 24, dbWidgets_cpp::colorFg), 28).get(), 0, 10);
}

void DbGroup::addText(std::string_view st) {
  addComponent(dbWidgets_cpp::smallText(st).get());
}

void DbGroup::addCheckbox(std::string_view st, bool* fSwitch) {
  addComponent(make<DbCheckbox>(st, fSwitch).get());
}

void DbGroup::addComboBox(std::string_view stLabel, const std::vector<std::string>& rgst,
                          const Callback<void(int32_t)>& fnChanged) {
  addComponent(dbWidgets_cpp::smallText(stLabel).get(), 0, 2);
  addComponent(make<DbComboBox>(rgst, fnChanged).get(), 10, 7);
}

void DbGroup::addComponent(DisplayObject* dob, double dxIndent, double dyAfter) {
  add(dob, 5 + dxIndent, m_y);
  m_y += dob->height() + dyAfter;
}

}  // namespace developer
