#pragma once

#include "display/SpriteX.h"
#include "games/lottery/model/Lotto.h"

namespace lottery {

struct KstyleLottery {
  static constexpr uint32_t colorGold = 0xFFE08A, colorInk = 0x2B1724;
  static std::string txname(std::string_view name) { return text("games/lottery/", name); }

  static Ref<StyleButton> styleButtonLottery();
  static Ref<StyleButton> styleMyTickets();
  static Ref<StyleButton> styleBuyCards();
  // The style of a number that the player can pick.
  static Ref<StyleButton> styleNumber(bool fUltraball);
  static Ref<StyleText> styleAller50PtBoldWhite();
  static Ref<StyleText> styleCurseCasual120PtDarkGray();

  // These functions add a ticket's background and its numbers. If drawn numbers are given, only those are lit.
  static void addTicket(SpriteXAbstract* row, double width, double height);
  static void addNumbers(SpriteXAbstract* row, const Numbers& numbers, double height, const Numbers& drawn = {});
  // Adds a prize: coins, gems or both, side by side in the box.
  static void addPrize(SpriteXAbstract* view, const Prize& prize, const Rect& box, double size, uint32_t color);
};

}  // namespace lottery
