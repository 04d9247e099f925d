#pragma once

#include "shell/ground/MavPopup.h"

namespace shell {

// For developers: changes the balances. Each command sends a line to the room's chat, which the server obeys, and
// changes the client's balance at once.
class MavCheatCoinsAndGems : public MavPopup {
 public:
  MavCheatCoinsAndGems(Autocleaner* owner, const Callback<void()>& functionClose) : MavPopup(owner, functionClose) {}

  COMMAND(command_addCoins1K)
  COMMAND(command_addCoins100K)
  COMMAND(command_addCoins1M)
  COMMAND(command_addCoins1B)
  COMMAND(command_addCoins1T)
  COMMAND(command_subtractCoins1K)
  COMMAND(command_subtractCoins100K)
  COMMAND(command_subtractCoins1M)
  COMMAND(command_subtractCoins1B)
  COMMAND(command_subtractCoins1T)
  COMMAND(command_addGems1)
  COMMAND(command_addGems10)
  COMMAND(command_addGems100)
  COMMAND(command_addGems1000)
  COMMAND(command_subtractGems1)
  COMMAND(command_subtractGems10)
  COMMAND(command_subtractGems100)
  COMMAND(command_subtractGems1000)
  // Make the client's balance differ from the server's, or agree with it again.
  COMMAND(command_forceCoinsOutOfSync)
  COMMAND(command_forceCoinsInSync)
};

}  // namespace shell
