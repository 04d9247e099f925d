#pragma once

#include <array>

#include "gamekit/sports/model/HeaderBarDataInterface.h"
#include "games/daily_fantasy/model/RosterData.h"

namespace daily_fantasy {

// One of the player's entries into a contest, and what has become of it.
struct EntryHistory : virtual Object, HeaderBarDataInterface {
  enum Column { kType, kStart, kFee, kPlace, kScore, kResult };

  explicit EntryHistory(const MessageBody& body);
  ColumnValue getDataValueByIndex(int32_t index) const override;

  // What came back; for a lost entry, less than nothing by its fee.
  double coinWon() const;
  double coinWonSortValue() const;
  FString stResultsPrefix() const;
  // 3/20
  std::string stPlace() const;
  bool fHasDetailedResults() const;
  bool fNew() const;
  // The same line-up, entered once more.
  bool fSimilar(const EntryHistory& other) const;

  Long idEntry, idEvent, idLineup;
  const KSport* ksport;
  const KEventType* kEventType;
  KEventStatus kEventStatus;
  KEntryStatus kEntryStatus;
  double coinEntryFee, coinPaid, score;
  int32_t iPosition, cMaxPlayers;
  Date dateEventStartTimeUTC, datePayoutTimeUTC;
  bool fFlaggedNew;
  // So many further entries are similar, and have no row of their own.
  int32_t cDuplicate = 0;

 private:
  bool fRefunded() const;
  bool fSettled() const {
    return fScoresCalculated(kEventStatus) || kEventStatus == KEventStatus::PendingPayoutApproval;
  }
};

// The first of each group of similar entries, with its count.
std::vector<Ref<EntryHistory>> mergeSimilar(const std::vector<Ref<EntryHistory>>& rgentry);

// For each slot of an entry: the player's pick, the best and the median one.
struct DetailedResults : virtual Object {
  struct Pick {
    Ref<RosterData> rosterData;
    double score;  // with one decimal
  };
  struct Slot {
    std::string stDraftPosition;
    std::array<Pick, 3> rgpick;
  };

  // None when a column or a score is missing.
  static Ref<DetailedResults> fromMessageBody(const MessageBody& msgbody, const EntryHistory& entry,
                                              const SportsManager& sportsManager);

  Long idEntry;
  const KSport* ksport = KSport::Invalid;
  std::vector<Slot> rgslot;
};

}  // namespace daily_fantasy
