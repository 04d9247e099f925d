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

// Small building blocks for the pages. Functions that take a sprite make their objects with that sprite's owner.

// The width of the margin beside and below a page, into which it may draw.
constexpr double kMarginPage = 40;

// Adds a line of text in a box. A text that is too long is shrunk, and if necessary cut. It takes no touches.
Ref<Label> addLine(SpriteXAbstract* sprite, const FString& st, const Ref<StyleText>& style, const Rect& rc,
                   Krefpt krefptX = Krefpt::Left);
// Adds a text in the middle of a box, in the style of buttons: "Loading...", or why a list is empty.
Ref<Label> addCentered(SpriteXAbstract* sprite, const FString& st, const Rect& rc);
// Adds the reason why a whole page is empty, above a large, faint picture of what belongs there.
Ref<DisplayObject> addEmptyPage(SpriteXAbstract* sprite, const FString& st, std::string_view txname, double width);
// Adds a texture as a shade over other objects. Its left and right edges are cut off, and it is stretched to the width.
// It takes no touches.
Ref<ImageX> addShade(SpriteXAbstract* sprite, const std::string& txname, double x, double width);
// Plays the animation of an object that has just appeared. It must be in its place.
void popIn(SpriteXAbstract* sprite, DisplayObject* dob);

struct LayoutList {
  double width = 0, height = 0;
  int32_t ccolumn = 1;
  double dxColumn = 0;  // the distance between two columns
  double duLeadingEdge = 0;
  int32_t cimageToStore = 30;
  bool fScrollbar = true;
};
// Makes a vertical list or grid without a background.
Ref<ListboxLazy> mkList(Autocleaner* owner, const LayoutList& layout);

// Fills a list with a `View(owner, mav, width, height)` for each Mav of the vector, and keeps it in step.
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
  // Makes the dark background of a panel.
  static Ref<DisplayObject> buildPanel(SpriteXAbstract* owner, double width, double height);
  // Adds a shade to the rounded bottom of the dialog, below a page of that size.
  static Ref<DisplayObject> addBottomShade(SpriteXAbstract* owner, double widthPage, double heightPage);
};

}  // namespace profile
