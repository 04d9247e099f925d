#pragma once

#include "standin/Player.h"

namespace standin {

// True if the server has unlocked this game for the player, whatever their level is.
bool fUnlocked(Player& player, int32_t gameid);

}  // namespace standin
