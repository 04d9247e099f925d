#include "standin/slots/Dealer.h"

#include <algorithm>
#include <cmath>
#include <ranges>

#include "server/gameserver/messages/Tag.h"

namespace standin {
namespace slotsDealer_cpp {

using namespace slotmachine;
using server::MessageBody;
using server::Tag;
using enum KposType;

int weightOf(const ModelReelPosition& position, bool fByCells) {
  return position.posType == Pellora ? 0 : position.weight * (fByCells ? position.rows : 1);
}

int sumOf(const Strip& strip, bool fByCells) {
  int sum = 0;
  for (const ModelReelPosition& position : strip) sum += weightOf(position, fByCells);
  return sum;
}

const ModelReelPosition& draw(const Strip& strip, Random& random, bool fByCells) {
  int drawn = random.nextIntRange(sumOf(strip, fByCells));
  auto position = strip.begin();
  while ((drawn -= weightOf(*position, fByCells)) >= 0) ++position;
  return *position;
}

// The symbols in a reel's window. The tape is endless, so every row has the same chances.
Column window(const Strip& strip, int rows, Random& random) {
  const ModelReelPosition& first = draw(strip, random, true);
  Column column(1 + random.nextIntRange(first.rows), first.posType);
  while (std::ssize(column) < rows) {
    const ModelReelPosition& next = draw(strip, random, false);
    column.insert(column.end(), next.rows, next.posType);
  }
  column.resize(rows);
  return column;
}

double chanceOf(const Strip& strip, KposType kpos) {
  auto found = std::ranges::find(strip, kpos, &ModelReelPosition::posType);
  return found == strip.end() ? 0 : double(weightOf(*found, true)) / sumOf(strip, true);
}

// The probability that a line begins with exactly this many of a symbol.
double chanceOfMatch(const ConfigSlotMachine& config, Match match, int ireelWild) {
  double chance = 1, pure = 1;
  bool fWildCounts = fTheme(match.kpos) || fCard(match.kpos);
  for (int ireel = 0; ireel < kReels; ++ireel) {
    const Strip& strip = config.positions[ireel];
    double own = ireel == ireelWild ? 0 : chanceOf(strip, match.kpos);
    double goesOn = own + (!fWildCounts ? 0 : ireel == ireelWild ? 1 : chanceOf(strip, Wild));
    if (ireel <= match.creel) chance *= ireel < match.creel ? goesOn : 1 - goesOn;
    pure *= own;
  }
  // The progressive jackpot is never dealt by chance: the last reel is dealt again.
  if (match.kpos == config.kposProgressive() && match.creel >= kReels - 1)
    chance += match.creel == kReels ? -pure : pure;
  return chance;
}

// The mean number of pieces of a symbol on a reel. A visible part of a tall piece counts.
double piecesOf(const ConfigSlotMachine& config, int ireel, KposType kpos) {
  const Strip& strip = config.positions[ireel];
  auto found = std::ranges::find(strip, kpos, &ModelReelPosition::posType);
  if (found == strip.end()) return 0;
  return chanceOf(strip, kpos) * (config.numVisiblePositions[ireel] + found->rows - 1) / found->rows;
}

// The approximate probability that any line of a set of reels has this match. Lines with the same symbols win together.
double chanceOfAny(const ConfigSlotMachine& config, Match match, int ireelWild) {
  double shown = 1;  // the probability that each of the reels shows a fitting symbol
  for (int ireel = 0; ireel < match.creel; ++ireel) {
    if (ireel == ireelWild) continue;
    double cwild = match.kpos == Jackpot ? 0 : piecesOf(config, ireel, Wild);
    shown *= 1 - std::exp(-piecesOf(config, ireel, match.kpos) - cwild);
  }
  double cline = double(config.paylines.size()) * chanceOfMatch(config, match, ireelWild);
  return shown * (1 - std::exp(-cline / shown));
}

// The relative value of a symbol. If two are equally rare, the first of a machine's own symbols and the highest card
// are worth more.
double valueOf(KposType kpos) {
  if (fCard(kpos)) return 1 + 0.05 * (int(kpos) - int(Ten));
  return fTheme(kpos) ? 1 + 0.4 / (1 + int(kpos) - int(A)) : 2;
}

// A win of a line, and how often it occurs.
struct Prize {
  Match match;
  double cline, cspin;  // per paid spin: the number of lines that have it, and the probability of any
  double chance = 0;    // the probability of this or a rarer prize

