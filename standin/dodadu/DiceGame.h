#pragma once

#include <bitset>
#include <deque>
#include <optional>

#include "games/dodadu/model/Roll.h"
#include "games/dodadu/model/Tables.h"
#include "standin/Random.h"

namespace standin {

// A game of dice. It rolls, checks what is kept, and counts the bonuses, but knows no player.
class DiceGame {
 public:
  using Action = dodadu::KwatusiGameAction;
  using Faces = dodadu::Faces;
  using Jackpot = dodadu::KwatusiJackpot;

  // `mega` is the bonus that the table plays for. Chance chooses beforehand the games in which the dice bring it,
  // whatever the player does. So it is worth the same to everybody, and at every table.
  DiceGame(int64_t bet, const Jackpot& mega, Random random);
  // One game in so many wins this bonus.
  static int32_t gamesPerMega(const Jackpot& mega);

  // Rolls that come before random ones. Of each, as many numbers are used as there are dice to roll.
  std::deque<Faces> rollsGiven;

  // Takes an action, with the combinations that are kept. Returns false, and does nothing, if the rules don't allow it.
  bool play(Action action, const std::vector<Faces>& kept);
  // Plays as a simple player would: he keeps everything that scores, and banks as soon as he has so many points.
  void playSimply(int32_t pointsToBank = 800);
  // Banks what the round has brought before this roll.
  void insure();

  bool fOver() const { return round == dodadu::TOTAL_NUM_ROUNDS && !m_fRoundOpen; }
  bool fMegaWon() const { return m_achieved[mega->dbValue()]; }

  int64_t bet;
  const Jackpot* mega;
  Action actionLast = Action::Unknown;
  int32_t round = 0, pointsBanked = 0, pointsUnbanked = 0;
  Faces dice;
  int64_t coinsBonus = 0;
  int32_t gemsInsurance = 0;  // set while it is offered

 private:
  // What is counted during a round.
  struct Tally {
    int croll = 0, cclear = 0, cstraight = 0;
    std::bitset<7> triples;
    bool fInsuranceOffered = false;
  };

  void roll(std::size_t cdie);
  void throwDice(std::size_t cdie);
  // True if this roll wins the mega bonus, at once or when all of its scoring dice are kept.
  bool fWouldWinMega() const;
  std::vector<Faces> keptOfBest() const;
  // Counts what a roll shows, before anything is kept.
  void countRoll();
  // Keeps combinations. Returns how many dice are left; none if they aren't combinations of this roll.
  std::optional<std::size_t> keep(const std::vector<Faces>& kept);
  void countFeats(const std::vector<Faces>& kept, std::size_t cdieLeft);
  void award(dodadu::KcoinBonus kbonus) { coinsBonus += bonusOf(kbonus).coinsAt(bet); }
  void achieve(const Jackpot& jackpot, bool fAchieved);

  Random m_random;
  dodadu::Roll m_best;  // the dice, with everything selected that scores
  Tally m_tally;
  std::bitset<9> m_achieved;
  int32_t m_roundOfMega = 0;  // the round in which the mega bonus is won; 0 if it isn't this game
  bool m_fRoundOpen = false;
};

}  // namespace standin
