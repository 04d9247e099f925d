// The three requests of the bet zone, and the wagers that are stored for a player.

#include <algorithm>

#include "games/bet_zone/model/Odds.h"
#include "standin/Feature.h"
#include "standin/bet_zone/Board.h"
#include "standin/players/Language.h"
#include "standin/tables/OpenStakes.h"

namespace standin::book {

namespace wagers_cpp {

using bz::KanswerStatus, bz::KquestionStatus;

constexpr int32_t kGameid = 475;
// A new bet beyond this number pushes out the oldest paid wager. Unpaid ones are not thrown away,
// so a player with 100 open wagers can come to have more than 100.
constexpr std::size_t kWagersKept = 100;

// The price and line are kept as they were when the bet was accepted, so gross() doesn't change
// when the question's odds move later.
struct Wager {
  int64_t idQuestion = 0, idPrice = 0, coins = 0;
  int32_t ichoice = 0, line = 0;
  KanswerStatus forced = KanswerStatus::Undecided;  // the result that a setting has chosen
  bool fPaid = false;
  STORED(idQuestion, idPrice, coins, ichoice, line, forced, fPaid)

  int64_t gross() const { return int64_t(bz::getGrossCoinsWon(line, double(coins))); }
};

// The counters are stored beside the list because old wagers get erased from it. cpaid counts
// wagers settled as won or lost, cwon those that were won; refunds are in neither.
struct Wagers {
  std::vector<Wager> all;  // the oldest first
  int64_t cpaid = 0, cwon = 0;
  STORED_AS("book wagers wagers", all, cpaid, cwon)

