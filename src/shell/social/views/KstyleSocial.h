#pragma once

#include "display/SpriteX.h"
#include "display/buttons/StyleButton.h"
#include "display/styles/StyleRow.h"

namespace shell {

// Styles that the sidebar, the players' cards and the prompts share.
struct KstyleSocial {
  static constexpr uint32_t kColorOnline = 0x8FE3A8, kColorError = 0xFFB0A0;

  // Buttons: a row of a list; a tab of the chat; a small one with a symbol; one with an icon and a word.
  static const StyleRow<StyleButton> Row, Tab, Control, Action;
  static const StyleRow<StyleText> Name, Small;

  // Makes a line of text, scaled down if it is wider than `width`. Markup in the text isn't interpreted.
  static Ref<DisplayObject> mkLine(SpriteXAbstract* sprite, std::string_view st, const Ref<StyleText>& style,
                                   double width);
};

}  // namespace shell
