/*
 * Turns echoes into changes of seats and flying gifts, and sends the matching echoes for the
 * player's own actions. An incoming echo is recognised by its first word, and the slot number
 * behind it leads to `closeSlot`, `enableSlot` or `releaseIfMine`. The last of these is the one
 * place where a seat is vacated, and it checks that the player holds it. Closed slots are
 * remembered on this client and compared with the server's list when the slot status arrives.
 */
#include "rooms/condo/mavs/SubscriberCondoMessages.h"

#include <algorithm>
#include <cmath>
#include "app/room_interface/mavs/MavRoom.h"
#include "app/room_interface/messages/SreqRoom.h"
#include "core/debugging/Output.h"
#include "core/helpers/HelperNumber.h"
#include "rooms/condo/server/SreqCondo.h"
#include "server/server_objects/gifts/ServerpushGiftReceived.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace rooms {

namespace subscriberCondoMessages_cpp {

constexpr std::string_view kRelease = "releaseSlot", kDisable = "disableSlot", kEnable = "enableSlot",
                           kThrow = "throwAll";

// Reads the number that follows the word and one more character; 0 if there are no digits.
int32_t slotIn(std::string_view st, std::string_view stWord) {
  // For "disableSlot 12" the word has 11 characters, so 12 are skipped and "12" is parsed. The
  // `min` keeps `substr` from throwing when nothing follows the word.
  double slot = HelperNumber::parse(st.substr(std::min(st.size(), stWord.size() + 1)));
  // Clamping before the cast keeps huge numbers within the range of int32_t. A slot of -5 becomes
  // -1, which `seatOf` rejects.
  return std::isnan(slot) ? 0 : int32_t(std::clamp(slot, -1., 1e6));
}

}  // namespace subscriberCondoMessages_cpp

SubscriberCondoMessages::SubscriberCondoMessages(Autocleaner* owner, MavRoom* mavRoom, const Throw& functionThrowAll)
    : SubscriberBase(owner), m_mavRoom(mavRoom), m_functionThrowAll(functionThrowAll) {
  subscribeServerpush<ServerpushEcho>({this, &SubscriberCondoMessages::onEcho});
  subscribeServerpush<ServerpushGiftReceived>({this, &SubscriberCondoMessages::onGift});
  // The answer concerns only slots that have been closed by the time it arrives.
  requestSlotStatus();
}

// Seats

MavSeat* SubscriberCondoMessages::seatOf(int32_t slot) const {
  return slot >= 0 && slot < m_mavRoom->rgmavSeat()->length() ? m_mavRoom->rgmavSeat()->getAt(slot) : nullptr;
}

bool SubscriberCondoMessages::releaseIfMine(int32_t slot) {
  MavSeat* mavSeat = seatOf(slot);
  if (!mavSeat || mavSeat->userid() != Pcache::useridMe()) return false;
  Output::trace(this, "sendSlotChange ", mavSeat->userid(), " ", slot, " false");
  // While a release is pending, its slot stays in the set and no second one is sent. The callback
  // removes it, so the seat can be released again later.
  if (m_slotRequests.insert(slot).second) {
    mavSeat->vacate(
        {this, [](SubscriberCondoMessages* self, int32_t slot) { self->m_slotRequests.erase(slot); }, slot});
  } else {
    Output::trace(this, "already sent slot change");
  }
  return true;
}

void SubscriberCondoMessages::closeSlot(int32_t slot) {
  // Only real seats are stored, so `onSlotStatus` can use the stored slots as indexes without a
  // test for negative numbers.
  if (seatOf(slot)) m_slotsClosed.insert(slot);
  releaseIfMine(slot);
}

void SubscriberCondoMessages::releaseSlot(int32_t slot) {
  Output::trace(this, "releaseSlot ", slot);
  // The echo is needed only if somebody else may hold the seat. A release that is already pending
  // also counts as the player's own.
  if (!releaseIfMine(slot)) SreqEcho(text(subscriberCondoMessages_cpp::kRelease, " ", slot)).send();
}

void SubscriberCondoMessages::disableSlot(int32_t slot) {
  SreqEcho(text(subscriberCondoMessages_cpp::kDisable, " ", slot)).send();
  // The seat is closed here directly, because `onEcho` ignores the player's own echoes.
  closeSlot(slot);
}

void SubscriberCondoMessages::requestSlotStatus() {
  SreqGetSlots().send(this, {this, &SubscriberCondoMessages::onSlotStatus}, Sreq::kIgnoreNoAnswer);
}

void SubscriberCondoMessages::onSlotStatus(const SretvalGetSlots& sretval) {
  for (int32_t slot : m_slotsClosed) {
    // The server's list may be shorter than a closed slot's number. `releaseIfMine` checks the
    // holder again on this client's own seats.
    if (slot < std::ssize(sretval.rguserid) && sretval.rguserid[slot] == Pcache::useridMe()) releaseIfMine(slot);
  }
}

// What comes in

void SubscriberCondoMessages::onEcho(const ServerpushEcho& serverpush) {
  using namespace subscriberCondoMessages_cpp;
  if (serverpush.userid == Pcache::useridMe()) return;
  std::string_view st = serverpush.st;
  if (st.starts_with(kRelease)) {
    releaseIfMine(slotIn(st, kRelease));
  } else if (st.starts_with(kDisable)) {
    closeSlot(slotIn(st, kDisable));
  } else if (st.starts_with(kEnable)) {
    enableSlot(slotIn(st, kEnable));
  } else if (st.starts_with(kThrow)) {
    m_functionThrowAll(serverpush.userid, serverpush.url);
  }
}

// Throws the gifts that have come. An item that was given several times flies once.
void SubscriberCondoMessages::onGift(const ServerpushGiftReceived& serverpush) {
  // The set lasts for one push only, so the same item flies again when a later push brings it.
  std::set<std::string> urlsThrown;
  for (const ServerpushGiftReceived::Gift& gift : serverpush.rggift) {
    if (!urlsThrown.insert(gift.url).second) continue;
    m_functionThrowAll(serverpush.useridSending, gift.url);
    // Only the giver's client sends the echo; otherwise each receiver would send one as well.
    if (serverpush.useridSending == Pcache::useridMe()) SreqEcho(subscriberCondoMessages_cpp::kThrow, gift.url).send();
  }
}

}  // namespace rooms
