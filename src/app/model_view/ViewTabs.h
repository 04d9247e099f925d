#pragma once

#include <vector>

#include "app/model_view/MavSelectable.h"
#include "app/model_view/ViewArea.h"
#include "display/buttons/Button.h"

namespace app {

// The look of a row of tabs. Without a width each tab is as wide as its icon and its text need.
struct StyleTabs {
  Ref<StyleButton> styleButton;
  double width = -1, height = 160, gap = 20;
};

// A tab: its button, which is highlighted while the tab is selected, and below it the content, which is shown then. The
// content is made when the tab is first selected.
class ViewTab : public ViewArea {
 public:
  using BuildContent = Callback<Ref<DisplayObject>(Autocleaner* owner, double width, double height)>;

  ViewTab(Autocleaner* owner, MavTab* mavTab, const StyleTabs& style, double width, double height, double xTab,
          const BuildContent& functionBuildContent);

  const Ref<Button> button;
  bool fDestroyContentWhenNotSelected = false;
  void fShowButtonTab(bool fShow) { button->setVisible(fShow); }
  // Says that something else covers the tab's content. The next touch of the tab then takes that away.
  void setCovered(bool fCovered);

 private:
  Ref<Button> mkTab(MavTab* mavTab, const StyleTabs& style);
  void update();

  const Ref<MavTab> m_mavTab;
  const double m_heightTab;
  const BuildContent m_functionBuildContent;
  Ref<DisplayObject> m_content;
  bool m_fCovered = false;
};

// A row of tabs from the left, and their contents:
//
//   auto tabs = make<ViewTabs>(this, StyleTabs{KstyleGame::Tab, 600}, width, height);
//   tabs->add(mav->mavTabFriends, contentOf<ViewFriends>(mav->mavFriends()));
//   tabs->add(mav->mavTabGroups, {this, &ViewPeople::mkGroups});
class ViewTabs : public ViewArea {
 public:
  ViewTabs(Autocleaner* owner, const StyleTabs& style, double width, double height)
      : ViewArea(owner, width, height), m_style(style) {}

  ViewTab* add(MavTab* mavTab, const ViewTab::BuildContent& functionBuildContent);
  const std::vector<Ref<ViewTab>>& rgviewTab() const { return m_rgviewTab; }
  void setCovered(bool fCovered);
  // The x at which the next tab would stand.
  double xNext() const { return m_xNext; }

 private:
  const StyleTabs m_style;
  std::vector<Ref<ViewTab>> m_rgviewTab;
  double m_xNext = 0;
};

// Makes a function that builds a content with the constructor `View(owner, mav, width, height)`.
template <class View, class M>
ViewTab::BuildContent contentOf(M* mav) {
  return {mav, [](M* mav, Autocleaner* owner, double width, double height) -> Ref<DisplayObject> {
            return make<View>(owner, mav, width, height);
          }};
}

}  // namespace app
