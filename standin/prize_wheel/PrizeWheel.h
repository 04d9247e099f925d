#pragma once

#include "standin/Player.h"

namespace standin {

// Their client learns of it with its next own record.
void giveScratchcard(Player& player, int32_t useridGiver);

}  // namespace standin
