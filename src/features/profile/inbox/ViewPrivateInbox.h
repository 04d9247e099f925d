#pragma once

#include "features/profile/shared/ViewProfilePage.h"

namespace display {
class Button;
}

namespace profile {

using namespace app;

class MavPrivateInbox;
class ViewInboxLazy;

// The categories at the left. At the right is the list of the current one, or the open message.
class ViewPrivateInbox : public ViewProfilePage {
 public:
  ViewPrivateInbox(Autocleaner* owner, MavPrivateInbox* mav, double width, double height);

 private:
  void onInboxCurrent();
  void onBoxmsgOpen();
  void layOutList();
  void updateGradient();

  const Ref<MavPrivateInbox> m_mav;
  const Ref<Container> m_list = make<Container>();
  Ref<ViewInboxLazy> m_viewInbox;
  Ref<DisplayObject> m_viewOpen, m_gradient;
  Ref<Button> m_buttonDeleteSelected;
};

}  // namespace profile
