#pragma once

#include "app/model_view/ViewArea.h"

namespace display {
class SpriteXAbstract;
}

namespace profile {

using namespace app;

class MavBoxmsg;

// An opened message: buttons for what can be done with it, its subject, sender and date, and below them its text.
class ViewBoxmsgOpen : public ViewArea {
 public:
  // Makes the picture that is shown in place of a system message's sender.
  static Ref<DisplayObject> mkSystemSender(SpriteXAbstract* sprite);

  ViewBoxmsgOpen(Autocleaner* owner, MavBoxmsg* mav, double width, double height);

 private:
  // Add a part of the view, and return the y of its lower edge.
  double addButtons();
  double addHeading(double y);
  void onDelete();

  const Ref<MavBoxmsg> m_mav;
};

}  // namespace profile
