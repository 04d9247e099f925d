#pragma once

#include <set>

#include "core/broadcasting/SubscriberBase.h"

namespace server {
struct ServerpushGiftReceived;
}
namespace app {
class MavRoom;
class MavSeat;
struct SretvalGetSlots;
}  // namespace app

namespace rooms {

struct ServerpushEcho;

// Handles the echoes by which the clients in a suite tell each other that a seat is to be given up, closed or opened,
// and that a gift flies. Each client gives up only the seat of its own player. The room's seats know who sits where.
class SubscriberCondoMessages : public SubscriberBase {
 public:
  using Throw = Callback<void(int32_t useridFrom, const std::string& url)>;

  SubscriberCondoMessages(Autocleaner* owner, MavRoom* mavRoom, const Throw& functionThrowAll);

  bool isEnabled(int32_t slot) const { return !m_slotsClosed.contains(slot); }

  // Gives up the player's seat, if it is closed and the server still says that he holds it.
  void requestSlotStatus();
  // Asks whoever holds the seat to get up.
  void releaseSlot(int32_t slot);
  // Closes the seat for everybody. `enableSlot` opens it on this client only.
  void disableSlot(int32_t slot);
  void enableSlot(int32_t slot) { m_slotsClosed.erase(slot); }

 private:
  // Null for a number that isn't a seat of the room.
  MavSeat* seatOf(int32_t slot) const;
  // Returns false if the player doesn't hold the seat.
  bool releaseIfMine(int32_t slot);
  void closeSlot(int32_t slot);
  void onSlotStatus(const SretvalGetSlots& sretval);
  void onEcho(const ServerpushEcho& serverpush);
  void onGift(const ServerpushGiftReceived& serverpush);

  const Ref<MavRoom> m_mavRoom;
  const Throw m_functionThrowAll;
  std::set<int32_t> m_slotsClosed;
  std::set<int32_t> m_slotRequests;  // seats whose release has been requested
};

}  // namespace rooms
