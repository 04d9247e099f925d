#pragma once

#include <numbers>

#include "base/Geometry.h"
#include "games/blackjack/model/ClassicTable.h"

namespace blackjack::classic {

struct DisplayLayout {
  base::Point at() const { return {x, y}; }

  // Puts a display object at this place: by its middle, or without `fAlignCenterPivot` by its pivot as it is.
  template <class Target>
  void build(const Target& target, bool fAlignCenterPivot = true) const {
    if (fAlignCenterPivot) target->alignPivot();
    target->setPosition(x, y);
    target->setScale(scale);
    target->setRotation(rotation * std::numbers::pi / 180);
  }

  double x = 0, y = 0, scale = 1;
  double rotation = 0;  // degrees
};

// Where things lie on the classic table.
struct BlackjackLayout {
  using Row = DisplayLayout;

  // Places in the room.
  static constexpr Row RESOLUTION{2880, 2160}, CENTER{1440, 1080}, TABLE = CENTER;
  static constexpr Row DEALER{1440, 2060}, DEALER_LABEL{1440, 1780}, DEALER_HAND{1440, 1630};
  static constexpr Row INSURANCE_WINDOW{1440, 725}, HELP_WINDOW{1440, 1380};
  static constexpr Row BTN_HELP{190, 2030}, AUTOPLAY_MESSAGES{1910, 2030};
  static constexpr Row PLAY_BUTTON_DOUBLE{1950, 2000}, PLAY_BUTTON_HIT{2300, 2000}, PLAY_BUTTON_STAND{2650, 2000};
  static constexpr Row BET_TOTAL_BG{1300, 2030};  // the bar's left end
  static constexpr Row BET_BUTTON_LOWER{1440, 2030}, BET_BUTTON_RAISE{1650, 2030}, BET_BAR_BET_TEXT{1860, 2030},
      BET_BAR_COIN{2005, 2030}, BET_BAR_TOTAL{2260, 2030}, BET_BUTTON{2625, 2000};

  // The six seats, the player's own at the right end and the others from the left. The scale is that of their avatars.
  static constexpr Row PLAYER[kCseat] = {{2600, 1000, 2}, {280, 1000, 2}, {740, 900, 2},
                                         {1200, 800, 2},  {1680, 800, 2}, {2140, 900, 2}};
  // The dealer's figure, from DEALER; and the dealer's hand in the room, from which cards come.
  static constexpr Row DEALER_FIGURE{-860, -130}, DEALER_DECK{700, 1790, 0.3, -40};

  // Places in a seat, from its origin.
  static constexpr Row PLAYER_AVATAR{0, 600}, PLAYER_TIMER{0, 90}, PLAYER_BANK_COIN{-155, 110};
  static constexpr Row PLAYER_BET_TEXT{0, 240}, PLAYER_BET_COIN{150, 240}, PLAYER_MONEY_PILE{-170, 240, 0.75};
  static constexpr Row RESULT_STAMP{0, -625}, PLAYER_WINNINGS{0, -115};
  static constexpr Row HAND_CARD_HOLDER{0, -100}, SPLIT_WINDOW{0, -375};

  // Places in a seat's card holder: of the hand that is spread out, and of the others.
  static constexpr Row CARD_HAND_OPEN{0, -65, 0.6};
  static constexpr Row CARD_STACK[] = {{-110, -65}, {110, -65}, {-110, -365}, {110, -365}};

  static constexpr Row SPLIT_WINDOW_YES{-85, 25}, SPLIT_WINDOW_NO{85, 25};
  static constexpr Row INSURANCE_WINDOW_TITLE{0, -215}, INSURANCE_WINDOW_DIVIDER{0, -155},
      INSURANCE_WINDOW_BODY{0, -85}, INSURANCE_WINDOW_AMOUNT{0, 25}, INSURANCE_WINDOW_YES{-160, 135, 0.75},
      INSURANCE_WINDOW_NO{160, 135, 0.75};

  // Places on the help page, from its middle.
  static constexpr Row HELP_WINDOW_HIT{150, -450, 0.5}, HELP_WINDOW_STAND{150, -275, 0.5},
      HELP_WINDOW_DOUBLE{150, -100, 0.5}, HELP_WINDOW_HAND0{75, 150, 0.65}, HELP_WINDOW_HAND1{200, 150, 0.65};
};

}  // namespace blackjack::classic
