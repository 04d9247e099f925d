#pragma once

#include <span>

#include "games/slotmachine/model/ConfigSlotMachine.h"

namespace slotmachine::hidden {

struct SHOStatics {
  static constexpr double GLAZE_WIDTH = 2880, GLAZE_HEIGHT = 2160;
  // The screen is divided between the machine, with this width, and the scene above the list of its objects.
  static constexpr double kWidthMachine = 1435, kWidthScene = GLAZE_WIDTH - kWidthMachine, kHeightScene = 1700;
  // There are five levels, with three bets each, and 50 lines. A bet is paid for each line.
  static constexpr int BET_LEVEL_NUMBER = 5, BET_NUMBER = 50;
  // Books are counted from 1. So are scenes: by `bookScene` within their book, and by `sceneId` through all books.
  static constexpr int MAX_BOOKS = 8, kScenesPerBook = 5, kObjectsPerScene = 6;
  // The game's folder of files, below the root of all images.
  static constexpr std::string_view CONFIG_PATH_PREFIX = "i/zv/world/slot_hidden/";
};

constexpr int sceneIdOf(int book, int scene) {
  return (book - 1) * SHOStatics::kScenesPerBook + scene;
}

// The full name of one of the game's textures: tx("menu/panel_base").
std::string tx(std::string_view name);

// The super wild, a symbol of the middle reel only. It makes that whole reel wild.
constexpr KposType kSuperWild = KposType::Jackpot;

struct Symbol {
  std::string_view key;  // as the server names it
  KposType kpos;
  std::string_view texture, stkeyName = {};
};
std::span<const Symbol> symbols();
// The picture and name of a symbol. For one that this machine lacks, it is that of the ten.
const Symbol& symbolOf(KposType kpos);
std::string txnameOfSymbol(KposType kpos, bool fBlurred);

// The machine's record, with which the reels, lines and pay table of the slot machines serve this game.
const ConfigSlotMachine& configMachine();

}  // namespace slotmachine::hidden
