/*
 * Makes the shared look of the game's views: text, button and list styles, and helpers that build
 * frames, plates, buttons and amounts from them. The styles are kept as functions in style rows,
 * so no style is built during static initialization. The button styles start from a few builder
 * functions, and callers can go on changing what `buildButton()` returns before they finish it.
 * The helpers that add parts get the sprite as their first argument and place the parts in that
 * sprite's coordinates.
 */
#include "games/live_betting/views/Styles.h"

#include <algorithm>

#include "core/helpers/HelperNumber.h"
#include "display/checkboxes/Toggle.h"
#include "display/dialogs/StyleDialog.h"
#include "display/lazy_list/StyleListbox.h"
#include "display/text_rendering/LabelIcon.h"

namespace live_betting {

namespace styles_cpp {

// The bold face has a typeface name of its own, so `bold()` chooses it by name and not by a
// weight.
const Ktypeface ktypefaceTitilliumWebRegular{"Titillium Web"}, ktypefaceTitilliumWebBold{"Titillium WebBold"};

Ref<StyleText> label(double size, const Ktypeface* ktypeface = ktypefaceTitilliumWebRegular) {
  return StyleText::build()
      .ktypeface(ktypeface)
      .size(size)
      .color(COLOR_SCORE)
      .ktextfit(Ktextfit::None)
      .centerXY()
      .finish();
}

Ref<StyleText> bold(double size) {
  return label(size, ktypefaceTitilliumWebBold);
}

// Replaces the `alphaDisabled(1)` of `buildButton()`, so unlike a plain button from there, these
// fade to 0.6 while they are disabled.
Ref<StyleButton> colored(std::string_view name) {
  return buildButton(name)
      .styleText(white(KText::Label70Bold))
      .margins(50, 0, 50, 0)
      .slice(Slice3(50, 50))
      .duIconSpacing(20)
      .fScaleContentToFit(true)
      .alphaDisabled(0.6)
      .finish();
}

Ref<StyleButton> tab(std::string_view name, const Ref<StyleText>& style, uint32_t color, uint32_t colorSelected) {
  auto builder = StyleButtonTx::build().margins(70, 0, 70, 0).centerXY().slice(Slice3(70, 70));
  // The same builder makes both styles. The selected one is finished before the over picture is
  // set, which keeps that picture out of it. This relies on a finished style not following later
  // changes to its builder.
  auto selected =
      builder.txnameUp(tx(text("buttons/", name, "_selected"))).styleText(tinted(style, colorSelected)).finish();
  builder.txnameUp(tx(text("buttons/", name, "_up"))).txnameOver(tx(text("buttons/", name, "_over")));
  return builder.styleText(tinted(style, color)).styleSelected(selected).finish();
}

}  // namespace styles_cpp

// `constinit` makes the compiler reject a row that would need code to run at startup; only the
// lambda is stored. A row can therefore use another one, as `LabelBetAgain` does with
// `Label70Bold`, without depending on the order of initialization. The initializer is in the scope
// of the class, so the other row needs no prefix.
#define TEXT(name, made) constinit const StyleRow<StyleText> KStyleTextLiveBetting::name{[] { return made; }};
TEXT(Label35, styles_cpp::label(35))
TEXT(Label35Bold, styles_cpp::bold(35))
TEXT(Label40, styles_cpp::label(40))
TEXT(Label40Bold, styles_cpp::bold(40))
TEXT(Label45, styles_cpp::label(45))
TEXT(Label45Bold, styles_cpp::bold(45))
TEXT(Label50, styles_cpp::label(50))
TEXT(Label50Bold, styles_cpp::bold(50))
TEXT(Label55Bold, styles_cpp::bold(55))
TEXT(Label60, styles_cpp::label(60))
TEXT(Label60Bold, styles_cpp::bold(60))
TEXT(Label70, styles_cpp::label(70))
TEXT(Label70Bold, styles_cpp::bold(70))
TEXT(Label80, styles_cpp::label(80))
TEXT(Label80Bold, styles_cpp::bold(80))
TEXT(Label86Bold, styles_cpp::bold(86))
TEXT(Label90Bold, styles_cpp::bold(90))
TEXT(Label100, styles_cpp::label(100))
TEXT(Label100Bold, styles_cpp::bold(100))
TEXT(Label120, styles_cpp::label(120))
TEXT(Label140Bold, styles_cpp::bold(140))
TEXT(LabelBetAgain, white(Label70Bold))
TEXT(LabelBet, white(Label100Bold))
#undef TEXT

#define BUTTON(name, made) \
  constinit const StyleRow<StyleButton> KstyleLiveBetting::name{[]() -> Ref<StyleButton> { return made; }};
BUTTON(styleButtonOK, styles_cpp::colored("bet_green"))
BUTTON(styleButtonCancel, styles_cpp::colored("bet_red"))
BUTTON(styleButtonNormal, styles_cpp::colored("bet_blue"))
BUTTON(styleTabBig, styles_cpp::tab("leaguetab", KText::Label70Bold, 0x9DA3A9, 0x234098))
BUTTON(styleTabSmall, styles_cpp::tab("dlgtab", KText::Label60Bold, kWhite, COLOR_SCORE))
BUTTON(styleButtonRow,
       StyleButtonColors::build().colorUp(COLOR_SCORE).alphaUp(0).alphaOver(0.1).alphaDown(0.2).finish())
#undef BUTTON

constinit const StyleRow<StyleToggle> KstyleLiveBetting::styleCheckbox{[] {
  // The ticked box is a complete button style, nested as the selected state of the unticked one.
  // The toggle then takes the pair as a single style.
  auto box = buildButton("checkbox_deselected").styleSelected(buildButton("checkbox_selected").finish());
  return StyleToggle::build().styleButton(box.finish()).styleText(KText::Label60Bold).dxSpacing(50).finish();
}};

constinit const StyleRow<StyleListbox> KstyleLiveBetting::styleListbox{[] {
  // Cloned before the change, so that the standard dialogs keep their own scrollbar setting.
  auto scrollbar = KstyleDialog::Standard->styleScrollbar()->clone().fAutoHide(true).finish();
  return StyleListbox::build().alphaBackground(0).styleScrollbar(scrollbar).finish();
}};

Ref<StyleText> wrapping(const Ref<StyleText>& style, const Kalign* kalignX) {
  return style->clone().ktextfit(Ktextfit::Wrap).kalignX(kalignX).finish();
}

BuilderStyleButtonTx buildButton(std::string_view name) {
  // For "bet_green" the three pictures are "games/live_betting/buttons/bet_green_up", "_over" and
  // "_down".
  std::string start = tx(text("buttons/", name));
  auto builder = StyleButtonTx::build().txnameUp(start + "_up").txnameOver(start + "_over").txnameDown(start + "_down");
  // Returned unfinished, so that a caller can replace these defaults. `ViewBetRange::addLimit()`
  // does so with the sound and the disabled alpha.
  return builder.ksoundClick(KsoundLiveBetting::MenuButton).alphaDisabled(1).centerXY();
}

std::string txnameLeague(const KSport* ksport, std::string_view stSize) {
  // Every sport other than `ProFootball` gets the baseball logo. Football in size "lg" gives
  // "games/live_betting/icons/league_nfl_lg".
  return tx(text("icons/league_", ksport == KSport::ProFootball ? "nfl_" : "mlb_", stSize));
}

void addFrame(SpriteXAbstract& sprite, const Rect& frame, const FString& stTitle, const Ref<StyleText>& style) {
  // Slicing with the header's 110 and the margin's 30 keeps the title band and the border at their
  // thickness while the rest stretches to the size of the frame.
  Put::at(
      &sprite,
      sprite.mkSlice(tx("frames/dialog"), Slice9(dxMargin, dyHeader, dxMargin, dxMargin), frame.width, frame.height),
      {frame.x, frame.y});
  // The title is centred 55 below the top, half the height of the band, and has 100 kept free on
  // either side.
  Put::center(&sprite, sprite.mkLabel(stTitle, style), {frame.center().x, frame.y + dyHeader / 2}, frame.width - 200);
}

Ref<Button> addCloseButton(SpriteXAbstract& sprite, const Rect& frame, const SpriteXAbstract::Clicked& functionClick) {
  auto button = sprite.mkButton(KstyleDialog::Standard->styleButtonClose(), nullptr, -1, -1, functionClick);
  // Two thirds of the button lie inside the frame and one third sticks out, unless it would then
  // pass `kWidthRoom`. A button 90 wide on a frame that ends at 2870 would start at 2810 and is
  // moved back to 2790.
  double x = std::min(frame.right() - button->width() * 2 / 3, kWidthRoom - button->width());
  return Put::at(&sprite, button, {x, frame.y - button->height() / 3});
}

Ref<Button> mkButtonOfTwoLines(SpriteXAbstract& sprite, const Ref<StyleButton>& style, const FString& st,
                               const FString& stFooter, Point size, const SpriteXAbstract::Clicked& functionClick) {
  auto button = sprite.mkButton(style, nullptr, size.x, size.y, functionClick);
  // Both labels are children of the button and refuse touches, so that a click on the text still
  // counts as a click on the button.
  Put::center(button, sprite.mkLabel(st, white(KText::Label60Bold)), {size.x / 2, size.y * 0.32}, size.x - 50)
      ->setTouchable(false);
  Put::center(button, sprite.mkLabel(stFooter, white(KText::Label45Bold)), {size.x / 2, size.y * 0.68})
      ->setTouchable(false);
  return button;
}

void addPlate(SpriteXAbstract& sprite, const std::string& txname, const Rect& box,
              const std::optional<ColorPair>& colors, std::string_view stName, const Ref<StyleText>& style) {
  // Used for a team whose colours aren't known, that is, when `colors` is empty.
  constexpr uint32_t kColorOfStranger = 0x5B6B7F;
  constexpr double kInset = 25;
  Put::at(&sprite, sprite.mkImage(txname, box.width, box.height), {box.x, box.y})
      ->setColor(colors ? colors->colorPrimary : kColorOfStranger);
  // The name ends 25 before the right edge and may use the width less that inset on both sides:
  // 330 on a plate 380 wide.
  Put::right(&sprite, sprite.mkLabelString(stName, white(style)), {box.right() - kInset, box.center().y},
             box.width - 2 * kInset);
}

Ref<DisplayObject> mkCoins(SpriteXAbstract& sprite, double coins, const Ref<StyleText>& style) {
  return sprite.mkLabelIcon("shared/icons/coin_small", FS(HelperNumber::format(coins)), style, -1, -1, 12);
}

SpriteHeaderBar::Look lookOfHeader(double width, double height) {
  return {.width = width,
          .height = height,
          .styletextHeader = KText::Label50Bold,
          .txnameArrow = tx("icons/arrow"),
          .txnameDivider = tx("frames/list_divider"),
          .txnameBackground = tx("frames/list_even"),
          .colorArrow = COLOR_SCORE};
}

Ref<SpriteOddEvenListItem> mkRow(LazyimgTabPanelEntry& entry) {
  return make<SpriteOddEvenListItem>(entry,
                                     SpriteOddEvenListItem::Grounds{tx("frames/list_even"), tx("frames/list_odd")});
}

}  // namespace live_betting
