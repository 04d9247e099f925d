#include "standin/live_betting/Broadcast.h"

#include <cmath>

#include "core/helpers/HelperString.h"
#include "standin/World.h"
#include "standin/players/Language.h"

namespace standin::live {

namespace broadcast_cpp {

using M = lb::LiveBettingMsgTag;
using T = lb::LiveBettingTag;
using platform::Json, sports::kAway, sports::kHome, sports::PlayKind, sports::Status;

struct Visit {
  Timers::Id timer = 0;
  Date dateTold;
  // What was last pushed. For each game that is its status and number of plays, and for each other push the ids in it.
  std::map<int32_t, std::pair<Status, std::size_t>> games;
  std::map<MsgTag, std::vector<int64_t>> named;
};

void pushIfChanged(Player& player, const Message& msg, const std::vector<int64_t>& named) {
  if (std::exchange(player.state<Visit>().named[msg.getTag()], named) != named) player.push(msg, Ksocket::Town);
}

std::string_view eventOf(const sports::Play& play) {
  constexpr std::pair<PlayKind, std::string_view> kEvents[] = {{PlayKind::ExtraPoint, "extra_point"},
                                                               {PlayKind::FieldGoal, "field_goal"},
                                                               {PlayKind::Fumble, "fumble"},
                                                               {PlayKind::Interception, "interception"},
                                                               {PlayKind::Sack, "sack"},
                                                               {PlayKind::Safety, "safety"},
                                                               {PlayKind::Conversion, "two_pt_conversion"}};
  if (play.fTouchdown()) return "touchdown";
  for (const auto& [kind, stEvent] : kEvents) {
    if (kind == play.kind) return stEvent;
  }
  return play.fFirstDown ? "first_down" : "";
}

Json metadataOf(const Game& game, Date date, std::string_view stLocale) {
  sports::State state = game.state(date);
  std::span<const sports::Play> plays = game.plays(date);
  Json json = Json::object(
      {{"play", int32_t(plays.size())},
       {"last_play", plays.empty() ? say(stLocale, "qy.sports.play.under_way") : plays.back().sentence(stLocale)}});
  if (game.ksport == KSport::ProBaseball) {
    for (auto [side, stSide] : {std::pair{kAway, "away"}, {kHome, "home"}}) {
      json.set(text("runs_", stSide), state.score[side]);
      json.set(text("hits_", stSide), state.hits[side]);
      json.set(text("errors_", stSide), state.errors[side]);
    }
    json.set("inning_status", state.side == kAway ? "top" : "bottom");
    json.set("bases", !!state.bases[0] + 2 * !!state.bases[1] + 4 * !!state.bases[2]);
    json.set("outs", state.outs);
    json.set("batter", state.batter->name());
    json.set("pitcher", state.pitcher->name());
    return json;
  }
  json.set("special_status", int32_t(state.fHalfTime));
  json.set("quarter", state.period);
  json.set("play_clock", text(state.clock / 60, ':', HelperString::padLeft(state.clock % 60, 2)));
  json.set("down", state.fTry || state.fHalfTime ? 0 : state.down);
  json.set("distance", state.distance);
  json.set("yard", state.spot);
  json.set("home_has_ball", state.side == kHome);
  json.set("event", plays.empty() ? "" : eventOf(plays.back()));
  return json;
}

void pushTeams(Player& player) {
  Message msg = Message::makeMessage(M::kSportsTeams);
  for (const KSport* ksport : {&KSport::ProBaseball, &KSport::ProFootball}) {
    MessageBody sport = msg.createChild(T::kSport);
    sport.addInteger(Tag::kDBValue, ksport->value());
    for (const sports::Team* team : sports::league(ksport).teams) {
      MessageBody body = sport.createChild(T::kTeam);
      body.addString(Tag::kDBID, team->stUUID);
      body.addString(Tag::kTagMark, team->stMarket);
      body.addString(Tag::kDBName, team->stName);
      body.addString(Tag::kDBShort, team->stAlias);
    }
  }
  player.push(msg, Ksocket::Town);
}

void pushGames(Player& player, const std::vector<Game>& games) {
  Date now = player.world.date();
  Message msg = Message::makeMessage(M::kGamesUpdated);
  auto told = std::exchange(player.state<Visit>().games, {});
  auto add = [&](const Game& game) {
    MessageBody sport = msg.createChild(T::kLiveGame);
    sport.addInteger(T::kSport, game.ksport->value());
    addGame(sport, game, now, localeOf(player));
  };
  for (const Game& game : games) {
    std::pair stage(game.status(now), game.plays(now).size());
    if (!told.contains(game.id()) || told[game.id()] != stage) add(game);
    player.state<Visit>().games[game.id()] = stage;
    told.erase(game.id());
  }
  // The games that are left in `told` are no longer listed. The clock may have skipped their end.
  for (const auto& [id, stage] : told) add(*sports::findGame(player.world, id));
  if (msg.hasChildren()) player.push(msg, Ksocket::Town);
}

void pushQuestions(Player& player) {
  Message msg = Message::makeMessage(M::kValidQuestions);
  for (int32_t kind = 0; kind < int32_t(lb::KQuestion::kUnknown); ++kind) {
    const lb::DefQuestion& def = lb::DefQuestion::of(lb::KQuestion(kind));
    MessageBody body = msg.createChild(Tag::kTagDetails);
    body.addLong(Tag::kDBID, Long::fromInt64(idOfQuestion(def.kquestion)));
    body.addInteger(T::kSport, (def.kquestion >= lb::KQuestion::kLightningTouchdownThisDrive ? KSport::ProFootball
                                                                                             : KSport::ProBaseball)
                                   .value());
    body.addInteger(Tag::kDBQuestion, kind);
    body.addInteger(Tag::kDBStatus, int32_t(def.fLightningBet() ? lb::KQuestionStatus::kLightningBetEnabled
                                                                : lb::KQuestionStatus::kEnabled));
    body.addInteger(T::kCost, def.fLightningBet() ? def.kCost : 0);
    for (int32_t i = 0; i < def.cAnswer(); ++i) {
      MessageBody answer = body.createChild(Tag::kDBAnswer);
      answer.addLong(Tag::kDBID, Long::fromInt64(idOfAnswer(def.kquestion, lb::KAnswer(i))));
      answer.addInteger(Tag::kDBPoints, def.pointsFor(lb::KAnswer(i)));
      answer.addInteger(Tag::kDBNumber, i);
    }
  }
  player.push(msg, Ksocket::Town);
}

// What a player may answer now.
std::vector<Ask> openAsks(const Ledger& ledger, const Game& game, Date now) {
  Status status = game.status(now);
  if (status == Status::Upcoming || status == Status::Delayed) return questionsOf(game, 1);
  if (status != Status::InProgress) return {};
  std::vector<Ask> asks = questionsOf(game, periodAt(game, now) + 1);
  for (const Ask& ask : lightningOf(game, periodAt(game, now))) {
    if (ask.dateOpen <= now && now < ask.dateClose && ledger.fAsked(ask)) asks.push_back(ask);
  }
  return asks;
}

void pushOutcomes(Player& player, const std::vector<Game>& games) {
  Message msg = Message::makeMessage(M::kOpenOutcomes);
  std::vector<int64_t> named;
  for (const Game& game : games) {
    for (const Ask& ask : openAsks(player.state<Ledger>(), game, player.world.date())) {
      MessageBody body = msg.createChild(Tag::kTagDetails);
      body.addLong(T::kOutcome, Long::fromInt64(named.emplace_back(ask.id)));
      body.addLong(T::kQuestion, Long::fromInt64(idOfQuestion(ask.kquestion)));
      body.addLong(T::kLiveGame, Long::fromInt(game.id()));
      body.addInteger(T::kPeriod, ask.period);
      body.addInteger(Tag::kDBStatus, int32_t(lb::KOutcomeStatus::kOpen));
      body.addInteger(T::kSport, game.ksport->value());
      body.addString(Tag::kDBPlayerName, ask.stPlayerName);
      body.addBoolean(Tag::kTagValue, player.state<Ledger>().calls.contains(ask.id));
    }
  }
  pushIfChanged(player, msg, named);
}

void pushEntries(Player& player) {
  Message msg = Message::makeMessage(M::kInProgressEntryInfo);
  std::vector<int64_t> named;
  for (const Entry& entry : Ledger::of(player).entries) {
    if (entry.status != lb::KEntryStatus::kInProgress) continue;
    MessageBody body = msg.createChild(Tag::kTagDetails);
    body.addLong(Tag::kDBID, Long::fromInt64(named.emplace_back(entry.id)));
    body.addLong(T::kLiveGame, Long::fromInt64(entry.idGame));
    body.addInteger(T::kPeriod, entry.period);
    body.addInteger(T::kSport, sports::findGame(player.world, entry.idGame)->ksport->value());
    body.addLong(Tag::kDBBet, Long::fromInt64(entry.coins));
  }
  pushIfChanged(player, msg, named);
}

// Pushes which games are on fire: those that are close, and nearly over.
void pushOnFire(Player& player, const std::vector<Game>& games) {
  Message msg = Message::makeMessage(M::kOnFireGamesUpdated);
  std::vector<int64_t> named;
  for (const Game& game : games) {
    if (game.status(player.world.date()) != Status::InProgress) continue;
    sports::State state = game.state(player.world.date());
    int32_t lead = std::abs(state.score[kHome] - state.score[kAway]);
    if (game.ksport == KSport::ProBaseball ? state.period >= 7 && lead <= 1 : state.period >= 4 && lead <= 8)
      msg.createChild(Tag::kTagGameID).addLong(Tag::kDBValue, Long::fromInt64(named.emplace_back(game.id())));
  }
  pushIfChanged(player, msg, named);
}

void pushCount(Player& player) {
  std::vector<int64_t> named;
  bool fWon = false;
  for (const Entry& entry : Ledger::of(player).entries) {
    if (entry.fNews) named.push_back(entry.id);
    fWon |= entry.fNews && entry.coinsWon > 0;
  }
  Message msg = Message::makeMessage(M::kEntryUpdateCount);
  msg.addInteger(Tag::kDBCount, int32_t(named.size()));
  msg.addBoolean(Tag::kDBWin, fWon);
  pushIfChanged(player, msg, named);
}

void pushCorrectCalls(Player& player, const std::vector<Game>& games) {
  const Answers& calls = player.state<Ledger>().calls;
  Date now = player.world.date(), before = std::exchange(player.state<Visit>().dateTold, now);
  Message msg = Message::makeMessage(M::kResolvedLightningBets);
  for (const Game& game : games) {
    for (const Ask& ask : lightningOf(game, periodAt(game, before))) {
      if (ask.dateDecided <= before || now < ask.dateDecided || !calls.contains(ask.id) ||
          calls.at(ask.id) != ask.kanswer)
        continue;
      MessageBody body = msg.createChild(T::kChoice);
      body.addInteger(T::kQuestion, int32_t(ask.kquestion));
      body.addString(Tag::kDBName, ask.stPlayerName);
      body.addLong(T::kLiveGame, Long::fromInt(game.id()));
      body.addInteger(T::kAnswer, int32_t(ask.kanswer));
    }
  }
  if (msg.hasChildren()) player.push(msg, Ksocket::Town);
}

}  // namespace broadcast_cpp

std::vector<Game> gamesListed(World& world) {
  constexpr double kMsListed = lb::LiveBettingCommon::tickRemoveDoneGames;
  std::vector<Game> games;
  if (world.setting("games") == "none" || world.setting("games") == "upcoming") return games;
  Date now = world.date();
  for (const KSport* ksport : sports::offered(world)) {
    if (!lb::LiveBettingCommon::fOffered(ksport)) continue;
    for (const Game& game :
         sports::gamesBetween(world, ksport, {now.milliseconds - sports::msOfRound(ksport) - kMsListed},
                              {now.milliseconds + sports::kMsBetweenSlates})) {
      if (now.milliseconds < game.dateEnd().milliseconds + kMsListed) games.push_back(game);
    }
  }
  std::ranges::stable_partition(games,
                                [&](const Game& game) { return game.status(now) == sports::Status::InProgress; });
  return games;
}

void addGame(MessageBody& parent, const Game& game, Date date, std::string_view stLocale) {
  using namespace broadcast_cpp;
  using enum lb::KGameStatus;
  constexpr lb::KGameStatus kByStatus[] = {kUpcoming, kDelayed, kInProgress, kDone, kDone};
  Status status = game.status(date);
  MessageBody body = parent.createChild(T::kGameDetails);
  body.addLong(Tag::kDBGameID, Long::fromInt(game.id()));
  body.addDate(Tag::kDBStart, game.dateScheduled);
  if (status >= Status::Done) body.addDate(Tag::kDBEnd, game.dateEnd());
  body.addInteger(Tag::kDBStatus, int32_t(kByStatus[int32_t(status)]));
  body.addInteger(T::kPeriod, periodAt(game, date));
  if (status == Status::InProgress || status == Status::Done)
    body.addString(T::kMetadata, metadataOf(game, date, stLocale).write());
  if (status == Status::CalledOff)
    body.addString(T::kMetadata, Json::object({{"last_play", say(stLocale, "qy.sports.play.called_off")}}).write());

  MessageBody teams = body.createChild(T::kTeam);
  teams.addString(T::kHomeValue, game.home().stUUID);
  teams.addString(T::kAwayValue, game.away().stUUID);
  teams.addString(Tag::kDBPosA, game.away().stName);
  teams.addString(Tag::kDBPosB, game.home().stName);

  MessageBody score = body.createChild(Tag::kDBScore);
  score.addInteger(T::kHomeValue, game.state(date).score[kHome]);
  score.addInteger(T::kAwayValue, game.state(date).score[kAway]);
  for (int32_t period = 0; sports::Score each : game.periodScores(date)) {
    MessageBody details = score.createChild(Tag::kTagDetails);
    details.addInteger(T::kPeriod, ++period);
    details.addInteger(T::kHomeValue, each[kHome]);
    details.addInteger(T::kAwayValue, each[kAway]);
  }
}

void beginBroadcast(Player& player) {
  using namespace broadcast_cpp;
  endBroadcast(player);
  player.state<Visit>().dateTold = player.world.date();
  pushTeams(player);
  pushGames(player, gamesListed(player.world));
  pushQuestions(player);
  pushChanges(player);
}

void pushChanges(Player& player) {
  using namespace broadcast_cpp;
  std::vector<Game> games = gamesListed(player.world);
  pushGames(player, games);
  pushOutcomes(player, games);
  pushEntries(player);
  pushOnFire(player, games);
  pushCorrectCalls(player, games);
  pushCount(player);

  Date now = player.world.date();
  double msNext = sports::kMsMinute;
  for (const Game& game : games) {
    if (std::optional<Date> next = game.dateNextPlay(now))
      msNext = std::min(msNext, next->milliseconds - now.milliseconds);
  }
  player.cancel(player.state<Visit>().timer);
  player.state<Visit>().timer = player.after(std::max(msNext, 1.), &pushChanges);
}

void endBroadcast(Player& player) {
  player.cancel(player.state<broadcast_cpp::Visit>().timer);
  player.state<broadcast_cpp::Visit>() = {};
}

}  // namespace standin::live
