#pragma once

#include "features/profile/shared/ViewProfilePage.h"

namespace profile {

using namespace app;

class MavProfileLooks;

// The avatar at the left, which the page's other models use; at the right a control for each feature and measure.
class ViewProfileLooks : public ViewProfilePage {
 public:
  ViewProfileLooks(Autocleaner* owner, MavProfileLooks* mav, double width, double height);

 private:
  void buildUI();
  void addControl(const Ref<DisplayObject>& control, std::string_view stkey, double size, Point center);

  const Ref<MavProfileLooks> m_mav;
};

}  // namespace profile
