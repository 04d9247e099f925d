#pragma once

#include <optional>

#include "base/Callback.h"
#include "core/helpers/PRandom.h"
#include "games/brannock/model/MatchState.h"

namespace brannock {

// The rules of a match, as the server plays it. The class has no clock: its owner moves for players who are late, and
// calls `proceed` once the result of a play has been shown. Moves that aren't allowed return false and change nothing.
class Match {
 public:
  struct Decks {
    CardIds offense, defense;
  };
  struct Options {
    int32_t seed = 1;
    int seatReceiving = kMe;
    // Plays the tutorial's match: one quarter, without mulligans, and with the decks unshuffled.
    bool fLesson = false;
    // Draws a random number from 0 to n - 1. Without it the seed decides.
    Callback<int32_t(int32_t n)> functionBelow;
  };
  // Tells what has just changed, for one seat or for both.
  struct News {
    enum Kind { Phase, Hand, PlayerSet, PlayersRevealed, PowersRevealed, EffectAsked, Discarded, Shown, Conversion };
    Kind kind;
    int seat = kNobody;
    CardIds cards = {};
  };
  // An outcome that tests choose in place of chance. It is used at the next play that allows it.
  enum class Forced { Touchdown, BigPlay, Turnover, Penalty, Safety, Good, Miss };

  Match(const CardSet& set, const std::array<Decks, 2>& decks, const Options& options);

  const CardSet& set;
  // Both seats' cards on the mat are in `state.play`. Until the action begins players are secret, until it ends powers.
  MatchState state;
  Callback<void(const News&)> functionTell;
  std::optional<Forced> forced;

  // The seat's hand, from the deck with which it is playing now.
  const CardIds& hand(int seat) const { return m_seats[seat].piles[state.possession == seat].hand; }
  void stackHand(int seat, const CardIds& cards) { pile(seat).hand = cards; }
  const Effect& effect(int seat) const { return m_seats[seat].effect; }
  bool fAwaits(int seat, Kphase phase) const { return state.phase == phase && state.sides[seat].fAwaited; }
  bool fAffords(int seat, int32_t id) const { return !set[id].fPlayer() && set[id].cost <= state.sides[seat].momentum; }

  // Starts the match, and resumes it after each result.
  void proceed();
  bool mulligan(int seat, const CardIds& cards);
  bool call(int seat, Kcall call);
  bool setPlayer(int seat, int32_t id);
  // Plays a power card; with 0 the player passes.
  bool playPower(int seat, int32_t id);
  bool chooseForEffect(int seat, const CardIds& cards);
  void forfeit(int seat, Kreason reason);

 private:
  struct Pile {
    CardIds deck, hand, discards;
    bool fNew = true;
  };
  struct Seat {
    std::array<Pile, 2> piles;  // one for defence, one for offence
    Effect effect;
  };

  Pile& pile(int seat) { return m_seats[seat].piles[state.possession == seat]; }
  void tell(News::Kind kind, int seat = kNobody, const CardIds& cards = {}) { functionTell({kind, seat, cards}); }
  void begin(Kphase phase, bool fFirst, bool fSecond);
  void beginFor(Kphase phase, int seat) { begin(phase, seat == 0, seat == 1); }
  bool fLastToMove(int seat);

  // Functions for chance.
  int32_t below(int32_t n) { return m_options.functionBelow ? m_options.functionBelow(n) : m_random.nextIntRange(n); }
  void mix(CardIds& deck);

  // Functions for cards.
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

  // Functions for the football.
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
