/*
 * Holds a player's entries in contests, works out how each ended, and reads the slot by slot
 * comparison of a finished one. The constructor fills an entry from a message, and the other
 * methods derive refunds, winnings, texts and sort values from the status of the event and of the
 * entry. Several of them test for a refund first, because it overrides the result. mergeSimilar
 * folds equal entries into one that counts its duplicates.
 */
#include "games/daily_fantasy/model/EntryHistory.h"

#include "core/helpers/HelperNumber.h"
#include "games/daily_fantasy/model/Wire.h"

namespace daily_fantasy {

// Each value read directly from the message has a default, so an incomplete message still gives an
// entry, unlike DailyFantasyEvent, which is then discarded.
EntryHistory::EntryHistory(const MessageBody& body) {
  idEntry = body.getLong(Tag::kDBEntryID, {});
  idEvent = body.getLong(Tag::kDBEventID, {});
  idLineup = body.getLong(Tag::kDBID, {});
  ksport = ksportOf(body);
  kEventType = KEventType::fromValue(body.getInteger(Tag::kDBType, 0));
  kEventStatus = enumFromValue(body.getInteger(Tag::kDBStatus, 0), KEventStatus::Finalized);
  kEntryStatus = enumFromValue(body.getInteger(Tag::kTagStatus, 0), KEntryStatus::Refunded);
  coinEntryFee = body.getLong(Tag::kTagFee, {}).toNumber();
  coinPaid = body.getLong(Tag::kTagMoney, {}).toNumber();
  // The score is sent in hundredths: 12345 is 123.45 points.
  score = body.getLong(Tag::kTagScore, {}).toNumber() / 100;
  iPosition = body.getInteger(Tag::kTagPosition, 0);
  cMaxPlayers = body.getInteger(Tag::kTagMaxPlayers, 0);
  dateEventStartTimeUTC = {body.getLong(DailyFantasyTag::kTagEventStartTime, {}).toNumber()};
  datePayoutTimeUTC = {body.getLong(DailyFantasyTag::kTagPayoutTime, {}).toNumber()};
  fFlaggedNew = body.getBoolean(Tag::kDBNew, false);
}

ColumnValue EntryHistory::getDataValueByIndex(int32_t index) const {
  switch (index) {
    case kType:
      return kEventType->toFString(true).toString();
    case kStart:
      return dateEventStartTimeUTC;
    case kFee:
      return coinEntryFee;
    case kPlace:
      return double(iPosition);
    case kScore:
      return score;
    case kResult:
      return coinWonSortValue();
    default:
      return {};
  }
}

// A cancelled event refunds all its entries. In a finalized event the entry's own status decides,
// and before that this status alone isn't enough.
bool EntryHistory::fRefunded() const {
  return kEventStatus == KEventStatus::CancelledRefundApproved ||
         kEventStatus == KEventStatus::CancelledPendingPayout ||
         (kEventStatus == KEventStatus::Finalized && kEntryStatus == KEntryStatus::Refunded);
}

// With a fee of 500, a refund gives 500, an entry that isn't settled 0, a payment of 1200 gives
// 1200, and a settled entry without payment -500. The fee isn't deducted from a payment.
double EntryHistory::coinWon() const {
  if (fRefunded()) return coinEntryFee;
  return !fSettled() ? 0 : coinPaid > 0 ? coinPaid : -coinEntryFee;
}

// The order of entries when they are sorted by winnings: refunds, then results by their amount, and last future ones by
// their time.
double EntryHistory::coinWonSortValue() const {
  // Refunds become zero or negative, and settled entries without payment 0. The factor lifts
  // future entries far above the amounts paid: a time of 1'000'000'000'000 milliseconds becomes 10
  // to the power of 17.
  return fRefunded() ? -coinEntryFee : fSettled() ? coinPaid : datePayoutTimeUTC.milliseconds * 100'000;
}

// The order of the tests matters. The one for a win looks only at the event's status, so lost
// entries must be sorted out before it. What matches no test is still to come, and the text names
// the payout date.
FString EntryHistory::stResultsPrefix() const {
  if (kEntryStatus == KEntryStatus::Refunded) return DFSCommon::st("entryhistory.refunded");
  if (fSettled() && coinWon() <= 0) return DFSCommon::st("entryhistory.lost");
  if (fScoresCalculated(kEventStatus)) return DFSCommon::st("entryhistory.won");
  if (kEventStatus == KEventStatus::CancelledPendingPayout) return DFSCommon::st("entryhistory.pending_refund");
  if (kEventStatus == KEventStatus::PendingPayoutApproval) return DFSCommon::st("entryhistory.pending_won");
  return DFSCommon::st("entryhistory.by", SportsCommon::formatDate(datePayoutTimeUTC));
}

std::string EntryHistory::stPlace() const {
  // A position of 0 means that there is no place yet, which gives "-/10" for ten players.
  return text(iPosition > 0 ? text(iPosition) : "-", '/', cMaxPlayers);
}

bool EntryHistory::fHasDetailedResults() const {
  return fSettled() && !fRefunded();
}

// The server's flag counts only once there is an outcome to show: calculated scores or an approved
// refund.
bool EntryHistory::fNew() const {
  return fFlaggedNew && (fScoresCalculated(kEventStatus) || kEventStatus == KEventStatus::CancelledRefundApproved);
}

// idEntry isn't compared, as it is what tells such entries apart. Scores and fees can be compared
// exactly, because equal numbers in the messages are converted in the same way.
bool EntryHistory::fSimilar(const EntryHistory& other) const {
  return idEvent == other.idEvent && idLineup == other.idLineup && coinEntryFee == other.coinEntryFee &&
         score == other.score && iPosition == other.iPosition && kEntryStatus == other.kEntryStatus &&
         kEventType == other.kEventType;
}

// Keeps the first entry of each kind, in the order given: for A, B and another like A, it returns
// A and B, and A counts one duplicate more. The count is kept in the entry itself, so merging the
// same entries again would add to it.
std::vector<Ref<EntryHistory>> mergeSimilar(const std::vector<Ref<EntryHistory>>& rgentry) {
  std::vector<Ref<EntryHistory>> rgfirst;
  for (const Ref<EntryHistory>& entry : rgentry) {
    auto first = std::ranges::find_if(rgfirst, [&](EntryHistory* each) { return each->fSimilar(*entry); });
    if (first == rgfirst.end()) {
      rgfirst.push_back(entry);
    } else {
      ++(*first)->cDuplicate;
    }
  }
  return rgfirst;
}

// Joins three columns of athletes with their scores by slot: row i of the scores belongs to
// athlete i of each roster. Returns nothing if a roster can't be read, has another length than the
// scores, or lacks a score.
Ref<DetailedResults> DetailedResults::fromMessageBody(const MessageBody& msgbody, const EntryHistory& entry,
                                                      const SportsManager& sportsManager) {
  struct Column {
    Tag tagAthletes, tagScore;
  };
  // The place in this table is the index into rgpick, so the order decides which column a roster
  // appears in.
  constexpr Column kColumns[] = {
      {Tag::kTagUser, Tag::kDBValue}, {Tag::kDBPosA, Tag::kDBPosA}, {Tag::kDBPosB, Tag::kDBPosB}};
  std::vector<MessageBody> rgbodyScore = msgbody.getChildren(Tag::kDBScore);
  auto results = make<DetailedResults>();
  results->idEntry = entry.idEntry;
  results->ksport = entry.ksport;
  results->rgslot.resize(rgbodyScore.size());

  for (std::size_t icolumn = 0; icolumn < std::size(kColumns); ++icolumn) {
    auto [tagAthletes, tagScore] = kColumns[icolumn];
    MessageBody child = msgbody.getChildByTag(tagAthletes);
    std::optional<Roster> roster = child ? parseRoster(child, sportsManager, true) : std::nullopt;
    if (!roster || roster->size() != rgbodyScore.size()) return nullptr;
    for (std::size_t islot = 0; islot < roster->size(); ++islot) {
      if (!rgbodyScore[islot].fHasField(tagScore)) return nullptr;
      // Rounds hundredths to one decimal: 1236 becomes 123.6, then 124, and gives 12.4.
      double score = HelperNumber::round(rgbodyScore[islot].getInteger(tagScore) / 10.0) / 10;
      results->rgslot[islot].rgpick[icolumn] = {(*roster)[islot], score};
    }
  }
  auto rgstPosition = DFSCommon::rgDraftPosition(msgbody.getString(Tag::kDBPosition, ""));
  // The positions are optional: missing ones become empty texts and surplus ones are dropped, so
  // that the loop below stays within rgslot.
  rgstPosition.resize(rgbodyScore.size());
  for (std::size_t islot = 0; islot < rgstPosition.size(); ++islot)
    results->rgslot[islot].stDraftPosition = rgstPosition[islot];
  return results;
}

}  // namespace daily_fantasy
