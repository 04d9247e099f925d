/*
 * Defines a table of text styles for dialogs, nearly all of them changed copies of a base style in
 * KstyleText. A row starts out with just a function; the first read of the row runs it, which in
 * turn makes the base style if that hasn't been used yet. What is written in a row is therefore
 * the difference from its base, and a change to a base reaches the rows made from it.
 */
#include "display/styles/KstyleTextDialog.h"

#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/number_formatting/Numformat.h"

namespace display {

// The last part is pasted behind `clone().`, so it has to be a chain of builder calls without a
// leading dot. `STYLE(SMALL_ALLER_WHITE, SmallButton, size(40).color(COLOR_WHITE))` becomes a row
// whose function returns `KstyleText::SmallButton->clone().size(40).color(COLOR_WHITE).finish()`.
// The lambda must capture nothing, since StyleRow keeps a plain function pointer, and `constinit`
// makes the compiler refuse a row that would need code to run at start-up.
#define STYLE(name, from, ...)                                    \
  constinit const KstyleTextDialog::Row KstyleTextDialog::name {  \
    [] { return KstyleText::from->clone().__VA_ARGS__.finish(); } \
  }

STYLE(DIALOG_HEADER_WHITE_CENTERED, DialogHeader, color(COLOR_WHITE).centerX());
STYLE(DIALOG_HEADER_RED, DialogHeader, color(COLOR_RED));
STYLE(DIALOG_SUBHEADER_WHITE_CENTERED, DialogSubheader, color(COLOR_WHITE).centerX());
STYLE(DIALOG_SUBHEADER_CHARCOAL_GRAY_MONEY, DialogSubheader,
      color(COLOR_CHARCOAL_GRAY).centerXY().numformat(Knumformat::Integer));
// The size replaces that of the base; whatever a row doesn't mention, such as the typeface here,
// stays as SmallButton has it.
STYLE(LARGE_ALLER_BOLD_ORANGE, SmallButton, size(90).color(COLOR_ORANGE));
STYLE(MEDIUM_ALLER_BOLD_WHITE_ABBREVIATE, SmallButton, size(70).color(COLOR_WHITE).numformat(Knumformat::Abbreviate));
STYLE(EXTRA_BIG_MONEY_INTEGER_YELLOW, BigMoney, size(200).color(COLOR_YELLOW).centerY().numformat(Knumformat::Integer));
STYLE(STANDARD_BUTTON_BLACK, StandardButton, color(COLOR_BLACK));
STYLE(STANDARD_BUTTON_WHITE, StandardButton, color(COLOR_WHITE));
// This is the standard style itself, not a copy: a label that changes between the two isn't drawn anew.
constinit const KstyleTextDialog::Row KstyleTextDialog::INTERACTIVE_TEXT{
    [] { return KstyleText::InteractiveText.ref(); }};
// A copy is an object of its own, and StyleRow compares by address, so a label with this style
// doesn't count as having INTERACTIVE_TEXT, even if both should look the same.
STYLE(INTERACTIVE_TEXT_WHITE, InteractiveText, color(COLOR_WHITE));
STYLE(INTERACTIVE_TEXT_YELLOW, InteractiveText, color(COLOR_YELLOW));
STYLE(INTERACTIVE_TEXT_GOLD, InteractiveText, color(COLOR_GOLD));
STYLE(INTERACTIVE_TEXT_LTGREEN, InteractiveText, color(COLOR_LTGREEN));
STYLE(INTERACTIVE_TEXT_BLACK_ALPHA, InteractiveText, color(COLOR_BLACK).alpha(TRANSPARENCY_TEXT));
STYLE(SMALL_BUTTON_WHITE, SmallButton, color(COLOR_WHITE));
STYLE(SMALL_BUTTON_WHITE_MONEY, SmallButton, color(COLOR_WHITE).centerY().numformat(Knumformat::Integer));
STYLE(SMALL_BUTTON_WHITE_ALPHA, SmallButton, color(COLOR_WHITE).alpha(TRANSPARENCY_TEXT));
STYLE(SMALL_BUTTON_ORANGE, SmallButton, color(COLOR_ORANGE));
STYLE(SMALL_ALLER_WHITE, SmallButton, size(40).color(COLOR_WHITE));
STYLE(BODY_LARGE_BLACK, BodyLarge, color(COLOR_BLACK));
STYLE(BODY_LARGE_WHITE, BodyLarge, color(COLOR_WHITE));
STYLE(BODY_LARGE_WHITE_ALPHA, BodyLarge, color(COLOR_WHITE).alpha(TRANSPARENCY_TEXT));
STYLE(BODY_LARGE_WHITE_ALPHA_CENTERED, BodyLarge, color(COLOR_WHITE).alpha(TRANSPARENCY_TEXT).centerX());
STYLE(BODY_LARGE_WHITE_MONEY_ABBREVIATE, BodyLarge, color(COLOR_WHITE).centerY().numformat(Knumformat::Abbreviate));
// This row and the next differ in size as well as in colour, 220 against 90, so one can't stand in
// for the other without a new layout.
STYLE(DAILYCOINS_LARGE_BLUE, InteractiveText, size(220).color(COLOR_DKBLUE));
STYLE(DAILYCOINS_LARGE_WHITE, InteractiveText, size(90).color(COLOR_WHITE));
STYLE(LARGE_LOCALIZED_WHITE_CENTERED, DialogHeader, size(320).color(COLOR_WHITE).centerX());
STYLE(BODY_MEDIUM_BLACK, BodyMedium, color(COLOR_BLACK));
STYLE(BODY_MEDIUM_BLACK_MONEY_ABBREVIATE, BodyMedium, color(COLOR_BLACK).centerY().numformat(Knumformat::Abbreviate));
STYLE(BODY_MEDIUM_BLACK_MONEY, BodyMedium, color(COLOR_BLACK).centerY().numformat(Knumformat::Integer));
STYLE(BODY_MEDIUM_WHITE_MONEY_ABBREVIATE, BodyMedium, color(COLOR_WHITE).centerY().numformat(Knumformat::Abbreviate));
STYLE(BODY_MEDIUM_YELLOW_MONEY_ABBREVIATE, BodyMedium, color(COLOR_YELLOW).centerY().numformat(Knumformat::Abbreviate));
STYLE(BODY_MEDIUM_WHITE_CENTERED, BodyMedium, color(COLOR_WHITE).centerX());
STYLE(BODY_MEDIUM_WHITE_CENTERED_ALPHA, BodyMedium, color(COLOR_WHITE).alpha(TRANSPARENCY_TEXT).centerX());
STYLE(BODY_MEDIUM_WHITE_ALPHA, BodyMedium, color(COLOR_WHITE).alpha(TRANSPARENCY_TEXT));
STYLE(BODY_MEDIUM_WHITE, BodyMedium, color(COLOR_WHITE));
STYLE(BODY_MEDIUM_YELLOW, BodyMedium, color(COLOR_YELLOW));
STYLE(BODY_MEDIUM_LTGREEN, BodyMedium, color(COLOR_LTGREEN));
STYLE(BODY_SMALL_BLACK, BodySmall, color(COLOR_BLACK));
STYLE(BODY_SMALL_WHITE, BodySmall, color(COLOR_WHITE));
STYLE(BODY_SMALL_LTBLUE, BodySmall, color(COLOR_LTBLUE));
STYLE(BODY_SMALL_CHARCOAL_GRAY, BodySmall, color(COLOR_CHARCOAL_GRAY));
STYLE(BODY_VERY_SMALL_WHITE_CENTERED, BodySmall, size(30).color(COLOR_WHITE).centerXY());
STYLE(BODY_VERY_SMALL_YELLOW_CENTERED, BodySmall, size(30).color(COLOR_YELLOW).centerXY());
STYLE(BIG_MONEY_INTEGER_WHITE, BigMoney, color(COLOR_WHITE).centerY().numformat(Knumformat::Integer));
// The number format is Abbreviate here, unlike the Integer of the rows above and below.
STYLE(BIG_MONEY_INTEGER_WHITE_ABBREVIATE, BigMoney, color(COLOR_WHITE).centerY().numformat(Knumformat::Abbreviate));
STYLE(BIG_MONEY_INTEGER_GOLD, BigMoney, color(COLOR_GOLD).centerY().numformat(Knumformat::Integer));

#undef STYLE

}  // namespace display
