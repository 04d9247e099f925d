/*
 * Supplies the classic table's text styles and its textured buttons. The styles grow in steps: one
 * helper sets typeface and size, a second adds centring and shrinking, and the rows add colour,
 * alignment or number format before finishing. The button maker is separate and takes its caption
 * ready-made.
 */
#include "games/blackjack/views/game/BlackjackTFHelper.h"

#include "display/SpriteX.h"
#include "display/layout/HelperDob.h"
#include "display/layout/Layr.h"
#include "display/text_rendering/StyleText.h"
#include "display/text_rendering/number_formatting/Numformat.h"
#include "games/blackjack/controllers/BlackjackAssets.h"

namespace blackjack::classic {

namespace blackjackTFHelper_cpp {

constinit const Ktypeface ktypefaceAleo{"Aleo"};

BuilderStyleText aleo(double size) {
  return StyleText::build().ktypeface(ktypefaceAleo).size(size);
}

// Later calls on the returned builder replace these defaults: DIALOG_TITLE moves its text to the
// top, and DIALOG_MESSAGE wraps as well as shrinks.
BuilderStyleText centered(double size) {
  return aleo(size).centerXY().ktextfit(Ktextfit::Shrink);
}

}  // namespace blackjackTFHelper_cpp

using blackjackTFHelper_cpp::aleo, blackjackTFHelper_cpp::centered;

// Each row holds a function that makes its style, not the style itself. That is what lets
// constinit hold, since nothing has to be built at run time before the rows can be used.
constinit const BlackjackTFHelper::Row BlackjackTFHelper::HELP_DIALOG{[] { return aleo(42).finish(); }},
    BlackjackTFHelper::HELP_TITLE{[] { return aleo(90).centerX().finish(); }},
    BlackjackTFHelper::DIALOG_BUTTON{[] { return centered(54).color(0).finish(); }},
    BlackjackTFHelper::DIALOG_BUTTON_SM{[] { return centered(42).color(0x422115).finish(); }},
    BlackjackTFHelper::DIALOG_TITLE{[] { return centered(70).kalignY(Kalign::Top).finish(); }},
    BlackjackTFHelper::DIALOG_MESSAGE{[] { return centered(50).ktextfit(Ktextfit::WrapShrink).finish(); }},
    BlackjackTFHelper::INS_TITLE{[] { return centered(56).kalignY(Kalign::Top).finish(); }},
    BlackjackTFHelper::MED_WHITE{[] { return centered(46).finish(); }},
    BlackjackTFHelper::MED_ALT{[] { return centered(46).color(0x7BC1FF).finish(); }},
    BlackjackTFHelper::MED_NUM_WHITE{[] { return centered(46).numformat(Knumformat::Integer).finish(); }},
    BlackjackTFHelper::LG_NUM_WHITE{[] { return centered(80).numformat(Knumformat::Integer).finish(); }};

Ref<glaze::TextureButton> mkGlazeButton(SpriteXAbstract* sprite, std::string_view stTextures,
                                        const Callback<void(const std::string&)>& clickAction, DisplayObject* caption) {
  // "btn_gold" in the state "up" becomes "buttons/btn_gold_up", so a set needs textures for up,
  // down and over.
  auto texture = [&](std::string_view stState) {
    return sprite->mkTexture(BlackjackAssets::txShared(text("buttons/", stTextures, "_", stState)));
  };
  auto button = make<glaze::TextureButton>(texture("up"), texture("down"), texture("over"));
  button->clickAction = clickAction;
  // The negative growth makes the box smaller than the button, which keeps the caption off its
  // border.
  if (caption) HelperDob::addFitted(button, caption, button->getBounds(button).grown(-30, -12));
  return button;
}

}  // namespace blackjack::classic
