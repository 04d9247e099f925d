#pragma once

#include <map>

#include "app/model_view/ViewArea.h"

namespace display {
class SpriteXAbstract;
}

namespace profile {

using namespace app;

class MavComponentTab;
class MavComponentTabContainer;

// Shows the page of the selected tab.
class ViewComponentTabContainer : public ViewArea {
 public:
  ViewComponentTabContainer(Autocleaner* owner, MavComponentTabContainer* mav, double width, double height);

 protected:
  void onDispose() override;

 private:
  void onTabSelected();
  void onPage(MavComponentTab* mavTab);
  void buildView();
  void onBuilt(SpriteXAbstract* view);
  void cancelBuild();

  const Ref<MavComponentTabContainer> m_mav;
  Ref<MavComponentTab> m_mavTab;
  // Views are kept per tab, but only as long as their pages.
  std::map<MavComponentTab*, Ref<SpriteXAbstract>> m_mp_mavTab_view;
  Ref<Cancellable> m_build;
};

}  // namespace profile
