/*
 * Lays out player heads for menus and lists. ViewHeadshot centres a head on a frame picture.
 * ViewPlayerRow puts such a view and one or two labels into a container, which becomes the content
 * of a button.
 */
#include "avatar/static_images/ViewHeadshot.h"

#include "avatar/static_images/SpriteHeadshotSimple.h"
#include "display/buttons/Button.h"
#include "display/layout/HelperDob.h"
#include "display/layout/Layr.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"

namespace avatar {

ViewHeadshot::ViewHeadshot(Autocleaner* owner, std::string_view urlPlayer, int32_t versionImage, double size)
    : ViewArea(owner, size, size) {
  addChild(mkImage("features/main_menu/headshot_bg", size, size));
  // At a size of 100 the head is 92 high, which leaves 4 of the frame above and below.
  m_head = mkHeadshot(this, txman(), urlPlayer, versionImage, size * 0.92);
  Layr::centerXY(size / 2, m_head, this);
}

ViewPlayerRow::ViewPlayerRow(Autocleaner* owner, const Who& who, double width, double height,
                             const Callback<void()>& functionClick)
    : ViewArea(owner, width, height), m_functionClick(functionClick) {
  constexpr double kGap = 24;
  auto content = make<Container>();
  content->addChild(make<ViewHeadshot>(this, who.urlPlayer, who.versionImage, height));
  Rglayp rglabel{mkLabelString(who.name, KstyleText::B3)};
  if (who.stDetail) rglabel.push_back(mkLabel(who.stDetail, KstyleGame::Note));
  // A row of 400 by 60 leaves 400 - 60 - 48 = 292 for the labels. They start at 84, so they end at
  // least 24 before the edge.
  for (const Layp& label : rglabel) HelperDob::shrinkToFit(label.dob, width - height - 2 * kGap, -1);
  Layr::listV(Krefpt::Center, height / 2, rglabel, content);
  Layr::alignX(Krefpt::Left, height + kGap, rglabel);
  addChild(mkButton(StyleButtonColors::build().alphaUp(0).alphaOver(0.1).finish(), content, content->width() + kGap,
                    height, {this, [](ViewPlayerRow* view) { view->m_functionClick(); }}));
}

}  // namespace avatar
