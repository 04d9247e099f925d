/*
 * Builds the button and text styles that the social views share, and single lines of text that fit
 * a given width. Each entry of the table pairs a public name with a function that makes its style,
 * either from textures or by cloning another style. Entries may build on one another, as Action
 * does on Control.
 */
#include "shell/social/views/KstyleSocial.h"

#include "display/layout/HelperDob.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"

namespace shell {
namespace kstyleSocial_cpp {

Ref<StyleButton> tab() {
  BuilderStyleButtonTx tab = StyleButtonTx::build()
                                 .slice(Slice9(30, 30, 30, 10))
                                 .styleText(KstyleText::SmallButton->clone().size(42).centerXY().finish())
                                 .margins(0, 10, 0, 6)
                                 .centerXY();
  // Both looks come from one builder, so slice, text and margins agree. The selected one is
  // finished first, because txnameUp is then set again for the normal look.
  Ref<StyleButton> styleSelected = tab.txnameUp("shell_new/buttons/tabs/chat_selected").finish();
  return tab.txnameUp("shell_new/buttons/tabs/chat_up")
      .txnameOver("shell_new/buttons/tabs/chat_over")
      .styleSelected(styleSelected)
      .finish();
}

BuilderStyleButtonTx button(const std::string& txnameStart, double slice) {
  return buildTextured(txnameStart)
      .slice(Slice9(slice, slice, slice, slice))
      .styleText(KstyleText::SmallButton->clone().size(46).centerXY().finish());
}

}  // namespace kstyleSocial_cpp

#define ROW(Style, name, ...)                          \
  constinit const StyleRow<Style> KstyleSocial::name { \
    []() -> Ref<Style> { return __VA_ARGS__; }         \
  }

ROW(StyleButton, Row, kstyleSocial_cpp::button("shell_new/buttons/whisper_header/", 20).finish());
ROW(StyleButton, Tab, kstyleSocial_cpp::tab());
ROW(StyleButton, Control, kstyleSocial_cpp::button("shell_new/buttons/chat_controls/", 26).centerXY().finish());
// Starts from Control, so a change to Control's slice or text style reaches this style too.
ROW(StyleButton, Action, StyleButtonTx::clone(Control).margins(24, 8, 24, 14).duIconSpacing(16).finish());
ROW(StyleText, Name, KstyleText::B3->clone().finish());
ROW(StyleText, Small, KstyleText::BodySmall->clone().color(0xE6D3DF).finish());

#undef ROW

Ref<DisplayObject> KstyleSocial::mkLine(SpriteXAbstract* sprite, std::string_view st, const Ref<StyleText>& style,
                                        double width) {
  Ref<LabelString> label = sprite->mkLabelString(st, style);
  // Only the width limits the line; a text that already fits keeps its size.
  HelperDob::shrinkToFit(label, width, -1);
  return label;
}

}  // namespace shell
