/*
 * Shows modal notices for refused requests, for lost answers and for a long silence of the server.
 * They all pass through `tell`, which shows nothing and returns null once `GameServer` reports
 * `fToldOfEnd`.
 */
#include "app/room_interface/Unanswered.h"

#include "display/message_boxes/Messagebox.h"
#include "server/gameserver/connection/GameServer.h"

namespace app {
namespace unanswered_cpp {

Ref<Dialog> tell(Autocleaner* owner, const FString& stTitle, const FString& st) {
  if (GameServer::instance().fToldOfEnd()) return nullptr;
  auto dialog = make<MessageboxNotice>(owner, KstyleDialog::Standard, stTitle, st);
  dialog->showModal(Kmodal::Shell);
  return dialog;
}

}  // namespace unanswered_cpp

void showRefusal(Autocleaner* owner, Kserror kserror) {
  if (kserror == Kserror::InsufficientMoney) {
    return void(unanswered_cpp::tell(owner, LS("qy.room.short.title"), LS("qy.room.short.text")));
  }
  // A full place has its own sentence; other refusals show the error's code in a general one.
  FString st = kserror == Kserror::Full ? LS("qy.room.refusal.full") : LS("qy.room.refusal.text", getCode(kserror));
  unanswered_cpp::tell(owner, LS("qy.room.refusal.title"), st);
}

void showNoAnswer(Autocleaner* owner) {
  unanswered_cpp::tell(owner, LS("qy.room.lost.title"), LS("qy.room.lost.text"));
}

NoticeOfSilence::NoticeOfSilence(Autocleaner* owner) : SubscriberBase(owner) {
  GameServer::instance().silenceChanged.add({this, &NoticeOfSilence::onSilenceChanged});
}

void NoticeOfSilence::onSilenceChanged() {
  if (fDisposed()) return;
  // The old notice goes before a new one may come, so repeated signals never stack two of them.
  if (m_dialog) m_dialog->dispose();
  if (GameServer::instance().fKeptWaiting()) {
    m_dialog = unanswered_cpp::tell(this, LS("qy.room.silent.title"), LS("qy.room.silent.text"));
  }
}

}  // namespace app
