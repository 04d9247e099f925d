#pragma once

#include "display/buttons/ButtonText.h"
#include "display/dialogs/StyleDialog.h"
#include "display/layout/Put.h"
#include "display/styles/StyleRow.h"
#include "display/text_rendering/Label.h"
#include "display/text_rendering/LabelIcon.h"
#include "display/texture_assets/ImageX.h"
#include "games/bet_zone/model/Enumerations.h"

namespace display {
class StyleListbox;
}

namespace bet_zone {

// The text and button styles of the two dialogs, for a dark ground.
struct KstyleZurozur {
  static const StyleRow<StyleText> styleTextTitle, styleTextBlueTitle, styleTextNormal, styleTextNormalAlpha,
      styleTextDate, styleTextBet, styleTextWin, styleTextWinningsLarge, styleTextNormalCoin, styleTextNormalLarge,
      styleTextExtraLarge, styleTextBetLarge, styleTextWinLarge, styleTextGain, styleTextGainBold, styleTextTotal,
      styleTextTotalBold;
  static const StyleRow<StyleButton> styleButtonPrimary, styleButtonTab, styleButtonRow, styleButtonSlider,
      styleButtonBetRange, styleButtonTextinput;
  static const StyleRow<StyleDropdown> styleDropdown;
  static const StyleRow<StyleDialog> styleDialog;
  static const StyleRow<StyleTextinput> styleTextinput;
  static const StyleRow<StyleListbox> styleListbox;
};

}  // namespace bet_zone
