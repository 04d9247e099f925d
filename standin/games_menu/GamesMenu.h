#pragma once

#include "standin/Player.h"

namespace standin {

// The server has opened this game to them, whatever their level.
bool fUnlocked(Player& player, int32_t gameid);

}  // namespace standin
