#pragma once

#include "display/buttons/StyleButton.h"
#include "display/styles/StyleRow.h"

namespace app {
class StyleMenu;
}

namespace shell {

// Styles that several parts of the shell's frame share.
struct KstyleShell {
  static constexpr uint32_t kGold = 0xF5D48A;
  static constexpr double heightDivider = 6;

  // Buttons: a tile of the frame, a display that can be pressed, one that calls for a click, and one by which something
  // is collected.
  static const StyleRow<StyleButton> Tile, Display, Call, Collect;
  static const StyleRow<StyleText> Title, Name, Amount, AmountShort;
  // A menu without a background.
  static const StyleRow<StyleMenu> Menu;
};

}  // namespace shell
