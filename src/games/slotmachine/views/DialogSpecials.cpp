/*
 * Builds small dialogs that set a picture beside a sentence, with a confirm button. The base
 * constructor does all the layout, and each derived one merely hands it a texture name and two
 * localized strings.
 */
#include "games/slotmachine/views/DialogSpecials.h"

#include "display/layout/HelperDob.h"
#include "display/layout/Layr.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "games/slotmachine/model/ConfigSlotMachine.h"

namespace slotmachine {

DialogSpecial::DialogSpecial(Autocleaner* owner, const std::string& txname, const FString& stTitle,
                             const FString& stText)
    : Dialog(owner, KstyleDialog::Standard, nullptr, 1600, 640, stTitle, true) {
  Ref<ImageX> picture = mkImage(txname);
  HelperDob::scaleToFit(picture, 560, heightContent());
  Ref<Label> label = mkLabel(stText, KstyleText::BodyLarge, 940);
  // The picture must have been scaled by now, because the row is centred by its members' widths.
  // At most 560 for the picture, 80 between and 940 for the text add up to 1580.
  Layr::listH(Krefpt::Center, widthContent() / 2, {picture, 80, label}, spriteContent());
  Layr::centerY(heightContent() / 2, {picture, label});
  addConfirmButton();
}

DialogBonusFreeSpins::DialogBonusFreeSpins(Autocleaner* owner, int cspin)
    : DialogSpecial(owner, kTxDefaults + "/pieces/scatter", LS("qy.slotmachine.bonus_spins"),
                    LS("qy.slotmachine.bonus_spins.text", cspin)) {}

DialogFindPellora::DialogFindPellora(Autocleaner* owner)
    : DialogSpecial(owner, "shared/mascots/pellora_001", LS("qy.slotmachine.find_pellora"),
                    LS("qy.slotmachine.find_pellora.text")) {}

}  // namespace slotmachine
