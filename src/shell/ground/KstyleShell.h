#pragma once

#include "display/buttons/StyleButton.h"
#include "display/styles/StyleRow.h"

namespace app {
class StyleMenu;
}

namespace shell {

// The looks that the pieces of the shell's frame share.
struct KstyleShell {
  static constexpr uint32_t kGold = 0xF5D48A;
  static constexpr double heightDivider = 6;

  // A tile of the frame, a display that can be pressed, what calls for a click, and what has something to give.
  static const StyleRow<StyleButton> Tile, Display, Call, Collect;
  static const StyleRow<StyleText> Title, Name, Amount, AmountShort;
  // Without a background.
  static const StyleRow<StyleMenu> Menu;
};

}  // namespace shell
