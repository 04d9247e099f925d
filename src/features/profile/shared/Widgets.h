#pragma once

#include <string>

#include "core/broadcasting/Mvector.h"
#include "core/display_strings/FString.h"
#include "display/SpriteX.h"
#include "display/layout/Layr.h"
#include "display/lazy_list/ListboxLazy.h"
#include "display/lazy_list/SpriteRow.h"
#include "display/text_rendering/Label.h"
#include "display/text_rendering/StyleText.h"
#include "display/texture_assets/ImageX.h"

namespace profile {

using namespace app;

// Small pieces that the pages are put together from. What takes a sprite makes its things under that sprite's owner.

// What the component tabs give each page beyond its size: it may draw so far to its sides and below itself.
constexpr double kMarginPage = 40;

// A text on one line in a box, which takes no touches. One that is too long is made smaller, and then cut.
Ref<Label> addLine(SpriteXAbstract* sprite, const FString& st, const Ref<StyleText>& style, const Rect& rc,
                   Krefpt krefptX = Krefpt::Left);
// A text in the middle of a box, in the style of buttons: "Loading...", or why a list is empty.
Ref<Label> addCentered(SpriteXAbstract* sprite, const FString& st, const Rect& rc);
// A picture without its left and right edge, stretched to a width, that lies over others and takes no touches.
Ref<ImageX> addShade(SpriteXAbstract* sprite, const std::string& txname, double x, double width);
// For what has just come about, once it stands in its place.
void popIn(SpriteXAbstract* sprite, DisplayObject* dob);

struct LayoutList {
  double width = 0, height = 0;
  int32_t ccolumn = 1;
  double dxColumn = 0;  // from one to the next
  double duLeadingEdge = 0;
  int32_t cimageToStore = 30;
  bool fScrollbar = true;
};
// A vertical list or grid without a ground of its own.
Ref<ListboxLazy> mkList(Autocleaner* owner, const LayoutList& layout);

// Has the list show a `View(owner, mav, width, height)` for each Mav of the vector.
template <class View, class M>
void syncRows(ListboxLazy* listbox, MvectorOf_RO<M>* rgmav, double width, double height, double duSpacing) {
  auto fillRow = [](SpriteRow* row, M* mav, double width, double height) {
    row->addChild(make<View>(row, mav, width, height));
  };
  listbox->syncSimple<M>(rgmav, width, height, fillRow, duSpacing);
}

struct HelperProfileView {
  static Ref<ImageX> buildDivider(SpriteXAbstract* owner, double width);
  static Ref<ImageX> addDivider(SpriteXAbstract* owner, double x, double y, double width);
  // The dark ground of a panel.
  static Ref<DisplayObject> buildPanel(SpriteXAbstract* owner, double width, double height);
  // Darkens the rounded bottom of the dialog, below a page of that size.
  static Ref<DisplayObject> addBottomShade(SpriteXAbstract* owner, double widthPage, double heightPage);
};

}  // namespace profile
