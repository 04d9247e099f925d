#include <algorithm>
#include <ctime>
#include <map>
#include <random>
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
using standin::rivals::unseenBy;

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
  // The residents think with numbers that are quickly made; the cards can't be foretold.
  static standin::Random random(int32_t(std::random_device{}()));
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

// Everybody who has no chips buys in, the residents as they do in play. A player who has won enough begins anew.
void buyIn(Holdem& holdem, int32_t cresident, std::span<const int32_t> seats, int32_t blinds, int32_t blindsGetUp) {
  constexpr int32_t kResidents[] = {3, 6, 4, 7, 2};
  holdem.clear();
  for (int32_t iseat : std::span(kResidents).first(cresident)) {
    if (!holdem.seat(iseat).stack) holdem.addChips(iseat, (poker::kBlindsPreset + 20 * (iseat - 5)) * kBigBlind);
  }
  for (int32_t iseat : seats) {
    if (holdem.seat(iseat).stack >= blindsGetUp * kBigBlind) holdem.leave(iseat);
    if (!holdem.seat(iseat).stack) holdem.sitDown(iseat, blinds * kBigBlind);
  }
}

// Draws so many of these cards, which come first from then on.
std::span<gamekit::Card> draw(std::span<gamekit::Card> cards, std::size_t count) {
  for (std::size_t i = 0; i < count; ++i)
    std::swap(cards[i], cards[i + std::size_t(fraction() * double(cards.size() - i))]);
  return cards.first(count);
}

