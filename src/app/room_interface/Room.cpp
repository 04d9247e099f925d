/*
 * Completes a player's entry into a room and keeps track of who sits where. Entry sends one or two
 * requests whose answers count down to a single callback. The seat list is filled from the answer
 * first, and only then are pushed changes listened to. After that a change arrives either as the
 * answer to the player's own request or as a push about somebody else, and both ways end in
 * `setSeat`.
 */
#include "app/room_interface/Room.h"

#include "app/room_interface/Playerpos.h"
#include "app/room_interface/messages/SreqRoom.h"
#include "core/debugging/Output.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace app {

Room::Room(Autocleaner* owner, const DefPlace* defPlace, const DefGame* defGame, Gameconfig* gameconfig,
           int32_t useridOwner)
    : SubscriberAndBroadcastBase(owner),
      defPlace(defPlace),
      defGame(defGame),
      gameconfig(gameconfig),
      useridOwner(useridOwner) {
  if (gameconfig && !defGame) Output::error(this, "Gameconfig without a game does not make sense.");
  m_rguseridSeatTakenBy->autocleaner(this);
}

// The number of awaited steps is set before anything is sent, since each answer counts it down.
// Both requests share `failed`, so one failure is enough to end the wait.
void Room::completeConnection(bool fSendPosition, const Callback<void(bool)>& functionComplete) {
  m_functionComplete = functionComplete;
  m_cstepAwaited = fSendPosition ? 2 : 1;
  Callback<void()> failed{this, &Room::onConnectionStep, false};
  SreqGetSlots().send(this, {this, &Room::onSeats}, failed);
  if (!fSendPosition) return;
  auto [a, b, c] = Roompos::Unplaced;
  SreqPosition(int32_t(a), int32_t(b), int32_t(c)).send(this, {this, &Room::onConnectionStep, true}, failed);
}

void Room::onSeats(const SretvalGetSlots& sretval) {
  m_rguseridSeatTakenBy->replaceAll(sretval.rguserid);
  subscribeServerpush<ServerpushSlotChange>({this, &Room::onSlotChange});
  onConnectionStep(true);
}

// With two requests the count goes from 2 to 1 to 0, and the second success reports. A failure
// skips the count and reports at once. Emptying `m_functionComplete` makes an answer that comes
// later return at the first test, so the caller hears one result.
void Room::onConnectionStep(bool fSuccess) {
  if (!m_functionComplete || (fSuccess && --m_cstepAwaited > 0)) return;
  Callback<void(bool)> functionComplete = std::exchange(m_functionComplete, nullptr);
  fConnected_(fSuccess);
  functionComplete(fSuccess);
}

void Room::changeSeat(Autocleaner* owner, int32_t index, bool fTake, const Callback<void(bool)>& functionComplete) {
  Ref<Completed> completed = make<Completed>(owner, functionComplete);
  SreqSlotChange(index, fTake)
      .send(this, {this, &Room::onSeatChanged, index, completed.get()},
            {completed.get(), &Completed::doCallback, false});
}

void Room::onSeatChanged(int32_t index, Completed* completed, const SretvalSlotChange& sretval) {
  // The seat is written before the caller is told, so that he finds the list up to date.
  if (sretval.change.fSuccess) setSeat(index, sretval.change.fTake ? Pcache::useridMe() : 0);
  completed->doCallback(sretval.change.fSuccess);
}

// Handles other players' changes. The player's own are pushed, too, but were already handled as answers.
void Room::onSlotChange(const ServerpushSlotChange& serverpush) {
  const SlotChange& change = serverpush.change;
  if (change.fSuccess && change.userid != Pcache::useridMe()) setSeat(change.index, change.fTake ? change.userid : 0);
}

void Room::setSeat(int32_t index, int32_t userid) {
  // The index may come from a push, so it is checked here: with 4 seats, 0 to 3 pass, and -1 or 4
  // only leave a warning.
  if (index < 0 || index >= m_rguseridSeatTakenBy->length()) return Output::warn(this, "There is no seat ", index);
  m_rguseridSeatTakenBy->setAt(index, userid);
}

}  // namespace app
