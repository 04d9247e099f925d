/*
 * Draws a charm with its picture, stars, name, gauge and count, in the places that a Layout gives.
 * What depends on the charm's kind or stars is rebuilt by onKind in a sprite of its own. What
 * changes during play, such as fullness and count, is updated by onState in parts that the
 * constructor makes once. onState uses the picture from onKind, so onKind has to run first.
 */
#include "app/charms/views/ViewCharm.h"

#include <algorithm>

#include "app/charms/views/SpriteDefCharm.h"
#include "display/layout/HelperDob.h"
#include "display/slicing_tiling/Slice.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "server/charm_interface/Charm.h"

namespace app {

void ViewCharm::addStars(SpriteXAbstract* sprite, const Kstarrate* kstarrate, const Rect& rect) {
  HelperDob::addFitted(sprite, sprite->mkImage(text("shell_new/charm_manager/icons/clover", kstarrate->count())).get(),
                       rect);
}

ViewCharm::ViewCharm(Autocleaner* owner, Charm* charm, const Layout& layout)
    : SpriteView(owner), m_charm(charm), m_layout(layout) {
  setTouchable(false);
  const Rect& rcGauge = layout.rcGauge;
  m_gauge->setPosition(rcGauge.x, rcGauge.y);
  m_gauge->addChild(mkSlice("shell_new/frames/level_bg", Slice3(18, 18), rcGauge.width, rcGauge.height));
  // The fill is as large as the whole gauge; onState shows only part of it by clipping.
  m_fill->addChild(mkSlice("shell_new/charm_manager/frames/fill", Slice3(18, 18), rcGauge.width, rcGauge.height));
  m_gauge->addChild(m_fill);
  Ref<StyleText> stylePercent = KstyleText::SmallButton->clone().size(rcGauge.height * 0.72).centerXY().finish();
  m_gauge->addChild(m_labelPercent = mkLabelString("", stylePercent, rcGauge.width, rcGauge.height));
  addChild(m_gauge);
  // Added before the label, so that the count is drawn on top of its plate.
  addChild(m_plateCount = mkSlice("shell_new/charm_manager/frames/count", Slice9(20, 20, 20, 20), 60, 50));
  addChild(m_labelCount = mkLabelString(
               "", KstyleText::SmallButton->clone().size(std::max(40., layout.rcPicture.height / 5)).finish()));

  subscribe(charm, charm->prop_def, {this, &ViewCharm::onKind});
  // Only this second subscription asks for a call at once, so the picture is built just once at
  // the start. It must stand before the one for onState, which needs m_picture.
  subscribe(charm, charm->prop_kstarrate, {this, &ViewCharm::onKind}, true);
  subscribeGlobal(charm, {this, &ViewCharm::onState}, true);
}

void ViewCharm::onKind() {
  if (m_kind) m_kind->removeFromParent(true);
  auto kind = make<SpriteRow>(this);
  // At index 0 the rebuilt part stays beneath the gauge and the count, which were added before it.
  addChildAt(m_kind = kind, 0);
  const DefCharm* def = m_charm->def();
  // A copy, because food makes it smaller: from 200 by 200 a fifth of the height, 40, is cut off
  // at the top and on the right, which leaves 160 by 160.
  Rect rcPicture = m_layout.rcPicture;
  // Food comes in stacks. Its picture leaves the upper right corner free for their count.
  if (double du = rcPicture.height / 5; def->fFood())
    rcPicture = {rcPicture.x, rcPicture.y + du, rcPicture.width - du, rcPicture.height - du};
  HelperDob::addFitted(kind, m_picture = make<SpriteDefCharm>(kind, def->url, rcPicture.width, rcPicture.height),
                       rcPicture);
  addStars(kind, m_charm->kstarrate(), m_layout.rcStars);
  // A layout without room for a name shows no mark either, as the mark stands right below the
  // name.
  if (m_layout.rcName.width <= 0) return;
  HelperDob::addFitted(kind, kind->mkLabel(def->name, KstyleText::SmallButton).get(), m_layout.rcName);
  // Only one mark fits, and the first match wins: a charm that is both rare and limited is marked
  // as rare.
  const char* stkeyMark = def->fRare()      ? "qy.charm.mark.rare"
                          : def->fElite()   ? "qy.charm.mark.elite"
                          : def->fLimited() ? "qy.charm.mark.limited"
                          : def->fMonthly() ? "qy.charm.mark.monthly"
                                            : nullptr;
  if (!stkeyMark) return;
  Ref<Label> mark = kind->mkLabel(LS(stkeyMark), KstyleText::SmallButton->clone().size(32).color(0xF5D48A).finish());
  mark->setPosition(m_layout.rcName.x, m_layout.rcName.bottom());
  kind->addChild(mark);
}

void ViewCharm::onState() {
  const Rect &rcGauge = m_layout.rcGauge, &rcPicture = m_layout.rcPicture;
  // Clipping leaves the rounded left end of the fill undistorted, which scaling wouldn't. At 98 %
  // a gauge 200 wide shows 196. The clamp keeps the clip within the gauge; the label shows the
  // number as it is.
  m_fill->setClipRect(Rect{0, 0, rcGauge.width * std::clamp(m_charm->percentFull(), 0, 100) / 100, rcGauge.height});
  m_labelPercent->setSt(LS("qy.number.percent", m_charm->percentFull()).toString());
  m_labelCount->setSt(m_charm->stackcharm() > 1 ? text("×", m_charm->stackcharm()) : "");
  // The text must be set before this, since its width decides the position: the count ends 12 to
  // the right of the picture, however many digits it has.
  m_labelCount->setPosition(rcPicture.right() + 12 - m_labelCount->width(), rcPicture.y - 8);
  m_plateCount->setVisible(m_charm->stackcharm() > 1);
  // The plate starts 10 to the left of the label and is 20 wider, so the margin is the same on
  // both sides.
  m_plateCount->setPosition(m_labelCount->x() - 10, m_labelCount->y());
  m_plateCount->setWidth(m_labelCount->width() + 20);
  m_plateCount->setHeight(m_labelCount->height());
  m_picture->setAlpha(m_charm->fCrackBonusPaid() ? 0.4 : 1);
}

}  // namespace app
