#include "app/room_interface/Unanswered.h"

#include "app/charms/MavPendingCharmPayouts.h"
#include "app/room_interface/messages/SreqRoom.h"
#include "core/helpers/Delayer.h"
#include "display/message_boxes/Messagebox.h"
#include "server/gameserver/connection/GameServer.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace app {
namespace unanswered_cpp {

constexpr int32_t kDtickPatience = 15'000;

// An answer is only missed when a later one comes, so something harmless is asked.
void probe(Sreq* sreq) {
  if (!sreq->fDisposed()) SreqGetSlots().send();
}

void tell(Sreq* sreq, Autocleaner* owner) {
  if (sreq->fDisposed() || GameServer::instance().fToldOfEnd()) return;
  make<MessageboxNotice>(owner, KstyleDialog::Standard, LS("qy.room.silent.title"), LS("qy.room.silent.text"))
      ->showModal(Kmodal::Shell);
}

}  // namespace unanswered_cpp

void watchAnswer(Autocleaner* owner, const Ref<Sreq>& sreq) {
  using namespace unanswered_cpp;
  make<CancellableCallback<>>(owner, Callback<void()>{sreq.get(), &probe})->doCallbackOnDelay(kDtickPatience);
  make<CancellableCallback<>>(owner, Callback<void()>{sreq.get(), &tell, owner})->doCallbackOnDelay(2 * kDtickPatience);
}

double coinsUntold() {
  PlayerMe* me = Pcache::playerMe();
  return me->coinBalanceServer() - me->coinBalance() - MavPendingCharmPayouts::coinsHeldBack();
}

}  // namespace app
