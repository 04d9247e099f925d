/*
 * Turns a currency and a font choice into the texture name and the text style that a winnings
 * label needs.
 */
#include "games/slotmachine/views/LabelSlotWinnings.h"

#include "display/text_rendering/Label.h"
#include "display/text_rendering/number_formatting/Numformat.h"
#include "games/slotmachine/model/ConfigSlotMachine.h"
#include "server/server_objects/currency/Kcurrency.h"

namespace slotmachine {
// Currencies are compared by address, so only the shared instances of the two tournament
// currencies match. Any other one gets the coin's picture.
std::string txnameOfCurrency(const Kcurrency* kcurrency, double sizeIcon) {
  if (kcurrency == Kcurrency::TourneyCredit) return kTxDefaults + "/ui/tourney_credit";
  if (kcurrency == Kcurrency::TourneyScore) return kTxDefaults + "/ui/tourney_score";
  return kcurrency ? gamekit::LabelWinnings::txnameCoin(sizeIcon) : "";
}

Ref<StyleText> styleOfNumbers(KfontSlot kfont, double size, uint32_t color) {
  // The order is that of `KfontSlot`, whose value is the index: `Payout` is 2 and gives
  // "payout_number". A new font must take the same place in both.
  static const Ktypeface kTypefaces[] = {Ktypeface("number_font"), Ktypeface("freespin_font"),
                                         Ktypeface("payout_number")};
  return StyleText::build()
      .ktypeface(kTypefaces[int(kfont)])
      .size(size)
      .color(color)
      .numformat(Knumformat::Integer)
      .finish();
}

LabelSlotWinnings::LabelSlotWinnings(Autocleaner* owner, Txman* txman, const Kcurrency* kcurrency,
                                     const Ref<StyleText>& style, const Rect& box, double sizeIcon, double dyIcon)
    : LabelWinnings(owner, txman, style, box, txnameOfCurrency(kcurrency, sizeIcon), sizeIcon, dyIcon) {}

}  // namespace slotmachine
