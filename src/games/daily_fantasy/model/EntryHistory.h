#pragma once

#include <array>

#include "gamekit/sports/model/HeaderBarDataInterface.h"
#include "games/daily_fantasy/model/RosterData.h"

namespace daily_fantasy {

// One of the player's entries in a contest, and its result.
struct EntryHistory : virtual Object, HeaderBarDataInterface {
  enum Column { kType, kStart, kFee, kPlace, kScore, kResult };

  explicit EntryHistory(const MessageBody& body);
  ColumnValue getDataValueByIndex(int32_t index) const override;

  // What the entry has won; for a lost one, its fee as a negative number.
  double coinWon() const;
  double coinWonSortValue() const;
  FString stResultsPrefix() const;
  // The place among all entries: 3/20
  std::string stPlace() const;
  bool fHasDetailedResults() const;
  bool fNew() const;
  // True if the other entry is the same line-up in the same contest.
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
  // How many similar entries this one stands for in the list, apart from itself.
  int32_t cDuplicate = 0;

 private:
  bool fRefunded() const;
  bool fSettled() const {
    return fScoresCalculated(kEventStatus) || kEventStatus == KEventStatus::PendingPayoutApproval;
  }
};

// Merges similar entries: the first of each group stays, with their number.
std::vector<Ref<EntryHistory>> mergeSimilar(const std::vector<Ref<EntryHistory>>& rgentry);

// An entry's results: for each slot the player's pick, the best one and the median one.
struct DetailedResults : virtual Object {
  struct Pick {
    Ref<RosterData> rosterData;
    double score;  // rounded to one decimal
  };
  struct Slot {
    std::string stDraftPosition;
    std::array<Pick, 3> rgpick;
  };

  // Reads the results; none when a column or a score is missing.
  static Ref<DetailedResults> fromMessageBody(const MessageBody& msgbody, const EntryHistory& entry,
                                              const SportsManager& sportsManager);

  Long idEntry;
  const KSport* ksport = KSport::Invalid;
  std::vector<Slot> rgslot;
};

}  // namespace daily_fantasy
