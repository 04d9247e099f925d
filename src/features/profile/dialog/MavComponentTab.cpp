/*
 * Takes a tab from a click to a finished page. The container hides the old tab and shows the new
 * one; `show` loads the component if there is none, and `onLoaded` calls `show` again to build the
 * page from it. `hide` stops a load and drops what `kviewkeep` doesn't keep.
 */
#include "features/profile/dialog/MavComponentTab.h"

#include "app/component_factory/Kcomponent.h"
#include "app/model_view/MavSelectable.h"
#include "core/debugging/Output.h"

namespace profile {

MavComponentTab::MavComponentTab(Autocleaner* owner, MavComponentTabContainer* container, const Kcomponent* kcomponent,
                                 const FString& name, std::string_view txnameIcon, Kviewkeep kviewkeep)
    : Mav(owner),
      name(name),
      txnameIcon(txnameIcon),
      kviewkeep(kviewkeep),
      m_container(container),
      m_kcomponent(kcomponent) {}

void MavComponentTab::onDispose() {
  cancelLoad();
  Mav::onDispose();
  if (component()) component()->dispose();
}

void MavComponentTab::command_select() {
  if (!fDisposed() && !fVisible()) m_container->requestTab(this);
}

void MavComponentTab::show() {
  fVisible_(true);
  if (m_load || mavPage()) return;
  if (!component()) {
    m_load = m_kcomponent->load({this, &MavComponentTab::onLoaded});
    return;
  }
  Ref<Mav> mav = component()->as<ComponentMav>()->buildMav(this);
  initMavPage(mav);
  mavPage_(mav);
}

void MavComponentTab::onLoaded(Component* componentLoaded) {
  // Cleared first, because `show` does nothing while a load is pending.
  m_load = nullptr;
  bool fUsable = dynamic_cast<ComponentMav*>(componentLoaded) && dynamic_cast<ComponentView*>(componentLoaded);
  Assert::check(fUsable, "Component does not implement the correct interfaces");
  if (!fUsable) return;
  component_(componentLoaded);
  show();
}

void MavComponentTab::hide() {
  fVisible_(false);
  cancelLoad();
  // The page goes before the component that built it. With `ComponentOnly` the page is dropped and
  // the component stays; with `None` both go.
  if (kviewkeep < Kviewkeep::MavAndComponent) disposePage();
  if (kviewkeep < Kviewkeep::ComponentOnly && component()) {
    component()->dispose();
    component_(nullptr);
  }
}

void MavComponentTab::rebuildMavPage() {
  disposePage();
  if (fVisible()) show();
}

void MavComponentTab::cancelLoad() {
  cancelAndClear(m_load);
}

void MavComponentTab::disposePage() {
  replaceMav(prop_mavPage, m_mavPage, nullptr);
}

void MavComponentTabContainer::command_refresh() {
  // A copy is walked, so the row may change while pages are being rebuilt.
  for (MavComponentTab* mavTab : m_rgmavComponentTab->vectorClone()) mavTab->rebuildMavPage();
}

void MavComponentTabContainer::selectTab(MavComponentTab* mavTab) {
  if (mavTab == mavTabSelected()) return;
  if (mavTabSelected()) mavTabSelected()->hide();
  mavTab->show();
  // Announced last, when the old tab is hidden and the new one shown.
  mavTabSelected_(mavTab);
}

}  // namespace profile
