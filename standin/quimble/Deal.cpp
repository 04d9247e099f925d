#include "standin/quimble/Deal.h"

#include <algorithm>
#include <numeric>

#include "base/Error.h"

namespace standin::islands {
namespace deal_cpp {

// Draws some of the numbers from 0 to count - 1, in any order.
std::vector<int32_t> draw(int32_t cdrawn, int32_t count, Random& random) {
  std::vector<int32_t> all(count);
  std::iota(all.begin(), all.end(), 0);
  random.shuffle(all);
  all.resize(cdrawn);
  return all;
}

void append(std::string& list, char separator, const std::string& piece) {
  if (!list.empty()) list += separator;
  list += piece;
}

std::string pointOf(int32_t icell) {
  return base::text(icell % kSide + 1, "_", icell / kSide + 1);
}

}  // namespace deal_cpp

std::span<const Line> lines() {
  static constexpr auto kLines = [] {
    std::array<Line, 2 * kSide + 2> all{};
    for (int32_t i = 0; i < kSide; ++i) {
      for (int32_t k = 0; k < kSide; ++k) all[i][k] = all[kSide + k][i] = i * kSide + k;
      all[2 * kSide][i] = i * (kSide + 1);
      all[2 * kSide + 1][i] = (i + 1) * (kSide - 1);
    }
    return all;
  }();
  return kLines;
}

Card Card::deal(Random& random) {
  // With more of them, a player who picks these fruits as late as he can would get nearly his whole bet back.
  constexpr int32_t kEnergies[] = {1, 1, 1, 2};
  Card card;
  std::ranges::copy(deal_cpp::draw(kCells, kTiles, random), card.tiles.begin());
  std::vector<int32_t> cells = deal_cpp::draw(std::size(kEnergies), kCells, random);
  for (std::size_t i = 0; i < cells.size(); ++i) card.energy[cells[i]] = kEnergies[i];
  return card;
}

int32_t Card::cellOf(Tile tile) const {
  auto found = std::find(tiles.begin(), tiles.end(), tile);
  return found == tiles.end() ? -1 : int32_t(found - tiles.begin());
}

quimble::MessageVO Card::toMessage(const Island& island, int32_t index) const {
  using namespace deal_cpp;
  std::string stFruits, stLines, stEnergy[2];
  for (int32_t i = 0; i < kCells; ++i) {
    Tile tile = tiles[i % kSide * kSide + i / kSide];
    append(stFruits, ',', base::text(fruitOf(tile, island), "-", amountOf(tile)));
    if (energy[i]) append(stEnergy[energy[i] - 1], ',', pointOf(i));
  }
  int32_t id = 0;
  for (const Line& line : lines()) {
    std::string stCells;
    for (int32_t icell : line) append(stCells, ',', pointOf(icell));
    append(stLines, '*', base::text(++id, "-", stCells));
  }
  return {"Board",
          {"Fruits:" + stFruits, base::text("Columns:", kSide), "Paylines:" + stLines,
           "Energy:" + stEnergy[0] + "*" + stEnergy[1], "", base::text("Rows:", kSide), base::text("Card:", index)}};
}

std::vector<Tile> dealBand(Random& random) {
  return deal_cpp::draw(kTilesOfBand, kTiles, random);
}

std::vector<Tile> stackBand(const Card& card, const std::vector<int32_t>& cellsFirst) {
  std::vector<Tile> band;
  for (int32_t icell : cellsFirst) band.push_back(card.tiles[icell]);
  for (Tile tile = 0; tile < kTiles; ++tile) {
    if (card.cellOf(tile) < 0) band.push_back(tile);
  }
  // The cells on the falling diagonal are left out, since every line crosses it. So no further line can be completed.
  for (int32_t icell = kCells - 1; icell >= 0; --icell) {
    if (icell % (kSide + 1) && !std::ranges::count(cellsFirst, icell)) band.push_back(card.tiles[icell]);
  }
  band.resize(kTilesOfBand);
  return band;
}

Marks::Daubed Marks::daub(const Card& card, int32_t icell, Random& random) {
  Daubed result;
  mark(icell, result);
  bool fUfoHasCome = energy >= quimble::kEnergyForUfo;
  energy += card.energy[icell];
  if (fUfoHasCome || energy < quimble::kEnergyForUfo) return result;

  std::vector<int32_t> open;
  for (int32_t i = 0; i < kCells; ++i) {
    if (!daubed[i] && !std::count(cellsSpared.begin(), cellsSpared.end(), i)) open.push_back(i);
  }
  if (!open.empty()) mark(result.icellUfo = open[random.nextIntRange(int32_t(open.size()))], result);
  return result;
}

void Marks::mark(int32_t icell, Daubed& result) {
  daubed[icell] = true;
  ++cdaub;
  int32_t iline = 0;
  for (const Line& line : lines()) {
    bool fThrough = false, fFull = true;
    for (int32_t i : line) fThrough |= i == icell, fFull &= daubed[i];
    if (fThrough && fFull) result.linesFilled.push_back(iline), ++cline;
    ++iline;
  }
}

}  // namespace standin::islands
