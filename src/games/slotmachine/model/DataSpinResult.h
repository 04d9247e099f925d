#pragma once

#include <optional>

#include "games/slotmachine/model/ConfigSlotMachine.h"

namespace slotmachine {

enum class KpayoutType { kCoins = 1, kProgressive, kBonusGame, kSpins, kRetention, kMorphBonus, kFindPellora };
constexpr int kCountKpayoutType = int(KpayoutType::kFindPellora);

// The winnings of a spin, by their kinds.
class DataPayout {
 public:
  explicit DataPayout(double coins = 0) { setValue(KpayoutType::kCoins, coins); }

  double getValue(KpayoutType kpayout) const { return m_values[int(kpayout) - 1]; }
  void setValue(KpayoutType kpayout, double value) { m_values[int(kpayout) - 1] = value; }
  double getTotal() const;
  // The part that is credited as coins.
  double getCoinsAndJackpot() const { return getValue(KpayoutType::kCoins) + getValue(KpayoutType::kProgressive); }
  DataPayout& operator+=(const DataPayout& other);

 private:
  double m_values[kCountKpayoutType] = {};
};

struct DataPayline {
  int id = 0;
  int patternLength = 0;  // the number of reels
  std::optional<KposType> slotPos;
  DataPayout winnings;
};

// A scatter win: it needs no line. Its cells are those of the first set of reels.
struct DataScatter {
  std::vector<Cell> positions;
  DataPayout winnings;
};

// A reel of the first set that is completely wild, and makes the same reel of another set wild too.
struct DataTransferringReel {
  int ireel = 0, isetTo = 0;
};

// The result of one spin of the reels.
struct DataSpinResult {
  // A result that only consists of tens.
  static DataSpinResult placeholder(const ConfigSlotMachine& config);

  std::vector<Board> boards;  // one for each set of reels
  std::vector<DataPayline> winningPaylines;
  std::vector<DataScatter> winningScatters;
  std::vector<DataTransferringReel> transferringReels;

  DataPayout winnings() const;
  bool fWins() const { return !winningPaylines.empty() || !winningScatters.empty(); }
  bool fFoundPellora() const { return winnings().getValue(KpayoutType::kFindPellora) > 0; }

  // Removes whatever this machine can't show, but no winnings. Returns what was wrong; empty if nothing was.
  std::string fitTo(const ConfigSlotMachine& config);
};

// What the client requests for a bonus game. The last two only come from the server.
enum class KbonusGameAction { Play = 1, PlayRetentionBonus, Complete, DoubleOrNothing };

}  // namespace slotmachine
