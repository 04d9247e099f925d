#pragma once

#include "games/slotmachine/model/DataSpinResult.h"
#include "server/gameserver/messages/MessageBody.h"
#include "standin/Random.h"

// Reels and lines for any record, whatever game is played with them.
namespace standin {

using slotmachine::Board;
using slotmachine::ConfigSlotMachine;
using slotmachine::DataPayout;
using slotmachine::DataSpinResult;
using slotmachine::KpayoutType;
using slotmachine::KposType;
using slotmachine::Paytable;

// What a board is to bring. None of it ever comes by itself.
enum class Planted {
  Nothing,
  Scatters,     // three
  Bonus,        // on the middle reels
  Pellora,      // her whole reel
  Progressive,  // on a line
};

// By the weights of the strips, with tall symbols in whole runs.
Board dealBoard(const ConfigSlotMachine& config, Random& random, Planted planted = Planted::Nothing);

// Adds the lines that win on its boards, once its reels have transferred.
void scoreLines(DataSpinResult& result, const ConfigSlotMachine& config, const Paytable& paytable, int64_t betPerLine);

// The best line comes with one paid spin in so many, and pays so many bets.
constexpr int kOddsProgressive = 200'000, kBetsProgressive = 1000;

// Lines pay by their rarity, and return that share of the bets. For each paid spin, so many boards are scored as they
// are dealt, and so many with the record's wild reel.
Paytable tunedPaytable(const ConfigSlotMachine& config, double share, double cboard = 1, double cboardWild = 0);

// Each adds children to an answer.
void writeSpin(server::MessageBody& answer, const DataSpinResult& result);
void writePaytable(server::MessageBody& answer, const Paytable& paytable);

}  // namespace standin
