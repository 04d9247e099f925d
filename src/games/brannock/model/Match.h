#pragma once

#include <optional>

#include "base/Callback.h"
#include "core/helpers/PRandom.h"
#include "games/brannock/model/MatchState.h"

namespace brannock {

// The rules of a match, as the server plays it. It knows no clock: whoever runs it makes the moves of a player who is
// late, and calls `proceed` once a result has been shown. A move that isn't allowed gives false and changes nothing.
class Match {
 public:
  struct Decks {
    CardIds offense, defense;
  };
  struct Options {
    int32_t seed = 1;
    int seatReceiving = kMe;
    // One quarter without mulligans, with the decks in their order.
    bool fLesson = false;
    // Chance of another kind than the seed's: from 0 to n - 1.
    Callback<int32_t(int32_t n)> functionBelow;
  };
  // What has just changed, about one seat or both.
  struct News {
    enum Kind { Phase, Hand, PlayerSet, PlayersRevealed, PowersRevealed, EffectAsked, Discarded, Shown, Conversion };
    Kind kind;
    int seat = kNobody;
    CardIds cards = {};
  };
  // In place of chance, at the next play that it suits.
  enum class Forced { Touchdown, BigPlay, Turnover, Penalty, Safety, Good, Miss };

  Match(const CardSet& set, const std::array<Decks, 2>& decks, const Options& options);

  const CardSet& set;
  MatchState state;
  Callback<void(const News&)> functionTell;
  std::optional<Forced> forced;

  // Of the deck that the seat plays with now.
  const CardIds& hand(int seat) const { return m_seats[seat].piles[state.possession == seat].hand; }
  void stackHand(int seat, const CardIds& cards) { pile(seat).hand = cards; }
  const Effect& effect(int seat) const { return m_seats[seat].effect; }
  // The cards on the mat are in `state.play`; secret are players until the action begins, and powers until it ends.
  bool fAwaits(int seat, Kphase phase) const { return state.phase == phase && state.sides[seat].fAwaited; }
  bool fAffords(int seat, int32_t id) const { return !set[id].fPlayer() && set[id].cost <= state.sides[seat].momentum; }

  // Starts the match, and goes on after each result.
  void proceed();
  bool mulligan(int seat, const CardIds& cards);
  bool call(int seat, Kcall call);
  bool setPlayer(int seat, int32_t id);
  // 0 passes.
  bool playPower(int seat, int32_t id);
  bool chooseForEffect(int seat, const CardIds& cards);
  void forfeit(int seat, Kreason reason);

 private:
  struct Pile {
    CardIds deck, hand, discards;
    bool fNew = true;
  };
  struct Seat {
    std::array<Pile, 2> piles;  // defence, offence
    Effect effect;
  };

  Pile& pile(int seat) { return m_seats[seat].piles[state.possession == seat]; }
  void tell(News::Kind kind, int seat = kNobody, const CardIds& cards = {}) { functionTell({kind, seat, cards}); }
  void begin(Kphase phase, bool fFirst, bool fSecond);
  void beginFor(Kphase phase, int seat) { begin(phase, seat == 0, seat == 1); }
  bool fLastToMove(int seat);

  // Chance.
  int32_t below(int32_t n) { return m_options.functionBelow ? m_options.functionBelow(n) : m_random.nextIntRange(n); }
  void mix(CardIds& deck);

  // Cards.
  void draw(int seat, std::size_t chand);
  void discard(int seat, const CardIds& cards);
  void change(int seat, const CardIds& cards);
  void beginDown();
  void beginCalls();
  void revealPlayers();
  void revealPowers();
  Effect effectOf(int seat, Kpower power) const;
  void applyEffect(int seat, const CardIds& cards);
  int seatWinningMatchUp() const;

  // Football.
  bool take(Forced what);
  void clash();
  void force(Play& play);
  void moveBall(Play& play);
  void punt();
  void kick(Play::Kind kind, double percent, int32_t points);
  void handOver(int32_t yardline);
  void kickOffTo(int seat);
  void showResult(bool fTakesTime);
  void finish();

  const Options m_options;
  PRandom m_random;
  std::array<Seat, 2> m_seats;
};

}  // namespace brannock