// The chance that these cards beat two others that haven't been seen.
double chanceOf(const poker::Cards& hole, const poker::Cards& board, const poker::Cards& seen, int ctrial) {
  poker::Cards unseen = unseenBy(seen, board);
  double won = 0;
  for (int trial = 0; trial < ctrial; ++trial) {
    std::array<gamekit::Card, 9> cards;  // the player's, the board, and the opponent's
    std::ranges::copy(hole, cards.begin());
    auto rest = std::ranges::copy(board, cards.begin() + 2).out;
    std::ranges::copy(draw(unseen, std::size_t(cards.end() - rest)), rest);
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

  // Plays some hands.
  void play(Guest& guest, Total& total) const {
    constexpr int32_t kSeatsOfFriends[] = {0, 5, 1, 8}, kHands = 100;
    const auto seats = std::span(kSeatsOfFriends).first(1 + friends);
    Holdem holdem(kBigBlind);
    for (int hand = 0; hand < kHands; ++hand) {
      poker_cpp::buyIn(holdem, residents, seats, buyIn, getUp);
      double staked = 0, won = 0;
      for (int32_t iseat : seats) won -= double(holdem.seat(iseat).stack);
      playHand(guest, holdem, seats, [&](const Holdem&) { return choose(holdem, seats); });
      for (int32_t iseat : seats) {
        staked += double(holdem.seat(iseat).total);
        won += double(holdem.seat(iseat).stack);
      }
      total.add(staked, staked + won);
    }
  }
};

// A player who knows how the residents decide. With few chips, he goes all in before the flop if that wins something on
// average, and folds otherwise.
class Insider {
 public:
  // Plays a hand at a table of four.
  void play(Guest& guest, Holdem& holdem, Total& total) {
    constexpr std::array<int32_t, 4> kSeats{0, 3, 4, 6};
    const auto own = std::span(kSeats).first(1);
    const Holdem::Seat& me = holdem.seat(own[0]);
    buyIn(holdem, kSeats.size() - 1, own, poker::kBlindsLeast, 2 * poker::kBlindsLeast);
    const int64_t before = me.stack;
    m_answers.clear();
    playHand(guest, holdem, kSeats,
             [&](const Holdem&) { return holdem.turn() == own[0] ? move(holdem) : see(holdem); });
    total.add(double(me.total), double(me.total + me.stack - before));
  }

 private:
  struct Answer {
    poker::TableState state;
    poker::Kaction action;
  };

  // A resident's move, which tells something about his cards.
  Move see(const Holdem& holdem) {
    const poker::TableState state = holdem.state();
    Move move = standin::rivals::choose(state, holdem.seat(state.turn).hole, m_random);
    m_answers[state.turn] = {state, move.action};
    return move;
  }

  Move move(const Holdem& holdem) {
    if (!holdem.board().empty()) return giveUp(holdem);
    const Holdem::Seat& me = holdem.seat(holdem.turn());
    double won = 0;
    for (int trial = 0; trial < 300; ++trial) won += tryAllIn(holdem.state(), me.hole);
    return won > 0 ? raise(holdem, me.stack) : giveUp(holdem);
  }

  // Deals the cards that can't be seen, and returns what going all in wins, compared with folding.
  double tryAllIn(poker::TableState state, const poker::Cards& hole) {
    const int32_t own = state.turn;
    poker::TableState::Seat& me = state.seats[own];
    const int64_t before = me.bet, bet = me.bet + me.stack;
    me.bet = bet, me.stack = 0, me.lastAction = poker::Kaction::Raise;
    poker::Cards cards = unseenBy(hole, {});
    const std::span<const gamekit::Card> board = draw(cards, 5);
    std::span<gamekit::Card> unseen = std::span(cards).subspan(board.size());
    auto valueOf = [&](poker::Cards all) {
      all.insert(all.end(), board.begin(), board.end());
      return gamekit::PokerValue(all).number();
    };
    int32_t mine = valueOf(hole), best = 0, cwinner = 1;
    int64_t called = 0;
    for (int32_t i = 1; i < poker::kSeats; ++i) {
      state.turn = (own + i) % poker::kSeats;
      poker::TableState::Seat& seat = state.seats[state.turn];
      if (seat.fInHand) {
        const poker::Cards other = handOf(state.turn, unseen);
        unseen = unseen.subspan(other.size());
        state.call = std::clamp<int64_t>(bet - seat.bet, 0, seat.stack);
        state.leastRaise = 0;
        seat.fInHand = standin::rivals::choose(state, other, m_random).action != poker::Kaction::Fold;
        if (seat.fInHand) {
          seat.bet += state.call, seat.stack -= state.call;
          best = std::max(best, valueOf(other));
          cwinner += valueOf(other) == mine;
        }
      }
      called = std::max(called, seat.bet);
    }
    // What nobody has matched comes back.
    const int64_t staked = std::min(bet, called);
    double pot = 0;
    for (const poker::TableState::Seat& seat : state.seats) pot += double(std::min(seat.bet, staked));
    if (best) pot *= best > mine ? 0 : (1 - poker::kPercentOfHouse / 100.) / cwinner;
    return pot - double(staked - before);
  }

  // Draws cards with which this resident would have acted as he did.
  poker::Cards handOf(int32_t iseat, std::span<gamekit::Card> unseen) {
    auto answer = m_answers.find(iseat);
    for (int triesLeft = 30;; --triesLeft) {
      const auto drawn = draw(unseen, 2);
      poker::Cards hole(drawn.begin(), drawn.end());
      if (answer == m_answers.end() || !triesLeft) return hole;
      const auto& [state, action] = answer->second;
      if (standin::rivals::choose(state, hole, m_random).action == action) return hole;
    }
  }

  standin::Random m_random{int32_t(std::random_device{}())};
  std::map<int32_t, Answer> m_answers;  // each resident's last one
};

std::string measureInsider(double seconds) {
  Casino casino;
  Guest guest(casino);
  Insider insider;
  Holdem holdem(kBigBlind);
  Total total;
  // The learner measures the best way that it has found at least as long.
  std::clock_t end = std::clock() + std::clock_t(6 * seconds * CLOCKS_PER_SEC);
  do insider.play(guest, holdem, total);
  while (std::clock() < end);
  char st[100];
  std::snprintf(st, sizeof st, "%.3f ± %.3f | goes all in with %d blinds, or folds", total.mean(), total.error(),
                poker::kBlindsLeast);
  return st;
}

const standin::Feature feature{Returns{"Poker", "", &playPoker}, Friends{"poker", &playTogether},
                               Learner<Poker>{"poker"}, Row{"Insider, poker", &measureInsider, true}};

}  // namespace poker_cpp
}  // namespace returns
