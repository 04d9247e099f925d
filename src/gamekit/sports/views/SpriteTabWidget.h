#pragma once

#include <vector>

#include "app/model_view/SpriteView.h"
#include "gamekit/sports/views/StripedRows.h"

namespace display {
class StyleListbox;
}

namespace gamekit {

class SpriteTabWidget;

struct StyleTabContainer {
  Ref<StyleButton> styleButtonTab;
  Ref<StyleListbox> styleListbox;          // for pages that have no style of their own
  double widthPanel = 0, heightPanel = 0;  // the size of a page's list
  double widthButton = 0, heightButton = 0;
  double dxTabSpacing = 0, dxFirstTabOffset = 0, dyTabOffset = 0;
  double dxTabText = 0, dyTabText = 0;
  Ref<DisplayObject> dobTabBar;  // a picture behind the buttons, or null
};

// A line of text on a tab.
struct TabLabelEntry {
  FString st;
  Ref<StyleText> styleText, styleTextSelected;  // `styleTextSelected` may be null
  double dyExtra = 0, dxExtra = 0;              // the space below the line, and before it
};

class SpriteTabButton : public SpriteView {
 public:
  SpriteTabButton(SpriteTabWidget* widget, const std::vector<TabLabelEntry>& rgTabLabelEntry);

  bool fSelected() const;
  void setSelected(bool fSelected);
  void setSt(int32_t iline, const FString& st);
  void addIconAt(DisplayObject* dobIcon, double dx = 0, double dy = 0);

 private:
  const std::vector<TabLabelEntry> m_rgentry;
  Ref<Button> m_button;
  std::vector<Ref<Label>> m_rglabel;
};

// The page of a tab: a list whose rows are made when they come into view, with an optional header above.
class SpriteTabPanel : public SpriteView {
 public:
  using CreateDob = LazyimgTabPanelEntry::CreateDob;
  SpriteTabPanel(Autocleaner* autocleanerParent, double width, double height, const CreateDob& functionCreateDob,
                 const Ref<StyleListbox>& styleListbox, double heightItem, double widthItem = -1,
                 DisplayObject* dobHeader = nullptr);

  DisplayObject* dobHeader() const { return m_dobHeader; }
  ListboxLazy* listboxlazy() const { return m_listboxlazy; }

  // Replaces all rows; each element must be a shared object. An empty list changes nothing.
  template <class Data>
  void replaceListElements(const std::vector<Data>& rgData) {
    replaceRows({rgData.begin(), rgData.end()});
  }
  void removeListElement(Object* data);
  // The number of rows, whether or not they have been made. The functions below return null for an index outside the
  // list, and `getListDobAt` and `getListDob` also for a row that hasn't been made.
  int32_t cDob() const;
  Value getListDataAt(int32_t index) const;
  DisplayObject* getListDobAt(int32_t index) const;
  DisplayObject* getListDob(Object* data) const;

 private:
  void replaceRows(const std::vector<Ref<Object>>& rgData);

  const CreateDob m_functionCreateDob;
  const double m_widthItem, m_heightItem;
  Ref<DisplayObject> m_dobHeader;
  Ref<ListboxLazy> m_listboxlazy;
};

// A row of tabs, and below it the page of the selected one. The first tab is selected at the start.
class SpriteTabWidget : public SpriteView {
 public:
  SpriteTabWidget(Autocleaner* autocleanerParent, const StyleTabContainer& styleTabContainer);

  const StyleTabContainer styleTabContainer;
  // Called when a tab is touched, before the pages change.
  Callback<void(int32_t index)> functionTabClicked;

  // Adds a tab with its page. A header that is a `ListboxSorter` is given the page's list.
  SpriteTabPanel* addNewTab(const std::vector<TabLabelEntry>& rgTabButtonLabelEntry,
                            const SpriteTabPanel::CreateDob& functionCreateDob, double heightItem,
                            double widthItem = -1, DisplayObject* dobHeader = nullptr,
                            const Ref<StyleListbox>& styleListbox = nullptr);
  void removeAllTabs();
  int32_t cTabCount() const { return int32_t(m_rgtab.size()); }
  // Null for an index outside the tabs.
  SpriteTabButton* getTabButton(int32_t index) const;
  SpriteTabPanel* getTabPanel(int32_t index) const;
  void onTabClicked(SpriteTabButton* spriteTab);

 private:
  struct TabEntry {
    Ref<SpriteTabButton> button;
    Ref<SpriteTabPanel> panel;
  };

  std::vector<TabEntry> m_rgtab;
};

}  // namespace gamekit
