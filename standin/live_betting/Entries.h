#pragma once

#include "games/live_betting/model/EntryHistory.h"
#include "standin/Player.h"
#include "standin/live_betting/Asks.h"

// What is stored about a player, and the contests in which his entries are. Each entry competes for points with those
// of 19 residents, and the better half wins. Persons don't compete with one another, nor does a player with himself.
namespace standin::live {

constexpr int32_t kGameid = 651;
constexpr std::string_view kPlace = "live_betting";
constexpr double kPctPayout = 0.95;

// The result that a setting has chosen for an entry. It is stored as a number.
enum class Luck { None, Win, Lose, Refund };

// Answers, by the ids of their outcomes.
using Answers = std::map<int64_t, lb::KAnswer>;

struct Entry {
  int64_t id = 0, idGame = 0, coins = 0;
  int32_t period = 0;
  Date date;
  Answers answers;
  Luck luck = Luck::None;
  // Set when the entry is settled.
  lb::KEntryStatus status = lb::KEntryStatus::kInProgress;
  int32_t score = 0, place = 0, centry = 0;
  int64_t coinsWon = 0;
  bool fNews = false;
  STORED(id, idGame, coins, period, date, answers, luck, status, score, place, centry, coinsWon, fNews)

  // Whether a question of its period counts for it. A lightning bet does if it was asked afterwards: otherwise a player
  // could join because a friend has told him one that he knows.
  bool fAsked(const Ask& ask) const { return !ask.def().fLightningBet() || date <= ask.dateOpen; }
  bool fCollectable() const {
    return status == lb::KEntryStatus::kCanceled || (status == lb::KEntryStatus::kResolved && coinsWon > 0);
  }
};

struct Ledger {
  std::vector<Entry> entries;  // the oldest first
  Answers calls;               // the answers to lightning bets, which count for all entries on their period
  int64_t idLast = 0, tutorials = 0;
  STORED_AS("live ledger", entries, calls, idLast, tutorials)

  // The player's entries. Those whose periods are over have been settled.
  static Ledger& of(Player& player);

  // Whether a lightning bet counts for one of the entries.
  bool fAsked(const Ask& ask) const;
  std::vector<const Entry*> entriesOn(int64_t idGame, int32_t period) const;
  void add(Entry entry);
  // Removes old entries with nothing to collect, except for some of the newest.
  void forgetOldOnes();
};

// All questions of a period, followed by its lightning bets.
std::vector<Ask> asksOf(const Game& game, int32_t period);
// The points that an answer has brought until a date.
int32_t pointsOf(const Ask& ask, lb::KAnswer kanswer, Date date);

struct Standing {
  int32_t userid;
  int64_t idEntry;  // 0 for an entry of a resident
  Date date;
  int32_t score;
  int64_t coins, coinsWon = 0;
  int32_t place = 0;
};
// An entry among the residents, as they stand now, the best first. With them are the entries of other persons who were
// asked the same questions, each at the place that it has among the residents itself.
std::vector<Standing> standingsOf(Player& player, const Entry& entry);

}  // namespace standin::live
