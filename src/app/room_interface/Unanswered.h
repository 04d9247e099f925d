#pragma once

#include "core/broadcasting/SubscriberBase.h"
#include "server/gameserver/messages/Kserror.h"

namespace display {
class Dialog;
}

// What the player is told when the server refuses a request or doesn't answer.
namespace app {

// Shows the notice for a refusal that has no sentence of its own, and for an answer that never came.
void showRefusal(Autocleaner* owner, Kserror kserror);
void showNoAnswer(Autocleaner* owner);

// A notice that says "No Answer" while a screen has been waiting for long, and goes when the wait ends. The shell has
// one.
class NoticeOfSilence : public SubscriberBase {
 public:
  explicit NoticeOfSilence(Autocleaner* owner);

 private:
  void onSilenceChanged();

  Weak<Dialog> m_dialog;
};

}  // namespace app
