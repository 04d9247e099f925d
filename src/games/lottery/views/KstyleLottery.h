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
  // Of a number that can be picked.
  static Ref<StyleButton> styleNumber(bool fUltraball);
  static Ref<StyleText> styleAller50PtBoldWhite();
  static Ref<StyleText> styleCurseCasual120PtDarkGray();

  // The ground of a ticket, and its numbers. With a drawing, only those are lit that it has.
  static void addTicket(SpriteXAbstract* row, double width, double height);
  static void addNumbers(SpriteXAbstract* row, const Numbers& numbers, double height, const Numbers& drawn = {});
  // Coins, gems or both, side by side in the box.
  static void addPrize(SpriteXAbstract* view, const Prize& prize, const Rect& box, double size, uint32_t color);
};

}  // namespace lottery
