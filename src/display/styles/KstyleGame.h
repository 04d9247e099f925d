#pragma once

#include "display/buttons/StyleButton.h"
#include "display/styles/StyleRow.h"

namespace display {

class StyleDropdown;
class StyleListbox;
class StyleScrollbar;
class StyleTextinput;

// A button of the textures whose names go on with "up", "over" and "down": buildTextured("shared/ui/buttons/buy/").
BuilderStyleButtonTx buildTextured(const std::string& txnameStart);

// The ordinary looks, for every screen that has none of its own. They need the manifest "shared", and suit the dark
// ground of dialogs. Check boxes and radio buttons are `KstyleCheckbox::Standard` and `KstyleRadio::Standard`; texts
// are `KstyleText::BodyLarge`, `BodyMedium` and `BodySmall`.
//
//   mkButtonText(KstyleGame::Primary, LS("qy.button.ok"), -1, -1, {this, &ViewShop::onOk})
struct KstyleGame {
  // What leads a section; what matters less.
  static const StyleRow<StyleText> Subheader, Note;

  // As at the bottom of dialogs: about 160 high, at least 400 wide.
  static const StyleRow<StyleButton> Primary, Secondary, Buy, Clear;
  // For rows and bars: about 100 high, at least 220 wide.
  static const StyleRow<StyleButton> SmallPrimary, SmallSecondary, SmallBuy, SmallClear;
  // Round, without content: mkButton(KstyleGame::Close).
  static const StyleRow<StyleButton> Close, Help, Back, ArrowLeft, ArrowRight;
  // `setSelected` shows which tab is open. A tile is the frame of an entry of a list or grid, in any size.
  static const StyleRow<StyleButton> Tab, Tile, Link;

  static const StyleRow<StyleTextinput> Textinput, TextinputMultiline, TextinputReadonly;
  static const StyleRow<StyleDropdown> Dropdown, DropdownUp;
  static const StyleRow<StyleScrollbar> Scrollbar;
  // Vertical, without a ground of its own, 16 between its rows. Make those `dxScrollbar` narrower than the list.
  static const StyleRow<StyleListbox> Listbox;
  static constexpr double dxScrollbar = 64;

  // Like a sprite's own `mk…`, under its owner: KstyleGame::mkPanel(this, 800, 600).
  // A frame like a dialog's; a sunken ground for a part of one; a raised one for a row or card.
  static Ref<DisplayObject> mkPanel(SpriteXAbstract* sprite, double width, double height);
  static Ref<DisplayObject> mkSection(SpriteXAbstract* sprite, double width, double height);
  static Ref<DisplayObject> mkCard(SpriteXAbstract* sprite, double width, double height);
  // These two stand in the middle of an area of that size, and take no touches: a turning coin, perhaps above a text,
  // for what takes time; and the line that says why a list is empty.
  static Ref<DisplayObject> mkSpinner(SpriteXAbstract* sprite, double width, double height, const FString& st = {});
  static Ref<Label> mkLabelEmpty(SpriteXAbstract* sprite, const FString& st, double width, double height);
};

}  // namespace display
