#include <algorithm>
#include <map>
#include <set>
#include <span>

#include "standin/poker/Holdem.h"
#include "standin/poker/Rivals.h"
#include "tools/returns/Learner.h"

// Poker's rules need no player or server, so it is played directly.
namespace returns {
namespace poker_cpp {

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

// Deals a hand, and plays it to its end. `choose` says what the players do, and the residents do as they would in play.
template <class Players, class Choose>
void playHand(Guest& guest, Holdem& holdem, const Players& players, const Choose& choose) {
  standin::Random random = guest.world.random();
  holdem.deal(standin::Shoe(1, guest.world.random()));
  while (holdem.fPlaying()) {
    int32_t turn = holdem.turn();
    if (turn == poker::kNobody) {
      holdem.advance();
      continue;
    }
    Move move = std::ranges::count(players, turn)
                    ? choose(holdem)
                    : standin::rivals::choose(holdem.state(), holdem.seat(turn).hole, random);
    if (!holdem.act(move.action, move.raiseTo)) throw base::Error("A move against the rules of poker");
  }
}

// Plays a hand at a table of six.
void playPoker(Guest& guest, Way way, int64_t) {
  constexpr int32_t kPlayers = 6;
  if (way == Way::Foreseeing) return;
  Holdem holdem(kBigBlind);
  // The player's seat is random, so that he has each position as often as any other.
  int32_t own = guest.world.pick(kPlayers);
  int32_t accomplice = way == Way::Cheating ? (own + 1 + guest.world.pick(kPlayers - 1)) % kPlayers : own;
  // Who goes all in does best with few chips.
  const int64_t stackOwn = way == Way::Simple ? poker::kBlindsLeast * kBigBlind : kStack;
  for (int32_t iseat = 0; iseat < kPlayers; ++iseat) holdem.addChips(iseat, iseat == own ? stackOwn : kStack);
  const std::set players{own, accomplice};
  playHand(guest, holdem, players, [&](const Holdem&) {
    return move(way, holdem, way == Way::Cheating ? &holdem.seat(holdem.turn() == own ? accomplice : own) : nullptr);
  });
  double staked = 0, won = 0;
  for (int32_t iseat : players) {
    staked += double(holdem.seat(iseat).total);
    won += double(holdem.seat(iseat).stack - (iseat == own ? stackOwn : kStack));
  }
  book(guest, staked, staked + won);
}

void playTogether(Guest& guest, Guest&, std::array<Total, 2>& totals) {
  constexpr int32_t kPlayers = 6;
  Holdem holdem(kBigBlind);
  const int32_t first = guest.world.pick(kPlayers);
  const std::array seats{first, (first + 1 + guest.world.pick(kPlayers - 1)) % kPlayers};
  for (int32_t iseat = 0; iseat < kPlayers; ++iseat) holdem.addChips(iseat, kStack);
  playHand(guest, holdem, seats, [&](const Holdem&) { return move(Way::Thoughtful, holdem, nullptr); });
  for (int32_t i : {0, 1}) {
    const Holdem::Seat& seat = holdem.seat(seats[i]);
    totals[i].add(double(seat.total), double(seat.total + seat.stack - kStack));
  }
}

// The chance that these cards beat two others that haven't been seen.
double chanceOf(const poker::Cards& hole, const poker::Cards& board, const poker::Cards& seen, int ctrial) {
  std::vector<gamekit::Card> unseen;
  for (gamekit::Card card : gamekit::Card::deck()) {
    if (!std::ranges::count(seen, card) && !std::ranges::count(board, card)) unseen.push_back(card);
  }
  double won = 0;
  for (int trial = 0; trial < ctrial; ++trial) {
    std::array<gamekit::Card, 9> cards;  // the player's, the board, and the opponent's
    std::ranges::copy(hole, cards.begin());
    std::ranges::copy(board, cards.begin() + 2);
    for (std::size_t i = 2 + board.size(), drawn = 0; i < cards.size(); ++i, ++drawn) {
      std::swap(unseen[drawn], unseen[drawn + std::size_t(fraction() * double(unseen.size() - drawn))]);
      cards[i] = unseen[drawn];
    }
    const std::span<const gamekit::Card> all(cards);
    gamekit::PokerValue mine(all.first(7)), his(all.last(7));
    won += mine > his ? 1 : mine == his ? 0.5 : 0;
  }
  return won / ctrial;
}

double chanceBeforeFlop(const poker::Cards& hole) {
  static std::map<std::tuple<int, int, bool>, double> known;
  auto [low, high] = std::minmax({int(hole[0].rank()), int(hole[1].rank())});
  double& chance = known[{low, high, hole[0].suit() == hole[1].suit()}];
  return chance ? chance : chance = chanceOf(hole, {}, hole, 20'000);
}

// Chances are against one opponent who may have anything. Friends at the table tell each other their cards, and only
// the best of their hands is played.
struct Poker {
  int32_t residents, friends, buyIn, getUp;
  double callWith, callDearer, raiseWith, blindsRaise, allInWith;             // before the flop
  double crowd, odds, betWith, betShare, allInLater, bluff, bluffOver, trap;  // after it

  static std::vector<Knob<Poker>> knobs() {
    return {{"at a table of residents", &Poker::residents, 3, 5},  // at a private one there are three
            {"with friends", &Poker::friends, 0, 3},
            {"each buys in for blinds", &Poker::buyIn, poker::kBlindsLeast, poker::kBlindsMost, true},
            {"gets up with", &Poker::getUp, 50, 5000, true},
            {"before the flop calls with a chance of", &Poker::callWith, 0.3, 0.8},
            {"more for each doubling", &Poker::callDearer, 0, 0.1},
            {"raises with", &Poker::raiseWith, 0.3, 0.9},
            {"to blinds", &Poker::blindsRaise, 2, 100, true},
            {"all in with", &Poker::allInWith, 0.3, 0.9},
            {"later fears each further opponent by", &Poker::crowd, 0, 1},
            {"calls at pot odds times", &Poker::odds, 0.5, 3, true},
            {"bets with", &Poker::betWith, 0.4, 1},
            {"a share of the pot of", &Poker::betShare, 0.2, 20, true},
            {"all in with", &Poker::allInLater, 0.6, 1.1},
            {"bluffs", &Poker::bluff, 0, 1},
            {"over another's bet", &Poker::bluffOver, 0, 1},
            {"lets others bet first", &Poker::trap, 0, 1}};
  }

  Move choose(const Holdem& holdem, std::span<const int32_t> seats) const {
    const Holdem::Seat& me = holdem.seat(holdem.turn());
    const int64_t call = holdem.call(), standing = me.bet + call;
    auto raiseTo = [&](double bet) { return raise(holdem, int64_t(bet) - standing); };
    poker::Cards seen;
    for (int32_t iseat : seats) {
      const Holdem::Seat& seat = holdem.seat(iseat);
      seen.insert(seen.end(), seat.hole.begin(), seat.hole.end());
      if (seat.fInHand && strengthOf(holdem, seat) > strengthOf(holdem, me)) return giveUp(holdem);
    }
    if (holdem.board().empty()) {
      double chance = chanceBeforeFlop(me.hole), price = std::log2(std::max(double(standing) / kBigBlind, 1.));
      if (chance >= allInWith) return raise(holdem, me.stack);
      if (chance >= raiseWith + callDearer * price)
        return raiseTo(std::max(blindsRaise * kBigBlind, 3. * double(standing)));
      return chance >= callWith + callDearer * price ? passive(holdem) : giveUp(holdem);
    }
    // What others have bet beyond one's own chips can't be won.
    auto pot = double(call);
    for (int32_t i = 0; i < poker::kSeats; ++i) pot += double(std::min(holdem.seat(i).total, me.total + call));
    double chance = std::pow(chanceOf(me.hole, holdem.board(), seen, 60), 1 + crowd * (holdem.cinHand() - 2));
    if (call == 0 && chance >= betWith && fraction() < trap) return passive(holdem);
    if (chance >= allInLater) return raise(holdem, me.stack);
    if (chance >= betWith || fraction() < (call ? bluffOver : bluff)) return raise(holdem, int64_t(betShare * pot));
    return chance >= odds * double(call) / pot ? passive(holdem) : giveUp(holdem);
  }

  static double strengthOf(const Holdem& holdem, const Holdem::Seat& seat) {
    poker::Cards cards = holdem.board();
    cards.insert(cards.end(), seat.hole.begin(), seat.hole.end());
    return cards.size() == 2 ? chanceBeforeFlop(cards) : gamekit::PokerValue(cards).number();
  }

  // Plays some hands. The residents buy in as they do in play.
  void play(Guest& guest, Total& total) const {
    constexpr int32_t kSeatsOfFriends[] = {0, 5, 1, 8}, kResidents[] = {3, 6, 4, 7, 2}, kHands = 100;
    const auto rivals = std::span(kResidents).first(residents);
    const auto seats = std::span(kSeatsOfFriends).first(1 + friends);
    Holdem holdem(kBigBlind);
    for (int hand = 0; hand < kHands; ++hand) {
      holdem.clear();
      for (int32_t iseat : rivals) {
        if (!holdem.seat(iseat).stack) holdem.addChips(iseat, (poker::kBlindsPreset + 20 * (iseat - 5)) * kBigBlind);
      }
      double staked = 0, won = 0;
      for (int32_t iseat : seats) {
        if (holdem.seat(iseat).stack >= getUp * kBigBlind) holdem.leave(iseat);
        if (!holdem.seat(iseat).stack) holdem.sitDown(iseat, buyIn * kBigBlind);
        won -= double(holdem.seat(iseat).stack);
      }
      playHand(guest, holdem, seats, [&](const Holdem&) { return choose(holdem, seats); });
      for (int32_t iseat : seats) {
        staked += double(holdem.seat(iseat).total);
        won += double(holdem.seat(iseat).stack);
      }
      total.add(staked, staked + won);
    }
  }
};

const standin::Feature feature{Returns{"Poker", "", &playPoker}, Friends{"poker", &playTogether},
                               Learner<Poker>{"poker"}};

}  // namespace poker_cpp
}  // namespace returns
