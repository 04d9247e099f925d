#pragma once

#include <bitset>
#include <deque>
#include <optional>

#include "games/dodadu/model/Roll.h"
#include "games/dodadu/model/Tables.h"
#include "standin/Random.h"

namespace standin {

// One game of dice, which knows no player: it rolls, judges what is kept, and counts the bonuses.
class DiceGame {
 public:
  using Action = dodadu::KwatusiGameAction;
  using Faces = dodadu::Faces;
  using Jackpot = dodadu::KwatusiJackpot;

  // Whatever the player does, the dice bring the mega bonus in a game that was chosen for it, and in no other. So it is
  // worth the same to everybody, and at every table.
  DiceGame(int64_t bet, const Jackpot& mega, Random random);
  // They come before those by chance. Of each, as many faces count as there are dice to roll.
  std::deque<Faces> rollsGiven;

  // With the combinations that are kept. False, and nothing happens, for what the rules don't allow.
  bool play(Action action, const std::vector<Faces>& kept);
  // As a simple player would: all that scores is kept, and banked from so many points on.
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
  int32_t gemsInsurance = 0;  // while it is on offer

 private:
  // What counts within one round.
  struct Tally {
    int croll = 0, cclear = 0, cstraight = 0;
    std::bitset<7> triples;
    bool fInsuranceOffered = false;
  };

  void roll(std::size_t cdie);
  void throwDice(std::size_t cdie);
  // By this roll, or by keeping all of it that scores.
  bool fWouldWinMega() const;
  std::vector<Faces> keptOfBest() const;
  // What a roll shows, before anything is kept.
  void countRoll();
  // How many dice are left; none if those aren't combinations of this roll.
  std::optional<std::size_t> keep(const std::vector<Faces>& kept);
  void countFeats(const std::vector<Faces>& kept, std::size_t cdieLeft);
  void award(dodadu::KcoinBonus kbonus) { coinsBonus += bonusOf(kbonus).coinsAt(bet); }
  void achieve(const Jackpot& jackpot, bool fAchieved);

  Random m_random;
  dodadu::Roll m_best;  // the dice, with all selected that scores
  Tally m_tally;
  std::bitset<9> m_achieved;
  int32_t m_roundOfMega = 0;  // 0: it isn't this game
  bool m_fRoundOpen = false;
};

}  // namespace standin
