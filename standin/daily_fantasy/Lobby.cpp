// A visit to the room: the initial data with the winnings, the pushes, and the entries with their results.

#include "standin/daily_fantasy/Lobby.h"

#include "games/daily_fantasy/model/Wire.h"
#include "standin/Feature.h"
#include "standin/daily_fantasy/Rows.h"
#include "standin/sports/Tutorials.h"
#include "standin/tables/OpenStakes.h"

namespace standin::fantasy {

namespace lobby_cpp {

using M = dfs::DailyFantasyMsgTag;
using T = dfs::DailyFantasyTag;
using dfs::KEventStatus;

constexpr double kMsBetweenPushes = 20'000;

// For each sport: the number of line-ups with a problem, and of entries whose progress the player hasn't seen.
using Counts = std::map<const KSport*, std::pair<int32_t, int32_t>>;

struct Visit {
  std::vector<Contest> contests;
  std::optional<Counts> countsTold;
  Timers::Id timer = 0;
};

Counts countsOf(Player& player) {
  Counts counts;
  const FantasyBook& book = FantasyBook::of(player);
  for (const SavedLineup& lineup : book.lineups) {
    if (book.fHasProblem(lineup)) ++counts[lineup.ksport()].first;
  }
  for (const Entry& entry : book.entries) {
    if (stageOf(player, entry) > entry.stageSeen) ++counts[entry.contest().ksport].second;
  }
  return counts;
}

void addCounts(MessageBody& body, Player& player, const Contest& contest) {
  Date now = player.world.date();
  int32_t centry = FantasyBook::of(player).centryInContest(contest.id());
  body.addLong(Tag::kDBEventID, Long::fromInt64(contest.id()));
  body.addInteger(Tag::kDBStatus, int32_t(now < contest.dateStart() ? KEventStatus::Open : KEventStatus::Closed));
  body.addInteger(T::kTagNumPlayersEntered, contest.centered(centryOfPersons(player.world, contest), now));
  body.addInteger(Tag::kDBCount, centry);
}

// Writes the terms of a contest, which are part of both events and entries.
void addTerms(MessageBody& body, const Contest& contest) {
  body.addInteger(Tag::kDBType, contest.type()->value());
  body.addInteger(Tag::kTagMaxPlayers, contest.cplace());
  body.addDate(T::kTagEventStartTime, contest.dateStart());
  body.addDate(T::kTagPayoutTime, contest.datePayout());
}

void addEvent(MessageBody& details, Player& player, const Contest& contest) {
  MessageBody body = details.createChild(Tag::kDBTournaments);
  addCounts(body, player, contest);
  addTerms(body, contest);
  body.addInteger(T::kTagDateRange, dfs::KDateRange::SpecificDateTime.value());
  body.addInteger(T::kTagSalaryCap, kSalaryCap);
  body.addInteger(Tag::kDBMinimum, contest.cplace());
  body.addLong(Tag::kDBBet, Long::fromInt64(contest.fee()));
  body.addLong(Tag::kTagPrize, Long::fromInt64(contest.prize()));
  body.addLong(Tag::kTagTotal, Long::fromInt64(contest.prize() * contest.cpaid()));
  body.addDate(T::kTagEventEndTime, contest.datePayout());
  body.addDate(T::kTagEventEntryCutoffTime, contest.dateStart());
  body.addString(Tag::kDBPosition, draftPositions(contest.ksport));
}

void addSummary(MessageBody& details, World& world, const Contest& contest) {
  MessageBody body = details.createChild(Tag::kDBSummary);
  body.addDate(T::kTagEventStartTime, contest.dateStart());
  body.addDate(T::kTagFirstGameStartTime, contest.dateStart());
  body.addInteger(T::kTagDateRange, dfs::KDateRange::SpecificDateTime.value());
  body.addInteger(Tag::kDBCount, kGamesInSlate);
  body.addInteger(Tag::kDBType, contest.type()->value());
  for (const Game& game : gamesOfSlate(world, contest.ksport, contest.slate)) {
    MessageBody matchup = body.createChild(Tag::kDBCrewName);
    matchup.addString(Tag::kDBPosA, game.home().stAlias);
    matchup.addString(Tag::kDBPosB, game.away().stAlias);
    matchup.addDate(Tag::kDBTime, game.dateScheduled);
  }
}

void addSport(Call& call, const KSport* ksport) {
  MessageBody details = call.answer.createChild(Tag::kTagDetails);
  MessageBody sport = details.createChild(T::kTagSport);
  sport.addInteger(Tag::kTagID, ksport->value());
  sport.addBoolean(Tag::kTagValue, true);
  sport.addInteger(Tag::kTagMoney, kSalaryCap);
  sport.addInteger(Tag::kTagPosition, int32_t(dfs::DFSCommon::rgDraftPosition(draftPositions(ksport)).size()));
  for (const Team* team : league(ksport).teams) {
    MessageBody body = details.createChild(T::kTagTeam);
    body.addString(Tag::kTagID, team->stUUID);
    body.addString(Tag::kTagName, team->stFullName);
    body.addString(Tag::kDBPosA, team->stAlias);
  }
  for (int32_t i = 0; i < kSlatesOffered * Contest::kOnSlate; ++i) {
    Contest contest{ksport, slateAt(ksport, call.world.date()) + 1 + i / Contest::kOnSlate, i % Contest::kOnSlate};
    if (contest.index < 2) addSummary(details, call.world, contest);
    addEvent(details, call.player, contest);
    call.player.state<Visit>().contests.push_back(contest);
  }
}

// Pays the entries that have been decided, and describes them.
void bookEntries(Call& call) {
  struct Sum {
    Tag tagCount, tagCoins;
    int32_t count = 0;
    int64_t coins = 0;
  } won{Tag::kDBPosA, Tag::kDBX}, lost{Tag::kDBPosB, Tag::kDBY}, refunded{Tag::kDBPosC, Tag::kDBZ};
  for (Entry& entry : FantasyBook::of(call.player).entries) {
    if (stageOf(call.player, entry) != Stage::Decided) continue;
    entry.booked = standingOf(call.player, entry);
    entry.booked->status = KEventStatus::Finalized;
    Sum& sum = entry.booked->fRefund ? refunded : entry.booked->coins > 0 ? won : lost;
    ++sum.count;
    sum.coins += &sum == &won ? entry.booked->coins : entry.contest().fee();
    if (&sum == &won) call.player.win(kGameid, entry.booked->coins);
  }
  if (refunded.coins > 0) returnBet(call.player, kGameid, refunded.coins);
  MessageBody result = call.answer.createChild(Tag::kTagResult);
  for (const Sum& sum : {won, lost, refunded}) {
    result.addInteger(sum.tagCount, sum.count);
    result.addLong(sum.tagCoins, Long::fromInt64(sum.coins));
  }
}

void initialData(Call& call) {
  Visit& visit = call.player.state<Visit>();
  visit.contests.clear();
  visit.countsTold.reset();
  bookEntries(call);
  call.answer.addLong(Tag::kDBTutorial, Long::fromInt64(FantasyBook::of(call.player).tutorials));
  // Sports with news come first, since the client shows one sport's numbers at a time, and begins with the first.
  std::vector<const KSport*> sports = offered(call.world);
  Counts counts = countsOf(call.player);
  std::ranges::stable_partition(sports, [&](const KSport* ksport) { return counts.contains(ksport); });
  for (const KSport* ksport : sports) addSport(call, ksport);
  pushNews(call.player);
}

void entryHistory(Call& call) {
  std::vector<Entry>& entries = FantasyBook::of(call.player).entries;
  for (auto entry = entries.rbegin(); entry != entries.rend(); ++entry) {
    using enum dfs::KEntryStatus;
    Contest contest = entry->contest();
    Standing standing = standingOf(call.player, *entry);
    Stage stage = stageOf(call.player, *entry);
    MessageBody body = call.answer.createChild(Tag::kTagDetails);
    addTerms(body, contest);
    body.addInteger(T::kTagSport, contest.ksport->value());
    body.addLong(Tag::kDBEntryID, Long::fromInt64(entry->id));
    body.addLong(Tag::kDBEventID, Long::fromInt64(contest.id()));
    body.addLong(Tag::kDBID, Long::fromInt64(entry->idLineup));
    body.addLong(Tag::kTagFee, Long::fromInt64(contest.fee()));
    body.addLong(Tag::kTagScore, Long::fromInt(standing.score));
    body.addLong(Tag::kTagMoney, Long::fromInt64(standing.coins));
    body.addInteger(Tag::kTagPosition, standing.place);
    body.addInteger(Tag::kTagStatus, int32_t(stage != Stage::Booked ? Entered
                                             : standing.fRefund     ? Refunded
                                             : standing.coins > 0   ? Won
                                                                    : Lost));
    body.addInteger(Tag::kDBStatus, int32_t(standing.status));
    body.addBoolean(Tag::kDBNew, std::exchange(entry->stageSeen, stage) < stage);
  }
  pushNews(call.player);
}

void detailedResults(Call& call) {
  call.answer.addInteger(Tag::kTagVersion, call.request.getInteger(Tag::kTagVersion));
  const std::vector<Entry>& entries = FantasyBook::of(call.player).entries;
  auto entry = std::ranges::find(entries, call.request.getLong(Tag::kDBID).toInt64(), &Entry::id);
  if (entry == entries.end() || stageOf(call.player, *entry) == Stage::Running) return call.refuse(Kserror::Missing);

  Contest contest = entry->contest();
  std::shared_ptr<const Slate> slate = Slate::of(call.world, contest.ksport, contest.slate);
  Scores scores(call.world, contest.ksport, contest.slate, call.world.date());
  std::vector<Picks> field = fieldOf(call.player, *entry).all;
  call.answer.addLong(Tag::kDBID, Long::fromInt64(entry->id));
  call.answer.addString(Tag::kDBPosition, draftPositions(contest.ksport));
  auto column = [&](Tag tag) { return AthleteList(call.player, call.answer.createChild(tag), *slate); };
  AthleteList own = column(Tag::kTagUser), best = column(Tag::kDBPosA), median = column(Tag::kDBPosB);
  for (int32_t islot = 0; islot < std::ssize(entry->picks); ++islot) {
    std::ranges::stable_sort(field, {}, [&](const Picks& picks) { return scores.of(picks[islot]); });
    MessageBody score = call.answer.createChild(Tag::kDBScore);
    auto add = [&](AthleteList& list, Tag tag, const Picks& picks) {
      list.addPick(picks[islot], islot, dfs::KAthleteAvailability::Finalized, *slate);
      score.addInteger(tag, scores.of(picks[islot]));
    };
    add(own, Tag::kDBValue, entry->picks);
    add(best, Tag::kDBPosA, field.back());
    add(median, Tag::kDBPosB, field[field.size() / 2]);
  }
}

// Makes entries of the last hours, in every sport. They count as booked, so their coins aren't paid.
void makeHistory(Player& player, const Setting& count) {
  FantasyBook& book = FantasyBook::of(player);
  PRandom random(player.userid);
  for (auto i = int32_t(std::min<int64_t>(count.number(), 100)); i-- > 0;) {
    const KSport* ksport = leagues()[i / Contest::kOnSlate % leagues().size()].ksport;
    Contest contest{ksport, slateAt(ksport, player.world.date()) - 4 - i / Contest::kOnSlate, i % Contest::kOnSlate};
    Entry& entry =
        book.addEntry(contest, ++book.idLast, Slate::of(player.world, ksport, contest.slate)->draft(0, random));
    entry.booked = standingOf(player, entry);
    entry.booked->status = KEventStatus::Finalized;
    entry.stageSeen = Stage::Booked;
  }
}

void pushCounts(Player& player, const Counts& counts) {
  Message msg = Message::makeMessage(M::kMessageGetUpdatedUserData);
  for (const auto& [ksport, count] : counts) {
    for (int32_t i = 0; i < count.first; ++i)
      msg.createChild(Tag::kTagDetails).addInteger(T::kTagSport, ksport->value());
    MessageBody category = msg.createChild(Tag::kTagCategory);
    category.addInteger(T::kTagSport, ksport->value());
    category.addInteger(Tag::kDBCount, count.second);
  }
  player.push(msg, Ksocket::Town);
}

void leave(Room&, Player& player) {
  player.cancel(player.state<Visit>().timer);
  player.state<Visit>() = {};
}

const Feature feature{
    Place{.url = kPlace, .leave = &leave},
    town(M::kMessageGetInitialData, &initialData).in(kPlace),
    town(M::kMessageGetEntryHistory, &entryHistory).in(kPlace),
    town(M::kMessageGetEntryDetailedResults, &detailedResults).in(kPlace),
    town(M::kMessageUpdateTutorialState, &updateTutorials<FantasyBook>).in(kPlace).unanswered(),
    setting("tutorials", "seen", "daily fantasy shows no hints", &seeTutorials<FantasyBook>),
    setting("history", "NUMBER", "so many past entries of daily fantasy", &makeHistory),
};

}  // namespace lobby_cpp

void pushNews(Player& player) {
  using namespace lobby_cpp;
  Visit& visit = player.state<Visit>();
  Date now = player.world.date();
  double msNext = kMsBetweenPushes;
  Message msg = Message::makeMessage(M::kMessageEventListUpdate);
  for (const Contest& contest : visit.contests) {
    MessageBody body = msg.createChild(Tag::kTagDetails);
    addCounts(body, player, contest);
    body.addInteger(T::kTagSport, contest.ksport->value());
    if (now < contest.dateStart()) msNext = std::min(msNext, contest.dateStart().milliseconds - now.milliseconds);
  }
  if (msg.hasChildren()) player.push(msg, Ksocket::Town);
  std::erase_if(visit.contests, [&](const Contest& contest) { return contest.dateStart() <= now; });

  if (Counts counts = countsOf(player); std::exchange(visit.countsTold, counts) != counts) pushCounts(player, counts);
  player.cancel(visit.timer);
  visit.timer = player.after(msNext, &pushNews);
}

}  // namespace standin::fantasy
