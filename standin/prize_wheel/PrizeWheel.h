#pragma once

#include "standin/Player.h"

namespace standin {

// Their client learns of it with its next own record.
void giveScratchcard(Player& player, int32_t useridGiver);
bool fHasHadScratchcard(Player& player, int32_t useridGiver);

// Adds a child, as the client reads a prize of coins.
void writePrize(MessageBody parent, int32_t coins);

}  // namespace standin
