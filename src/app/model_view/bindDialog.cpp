/*
 * Supplies the makers of standard message boxes for notices and waiting, and hands them to the
 * general `bindDialog`, which shows and removes them as a property changes. The yes-or-no question
 * is the exception: it follows no property and is shown at once.
 */
#include "app/model_view/bindDialog.h"

namespace app {

void bindNotice(Autocleaner* owner, Broadcast* broadcast, Prop prop, const FString& st, const FString& stTitle,
                const Messagebox::Told& functionClear) {
  // The bound arguments come first and the property's value last, so `st` ends the list although
  // `MessageboxNotice` takes it before the callback.
  auto mkNotice = [](Autocleaner* owner, const FString& stTitle, const Messagebox::Told& functionClear,
                     const FString& st) -> Ref<Dialog> {
    return make<MessageboxNotice>(owner, KstyleDialog::Standard, stTitle, st, functionClear);
  };
  bindDialog(owner, broadcast, prop, st, {owner, mkNotice, stTitle, functionClear});
}

void bindWait(Autocleaner* owner, Broadcast* broadcast, Prop prop, const bool& f, const FString& stMessage) {
  // This maker takes no value: the flag decides only when the box is there, and the message is
  // bound beforehand.
  auto mkWait = [](Autocleaner* owner, const FString& stMessage) -> Ref<Dialog> {
    return make<MessageboxWaitIndicator>(owner, KstyleDialog::Standard, FString(), stMessage);
  };
  bindDialog(owner, broadcast, prop, f, {owner, mkWait, stMessage});
}

void bindWait(Autocleaner* owner, Broadcast* broadcast, Prop prop, const FString& stMessage, const FString& stTitle) {
  // Here the message is the property itself, so a changed text replaces the box with a new one,
  // and an empty `FString` takes it away.
  auto mkWait = [](Autocleaner* owner, const FString& stTitle, const FString& stMessage) -> Ref<Dialog> {
    return make<MessageboxWaitIndicator>(owner, KstyleDialog::Standard, stTitle, stMessage);
  };
  bindDialog(owner, broadcast, prop, stMessage, {owner, mkWait, stTitle});
}

void ask(Autocleaner* owner, const FString& stTitle, const FString& stQuestion, const Messagebox::Told& functionYes) {
  make<MessageboxYesNo>(owner, KstyleDialog::Standard, stTitle, stQuestion, functionYes)->showModal(Kmodal::Shell);
}

}  // namespace app
