#pragma once

#include <set>

#include "gamekit/sports/model/HeaderBarDataInterface.h"
#include "games/live_betting/model/LiveGame.h"
#include "games/live_betting/model/Question.h"

namespace live_betting {

// A cancelled entry is refunded once it has been collected.
enum class KEntryStatus { kInProgress, kResolved, kCollected, kCanceled, kRefunded };
enum class KChoiceStatus { kOpen, kRight, kWrong };

// One of the player's entries.
struct EntryHistory : virtual Object, HeaderBarDataInterface {
  enum Column { kGame, kBet, kDate, kResult };

  explicit EntryHistory(const Fields& fields);

  std::string stMatchup() const { return text(rgstName[0], " @ ", rgstName[1]); }
  std::optional<ColorPair> colorsOf(int32_t irow) const {
    return SportsCommon::colorForTeamAlias(rgstAlias[irow], ksport);
  }
  // The period and date: 3rd inning-Jan. 5th
  FString stPeriod() const;

  bool fWon() const {
    return coinWon > 0 && (kentrystatus == KEntryStatus::kResolved || kentrystatus == KEntryStatus::kCollected);
  }
  bool fRefund() const { return kentrystatus >= KEntryStatus::kCanceled; }
  bool fCanCollect() const {
    return kentrystatus == KEntryStatus::kCanceled || (kentrystatus == KEntryStatus::kResolved && fWon());
  }
  void markCollected();
  void takeResult(const EntryHistory& newer);
  FString stResult() const;
  int32_t iResultSortValue() const;

  ColumnValue getDataValueByIndex(int32_t index) const override;

  const KSport* ksport;
  Long idEntry, idLiveGame;
  std::string rgstName[2], rgstAlias[2];  // the away team first
  int32_t iperiod;
  Date date;
  KEntryStatus kentrystatus;
  double coinBet, coinWon;
  int32_t cEntries, iPosition;
};

// A line of the scorecard: a question, and the player's answer.
struct DetailedEntryChoice : virtual Object {
  DetailedEntryChoice(const Fields& fields, const LiveGame& game);

  bool fCorrect() const { return status == KChoiceStatus::kRight; }
  int32_t points() const { return fCorrect() ? pointsCorrect : pointsPenalty; }

  const DefQuestion& question;
  std::string stPlayerName;
  FString stAnswer;
  KChoiceStatus status;
  int32_t pointsCorrect, pointsPenalty;
};

struct LeaderboardEntry : virtual Object {
  explicit LeaderboardEntry(const Fields& fields);

  int32_t idUser, iPosition, score;
  std::string stName;
  double coinWon;
};

// An entry's result among all entries on its game and period.
struct EntryDetails : virtual Object {
  // Reads the details; none if the game is missing.
  static Ref<EntryDetails> fromMessage(const Fields& fields, EntryHistory* entry);

  Ref<EntryHistory> entryHistory;
  Ref<LiveGame> livegame;
  std::vector<Ref<DetailedEntryChoice>> rgdetailedEntryChoice;
  std::vector<Ref<LeaderboardEntry>> rgleaderboardEntry;  // sorted by place
  std::set<int32_t> rgidFriend;
};

// An answer in words: yes or no, a team's name, or a tie.
FString stOfAnswer(const DefQuestion& question, KAnswer kanswer, const LiveGame& game);

}  // namespace live_betting
