#pragma once

#include "features/profile/shared/ViewProfilePage.h"

namespace profile {

using namespace app;

class MavProfileFriends;

// A grid of friends' cards, above the choice of their order.
class ViewProfileFriends : public ViewProfilePage {
 public:
  ViewProfileFriends(Autocleaner* owner, MavProfileFriends* mav, double width, double height);

 private:
  void buildUI();
  void onFriends();

  const Ref<MavProfileFriends> m_mav;
  Ref<DisplayObject> m_labelEmpty;
};

}  // namespace profile
