// The requests of live betting.

#include <cmath>

#include "app/place_navigation/model/KgameCorvella.h"
#include "standin/Feature.h"
#include "standin/friends/Friends.h"
#include "standin/live_betting/Broadcast.h"
#include "standin/players/Language.h"
#include "standin/players/Profile.h"
#include "standin/sports/Tutorials.h"
#include "standin/tables/OpenStakes.h"

namespace standin::live {

namespace liveBetting_cpp {

using M = lb::LiveBettingMsgTag;
using T = lb::LiveBettingTag;
using lb::KEntryStatus, sports::Status;

// Looks up the request's details among the game's bet sizes and falls back to the lowest one when
// none matches, so callers always get usable limits. The place's variant and the checks in
// submitEntry both go through here, so a room's id and its limits come from the same entry of the
// table.
const app::Betsize& stakesOf(const MessageBody& request) {
  const auto& game = app::KgameCorvella::LiveBetting;
  const app::Betsize* named = app::Betsize::named(game.rgbetsize, request.getChildByTag(Tag::kTagDetails));
  return named ? *named : *game.betsizeLowest();
}

// Tells a client that has just entered what the room allows: the limits of a stake, the payout,
// the tutorials seen and whether any games are listed. The payout is sent in thousandths as an
// integer; a kPctPayout of 0.9 would go out as 900.
void clientInitialized(Call& call) {
  const app::Betsize& stakes = stakesOf(call.player.requestRoom());
  call.ok();
  call.answer.addLong(Tag::kTagMin, Long::fromNumber(stakes.coinMin));
  call.answer.addLong(Tag::kTagMax, Long::fromNumber(stakes.coinMax));
  call.answer.addInteger(Tag::kTagMoney, int32_t(std::lround(kPctPayout * 1000)));
  call.answer.addLong(Tag::kDBTutorial, Long::fromInt64(Ledger::of(call.player).tutorials));
  call.answer.addBoolean(Tag::kDBGames, !gamesListed(call.world).empty());
  // Games to come are announced only while the setting is exactly "upcoming", and only for sports
  // that live betting offers. For each of these the first game of the slate after the current one
  // is taken, so that slate must hold at least one game.
  for (const KSport* ksport : sports::offered(call.world)) {
    if (call.world.setting("games") != "upcoming" || !lb::LiveBettingCommon::fOffered(ksport)) continue;
    Game next = sports::gamesOfSlate(call.world, ksport, sports::slateAt(ksport, call.world.date()) + 1)[0];
    MessageBody body = call.answer.createChild(Tag::kTagDetails);
    body.addInteger(T::kSport, ksport->value());
    body.addString(T::kHomeValue, next.home().stName);
    body.addString(T::kAwayValue, next.away().stName);
    body.addDate(Tag::kDBTime, next.dateScheduled);
  }
  // What the player hasn't collected is news again at each visit.
  for (Entry& entry : Ledger::of(call.player).entries) entry.fNews |= entry.fCollectable();
  // The counterpart is endBroadcast, which the place calls when the player leaves the room.
  beginBroadcast(call.player);
}

// Searches only the games listed now, so a game that exists but isn't offered gives nullopt just
// like an unknown id. The game is returned as a copy because the vector it was found in ends with
// this function.
std::optional<Game> listedGame(World& world, int64_t id) {
  std::vector<Game> games = gamesListed(world);
  auto found = std::ranges::find(games, id, &Game::id);
  return found == games.end() ? std::nullopt : std::optional(*found);
}

// Reads the period and the answers of an entry.
Kserror readChoices(Call& call, const Game& game, Entry& entry) {
  // Everything here is judged at entry.date, which submitEntry has set once, so the status and the
  // period can't come from two different moments.
  Status status = game.status(entry.date);
  if (status >= Status::Done) return Kserror::Closed;
  // The client names the period it was showing. If the game has moved on since then, the entry is
  // refused rather than placed on a period the player didn't see.
  if (call.request.getInteger(T::kPeriod) != periodAt(game, entry.date)) return Kserror::TooLate;
  // Football entries bring no choices along. They are for the period being played, need a game in
  // progress, and are limited to one for each game and period.
  if (game.ksport == KSport::ProFootball) {
    entry.period = periodAt(game, entry.date);
    if (status != Status::InProgress) return Kserror::NotPossible;
    return Ledger::of(call.player).entriesOn(entry.idGame, entry.period).empty() ? Kserror::Success
                                                                                 : Kserror::AlreadyHas;
  }
  // In the other sports a period that is being played can no longer be entered, so the entry goes
  // to the next one. If periodAt gives 3, the entry is for 4 while the game is in progress and for
  // 3 otherwise.
  entry.period = periodAt(game, entry.date) + (status == Status::InProgress);
  // The questions of the period before are fetched only to choose the refusal: an outcome found
  // among them came too late, while one found in neither list is reported as missing.
  std::vector<Ask> asks = questionsOf(game, entry.period), begun = questionsOf(game, entry.period - 1);
  for (const MessageBody& choice : call.request.getChildren(T::kChoice)) {
    int64_t id = choice.getLong(T::kOutcome).toInt64();
    auto ask = std::ranges::find(asks, id, &Ask::id);
    if (ask == asks.end()) return std::ranges::count(begun, id, &Ask::id) ? Kserror::TooLate : Kserror::Missing;
    // An answer that answerOf doesn't know is skipped here and shows up below as a missing one. If
    // an outcome is sent twice, the later answer replaces the earlier.
    if (auto kanswer = answerOf(*ask, choice.getLong(T::kAnswer).toInt64())) entry.answers[id] = *kanswer;
  }
  // Each question needs an answer. The test for no questions is needed because zero answers to
  // zero questions would otherwise count as complete.
  return !asks.empty() && entry.answers.size() == asks.size() ? Kserror::Success : Kserror::Missing;
}

// Tries the three outcomes in turn and stops at the first that is set. The value "called" isn't
// asked for here, since it is meant for lightningBetAnswered.
Luck takeLuck(World& world) {
  return world.takeSetting("next", "win")      ? Luck::Win
         : world.takeSetting("next", "lose")   ? Luck::Lose
         : world.takeSetting("next", "refund") ? Luck::Refund
                                               : Luck::None;
}

// Runs all the checks before anything is changed: first the game and the choices, then the limits,
// and last the payment. Only when the bet has been taken is the entry added to the ledger.
void submitEntry(Call& call) {
  Entry entry{.idGame = call.request.getLong(T::kLiveGame).toInt64(),
              .coins = call.request.getLong(Tag::kTagMoney).toInt64(),
              .date = call.world.date()};
  std::optional<Game> game = listedGame(call.world, entry.idGame);
  if (Kserror kserror = game ? readChoices(call, *game, entry) : Kserror::Closed; kserror != Kserror::Success)
    return call.refuse(kserror);

  const app::Betsize& stakes = stakesOf(call.player.requestRoom());
  auto coins = double(entry.coins);
  // The room's limits apply to this stake alone. Below, the player's earlier stakes on the same
  // game and period are added, and the sum is held against getMaxBet. After a stake of 5,000, one
  // of 3,000 is checked here as 3,000 and there as 8,000.
  if (coins < stakes.coinMin || coins > stakes.coinMax) return call.refuse(Kserror::InvalidBet);
  Ledger& ledger = Ledger::of(call.player);
  for (const Entry* each : ledger.entriesOn(entry.idGame, entry.period)) coins += double(each->coins);
  if (coins > lb::LiveBettingCommon::getMaxBet(double(call.player.coins()), stakes.coinMin))
    return call.refuse(Kserror::MaxNumberOfListings);
  if (!call.player.bet(kGameid, entry.coins)) return call.refuse(Kserror::InsufficientMoney);
  // Taken only after the last possible refusal, so that a refused entry doesn't use up the luck
  // meant for the next one.
  entry.luck = takeLuck(call.world);
  ledger.add(entry);
  call.ok();
  pushChanges(call.player);
}

// Records an answer to a lightning question. The request names just the outcome; the game is
// derived from its id, and the question is then looked up among those of the game's current
// period.
void lightningBetAnswered(Call& call) {
  int64_t id = call.request.getLong(T::kOutcome).toInt64();
  std::optional<Game> game = listedGame(call.world, idOfGame(id));
  if (!game) return call.refuse(Kserror::TooLate);
  Date now = call.world.date();
  std::vector<Ask> asks = lightningOf(*game, periodAt(*game, now));
  auto ask = std::ranges::find(asks, id, &Ask::id);
  // The opening moment belongs to the window and the closing moment doesn't: with a window from 10
  // to 20 seconds, an answer at 10 counts and one at 20 is too late.
  if (ask == asks.end() || now < ask->dateOpen || ask->dateClose <= now) return call.refuse(Kserror::TooLate);
  Ledger& ledger = Ledger::of(call.player);
  if (!ledger.fAsked(*ask)) return call.refuse(Kserror::TooFew);
  // The first answer stands; a second one to the same question is refused instead of replacing it.
  if (ledger.calls.contains(id)) return call.refuse(Kserror::AlreadyHas);
  std::optional<lb::KAnswer> kanswer = answerOf(*ask, call.request.getLong(T::kAnswer).toInt64());
  if (!kanswer) return call.refuse(Kserror::UnexpectedError);
  // With the setting "called" the right answer is stored in place of the player's. It is taken
  // after all refusals, but the player's own answer must still have been a valid one.
  ledger.calls[id] = call.world.takeSetting("next", "called") ? ask->kanswer : *kanswer;
  call.ok();
}

// Sends the ledger's entries from the last to the first, after the old ones have been forgotten.
void entryHistory(Call& call) {
  Ledger::of(call.player).forgetOldOnes();
  std::vector<Entry>& entries = call.player.state<Ledger>().entries;
  for (auto entry = entries.rbegin(); entry != entries.rend(); ++entry) {
    // The search goes through all games rather than listedGame, because the game of a past entry
    // needn't be on offer any more. It has to be found, as the result is used directly.
    Game game = *sports::findGame(call.world, entry->idGame);
    MessageBody body = call.answer.createChild(Tag::kTagDetails);
    body.addInteger(T::kSport, game.ksport->value());
    body.addString(T::kHomeValue, game.home().stName);
    body.addString(T::kAwayValue, game.away().stName);
    body.addString(Tag::kDBPosA, game.home().stAlias);
    body.addString(Tag::kDBPosB, game.away().stAlias);
    body.addInteger(T::kPeriod, entry->period);
    body.addDate(Tag::kDBTime, entry->date);
    body.addInteger(Tag::kDBStatus, int32_t(entry->status));
    body.addLong(Tag::kDBWin, Long::fromInt64(entry->coinsWon));
    body.addLong(Tag::kDBBet, Long::fromInt64(entry->coins));
    body.addInteger(Tag::kDBScore, entry->score);
    body.addInteger(Tag::kDBTotal, entry->centry);
    body.addInteger(Tag::kDBPosition, entry->place);
    body.addLong(T::kLiveGame, Long::fromInt64(entry->idGame));
    body.addLong(Tag::kDBID, Long::fromInt64(entry->id));
    // Sending an entry counts as showing it. If it is still collectable, clientInitialized marks
    // it as news again at the next visit.
    entry->fNews = false;
  }
  pushChanges(call.player);
}

void addChoice(MessageBody body, const Ask& ask, lb::KAnswer kanswer, Date now) {
  using enum lb::KChoiceStatus;
  body.addInteger(T::kQuestion, int32_t(ask.kquestion));
  body.addInteger(T::kAnswer, int32_t(kanswer));
  body.addString(Tag::kDBPlayerName, ask.stPlayerName);
  // Until the question is decided the choice is open, whatever the answer; from dateDecided on it
  // is right or wrong.
  body.addInteger(Tag::kDBStatus, int32_t(now < ask.dateDecided ? kOpen : kanswer == ask.kanswer ? kRight : kWrong));
  body.addInteger(Tag::kDBPoints, ask.def().pointsFor(kanswer));
  // Only a loss of points is sent as the cost: -3 points give -3, while 5 points give 0.
  body.addInteger(T::kCost, std::min(0, pointsOf(ask, kanswer, now)));
}

// Describes one entry in three parts: its game, the answers given, and the standings with the
// player's friends among them. It only reads the ledger, so unlike entryHistory it leaves the news
// mark alone.
void entryDetails(Call& call) {
  const Ledger& ledger = Ledger::of(call.player);
  auto entry = std::ranges::find(ledger.entries, call.request.getLong(Tag::kDBEntryID).toInt64(), &Entry::id);
  if (entry == ledger.entries.end()) return call.refuse(Kserror::Missing);
  Game game = *sports::findGame(call.world, entry->idGame);
  addGame(call.answer, game, call.world.date(), localeOf(call.player));
  for (const Ask& ask : asksOf(game, entry->period)) {
    // Answers to lightning questions are kept in the ledger by question and not in the entry, so
    // both places have to be consulted. Questions without an answer are left out.
    const Answers& answers = ask.def().fLightningBet() ? ledger.calls : entry->answers;
    if (answers.contains(ask.id))
      addChoice(call.answer.createChild(T::kChoice), ask, answers.at(ask.id),
                game.fCalledOff ? Date{} : call.world.date());
  }
  for (const Standing& standing : standingsOf(call.player, *entry)) {
    Player& entrant = *call.world.find(standing.userid);
    MessageBody body = call.answer.createChild(Tag::kTagLeader);
    body.addInteger(Tag::kDBUserId, standing.userid);
    body.addString(Tag::kDBName, entrant.state<Profile>().name);
    body.addInteger(Tag::kDBPosition, standing.place);
    body.addInteger(Tag::kDBScore, standing.score);
    body.addLong(Tag::kDBWin, Long::fromInt64(standing.coinsWon));
    // Friends are sent as a second list holding just their ids; their names and scores are already
    // among the leaders.
    if (fFriends(call.player, entrant))
      call.answer.createChild(Tag::kTagFriend).addInteger(Tag::kDBUserId, standing.userid);
  }
}

// Pays out the chosen entries, or all of them if the flag is set. Wins are paid one by one,
// whereas refunded stakes are added up and returned in a single step after the loop.
void collectWinnings(Call& call) {
  std::set<int64_t> ids;
  for (const MessageBody& child : call.request.getChildren(Tag::kTagDetails))
    ids.insert(child.getLong(Tag::kTagValue).toInt64());
  int64_t coinsWon = 0, coinsRefunded = 0;
  for (Entry& entry : Ledger::of(call.player).entries) {
    if (!entry.fCollectable() || !(lb::Fields{call.request}.flag(Tag::kTagAll) || ids.contains(entry.id))) continue;
    bool fRefund = entry.status == KEntryStatus::kCanceled;
    // A canceled entry gives back its stake and any other its winnings. A win of 5,000 and a
    // refund of 2,000 are answered with 7,000 coins and a win; the refund alone would be answered
    // as no win.
    fRefund ? coinsRefunded += entry.coins : coinsWon += entry.coinsWon;
    if (!fRefund) call.player.win(kGameid, entry.coinsWon);  // by itself, since many small wins aren't a big one
    entry.status = fRefund ? KEntryStatus::kRefunded : KEntryStatus::kCollected;
    entry.fNews = false;
  }
  if (coinsRefunded > 0) returnBet(call.player, kGameid, coinsRefunded);
  call.ok().addLong(Tag::kTagMoney, Long::fromInt64(coinsWon + coinsRefunded));
  call.answer.addBoolean(Tag::kDBWin, coinsWon > 0);
  pushChanges(call.player);
}

// Makes entries on innings of the last hours, every fourth of them refunded. Their stakes count as paid, so no coins
// are taken.
void makeEntries(Player& player, const Setting& count) {
  // Counts back three slates from the present one and takes the number of that slate's first game.
  // The entries are for this game and the ones numbered just below it.
  const int32_t numberLast = (sports::slateAt(KSport::ProBaseball, player.world.date()) - 3) * sports::kGamesInSlate;
  // At most 100 entries are made, and none for zero or a negative number. As i counts down, the
  // game with the highest number is added last.
  for (auto i = int32_t(std::min<int64_t>(count.number(), 100)); i-- > 0;) {
    Game game = sports::game(player.world, KSport::ProBaseball, numberLast - i);
    Entry entry{.idGame = game.id(),
                .coins = 5000,
                .period = 1 + i % kInningsAsked,
                .date = game.dateStart,
                .luck = i % 4 == 3 ? Luck::Refund : Luck::None};
    // The answers alternate between the values 0 and 1, and go either to the ledger or to the
    // entry, by the same division that entryDetails uses to read them.
    for (const Ask& ask : asksOf(game, entry.period))
      (ask.def().fLightningBet() ? player.state<Ledger>().calls : entry.answers)[ask.id] =
          lb::KAnswer((i + ask.id) % 2);
    player.state<Ledger>().add(entry);
  }
}

const Feature feature{
    Place{.url = kPlace,
          .variant = [](Player&, const MessageBody& request) { return text(stakesOf(request).id); },
          .leave = [](Room&, Player& player) { endBroadcast(player); }},
    town(M::kClientInitialized, &clientInitialized).in(kPlace),
    town(M::kSubmitEntry, &submitEntry).in(kPlace),
    town(M::kLightningBetAnswered, &lightningBetAnswered).in(kPlace),
    town(M::kGetEntryHistory, &entryHistory).in(kPlace),
    town(M::kGetEntryDetails, &entryDetails).in(kPlace),
    town(M::kCollectWinnings, &collectWinnings).in(kPlace),
    town(M::kUpdateTutorialState, &sports::updateTutorials<Ledger>).in(kPlace).unanswered(),
    setting("next", "win|lose|refund|called", "decides the next live entry, or makes the next lightning answer right"),
    setting("games", "none|upcoming|all", "what live betting offers"),
    setting("tutorials", "seen", "live betting shows no hints", &sports::seeTutorials<Ledger>),
    setting("entries", "NUMBER", "so many past entries of live betting", &makeEntries),
};

}  // namespace liveBetting_cpp

}  // namespace standin::live
