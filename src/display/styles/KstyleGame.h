#pragma once

#include "display/buttons/StyleButton.h"
#include "display/styles/StyleRow.h"

namespace display {

class StyleDropdown;
class StyleListbox;
class StyleScrollbar;
class StyleTextinput;

// A button style with three textures, whose names are `txnameStart` and "up", "over" and "down":
// buildTextured("shared/ui/buttons/buy/").
BuilderStyleButtonTx buildTextured(const std::string& txnameStart);

// The ordinary looks, for every screen that has none of its own. They need the manifest "shared", and suit the dark
// ground of dialogs. Check boxes and radio buttons are `KstyleCheckbox::Standard` and `KstyleRadio::Standard`; texts
// are `KstyleText::BodyLarge`, `BodyMedium` and `BodySmall`.
//
//   mkButtonText(KstyleGame::Primary, LS("qy.button.ok"), -1, -1, {this, &ViewShop::onOk})
struct KstyleGame {
  // Subheader is the heading of a section, Note a text that matters less.
  static const StyleRow<StyleText> Subheader, Note;

  // Buttons for the bottom of dialogs: about 160 high, at least 400 wide.
  static const StyleRow<StyleButton> Primary, Secondary, Buy, Clear;
  // Buttons for rows and bars: about 100 high, at least 220 wide.
  static const StyleRow<StyleButton> SmallPrimary, SmallSecondary, SmallBuy, SmallClear;
  // Round buttons without a content: mkButton(KstyleGame::Close).
  static const StyleRow<StyleButton> Close, Help, Back, ArrowLeft, ArrowRight;
  // A `Tab` that is selected belongs to the open page. A `Tile` is the frame of an entry of a list or grid, in any
  // size.
  static const StyleRow<StyleButton> Tab, Tile, Link;

  static const StyleRow<StyleTextinput> Textinput, TextinputMultiline, TextinputReadonly;
  static const StyleRow<StyleDropdown> Dropdown, DropdownUp;
  static const StyleRow<StyleScrollbar> Scrollbar;
  // A vertical list without a background, with 16 between its rows. Make these `dxScrollbar` narrower than the list.
  static const StyleRow<StyleListbox> Listbox;
  static constexpr double dxScrollbar = 64;

  // These work like a sprite's own `mk…`: KstyleGame::mkPanel(this, 800, 600). A panel has a frame like a dialog's, a
  // section is a sunken area in a panel, a card a raised one for a row.
  static Ref<DisplayObject> mkPanel(SpriteXAbstract* sprite, double width, double height);
  static Ref<DisplayObject> mkSection(SpriteXAbstract* sprite, double width, double height);
  static Ref<DisplayObject> mkCard(SpriteXAbstract* sprite, double width, double height);
  // These two stand in the middle of an area of that size, and take no touches. The spinner is a turning coin, perhaps
  // above a text; the label says why a list is empty.
  static Ref<DisplayObject> mkSpinner(SpriteXAbstract* sprite, double width, double height, const FString& st = {});
  static Ref<Label> mkLabelEmpty(SpriteXAbstract* sprite, const FString& st, double width, double height);
};

}  // namespace display
