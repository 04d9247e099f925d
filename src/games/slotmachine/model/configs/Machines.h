#pragma once

#include "core/data_structures/Kenum.h"
#include "games/slotmachine/model/ConfigSlotMachine.h"

// Defines a machine, in any source of this folder, and enters it in the table:
//
//   SLOT_MACHINE(SlotCandyLand) {
//     return {.key = "candy_land", .gameID = 666, .gameName = "Candy Land", …};
//   }
#define SLOT_MACHINE(name)               \
  ConfigSlotMachine name();              \
  const Machine name##Row{#name, &name}; \
  ConfigSlotMachine name()

namespace slotmachine::configs {

using enum KposType;
using enum KparticleLoc;
using enum KtallPieceBehavior;

// The reels of a machine, all from one strip. Wilds only appear from the second reel on, and the bonus symbol only on
// the middle three.
std::array<Strip, kReels> stripsOf(const Strip& strip, int ireelLastWild = 4);
// The strips of most machines: scatter, jackpot, wild, `ctheme` theme symbols of one height, and the cards.
std::array<Strip, kReels> commonStrips(int ctheme, int rowsTheme = 1);

// A row of the table of machines.
struct Machine : TableRow<Machine> {
  Machine(std::string_view name, ConfigSlotMachine (*make)()) : TableRow(name), make(make) {}
  ConfigSlotMachine (*const make)();
};

}  // namespace slotmachine::configs
