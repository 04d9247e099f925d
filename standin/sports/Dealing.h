#pragma once

#include "gamekit/sports/model/FantasyPoints.h"
#include "standin/sports/Dice.h"
#include "standin/sports/Play.h"

// How the sports world's games are simulated. Only `Game` needs this.
namespace standin::sports {

using gamekit::Stat;

// An addition to an athlete's statistics by a play.
struct Credit {
  const Athlete* athlete;
  Stat stat;
  int16_t count;
  int32_t iplay;
};

// A simulated game, from its first play to its last.
struct Script {
  State first;
  std::vector<Play> plays;
  std::vector<Credit> credits;  // in the order of the plays
};

// Everything that decides a game.
struct Deal {
  const Team* teams[2];
  std::vector<const Athlete*> available[2];
  const Athlete* startingPitcher[2] = {};
  Dice dice;
  // In a replay, `diceAfter` replaces `dice` after so many plays. A replay has no credits.
  std::size_t cplayKept = SIZE_MAX;
  Dice diceAfter{0};
};

Script playBaseball(const Deal& deal);
Script playBasketball(const Deal& deal);
Script playFootball(const Deal& deal);

// Athletes from whom one is drawn at random, according to their weights.
class Pool {
 public:
  void add(const Athlete* athlete, double weight);
  const Athlete* draw(Dice& dice) const;

 private:
  static constexpr int kMost = 10;
  const Athlete* m_rgathlete[kMost];
  double m_rgweightUpTo[kMost];
  int m_count = 0;
};

// The base of the rules for the three sports. It keeps the game's state and writes the script.
class Referee {
 protected:
  explicit Referee(const Deal& deal);

  // Begins the game's script. Called once the state before the first play has been set.
  void start();
  // Begins a play of the side whose turn it is. Everything until `tell` is part of it.
  Play begin(PlayKind kind, const Athlete* athlete = nullptr, const Athlete* other = nullptr) const;
  void credit(const Athlete* athlete, Stat stat, int32_t count = 1);
  void score(Play& play, Side side, int32_t points);
  void tell(Play& play, int32_t msSinceLast);
  bool fTied() const { return state.score[kAway] == state.score[kHome]; }
  // What an athlete's skill, and playing at home, add to a chance: about -0.5 to 0.5.
  double edge(const Athlete* athlete) const;
  // How much more or less often than usual an athlete gets the ball in this game. So team-mates don't all do well
  // together.
  double form(double most);

  const Deal& deal;
  Dice dice;
  State state;
  Script script;

 private:
  std::size_t m_cplay = 0;
  int32_t m_ms = 0;
};

}  // namespace standin::sports
