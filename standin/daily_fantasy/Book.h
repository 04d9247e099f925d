#pragma once

#include "standin/Player.h"
#include "standin/daily_fantasy/Contest.h"

// What is stored about a player's line-ups and entries.
namespace standin::fantasy {

struct SavedLineup {
  int64_t id = 0;
  int32_t sport = 0, slate = 0;
  Picks picks;
  // How many of the book's `changes` were known when the line-up was saved.
  int32_t cchangeKnown = 0;
  STORED(id, sport, slate, picks, cchangeKnown)

  const KSport* ksport() const { return KSport::fromValue(sport); }
};

// The result that a setting has chosen for an entry. It is stored as a number.
enum class Luck { None, Win, Lose, Refund };

// The stages of an entry: its games are played, then its prize is known, and last the coins are booked. They
// are stored as numbers.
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
  std::vector<Change> changes;  // changes of athletes that a setting has asked for
  int64_t idLast = 0;
  int64_t tutorials = 0;
  STORED_AS("fantasy fantasy book", lineups, entries, changes, idLast, tutorials)

  // The player's book, without the line-ups whose games have begun.
  static FantasyBook& of(Player& player);
  SavedLineup* findLineup(int64_t id);
  // A slate as it is offered now, and as it was when a line-up was saved.
  std::shared_ptr<const Slate> slate(World& world, const KSport* ksport, int32_t number) const;
  std::shared_ptr<const Slate> slateOf(World& world, const SavedLineup& lineup) const;
  dfs::KAthleteAvailability availability(const SavedLineup& lineup, int32_t idAthlete) const;
  bool fHasProblem(const SavedLineup& lineup) const;
  int32_t centryInContest(int64_t idContest) const;
  int32_t centryOfLineup(int64_t idLineup) const;
  // Adds an entry. If there are too many, booked ones are removed.
  Entry& addEntry(const Contest& contest, int64_t idLineup, const Picks& picks);
};

// All line-ups in an entry's contest: first those of persons, and then those of the residents who fill it up.
struct Field {
  std::vector<Picks> all;
  std::size_t iown = 0;  // the index of the entry's own
};
Field fieldOf(Player& player, const Entry& entry);
int32_t centryOfPersons(World& world, const Contest& contest);
Stage stageOf(Player& player, const Entry& entry);
Standing standingOf(Player& player, const Entry& entry);

}  // namespace standin::fantasy
