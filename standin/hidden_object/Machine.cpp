/*
 * Decides what a spin of the hidden-object slot brings and how much it pays. play() picks the kind
 * of result, deal() makes and scores each board, and playBonus() draws a bonus game's prizes. The
 * paytable is tuned once from the odds and prizes defined here, so that all sources of winnings
 * together reach the intended return. Changing one of those numbers shifts the line pays as well.
 */
#include "standin/hidden_object/Machine.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "games/slotmachine/hidden_object/model/Texts.h"

namespace standin::mystery {
namespace machine_cpp {

using namespace slotmachine;
using namespace slotmachine::hidden;

constexpr double kReturn = 0.95;
// One paid spin in this many wins free spins, or a bonus game.
constexpr int kOddsFreeSpins = 60, kOddsBonus = 40;
constexpr int kFreeSpins = 8;
// The prizes of bonus games, in bets per line. All kinds of games have four of them on average. The shell game has one,
// which is worth four.
constexpr int32_t kPrizes[] = {25, 50, 50, 75, 100, 150};
constexpr int kPrizesMean = 4;

bool fSuperWild(const Board& board) {
  return !cellsOf(board, kSuperWild).empty();
}

DataSpinResult deal(Random& random, int32_t betPerLine, Planted planted = Planted::Nothing) {
  const ConfigSlotMachine& config = configMachine();
  Board board;
  // There is no super wild on a board with a planted feature, since its wild reel would cover that.
  do board = dealBoard(config, random, planted);
  while (planted != Planted::Nothing && fSuperWild(board));
  DataSpinResult result{.boards = {board}};
  // A super wild turns its whole reel wild, but only for scoring. The board as dealt is put back
  // afterwards, so that the result still shows where the symbol fell.
  if (fSuperWild(board)) std::ranges::fill(result.boards[0][config.wildReel], KposType::Wild);
  scoreLines(result, config, paytable(), betPerLine);
  result.boards = {board};
  return result;
}

void addFeature(DataSpinResult& result, KposType kpos, KpayoutType kpayout, int count) {
  DataScatter& scatter =
      result.winningScatters.emplace_back(DataScatter{cellsOf(result.boards[0], kpos), DataPayout()});
  scatter.winnings.setValue(kpayout, count);
}

// Draws all prizes in advance. Matching gives 4 and the other kinds 3 to 5, which is 4 on average.
// Shells give 3, each worth four times as much, and only the first is won: a drawn 50 at 10 coins
// per line becomes 50 * 10 * 4 = 2000.
void playBonus(Outcome& outcome, Random& random, int32_t betPerLine) {
  bool fShells = outcome.bonusKind == KbonusSHO::SHELLS;
  int cprize = fShells                                    ? 3
               : outcome.bonusKind == KbonusSHO::MATCHING ? kPrizesMean
                                                          : kPrizesMean - 1 + random.nextIntRange(3);
  while (cprize--) {
    outcome.prizes.push_back(kPrizes[random.nextIntRange(std::size(kPrizes))] * betPerLine *
                             (fShells ? kPrizesMean : 1));
  }
  outcome.coinsBonus = fShells ? outcome.prizes[0] : std::accumulate(outcome.prizes.begin(), outcome.prizes.end(), 0);
}

// Finds line pays that leave room for the bonus games. On average these pay 4 prizes of 75, or 300
// bets per line, once in 40 spins; dividing by the lines makes that a share of the whole bet,
// which is taken off the 0.95.
Paytable tuned() {
  const ConfigSlotMachine& config = configMachine();
  int weights = 0;
  for (const ModelReelPosition& position : config.positions[config.wildReel]) weights += position.weight;
  // The chance that at least one position of the reel shows a super wild: one minus the chance
  // that all of them miss it.
  double shareWild = 1 - std::pow(1 - double(config.find(kSuperWild)->weight) / weights, config.maxNumPositions);
  // Free spins add boards that nobody pays for: 1 + 8 / 60, about 1.13 boards for each bet. Boards
  // with and without a wild reel are weighed separately below, since they pay differently.
  double cboard = 1 + double(kFreeSpins) / kOddsFreeSpins;
  double prizeMean = std::accumulate(std::begin(kPrizes), std::end(kPrizes), 0.) / std::size(kPrizes);
  double shareBonus = kPrizesMean * prizeMean / config.numPaylines / kOddsBonus;
  return tunedPaytable(config, kReturn - shareBonus, cboard * (1 - shareWild), cboard * shareWild);
}

}  // namespace machine_cpp

const Paytable& paytable() {
  static const Paytable paytable = machine_cpp::tuned();
  return paytable;
}

int64_t Outcome::coins() const {
  int64_t coins = coinsBonus;
  for (const DataSpinResult& result : results) coins += int64_t(result.winnings().getCoinsAndJackpot());
  return coins;
}

Outcome play(Random& random, int book, int32_t betPerLine, std::string_view luck) {
  using namespace machine_cpp;
  // Shells must stay last: drawing from the first three leaves them out for books other than 3 and
  // 7.
  constexpr std::string_view kKinds[] = {KbonusSHO::PROGRESSIVE, KbonusSHO::CHOOSE, KbonusSHO::MATCHING,
                                         KbonusSHO::SHELLS};
  if (luck.empty()) {
    // One draw out of 2400 decides both, so they can't coincide. 0 to 39 are free spins, which is
    // 1 in 60, and 40 to 99 a bonus game, which is 1 in 40.
    int drawn = random.nextIntRange(kOddsFreeSpins * kOddsBonus);
    luck = drawn < kOddsBonus ? "freespins" : drawn < kOddsBonus + kOddsFreeSpins ? "bonus" : "";
  }
  if (luck == "bonus") luck = kKinds[random.nextIntRange(book == 3 || book == 7 ? 4 : 3)];

  Outcome outcome;
  if (luck == "freespins") {
    addFeature(outcome.results.emplace_back(deal(random, betPerLine, Planted::Scatters)), KposType::Scatter,
               KpayoutType::kSpins, kFreeSpins);
    for (int i = 0; i < kFreeSpins; ++i) outcome.results.push_back(deal(random, betPerLine));
  } else if (auto kind = std::ranges::find(kKinds, luck); kind != std::end(kKinds)) {
    addFeature(outcome.results.emplace_back(deal(random, betPerLine, Planted::Bonus)), KposType::BonusGame,
               KpayoutType::kBonusGame, 1);
    // Taken from the table rather than from `luck`, so the stored view doesn't depend on the
    // caller's text.
    outcome.bonusKind = *kind;
    playBonus(outcome, random, betPerLine);
  } else {
    // An empty word takes the first board. "lose" wants neither a win nor a super wild, "win" a
    // win without one, and "superwild" a win with one. Boards are dealt until one fits.
    auto fAsAsked = [&](const DataSpinResult& result) {
      return luck.empty() ||
             (result.fWins() != (luck == "lose") && fSuperWild(result.boards[0]) == (luck == "superwild"));
    };
    do outcome.results = {deal(random, betPerLine)};
    while (!fAsAsked(outcome.results[0]));
  }
  return outcome;
}

}  // namespace standin::mystery
