/*
 * Decides what a slot machine's spins bring and pay, at a planned share of the bets. The pay table
 * is computed once, on construction, from the same odds and prizes that the spins use later, so a
 * change to either shifts the lines' pays too. A paid spin starts with `drawLuck`, whose result
 * `play` turns into one dealt and scored result, followed by any free spins. `coinsOfSpin` adds up
 * these results and plays the bonus games they start, and `tryOut` repeats this to measure the
 * real return. A `Machine` does not change after construction; collected points live in the
 * caller's `Meter`.
 */
#include "standin/slots/Machine.h"

#include <algorithm>
#include <map>
#include <numeric>

namespace standin {
namespace machine_cpp {

using namespace slotmachine;

// The target for ordinary days. Pellora and the longer free spins are not deducted in
// `paytableOf`, so they come on top: Pellora adds 3 / 400, or 0.75 % of the bets.
constexpr double kReturn = 0.942;
// Each of these features comes once in this many spins.
constexpr int kOddsFreeSpins = 60, kOddsBonus = 40, kOddsTransfer = 20;
// The odds on the features' special days. Longer series of free spins are rarer, so that the day only brings a little
// more.
constexpr int kOddsPellora = 400, kOddsLongFreeSpins = 93;
// What three scatters bring, these and their pay, is told by the pay table's texts as well.
constexpr int kFreeSpins = 8;
// What these features pay, as multiples of the total bet.
constexpr int kPayScatters = 2, kPayPellora = 3;
// The prizes of bonus games, in bets per line. All are equally likely.
constexpr int kPrizesBonus[] = {20, 20, 25, 25, 25, 50, 50, 50, 100, 100, 300}, kMultipliers[] = {1, 1, 1, 2, 2, 3};
constexpr int kPrizesRetention[] = {10, 15, 20, 25, 50};
constexpr int kPicksBonus = 4, kPicksRetention = 3;

// The start value 0. makes sum and quotient floating-point. The list must not be empty.
double meanOf(std::span<const int> values) {
  return std::accumulate(values.begin(), values.end(), 0.) / values.size();
}

// Repeated values count separately, so 100 is drawn from `kPrizesBonus` in 2 of 11 cases.
int oneOf(std::span<const int> values, Random& random) {
  return values[random.nextIntRange(int32_t(values.size()))];
}

// The pay table of a machine. The lines get the part of the return that the features leave.
Paytable paytableOf(const ConfigSlotMachine& config) {
  // Both are per paid spin: 8 / 60 = 0.133 free spins, and 2 / 60 = 0.033 total bets of scatter
  // pay.
  double cfree = double(kFreeSpins) / kOddsFreeSpins, features = double(kPayScatters) / kOddsFreeSpins;
  if (config.bonusGame != KbonusGame::None) {
    // Four picks of 69.5 on average, times a mean multiplier of 1.67, make about 464 bets per
    // line. Dividing by the lines turns that into total bets: with 50 lines and odds of 40, 0.23
    // of each bet.
    features += kPicksBonus * meanOf(kPrizesBonus) * meanOf(kMultipliers) / config.numPaylines / kOddsBonus;
  }
  if (config.retentionGame != KbonusGame::None) {
    double points = 0;
    for (int ireel = 0; ireel < kReels; ++ireel) {
      int weights = 0;
      for (const ModelReelPosition& position : config.positions[ireel]) weights += position.weight;
      // Takes a point to have one unit of weight on each reel: 3 rows and a total weight of 60
      // give 0.05 points.
      points += double(config.numVisiblePositions[ireel]) / weights;
    }
    // Free spins collect points too, hence 1 + `cfree`. Points divided by their cost are games per
    // paid spin, so the cost must not be 0 here.
    features +=
        (1 + cfree) * points / config.retentionCost * kPicksRetention * meanOf(kPrizesRetention) / config.numPaylines;
  }
  // A transfer makes one reel wild in two of the sets.
  double ctransferred = config.numReelSets > 1 ? 2. / config.numReelSets / kOddsTransfer : 0;
  // Free spins count as boards with the wild reel, in addition to the one paid board, which a
  // transfer only moves from one kind to the other.
  return tunedPaytable(config, kReturn - features, 1 - ctransferred, cfree + ctransferred);
}

DataScatter scatterOf(const Board& board, KposType kpos, KpayoutType kpayout, double value, double coins = 0) {
  DataScatter scatter{cellsOf(board, kpos), DataPayout(coins)};
  scatter.winnings.setValue(kpayout, value);
  return scatter;
}

}  // namespace machine_cpp

// `config` is kept as a reference, so it must outlive the machine.
Machine::Machine(const ConfigSlotMachine& config) : config(config), paytable(machine_cpp::paytableOf(config)) {}

const Machine& Machine::fromGameid(int32_t gameid) {
  static std::map<int32_t, Machine> machines;
  // Map entries never move, so returned references stay valid. The configuration is looked up and
  // dereferenced on every call, so the id must belong to a machine.
  return machines.try_emplace(gameid, *ConfigSlotMachine::fromGameid(gameid)).first->second;
}

Machine::Luck Machine::drawLuck(Random& random, const Stake& stake) const {
  using namespace machine_cpp;
  // Divisible by all the odds but 93, so the other shares are exact.
  constexpr int kAll = 600'000;
  int drawn = random.nextIntRange(kAll);
  for (auto [luck, odds] : {std::pair{Luck::FreeSpins, stake.fBonusSpins ? kOddsLongFreeSpins : kOddsFreeSpins},
                            {Luck::Bonus, kOddsBonus},
                            {Luck::Transfer, kOddsTransfer},
                            {Luck::Pellora, stake.fFindPellora ? kOddsPellora : 0},
                            {Luck::Progressive, kOddsProgressive}}) {
    // One draw is compared with adjoining slices, so a spin gets at most one feature. A draw of
    // 12,000 leaves 2,000 after the 10,000 for free spins, and falls into the 15,000 for the
    // bonus. Odds of 0 are skipped before the division.
    if (odds && (drawn -= kAll / odds) < 0) return luck;
  }
  return Luck::Plain;
}

DataSpinResult Machine::deal(Random& random, int64_t betPerLine, Luck luck, bool fFree) const {
  using namespace machine_cpp;
  Planted planted = luck == Luck::FreeSpins     ? Planted::Scatters
                    : luck == Luck::Bonus       ? Planted::Bonus
                    : luck == Luck::Pellora     ? Planted::Pellora
                    : luck == Luck::Progressive ? Planted::Progressive
                                                : Planted::Nothing;
  DataSpinResult result;
  for (int iset = 0; iset < config.numReelSets; ++iset) {
    Board& board = result.boards.emplace_back(dealBoard(config, random, iset == 0 ? planted : Planted::Nothing));
    // Free spins turn the reel wild in every set, a paid transfer only in the first, its source.
    if (fFree ? config.hasWildReel() : luck == Luck::Transfer && iset == 0) {
      std::ranges::fill(board[config.wildReel], KposType::Wild);
    }
  }
  if (luck == Luck::Transfer) {
    // The target is never set 0. This needs at least two sets, which `play` ensures, and must
    // precede `scoreLines`, which applies the transfer to its own copy of the board.
    result.transferringReels.push_back({config.wildReel, 1 + random.nextIntRange(config.numReelSets - 1)});
  }
  scoreLines(result, config, paytable, betPerLine);
  if (auto cpoint = cellsOf(result.boards[0], KposType::Retention).size()) {
    result.winningScatters.push_back(scatterOf(result.boards[0], KposType::Retention, KpayoutType::kRetention, cpoint));
  }
  return result;
}

std::vector<DataSpinResult> Machine::play(Random& random, const Stake& stake, Luck luck) const {
  using namespace machine_cpp;
  if ((luck == Luck::Bonus && config.bonusGame == KbonusGame::None) ||
      (luck == Luck::Transfer && config.numReelSets == 1) ||
      (luck == Luck::Pellora && !config.supportsLookForPellora())) {
    // The odds are the same for all machines, so a feature that this one lacks becomes a plain
    // spin.
    luck = Luck::Plain;
  }
  DataSpinResult paid = deal(random, stake.betPerLine, luck, false);
  const Board& board = paid.boards[0];
  double bet = double(stake.betPerLine * config.numPaylines);
  int cfree = luck == Luck::FreeSpins ? kFreeSpins + (stake.fBonusSpins ? config.numBonusFreeSpins : 0) : 0;
  if (luck == Luck::FreeSpins) {
    paid.winningScatters.push_back(scatterOf(board, KposType::Scatter, KpayoutType::kSpins, cfree, kPayScatters * bet));
  } else if (luck == Luck::Bonus) {
    paid.winningScatters.push_back(scatterOf(board, KposType::BonusGame, KpayoutType::kBonusGame, 1));
  } else if (luck == Luck::Pellora) {
    paid.winningScatters.push_back(
        scatterOf(board, KposType::Pellora, KpayoutType::kFindPellora, 1, kPayPellora * bet));
  } else if (luck == Luck::Progressive) {
    // Relies on the planted line being among the winners, so the pay table must pay for it:
    // `scoreLines` leaves out lines without pay.
    auto line = std::ranges::find_if(paid.winningPaylines, [&](const DataPayline& line) {
      return line.patternLength == kReels && line.slotPos == config.kposProgressive();
    });
    line->winnings.setValue(KpayoutType::kProgressive, double(stake.coinsProgressive));
  }
  std::vector<DataSpinResult> results;
  // `board` refers into `paid` and must not be used after this move. The paid spin stays first;
  // free spins are dealt plain and so win no further ones.
  results.push_back(std::move(paid));
  while (cfree-- > 0) results.push_back(deal(random, stake.betPerLine, Luck::Plain, true));
  return results;
}

void Meter::add(int32_t cpoint, int64_t bet) {
  if (!cpoint) return;
  // A mean weighted by points: 10 points at 100 and 5 at 400 give 200. It needs the old count, so
  // `points` grows afterwards.
  betPerLine = (betPerLine * points + double(bet) * cpoint) / (points + cpoint);
  points += cpoint;
}

int64_t Machine::Bonus::coins() const {
  return std::accumulate(prizes.begin(), prizes.end(), int64_t(0));
}

Machine::Bonus Machine::playBonus(Random& random, int64_t betPerLine, slotmachine::KbonusGameAction action) const {
  using namespace machine_cpp;
  bool fRetention = action == KbonusGameAction::PlayRetentionBonus;
  Bonus bonus{.multiplier = fRetention ? 1 : oneOf(kMultipliers, random)};
  for (int i = 0; i < (fRetention ? kPicksRetention : kPicksBonus); ++i) {
    int prize = fRetention ? oneOf(kPrizesRetention, random) : oneOf(kPrizesBonus, random);
    // The product must fit into 32 bits.
    bonus.prizes.push_back(int32_t(prize * betPerLine));
  }
  return bonus;
}

int64_t Machine::coinsOfSpin(Random& random, const Stake& stake, Meter* meter) const {
  using slotmachine::KbonusGameAction;
  DataPayout won;
  for (const DataSpinResult& result : play(random, stake, drawLuck(random, stake))) won += result.winnings();
  int64_t coins = int64_t(won.getCoinsAndJackpot());
  auto playGame = [&](int64_t betPerLine, KbonusGameAction action) {
    Bonus bonus = playBonus(random, betPerLine, action);
    coins += bonus.coins() * bonus.multiplier;
  };
  if (won.getValue(KpayoutType::kBonusGame)) playGame(stake.betPerLine, KbonusGameAction::Play);
  if (!meter || !config.retentionCost) return coins;
  meter->add(int32_t(won.getValue(KpayoutType::kRetention)), stake.betPerLine);
  // One spin may start several games: with 100 needed and a cost of 100, 205 points start two and
  // leave 5. The mean bet stays unchanged.
  for (; meter->points >= config.retentionPointsNeeded; meter->points -= config.retentionCost)
    playGame(int64_t(meter->betPerLine), KbonusGameAction::PlayRetentionBonus);
  return coins;
}

double Machine::tryOut(Random& random, int32_t cspin, Stake stake) const {
  Meter meter;
  double won = 0, bet = 0;
  for (int64_t betPerLine = stake.betPerLine; cspin-- > 0; bet += double(stake.betPerLine * config.numPaylines)) {
    // Bets five times as much when one more point would start a game. The mean limits the gain: 99
    // points at 100 and one at 500 make 104.
    stake.betPerLine = betPerLine * (meter.points > 0 && meter.points + 1 >= config.retentionPointsNeeded ? 5 : 1);
    won += double(coinsOfSpin(random, stake, &meter));
  }
  return won / bet;
}

}  // namespace standin
