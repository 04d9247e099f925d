#pragma once

#include "display/styles/StyleRow.h"
#include "games/blackjack/model/Rules.h"
#include "platform/glaze/TextureButton.h"

namespace display {
class SpriteXAbstract;
class StyleText;
}  // namespace display

namespace blackjack::classic {

// The classic table's text styles, all in its own typeface.
struct BlackjackTFHelper {
  using Row = StyleRow<StyleText>;
  static const Row HELP_DIALOG, HELP_TITLE;
  static const Row DIALOG_BUTTON, DIALOG_BUTTON_SM, DIALOG_TITLE, DIALOG_MESSAGE, INS_TITLE;
  static const Row MED_WHITE, MED_ALT, MED_NUM_WHITE, LG_NUM_WHITE;
};

// Makes a button from the shared textures whose names begin with `stTextures`, "gold" for one, perhaps with something
// in its middle.
Ref<glaze::TextureButton> mkGlazeButton(SpriteXAbstract* sprite, std::string_view stTextures,
                                        const Callback<void(const std::string& name)>& clickAction,
                                        glaze::DisplayObject* caption = nullptr);

}  // namespace blackjack::classic
