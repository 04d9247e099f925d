/*
 * Shows the view of the selected tab's page. A new selection and a new page both end in
 * `buildView`, which puts back a kept view or has the component build one. At most one build runs
 * at a time, and the views are kept by tab in a map.
 */
#include "features/profile/dialog/ViewComponentTabContainer.h"

#include "app/component_factory/Component.h"
#include "app/model_view/MavSelectable.h"
#include "display/SpriteX.h"
#include "features/profile/dialog/MavComponentTab.h"

namespace profile {

ViewComponentTabContainer::ViewComponentTabContainer(Autocleaner* owner, MavComponentTabContainer* mav, double width,
                                                     double height)
    : ViewArea(owner, width, height), m_mav(mav) {
  subscribe(mav, mav->prop_mavTabSelected, {this, &ViewComponentTabContainer::onTabSelected}, true);
}

void ViewComponentTabContainer::onDispose() {
  cancelBuild();
  ViewArea::onDispose();
}

void ViewComponentTabContainer::onTabSelected() {
  if (m_mavTab) {
    Ref<SpriteXAbstract>& view = m_mp_mavTab_view[m_mavTab];
    m_mavTab->kviewkeep == Kviewkeep::All ? removeChild(view) : takeAway(view);
  }
  m_mavTab = m_mav->mavTabSelected();
  if (!m_mavTab) return;
  // `try_emplace` succeeds only the first time a tab is selected, so each tab is subscribed to
  // once.
  if (m_mp_mavTab_view.try_emplace(m_mavTab).second) {
    subscribe(m_mavTab, m_mavTab->prop_mavPage, {this, &ViewComponentTabContainer::onPage, m_mavTab});
  }
  buildView();
}

void ViewComponentTabContainer::onPage(MavComponentTab* mavTab) {
  // The old view belongs to the old page, so it goes even if the tab is hidden.
  takeAway(m_mp_mavTab_view[mavTab]);
  if (mavTab == m_mavTab) buildView();
}

void ViewComponentTabContainer::buildView() {
  cancelBuild();
  if (SpriteXAbstract* view = m_mp_mavTab_view[m_mavTab]) return addChildAt(view, 0);
  // `onPage` comes back here when the page is there.
  if (!m_mavTab->mavPage()) return;
  m_build = m_mavTab->component()->as<ComponentView>()->buildView(this, m_mavTab->mavPage(), width(), height(),
                                                                  {this, &ViewComponentTabContainer::onBuilt});
}

void ViewComponentTabContainer::onBuilt(SpriteXAbstract* view) {
  m_build = nullptr;
  // Another selection would have cancelled this build, so `m_mavTab` is still the tab it was
  // started for.
  m_mp_mavTab_view[m_mavTab] = view;
  addChildAt(view, 0);
  fadeIn(view, 150);
}

void ViewComponentTabContainer::cancelBuild() {
  cancelAndClear(m_build);
}

}  // namespace profile
