/*
 * Builds the text, button, text input, scroll bar and drop-down styles of BenchStyles. A row holds
 * a lambda, and constinit demands constant initialization, so no style is built during static
 * start-up and rows may refer to one another whatever their order. The lambdas chain calls on a
 * builder and end with finish(); three helpers supply the builders or buttons that several rows
 * share. Variants are made by cloning a finished style and changing the parts that differ, so a
 * change to Textinput or Dropdown also reaches the rows cloned from them.
 */
#include "developer/test_bench/BenchStyles.h"

#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/number_formatting/Numformat.h"

namespace developer {

namespace benchstyles_cpp {

// Returns an unfinished builder, so that callers can add to it before they call finish(). The
// folder is relative to shared/ui/ and has no slashes at its ends: "buttons/buy" gives
// "shared/ui/buttons/buy/up". A folder needs the three pictures up, over and down.
BuilderStyleButtonTx textured(std::string_view stFolder) {
  return StyleButtonTx::build()
      .txnameUp(text("shared/ui/", stFolder, "/up"))
      .txnameOver(text("shared/ui/", stFolder, "/over"))
      .txnameDown(text("shared/ui/", stFolder, "/down"));
}

// The bottom buttons differ in their folder alone. The 40 unit borders of the slice take 80 of the
// width, so with a minimum of 400 at least 320 are left to stretch. The text style is a clone,
// which leaves the shared StandardButton as it is.
Ref<StyleButton> bottomButton(std::string_view stFolder) {
  return textured(stFolder)
      .styleText(KstyleText::StandardButton->clone().centerXY().numformat(Knumformat::Integer).finish())
      .margins(50, 43, 50, 43)
      .slice(Slice9(40, 40, 40, 40))
      .widthMin(400)
      .centerXY()
      .finish();
}

// Text for input fields, with fitting turned off. It is left unfinished because the callers still
// choose the vertical centring, or replace the fitting with Ktextfit::Wrap by a later call.
BuilderStyleText entered(uint32_t color) {
  return KstyleText::BodyMedium->clone().color(color).ktextfit(Ktextfit::None);
}

}  // namespace benchstyles_cpp

using namespace benchstyles_cpp;

constinit const StyleRow<StyleText> BenchStyles::Note{
    [] { return KstyleText::BodySmall->clone().size(36).color(0xA8B8C8).finish(); }};

constinit const StyleRow<StyleButton> BenchStyles::Tab{[]() -> Ref<StyleButton> {
  BuilderStyleButtonColors tab = StyleButtonColors::build()
                                     .colorUp(0x34465A)
                                     .colorOver(0x44607C)
                                     .margins(40, 16, 40, 16)
                                     .centerXY()
                                     .styleText(KstyleText::BodySmall->clone().color(0xFFFFFF).finish())
                                     .ksoundClick(nullptr);
  // The clone is taken before styleSelected() is called on the builder, so the selected look has
  // no selected look of its own. It takes over the margins and the missing click sound. The over
  // colour has to be set again, or the 0x44607C of an unselected tab would remain.
  Ref<StyleButton> styleSelected = StyleButtonColors::clone(tab.finish())
                                       .colorUp(0xE6C35B)
                                       .colorOver(-1)
                                       .styleText(KstyleText::BodySmall->clone().color(0).centerXY().finish())
                                       .finish();
  return tab.styleSelected(styleSelected).finish();
}};

// Lambdas that end in a builder name Ref<StyleButton> as their return type, so that they fit the
// row whatever type finish() returns. Those that call bottomButton() get that type already.
constinit const StyleRow<StyleButton> BenchStyles::Primary{[] { return bottomButton("buttons/primary"); }},
    BenchStyles::Secondary{[] { return bottomButton("buttons/secondary"); }},
    BenchStyles::Buy{[] { return bottomButton("buttons/buy"); }},
    BenchStyles::Clear{[] { return bottomButton("buttons/clear"); }},
    BenchStyles::Close{[]() -> Ref<StyleButton> { return textured("buttons/close").finish(); }},
    BenchStyles::Help{[]() -> Ref<StyleButton> {
      // The default size makes the button a square of 140, where bottomButton() would demand a
      // width of 400.
      return textured("buttons/help")
          .widthDefault(140)
          .heightDefault(140)
          .styleText(KstyleText::StandardButton->clone().color(0).finish())
          .centerXY()
          .finish();
    }},
    BenchStyles::Back{[]() -> Ref<StyleButton> { return textured("buttons/back").finish(); }};

constinit const StyleRow<StyleTextinput> BenchStyles::Textinput{[] {
  // There is a picture for the up state alone. The left margin of 40 puts the text inside the 32
  // unit border of the slice, and the default height of 100 leaves 100 - 2 * 32 = 36 for the part
  // that stretches.
  return StyleTextinput::build()
      .styleButton(StyleButtonTx::build()
                       .txnameUp("shared/ui/buttons/textbox/up")
                       .slice(Slice9(32, 32, 32, 32))
                       .widthMin(200)
                       .heightDefault(100)
                       .marginLeft(40)
                       .marginTop(10)
                       .ksoundClick(nullptr)
                       .finish())
      .styleText(entered(0).centerY().finish())
      .styleTextPrompt(entered(0x808080).centerY().finish())
      .finish();
}},
    BenchStyles::TextinputMultiline{[] {
      // The text style is replaced as a whole: it wraps, and without centerY() it isn't centred
      // vertically like the single line. The box and the prompt stay those of Textinput.
      return Textinput->clone().fMultiline(true).styleText(entered(0).ktextfit(Ktextfit::Wrap).finish()).finish();
    }},
    BenchStyles::TextinputReadonly{[] {
      // Built anew instead of cloned, since the box is a faint colour instead of a picture. Its
      // sizes and margins repeat those of Textinput, so a change there has to be made here too if
      // the fields are to line up.
      return StyleTextinput::build()
          .styleButton(StyleButtonColors::build()
                           .colorUp(0xDCDCDC)
                           .alphaUp(0.2)
                           .widthMin(200)
                           .heightDefault(100)
                           .marginLeft(40)
                           .marginTop(10)
                           .ksoundClick(nullptr)
                           .finish())
          .styleText(entered(0xFFFFFF).ktextfit(Ktextfit::Wrap).finish())
          .styleTextPrompt(entered(0x808080).finish())
          .fMultiline(true)
          .fReadonly(true)
          .finish();
    }};

constinit const StyleRow<StyleScrollbar> BenchStyles::Scrollbar{[] {
  // The ends of the thumb take 40 each, so its minimum height of 120 leaves 40 to stretch.
  return StyleScrollbar::build()
      .styleGutterVert(
          StyleButtonTx::build().txnameUp("shared/ui/scrollbar/gutter_up").marginTop(8).marginBottom(8).finish())
      .styleThumbVert(StyleButtonTx::build()
                          .txnameUp("shared/ui/scrollbar/thumb_up")
                          .txnameOver("shared/ui/scrollbar/thumb_over")
                          .txnameDown("shared/ui/scrollbar/thumb_down")
                          .heightMin(120)
                          .slice(Slice3(40, 40, false))
                          .finish())
      .finish();
}};

// DropdownUp below is a clone of this row that opens upwards and drops the scroll bar style, so
// other changes made here show up there as well.
constinit const StyleRow<StyleDropdown> BenchStyles::Dropdown{[] {
  // One builder serves both texts. The button takes a copy of it, so that centerY() doesn't carry
  // over to the values in the list, which use the builder itself afterwards.
  BuilderStyleText text = KstyleText::ListItem->clone().color(0xFFFFFF);
  return StyleDropdown::build()
      .styleButton(textured("dropdown")
                       .marginLeft(20)
                       .slice(Slice3(30, 160))
                       .styleText(BuilderStyleText(text).centerY().finish())
                       .finish())
      .styleValue(StyleButtonTx::build()
                      .txnameUp("shared/ui/dropdown/item_up")
                      .txnameOver("shared/ui/dropdown/item_over")
                      .txnameDown("shared/ui/dropdown/item_down")
                      .slice(Slice9(30, 30, 30, 30))
                      .marginLeft(10)
                      .styleText(text.ktextfit(Ktextfit::None).finish())
                      .finish())
      .txnameListBackground("shared/ui/dropdown/item_bg")
      .sliceBackground(Slice9(30, 30, 30, 30))
      .marginsValues(10, 10, 10, 10)
      .styleScrollbar(Scrollbar)
      .finish();
}},
    BenchStyles::DropdownUp{[] { return Dropdown->clone().fDropUp(true).styleScrollbar(nullptr).finish(); }};

}  // namespace developer
