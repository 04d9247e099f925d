/*
 * Builds the looks of the dialogs for two products, each with a textured standard style and a
 * flat-coloured system notice. A table of text styles per product goes into shared functions,
 * which fill a dialog builder with buttons, text fields, scrollbars and dropdowns. The product's
 * own function then replaces what differs and finishes the style. The rows at the end tie these
 * functions to the public names.
 */
#include "display/dialogs/StyleDialog.h"

#include "display/dropdowns/StyleDropdown.h"
#include "display/styles/KbrannockShellStyleText.h"
#include "display/styles/KstyleGame.h"
#include "display/text_entry/StyleTextinput.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/number_formatting/Numformat.h"
#include "display/texture_assets/ManifestTexture.h"
#include "services/game_context/Kenv.h"

namespace display {

// Defaults for styles whose builder doesn't set them. standard() replaces the title style but not
// the message text, so the latter holds unless casinoStandard() changes it.
FieldsDialog::FieldsDialog()
    : styleTitle(StyleText::build().ktypeface(Ktypeface::Arial).size(48).color(0).finish()),
      styleTextMessagebox(StyleText::build().ktypeface(Ktypeface::AllerRegular).size(60).color(0xFFFFFF).finish()) {}

// The width of the background picture itself, not of a dialog drawn with it.
double StyleDialog::widthBackground() const {
  return ManifestTexture::getWidth(txnameBackground());
}

double StyleDialog::heightBackground() const {
  return ManifestTexture::getHeight(txnameBackground());
}

BuilderStyleDialog& BuilderStyleDialog::sliceBackground(const Slice9& slice) {
  // Copies the slice into a shared constant object, so the caller may pass a temporary.
  m_fields.sliceBackground = std::make_shared<const Slice9>(slice);
  return *this;
}

// The top and bottom margins come in pairs, for dialogs with and without a header or a button row.
// With (80, 300, 80, 80, 80, 300), a header raises the top margin from 80 to 300, and buttons do
// the same at the bottom. Mind the order: the right margin stands between the two pairs.
BuilderStyleDialog& BuilderStyleDialog::margins(double left, double top, double topNoHeader, double right,
                                                double bottom, double bottomButtons) {
  marginLeft(left).marginTop(top).marginTopNoHeader(topNoHeader);
  return marginRight(right).marginBottom(bottom).marginBottomButtons(bottomButtons);
}

namespace styleDialog_cpp {

// The texts, in which the styles of the two products differ.
struct Texts {
  // References to the rows, not finished styles, so setting up the tables doesn't build any style.
  const StyleRow<StyleText>&header, &button, &body, &listItem;
  // For text that lies directly on the dialog or on something see-through, namely list items and
  // read-only fields.
  uint32_t colorOnFrame;
};
const Texts kCasino{KstyleText::DialogHeader, KstyleText::StandardButton, KstyleText::BodyMedium, KstyleText::ListItem,
                    0xFFFFFF};
const Texts kFootball{KbrannockShellStyleText::DialogHeader, KbrannockShellStyleText::StandardButton,
                      KbrannockShellStyleText::BodyMedium, KbrannockShellStyleText::ListItem, 0x000000};

// A template because textured and flat-coloured buttons have different builder types. The minimum
// width keeps a button with a short caption such as "OK" at 400.
template <class Builder>
Ref<StyleButton> bottomButton(Builder builder, const Texts& texts) {
  return builder.styleText(texts.button->clone().centerXY().numformat(Knumformat::Integer).finish())
      .margins(50, 43, 50, 43)
      .widthMin(400)
      .centerXY()
      .finish();
}

template <class Builder>
Ref<StyleButton> inputFrame(Builder builder) {
  return builder.widthMin(200).heightDefault(100).marginLeft(40).marginTop(10).ksoundClick(nullptr).finish();
}

void addTextinputs(BuilderStyleDialog& dialog, const Texts& texts) {
  // Each call clones the shared body style, so a field's colour and fit don't reach other users of
  // it. It returns an open builder, to which the caller may still add centring.
  auto body = [&](uint32_t color, const Ktextfit* fit) { return texts.body->clone().color(color).ktextfit(fit); };
  Ref<StyleTextinput> input =
      StyleTextinput::build()
          .styleButton(
              inputFrame(StyleButtonTx::build().txnameUp("shared/ui/buttons/textbox/up").slice(Slice9(32, 32, 32, 32))))
          .styleText(body(0, Ktextfit::None).centerY().finish())
          .styleTextPrompt(body(0x808080, Ktextfit::None).centerY().finish())
          .finish();
  // The multiline field is a clone of the single-line one and keeps its frame and prompt. Only its
  // text differs, wrapping and no longer centred vertically. The read-only field is built anew:
  // its fill has an alpha of 0.2, so its text takes the colour meant for the frame instead of
  // black.
  dialog.styleTextinput(input)
      .styleTextinputMultiline(input->clone().fMultiline(true).styleText(body(0, Ktextfit::Wrap).finish()).finish())
      .styleTextinputReadonly(StyleTextinput::build()
                                  .styleButton(inputFrame(StyleButtonColors::build().colorUp(0xDCDCDC).alphaUp(0.2)))
                                  .styleText(body(texts.colorOnFrame, Ktextfit::Wrap).finish())
                                  .styleTextPrompt(body(0x808080, Ktextfit::None).finish())
                                  .fMultiline(true)
                                  .fReadonly(true)
                                  .finish());
}

void addLists(BuilderStyleDialog& dialog, const Texts& texts) {
  auto gutter = [](const char* txname) { return StyleButtonTx::build().txnameUp(txname); };
  // The thumb and the scrollbar are kept as open builders because both the dialog and the dropdown
  // finish their own variants of them.
  BuilderStyleButtonTx thumb = buildTextured("shared/ui/scrollbar/thumb_").heightMin(120).slice(Slice3(40, 40, false));
  BuilderStyleScrollbar scrollbar = StyleScrollbar::build().styleGutterVert(
      gutter("shared/ui/scrollbar/gutter_up").marginTop(8).marginBottom(8).finish());
  // Works on a copy, since the setters would otherwise add the horizontal parts to the builder
  // that the dropdown uses further down.
  dialog.styleScrollbar(
      BuilderStyleScrollbar(scrollbar)
          .styleThumbVert(thumb.finish())
          .styleGutterHorz(gutter("shared/ui/scrollbar/horz_gutter_up").marginLeft(8).marginRight(8).finish())
          .styleThumbHorz(buildTextured("shared/ui/scrollbar/horz_thumb_").widthMin(120).finish())
          .finish());

  // A function rather than a variable, so that the button and the values each start from a fresh
  // clone.
  auto item = [&] { return texts.listItem->clone().color(texts.colorOnFrame); };
  Ref<StyleDropdown> dropdown = StyleDropdown::build()
                                    .styleButton(buildTextured("shared/ui/dropdown/")
                                                     .marginLeft(20)
                                                     .slice(Slice3(30, 160))
                                                     .styleText(item().centerY().finish())
                                                     .finish())
                                    .styleValue(buildTextured("shared/ui/dropdown/item_")
                                                    .slice(Slice9(30, 30, 30, 30))
                                                    .marginLeft(10)
                                                    .styleText(item().ktextfit(Ktextfit::None).finish())
                                                    .finish())
                                    .txnameListBackground("shared/ui/dropdown/item_bg")
                                    .sliceBackground(Slice9(30, 30, 30, 30))
                                    .marginsValues(10, 10, 10, 10)
                                    .styleScrollbar(scrollbar.styleThumbVert(thumb.txnameDown("").finish()).finish())
                                    .finish();
  // The upward variant shares all but the direction and the scrollbar, which it goes without.
  dialog.styleDropdown(dropdown).styleDropdownUp(dropdown->clone().fDropUp(true).styleScrollbar(nullptr).finish());
}

// Returns the builder unfinished, so that each product can still replace single styles. A later
// setter overrides an earlier one.
BuilderStyleDialog standard(const Texts& texts) {
  auto bottom = [&](const char* txnameStart) {
    return bottomButton(buildTextured(txnameStart).slice(Slice9(40, 40, 40, 40)), texts);
  };
  BuilderStyleDialog dialog = StyleDialog::build();
  // Frame and margin add up: the content starts 14 + 80 = 94 from the left, and 14 + 300 = 314
  // from the top under a header. The close button's offsets let it jut out 25 to the right and 40
  // above.
  dialog.dxFrameThickness(14)
      .dyFrameThickness(14)
      .margins(80, 300, 80, 80, 80, 300)
      .txnameBackground("shared/ui/dialogs/standard/background")
      .sliceBackground(Slice9(40, 40, 40, 40))
      .styleTitle(texts.header)
      .txnameHighlight("shared/ui/dialogs/standard/header_highlight")
      .styleButtonClose(buildTextured("shared/ui/buttons/close/").finish())
      .dxCloseButton(25)
      .dyCloseButton(-40)
      .styleButtonHelp(buildTextured("shared/ui/buttons/help/")
                           .widthDefault(140)
                           .heightDefault(140)
                           .styleText(texts.button->clone().color(0).centerXY().finish())
                           .finish())
      .dxHelpButton(40)
      .styleButtonBack(buildTextured("shared/ui/buttons/back/").finish())
      .styleButtonConfirm(bottom("shared/ui/buttons/primary/"))
      .styleButtonCancel(bottom("shared/ui/buttons/secondary/"))
      .styleButtonBuy(bottom("shared/ui/buttons/buy/"))
      .styleButtonClear(bottom("shared/ui/buttons/clear/"));
  addTextinputs(dialog, texts);
  addLists(dialog, texts);
  return dialog;
}

// Names no textures: background and buttons are plain colours, and the buttons are given a height
// of 140. There is no style here for close, help or back buttons, nor for fields and lists.
Ref<StyleDialog> systemNotice(const Texts& texts) {
  auto bottom = [&](int32_t colorUp, int32_t colorOver) {
    return bottomButton(StyleButtonColors::build().colorUp(colorUp).colorOver(colorOver).heightDefault(140), texts);
  };
  return StyleDialog::build()
      .colorBackground(0xBBBBBB)
      .margins(80, 300, 80, 80, 80, 300)
      .styleTitle(texts.header)
      .styleButtonConfirm(bottom(0xF06000, 0xFF6F10))
      .styleButtonCancel(bottom(0x808080, 0x909090))
      .finish();
}

// The football dialog uses the casino's dark frame, on which its own black header couldn't be read.
Ref<StyleDialog> footballStandard() {
  // Cloning leaves the shared header black, as the football system notice needs it on its light
  // grey background.
  return standard(kFootball).styleTitle(kFootball.header->clone().color(0xFFFFFF).finish()).finish();
}

Ref<StyleDialog> casinoStandard() {
  BuilderStyleDialog dialog = standard(kCasino);
  // The environment is checked first, so fBrannock() is only asked once there is a current one.
  // The message text then changes from Aller to Arial at the same size and colour.
  if (Kenv::current() && Kenv::fBrannock()) {
    dialog.styleTextMessagebox(StyleText::build().ktypeface(Ktypeface::Arial).size(60).color(0xFFFFFF).finish());
  }
  return dialog.finish();
}

}  // namespace styleDialog_cpp

// `constinit` makes the compiler refuse a row that would need initialising at run time, so static
// initialisers in other files can rely on the rows. The system notices are wrapped in lambdas
// because their function takes the text table as an argument.
constinit const StyleRow<StyleDialog> KstyleDialog::Standard{&styleDialog_cpp::casinoStandard},
    KstyleDialog::SystemNotice{[] { return styleDialog_cpp::systemNotice(styleDialog_cpp::kCasino); }},
    KbrannockShellStyleDialog::Standard{&styleDialog_cpp::footballStandard},
    KbrannockShellStyleDialog::SystemNotice{[] { return styleDialog_cpp::systemNotice(styleDialog_cpp::kFootball); }};

}  // namespace display
