#pragma once

#include <span>

#include "games/slotmachine/model/ConfigSlotMachine.h"

namespace slotmachine::hidden {

struct SHOStatics {
  static constexpr double GLAZE_WIDTH = 2880, GLAZE_HEIGHT = 2160;
  // The machine has so much of the width; the scene, above the list of its objects, has the rest.
  static constexpr double kWidthMachine = 1435, kWidthScene = GLAZE_WIDTH - kWidthMachine, kHeightScene = 1700;
  // Levels of three bets each; and the lines, on each of which that is bet.
  static constexpr int BET_LEVEL_NUMBER = 5, BET_NUMBER = 50;
  // Books count from 1, and so do scenes: within a book, and as ids through all books.
  static constexpr int MAX_BOOKS = 8, kScenesPerBook = 5, kObjectsPerScene = 6;
  // Below the image root.
  static constexpr std::string_view CONFIG_PATH_PREFIX = "i/zv/world/slot_hidden/";
};

constexpr int sceneIdOf(int book, int scene) {
  return (book - 1) * SHOStatics::kScenesPerBook + scene;
}

// The whole name of one of the game's textures: tx("menu/panel_base").
std::string tx(std::string_view name);

// The super wild, which only the middle reel has, makes that whole reel wild.
constexpr KposType kSuperWild = KposType::Jackpot;

struct Symbol {
  std::string_view key;  // as the server names it
  KposType kpos;
  std::string_view texture, stkeyName = {};
};
std::span<const Symbol> symbols();
// The ten for one that the machine lacks.
const Symbol& symbolOf(KposType kpos);
std::string txnameOfSymbol(KposType kpos, bool fBlurred);

// The record by which the slot machines' reels, lines and pay table serve this game.
const ConfigSlotMachine& configMachine();

}  // namespace slotmachine::hidden
