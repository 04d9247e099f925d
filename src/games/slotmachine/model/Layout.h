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
  static constexpr double heightCaption = 50, widthCabinetFrame = 46;
  static constexpr double yTopBar = 62;

  explicit Layout(const ConfigSlotMachine& config);

  Point locationOf(const ParticleFamily& family, const DataParticle& particle) const;
  Rect rcOf(const DataUiElement& foreground) const;
  // The area of a reel's cells, in the room.
  Rect rcReel(int iset, int ireel) const;

  const ConfigSlotMachine& config;
  double scaleSet = 1;
  std::vector<Point> rglocationSet;
  Rect rcReels;    // around all cells
  Rect rcCabinet;  // the same with their frame
  Rect rcBackground, rcDeck;
  // Left and right of the jackpot.
  Rect rcTitle, rcSymbols;
  Rect rcSpin, rcAutoSpin, rcBetDown, rcBetUp, rcPayTable;
  // Fields for amounts. Each has its caption below it.
  Rect rcBank, rcBet, rcWinnings;
  // The counter of free spins takes the place of the switch for automatic spins: Stop can be pressed meanwhile.
  Rect rcFreeSpinPlate, rcSpins;
  Rect rcRetentionIcon;
  std::vector<Rect> rgrcLamp;  // from below

 private:
  Rect rcOfAllReels() const;
  Point locationOf(const DataParticle& particle) const;
  // In this order: each builds on those before.
  void placeReels();
  void placeButtons();
  void placeNumbers();
  void placeFreeSpins();
  void placeLamps();
};

}  // namespace slotmachine
