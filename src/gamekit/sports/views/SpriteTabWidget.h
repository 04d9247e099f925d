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
  Ref<StyleListbox> styleListbox;          // of the pages that have none of their own
  double widthPanel = 0, heightPanel = 0;  // of a page's list
  double widthButton = 0, heightButton = 0;
  double dxTabSpacing = 0, dxFirstTabOffset = 0, dyTabOffset = 0;
  double dxTabText = 0, dyTabText = 0;
  Ref<DisplayObject> dobTabBar;  // behind the buttons, if any
};

// A line of a tab's text.
struct TabLabelEntry {
  FString st;
  Ref<StyleText> styleText, styleTextSelected;  // the second may be none
  double dyExtra = 0, dxExtra = 0;              // below it, and before it
  bool fOutlineSelected = false;                // for a bright colour on a light tab
};

class SpriteTabButton : public SpriteView {
 public:
  SpriteTabButton(SpriteTabWidget* widget, const std::vector<TabLabelEntry>& rgTabLabelEntry);

  bool fSelected() const;
  void setSelected(bool fSelected);
  // Of a line without an outline.
  void setSt(int32_t iline, const FString& st);
  void addIconAt(DisplayObject* dobIcon, double dx = 0, double dy = 0);

 private:
  void addOutline(const Label& label);

  const std::vector<TabLabelEntry> m_rgentry;
  Ref<Button> m_button;
  std::vector<Ref<Label>> m_rglabel;
  Ref<Container> m_outlines;
};

// A page: a list whose rows are made when they come into view, perhaps below a header.
class SpriteTabPanel : public SpriteView {
 public:
  using CreateDob = LazyimgTabPanelEntry::CreateDob;
  SpriteTabPanel(Autocleaner* autocleanerParent, double width, double height, const CreateDob& functionCreateDob,
                 const Ref<StyleListbox>& styleListbox, double heightItem, double widthItem = -1,
                 DisplayObject* dobHeader = nullptr);

  DisplayObject* dobHeader() const { return m_dobHeader; }
  ListboxLazy* listboxlazy() const { return m_listboxlazy; }

  // Of shared objects. An empty list changes nothing.
  template <class Data>
  void replaceListElements(const std::vector<Data>& rgData) {
    replaceRows({rgData.begin(), rgData.end()});
  }
  void removeListElement(Object* data);
  // The number of rows, made or not. The rest give none outside the list, and no picture for a row that isn't made.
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

// A row of tabs, and below it the page of the selected one. That is the first, until another is touched.
class SpriteTabWidget : public SpriteView {
 public:
  SpriteTabWidget(Autocleaner* autocleanerParent, const StyleTabContainer& styleTabContainer);

  const StyleTabContainer styleTabContainer;
  // Called before the pages change.
  Callback<void(int32_t index)> functionTabClicked;

  // A header that is a `ListboxSorter` is given the page's list.
  SpriteTabPanel* addNewTab(const std::vector<TabLabelEntry>& rgTabButtonLabelEntry,
                            const SpriteTabPanel::CreateDob& functionCreateDob, double heightItem,
                            double widthItem = -1, DisplayObject* dobHeader = nullptr,
                            const Ref<StyleListbox>& styleListbox = nullptr);
  void removeAllTabs();
  int32_t cTabCount() const { return int32_t(m_rgtab.size()); }
  // None outside the tabs.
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
