/*
 * Builds a row of tabs, each with a page that holds a lazily made list. addNewTab makes the button
 * and the panel as children of the widget and stores them as a pair, so that one index finds both.
 * A click goes from the inner button through SpriteTabButton to onTabClicked, which tells the
 * listener and then switches the selection and the visible page. Rows enter a page through
 * replaceRows, which wraps each data object in an entry; the list uses that object as the key by
 * which rows are found and removed.
 */
#include "gamekit/sports/views/SpriteTabWidget.h"

#include <algorithm>

#include "display/buttons/Button.h"
#include "display/lazy_list/ListboxLazy.h"
#include "display/text_rendering/Label.h"
#include "gamekit/sports/views/SpriteHeaderBar.h"

namespace gamekit {

SpriteTabButton::SpriteTabButton(SpriteTabWidget* widget, const std::vector<TabLabelEntry>& rgTabLabelEntry)
    : SpriteView(widget), m_rgentry(rgTabLabelEntry) {
  const StyleTabContainer& style = widget->styleTabContainer;
  // The cast is unchecked: a tab button must be a direct child of its SpriteTabWidget, as
  // addNewTab makes it.
  auto onClick = [](SpriteTabButton* self) { static_cast<SpriteTabWidget*>(self->parent())->onTabClicked(self); };
  addChild(m_button = mkButton(style.styleButtonTab, nullptr, style.widthButton, style.heightButton, {this, onClick}));

  Rglayp column;
  for (const TabLabelEntry& entry : m_rgentry) {
    Ref<Label> label = m_rglabel.emplace_back(mkLabel(entry.st, entry.styleText));
    label->setX(entry.dxExtra + style.dxTabText);
    // Labels lie above the button, so they must let touches through to it.
    label->setTouchable(false);
    // Each label is followed by its gap, and the whole column is centred on the button's height,
    // moved by dyTabText. The last line's gap is part of the column too.
    column.insert(column.end(), {label, entry.dyExtra});
  }
  Layr::listV(Krefpt::Center, style.heightButton / 2 + style.dyTabText, column, this);
}

bool SpriteTabButton::fSelected() const {
  // The inner button holds the only copy of the selected state, so the two can't disagree.
  return m_button->fSelected();
}

void SpriteTabButton::setSelected(bool fSelected) {
  // Skips the restyling of labels when nothing changes. A new tab is unselected, so its labels
  // keep the normal style they were made with.
  if (fSelected == this->fSelected()) return;
  m_button->setSelected(fSelected);
  for (std::size_t i = 0; i < m_rgentry.size(); ++i) {
    const TabLabelEntry& entry = m_rgentry[i];
    // A line without a selected style looks the same in both states.
    if (entry.styleTextSelected) m_rglabel[i]->setStyleText(fSelected ? entry.styleTextSelected : entry.styleText);
  }
}

void SpriteTabButton::setSt(int32_t iline, const FString& st) {
  // A line number outside the labels throws std::out_of_range.
  m_rglabel.at(iline)->setSt(st);
}

void SpriteTabButton::addIconAt(DisplayObject* dobIcon, double dx, double dy) {
  // The position is relative to the tab's corner. The icon is added after the button and labels,
  // and so is drawn above them.
  dobIcon->setPosition(dx, dy);
  dobIcon->setTouchable(false);
  addChild(dobIcon);
}

SpriteTabPanel::SpriteTabPanel(Autocleaner* autocleanerParent, double width, double height,
                               const CreateDob& functionCreateDob, const Ref<StyleListbox>& styleListbox,
                               double heightItem, double widthItem, DisplayObject* dobHeader)
    : SpriteView(autocleanerParent),
      m_functionCreateDob(functionCreateDob),
      m_widthItem(widthItem < 0 ? width : widthItem),
      m_heightItem(heightItem),
      m_dobHeader(dobHeader) {
  constexpr int32_t kRowsKept = 50;
  addChild(m_listboxlazy = make<ListboxLazy>(this, styleListbox, width, height, kRowsKept));
  // rows also reach into the place of the scroll bar, which may be hidden
  m_listboxlazy->setRcClipOverride(Rect{0, 0, width, height});
  if (!dobHeader) return;
  addChild(dobHeader);
  // The list moves below the header but keeps its full height, so a page with a header reaches
  // further down by the header's height.
  m_listboxlazy->setY(dobHeader->height());
}

void SpriteTabPanel::replaceRows(const std::vector<Ref<Object>>& rgData) {
  if (rgData.empty()) return;
  std::vector<Ref<LazyimgDob>> rglazyimg;
  for (Object* data : rgData) {
    // The size before the insertion is the new row's index: 0 for the first, 1 for the second.
    // Each entry also gets the header, by which its cells can be aligned.
    rglazyimg.push_back(make<LazyimgTabPanelEntry>(this, data, m_widthItem, m_heightItem, m_functionCreateDob,
                                                   int32_t(rglazyimg.size()), m_dobHeader));
  }
  m_listboxlazy->rglazyimg().replaceAll(rglazyimg);
}

void SpriteTabPanel::removeListElement(Object* data) {
  // The rows behind the removed one move up by one place, so the stripes must be renewed; if the
  // object wasn't in the list, nothing is done.
  if (m_listboxlazy->rglazyimg().removeByKey(data)) restripe(*m_listboxlazy);
}

int32_t SpriteTabPanel::cDob() const {
  return m_listboxlazy->rglazyimg().length();
}

Value SpriteTabPanel::getListDataAt(int32_t index) const {
  return index >= 0 && index < cDob() ? m_listboxlazy->rglazyimg().getAt(index)->key() : Value();
}

DisplayObject* SpriteTabPanel::getListDobAt(int32_t index) const {
  // The entry exists from the start, but its display object only once the row has been made.
  return index >= 0 && index < cDob() ? m_listboxlazy->rglazyimg().getAt(index)->dob() : nullptr;
}

DisplayObject* SpriteTabPanel::getListDob(Object* data) const {
  return getListDobAt(m_listboxlazy->rglazyimg().indexOfKey(data));
}

SpriteTabWidget::SpriteTabWidget(Autocleaner* autocleanerParent, const StyleTabContainer& styleTabContainer)
    : SpriteView(autocleanerParent), styleTabContainer(styleTabContainer) {}

SpriteTabPanel* SpriteTabWidget::addNewTab(const std::vector<TabLabelEntry>& rgTabButtonLabelEntry,
                                           const SpriteTabPanel::CreateDob& functionCreateDob, double heightItem,
                                           double widthItem, DisplayObject* dobHeader,
                                           const Ref<StyleListbox>& styleListbox) {
  const StyleTabContainer& style = styleTabContainer;
  auto button = make<SpriteTabButton>(this, rgTabButtonLabelEntry);
  auto panel = make<SpriteTabPanel>(this, style.widthPanel, style.heightPanel, functionCreateDob,
                                    styleListbox ? styleListbox : style.styleListbox, heightItem, widthItem, dobHeader);
  // The bar is added once, before the first button, so that it stays behind all of them.
  if (style.dobTabBar && m_rgtab.empty()) Layr::alignY(Krefpt::Bottom, style.heightButton, style.dobTabBar, this);
  addChild(button);
  addChild(panel);

  // cTabCount() doesn't include the new tab yet, so it is its index. With buttons 200 wide, a
  // spacing of 10 and an offset of 20, the third tab is at 20 + 2 * 210 = 440.
  button->setPosition(style.dxFirstTabOffset + cTabCount() * (style.widthButton + style.dxTabSpacing),
                      style.dyTabOffset);
  // The list of tabs is empty only for the first one, which starts selected with its page visible.
  // This and the two lines below must therefore run before the tab is stored.
  button->setSelected(m_rgtab.empty());
  panel->setY(style.heightButton);
  panel->setVisible(m_rgtab.empty());
  m_rgtab.push_back({button, panel});
  // Connects the header with the list, without which clicks on its titles would do nothing. A null
  // or other header is passed over by the cast.
  if (auto* sorter = dynamic_cast<ListboxSorter*>(dobHeader)) sorter->setListboxlazy(panel->listboxlazy());
  return panel;
}

void SpriteTabWidget::removeAllTabs() {
  // The style keeps its reference to the bar, which is taken off on its own here; the next
  // addNewTab finds no tabs and adds it again.
  removeChild(styleTabContainer.dobTabBar);
  removeChildren(true);
  m_rgtab.clear();
}

SpriteTabButton* SpriteTabWidget::getTabButton(int32_t index) const {
  return index >= 0 && index < cTabCount() ? m_rgtab[index].button.get() : nullptr;
}

SpriteTabPanel* SpriteTabWidget::getTabPanel(int32_t index) const {
  return index >= 0 && index < cTabCount() ? m_rgtab[index].panel.get() : nullptr;
}

void SpriteTabWidget::onTabClicked(SpriteTabButton* spriteTab) {
  auto touched = std::ranges::find_if(m_rgtab, [&](const TabEntry& tab) { return tab.button == spriteTab; });
  // Touching the selected tab again does nothing, so the listener isn't called either.
  if (touched == m_rgtab.end() || spriteTab->fSelected()) return;
  if (functionTabClicked) functionTabClicked(int32_t(touched - m_rgtab.begin()));
  // One pass clears the old tab and sets the new one, so just one page is visible afterwards.
  for (TabEntry& tab : m_rgtab) {
    tab.button->setSelected(tab.button == spriteTab);
    tab.panel->setVisible(tab.button == spriteTab);
  }
}

}  // namespace gamekit
