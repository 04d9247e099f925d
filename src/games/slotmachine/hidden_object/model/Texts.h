#pragma once

#include <optional>

#include "games/slotmachine/hidden_object/model/SHOStatics.h"

// Readers for values that the server sends as texts.
namespace slotmachine::hidden {

// Reads a pay table, "ace:3:5|ace:4:20": symbol, number of reels, and bets per line. Malformed entries are skipped.
Paytable readPayoutPaylines(std::string_view st);

// Reads the bets per line of one level, from "10,15,20;40,60,80". Only positive ones count. Empty for an unknown level.
std::vector<int32_t> betsOfLevel(std::string_view validBets, int betLevel);

// An object of a scene. The server sends "7|candle,320,910,150,1|…": the scene's id, and its objects in the order in
// which they are uncovered.
struct SandboxObject {
  std::string name;  // names its picture and its text
  Point center;      // in the scene's picture
  double side = 0;
  bool fFound = false;
};
std::vector<SandboxObject> readSandboxObjects(std::string_view st);

struct KbonusSHO {
  static constexpr std::string_view PROGRESSIVE = "progressive_picking", SHELLS = "shell_picking",
                                    CHOOSE = "choose_path", MATCHING = "matching_pairs";
};

// The prizes of a bonus game, from a text such as "100,250,50". All are won, in this order. Of shells only the first is
// won, and they are mixed. None for an unknown kind.
struct BonusPrizes {
  static std::optional<BonusPrizes> read(std::string_view st, std::string_view kind);
  std::vector<int32_t> prizes;
  double total = 0;
};

}  // namespace slotmachine::hidden
