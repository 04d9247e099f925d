#include "shell/mavs/MavNotice.h"

#include "app/shell_communication/Linkshell.h"

namespace shell {

MavNoticeCoins::MavNoticeCoins(Autocleaner* owner, const Callback<void()>& functionClose, const FString& stTitle,
                               const FString& stMessage)
    : MavNotice(owner, functionClose, stTitle ? stTitle : LS("qy.shell.notice.coins.title"),
                stMessage ? stMessage : LS("qy.shell.notice.coins")) {}

void MavNoticeCoins::command_buyCharms() {
  command_close();
  Linkshell::instance().command_openCharmStore();
}

void MavNoticeCoins::command_buyCoinBox() {
  command_close();
  Linkshell::instance().command_openCoinSale();
}

MavNoticeGems::MavNoticeGems(Autocleaner* owner, const Callback<void()>& functionClose, const FString& stTitle,
                             const FString& stMessage)
    : MavNotice(owner, functionClose, stTitle ? stTitle : LS("qy.shell.notice.gems.title"),
                stMessage ? stMessage : LS("qy.shell.notice.gems")) {}

void MavNoticeGems::command_earnFreeGems() {
  command_close();
  Linkshell::instance().command_openGemCentral();
}

void MavNoticeGems::command_buyGems() {
  command_close();
  BrannockLinkShell::instance().command_openPaymentCenterForGems();
}

MavNoticeLevel::MavNoticeLevel(Autocleaner* owner, const Callback<void()>& functionClose, const FString& stTitle,
                               const FString& stMessage)
    : MavNotice(owner, functionClose, stTitle ? stTitle : LS("qy.shell.notice.level.title"),
                stMessage ? stMessage : LS("qy.shell.notice.level")) {}

MavNoticeMember::MavNoticeMember(Autocleaner* owner, const Callback<void()>& functionClose, const FString& stTitle,
                                 const FString& stMessage)
    : MavNotice(owner, functionClose, stTitle ? stTitle : LS("qy.shell.notice.member.title"),
                stMessage ? stMessage : LS("qy.shell.notice.member")) {}

void MavNoticeMember::command_buyMembership() {
  command_close();
  Linkshell::instance().command_openPaymentCenterForMembership();
}

}  // namespace shell
