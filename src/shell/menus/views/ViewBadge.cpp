/*
 * Draws a round badge whose visibility and text both come from onCount(), which runs once at the
 * start and then on each change of the property.
 */
#include "shell/menus/views/ViewBadge.h"

#include "display/layout/Layr.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"

namespace shell {

ViewBadge::ViewBadge(Autocleaner* owner, Broadcast* broadcast, Prop prop, int32_t count, Point center)
    : SpriteView(owner),
      m_label(mkLabelString("", KstyleText::SmallButton->clone().size(38).centerXY().finish(), 100, 76)) {
  setTouchable(false);
  setPosition(center.x, center.y);
  Layr::centerXY(0, mkImage("shell_new/frames/notification_circle", 76, 76).get(), this);
  Layr::centerXY(0, m_label, this);
  subscribeDetailed(broadcast, prop, {this, &ViewBadge::onCount});
  // Called directly so that the badge is right before the first change.
  onCount(broadcast, 0, count);
}

void ViewBadge::onCount(Broadcast*, int32_t, int32_t count) {
  setVisible(count > 0);
  // Two characters at most: 9 shows as "9", 10 as "9+".
  m_label->setSt(count > 9 ? "9+" : text(count));
}

}  // namespace shell
