#pragma once

#include "games/slotmachine/model/ConfigSlotMachine.h"

namespace slotmachine {

// The size of a set of reels. This and the next two are measured from the set's upper left corner.
Rect rcOfSet(const ConfigSlotMachine& config);
// The area of a reel's cells, which is centred in the set's height.
Rect rcOfReel(const ConfigSlotMachine& config, int ireel);
Rect rcOfCell(const ConfigSlotMachine& config, Cell cell);

// Where the parts of a machine are in the room, for its view and for the painters of its art. A machine's record has
// corners and boxes that overlap each other and leave the frame; in a `Layout`, nothing that is read or pressed
// overlaps.
struct Layout {
  static constexpr Rect rcFrame{0, 0, 2880, 2160};
  static constexpr double heightCaption = 42, widthCabinetFrame = 46, sizeRetentionIcon = 130;

  explicit Layout(const ConfigSlotMachine& config);

  Point locationOf(const DataParticle& particle) const;
  Rect rcOf(const DataUiElement& foreground) const;
  // The area of a reel's cells, in the room.
  Rect rcReel(int iset, int ireel) const;

  const ConfigSlotMachine& config;
  double scaleSet = 1;
  std::vector<Point> rglocationSet;
  Rect rcReels;    // around all cells
  Rect rcCabinet;  // around the reels and their frame
  Rect rcBackground, rcTitle, rcDeck;
  Rect rcSpin, rcAutoSpin, rcBetDown, rcBetUp, rcPayTable;
  // Fields for amounts. Each has its caption below it.
  Rect rcBank, rcBet, rcWinnings;
  // The counter of free spins, which covers one of the two large buttons, the plate on it, and the number.
  Rect rcFreeSpinOverlay, rcFreeSpinPlate, rcSpins;
  // The lamps of the retention meter, from the bottom up.
  std::vector<Rect> rgrcLamp;

 private:
  // The steps, in this order: each depends on those before it.
  void placeReels();
  void placeButtons();
  void placeNumbers();
  void placeFreeSpins();
  void placeLamps();
};

}  // namespace slotmachine
