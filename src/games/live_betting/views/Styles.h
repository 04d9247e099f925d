#pragma once

#include "core/helpers/Delayer.h"
#include "display/buttons/ButtonText.h"
#include "display/layout/Put.h"
#include "display/slicing_tiling/Slice.h"
#include "display/styles/StyleRow.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "gamekit/sports/views/SportsViews.h"
#include "gamekit/sports/views/SpriteHeaderBar.h"
#include "gamekit/sports/views/StripedRows.h"
#include "games/live_betting/model/LiveBettingCommon.h"
#include "games/live_betting/views/KsoundLiveBetting.h"
#include "platform/glaze/Shapes.h"

namespace display {
class StyleListbox;
}

namespace live_betting {

constexpr double kWidthRoom = 2880, kHeightRoom = 2160, kHeightTopBar = 520;
constexpr uint32_t kWhite = 0xFFFFFF, COLOR_SCORE = 0x006699, kGreen = 0x00A14B, kRed = 0xC62F3B, kGold = 0xFFD24A;

// The full name of one of the game's textures.
inline std::string tx(std::string_view name) {
  return text("games/live_betting/", name);
}

// The game's text styles. All are centred, and none wraps. All but the last two have the colour of the score.
struct KStyleTextLiveBetting {
  static const StyleRow<StyleText> Label35, Label35Bold, Label40, Label40Bold, Label45, Label45Bold, Label50,
      Label50Bold, Label55Bold, Label60, Label60Bold, Label70, Label70Bold, Label80, Label80Bold, Label86Bold,
      Label90Bold, Label100, Label100Bold, Label120, Label140Bold, LabelBetAgain, LabelBet;
};
using KText = KStyleTextLiveBetting;

inline Ref<StyleText> white(const Ref<StyleText>& style) {
  return tinted(style, kWhite);
}
Ref<StyleText> wrapping(const Ref<StyleText>& style, const Kalign* kalignX = Kalign::Center);

struct KstyleLiveBetting {
  // Buttons in green, red and blue.
  static const StyleRow<StyleButton> styleButtonOK, styleButtonCancel, styleButtonNormal;
  static const StyleRow<StyleButton> styleTabBig, styleTabSmall, styleButtonRow;
  static const StyleRow<StyleToggle> styleCheckbox;
  static const StyleRow<StyleListbox> styleListbox;
};

// A button with the pictures `name` + "_up", "_over" and "_down". It looks the same while it is disabled.
BuilderStyleButtonTx buildButton(std::string_view name);

// The logo of a sport's league, in size "lg" or "sm".
std::string txnameLeague(const KSport* ksport, std::string_view stSize);

// The pale frame of all panels. The title is in a band at its top.
constexpr double dyHeader = 110, dxMargin = 30;
void addFrame(SpriteXAbstract& sprite, const Rect& frame, const FString& stTitle, const Ref<StyleText>& style);
// Adds a close button at the frame's upper right corner.
Ref<Button> addCloseButton(SpriteXAbstract& sprite, const Rect& frame, const SpriteXAbstract::Clicked& functionClick);
// Makes a button with a second, smaller line.
Ref<Button> mkButtonOfTwoLines(SpriteXAbstract& sprite, const Ref<StyleButton>& style, const FString& st,
                               const FString& stFooter, Point size, const SpriteXAbstract::Clicked& functionClick);
// Adds a plate in a team's colour, with the team's name at its right end.
void addPlate(SpriteXAbstract& sprite, const std::string& txname, const Rect& box,
              const std::optional<ColorPair>& colors, std::string_view stName, const Ref<StyleText>& style);
// Makes an amount with a coin before it.
Ref<DisplayObject> mkCoins(SpriteXAbstract& sprite, double coins, const Ref<StyleText>& style);

// The look of the lists on the panels: their header, and their rows.
SpriteHeaderBar::Look lookOfHeader(double width, double height);
Ref<SpriteOddEvenListItem> mkRow(LazyimgTabPanelEntry& entry);

}  // namespace live_betting
