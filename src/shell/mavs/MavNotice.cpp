#include "shell/mavs/MavNotice.h"

#include "app/shell_communication/Linkshell.h"

namespace shell {

MavNoticeCoins::MavNoticeCoins(Autocleaner* owner, const Callback<void()>& functionClose, const FString& stTitle,
                               const FString& stMessage)
    : MavNotice(owner, functionClose, stTitle ? stTitle : FS("Not enough Coins"),
                stMessage ? stMessage : FS("Sorry but you do not have enough Coins for this.")) {}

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
    : MavNotice(owner, functionClose, stTitle ? stTitle : FS("Not enough Gems"),
                stMessage ? stMessage : FS("Sorry but you do not have enough Gems for this.")) {}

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
    : MavNotice(
          owner, functionClose, stTitle ? stTitle : FS("Your Level is too low"),
          stMessage ? stMessage : FS("Sorry but you need to level up before you can do this!  Keep playing games!")) {}

MavNoticeMember::MavNoticeMember(Autocleaner* owner, const Callback<void()>& functionClose, const FString& stTitle,
                                 const FString& stMessage)
    : MavNotice(owner, functionClose, stTitle ? stTitle : FS("Membership Required"),
                stMessage ? stMessage : FS("Sorry but you must be VIP or Elite to do this.")) {}

void MavNoticeMember::command_buyMembership() {
  command_close();
  Linkshell::instance().command_openPaymentCenterForMembership();
}

}  // namespace shell
