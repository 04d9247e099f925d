#include "games/slotmachine/CaskSlotMachine.h"

#include "games/slotmachine/mavs/MavRoomSlotMachine.h"
#include "games/slotmachine/views/ViewRoomSlotMachine.h"

namespace slotmachine {
namespace caskSlotMachine_cpp {

// Cancels the loading of a view. The view ends at once, since the next machine's art and fonts have the same names.
struct Loading : Cancellable {
  explicit Loading(ViewRoomSlotMachine* view) : view(view) {}
  void cancel() override {
    if (view && !view->fRevealed()) view->dispose();
  }
  const Weak<ViewRoomSlotMachine> view;
};

}  // namespace caskSlotMachine_cpp

Ref<MavRoom> CaskSlotMachine::buildMav(Autocleaner* owner, Room* room) {
  return make<MavRoomSlotMachine>(owner, room);
}

Ref<Cancellable> CaskSlotMachine::buildView(Autocleaner* owner, MavRoom* mavRoom, const Built& functionReadyToShow) {
  return make<caskSlotMachine_cpp::Loading>(
      make<ViewRoomSlotMachine>(owner, static_cast<MavRoomSlotMachine*>(mavRoom), functionReadyToShow).get());
}

}  // namespace slotmachine
