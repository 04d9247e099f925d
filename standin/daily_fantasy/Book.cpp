#include "standin/daily_fantasy/Book.h"

#include <algorithm>
#include <span>

#include "standin/World.h"

namespace standin::fantasy {

namespace book_cpp {

using dfs::KEventStatus;

constexpr std::size_t kEntriesKept = 100;

// The result that a setting has chosen for a contest. It is stored with one of the player's entries.
Luck luckOf(const FantasyBook& book, int64_t idContest) {
  for (const Entry& entry : book.entries) {
    if (entry.idContest == idContest && entry.luck != Luck::None) return entry.luck;
  }
  return Luck::None;
}

// The best or worst line-up, whatever it costs.
Picks bestOrWorst(const Slate& slate, const Scores& scores, bool fBest) {
  std::vector<const Athlete*> athletes = slate.athletes();
  std::ranges::stable_sort(athletes, {},
                           [&](const Athlete* athlete) { return (fBest ? -1 : 1) * scores.of(athlete->id); });
  Picks picks;
  for (const std::string& position : slate.positions) {
    auto first = std::ranges::find_if(athletes, [&](const Athlete* athlete) {
      return dfs::DFSCommon::containsPosition(position, athlete->position);
    });
    picks.push_back((*first)->id);
    athletes.erase(first);
  }
  return picks;
}

KEventStatus statusOf(Player& player, const Entry& entry) {
  if (entry.booked) return KEventStatus::Finalized;
  Contest contest = entry.contest();
  Date now = player.world.date();
  if (now < contest.dateStart()) return KEventStatus::Open;

  Luck luck = luckOf(FantasyBook::of(player), entry.idContest);
  bool fOver = true, fCalledOff = luck == Luck::None ? contest.fShort() : luck == Luck::Refund;
  for (const Game& game : gamesOfSlate(player.world, contest.ksport, contest.slate)) {
    fCalledOff |= game.fCalledOff;
    fOver &= game.status(now) == Status::Done;
  }
  return fCalledOff ? KEventStatus::CancelledPendingPayout
         : fOver    ? KEventStatus::PendingPayoutApproval
                    : KEventStatus::Closed;
}

}  // namespace book_cpp

FantasyBook& FantasyBook::of(Player& player) {
  FantasyBook& book = player.state<FantasyBook>();
  std::erase_if(book.lineups, [&](const SavedLineup& lineup) {
    return dateOfSlate(lineup.ksport(), lineup.slate) <= player.world.date();
  });
  return book;
}

SavedLineup* FantasyBook::findLineup(int64_t id) {
  auto found = std::ranges::find(lineups, id, &SavedLineup::id);
  return found == lineups.end() ? nullptr : &*found;
}

std::shared_ptr<const Slate> FantasyBook::slate(World& world, const KSport* ksport, int32_t number) const {
  return slateOf(world, {.sport = ksport->value(), .slate = number, .cchangeKnown = int32_t(changes.size())});
}

std::shared_ptr<const Slate> FantasyBook::slateOf(World& world, const SavedLineup& lineup) const {
  std::shared_ptr<const Slate> slate = Slate::of(world, lineup.ksport(), lineup.slate);
  for (const Change& change : std::span(changes).first(lineup.cchangeKnown)) {
    if (change.sport == lineup.sport && change.slate == lineup.slate) slate = slate->with(change);
  }
  return slate;
}

dfs::KAthleteAvailability FantasyBook::availability(const SavedLineup& lineup, int32_t idAthlete) const {
  using enum dfs::KAthleteAvailability;
  for (const Change& change : std::span(changes).subspan(lineup.cchangeKnown)) {
    if (change.slate == lineup.slate && change.idAthlete == idAthlete) return change.kind;
  }
  return Available;
}

bool FantasyBook::fHasProblem(const SavedLineup& lineup) const {
  return std::ranges::any_of(
      lineup.picks, [&](int32_t id) { return availability(lineup, id) != dfs::KAthleteAvailability::Available; });
}

int32_t FantasyBook::centryInContest(int64_t idContest) const {
  return int32_t(std::ranges::count(entries, idContest, &Entry::idContest));
}

int32_t FantasyBook::centryOfLineup(int64_t idLineup) const {
  return int32_t(std::ranges::count(entries, idLineup, &Entry::idLineup));
}

Entry& FantasyBook::addEntry(const Contest& contest, int64_t idLineup, const Picks& picks) {
  auto oldest = std::ranges::find_if(entries, [](const Entry& entry) { return entry.booked.has_value(); });
  if (entries.size() >= book_cpp::kEntriesKept && oldest != entries.end()) entries.erase(oldest);
  return entries.emplace_back(Entry{.id = ++idLast, .idContest = contest.id(), .idLineup = idLineup, .picks = picks});
}

Field fieldOf(Player& player, const Entry& entry) {
  Contest contest = entry.contest();
  Field field;
  for (Player* person : player.world.persons()) {
    for (const Entry& each : person->state<FantasyBook>().entries) {
      if (each.idContest != entry.idContest) continue;
      if (person == &player && each.id == entry.id) field.iown = field.all.size();
      field.all.push_back(each.picks);
    }
  }
  std::vector<Picks> rivals = contest.rivals(player.world, contest.cplace() - int32_t(field.all.size()));

  // If a setting has decided the result, rivals who would prevent it get other line-ups.
  Luck luck = book_cpp::luckOf(player.state<FantasyBook>(), entry.idContest);
  if (luck == Luck::Win || luck == Luck::Lose) {
    Scores scores(player.world, contest.ksport, contest.slate, kForever);
    Picks other =
        book_cpp::bestOrWorst(*Slate::of(player.world, contest.ksport, contest.slate), scores, luck == Luck::Lose);
    int32_t score = scores.of(entry.picks);
    for (Picks& rival : rivals) {
      if (luck == Luck::Win ? scores.of(rival) >= score : scores.of(rival) <= score) rival = other;
    }
  }
  field.all.insert(field.all.end(), rivals.begin(), rivals.end());
  return field;
}

int32_t centryOfPersons(World& world, const Contest& contest) {
  int32_t centry = 0;
  for (Player* person : world.persons()) centry += person->state<FantasyBook>().centryInContest(contest.id());
  return centry;
}

Stage stageOf(Player& player, const Entry& entry) {
  using enum dfs::KEventStatus;
  dfs::KEventStatus status = book_cpp::statusOf(player, entry);
  return status == Finalized ? Stage::Booked : status == Open || status == Closed ? Stage::Running : Stage::Decided;
}

Standing standingOf(Player& player, const Entry& entry) {
  using dfs::KEventStatus;
  if (entry.booked) return *entry.booked;
  Standing standing{book_cpp::statusOf(player, entry)};
  standing.fRefund = standing.status == KEventStatus::CancelledPendingPayout;
  if (standing.fRefund || standing.status == KEventStatus::Open) return standing;

  Contest contest = entry.contest();
  Scores scores(player.world, contest.ksport, contest.slate, player.world.date());
  Field field = fieldOf(player, entry);
  std::vector<int32_t> rgscore;
  for (const Picks& picks : field.all) rgscore.push_back(scores.of(picks));
  Contest::Result result = contest.results(rgscore)[field.iown];
  standing.score = rgscore[field.iown];
  standing.place = result.place;
  if (standing.status == KEventStatus::PendingPayoutApproval) standing.coins = result.coins;
  return standing;
}

}  // namespace standin::fantasy
