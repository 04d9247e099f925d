/*
 * Ties a round to one stay in a room: the visit remembers the room it began in, and disposes
 * itself once the current one differs.
 */
#include "app/room_interface/Visit.h"

#include "app/room_interface/PlaceController.h"

namespace app {

Visit::Visit(std::string stGame)
    : SubscriberBase(PlaceController::instance()),
      round(make<Round>(this, std::move(stGame))),
      m_room(PlaceController::instance()->roomCurrent().get()) {
  PlaceController::instance()->leftOldRoom.add({this, &Visit::onLeftOldRoom});
}

void Visit::onLeftOldRoom() {
  if (PlaceController::instance()->roomCurrent().get() != m_room) dispose();
}

}  // namespace app
