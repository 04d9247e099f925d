/*
 * Makes the texts, pictures, shades, lists and panels that the pages share. The functions keep no
 * state of their own. Those whose names begin with "add" also put the object into the sprite they
 * are given, while mkList(), buildDivider() and buildPanel() leave placing it to the caller.
 * Objects that only decorate or inform are mostly made untouchable, so that they don't take
 * touches meant for what lies beneath.
 */
#include "features/profile/shared/Widgets.h"

#include <algorithm>

#include "core/helpers/HelperString.h"
#include "display/buttons/Button.h"
#include "display/buttons/ButtonText.h"
#include "display/layout/HelperDob.h"
#include "display/layout/Put.h"
#include "display/lazy_list/StyleListbox.h"
#include "display/scrollbars/Scrollbar.h"
#include "display/slicing_tiling/Slice.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/KstyleText.h"
#include "services/tweening/Easing.h"
#include "services/tweening/Tweener.h"

namespace profile {

Ref<Label> addLine(SpriteXAbstract* sprite, const FString& st, const Ref<StyleText>& style, const Rect& rc,
                   Krefpt krefptX) {
  // Texts are cut at a length at which they would be shrunk by a fifth. A letter is about half as wide as it is high.
  auto ccharMax = std::max(4, int32_t(rc.width / (0.4 * style->size())));
  std::string stLine = HelperString::addEllipses(HelperString::removeLinefeeds(st.toString(), 0, " "), ccharMax);
  // The given FString is used as it is if nothing was cut or replaced, and only a changed text is
  // wrapped anew.
  Ref<Label> label = sprite->mkLabel(stLine == st.toString() ? st : FS(stLine), style);
  label->setTouchable(false);
  // Shrinking comes before the alignment, which depends on the final size of the label.
  HelperDob::shrinkToFit(label, rc.width, -1);
  // The point to align to is the left edge, the right edge or the middle of the box, to match the
  // side of the text that is put there.
  double x = krefptX == Krefpt::Left ? rc.x : krefptX == Krefpt::Right ? rc.right() : rc.center().x;
  Layr::alignX(krefptX, x, label, sprite);
  Layr::centerY(rc.center().y, label);
  return label;
}

Ref<Label> addCentered(SpriteXAbstract* sprite, const FString& st, const Rect& rc) {
  // The shared style is cloned, so centring the text here doesn't change it for other users.
  Ref<Label> label = sprite->mkLabel(st, KstyleText::StandardButton->clone().centerXY().finish(), rc.width, rc.height);
  label->setTouchable(false);
  return Put::at(sprite, label, {rc.x, rc.y});
}

Ref<DisplayObject> addEmptyPage(SpriteXAbstract* sprite, const FString& st, std::string_view txname, double width) {
  constexpr double kMarginText = 80;
  auto page = make<Container>();
  Ref<StyleText> style = KstyleText::StandardButton->clone().centerX().finish();
  // The text wraps within both margins: a page 1000 wide leaves it 840.
  Put::at(page, sprite->mkLabel(st, style, width - 2 * kMarginText), {kMarginText, 80});
  Ref<ImageX> picture = sprite->mkImage(text("profile/icons/empty/", txname));
  picture->setAlpha(0.25);
  Put::at(page, picture, {(width - picture->width()) / 2, 420});
  page->setTouchable(false);
  sprite->addChild(page);
  return page;
}

Ref<ImageX> addShade(SpriteXAbstract* sprite, const std::string& txname, double x, double width) {
  Ref<ImageX> image = sprite->mkImageWithInsetTextureEdges(txname, 4, 0, 4, 0, width);
  image->setTouchable(false);
  return Put::at(sprite, image, {x, 0});
}

// The tweens start at the given values and end at the current ones, so position and size must be
// final before the call. The inset keeps the middle still for an object whose origin is its top
// left corner: one at x 100 and 200 wide starts at 130 with a width of 140, and its middle stays
// at 200.
void popIn(SpriteXAbstract* sprite, DisplayObject* dob) {
  constexpr double kScaleStart = 0.7, kInset = (1 - kScaleStart) / 2;
  sprite->mkTweener(dob, 250, &EasingCubic::easeOut)
      ->tweenFrom("x", dob->x() + kInset * dob->width())
      ->tweenFrom("y", dob->y() + kInset * dob->height())
      ->tweenFrom("scaleX", kScaleStart)
      ->tweenFrom("scaleY", kScaleStart)
      ->tweenFrom("alpha", 0)
      ->start();
}

Ref<ListboxLazy> mkList(Autocleaner* owner, const LayoutList& layout) {
  BuilderStyleListbox style = StyleListbox::build();
  style.alphaBackground(0).crocoGrid(layout.ccolumn).duGridSpacing(layout.dxColumn).duLeadingEdge(layout.duLeadingEdge);
  if (layout.fScrollbar) style.styleScrollbar(KstyleGame::Scrollbar);
  return make<ListboxLazy>(owner, style.finish(), layout.width, layout.height, layout.cimageToStore);
}

Ref<ImageX> HelperProfileView::buildDivider(SpriteXAbstract* owner, double width) {
  return owner->mkImageWithInsetTextureEdges("profile/frames/divider", 4, 0, 4, 0, width);
}

Ref<ImageX> HelperProfileView::addDivider(SpriteXAbstract* owner, double x, double y, double width) {
  return Put::at(owner, buildDivider(owner, width), {x, y});
}

Ref<DisplayObject> HelperProfileView::buildPanel(SpriteXAbstract* owner, double width, double height) {
  return owner->mkSlice("profile/frames/content_bg_dark", Slice9(30, 30, 30, 30), width, height);
}

Ref<DisplayObject> HelperProfileView::addBottomShade(SpriteXAbstract* owner, double widthPage, double heightPage) {
  Ref<DisplayObject> shade =
      owner->mkSlice("profile/frames/scroll_gradient_rounded", Slice3(50, 50), widthPage + 2 * kMarginPage);
  shade->setAlpha(0.75);
  shade->setTouchable(false);
  // The lower edge of the shade meets the end of the bottom margin. For a page 600 high and a
  // shade of 100, y is 540 and the shade ends at 640.
  return Put::at(owner, shade, {-kMarginPage, heightPage + kMarginPage - shade->height()});
}

}  // namespace profile
