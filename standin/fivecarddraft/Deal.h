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

// The draft's rules. They know no player and no message.
namespace standin::draft {

using fivecarddraft::cCardsInHand;
using fivecarddraft::KPosition;

constexpr int32_t kSeats = 5, kGamesInSeries = 3, kTrades = 2;
// By position.
inline constexpr std::array kMVPBonuses{0.25, 0.5, 0.75, 1.};
// The jackpot starts at so many stakes, grows by a share of each, and is spun for by the winner of a series.
constexpr int64_t kStakesInJackpot = 15;
constexpr int32_t kPercentToJackpot = 3, kPercentJackpotChance = 2;

struct Card {
  const sports::Athlete* athlete = nullptr;
  const sports::Team* opponent = nullptr;  // of the first week
  int32_t points = 0;                      // in the game's weeks
  double average = 0;                      // of a week, over the season
};

struct CardScore {
  int32_t cteam, base, bonusTeam, bonusMVP;
  int32_t total() const { return base + bonusTeam + bonusMVP; }
};

// A seat's ten cards, and what has been made of them.
struct Lineup {
  std::array<Card, cCardsInHand> dealt, pool;
  std::array<bool, cCardsInHand> rgfTraded{};
  int32_t icardMVP = -1;  // without a pick it is the quarterback

  const Card& kept(int32_t icard) const { return rgfTraded[icard] ? pool[icard] : dealt[icard]; }
  const Card& left(int32_t icard) const { return rgfTraded[icard] ? dealt[icard] : pool[icard]; }
  bool fMVP(int32_t icard) const { return icard == std::max(icardMVP, 0); }
  int32_t ctrade() const;
  CardScore scoreOf(int32_t icard) const;
  int32_t score() const;
  // By the averages of a week, which is all that a player sees.
  double scoreExpected() const;
  // As a resident plays: the best that can be made of them.
  void chooseByAverage(int32_t ctradeMost);
};

// The athletes of one game: some weeks of a season that is over.
class Deal {
 public:
  enum class Luck { Any, Good, Bad };
  // The slots that a tutorial's lineup is made to trade.
  static constexpr int32_t kTutorialCard1 = 1, kTutorialCard2 = 2;

  Deal(World& world, int32_t season, Random random);

  int32_t year, weekStart, weekEnd;

  // Ten different athletes: any, or of the week's best or worst.
  Lineup lineup(Luck luck = Luck::Any);
  // Its two trades bring team-mates of its quarterback.
  Lineup lineupOfTutorial();
  int32_t pick(int32_t count) { return m_random.nextIntRange(count); }

 private:
  Random m_random;
  std::array<std::vector<Card>, fivecarddraft::kPositions> m_rgcards;  // the most points first
};

struct Prize {
  int32_t placing;
  int64_t coins;
};
// For one of these scores. Who tie have the better placing, and share what their places pay.
Prize prizeOf(int32_t score, std::span<const int32_t> scores, int64_t coinsStake);

}  // namespace standin::draft
