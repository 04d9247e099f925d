/*
 * Draws a number over a round image at a point of the parent. The constructor with a property
 * builds on the plain one, then sends the property's values through show().
 */
#include "app/menus/ViewBadge.h"

#include "display/layout/Layr.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"

namespace app {

ViewBadge::ViewBadge(Autocleaner* owner, Point center)
    : SpriteView(owner),
      m_label(mkLabelString("", KstyleText::SmallButton->clone().size(38).centerXY().finish(), 100, 76)) {
  setTouchable(false);
  setPosition(center.x, center.y);
  Layr::centerXY(0, mkImage("shell_new/frames/notification_circle", 76, 76).get(), this);
  Layr::centerXY(0, m_label, this);
  setVisible(false);
}

ViewBadge::ViewBadge(Autocleaner* owner, Broadcast* broadcast, Prop prop, int32_t count, Point center)
    : ViewBadge(owner, center) {
  subscribeDetailed(broadcast, prop, {this, &ViewBadge::onCount});
  show(count);
}

void ViewBadge::show(int32_t count) {
  setVisible(count > 0);
  // A visible badge has at most two characters: 9 gives "9", 10 gives "9+".
  m_label->setSt(count > 9 ? "9+" : text(count));
}

}  // namespace app
