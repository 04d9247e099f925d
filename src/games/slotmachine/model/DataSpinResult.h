#pragma once

#include <optional>

#include "games/slotmachine/model/ConfigSlotMachine.h"

namespace slotmachine {

enum class KpayoutType { kCoins = 1, kProgressive, kBonusGame, kSpins, kRetention, kMorphBonus, kFindPellora };
constexpr int kCountKpayoutType = int(KpayoutType::kFindPellora);

// What was won, in all its parts.
class DataPayout {
 public:
  explicit DataPayout(double coins = 0) { setValue(KpayoutType::kCoins, coins); }

  double getValue(KpayoutType kpayout) const { return m_values[int(kpayout) - 1]; }
  void setValue(KpayoutType kpayout, double value) { m_values[int(kpayout) - 1] = value; }
  double getTotal() const;
  // What is credited.
  double getCoinsAndJackpot() const { return getValue(KpayoutType::kCoins) + getValue(KpayoutType::kProgressive); }
  DataPayout& operator+=(const DataPayout& other);

 private:
  double m_values[kCountKpayoutType] = {};
};

struct DataPayline {
  int id = 0;
  int patternLength = 0;  // in reels
  std::optional<KposType> slotPos;
  DataPayout winnings;
};

// A win that needs no line. Its cells are those of the first set of reels.
struct DataScatter {
  std::vector<Cell> positions;
  DataPayout winnings;
};

// A reel of the first set that is all wild, and makes the same reel of another set wild too.
struct DataTransferringReel {
  int ireel = 0, isetTo = 0;
};

// One stop of the reels.
struct DataSpinResult {
  // Nothing but tens.
  static DataSpinResult placeholder(const ConfigSlotMachine& config);

  std::vector<Board> boards;  // one a set
  std::vector<DataPayline> winningPaylines;
  std::vector<DataScatter> winningScatters;
  std::vector<DataTransferringReel> transferringReels;

  DataPayout winnings() const;
  bool fWins() const { return !winningPaylines.empty() || !winningScatters.empty(); }
  bool fFoundPellora() const { return winnings().getValue(KpayoutType::kFindPellora) > 0; }

  // Leaves only what this machine can show, and all the winnings. Tells what was wrong; empty if nothing was.
  std::string fitTo(const ConfigSlotMachine& config);
};

// What the client asks of a bonus game; the last two only come from the server.
enum class KbonusGameAction { Play = 1, PlayRetentionBonus, Complete, DoubleOrNothing };

}  // namespace slotmachine
