/*
 * Builds the five reels of a machine from one strip, and the list of machines from the rows of
 * their table. The list is filled while it is empty, so the first call has to come after the rows
 * of every source are entered; later rows would be left out.
 */
#include "games/slotmachine/model/configs/Machines.h"

namespace slotmachine {
namespace configs {

std::array<Strip, kReels> stripsOf(const Strip& strip, int ireelLastWild) {
  std::array<Strip, kReels> strips;
  for (int ireel = 0; ireel < kReels; ++ireel) {
    for (const ModelReelPosition& position : strip) {
      if (position.posType == Wild && (ireel == 0 || ireel > ireelLastWild)) continue;
      if (position.posType == BonusGame && (ireel == 0 || ireel == kReels - 1)) continue;
      strips[ireel].push_back(position);
    }
  }
  return strips;
}

std::array<Strip, kReels> commonStrips(int ctheme, int rowsTheme) {
  Strip strip{{Scatter}, {Jackpot}, {Wild, 1, 3}};
  // With `ctheme` 4 this takes A and the three kinds after it, so the theme kinds have to be
  // neighbours in the enum.
  for (int i = 0; i < ctheme; ++i) strip.push_back({KposType(int(A) + i), rowsTheme, 2});
  for (KposType kpos : {Ten, Jack, Queen, King, Ace}) strip.push_back({kpos, 1, 3});
  return stripsOf(strip);
}

}  // namespace configs

const std::vector<ConfigSlotMachine>& ConfigSlotMachine::all() {
  static auto& rgconfig = *new std::vector<ConfigSlotMachine>;
  if (rgconfig.empty()) {
    for (const configs::Machine& machine : configs::Machine::rows()) rgconfig.push_back(machine.make().finish());
  }
  return rgconfig;
}

}  // namespace slotmachine
