/*
 * Builds the dialog for one loyalty reward: a centred title, an icon on the left and a text in the
 * right half. The reward is read during construction alone, so a later change of its value doesn't
 * reach the text.
 */
#include "app/loyalty_rewards/DialogLoyaltyPopup.h"

#include "core/helpers/HelperNumber.h"
#include "display/layout/Layr.h"
#include "display/slicing_tiling/Slice.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "server/server_objects/loyalty_rewards/Loyalty.h"

namespace app {

DialogLoyaltyPopup::DialogLoyaltyPopup(Autocleaner* owner, const Loyalty* loyalty, const Clicked& functionOnDismissed)
    : Dialog(owner,
             KstyleDialog::Standard->clone()
                 .txnameBackground("shared/ui/dialogs/loyalty_background")
                 .sliceBackground(Slice9(45, 45, 45, 45))
                 .finish(),
             nullptr, 1900, 1150, {}, false, false) {
  const Kloyalty& kloyalty = *loyalty->kloyalty;
  double xMiddle = widthContent() / 2;
  Layr::centerX(xMiddle, mkImage("shared/icons/loyalty/title").get(), spriteContent());
  // Without an icon its space stays empty; the text doesn't move.
  if (!kloyalty.txnameIconPopup.empty()) {
    Ref<ImageX> icon = mkImage(std::string(kloyalty.txnameIconPopup));
    icon->setPosition(-50, 250);
    spriteContent()->addChild(icon);
  }
  // The text starts at the middle and is half the content wide, so it ends at the right edge;
  // starting at 400, its height reaches the bottom.
  Ref<Label> label =
      mkLabel(LS(text("qy.loyalty.popup.", kloyalty.nameIdentifier), HelperNumber::format(loyalty->value(), 1)),
              KstyleText::BodyLarge->clone().centerY().finish(), xMiddle, heightContent() - 400);
  label->setPosition(xMiddle, 400);
  spriteContent()->addChild(label);
  if (functionOnDismissed) triggers().add(trig_buttonClose, this, functionOnDismissed);
}

}  // namespace app
