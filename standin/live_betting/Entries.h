#pragma once

#include "games/live_betting/model/EntryHistory.h"
#include "standin/Player.h"
#include "standin/live_betting/Asks.h"

// What is kept of a player, and the contests that his entries are in. All entries on one game and period, whosever they
// are, compete for points, and the better half wins.
namespace standin::live {

constexpr int32_t kGameid = 651;
constexpr std::string_view kPlace = "live_betting";
constexpr double kPctPayout = 0.95;

// What a setting has decided.
enum class Luck { None, Win, Lose, Refund };

// By the ids of their outcomes.
using Answers = std::map<int64_t, lb::KAnswer>;

struct Entry {
  int64_t id = 0, idGame = 0, coins = 0;
  int32_t period = 0;
  Date date;
  Answers answers;
  Luck luck = Luck::None;
  // These are set when it is settled.
  lb::KEntryStatus status = lb::KEntryStatus::kInProgress;
  int32_t score = 0, place = 0, centry = 0;
  int64_t coinsWon = 0;
  bool fNews = false;
  STORED(id, idGame, coins, period, date, answers, luck, status, score, place, centry, coinsWon, fNews)

  bool fCollectable() const {
    return status == lb::KEntryStatus::kCanceled || (status == lb::KEntryStatus::kResolved && coinsWon > 0);
  }
};

struct Ledger {
  std::vector<Entry> entries;  // the oldest first
  Answers calls;               // to lightning bets; each counts for all entries on its period
  int64_t idLast = 0, tutorials = 0;
  STORED(entries, calls, idLast, tutorials)

  // With all settled that is over.
  static Ledger& of(Player& player);

  std::vector<const Entry*> entriesOn(int64_t idGame, int32_t period) const;
  void add(Entry entry);
  // Of those with nothing to collect only some of the newest are kept.
  void forgetOldOnes();
};

// The questions of a period, and then its lightning bets.
std::vector<Ask> asksOf(const Game& game, int32_t period);
// What an answer has brought by a date.
int32_t pointsOf(const Ask& ask, lb::KAnswer kanswer, Date date);

struct Standing {
  int32_t userid;
  int64_t idEntry;  // 0 for a resident's
  Date date;
  int32_t score;
  int64_t coins, coinsWon = 0;
};
// Of an entry's contest as it stands, the best first.
std::vector<Standing> standingsOf(Player& player, const Entry& entry);

}  // namespace standin::live
