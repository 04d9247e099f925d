#pragma once

#include "standin/Player.h"
#include "standin/daily_fantasy/Contest.h"

// What is kept of a player.
namespace standin::fantasy {

struct SavedLineup {
  int64_t id = 0;
  int32_t sport = 0, slate = 0;
  Picks picks;
  // What a setting has done to the athlete of one slot.
  dfs::KAthleteAvailability spoiled = dfs::KAthleteAvailability::Available;
  STORED(id, sport, slate, picks, spoiled)

  const KSport* ksport() const { return KSport::fromValue(sport); }
  dfs::KAthleteAvailability availability(World& world, std::size_t islot) const;
  bool fHasProblem(World& world) const;
};

// What a setting has decided.
enum class Luck { None, Win, Lose, Refund };

// How far an entry has come: its games are over, and then its coins are booked.
enum class Stage { Running, Decided, Booked };

struct Standing {
  dfs::KEventStatus status = dfs::KEventStatus::Open;
  int32_t score = 0, place = 0;
  int64_t coins = 0;  // the prize
  bool fRefund = false;
  STORED(status, score, place, coins, fRefund)
};

struct Entry {
  int64_t id = 0, idContest = 0, idLineup = 0;
  Picks picks;
  Luck luck = Luck::None;
  std::optional<Standing> booked;
  Stage stageSeen = Stage::Running;
  STORED(id, idContest, idLineup, picks, luck, booked, stageSeen)

  Contest contest() const { return *Contest::find(idContest); }
};

struct FantasyBook {
  std::vector<SavedLineup> lineups;
  std::vector<Entry> entries;  // the oldest first
  int64_t idLast = 0;
  int64_t tutorials = 0;
  STORED(lineups, entries, idLast, tutorials)

  // Without the line-ups whose games have begun.
  static FantasyBook& of(Player& player);
  SavedLineup* findLineup(int64_t id);
  int32_t centryInContest(int64_t idContest) const;
  int32_t centryOfLineup(int64_t idLineup) const;
  // Booked entries make room for it.
  Entry& addEntry(const Contest& contest, int64_t idLineup, const Picks& picks);
};

// The line-ups of an entry's contest: the player's own, and then the rivals.
std::vector<Picks> fieldOf(Player& player, const Entry& entry);
Stage stageOf(Player& player, const Entry& entry);
Standing standingOf(Player& player, const Entry& entry);

}  // namespace standin::fantasy
