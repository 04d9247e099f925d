/*
 * Runs the rounds of a bingo hall as a chain of timers. wait() takes reservations, start() charges
 * for the cards and fixes the order of the balls, callBall() repeats until the balls or the prizes
 * run out, and finish() settles the stakes and leads back to wait(). The room's Hall holds all of
 * this, with one timer for the next step. A person who is present claims through callBingo(),
 * while wins of residents and absent persons wait in a queue for claimAsResident(). Both ways end
 * in award(), which closes the round after the last prize.
 */
#include "standin/bingo/Hall.h"

#include <algorithm>

#include "app/place_navigation/model/KgameCorvella.h"
#include "platform/clock/Clock.h"
#include "standin/tables/OpenStakes.h"
#include "standin/tables/Table.h"

namespace standin::bingo {
namespace hall_cpp {

using K = KmsgtagBingo;

constexpr int32_t kResidents = 12, kPersonsMost = 30, kCardsMost = 4, kSecondsWait = 25;
constexpr double kMsBall = 4000, kMsFinish = 4000, kMsResidentLeast = 5000, kMsAfterLastBall = 10'000;
constexpr int32_t kCardsPerBingo = 5, kBingosLeast = 3, kPercentPaid = 90, kOneSpecialIn = 400, kTimesSpecial = 10;

void writeState(const Hall& hall, MessageBody body) {
  const auto& state = hall.state;
  auto cplaying = std::ranges::count_if(hall.mp_userid_entrant, [](auto& entry) { return entry.second.fPlaying; });
  // The time left is sent, not the time of the start. A timer that is a little late would make it
  // negative, so it is cut off at 0.
  double msToStart = state.fWaiting() ? (hall.secondsStart - platform::clock().seconds()) * 1000 : 0;
  body.addInteger(Tag::kDBState, int32_t(state.kgamestate));
  body.addLong(Tag::kDBStart, Long::fromNumber(std::max(msToStart, 0.)));
  body.addInteger(Tag::kDBLevel, state.cBingoCalled);
  body.addInteger(Tag::kDBMaxLevel, state.cBingoMaxCalls);
  // Entrants who aren't playing have reserved cards for a round still to come.
  body.addInteger(Tag::kDBTotal, int32_t(std::ssize(hall.mp_userid_entrant) - cplaying));
  body.addInteger(Tag::kDBCount, int32_t(cplaying));
  body.addInteger(K::TagCardsInPlay, state.cCardsInPlay);
  body.addInteger(Tag::kDBMinimumLevel, 1);
  body.addInteger(K::TagPattern, state.patternNumberCurrent);
  body.addInteger(K::TagNextPattern, state.patternNumberNext);
  for (Bingval ball : state.rgbingvalCalled) body.createChild(Tag::kDBPoints).addInteger(Tag::kDBValue, ball.v);
  for (const auto& winner : state.rgbingplayerWinner) {
    MessageBody child = body.createChild(Tag::kDBUsers);
    child.addInteger(Tag::kDBUserId, winner.userid);
    child.addInteger(Tag::kDBRank, winner.place);
    child.addLong(Tag::kDBCoins, Long::fromNumber(winner.coins));
  }
  state.bingtables.addToMessage(body);
}

void writeCards(const Entrant& entrant, MessageBody body) {
  for (const Card& card : entrant.cards) card.addToMessage(body).addBoolean(Tag::kDBSpecial, card.f10xCard);
  for (Kpowerups kpowerup : entrant.queue)
    body.createChild(Tag::kDBPowerID).addInteger(Tag::kDBValue, int32_t(kpowerup));
}

void dealNumbers(Card& card, Random& random) {
  for (int32_t i = 0; Bingval bingval : dealSquares(random)) {
    // The whole slot is replaced, while the card keeps its id. With i = 7 this is row 1, column 2.
    card.rgcardslot[i] = {card.cardid, i / DIMENSION, i % DIMENSION, bingval};
    ++i;
  }
}

// Deals cards for the next round.
Entrant& reserve(Hall& hall, Player& player, int32_t ccard) {
  // The player's entry is replaced as a whole, so buying twice doesn't add cards to the first
  // purchase. Nothing is charged here; that waits for bringIntoPlay.
  Random random = player.world.random(player, hall.gameid);
  Entrant& entrant = hall.mp_userid_entrant[player.userid] = {};
  while (std::ssize(entrant.cards) < ccard) dealNumbers(entrant.cards.emplace_back(Card{++hall.cardidLast}), random);
  return entrant;
}

// Charges the player for his cards. He only keeps those that he can afford.
void bringIntoPlay(Hall& hall, Player& player, Entrant& entrant) {
  topUp(player, kCardsMost * hall.coinsPerCard);
  // With 2500 coins, a price of 1000 and four reserved cards, two stay. If the stake can't be
  // opened, all of them go.
  int64_t ccard = std::min<int64_t>(std::ssize(entrant.cards), player.coins() / hall.coinsPerCard);
  entrant.fPlaying = ccard > 0 && openStake(player, hall.gameid, ccard * hall.coinsPerCard);
  entrant.cards.resize(entrant.fPlaying ? ccard : 0);
  Random random = player.world.random(player, hall.gameid);
  // These cards are chosen after payment and cost no more. award() multiplies their prize by 10.
  for (Card& card : entrant.cards) card.f10xCard = random.nextIntRange(kOneSpecialIn) == 0;
  if (entrant.fPlaying && !player.fSimulated && player.room()->place == kPlaceMedieval) {
    entrant.queue = drawPowerupQueue(player, hall);
  }
  // This runs for one player after another and once more for each who joins late, so the number of
  // prizes grows with the cards. 2 cards give 2 prizes, 12 give 3, and 40 give 8.
  int32_t ccardAll = hall.state.cCardsInPlay += int32_t(entrant.cards.size());
  hall.state.cBingoMaxCalls = std::min(ccardAll, std::max(ccardAll / kCardsPerBingo, kBingosLeast));
}

// The round.

void start(Room& room);

void wait(Room& room) {
  Hall& hall = room.state<Hall>();
  auto& state = hall.state;
  // Whoever has played is removed. Those who reserved cards while the round was running keep them
  // for the next one.
  std::erase_if(hall.mp_userid_entrant, [](auto& entry) { return entry.second.fPlaying; });
  for (Player* player : room.players()) {
    if (player->fSimulated) reserve(hall, *player, 1 + room.world.pick(kCardsMost));
  }
  state.kgamestate = KgameState::WaitingToStart;
  state.rgbingvalCalled.clear();
  state.cBingoCalled = state.cBingoMaxCalls = state.cCardsInPlay = 0;
  Setting pattern = room.world.setting("pattern"), seconds = room.world.setting("bingo_wait");
  // Unless a setting names a pattern, rounds take turns: an even cround gets pattern 1, an odd one
  // any of the others.
  state.patternNumberNext = pattern           ? int32_t(pattern.number())
                            : hall.cround % 2 ? 2 + room.world.pick(KcardPats::MAX_PATTERNS - 1)
                                              : 1;
  double secondsWait = seconds ? double(seconds.number()) : kSecondsWait;
  hall.secondsStart = platform::clock().seconds() + secondsWait;
  // The timer counts milliseconds, while secondsStart is kept in seconds for writeState.
  hall.timer = room.after(secondsWait * 1000, &start);
  pushState(room);
}

void finish(Room& room) {
  Hall& hall = room.state<Hall>();
  hall.state.kgamestate = KgameState::Finishing;
  for (const auto& entry : hall.mp_userid_entrant) {
    Player& player = *room.world.find(entry.first);
    // Whoever has left the hall has his stake settled with no further win.
    player.room() == &room ? void(closeStake(player, hall.gameid)) : settleLeftStake(room, player, hall.gameid, 0);
  }
  // award() can end the round between two balls. Without this, the next ball would still be called
  // after the end.
  room.cancel(hall.timer);
  hall.timer = room.after(kMsFinish, &wait);
  pushState(room);
}

// Pays a bingo. If n of them win, the prizes are n, n - 1 … 1 shares of what the cards have brought in.
void award(Room& room, Player& player, Card& card) {
  Hall& hall = room.state<Hall>();
  auto& state = hall.state;
  int64_t n = state.cBingoMaxCalls, coinsPaid = state.cCardsInPlay * hall.coinsPerCard * kPercentPaid / 100;
  // With 15 cards at 1000 coins, 13,500 are paid out in 3 prizes. That makes 3 + 2 + 1 = 6 shares,
  // so the winners get 6750, 4500 and 2250. cBingoCalled still counts the earlier winners here, so
  // it must be raised afterwards.
  int64_t coins = coinsPaid * (n - state.cBingoCalled) / (n * (n + 1) / 2) * (card.f10xCard ? kTimesSpecial : 1);
  card.place = ++state.cBingoCalled;
  card.coinWon = double(coins);
  auto& cards = hall.mp_userid_entrant[player.userid].cards;
  // The open stake shrinks to the cards that have had no prize yet.
  int64_t coinsOpen = std::ranges::count(cards, false, &Card::fPrizeGiven) * hall.coinsPerCard;
  if (player.room() == &room) {
    player.win(hall.gameid, coins);
    setOpenStake(player, hall.gameid, coinsOpen);
  } else {
    settleLeftStake(room, player, hall.gameid, coins, coinsOpen);
  }
  state.rgbingplayerWinner.push_back({player.userid, card.place, card.coinWon});
  pushState(room, K::BingoCalled);
  // finish() changes the state, so callers that go on afterwards have to look at it again.
  if (state.getBingosRemaining() <= 0) finish(room);
}

// Whether a card wins by these daubs. Only squares that may be daubed count.
bool fWins(const Hall& hall, const Card& card, CardPat daubs = CardPat::fromBits(~0u)) {
  CardPat right;
  for (const Cardslot& cardslot : card.rgcardslot) {
    // For a claim, daubs holds the squares that the player has marked. Those he missed don't help
    // him, not even the free one, and marks on numbers not yet called are ignored further down.
    if (!daubs.fDaub(cardslot.iRow, cardslot.iCol)) continue;
    bool fCalled = hall.fCalled(cardslot);
    // One called square with this power-up is enough, whatever the pattern.
    if (fCalled && cardslot.kpowerup == Kpowerups::WinningSquares) return true;
    right.daubCoord(cardslot.iRow, cardslot.iCol, fCalled || cardslot.fFreeSpace() || fDaubsItself(cardslot.kpowerup));
  }
  return KcardPats::fromNumber(hall.state.patternNumberCurrent).firstMet(right).has_value();
}

// A person's cards win by themselves only while he is away.
bool fClaimsHimself(const Room& room, const Player& player) {
  return !player.fSimulated && player.room() == &room;
}

void claimAsResident(Room& room, Player* player, int32_t cardid) {
  Hall& hall = room.state<Hall>();
  // The queue entry is the right to claim. If it has gone, because serveThoseBefore was quicker or
  // a new round has begun, the timer that still arrives does nothing.
  if (!std::erase_if(hall.silent, [&](const Hall::Silent& each) { return each.cardid == cardid; })) return;
  Entrant* entrant = hall.playing(*player);
  Card* card = entrant ? entrant->find(cardid) : nullptr;
  if (!card || card->fPrizeGiven()) return;
  // A person who has come back in the meantime gets his card unlocked and has to call for himself.
  fClaimsHimself(room, *player) ? void(card->fLocked = false) : award(room, *player, *card);
}

// Serves the residents who have won before the person who is calling now: those with an earlier ball, and by chance
// some of those with the same ball. So it doesn't matter who is quickest. The latter leave one place for the person.
void serveThoseBefore(Room& room) {
  Hall& hall = room.state<Hall>();
  std::size_t cball = hall.state.rgbingvalCalled.size();
  auto clate = std::ranges::count(hall.silent, cball, &Hall::Silent::cball);
  // Entries are queued ball by ball, so the late ones are at the end. With three from earlier
  // balls and two from this one, 3 to 5 are served.
  auto cbefore = std::ssize(hall.silent) - clate + room.world.pick(std::size_t(clate) + 1);
  while (cbefore-- > 0) {
    // This is a copy, because claimAsResident erases the entry from the queue.
    Hall::Silent first = hall.silent.front();
    if (hall.state.getBingosRemaining() <= (first.cball == cball ? 1 : 0)) return;
    claimAsResident(room, first.player, first.cardid);
  }
}

void callBall(Room& room) {
  Hall& hall = room.state<Hall>();
  auto& called = hall.state.rgbingvalCalled;
  // The number of balls called so far is also the index of the next one, read before the list
  // grows.
  called.push_back(hall.balls[called.size()]);
  // After the last ball there is a longer pause instead of another call, so that a win by that
  // ball can still be claimed.
  hall.timer =
      called.size() < hall.balls.size() ? room.after(kMsBall, &callBall) : room.after(kMsAfterLastBall, &finish);
  pushState(room, K::NumberIsCalled);
  for (auto& [userid, entrant] : hall.mp_userid_entrant) {
    Player* player = room.world.find(userid);
    if (!entrant.fPlaying || fClaimsHimself(room, *player)) continue;
    for (Card& card : entrant.cards) {
      // The lock keeps a card from being queued again with each further ball.
      if (card.fLocked || !fWins(hall, card)) continue;
      card.fLocked = true;
      hall.silent.push_back({player, card.cardid, called.size()});
      // The delay is 5 to 8 seconds and a ball comes every 4, so at least one more ball is due
      // before a resident calls. That gives a person time to be first.
      room.after(kMsResidentLeast + room.world.pick(3001), &claimAsResident, player, card.cardid);
    }
  }
}

// Ends the round at once, since nobody is left to watch it.
void playOut(Room& room) {
  Hall& hall = room.state<Hall>();
  auto& called = hall.state.rgbingvalCalled;
  // award() may finish the round in the middle of this loop, so the state is tested for each ball
  // and, through hall.playing, for each card.
  while (hall.state.kgamestate == KgameState::Playing && called.size() < hall.balls.size()) {
    called.push_back(hall.balls[called.size()]);
    for (auto& [userid, entrant] : hall.mp_userid_entrant) {
      Player& player = *room.world.find(userid);
      for (Card& card : entrant.cards) {
        if (hall.playing(player) && !card.fPrizeGiven() && fWins(hall, card)) award(room, player, card);
      }
    }
  }
  // The balls have run out before the prizes, so the round still has to be closed.
  if (hall.state.kgamestate == KgameState::Playing) finish(room);
}

// Lets a card win: the numbers of its first pattern are drawn first, row by row.
void favour(Hall& hall, const Card& card) {
  CardPat cardpat = KcardPats::fromNumber(hall.state.patternNumberCurrent).rgCardPat.front();
  auto next = hall.balls.begin();
  for (const Cardslot& cardslot : card.rgcardslot) {
    if (cardslot.fFreeSpace() || !cardpat.fDaub(cardslot.iRow, cardslot.iCol)) continue;
    // The number wanted changes places with the ball at the front, and the front moves on. Since a
    // card's numbers differ, a later swap doesn't disturb an earlier one. All 75 balls must be in
    // the list, or the search would find nothing.
    std::iter_swap(next++, std::ranges::find(hall.balls, cardslot.bingval));
  }
}

void start(Room& room) {
  Hall& hall = room.state<Hall>();
  Random random = room.world.random();
  hall.balls = drawBalls(random);
  hall.silent.clear();
  // This has to come before the loop, because favour() reads the current pattern.
  hall.state.patternNumberCurrent = hall.state.patternNumberNext;
  for (Player* player : room.players()) {
    auto found = hall.mp_userid_entrant.find(player->userid);
    if (found == hall.mp_userid_entrant.end()) continue;
    Entrant& entrant = found->second;
    bringIntoPlay(hall, *player, entrant);
    // The message is sent even if no card could be paid for; the empty list tells the player that
    // he isn't playing.
    Message msg = Message::makeMessage(K::CardsInPlay);
    writeCards(entrant, msg);
    player->push(msg, Ksocket::Town);
    if (!entrant.fPlaying) {
      hall.mp_userid_entrant.erase(found);
    } else if (!player->fSimulated && room.world.takeSetting("next", "bingo")) {
      favour(hall, entrant.cards.front());
    }
  }
  // Without a card in play no balls are called. cround stays as it is, so the turn of the patterns
  // isn't lost.
  if (hall.state.cCardsInPlay == 0) return wait(room);
  ++hall.cround;
  hall.state.kgamestate = KgameState::Playing;
  // The winners are cleared only now, so the last ones remain visible during the break.
  hall.state.rgbingplayerWinner.clear();
  hall.timer = room.after(kMsBall, &callBall);
  pushState(room);
}

// Coming and going.

void open(Room& room, Player& player) {
  Hall& hall = room.state<Hall>();
  const app::DefGame& game =
      room.place == kPlaceMedieval ? app::KgameCorvella::BingoZaverIruvid : app::KgameCorvella::BingoVuviviZorive;
  MessageBody details = player.requestRoom().getChildByTag(Tag::kTagDetails);
  // The stake of the first player to enter sets the price of a card for the whole hall. Without a
  // valid one in his request, the lowest applies.
  const app::Betsize* betsize = details ? app::Betsize::named(game.rgbetsize, details) : nullptr;
  hall.gameid = game.gameid;
  hall.coinsPerCard = int64_t((betsize ? betsize : game.betsizeLowest())->coinMin);
  for (int32_t tableid = 1; auto& table : hall.state.bingtables.rgbingtable) table.tableid = tableid++;
}

void enter(Room& room, Player& player) {
  Hall& hall = room.state<Hall>();
  // A gameid of 0 marks a hall that nobody has opened yet. It is read before open() sets it, since
  // the first visitor also starts the rounds further down.
  bool fFirst = hall.gameid == 0;
  if (fFirst) open(room, player);
  returnToStake(room, player, hall.gameid);
  auto& tables = hall.state.bingtables.rgbingtable;
  // The search starts at a random table and goes round once. If every table is full, the player is
  // in the hall without a seat.
  for (std::size_t i = 0, ifirst = room.world.pick(tables.size()); i < tables.size(); ++i) {
    if (auto& table = tables[(ifirst + i) % tables.size()]; table.fAnySeatAvailable() && table.addUserid(player.userid))
      break;
  }
  gatherCompany(room, player, kResidents);
  // The company is gathered first, because wait() reserves cards for the residents it finds in the
  // room.
  if (fFirst) return wait(room);
  if (!player.fSimulated) pushState(room);
}

// Called when a player leaves. A person's cards stay in play, with the power-ups that are left.
void leave(Room& room, Player& player) {
  Hall& hall = room.state<Hall>();
  leaveStake(room, player, hall.gameid);
  Entrant* entrant = hall.playing(player);
  if (entrant && !player.fSimulated) {
    // Used power-ups are cut from the front of the queue, so writeCards gives a player who returns
    // just the rest.
    entrant->queue.erase(entrant->queue.begin(), entrant->queue.begin() + std::ssize(entrant->used));
    entrant->used.clear();
  } else {
    // Reserved cards haven't been paid for, so they can go without a refund.
    hall.mp_userid_entrant.erase(player.userid);
  }
  // playOut() does nothing unless a round is running.
  if (!player.fSimulated && !room.fHasPerson()) playOut(room);
  hall.state.bingtables.removeUserid(player.userid);
  dismissCompany(room, player);
}

// Requests.

// With the state, whoever comes back to a round that he has left gets his cards again.
void tellState(Call& call) {
  Hall& hall = call.room().state<Hall>();
  Message msg = Message::makeMessage(K::GameState);
  writeState(hall, msg);
  if (const Entrant* entrant = hall.playing(call.player)) writeCards(*entrant, msg);
  call.player.push(msg, Ksocket::Town);
}

void buyCards(Call& call) {
  Hall& hall = call.room().state<Hall>();
  int32_t ccard = call.request.getInteger(Tag::kDBCount);
  auto found = hall.mp_userid_entrant.find(call.player.userid);
  if (ccard < 1 || ccard > kCardsMost) return call.refuse(Kserror::InvalidBet);
  // Buying is allowed while others play. Such cards wait for the next round, or for
  // joinExistingGame.
  if (found != hall.mp_userid_entrant.end() && found->second.fPlaying) return call.refuse(Kserror::InvalidState);
  // This only checks the coins. They are taken when the cards come into play, and by then fewer
  // may be affordable.
  if (call.player.coins() < ccard * hall.coinsPerCard) return call.refuse(Kserror::InsufficientMoney);
  writeCards(reserve(hall, call.player, ccard), call.ok());

  Message msg = Message::makeMessage(K::PlayersWithCards);
  msg.addInteger(Tag::kDBTotal, int32_t(std::ranges::count_if(hall.mp_userid_entrant,
                                                              [](auto& entry) { return !entry.second.fPlaying; })));
  call.room().pushAll(msg);
}

// Gives the cards that join a running round other numbers. So nobody can wait until his own have nearly won, and none
// has won already.
void dealAnew(const Hall& hall, Player& player, std::vector<Card>& cards) {
  constexpr int32_t kTries = 1000;  // when all balls have been called, every card wins
  Random random = player.world.random(player, hall.gameid);
  for (Card& card : cards) {
    dealNumbers(card, random);
    // The first deal may win at once with the balls already called, so it is repeated until it
    // doesn't. The limit ends the search when no such card can be found.
    for (int32_t i = 0; i < kTries && fWins(hall, card); ++i) dealNumbers(card, random);
  }
}

// Joins a running round. A player who has joined already gets the same answer again, and pays nothing more.
void joinExistingGame(Call& call) {
  Hall& hall = call.room().state<Hall>();
  auto found = hall.mp_userid_entrant.find(call.player.userid);
  if (hall.state.kgamestate != KgameState::Playing) return call.refuse(Kserror::Missing);
  if (found == hall.mp_userid_entrant.end()) return call.refuse(Kserror::TooFew);
  Entrant& entrant = found->second;
  int64_t coins = 0;
  if (!entrant.fPlaying) {
    if (!hall.state.canJoinEarly()) return call.refuse(Kserror::TooLate);
    // Coins for one card are enough, even if more are reserved; bringIntoPlay drops the others.
    if (call.player.coins() < hall.coinsPerCard) return call.refuse(Kserror::InsufficientMoney);
    // The new numbers come before the payment, so the player pays for the cards that he sees in
    // the answer.
    dealAnew(hall, call.player, entrant.cards);
    bringIntoPlay(hall, call.player, entrant);
    // Counted after bringIntoPlay, so this is what was really charged.
    coins = std::ssize(entrant.cards) * hall.coinsPerCard;
  }
  call.ok().addLong(Tag::kDBCoins, Long::fromInt64(coins));
  writeCards(entrant, call.answer);
  writeState(hall, call.answer);
}

void callBingo(Call& call) {
  Hall& hall = call.room().state<Hall>();
  auto found = hall.mp_userid_entrant.find(call.player.userid);
  Card* card =
      found == hall.mp_userid_entrant.end() ? nullptr : found->second.find(call.request.getInteger(Tag::kDBID));
  // A repeated call for a paid card is refused but doesn't return, so the answer still carries the
  // place and the coins.
  if (card && card->fPrizeGiven()) {
    call.refuse(Kserror::AlreadyHas);
  } else if (!card || !hall.playing(call.player)) {
    return call.refuse(Kserror::TooLate);
  } else if (!fWins(hall, *card, CardPat::fromBits(uint32_t(call.request.getInteger(Tag::kDBValue))))) {
    return call.refuse(Kserror::NotPossible);
  } else {
    serveThoseBefore(call.room());
    // If the card has won while the player was away, it may just have been served, too, even as the last one.
    if (!card->fPrizeGiven() && !hall.playing(call.player)) return call.refuse(Kserror::TooLate);
    call.ok();
    if (!card->fPrizeGiven()) award(call.room(), call.player, *card);
  }
  call.answer.addInteger(Tag::kDBRank, card->place);
  call.answer.addLong(Tag::kDBCoins, Long::fromNumber(card->coinWon));
}

const Feature feature{
    Place{.url = kPlaceClassic, .variant = &roomByStake, .enter = &enter, .leave = &leave, .cpersonMost = kPersonsMost},
    Place{
        .url = kPlaceMedieval, .variant = &roomByStake, .enter = &enter, .leave = &leave, .cpersonMost = kPersonsMost},
    InHalls{town(K::GameState, &tellState).unanswered()},
    InHalls{town(K::BuyCards, &buyCards)},
    InHalls{town(K::JoinExistingGame, &joinExistingGame)},
    InHalls{town(K::CallBingo, &callBingo)},
    setting("pattern", "NUMBER", "the pattern that wins in a bingo hall, 1 to 19"),
    setting("bingo_wait", "NUMBER", "seconds between a bingo hall's rounds"),
    setting("next", "bingo", "in a hall's next round a person's first card wins with the first balls"),
};

}  // namespace hall_cpp

// The pointer leads into the vector of cards and is good until that vector changes its size or is
// replaced.
Card* Entrant::find(int32_t cardid) {
  auto found = std::ranges::find(cards, cardid, &Card::cardid);
  return found == cards.end() ? nullptr : &*found;
}

Entrant* Hall::playing(const Player& player) {
  auto found = mp_userid_entrant.find(player.userid);
  // All three must hold: a running round, an entry, and cards that were paid for. Reserved cards
  // alone give null.
  bool fPlaying = state.kgamestate == KgameState::Playing && found != mp_userid_entrant.end() && found->second.fPlaying;
  return fPlaying ? &found->second : nullptr;
}

bool Hall::fCalled(const Cardslot& cardslot) const {
  return ::bingo::hall::fBingvalCalled(state.rgbingvalCalled, cardslot.bingval);
}

// Whatever the tag, the whole state is sent. So each message stands for itself, and one that was
// missed is made up for by the next.
void pushState(Room& room, MsgTag msgtag) {
  Message msg = Message::makeMessage(msgtag);
  hall_cpp::writeState(room.state<Hall>(), msg);
  room.pushAll(msg);
}

}  // namespace standin::bingo
