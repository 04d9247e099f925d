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

// What the clients in a suite tell each other by echoes: that a seat is to be given up, closed or opened, and that a
// gift flies. Each gives up only the seat that its own player holds. Who sits where is known by the room's seats.
class SubscriberCondoMessages : public SubscriberBase {
 public:
  using Throw = Callback<void(int32_t useridFrom, const std::string& url)>;

  SubscriberCondoMessages(Autocleaner* owner, MavRoom* mavRoom, const Throw& functionThrowAll);

  bool isEnabled(int32_t slot) const { return !m_slotsClosed.contains(slot); }

  // The player gives up a closed seat that the server says he holds.
  void requestSlotStatus();
  // Whoever holds it gets up.
  void releaseSlot(int32_t slot);
  // For everybody; it is opened only here.
  void disableSlot(int32_t slot);
  void enableSlot(int32_t slot) { m_slotsClosed.erase(slot); }

 private:
  // None for what isn't a seat of the room.
  MavSeat* seatOf(int32_t slot) const;
  // False if the player doesn't hold it.
  bool releaseIfMine(int32_t slot);
  void closeSlot(int32_t slot);
  void onSlotStatus(const SretvalGetSlots& sretval);
  void onEcho(const ServerpushEcho& serverpush);
  void onGift(const ServerpushGiftReceived& serverpush);

  const Ref<MavRoom> m_mavRoom;
  const Throw m_functionThrowAll;
  std::set<int32_t> m_slotsClosed;
  std::set<int32_t> m_slotRequests;  // whose release is on its way
};

}  // namespace rooms
