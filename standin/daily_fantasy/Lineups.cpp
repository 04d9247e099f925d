// The requests for rosters, saved line-ups and entries.

#include <cmath>

#include "games/daily_fantasy/model/Wire.h"
#include "standin/Feature.h"
#include "standin/daily_fantasy/Lobby.h"
#include "standin/daily_fantasy/Rows.h"

namespace standin::fantasy {

namespace lineups_cpp {

using M = dfs::DailyFantasyMsgTag;
using T = dfs::DailyFantasyTag;
using Result = dfs::KEventEntryResult;

void repeatVersion(Call& call) {
  for (Tag tag : {Tag::kTagVersion, T::kTagSport}) {
    if (call.request.fHasField(tag)) call.answer.addInteger(tag, call.request.getInteger(tag));
  }
}

// The contest that a request names, if it has ever been offered.
std::optional<Contest> contestOf(Call& call) {
  std::optional<Contest> contest = Contest::find(call.request.getLong(Tag::kDBEventID).toInt64());
  if (!contest || std::ranges::count(offered(call.world), contest->ksport) == 0) return std::nullopt;
  return std::abs(contest->slate - slateAt(contest->ksport, call.world.date())) <= kSlatesOffered ? contest
                                                                                                  : std::nullopt;
}

SavedLineup* lineupOf(Call& call, Tag tag) {
  return FantasyBook::of(call.player).findLineup(call.request.getLong(tag).toInt64());
}

void addRoster(Call& call, const KSport* ksport, int32_t number) {
  int32_t cslate = call.world.setting("roster") == "long" ? 3 : 1;
  for (int32_t i = 0; i < cslate; ++i) {
    std::shared_ptr<const Slate> slate = FantasyBook::of(call.player).slate(call.world, ksport, number + i);
    AthleteList list(call.player, call.answer, *slate);
    for (const Athlete* athlete : slate->athletes()) list.addOffer(*athlete);
  }
}

void addSummary(Call& call, const SavedLineup& lineup) {
  const FantasyBook& book = call.player.state<FantasyBook>();
  MessageBody body = call.answer.createChild(Tag::kTagDetails);
  body.addLong(Tag::kDBID, Long::fromInt64(lineup.id));
  body.addInteger(T::kTagSport, lineup.sport);
  body.addInteger(Tag::kDBStatus, int32_t(dfs::KLineupStatus::Open));
  body.addInteger(Tag::kTagMoney, book.slateOf(call.world, lineup)->salaryOf(lineup.picks));
  body.addInteger(Tag::kTagDuration, dfs::KDateRange::SpecificDateTime.value());
  body.addDate(Tag::kDBTime, dateOfSlate(lineup.ksport(), lineup.slate));
  body.addString(Tag::kDBPosition, draftPositions(lineup.ksport()));
  body.addInteger(Tag::kDBCount, book.centryOfLineup(lineup.id));
}

void addAthletes(Call& call, const SavedLineup& lineup) {
  const FantasyBook& book = call.player.state<FantasyBook>();
  std::shared_ptr<const Slate> slate = book.slateOf(call.world, lineup);
  std::shared_ptr<const Slate> slateNow = book.slate(call.world, lineup.ksport(), lineup.slate);
  AthleteList athletes(call.player, call.answer, *slate);
  athletes.list.addLong(Tag::kTagGroup, Long::fromInt64(lineup.id));
  athletes.list.addInteger(Tag::kTagMoney, slate->salaryOf(lineup.picks));
  for (int32_t islot = 0; islot < std::ssize(lineup.picks); ++islot) {
    int32_t id = lineup.picks[islot];
    athletes.addPick(id, islot, book.availability(lineup, id), *slateNow);
  }
}

void rosterForEvent(Call& call) {
  repeatVersion(call);
  std::optional<Contest> contest = contestOf(call);
  contest ? addRoster(call, contest->ksport, contest->slate) : call.refuse(Kserror::Missing);
}

void rosterForUpdating(Call& call) {
  repeatVersion(call);
  SavedLineup* lineup = lineupOf(call, Tag::kDBEntryID);
  lineup ? addRoster(call, lineup->ksport(), lineup->slate) : call.refuse(Kserror::Missing);
}

void rosterForTeam(Call& call) {
  repeatVersion(call);
  SavedLineup* lineup = lineupOf(call, Tag::kTagValue);
  lineup ? addAthletes(call, *lineup) : call.refuse(Kserror::Missing);
}

void summariesForEvent(Call& call) {
  repeatVersion(call);
  std::optional<Contest> contest = contestOf(call);
  for (const SavedLineup& lineup : FantasyBook::of(call.player).lineups) {
    if (contest && lineup.ksport() == contest->ksport && lineup.slate == contest->slate) addSummary(call, lineup);
  }
}

void allTeams(Call& call) {
  repeatVersion(call);
  for (const SavedLineup& lineup : FantasyBook::of(call.player).lineups) {
    addSummary(call, lineup);
    addAthletes(call, lineup);
  }
}

void athleteDetails(Call& call) {
  const Athlete* athlete = findAthlete(std::string_view(call.request.getString(Tag::kTagID)));
  if (!athlete) return call.refuse(Kserror::Missing);
  MessageBody details = call.answer.createChild(Tag::kTagDetails);
  addDetails(call.player, details, *athlete, findTeam(call.request.getString(Tag::kDBOtherID)));
}

Picks picksOf(const Call& call, const Slate& slate) {
  Picks picks;
  for (const MessageBody& child : call.request.getChildByTag(Tag::kTagList).getChildren(Tag::kTagDetails)) {
    picks.push_back(slate.idAthleteOf(child.getLong(Tag::kTagValue).toInt64()));
  }
  return picks;
}

// Enters a line-up, and takes the fee, if nothing is wrong with it.
Result admit(Call& call, const Contest& contest, const Picks& picks) {
  if (call.world.date() >= contest.dateStart()) return Result::Closed;
  if (call.request.getLong(Tag::kDBBet).toInt64() != contest.fee()) return Result::Closed;
  if (call.world.takeSetting("next", "full") || centryOfPersons(call.world, contest) >= contest.cplace())
    return Result::Full;
  if (FantasyBook::of(call.player).centryInContest(contest.id()) >= kEntriesInContest) return Result::TooManyEntries;
  Result result = FantasyBook::of(call.player).slate(call.world, contest.ksport, contest.slate)->check(picks);
  if (result != Result::Accepted) return result;
  return call.player.bet(kGameid, contest.fee()) ? Result::Accepted : Result::TooFewCoins;
}

void enter(Call& call, const Contest& contest, const SavedLineup& lineup) {
  Entry& entry = FantasyBook::of(call.player).addEntry(contest, lineup.id, lineup.picks);
  for (auto [word, luck] : {std::pair{"win", Luck::Win}, {"lose", Luck::Lose}, {"refund", Luck::Refund}}) {
    if (call.world.takeSetting("next", word)) entry.luck = luck;
  }
}

// Saves a line-up. It is based on all changes until now. Any changes that a setting makes are added after that, so that
// they cause problems.
void save(World& world, FantasyBook& book, SavedLineup& lineup, const Picks& picks) {
  using enum dfs::KAthleteAvailability;
  constexpr std::size_t kSlotSpoiled = 2;
  lineup.picks = picks;
  lineup.cchangeKnown = int32_t(book.changes.size());
  for (auto [word, availability] :
       {std::pair{"out", NotAvailable}, {"traded", Traded}, {"salary", SalaryChanged}, {"position", PostionChanged}}) {
    if (world.takeSetting("next", word))
      book.changes.push_back({lineup.sport, lineup.slate, picks[kSlotSpoiled], availability});
  }
}

Result createAndEnter(Call& call) {
  std::optional<Contest> contest = contestOf(call);
  if (!contest) return Result::Closed;
  Picks picks = picksOf(call, *Slate::of(call.world, contest->ksport, contest->slate));
  if (Result result = admit(call, *contest, picks); result != Result::Accepted) return result;
  FantasyBook& book = FantasyBook::of(call.player);
  SavedLineup& lineup = book.lineups.emplace_back(
      SavedLineup{.id = ++book.idLast, .sport = contest->ksport->value(), .slate = contest->slate});
  save(call.world, book, lineup, picks);
  enter(call, *contest, lineup);
  return Result::Accepted;
}

Result enterSaved(Call& call) {
  std::optional<Contest> contest = contestOf(call);
  SavedLineup* saved = lineupOf(call, Tag::kDBEntryID);
  if (!contest || !saved) return Result::Closed;
  SavedLineup lineup = *saved;
  if (lineup.ksport() != contest->ksport || lineup.slate != contest->slate ||
      FantasyBook::of(call.player).fHasProblem(lineup)) {
    return Result::BadLineup;
  }
  Result result = admit(call, *contest, lineup.picks);
  if (result == Result::Accepted) enter(call, *contest, lineup);
  return result;
}

// Changes a saved line-up, and thereby all entries that use it.
Result update(Call& call) {
  SavedLineup* lineup = lineupOf(call, Tag::kDBEntryID);
  if (!lineup) return Result::Locked;
  FantasyBook& book = call.player.state<FantasyBook>();
  std::shared_ptr<const Slate> slate = book.slate(call.world, lineup->ksport(), lineup->slate);
  Picks picks = picksOf(call, *slate);
  if (Result result = slate->check(picks); result != Result::Accepted) return result;
  save(call.world, book, *lineup, picks);
  for (Entry& entry : book.entries) {
    if (entry.idLineup == lineup->id) entry.picks = picks;
  }
  return Result::Accepted;
}

template <Result (*decide)(Call&)>
void submission(Call& call) {
  Result result = decide(call);
  call.result(result == Result::Accepted      ? Kserror::Success
              : result == Result::TooFewCoins ? Kserror::InsufficientMoney
                                              : Kserror::UnexpectedError)
      .addInteger(Tag::kTagResult, int32_t(result));
  pushNews(call.player);
}

const Feature feature{
    town(M::kMessageGetRosterForEvent, &rosterForEvent).in(kPlace),
    town(M::kMessageGetRosterListForUpdatingTeam, &rosterForUpdating).in(kPlace),
    town(M::kMessageGetRosterForTeam, &rosterForTeam).in(kPlace),
    town(M::kMessageGetLineupSummariesForEvent, &summariesForEvent).in(kPlace),
    town(M::kMessageGetAllFantasyTeams, &allTeams).in(kPlace),
    town(M::kMessageGetAthleteDetails, &athleteDetails).in(kPlace),
    town(M::kMessageCreateNewTeamAndEnterIntoEvent, &submission<createAndEnter>).in(kPlace),
    town(M::kMessageEnterTeamIntoEvent, &submission<enterSaved>).in(kPlace),
    town(M::kMessageUpdateTeam, &submission<update>).in(kPlace),
    setting("next", "win|lose|refund|full", "what becomes of the next entry of daily fantasy"),
    setting("next", "out|traded|salary|position", "spoils an athlete of the next fantasy line-up that is saved"),
    setting("roster", "long", "fantasy rosters list three slates, for figures"),
};

}  // namespace lineups_cpp

}  // namespace standin::fantasy
