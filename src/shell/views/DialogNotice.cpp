#include "shell/views/DialogNotice.h"

#include <algorithm>

#include "display/buttons/ButtonText.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "shell/mavs/MavNotice.h"

namespace shell {

DialogNotice::DialogNotice(Autocleaner* owner, MavNotice* mav)
    : Dialog(owner, KstyleDialog::Standard, nullptr, 1500, 300, mav->stTitle, true) {
  auto offer = [this](const Ref<StyleButton>& styleButton, std::string_view stkey, const Clicked& functionClick) {
    addBottomButton(mkButtonText(styleButton, LS(stkey), -1, -1, functionClick), false);
  };
  std::string txname = "shell_new/icons/level";
  if (auto* coins = dynamic_cast<MavNoticeCoins*>(mav)) {
    txname = "shared/icons/coin_super";
    offer(style()->styleButtonBuy(), "qy.shell.menu.buy_coins", {coins, &MavNoticeCoins::command_buyCoinBox});
    offer(style()->styleButtonConfirm(), "qy.shell.menu.buy_charms", {coins, &MavNoticeCoins::command_buyCharms});
  } else if (auto* gems = dynamic_cast<MavNoticeGems*>(mav)) {
    txname = "shared/icons/gem_super";
    offer(style()->styleButtonBuy(), "qy.shell.menu.buy_gems", {gems, &MavNoticeGems::command_buyGems});
    offer(style()->styleButtonConfirm(), "qy.shell.menu.free_gems", {gems, &MavNoticeGems::command_earnFreeGems});
  } else if (auto* member = dynamic_cast<MavNoticeMember*>(mav)) {
    txname = "shell_new/icons/member";
    offer(style()->styleButtonBuy(), "qy.shell.notice.become_member",
          {member, &MavNoticeMember::command_buyMembership});
  } else {
    addConfirmButton();
  }

  Ref<ImageX> picture = mkImage(txname, 300, 300);
  Ref<Label> label = mkLabel(mav->stMessage, style()->styleTextMessagebox(), widthContent() - 370);
  label->setX(370);
  double height = std::max(picture->height(), label->height());
  Layr::centerY(height / 2, {picture, label}, spriteContent());
  resizeContent(widthContent(), height);
}

}  // namespace shell
