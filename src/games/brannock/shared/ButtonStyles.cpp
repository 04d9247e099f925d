/*
 * Defines the button styles of the game as constant rows, each holding a function that builds its
 * style. A few helpers do the building: `pictured` for a lone picture, `framed` for text on a
 * stretched picture, and `bare` for text alone. `tab` and `chip` add a second complete style for
 * the selected state.
 */
#include "display/dialogs/StyleDialog.h"
#include "display/layout/Layr.h"
#include "display/slicing_tiling/Slice.h"
#include "games/brannock/shared/AssetManagers.h"
#include "games/brannock/shared/SoundManagers.h"
#include "games/brannock/shared/TextStyles.h"

namespace brannock {
namespace buttonStyles_cpp {

// Needs a living `BrannockAssetManager`, so styles with this sound can be built only while a place
// has one.
const Ref<Ksound>& click() {
  return BrannockAssetManager::instance()->sharedSounds->menuButton;
}

// A button with a single picture, which is dimmed unless the pointer is on it.
BuilderStyleButtonTx pictured(std::string_view name) {
  // One picture serves all states and only its tint changes. 0xE6 is 230 of 255, about 90 %
  // brightness at rest, and 0xB8 is 184, about 72 % while pressed.
  return StyleButtonTx::build()
      .txnameUp(tx("buttons/", name))
      .colorUp(0xE6E6E6)
      .colorOver(0xFFFFFF)
      .colorDown(0xB8B8B8)
      .alphaDisabled(0.35)
      .centerXY()
      .ksoundClick(click());
}

// Nine slices let one picture fit buttons of different sizes without distorting its corners.
BuilderStyleButtonTx framed(std::string_view name, const Ref<StyleText>& styleText) {
  return pictured(name).slice(Slice9(30, 30, 30, 30)).styleText(styleText);
}

// The background is invisible in each state, which leaves the text. `MOBILE_MENU` sets the zoom
// and the horizontal alignment again after this.
BuilderStyleButtonColors bare() {
  return StyleButtonColors::build()
      .alphaUp(0)
      .alphaOver(0)
      .alphaDown(0)
      .alphaDisabled(0)
      .pctMouseZoom(0.04)
      .centerXY()
      .ksoundClick(nullptr);
}

Ref<StyleButton> tab(const Ref<StyleText>& up, const Ref<StyleText>& selected) {
  // Centers a clone, because the text style passed in is shared with other users.
  auto centered = [](const Ref<StyleText>& style) { return bare().styleText(style->clone().centerX().finish()); };
  return centered(up).styleSelected(centered(selected).finish()).finish();
}

Ref<StyleButton> chip() {
  Ref<StyleText> styleText = sized(TextStyles::DECK_BUILDER_FILTER, 42);
  // Selecting a chip swaps the dark frame for the confirm picture and turns the text black, color
  // 0.
  return framed("dark", styleText).styleSelected(framed("medium_confirm_up", colored(styleText, 0)).finish()).finish();
}

// Starts from the dialogs' standard buy button, so whatever isn't set here follows that style.
// Unlike `pictured`, it has a picture of its own for up, over and down.
Ref<StyleButton> confirm() {
  return StyleButtonTx::clone(KstyleDialog::Standard->styleButtonBuy())
      .styleText(TextStyles::BUTTON_TEXT->clone().size(50).centerXY().color(0x000000).finish())
      .txnameUp(tx("buttons/large_confirm_up"))
      .txnameOver(tx("buttons/large_confirm_over"))
      .txnameDown(tx("buttons/large_confirm_down"))
      .ksoundClick(click())
      .finish();
}

}  // namespace buttonStyles_cpp

constinit const StyleRow<StyleButton> TextStyles::styleButtonConfirm{&buttonStyles_cpp::confirm};

// The style expression is pasted into a lambda without captures, so the row itself is a
// compile-time constant and nothing is built at program start. The expression runs when the lambda
// is called. A comma outside parentheses would split it into two macro arguments.
#define ROW(name, style)                                                                    \
  constinit const StyleRow<StyleButton> KstyleButtonStyles::name{[]() -> Ref<StyleButton> { \
    using namespace buttonStyles_cpp;                                                       \
    return style;                                                                           \
  }};

ROW(GREEN_BUTTON_BOLD, framed("medium_confirm_up", sized(TextStyles::SMALL_FLAT_TEXT, 54)).finish())
ROW(SILVER_BUTTON, framed("silver", sized(TextStyles::LOBBY_BUTTON_TEXT, 50)).finish())
ROW(CHIP, chip())
ROW(TAB_BUTTON_INVISIBLE, tab(TextStyles::TAB_TEXT_WHITE, TextStyles::TAB_TEXT_YELLOW))
ROW(SUBTAB_BUTTON_INVISIBLE, tab(TextStyles::SUBTAB_TEXT_WHITE, TextStyles::SUBTAB_TEXT_YELLOW))
ROW(MOBILE_MENU,
    bare().pctMouseZoom(0).kalignX(Kalign::Left).styleText(sized(TextStyles::MOBILE_MENU_TEXT_WHITE, 100)).finish())
ROW(MENU, pictured("menu").finish())
ROW(MOBILE_MENU_CLOSE, pictured("close").finish())
ROW(DECK_NAME_INPUT, framed("dark", TextStyles::WORKOUT_TOTAL).finish())
ROW(ARROW_OPEN, pictured("next").finish())
ROW(ARROW_CLOSE, pictured("previous").finish())
ROW(HELP, pictured("help").finish())
ROW(MATCH_UPS, pictured("match_ups").finish())

#undef ROW

}  // namespace brannock
