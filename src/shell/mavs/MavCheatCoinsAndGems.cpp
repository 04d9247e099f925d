#include "shell/mavs/MavCheatCoinsAndGems.h"

#include <algorithm>

#include "server/chat/Chatman.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace shell {

namespace mavCheatCoinsAndGems_cpp {

void changeCoins(double dcoin) {
  dcoin = std::max(dcoin, -Pcache::playerMe()->coinBalance());
  Chatman::instance()->sendRoomChat(text("coins ", int64_t(dcoin)));
  Pcache::playerMe()->adjustCoinBalance("Coin cheat", dcoin);
}

void changeGems(int32_t dgem) {
  dgem = std::max(dgem, -Pcache::playerMe()->gemBalance());
  Chatman::instance()->sendRoomChat(text("gems ", dgem));
  Pcache::playerMe()->adjustGemBalance(dgem);
}

}  // namespace mavCheatCoinsAndGems_cpp

#define CHEATS(currency, name, amount)                            \
  void MavCheatCoinsAndGems::command_add##currency##name() {      \
    mavCheatCoinsAndGems_cpp::change##currency(amount);           \
  }                                                               \
  void MavCheatCoinsAndGems::command_subtract##currency##name() { \
    mavCheatCoinsAndGems_cpp::change##currency(-amount);          \
  }

CHEATS(Coins, 1K, 1e3)
CHEATS(Coins, 100K, 1e5)
CHEATS(Coins, 1M, 1e6)
CHEATS(Coins, 1B, 1e9)
CHEATS(Coins, 1T, 1e12)
CHEATS(Gems, 1, 1)
CHEATS(Gems, 10, 10)
CHEATS(Gems, 100, 100)
CHEATS(Gems, 1000, 1000)

#undef CHEATS

void MavCheatCoinsAndGems::command_forceCoinsOutOfSync() {
  Pcache::playerMe()->adjustCoinBalance("Coin Cheat - force out-of-sync", 123456);
}

void MavCheatCoinsAndGems::command_forceCoinsInSync() {
  PlayerMe* playerMe = Pcache::playerMe();
  playerMe->adjustCoinBalance("Coin Cheat - force in-sync", playerMe->coinBalanceServer() - playerMe->coinBalance());
}

}  // namespace shell
