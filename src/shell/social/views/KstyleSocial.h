#pragma once

#include "display/SpriteX.h"
#include "display/buttons/StyleButton.h"
#include "display/styles/StyleRow.h"

namespace shell {

// The looks that the sidebar, the cards and the prompts share.
struct KstyleSocial {
  static constexpr uint32_t kColorOnline = 0x8FE3A8, kColorError = 0xFFB0A0;

  // A row of a list; a tab of the chat; a small button with a sign on it; one with an icon and a word.
  static const StyleRow<StyleButton> Row, Tab, Control, Action;
  static const StyleRow<StyleText> Name, Small;

  // Scaled down where it is wider. What it shows is never markup.
  static Ref<DisplayObject> mkLine(SpriteXAbstract* sprite, std::string_view st, const Ref<StyleText>& style,
                                   double width);
};

}  // namespace shell