  int64_t coinsOn(int64_t idQuestion) const {
    // Paid and unpaid wagers both count, and placeBet needs the sum for its limit per question.
    int64_t coins = 0;
    for (const Wager& wager : all) coins += wager.idQuestion == idQuestion ? wager.coins : 0;
    return coins;
  }
};

// How often a question's odds have moved. That number is the id of their current price.
struct Moves {
  std::map<int64_t, int32_t> mp_id_count;
};

int32_t priceOf(World& world, const Question& question) {
  const auto& moves = world.state<Moves>().mp_id_count;
  return 1 + (moves.contains(question.id) ? moves.at(question.id) : 0);
}

int32_t lineOf(World& world, const Question& question, int32_t ichoice) {
  int32_t line = question.choices[ichoice].line;
  return line + (line < 0 ? -10 : 10) * (priceOf(world, question) - 1);
}

// Writes a question, and returns the child with its fields.
MessageBody addQuestion(MessageBody& body, const Question& question, KquestionStatus status, int64_t idPrice,
                        int64_t coins) {
  MessageBody fields = body.createChild(Tag::kDBQuestion);
  fields.addLong(Tag::kDBID, Long::fromInt64(question.id));
  fields.addLong(Tag::kDBEventID, Long::fromInt64(question.idEvent));
  fields.addDate(Tag::kDBStart, question.dateStart);
  fields.addString(Tag::kDBLong, question.stLong);
  fields.addString(Tag::kDBShort, question.stShort);
  fields.addString(Tag::kDBEventName, question.stEvent);
  fields.addInteger(Tag::kDBType, int32_t(question.type));
  fields.addInteger(Tag::kDBCategory, int32_t(question.category));
  fields.addInteger(Tag::kDBStatus, int32_t(status));
  fields.addLong(Tag::kDBPrice, Long::fromInt64(idPrice));
  fields.addLong(Tag::kDBBet, Long::fromInt64(coins));
  fields.addLong(Tag::kDBMaximum, Long::fromInt(question.maximum));
  return fields;
}

void addChoice(MessageBody& body, const Question& question, int32_t ichoice, int32_t line, KanswerStatus status) {
  MessageBody fields = body.createChild(Tag::kDBAnswer);
  // Answer ids count from 1 in messages, but choices from 0 in the vector. placeBet takes the 1
  // off again.
  fields.addLong(Tag::kDBID, Long::fromInt(ichoice + 1));
  fields.addString(Tag::kDBLong, question.choices[ichoice].stLong);
  fields.addString(Tag::kDBShort, question.choices[ichoice].stShort);
  fields.addBoolean(Tag::kDBHost, question.choices[ichoice].fHome);
  fields.addInteger(Tag::kDBWin, int32_t(status));
  fields.addFixedPoint(Tag::kDBLine, Fixp::fromInt(line));
}

void questions(Call& call) {
  for (int64_t id : idsOffered(call.world)) {
    Question question = *findQuestion(call.world, id, localeOf(call.player));
    MessageBody body = call.answer.createChild(Tag::kDBQuestions);
    addQuestion(body, question, KquestionStatus::OpenForBets, priceOf(call.world, question),
                call.player.state<Wagers>().coinsOn(id));
    for (int32_t i = 0; i < std::ssize(question.choices); ++i)
      addChoice(body, question, i, lineOf(call.world, question, i), KanswerStatus::Undecided);
  }
}

KanswerStatus verdictOf(const Wager& wager, const Question& question, Date now) {
  using enum KanswerStatus;
  // The date is tested before the forced result, so even a wager whose outcome has been chosen
  // stays open until the question is decided.
  if (now < question.dateDecided) return Undecided;
  if (wager.forced != Undecided) return wager.forced;
  return !question.iwinner ? NoWinner : question.iwinner == wager.ichoice ? Won : Lost;
}

KquestionStatus statusOf(const Wager& wager, const Question& question, Date now) {
  using enum KquestionStatus;
  // A lost wager that has been settled is PaidOut, too. One that is decided but not yet claimed
  // gets WinnerEntered below.
  if (wager.fPaid)
    return verdictOf(wager, question, now) == KanswerStatus::NoWinner ? CancelledAfterBetsAllRefunded : PaidOut;
  return now < question.dateStart ? OpenForBets : now < question.dateDecided ? NoMoreBets : WinnerEntered;
}

void payOut(Player& player, Wager& wager, KanswerStatus verdict) {
  // A refund returns the stake and leaves before the counters. A loss raises cpaid alone; a win
  // raises both and pays the gross amount.
  wager.fPaid = true;
  if (verdict == KanswerStatus::NoWinner) return returnBet(player, kGameid, wager.coins);
  ++player.state<Wagers>().cpaid;
  if (verdict != KanswerStatus::Won) return;
  ++player.state<Wagers>().cwon;
  player.win(kGameid, wager.gross());
}

void myBets(Call& call) {
  using enum KanswerStatus;
  Wagers& wagers = call.player.state<Wagers>();
  Date now = call.world.date();
  // Listing and claiming share one pass. With action 1, the decided but unpaid wagers that fit
  // into the answer are settled on the way.
  bool fClaim = call.request.getInteger(Tag::kTagAction) == 1;
  // If there are too many for the answer, paid ones are left out first, beginning with the oldest.
  int64_t cexcess = std::ssize(wagers.all) - std::max(0, call.request.getInteger(Tag::kDBMaximum));
  for (Wager& wager : wagers.all) {
    // With 12 wagers and a maximum of 10, the excess is 2, and the two oldest paid ones are
    // skipped. fPaid is tested first, so that unpaid wagers don't use up the excess.
    if (wager.fPaid && cexcess-- > 0) continue;
    if (call.answer.getNumberChildren() >= call.request.getInteger(Tag::kDBMaximum)) break;
    Question question = *findQuestion(call.world, wager.idQuestion, localeOf(call.player));
    KanswerStatus verdict = verdictOf(wager, question, now);
    bool fPaidNow = fClaim && !wager.fPaid && verdict != Undecided;
    if (fPaidNow) payOut(call.player, wager, verdict);
    // A result that waits to be claimed is written as Undecided, and the possible win below is
    // then the gross amount.
    if (!wager.fPaid) verdict = Undecided;
    MessageBody body = call.answer.createChild(Tag::kDBQuestions);
    MessageBody fields = addQuestion(body, question, statusOf(wager, question, now), wager.idPrice, wager.coins);
    fields.addBoolean(Tag::kDBDone, wager.fPaid);
    fields.addBoolean(Tag::kDBNotify, fPaidNow);
    fields.addLong(Tag::kDBCanWin, Long::fromInt64(verdict == Lost       ? 0
                                                   : verdict == NoWinner ? wager.coins
                                                                         : wager.gross()));
    addChoice(body, question, wager.ichoice, wager.line, verdict);
  }
  // The totals are written after the loop so that they include the wagers it has just paid.
  call.answer.addLong(Tag::kDBTotal, Long::fromInt64(wagers.cpaid));
  call.answer.addLong(Tag::kDBCount, Long::fromInt64(wagers.cwon));
}

KanswerStatus takeForced(World& world) {
  using enum KanswerStatus;
  // The first setting that applies ends the chain, and those after it aren't asked.
  return world.takeSetting("next", "win")      ? Won
         : world.takeSetting("next", "lose")   ? Lost
         : world.takeSetting("next", "refund") ? NoWinner
                                               : Undecided;
}

void placeBet(Call& call) {
  auto field = [&](Tag tag) { return call.request.getLong(tag).toInt64(); };
  if (!std::ranges::count(idsOffered(call.world), field(Tag::kDBQuestion))) return call.refuse(Kserror::TooLate);
  Question question = *findQuestion(call.world, field(Tag::kDBQuestion));
  int64_t idChoice = field(Tag::kDBAnswer);
  if (idChoice < 1 || idChoice > std::ssize(question.choices) || field(Tag::kDBBet) < 1)
    return call.refuse(Kserror::UnexpectedError);
  // This moves the line before the comparison below. A player who was shown price 1 now meets
  // price 2, so his bet is refused with InvalidPrice.
  if (call.world.takeSetting("next", "odds")) ++call.world.state<Moves>().mp_id_count[question.id];

  Wagers& wagers = call.player.state<Wagers>();
  auto ichoice = int32_t(idChoice - 1);
  // The wager is built from the price and line held here. Those in the request are merely compared
  // with it, and so is the win it names.
  Wager wager{question.id, priceOf(call.world, question), field(Tag::kDBBet), ichoice,
              lineOf(call.world, question, ichoice)};
  if (field(Tag::kDBPrice) != wager.idPrice || call.request.getFixedPoint(Tag::kDBLine).number() != wager.line)
    return call.refuse(Kserror::InvalidPrice);
  if (wager.coins > call.player.coins()) return call.refuse(Kserror::InsufficientMoney);
  if (field(Tag::kDBWin) != wager.gross()) return call.refuse(Kserror::InvalidStats);
  // The maximum is in ten-thousandths, so 500 becomes a share of 0.05.
  if (double(wager.coins) >
      bz::maxBetAmount(double(call.player.coins()), question.maximum / 10'000., double(wagers.coinsOn(question.id))))
    return call.refuse(Kserror::BetTooLarge);
  // The coins are taken after the other checks, so no refusal has to give them back. The wager is
  // stored once this has worked.
  if (!call.player.bet(kGameid, wager.coins)) return call.refuse(Kserror::InsufficientMoney);

  // This is asked only after the bet has been paid for, so a refused bet leaves the setting for
  // the next one.
  wager.forced = takeForced(call.world);
  // The list is in order of age, so the first paid wager is the oldest.
  auto oldest = std::ranges::find(wagers.all, true, &Wager::fPaid);
  if (wagers.all.size() >= kWagersKept && oldest != wagers.all.end()) wagers.all.erase(oldest);
  wagers.all.push_back(wager);
  call.ok();
}

// The bookmaker works out one question after the other, and remembers the odds. If he only began when somebody opens
// the book, or sees his own bets, everybody would have to wait for all of them at once.
void workOutAhead(World& world) {
  struct Looked {
    std::size_t cquestion = 0;
  };
  std::vector<int64_t> ids = idsOffered(world);
  for (Player* player : world.persons()) {
    if (!player->fOnline()) continue;
    for (const Wager& wager : player->state<Wagers>().all) ids.push_back(wager.idQuestion);
  }
  // The counter walks round the list, one question per call, and the modulo needs the test for an
  // empty list. As the list can change between calls, a pass may miss a question or repeat it.
  // That does no harm, since the requests look up their questions themselves.
  if (!ids.empty()) findQuestion(world, ids[world.state<Looked>().cquestion++ % ids.size()]);
}

const Feature feature{
    Lively{50, &workOutAhead},
    info(MsgTag::kTagMessageBetQuestions, &questions),
    info(MsgTag::kTagMessageMyBetQuestions, &myBets),
    info(MsgTag::kTagMessagePlaceBetOnQuestion, &placeBet),
    setting("next", "win|lose|refund|odds", "decides the next bet in the bet zone, or moves its line"),
    setting("questions", "none|all", "what the bet zone offers"),
};

}  // namespace wagers_cpp

}  // namespace standin::book
