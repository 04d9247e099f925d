/*
 * Defines each standard text style as a row holding a function that builds it. `FACE` builds a
 * base style from a typeface and a size; `ROLE` clones a base style and applies further settings,
 * so a change to a base row carries over to the roles made from it.
 */
#include "display/text_rendering/KstyleText.h"

namespace display {

// `constinit` lets the compiler reject a row that would need code to run at startup. That is why a
// row holds a function and not a finished style.
#define FACE(name, face, points)                                                       \
  constinit const KstyleText::Row KstyleText::name {                                   \
    [] { return StyleText::build().ktypeface(Ktypeface::face).size(points).finish(); } \
  }
// The last argument may be a chain of calls: `TextEntryUp` becomes
// `T1->clone().color(0x231F20).alpha(0.6).finish()`, still at size 60.
#define ROLE(name, from, ...)                         \
  constinit const KstyleText::Row KstyleText::name {  \
    [] { return from->clone().__VA_ARGS__.finish(); } \
  }

FACE(H1, CurseCasual, 120);
FACE(H2, CurseCasual, 80);
FACE(B1, AllerBold, 60);
FACE(B2, AllerBold, 60);
FACE(B3, AllerBold, 50);
FACE(T1, AllerRegular, 60);
FACE(T2, AllerRegular, 50);
FACE(T3, AllerRegular, 40);
FACE(N1, AllerBold, 120);
FACE(S1, Verveine, 80);
FACE(S2, Verveine, 60);

ROLE(DialogHeader, H1, color(0xFFFFFF));
ROLE(DialogSubheader, H2, color(0x1E1E99));
ROLE(StandardButton, B1, color(0xFFFFFF));
ROLE(InteractiveText, B2, color(0xFFFFFF));
ROLE(SmallButton, B3, color(0xFFFFFF));
ROLE(BodyLarge, T1, color(0xFFFFFF));
ROLE(BodyMedium, T2, color(0xFFFFFF));
ROLE(BodySmall, T3, color(0xFFFFFF));
ROLE(TextLinkLarge, T1, color(0x9529CC));
ROLE(MenuListItem, B2, color(0x1E1E99));
ROLE(ListItem, B2, color(0x000000));
ROLE(TextEntryUp, T1, color(0x231F20).alpha(0.6));
ROLE(TextEntryOver, T1, color(0x9529CC));
ROLE(TextEntryInput, T1, color(0x2B2828));
ROLE(TabLabelUp, B2, color(0xFFFFFF));
ROLE(TabLabelOver, B2, color(0x9529CC));
ROLE(TabLabelSelected, B2, color(0xFFFFFF));
ROLE(ComboboxLabelUp, T2, color(0x231F20));
ROLE(ComboboxLabelOver, T2, color(0x231F20));
ROLE(ComboboxListItem, T2, color(0xFFFFFF));
ROLE(CalloutLarge, S1, color(0x000000));
ROLE(CalloutMedium, S2, color(0x000000));
ROLE(BigMoney, N1, color(0xC75228));

#undef FACE
#undef ROLE

}  // namespace display
