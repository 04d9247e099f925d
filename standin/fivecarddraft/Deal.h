#pragma once

#include <span>
#include <vector>

#include "games/fivecarddraft/model/Wire.h"
#include "standin/Random.h"

namespace standin {
class World;
}
namespace standin::sports {
struct Athlete;
struct Team;
}  // namespace standin::sports

// The rules of the draft. They know no players and no messages.
namespace standin::draft {

using fivecarddraft::cCardsInHand;
using fivecarddraft::KPosition;

constexpr int32_t kSeats = 5, kGamesInSeries = 3, kTrades = 2;
// The MVP's bonus, by position.
inline constexpr std::array kMVPBonuses{0.25, 0.5, 0.75, 1.};
// The jackpot starts with the value of so many stakes, and grows by a share of each stake, up to a limit. Otherwise it
// would pay to wait until others have made it large. The winner of a series can win it.
constexpr int64_t kStakesInJackpot = 15, kStakesInJackpotMost = 40;
constexpr int32_t kPercentToJackpot = 3, kPercentJackpotChance = 2;

struct Card {
  const sports::Athlete* athlete = nullptr;
  const sports::Team* opponent = nullptr;  // in the first week
  int32_t points = 0;                      // in the game's weeks
  double average = 0;                      // per week, over the season
};

struct CardScore {
  int32_t cteam, base, bonusTeam, bonusMVP;
  int32_t total() const { return base + bonusTeam + bonusMVP; }
};

// A seat's ten cards, and the player's choices.
struct Lineup {
  std::array<Card, cCardsInHand> dealt, pool;
  std::array<bool, cCardsInHand> rgfTraded{};
  int32_t icardMVP = -1;  // the quarterback, unless another is picked

  const Card& kept(int32_t icard) const { return rgfTraded[icard] ? pool[icard] : dealt[icard]; }
  const Card& left(int32_t icard) const { return rgfTraded[icard] ? dealt[icard] : pool[icard]; }
  bool fMVP(int32_t icard) const { return icard == std::max(icardMVP, 0); }
  int32_t ctrade() const;
  CardScore scoreOf(int32_t icard) const;
  int32_t score() const;
  // The score that the weekly averages promise. More isn't known to a player.
  double scoreExpected() const;
  // Chooses as residents do: the trades and the MVP that promise the best score.
  void chooseByAverage(int32_t ctradeMost);
};

// The athletes for one game, with their points in a few weeks of a past season.
class Deal {
 public:
  enum class Luck { Any, Good, Bad };
  // The slots that the tutorial has its player trade.
  static constexpr int32_t kTutorialCard1 = 1, kTutorialCard2 = 2;

  Deal(World& world, int32_t season, Random random);

  int32_t year, weekStart, weekEnd;

  // Ten different athletes: at random, or from the week's best or worst.
  Lineup lineup(Luck luck = Luck::Any);
  // The tutorial's lineup. Its two trades bring in team-mates of the quarterback.
  Lineup lineupOfTutorial();
  int32_t pick(int32_t count) { return m_random.nextIntRange(count); }

 private:
  Random m_random;
  std::array<std::vector<Card>, fivecarddraft::kPositions> m_rgcards;  // the one with the most points first
};

struct Prize {
  int32_t placing;
  int64_t coins;
};
// The prize for one of these scores. Equal scores get the better place, and share what their places pay.
Prize prizeOf(int32_t score, std::span<const int32_t> scores, int64_t coinsStake);

}  // namespace standin::draft
