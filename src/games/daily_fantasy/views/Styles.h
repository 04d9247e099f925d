#pragma once

#include "display/buttons/ButtonText.h"
#include "display/layout/Layr.h"
#include "display/styles/StyleRow.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "gamekit/sports/views/SportsViews.h"
#include "gamekit/sports/views/SpriteHeaderBar.h"
#include "gamekit/sports/views/StripedRows.h"
#include "games/daily_fantasy/model/DFSCommon.h"

namespace display {
class StyleListbox;
}

namespace daily_fantasy {

struct RosterData;

constexpr double kWidthRoom = 2880, kHeightRoom = 2160;
double heightRow();

constexpr uint32_t kWhite = 0xFFFFFF, kBlue = 0x4B8BC7, kGrey = 0x595959, kYellow = 0xFFD900, kGold = 0xFFCB00;

// The full name of one of the game's textures.
inline std::string tx(std::string_view name) {
  return text("games/daily_fantasy/", name);
}

// The game's text styles. All are centred, and none wraps. Those whose names begin with Label are black.
struct KStyleTextDFS {
  static const Ktypeface ArvoBold;
  static const StyleRow<StyleText> LabelTinyBold, LabelSmall, LabelSmallBold, LabelSmallerBold, LabelMedium,
      LabelMediumBold, LabelLarge, LabelLargeBold;
  static const StyleRow<StyleText> styleTextTab, styleTextTabSelected, styleTextTabSelectedPopup, styleTextArvoBold;
};
// A copy of a style that begins at the left, and wraps.
Ref<StyleText> wrapped(const Ref<StyleText>& style, uint32_t color);

struct KstyleDFS {
  static const StyleRow<StyleButton> styleButtonDefault, styleButtonDefaultMediumText, styleButtonSecondary,
      styleButtonTertiary, styleButtonInvisible, styleTab;
  static const StyleRow<StyleDropdown> styleDropdown;
  static const StyleRow<StyleTextinput> styleTextInput;
  // The first is white with a grey thumb; the second has no background, and the dialogs' scroll bar.
  static const StyleRow<StyleListbox> styleListboxWhite, styleListboxClear;
};
// A button that consists of its text alone, and may have another style while it is selected.
Ref<StyleButton> styleTextButton(const Ref<StyleText>& style, const Ref<StyleText>& styleSelected = nullptr);

// The look that the white lists of contests and of entries share: their header, and their stripes.
SpriteHeaderBar::Look lookOfDashHeader(double width, double height);
SpriteOddEvenListItem::Grounds groundsOfDashRow();

// The frame of a line-up: a header for title and controls, over a dark body.
constexpr double dyLineupHeader = 175, dyTopLineup = 221, dyBotLineup = 60, dxRightLineup = 85;
Ref<DisplayObject> mkLineupFrame(SpriteXAbstract& sprite, std::string_view name, double width, double height);

Ref<Button> mkButtonHelp(SpriteXAbstract& sprite, const SpriteXAbstract::Clicked& functionClick);
Ref<Button> mkButtonClose(SpriteXAbstract& sprite, const SpriteXAbstract::Clicked& functionClick);
// Makes an athlete's picture, as a square. It appears once it has been loaded, and is released with `txman`.
Ref<DisplayObject> makeHeadshot(Txman* txman, const RosterData& athlete, double size);
// The icon of an injury or an alert; empty for an athlete who has neither.
std::string txnameStatus(const RosterData& athlete);
// Puts texts and coins in a row, each coin as high as the texts. An empty text stands for a coin.
Ref<Container> mkLineWithCoins(SpriteXAbstract& sprite, const Ref<StyleText>& style, const std::vector<FString>& rgst);

}  // namespace daily_fantasy
