/*
 * Fetches the player's entries and the details of one, collects winnings, and tells the view of
 * each answer through triggers and properties. The list and the details share `m_sreq`, which
 * closing the list cancels. Collecting goes through `m_round` and `m_pending` instead, so a payout
 * under way outlasts the list. Errors are handed to the room, which shows them once its dialog is
 * free.
 */
#include "games/live_betting/mavs/MavEntries.h"

#include "app/room_interface/Round.h"
#include "core/debugging/Output.h"
#include "games/live_betting/mavs/MavRoomLiveBetting.h"

namespace live_betting {

MavEntries::MavEntries(MavRoomLiveBetting* room)
    : Mav(room), m_room(room), m_round(make<Round>(this, "Live Betting Winnings")) {}

MavEntries::~MavEntries() = default;

void MavEntries::onEntryUpdateCount(const ServerpushEntryUpdateCount& push) {
  cEntryUpdates_(push.cEntryUpdates);
  m_fTicketWanted = push.fHasWinningEntries;
  // This request isn't kept in `m_sreq`, so closing the list doesn't cancel it. Its answer may
  // come late, and `onEntryHistoryReceived` then drops it because the list is no longer open.
  if (fOpen() && push.cEntryUpdates > 0)
    SreqGetEntryHistory().send(this, {this, &MavEntries::onEntryHistoryReceived}, Sreq::kIgnoreNoAnswer);
  m_room->refresh();
}

void MavEntries::offerTicket() {
  // The order of the tests matters. While a dialog is open the wish isn't touched, so a later
  // refresh can still grant it. After that it is used up, even if the tab is already shown, so one
  // push leads to one dance at most.
  if (m_room->fHasDialogs() || !std::exchange(m_fTicketWanted, false) || fTicketShown()) return;
  fTicketShown_(true);
  m_room->playRandomDanceMove();
}

void MavEntries::command_open() {
  if (m_room->fHasDialogs()) return;
  fTicketShown_(false);
  fOpen_(true);
  m_sreq = SreqGetEntryHistory().send(this, {this, &MavEntries::onEntryHistoryReceived},
                                      {this, &MavEntries::closeWithError});
}

void MavEntries::onEntryHistoryReceived(const SretvalEntryHistory& sretval) {
  if (!fOpen()) return;
  if (!sretval.fSuccess()) return closeWithError();
  std::vector<Ref<EntryHistory>> received = sretval.rgentryhistory();
  auto idOf = [](const Ref<EntryHistory>& entry) { return entry->idEntry; };
  // The same ids in the same order keep the old objects, so that pointers to them stay valid and
  // only their results change. With 7, 5 in the list, the answer 7, 5 updates results, while 9, 7,
  // 5 replaces the list. An empty list counts as new, so even an answer without entries fires
  // `trig_loaded`.
  if (m_rgentry.empty() || !std::ranges::equal(m_rgentry, received, {}, idOf, idOf)) {
    m_rgentry = std::move(received);
    return fire(trig_loaded);
  }
  for (std::size_t i = 0; i < received.size(); ++i) m_rgentry[i]->takeResult(*received[i]);
  fire(trig_resultsChanged);
}

void MavEntries::command_close() {
  command_cancelDetails();
  details_(nullptr);
  fOpen_(false);
  m_rgentry.clear();
  // Comes after `fOpen_(false)`, since an open list counts as a dialog and holds back the ticket
  // and lightning bets.
  m_room->refresh();
}

void MavEntries::getEntryDetails(EntryHistory* entry) {
  if (m_room->prompt().kind != Prompt::None) return;
  Output::debug(this, "Getting entry details for entry ID: ", entry->idEntry.toInt64(),
                ", for live game id: ", entry->idLiveGame.toInt64());
  m_room->showPrompt({Prompt::FetchingDetails, LiveBettingCommon::st("getting_entry_details")});
  m_sreq = SreqGetEntryDetails(*entry).send(this, {this, &MavEntries::onReceivedEntryDetails, entry},
                                            {this, &MavEntries::showError});
}

void MavEntries::onReceivedEntryDetails(EntryHistory* entry, const SretvalLiveBetting& sretval) {
  Ref<EntryDetails> received = sretval.fSuccess() ? EntryDetails::fromMessage(sretval.fields, entry) : nullptr;
  // A message that can't be turned into details is handled like a failed request.
  if (!received) return showError();
  m_room->showPrompt({});
  details_(received);
}

void MavEntries::command_cancelDetails() {
  cancelAndClear(m_sreq);
  if (m_room->prompt().kind == Prompt::FetchingDetails) m_room->showPrompt({});
}

void MavEntries::command_hideDetails() {
  details_(nullptr);
}

bool MavEntries::fCollectable(const EntryHistory& entry) const {
  // The empty id in `m_pending` stands for collecting everything, so it blocks each entry. If only
  // 7 is pending, entry 5 can still be collected.
  return entry.fCanCollect() && !m_pending.contains(entry.idEntry) && !m_pending.contains(std::nullopt);
}

bool MavEntries::fAnyCollectable() const {
  return std::ranges::any_of(m_rgentry, [&](EntryHistory* entry) { return fCollectable(*entry); });
}

void MavEntries::collectWinnings(std::optional<Long> idEntry) {
  // The insertion fails if the same collection is already under way, so a second click sends
  // nothing.
  if (!m_pending.insert(idEntry).second) return;
  m_round->bet({}, SreqCollectWinnings(idEntry), {this, &MavEntries::onReceivedCollectWinnings, idEntry},
               {this, &MavEntries::onCollectFailed, idEntry});
  fire(trig_collecting);
}

void MavEntries::onReceivedCollectWinnings(std::optional<Long> idEntry, const SretvalCollectWinnings& sretval) {
  constexpr int32_t kDtickBeam = 2000;
  if (!sretval.fSuccess()) return onCollectFailed(idEntry);
  m_pending.erase(idEntry);
  // Finds nothing to mark if the list was closed meanwhile. The round is settled all the same.
  for (EntryHistory* entry : m_rgentry) {
    if (!idEntry || entry->idEntry == idEntry) entry->markCollected();
  }
  m_coinCollected = sretval.coin;
  m_fHadWinningEntry = sretval.fHadWinningEntry;
  m_round->settle(kDtickBeam);
  fire(trig_collected);
}

void MavEntries::onCollectFailed(std::optional<Long> idEntry) {
  m_pending.erase(idEntry);
  m_round->settle();
  closeWithError();
}

void MavEntries::closeWithError() {
  command_close();
  showError();
}

void MavEntries::showError() {
  // Takes down the fetching dialog first, as the error would otherwise wait behind it.
  command_cancelDetails();
  m_room->showWhenFree({Prompt::Error, LiveBettingCommon::st("error_try_again")});
}

}  // namespace live_betting
