#pragma once

#include "app/model_view/ViewTabs.h"
#include "features/profile/shared/ViewProfilePage.h"

namespace profile {

using namespace app;

class MavProfileInventory;

// The avatar at the left, which the page's other models use. At the right are the tabs, or the heading of the open
// category.
class ViewProfileInventory : public ViewProfilePage {
 public:
  ViewProfileInventory(Autocleaner* owner, MavProfileInventory* mav, double width, double height);

 private:
  void onInvcatSelected();

  const Ref<MavProfileInventory> m_mav;
  Ref<ViewTabs> m_tabs;
  Ref<DisplayObject> m_buttonBack, m_header;
};

}  // namespace profile
