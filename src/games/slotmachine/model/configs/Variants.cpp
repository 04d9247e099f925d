// Machines that are variants of others with different art, and machines for trying out grids.
#include "games/slotmachine/model/configs/Machines.h"

namespace slotmachine::configs {

ConfigSlotMachine SlotGoneFishing(), SlotNsfwConstruction();

// clang-format off
SLOT_MACHINE(SlotNsfwCop) {
  ConfigSlotMachine config = SlotNsfwConstruction();
  config.key = "nsfw_cop";
  config.gameID = 489;
  config.payoutBackgroundColor = 0x202A2D;
  return config;
}

SLOT_MACHINE(SlotNsfwCowboy) {
  ConfigSlotMachine config = SlotNsfwConstruction();
  config.key = "nsfw_cowboy";
  config.gameID = 490;
  config.payoutBackgroundColor = 0x2C1924;
  return config;
}

SLOT_MACHINE(SlotNsfwDoctor) {
  ConfigSlotMachine config = SlotNsfwConstruction();
  config.key = "nsfw_doctor";
  config.gameID = 491;
  config.payoutBackgroundColor = 0x202F2A;
  return config;
}

SLOT_MACHINE(SlotNsfwSailor) {
  ConfigSlotMachine config = SlotNsfwConstruction();
  config.key = "nsfw_sailor";
  config.gameID = 492;
  config.payoutBackgroundColor = 0x1D2A32;
  return config;
}

SLOT_MACHINE(SlotTestDiamond) {
  ConfigSlotMachine config = SlotGoneFishing();
  config.key = "diamond_slot";
  config.gameID = 650;
  config.gameName = "Diamond Slot";
  config.folder = "gone_fishing";
  config.jackpotToast = "gonefishing";
  config.numVisiblePositions = {3, 4, 5, 4, 3};
  config.numPaylines = 72;
  config.reelHeight = 2080;
  config.locationReels = {99, 80};
  config.hasGameBackground = false;
  config.foregroundElements = {};
  return config;
}

SLOT_MACHINE(SlotTestQuad) {
  ConfigSlotMachine config = SlotGoneFishing();
  config.key = "quad_slot";
  config.gameID = 560;
  config.gameName = "Quad Slot";
  config.folder = "gone_fishing";
  config.jackpotToast = "gonefishing";
  config.numPaylines = 200;
  config.numReelSets = 4;
  config.numReelSetsPerRow = 2;
  config.reelSetSpacing = 10;
  return config;
}

SLOT_MACHINE(SlotTestSlot) {
  ConfigSlotMachine config = SlotGoneFishing();
  config.key = "test_slot";
  config.gameID = 508;
  config.gameName = "Diamond Slot";
  config.folder = "gone_fishing";
  config.jackpotToast = "gonefishing";
  config.numVisiblePositions = {4, 3, 4, 3, 4};
  config.reelHeight = 1664;
  config.positions[1][2].weight = config.positions[3][2].weight = 5;  // sets the weight of the Wild
  config.positions[2][2].weight = 0;
  config.positions[4] = config.positions[0];
  config.locationReels = {99, 100};
  config.hasGameBackground = false;
  config.foregroundElements = {};
  return config;
}

SLOT_MACHINE(SlotZodoviRiRazozi) {
  ConfigSlotMachine config = SlotNsfwConstruction();
  config.key = "zodovi_ri_razozi";
  config.gameID = 390;
  config.gameName = "Zodovi Ri Razozi";
  config.positions = commonStrips(5);
  config.wildReel = 1;
  config.smallStreak = 4;
  config.bigStreak = 9;
  config.payoutBackgroundColor = 0x2D2127;
  config.freeSpinParticles = {{1495, 1908}, {1470, 2160}, {1473, 2160}, {1504, 1975}, {1466, 1929}, {1509, 1962},
      {1480, 851}};
  config.spinCounterParticles = {FreeSpinCounter, FreeSpinCounter};
  config.jackpotToast = {};
  return config;
}
// clang-format on

}  // namespace slotmachine::configs
