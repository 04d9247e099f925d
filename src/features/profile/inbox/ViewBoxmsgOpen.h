#pragma once

#include "app/model_view/ViewArea.h"

namespace display {
class SpriteXAbstract;
}

namespace profile {

using namespace app;

class MavBoxmsg;

// An opened message: what can be done with it, its subject, sender and date, and below them its body.
class ViewBoxmsgOpen : public ViewArea {
 public:
  // What stands for the sender of a system message.
  static Ref<DisplayObject> mkSystemSender(SpriteXAbstract* sprite);

  ViewBoxmsgOpen(Autocleaner* owner, MavBoxmsg* mav, double width, double height);

 private:
  // Both tell where they end.
  double addButtons();
  double addHeading(double y);
  void onDelete();

  const Ref<MavBoxmsg> m_mav;
};

}  // namespace profile
