/*
 * Runs the hands of one table, from the blinds to the payment of main and side pots. `deal` posts
 * the blinds and gives the first turn; `act` changes one seat's bet and passes the turn on, until
 * `m_turn` is nobody; `advance` then collects the bets and either opens the next street or
 * settles. A seat's `total` includes its current `bet`, so `total - bet` is what already lies in
 * the pots.
 */
#include "standin/poker/Holdem.h"

#include <algorithm>
#include <set>

namespace standin {

// The first seat after this one that fulfils the test, going round the table.
template <class Test>
int32_t Holdem::next(int32_t iseat, const Test& test) const {
  // The starting seat itself is tested last, so it can be the answer if no other seat fits.
  for (int32_t step = 1; step <= poker::kSeats; ++step) {
    if (int32_t found = (iseat + step) % poker::kSeats; test(m_seats[found])) return found;
  }
  return poker::kNobody;
}

int32_t Holdem::cinHand() const {
  return int32_t(std::ranges::count(m_seats, true, &Seat::fInHand));
}

int32_t Holdem::cwithChips() const {
  return int32_t(std::ranges::count_if(m_seats, [](const Seat& seat) { return seat.stack > 0; }));
}

int64_t Holdem::potTotal() const {
  int64_t total = 0;
  for (const Seat& seat : m_seats) total += seat.total;
  // The seats keep their totals after the result, until `clear`, though the pots have been paid
  // out by then.
  return fPlaying() ? total : 0;
}

// Betting

void Holdem::clear() {
  // Fields that aren't named here fall back to their defaults. `m_button` is kept too, so that the
  // next deal moves it on from where it was.
  for (Seat& seat : m_seats) seat = {.stack = seat.stack, .fNew = seat.fNew};
  m_board.clear();
  m_results.clear();
  m_potsSettled.clear();
  m_houseShare = 0;
  m_fCardsShown = false;
  m_street = Kstreet::Waiting;
}

void Holdem::sitDown(int32_t iseat, int64_t chips) {
  addChips(iseat, chips);
  m_seats[iseat].fNew = true;
}

void Holdem::deal(Shoe shoe) {
  clear();
  m_shoe = std::move(shoe);
  m_street = Kstreet::Preflop;
  for (Seat& seat : m_seats) {
    seat.fInHand = seat.stack > 0;
    if (seat.fInHand) seat.hole = {m_shoe->draw(), m_shoe->draw()};
  }
  auto fIn = [](const Seat& seat) { return seat.fInHand; };
  bool fSomebodyNew = std::ranges::any_of(m_seats, [](const Seat& seat) { return seat.fInHand && seat.fNew; });
  int32_t small, big;
  // The button moves at least once, and further until a new player, if there is one in the hand,
  // has the big blind. With seats 0, 1 and 2 in, the button at 0 and seat 1 new, button 1 would
  // put the big blind on 0, so it goes on to 2. With two players, the button has the small blind.
  do {
    m_button = next(m_button, fIn);
    small = cinHand() == 2 ? m_button : next(m_button, fIn);
    big = next(small, fIn);
  } while (fSomebodyNew && !m_seats[big].fNew);
  m_seats[big].fNew = false;
  put(m_seats[small], bigBlind / 2, Kaction::SmallBlind);
  put(m_seats[big], bigBlind, Kaction::BigBlind);
  // The full big blind has to be matched even if its seat had fewer chips and is all in.
  m_bet = m_raise = bigBlind;
  // The blinds leave `betAnswered` empty, so the big blind still gets a turn when everybody has
  // just called.
  passTurn(big);
}

// Raises a seat's bet to this amount, or to everything that it has.
void Holdem::put(Seat& seat, int64_t bet, Kaction action) {
  int64_t chips = std::min(bet - seat.bet, seat.stack);
  seat.stack -= chips;
  seat.bet += chips;
  seat.total += chips;
  // An empty stack counts as all in whatever the move was, even a blind.
  seat.lastAction = seat.stack == 0 ? Kaction::AllIn : action;
}

bool Holdem::fOthersCanBet(const Seat& seat) const {
  return std::ranges::any_of(m_seats, [&](const Seat& other) { return &other != &seat && other.fCanBet(); });
}

bool Holdem::fMustAct(const Seat& seat) const {
  if (!seat.fCanBet()) return false;
  if (fOthersCanBet(seat)) return !seat.betAnswered || seat.bet < m_bet;
  // Nobody else can bet, so only a higher bet of a player still in the hand leaves something to
  // decide. After a small blind of 50, an opponent all in with 60 has to be answered, one all in
  // with 40 doesn't.
  return std::ranges::any_of(m_seats, [&](const Seat& other) { return other.fInHand && other.bet > seat.bet; });
}

void Holdem::passTurn(int32_t iseatFrom) {
  m_turn = cinHand() < 2 ? poker::kNobody : next(iseatFrom, [&](const Seat& seat) { return fMustAct(seat); });
}

// A short stack calls with what it has: to match 500 with a bet of 100 and a stack of 250, the
// price is 250, not 400.
int64_t Holdem::call() const {
  return m_turn == poker::kNobody ? 0 : std::min(m_bet - m_seats[m_turn].bet, m_seats[m_turn].stack);
}

int64_t Holdem::leastRaise() const {
  if (m_turn == poker::kNobody) return 0;
  const Seat& seat = m_seats[m_turn];
  // If another player goes all in with less than a full raise, those who have acted already can't raise again.
  bool fOpen = !seat.betAnswered || m_bet - *seat.betAnswered >= m_raise;
  int64_t most = seat.bet + seat.stack;
  // A stack too small for a full raise may still go all in: with a bet of 300 to match, a last
  // raise of 200 and 400 chips in all, the least is 400, not 500. If no other player can bet, a
  // raise has no purpose, and the result is 0.
  return fOpen && most > m_bet && fOthersCanBet(seat) ? std::min(m_bet + m_raise, most) : 0;
}

bool Holdem::act(Kaction action, int64_t raiseTo) {
  if (m_turn == poker::kNobody) return false;
  Seat& seat = m_seats[m_turn];
  if (action == Kaction::Fold) {
    seat.fInHand = false;
    seat.lastAction = action;
  } else if (action == (call() > 0 ? Kaction::Call : Kaction::Check)) {
    // Serves for a check too, which adds no chips as the bet is matched already.
    put(seat, m_bet, action);
  } else if (action == Kaction::Raise && leastRaise() && raiseTo >= leastRaise() && raiseTo <= seat.bet + seat.stack) {
    put(seat, raiseTo, m_bet ? Kaction::Raise : Kaction::Bet);
    // Must come before `m_bet` changes. An all-in below a full raise leaves `m_raise` as it was.
    m_raise = std::max(m_raise, raiseTo - m_bet);
    m_bet = raiseTo;
  } else {
    return false;
  }
  // Set after a raise has changed `m_bet`, so that the raiser isn't asked to answer his own bet.
  seat.betAnswered = m_bet;
  passTurn(m_turn);
  return true;
}

int64_t Holdem::leave(int32_t iseat) {
  Seat& seat = m_seats[iseat];
  // If all others have folded, the pot is his already.
  if (fPlaying() && seat.fInHand && cinHand() == 1) advance();
  // His bet and total stay, because those chips belong to the pot; his cards and his place in the
  // hand go.
  seat = {.stack = seat.stack, .bet = seat.bet, .total = seat.total};
  // Starts one seat before the current turn, so that a player who is still to act keeps it. Adding
  // `kSeats - 1` instead of subtracting 1 avoids a negative remainder.
  if (m_turn != poker::kNobody) passTurn(m_turn + poker::kSeats - 1);
  // If only one player is left in the hand, he gets the pot at once.
  if (fPlaying() && cinHand() == 1) advance();
  return std::exchange(seat.stack, 0);
}

// From street to street

// Collects the bets into the pots. A part that nobody has called is returned.
void Holdem::collectBets() {
  Seat& highest = *std::ranges::max_element(m_seats, {}, &Seat::bet);
  int64_t called = 0;
  for (const Seat& seat : m_seats) called = std::max(called, &seat == &highest ? 0 : seat.bet);
  // With bets of 500, 200 and 200, 300 go back to the first seat. The total shrinks as well, or
  // the pots would count these chips. A seat that has folded or left gets nothing back.
  if (highest.fInHand) {
    highest.stack += highest.bet - called;
    highest.total -= highest.bet - called;
  }
  for (Seat& seat : m_seats) {
    seat.bet = 0;
    seat.betAnswered.reset();
    if (seat.fCanBet()) seat.lastAction = Kaction::None;
  }
  m_bet = 0;
  m_raise = bigBlind;
}

void Holdem::advance() {
  collectBets();
  bool fBettingOver = m_street == Kstreet::River || std::ranges::count_if(m_seats, &Seat::fCanBet) < 2;
  m_fCardsShown |= cinHand() > 1 && fBettingOver;
  if (cinHand() == 1 || m_street == Kstreet::River) return settle();
  m_street = Kstreet(int(m_street) + 1);
  // Draws three cards for the flop, and one each for the turn and the river.
  do m_board.push_back(m_shoe->draw());
  while (m_board.size() < 3);
  // When fewer than two players can still bet, this finds nobody, and the next `advance` deals on.
  passTurn(m_button);
}

// The main pot and the side pots. Each player who is all in with less than others closes one. Folded players may have
// put in more than anybody who is left; that is part of the last pot.
std::vector<Holdem::Pot> Holdem::pots() const {
  auto collected = [](const Seat& seat) { return seat.total - seat.bet; };
  // A sorted set, so equal amounts make one pot and the smallest all-in comes first.
  std::set<int64_t> levels;
  for (const Seat& seat : m_seats) {
    if (seat.fInHand) levels.insert(collected(seat));
  }
  std::vector<Pot> all;
  for (int64_t below = 0; int64_t level : levels) {
    int64_t upTo = level == *levels.rbegin() ? INT64_MAX : level;
    Pot pot{};
    for (int32_t step = 1; step <= poker::kSeats; ++step) {
      int32_t iseat = (m_button + step) % poker::kSeats;
      // Each seat pays the slice of its chips between the two levels. If 100, 300 and 300 are in
      // the hand and 400 has folded, the main pot is 4 * 100 = 400 and the side pot 200 + 200 +
      // 300 = 700.
      pot.amount += std::clamp(collected(m_seats[iseat]), below, upTo) - below;
      if (m_seats[iseat].fInHand && collected(m_seats[iseat]) >= level) pot.rgiseat.push_back(iseat);
    }
    if (pot.amount > 0) all.push_back(pot);
    below = level;
  }
  return all;
}

void Holdem::settle() {
  std::array<int32_t, poker::kSeats> values{};
  // If a single player is left, no hand is valued: all values stay 0, and he wins as the only
  // candidate.
  for (int32_t iseat = 0; m_fCardsShown && m_board.size() == 5 && iseat < poker::kSeats; ++iseat) {
    if (!m_seats[iseat].fInHand) continue;
    poker::Cards cards = m_board;
    cards.insert(cards.end(), m_seats[iseat].hole.begin(), m_seats[iseat].hole.end());
    values[iseat] = gamekit::PokerValue(cards).number();
  }
  auto valueOf = [&](int32_t iseat) { return values[iseat]; };
  for (Pot& pot : pots()) {
    // Rounded down. The house takes nothing from a hand that ends before the flop.
    int64_t houseShare = m_board.empty() ? 0 : pot.amount * poker::kPercentOfHouse / 100;
    m_houseShare += houseShare;
    pot.amount -= houseShare;
    int32_t best = valueOf(std::ranges::max(pot.rgiseat, {}, valueOf));
    std::erase_if(pot.rgiseat, [&](int32_t iseat) { return valueOf(iseat) < best; });
    for (int64_t cwinner = std::ssize(pot.rgiseat), iwinner = 0; int32_t iseat : pot.rgiseat) {
      // Chips that can't be divided go one each to the first winners from the left of the button:
      // 100 for three makes 34, 33 and 33.
      int64_t share = pot.amount / cwinner + (iwinner++ < pot.amount % cwinner);
      m_seats[iseat].stack += share;
      m_results.push_back({iseat, int32_t(m_potsSettled.size()), share});
    }
    // Added after the awards, which use the size before it as the number of their pot.
    m_potsSettled.push_back(pot.amount);
  }
  m_street = Kstreet::Result;
  m_turn = poker::kNobody;
}

poker::TableState Holdem::state() const {
  poker::TableState state{.street = m_street,
                          .bigBlind = bigBlind,
                          .button = m_street == Kstreet::Waiting ? poker::kNobody : m_button,
                          .turn = m_turn,
                          .call = call(),
                          .leastRaise = leastRaise(),
                          .board = m_board,
                          .pots = m_potsSettled,
                          .houseShare = m_houseShare,
                          .results = m_results};
  // During a hand `m_potsSettled` is empty, so these are the running pots; after it, only the
  // settled ones are listed, less the house's share.
  for (const Pot& pot : fPlaying() ? pots() : std::vector<Pot>()) state.pots.push_back(pot.amount);
  for (int32_t iseat = 0; const Seat& seat : m_seats) {
    state.seats[iseat++] = {.stack = seat.stack,
                            .bet = seat.bet,
                            .lastAction = seat.lastAction,
                            .fInHand = seat.fInHand,
                            .shown = seat.fInHand && m_fCardsShown ? seat.hole : poker::Cards()};
  }
  return state;
}

}  // namespace standin
