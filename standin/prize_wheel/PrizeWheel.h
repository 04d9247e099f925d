#pragma once

#include "standin/Player.h"

namespace standin {

// Gives a scratchcard. The receiver's client learns of it when it next gets the player's own record.
void giveScratchcard(Player& player, int32_t useridGiver);
bool fHasHadScratchcard(Player& player, int32_t useridGiver);
// Whether nobody has given the player any for a week.
bool fLacksScratchcards(Player& player);

// Describes a prize of coins in a new child, as the client reads it.
void writePrize(MessageBody parent, int32_t coins);

}  // namespace standin
