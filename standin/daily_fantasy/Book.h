#pragma once

#include "standin/Player.h"
#include "standin/daily_fantasy/Contest.h"

// What is kept of a player.
namespace standin::fantasy {

struct SavedLineup {
  int64_t id = 0;
  int32_t sport = 0, slate = 0;
  Picks picks;
  // How many of the book's changes had come when it was saved.
  int32_t cchangeKnown = 0;
  STORED(id, sport, slate, picks, cchangeKnown)

  const KSport* ksport() const { return KSport::fromValue(sport); }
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
  std::vector<Entry> entries;   // the oldest first
  std::vector<Change> changes;  // made by a setting
  int64_t idLast = 0;
  int64_t tutorials = 0;
  STORED(lineups, entries, changes, idLast, tutorials)

  // Without the line-ups whose games have begun.
  static FantasyBook& of(Player& player);
  SavedLineup* findLineup(int64_t id);
  // As it is offered now, and as it was when the line-up was saved.
  std::shared_ptr<const Slate> slate(World& world, const KSport* ksport, int32_t number) const;
  std::shared_ptr<const Slate> slateOf(World& world, const SavedLineup& lineup) const;
  dfs::KAthleteAvailability availability(World& world, const SavedLineup& lineup, int32_t idAthlete) const;
  bool fHasProblem(World& world, const SavedLineup& lineup) const;
  int32_t centryInContest(int64_t idContest) const;
  int32_t centryOfLineup(int64_t idLineup) const;
  // Booked entries make room for it.
  Entry& addEntry(const Contest& contest, int64_t idLineup, const Picks& picks);
};

// The line-ups of an entry's contest: those of all persons, and then the residents who fill it up.
struct Field {
  std::vector<Picks> all;
  std::size_t iown = 0;  // the entry's
};
Field fieldOf(Player& player, const Entry& entry);
int32_t centryOfPersons(World& world, const Contest& contest);
Stage stageOf(Player& player, const Entry& entry);
Standing standingOf(Player& player, const Entry& entry);

}  // namespace standin::fantasy
