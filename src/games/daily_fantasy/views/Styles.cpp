/*
 * Makes the looks that the game's views share: styles for text, buttons, dropdowns, inputs and
 * lists, and a few ready-made display parts. The style rows are static and hold a function that
 * builds the style, and the helpers in styles_cpp return either finished styles or open builders
 * that can be varied further. The functions at the end turn such styles and textures into buttons,
 * frames, pictures and lines of text.
 */
#include "games/daily_fantasy/views/Styles.h"

#include "display/dialogs/StyleDialog.h"
#include "display/dropdowns/StyleDropdown.h"
#include "display/layout/Thumb.h"
#include "display/lazy_list/StyleListbox.h"
#include "display/text_entry/StyleTextinput.h"
#include "display/texture_assets/TextureMaster.h"
#include "display/texture_assets/Txman.h"
#include "games/daily_fantasy/model/RosterData.h"
#include "services/audio/Ksound.h"

namespace daily_fantasy {

double heightRow() {
  return forThumb(140);
}

namespace styles_cpp {

Ref<StyleText> label(const Ktypeface* ktypeface, double size) {
  return StyleText::build().ktypeface(ktypeface).size(size).color(0).ktextfit(Ktextfit::None).centerXY().finish();
}

// Derives three texture names from one: main becomes buttons/main_up, buttons/main_over and
// buttons/main_down. The builder is returned unfinished so that callers can replace single
// settings, as the dropdown does with its pressed texture and its slice.
BuilderStyleButtonTx textured(std::string_view name) {
  return StyleButtonTx::build()
      .txnameUp(tx(text("buttons/", name, "_up")))
      .txnameOver(tx(text("buttons/", name, "_over")))
      .txnameDown(tx(text("buttons/", name, "_down")))
      .slice(Slice3(30, 30))
      .styleText(tinted(KStyleTextDFS::LabelSmall, kWhite))
      .centerXY();
}

BuilderStyleButtonColors invisible() {
  return StyleButtonColors::build().alphaUp(0).alphaOver(0).alphaDown(0).alphaDisabled(0).centerXY();
}

Ref<StyleButton> tab() {
  auto plain = StyleButtonTx::build().slice(Slice3(30, 30)).margins(30, 0, 30, 0).centerXY();
  plain.styleText(KStyleTextDFS::LabelSmall);
  // The same builder is finished twice. The selected style has to come first, as the next line
  // replaces the up texture and adds an over texture that the selected tab does without.
  auto selected = plain.txnameUp(tx("buttons/tab/selected")).finish();
  return plain.txnameUp(tx("buttons/tab/up")).txnameOver(tx("buttons/tab/over")).styleSelected(selected).finish();
}

Ref<StyleDropdown> dropdown() {
  auto styleText = KStyleTextDFS::LabelSmallBold->clone().kalignX(Kalign::Left).color(kWhite).finish();
  auto button = textured("dropdown").txnameDown(tx("buttons/dropdown_press")).slice(Slice9(10, 52, 52, 10));
  // The left margin of 45 is the same as on the button, which keeps the listed values in line with
  // the chosen one.
  auto value = StyleButtonColors::build().alphaUp(0).alphaOver(0.2).heightMin(100).marginLeft(45).centerY();
  return StyleDropdown::build()
      .styleButton(button.marginLeft(45).kalignX(Kalign::Left).styleText(styleText).finish())
      .styleValue(value.styleText(styleText).finish())
      .colorListBackground(0x1C1C1C)
      .styleScrollbar(KstyleDialog::Standard->styleScrollbar())
      .finish();
}

Ref<StyleTextinput> textInput() {
  auto frame = StyleButtonTx::build().txnameUp(tx("buttons/searchbar")).slice(Slice9(100, 5, 100, 5));
  // The text keeps 100 clear at both sides, matching the 100 in the frame's slice, and a click
  // into the field makes no sound.
  return StyleTextinput::build()
      .styleButton(frame.widthMin(200).margins(100, 0, 100, 0).ksoundClick(nullptr).finish())
      .styleText(KStyleTextDFS::LabelMedium->clone().kalignX(Kalign::Left).finish())
      .styleTextPrompt(KStyleTextDFS::LabelMediumBold->clone().kalignX(Kalign::Left).alpha(0.6).finish())
      .finish();
}

Ref<StyleListbox> listboxWhite() {
  // Thumb, gutter and scrollbar are cloned and recoloured for a white ground; changing the
  // standard ones in place would also alter the dialogs that use them.
  const Ref<StyleScrollbar>& standard = KstyleDialog::Standard->styleScrollbar();
  auto thumb =
      StyleButtonColors::clone(standard->styleThumb(true)).colorUp(kGrey).colorOver(0x797979).colorDown(0x393939);
  auto gutter = StyleButtonColors::clone(standard->styleGutter(true)).colorUp(0xDADEE1);
  auto scrollbar =
      standard->clone().styleThumbVert(thumb.finish()).styleGutterVert(gutter.finish()).fAutoHide(true).finish();
  return StyleListbox::build().colorBackground(kWhite).styleScrollbar(scrollbar).finish();
}

}  // namespace styles_cpp

const Ktypeface KStyleTextDFS::ArvoBold{"Arvo Bold", "ArvoBoldItalicBlueWhiteOutline"};

// A row holds a function and not a style, which lets constinit set it up before dynamic
// initialisation, so rows may refer to each other in any order. The lambda stands in the
// initialiser of a class member, hence names such as LabelSmallBold need no class in front.
#define TEXT(name, made) constinit const StyleRow<StyleText> KStyleTextDFS::name{[] { return made; }};
TEXT(LabelTinyBold, styles_cpp::label(Ktypeface::AllerBold, 42))
TEXT(LabelSmall, styles_cpp::label(Ktypeface::AllerRegular, 46))
TEXT(LabelSmallBold, styles_cpp::label(Ktypeface::AllerBold, 50))
TEXT(LabelSmallerBold, styles_cpp::label(Ktypeface::AllerBold, 46))
TEXT(LabelMedium, styles_cpp::label(Ktypeface::AllerRegular, 60))
TEXT(LabelMediumBold, styles_cpp::label(Ktypeface::AllerBold, 60))
TEXT(LabelLarge, styles_cpp::label(Ktypeface::AllerRegular, 70))
TEXT(LabelLargeBold, styles_cpp::label(Ktypeface::AllerBold, 70))
TEXT(styleTextTab, tinted(LabelSmallBold, kWhite))
TEXT(styleTextTabSelected, tinted(LabelSmallBold, kGold))
TEXT(styleTextTabSelectedPopup, tinted(LabelSmallBold, kGrey))
TEXT(styleTextArvoBold, tinted(styles_cpp::label(ArvoBold, 90), kWhite))
#undef TEXT

#define BUTTON(name, made) \
  constinit const StyleRow<StyleButton> KstyleDFS::name{[]() -> Ref<StyleButton> { return made; }};
BUTTON(styleButtonDefault, styles_cpp::textured("main").finish())
BUTTON(styleButtonDefaultMediumText,
       styles_cpp::textured("main").styleText(tinted(KStyleTextDFS::LabelMedium, kWhite)).finish())
BUTTON(styleButtonSecondary, styles_cpp::textured("secondary").finish())
BUTTON(styleButtonTertiary, styles_cpp::textured("tertiary").finish())
BUTTON(styleButtonInvisible, styleTextButton(tinted(KStyleTextDFS::LabelSmall, 0x1D8BCE)))
BUTTON(styleTab, styles_cpp::tab())
#undef BUTTON

constinit const StyleRow<StyleDropdown> KstyleDFS::styleDropdown{&styles_cpp::dropdown};
constinit const StyleRow<StyleTextinput> KstyleDFS::styleTextInput{&styles_cpp::textInput};
constinit const StyleRow<StyleListbox> KstyleDFS::styleListboxWhite{&styles_cpp::listboxWhite};
constinit const StyleRow<StyleListbox> KstyleDFS::styleListboxClear{[] {
  return StyleListbox::build().alphaBackground(0).styleScrollbar(KstyleDialog::Standard->styleScrollbar()).finish();
}};

// Gives left-aligned text that wraps at the width passed to its label. The clone leaves the given
// style as it was for its other users.
Ref<StyleText> wrapped(const Ref<StyleText>& style, uint32_t color) {
  return style->clone().color(color).kalignX(Kalign::Left).ktextfit(Ktextfit::Wrap).finish();
}

Ref<StyleButton> styleTextButton(const Ref<StyleText>& style, const Ref<StyleText>& styleSelected) {
  auto builder = styles_cpp::invisible().styleText(style);
  // The inner call passes no selected style, so the recursion ends after one step.
  if (styleSelected) builder.styleSelected(styleTextButton(styleSelected));
  return builder.finish();
}

SpriteHeaderBar::Look lookOfDashHeader(double width, double height) {
  return {.width = width,
          .height = height,
          .styletextHeader = tinted(KStyleTextDFS::LabelSmall, kBlue),
          .txnameArrow = tx("icons/arrow"),
          .txnameDivider = tx("frames/dash/head_divider"),
          .txnameBackground = tx("frames/dash/bg")};
}

SpriteOddEvenListItem::Grounds groundsOfDashRow() {
  return {tx("frames/dash/bg"), tx("frames/dash/list_alt"), tx("frames/create/pick_item_disabled")};
}

Ref<DisplayObject> mkLineupFrame(SpriteXAbstract& sprite, std::string_view name, double width, double height) {
  return sprite.mkSlice(tx(name), Slice9(50, dyTopLineup, dxRightLineup, dyBotLineup), width, height);
}

Ref<Button> mkButtonHelp(SpriteXAbstract& sprite, const SpriteXAbstract::Clicked& functionClick) {
  return sprite.mkButtonTx(tx("buttons/help/up"), tx("buttons/help/over"), tx("buttons/help/down"), functionClick);
}

Ref<Button> mkButtonClose(SpriteXAbstract& sprite, const SpriteXAbstract::Clicked& functionClick) {
  return sprite.mkButton(KstyleDialog::Standard->styleButtonClose(), nullptr, -1, -1, functionClick);
}

Ref<DisplayObject> makeHeadshot(Txman* txman, const RosterData& athlete, double size) {
  // A picture needs a path and a size above 0 in both directions; otherwise the stock icon is
  // used.
  bool fPicture = !athlete.stImagePath.empty() && athlete.widthImage > 0 && athlete.heightImage > 0;
  auto image =
      make<ImageX>(fPicture ? txman->createFromPng(athlete.stImagePath, athlete.widthImage, athlete.heightImage)
                            : txman->create(tx("icons/headshot")));
  // Width and height are set separately, so a picture of 200 by 300 is squeezed into the square.
  image->setWidth(size);
  image->setHeight(size);
  image->setTouchable(false);
  return image;
}

std::string txnameStatus(const RosterData& athlete) {
  // An injury goes before an alert when both are set; with neither, the name is empty.
  return athlete.fHasInjury() ? tx("icons/injured") : athlete.fHasAlert() ? tx("icons/alert") : "";
}

// An empty text in the list stands for a coin: a label, an empty text and a label give label, gap
// of 10, coin, gap of 5, label. The coin is as high as a 0 in the same style, so it grows with the
// text.
Ref<Container> mkLineWithCoins(SpriteXAbstract& sprite, const Ref<StyleText>& style, const std::vector<FString>& rgst) {
  double size = sprite.mkLabel(FS("0"), style)->height();
  Rglayp row;
  for (const FString& st : rgst) {
    if (st) row.push_back(sprite.mkLabel(st, style));
    if (!st) row.insert(row.end(), {10, sprite.mkImage("shared/icons/coin_medium", size, size), 5});
  }
  auto line = make<Container>();
  Layr::listH(Krefpt::Left, 0, row, line);
  return line;
}

}  // namespace daily_fantasy
