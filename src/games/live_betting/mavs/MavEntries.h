#pragma once

#include "app/model_view/Mav.h"
#include "games/live_betting/server/SreqLiveBetting.h"

namespace app {
class Round;
}

namespace live_betting {

class MavRoomLiveBetting;

// The player's entries: news of them, their list, the details of one, and collecting winnings. The model lives as long
// as the room, so that collecting goes on when the list is closed.
class MavEntries : public Mav {
 public:
  explicit MavEntries(MavRoomLiveBetting* room);
  ~MavEntries() override;

  MavRoomLiveBetting* room() const { return m_room; }

  PROPERTY(int32_t, cEntryUpdates)
  void onEntryUpdateCount(const ServerpushEntryUpdateCount& push);
  // True while a tab announces a win. It appears once no dialog is open, and disappears when the list is opened.
  PROPERTY(bool, fTicketShown)
  void offerTicket();

  PROPERTY(bool, fOpen)
  COMMAND(command_open)
  COMMAND(command_close)
  const std::vector<Ref<EntryHistory>>& rgentryhistory() const { return m_rgentry; }
  // Later answers only change the results of the same entries.
  const Trig trig_loaded = trigNext(), trig_resultsChanged = trigNext();

  PROPERTY(Ref<EntryDetails>, details)
  void getEntryDetails(EntryHistory* entry);
  COMMAND(command_cancelDetails)
  COMMAND(command_hideDetails)

  // True if an entry has winnings that can be collected, and aren't being collected already.
  bool fCollectable(const EntryHistory& entry) const;
  bool fAnyCollectable() const;
  // Collects the winnings of an entry, or without an id of all.
  void collectWinnings(std::optional<Long> idEntry);
  // Fired when a collection begins, and when one has been paid.
  const Trig trig_collecting = trigNext(), trig_collected = trigNext();
  double coinCollected() const { return m_coinCollected; }
  bool fHadWinningEntry() const { return m_fHadWinningEntry; }

 private:
  void onEntryHistoryReceived(const SretvalEntryHistory& sretval);
  void onReceivedEntryDetails(EntryHistory* entry, const SretvalLiveBetting& sretval);
  void onReceivedCollectWinnings(std::optional<Long> idEntry, const SretvalCollectWinnings& sretval);
  void onCollectFailed(std::optional<Long> idEntry);
  void closeWithError();
  void showError();

  MavRoomLiveBetting* const m_room;  // the owner
  const Ref<Round> m_round;
  Ref<Sreq> m_sreq;  // the request for the list or for details that is under way
  std::vector<Ref<EntryHistory>> m_rgentry;
  std::set<std::optional<Long>> m_pending;
  double m_coinCollected = 0;
  bool m_fHadWinningEntry = false, m_fTicketWanted = false;
};

}  // namespace live_betting
