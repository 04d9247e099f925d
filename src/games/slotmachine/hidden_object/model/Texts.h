#pragma once

#include <optional>

#include "games/slotmachine/hidden_object/model/SHOStatics.h"

// What the server writes into texts, and how it is read.
namespace slotmachine::hidden {

// "ace:3:5|ace:4:20": symbol, reels, bets per line. Entries that aren't of that form are skipped.
Paytable readPayoutPaylines(std::string_view st);

// "10,15,20;40,60,80": the bets per line of one level, as far as they are positive. None for a level that isn't there.
std::vector<int32_t> betsOfLevel(std::string_view validBets, int betLevel);

// "7|candle,320,910,150,1|…": the scene's id, and its objects in the order in which they are uncovered.
struct SandboxObject {
  std::string name;  // of its picture and its text
  Point center;      // in the scene's picture
  double side = 0;
  bool fFound = false;
};
std::vector<SandboxObject> readSandboxObjects(std::string_view st);

struct KbonusSHO {
  static constexpr std::string_view PROGRESSIVE = "progressive_picking", SHELLS = "shell_picking",
                                    CHOOSE = "choose_path", MATCHING = "matching_pairs";
};

// "100,250,50". All are won, in this order; but of shells only the first, and they are mixed. None for an unknown kind.
struct BonusPrizes {
  static std::optional<BonusPrizes> read(std::string_view st, std::string_view kind);
  std::vector<int32_t> prizes;
  double total = 0;
};

}  // namespace slotmachine::hidden
