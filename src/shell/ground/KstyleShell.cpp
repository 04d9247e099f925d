/*
 * Defines the shell's shared styles as rows, each with a function that builds its style. The
 * textured buttons start from one helper, whose settings a row can override before it is finished.
 */
#include "shell/ground/KstyleShell.h"

#include "app/menus/StyleMenu.h"
#include "display/layout/Thumb.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/number_formatting/Numformat.h"

namespace shell {

namespace kstyleShell_cpp {

BuilderStyleButtonTx button(const std::string& folder) {
  return buildTextured(folder + "/")
      .slice(Slice9(40, 40, 40, 40))
      .styleText(KstyleText::SmallButton->clone().centerXY().finish())
      .centerXY();
}

}  // namespace kstyleShell_cpp

// The expression must be a builder without its finish(), which the macro appends. The style is
// built inside the lambda, not during static initialisation, so constinit can hold and a row may
// refer to other rows.
#define ROW(Style, name, ...)                           \
  constinit const StyleRow<Style> KstyleShell::name {   \
    []() -> Ref<Style> { return __VA_ARGS__.finish(); } \
  }

ROW(StyleButton, Tile, kstyleShell_cpp::button("shell_new/buttons/coingems"));
ROW(StyleButton, Display, kstyleShell_cpp::button("shell_new/buttons/display"));
ROW(StyleButton, Call, kstyleShell_cpp::button("shell_new/buttons/save_character"));
ROW(StyleButton, Collect, kstyleShell_cpp::button("shared/ui/buttons/buy"));

ROW(StyleText, Title, KstyleText::H2->clone().color(kGold));
ROW(StyleText, Name, KstyleText::B1->clone());
ROW(StyleText, Amount, KstyleText::B1->clone().numformat(Knumformat::Integer));
// Derived from Amount, so a change there carries over, except for the number format.
ROW(StyleText, AmountShort, Amount->clone().numformat(Knumformat::Abbreviate));

// The later calls replace the helper's slices of 40 and its centred text style.
ROW(StyleMenu, Menu,
    StyleMenu::build()
        .xLabel(170)
        .txnameDivider("features/main_menu/frames/divider")
        .styleButton(kstyleShell_cpp::button("features/main_menu/buttons/listitem")
                         .slice(Slice9(20, 20, 20, 20))
                         .styleText(KstyleText::B1)
                         .heightDefault(forThumb(124))
                         .finish()));

#undef ROW

}  // namespace shell
