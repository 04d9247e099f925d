#include <algorithm>
#include <bit>
#include <set>

#include "games/slotmachine/hidden_object/model/SHOStatics.h"
#include "standin/blackjack/Deal.h"
#include "standin/hidden_object/Machine.h"
#include "standin/lottery/Prizes.h"
#include "standin/poker/Holdem.h"
#include "standin/poker/Rivals.h"
#include "tools/returns/Returns.h"

// Card games. The rules of some of them need no player or server, so these are played directly.
namespace returns {
namespace cards_cpp {

// Plays blackjack, whose rules are the same at both tables. If a player leaves, his hand stands. An accomplice learns
// nothing that would help.
void playBlackjack(Guest& guest, Way way, int64_t bet) {
  using namespace standin::twentyone;
  if (way == Way::Cheating || way == Way::Foreseeing) return;
  Deal deal(guest.world.random());
  deal.begin();
  deal.bet(0, bet);
  deal.dealCards();
  while (!deal.fDealerBlackjack() && !deal.box(0).fDone()) {
    int32_t value = deal.box(0).current().value();
    Action advised = deal.advise(0);
    bool fStands = way == Way::Simple || (way == Way::Offered && value >= 17) || (way == Way::Leaving && value < 17);
    deal.act(0, fStands ? Action::Stand : way == Way::Offered ? Action::Hit : advised);
  }
  deal.playDealer();
  book(guest, double(deal.box(0).coinsStaked()), double(deal.coinsReturned(0)));
}

constexpr int64_t kBigBlind = 100, kStack = 100 * kBigBlind;

using standin::Holdem;
using standin::rivals::Move;

// What a player thinks of his cards who has learned which hands beat others.
enum class Worth { Nothing, Little, Good, Best };

gamekit::Kpokerhand kindOf(poker::Cards cards, const poker::Cards& hole) {
  cards.insert(cards.end(), hole.begin(), hole.end());
  return gamekit::PokerValue(cards).kind();
}

Worth worthOf(const poker::Cards& board, const poker::Cards& hole) {
  using enum gamekit::Krank;
  auto [low, high] = std::minmax({hole[0].rank(), hole[1].rank()});
  bool fPair = low == high;
  if (board.empty()) {
    if (fPair ? low >= Ten : low == King) return Worth::Best;
    bool fSuitedAce = high == Ace && hole[0].suit() == hole[1].suit();
    return fPair || low >= Ten || fSuitedAce ? Worth::Little : Worth::Nothing;
  }
  auto cmatch = std::ranges::count(board, low, &gamekit::Card::rank);
  if (!fPair) cmatch += std::ranges::count(board, high, &gamekit::Card::rank);
  if (kindOf(board, hole) >= gamekit::Kpokerhand::Straight || cmatch + fPair >= 2) return Worth::Best;
  gamekit::Krank top = std::ranges::max(board, {}, &gamekit::Card::rank).rank();
  if (fPair ? low > top : low == top || high == top) return Worth::Good;
  return fPair || cmatch ? Worth::Little : Worth::Nothing;
}

Move passive(const Holdem& holdem) {
  return {holdem.call() ? poker::Kaction::Call : poker::Kaction::Check};
}

Move giveUp(const Holdem& holdem) {
  return {holdem.call() ? poker::Kaction::Fold : poker::Kaction::Check};
}

Move raise(const Holdem& holdem, int64_t by) {
  const Holdem::Seat& seat = holdem.seat(holdem.turn());
  if (!holdem.leastRaise()) return passive(holdem);
  return {poker::Kaction::Raise,
          std::min(std::max(seat.bet + holdem.call() + by, holdem.leastRaise()), seat.bet + seat.stack)};
}

// Calls with what the screen calls a hand, or with two high cards, and never raises.
Move moveOfBeginner(const Holdem& holdem, const poker::Cards& hole) {
  auto [low, high] = std::minmax({hole[0].rank(), hole[1].rank()});
  bool fHand = holdem.board().empty() ? low == high || low >= gamekit::Krank::Ten
                                      : kindOf(holdem.board(), hole) >= gamekit::Kpokerhand::Pair;
  return fHand ? passive(holdem) : giveUp(holdem);
}

// Raises with the best hands, and pays for the others only as much as they are worth.
Move moveOfThinker(const Holdem& holdem, Worth worth) {
  int64_t call = holdem.call(), pot = holdem.potTotal() + call;
  if (worth == Worth::Best || (worth == Worth::Good && !call)) return raise(holdem, pot / 2);
  int64_t most = worth == Worth::Good ? pot / 3 : holdem.board().empty() ? 4 * kBigBlind : pot / 4;
  return worth != Worth::Nothing && call <= most ? passive(holdem) : giveUp(holdem);
}

// Waits for good cards, and then calls whatever the others bet, since much of it is bluff.
Move moveOfPatient(const Holdem& holdem, Worth worth) {
  return worth > (holdem.board().empty() ? Worth::Nothing : Worth::Little) ? passive(holdem) : giveUp(holdem);
}

// How the measured player acts against the residents. With `Way::Simple`, he goes all in as soon as his cards are any
// good. With `Way::Cheating` he knows the cards of an accomplice: the worse hand is given up, or raises for the better
// one.
Move move(Way way, const Holdem& holdem, const Holdem::Seat* accomplice) {
  const Holdem::Seat& seat = holdem.seat(holdem.turn());
  Worth worth = worthOf(holdem.board(), seat.hole);
  if (way == Way::Offered) return moveOfBeginner(holdem, seat.hole);
  if (way == Way::Simple) return worth == Worth::Nothing ? giveUp(holdem) : raise(holdem, kStack);
  if (way == Way::Leaving) return moveOfPatient(holdem, worth);
  if (accomplice && accomplice->fInHand) {
    Worth other = worthOf(holdem.board(), accomplice->hole);
    if (other > worth) worth = other == Worth::Best ? other : Worth::Nothing;
  }
  return moveOfThinker(holdem, worth);
}

// Plays a hand at a table of six.
void playPoker(Guest& guest, Way way, int64_t) {
  constexpr int32_t kPlayers = 6;
  if (way == Way::Foreseeing) return;
  Holdem holdem(kBigBlind);
  standin::Random random = guest.world.random();
  // The player's seat is random, so that he has each position as often as any other.
  int32_t own = random.nextIntRange(kPlayers);
  int32_t accomplice = way == Way::Cheating ? (own + 1 + random.nextIntRange(kPlayers - 1)) % kPlayers : own;
  // Who goes all in does best with few chips.
  const int64_t stackOwn = way == Way::Simple ? poker::kBlindsLeast * kBigBlind : kStack;
  for (int32_t iseat = 0; iseat < kPlayers; ++iseat) holdem.addChips(iseat, iseat == own ? stackOwn : kStack);
  holdem.deal(standin::Shoe(1, guest.world.random()));
  while (holdem.fPlaying()) {
    int32_t turn = holdem.turn();
    if (turn == poker::kNobody) {
      holdem.advance();
      continue;
    }
    const Holdem::Seat* other = way == Way::Cheating ? &holdem.seat(turn == own ? accomplice : own) : nullptr;
    Move wanted = turn == own || turn == accomplice
                      ? move(way, holdem, other)
                      : standin::rivals::choose(holdem.state(), holdem.seat(turn).hole, random);
    if (!holdem.act(wanted.action, wanted.raiseTo)) throw base::Error("A move against the rules of poker");
  }
  double staked = 0, won = 0;
  for (int32_t iseat : std::set{own, accomplice}) {
    staked += double(holdem.seat(iseat).total);
    won += double(holdem.seat(iseat).stack - (iseat == own ? stackOwn : kStack));
  }
  book(guest, staked, staked + won);
}

// Buys a ticket for each combination of numbers, since no numbers are better than others.
void playLottery(Guest& guest, Way way, int64_t) {
  constexpr double kCoinsPerGem = 20'000;
  if (way != Way::Offered) return;
  const lottery::Numbers drawn{1, 2, 3, 4, 1};
  for (uint32_t normals = 0; normals < 1u << lottery::kNormalMost; ++normals) {
    if (std::popcount(normals) != lottery::kNormals) continue;
    lottery::Numbers ticket;
    for (int32_t i = 0; i < lottery::kNormalMost; ++i) {
      if (normals >> i & 1) ticket.push_back(i + 1);
    }
    ticket.push_back(0);
    while (ticket.back()++ < lottery::kUltraMost) {
      const lottery::LottoRule* prize = standin::prizeOf(ticket, drawn);
      book(guest, kCoinsPerGem * lottery::kGemsPerTicket, prize ? prize->coins + kCoinsPerGem * prize->gems : 0);
    }
  }
}

// The hidden-object game has only one button, so there is only one way to play.
void playHiddenObject(Guest& guest, Way way, int64_t) {
  constexpr int32_t kBetPerLine = 100;
  if (way != Way::Offered) return;
  standin::Random random = guest.world.random();
  book(guest, kBetPerLine * slotmachine::hidden::SHOStatics::BET_NUMBER,
       double(standin::mystery::play(random, 1, kBetPerLine).coins()));
}

const standin::Feature feature{Returns{"Blackjack", "", &playBlackjack, 1000}, Returns{"Poker", "", &playPoker},
                               Returns{"Lottery", "", &playLottery}, Returns{"Hidden object", "", &playHiddenObject}};

}  // namespace cards_cpp
}  // namespace returns
