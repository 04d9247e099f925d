#pragma once

#include "games/slotmachine/model/DataSpinResult.h"
#include "server/gameserver/messages/MessageBody.h"
#include "standin/Random.h"

// Deals reels and lines for any `ConfigSlotMachine`, whatever game uses them.
namespace standin {

using slotmachine::Board;
using slotmachine::ConfigSlotMachine;
using slotmachine::DataPayout;
using slotmachine::DataSpinResult;
using slotmachine::KpayoutType;
using slotmachine::KposType;
using slotmachine::Paytable;

// Something that a board must show. It never appears by chance.
enum class Planted {
  Nothing,
  Scatters,     // three scatters
  Bonus,        // bonus symbols on the middle reels
  Pellora,      // Pellora on a whole reel
  Progressive,  // a line of jackpot symbols
};

// Deals a board according to the weights on the strips. Tall symbols always appear in whole runs.
Board dealBoard(const ConfigSlotMachine& config, Random& random, Planted planted = Planted::Nothing);

// Adds the winning lines of a result's boards. Its reels must have been transferred before.
void scoreLines(DataSpinResult& result, const ConfigSlotMachine& config, const Paytable& paytable, int64_t betPerLine);

// The line that wins the progressive jackpot comes once in so many paid spins, and pays so many bets. At the highest
// bet the jackpot comes on top, which begins with as many and grows up to `kBetsProgressiveMost`.
constexpr int kOddsProgressive = 200'000, kBetsProgressive = 1000, kBetsProgressiveMost = 2000;

// The machine with the symbols as often as they are dealt. Scatters and bonus symbols are scarcer than on the strips,
// since at most two of each come by chance, on two reels.
ConfigSlotMachine withStripsAsDealt(ConfigSlotMachine config);

// Makes a pay table in which rare lines pay more, and that returns `share` of the bets. `cboard` and `cboardWild` are
// how many boards are scored for each paid spin: as they are dealt, and with the machine's wild reel.
Paytable tunedPaytable(const ConfigSlotMachine& config, double share, double cboard = 1, double cboardWild = 0);

// These two functions add children to an answer.
void writeSpin(server::MessageBody& answer, const DataSpinResult& result);
void writePaytable(server::MessageBody& answer, const Paytable& paytable);

}  // namespace standin