  double rank() const { return valueOf(match.kpos) / cspin; }
  // Its pay in bets has two parts. The first makes the big wins, which are alike on all machines: 100 bets for what
  // comes once in 10,000 spins. The second is scaled, so that the machine returns its share.
  double payBig() const { return 180 * std::pow(1 + 10'000 * chance, -0.8); }
  double paySmall() const { return std::pow(chance, -0.55); }
};

// The wins of a machine's lines, the most frequent first. Those that would come too often pay nothing, so that a win is
// something special.
std::vector<Prize> prizesOf(const ConfigSlotMachine& config, double cboard, double cboardWild) {
  // The wanted number of wins for each paid spin, including its free spins. Simultaneous wins are counted separately.
  constexpr double kWins = 0.55;
  std::vector<Prize> prizes;
  for (int i = 0; i < kCountKposType * 3; ++i) {
    Match match{KposType(i / 3), Paytable::kReelsLeast + i % 3};
    auto mean = [&](double (*chance)(const ConfigSlotMachine&, Match, int)) {
      return cboard * chance(config, match, -1) + cboardWild * chance(config, match, config.wildReel);
    };
    bool fPays = fTheme(match.kpos) || fCard(match.kpos) || (match.kpos == Jackpot && match.creel < kReels);
    if (fPays && chanceOf(config.positions[0], match.kpos)) {
      prizes.push_back({match, config.numPaylines * mean(&chanceOfMatch), config.numReelSets * mean(&chanceOfAny)});
    }
  }
  std::ranges::sort(prizes, std::greater(), &Prize::rank);
  double cwin = 0, chance = 0;
  std::erase_if(prizes, [&](const Prize& prize) { return (cwin += prize.cspin) > kWins; });
  std::ranges::stable_sort(prizes, std::less(), &Prize::cline);
  for (Prize& prize : prizes) prize.chance = chance += prize.cspin;
  std::ranges::reverse(prizes);
  return prizes;
}

int32_t roundPay(double pay) {
  if (pay < 20) return std::max(int32_t(std::lround(pay)), 1);
  double unit = std::pow(10, std::floor(std::log10(pay)));
  constexpr double kRound[] = {1, 1.2, 1.5, 2, 2.5, 3, 4, 5, 6, 7.5, 8, 10};
  return int32_t(std::lround(
      unit * *std::ranges::min_element(kRound, {}, [&](double round) { return std::abs(round - pay / unit); })));
}

// Sets what the lines pay, so that they return about this share. Returns what they really do.
double fillPaytable(Paytable& paytable, const std::vector<Prize>& prizes, double share, int32_t cline) {
  double big = 0, small = 0, scale = 0, returned = 0;
  for (const Prize& prize : prizes) {
    big += prize.cline * prize.payBig();
    small += prize.cline * prize.paySmall();
  }
  int32_t pay = 0;
  for (const Prize& prize : prizes) {
    // Rounding errors are balanced by rarer prizes, but not by the rarest.
    if (prize.chance > 0.001) scale = (share - returned - big) / small;
    pay = std::max(pay, roundPay((prize.payBig() + scale * prize.paySmall()) * cline));
    paytable.at(prize.match.kpos, prize.match.creel) = pay;
    big -= prize.cline * prize.payBig();
    small -= prize.cline * prize.paySmall();
    returned += prize.cline * pay / cline;
  }
  return returned;
}

bool fProgressive(const ConfigSlotMachine& config, const Board& board, const Payline& payline) {
  KposType kpos = config.kposProgressive();
  for (int ireel = 0; ireel < kReels; ++ireel) {
    if (board[ireel][payline[ireel]] != kpos) return false;
  }
  return true;
}

void writePayout(MessageBody body, const DataPayout& payout) {
  for (int type = 1; type <= kCountKpayoutType; ++type) {
    if (!payout.getValue(KpayoutType(type))) continue;
    MessageBody part = body.createChild(Tag::kDBWin);
    part.addInteger(Tag::kDBType, type);
    part.addLong(Tag::kDBLongCoins, Long::fromNumber(payout.getValue(KpayoutType(type))));
  }
}

}  // namespace slotsDealer_cpp

Board dealBoard(const ConfigSlotMachine& config, Random& random, Planted planted) {
  using namespace slotsDealer_cpp;
  const Payline& lucky = config.paylines[random.nextIntRange(int32_t(config.paylines.size()))];
  Board board;
  int cscatter = 0, cbonus = 0;
  for (int ireel = 0; ireel < kReels; ++ireel) {
    const Strip& strip = config.positions[ireel];
    int rows = config.numVisiblePositions[ireel];
    Column& column = board.emplace_back(rows, Pellora);
    if (planted == Planted::Pellora && ireel == config.pelloraReel) continue;
    bool fScatter = planted == Planted::Scatters && random.nextIntRange(kReels - ireel) < 3 - cscatter;
    auto fGood = [&] {
      auto scatters = std::ranges::count(column, Scatter), bonuses = std::ranges::count(column, BonusGame);
      if (planted == Planted::Scatters ? scatters != fScatter : scatters > (cscatter < 2)) return false;
      if (planted == Planted::Bonus ? bonuses != (chanceOf(strip, BonusGame) > 0) : bonuses > (cbonus < 2))
        return false;
      if (planted == Planted::Progressive) return column[lucky[ireel]] == config.kposProgressive();
      return ireel < kReels - 1 || std::ranges::none_of(config.paylines, [&](const Payline& payline) {
               return fProgressive(config, board, payline);
             });
    };
    do {
      column = window(strip, rows, random);
    } while (!fGood());
    cscatter += int(std::ranges::count(column, Scatter));
    cbonus += int(std::ranges::count(column, BonusGame));
  }
  return board;
}

void scoreLines(DataSpinResult& result, const ConfigSlotMachine& config, const Paytable& paytable, int64_t betPerLine) {
  using namespace slotsDealer_cpp;
  int id = 0;
  for (int iset = 0; iset < config.numReelSets; ++iset) {
    Board board = result.boards[iset];
    for (DataTransferringReel transfer : result.transferringReels) {
      if (transfer.isetTo == iset) std::ranges::fill(board[transfer.ireel], Wild);
    }
    for (const Payline& payline : config.paylines) {
      Match match = matchOf(board, payline);
      if (int32_t pay = paytable.of(match)) {
        result.winningPaylines.push_back({id, match.creel, match.kpos, DataPayout(double(pay * betPerLine))});
      }
      ++id;
    }
  }
}

ConfigSlotMachine withStripsAsDealt(ConfigSlotMachine config) {
  using namespace slotsDealer_cpp;
  constexpr int kFinely = 1000;  // since weights are whole numbers
  for (Strip& strip : config.positions) {
    for (ModelReelPosition& position : strip) position.weight *= kFinely;
  }
  for (KposType kpos : {Scatter, BonusGame}) {
    double none = 1, one = 0;  // the probabilities that the reels before have shown so many
    for (int ireel = 0; ireel < kReels; ++ireel) {
      Strip& strip = config.positions[ireel];
      auto symbol = std::ranges::find(strip, kpos, &ModelReelPosition::posType);
      if (symbol == strip.end() || !symbol->weight) continue;
      double rows = config.numVisiblePositions[ireel], share = chanceOf(strip, kpos);
      double odds = share / (1 - share + (rows - 1) * share);  // against all other symbols, if one may come
      symbol->weight = int(std::lround(symbol->weight * (none + one) * odds * (1 - share) / share));
      double shown = rows * odds / (1 + odds);
      one = one * (1 - shown) + none * shown;
      none *= 1 - shown;
    }
  }
  return config;
}

// Pays are round numbers, and no line pays less than a more frequent one. Of several such tables, the one that comes
// closest to the share is taken.
Paytable tunedPaytable(const ConfigSlotMachine& configPlain, double share, double cboard, double cboardWild) {
  using namespace slotsDealer_cpp;
  const ConfigSlotMachine config = withStripsAsDealt(configPlain);
  Paytable best;
  if (chanceOf(config.positions[0], Jackpot)) {
    best.at(Jackpot, kReels) = kBetsProgressive * config.numPaylines;
    share -= double(kBetsProgressive) / kOddsProgressive;
  }
  const std::vector<Prize> prizes = prizesOf(config, cboard, cboardWild);
  constexpr int kTries = 10;
  double missedLeast = 1;
  for (int i = -kTries; i <= kTries; ++i) {
    Paytable paytable = best;
    double missed = std::abs(share - fillPaytable(paytable, prizes, share + 0.002 * i, config.numPaylines));
    if (missed < missedLeast) missedLeast = missed, best = paytable;
  }
  return best;
}

void writeSpin(server::MessageBody& answer, const DataSpinResult& result) {
  using namespace slotsDealer_cpp;
  MessageBody spin = answer.createChild(Tag::kTagSpin);
  std::string codes;
  for (const Board& board : result.boards) {
    for (const Column& column : board) {
      for (KposType kpos : column) codes += char(kpos);
    }
  }
  spin.addByteArray(Tag::kTagBoard, codes);
  for (const DataPayline& payline : result.winningPaylines) {
    MessageBody line = spin.createChild(Tag::kDBLine);
    line.addInteger(Tag::kDBID, payline.id);
    line.addInteger(Tag::kDBCount, payline.patternLength);
    if (payline.slotPos) line.addInteger(Tag::kDBKind, int32_t(*payline.slotPos));
    writePayout(line, payline.winnings);
  }
  for (const DataScatter& scatter : result.winningScatters) {
    std::string cells;
    for (Cell cell : scatter.positions) cells += {char(cell.ireel), char(cell.irow)};
    MessageBody special = spin.createChild(Tag::kDBSpecial);
    special.addByteArray(Tag::kTagPosition, cells);
    writePayout(special, scatter.winnings);
  }
  for (DataTransferringReel transfer : result.transferringReels) {
    MessageBody from = spin.createChild(Tag::kDBFrom);
    from.addInteger(Tag::kDBKind, transfer.ireel);
    from.addInteger(Tag::kDBTo, transfer.isetTo);
  }
}

void writePaytable(server::MessageBody& answer, const Paytable& paytable) {
  using namespace slotsDealer_cpp;
  for (int kind = 0; kind < kCountKposType; ++kind) {
    for (int creel = Paytable::kReelsLeast; creel <= kReels; ++creel) {
      int32_t pay = paytable.of({KposType(kind), creel});
      if (!pay) continue;
      MessageBody row = answer.createChild(Tag::kDBLine);
      row.addInteger(Tag::kDBKind, kind);
      row.addInteger(Tag::kDBCount, creel);
      row.addInteger(Tag::kDBValue, pay);
    }
  }
}

}  // namespace standin
