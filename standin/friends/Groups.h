#pragma once

#include <vector>

#include "standin/Player.h"

namespace standin {

// The player's group, the leader first; empty if they are alone. A group ends when its players go offline.
std::vector<Player*> groupOf(Player& player);
// Moves a player from their own group to the host's, and tells everybody concerned.
void joinGroup(Player& player, Player& host);
void leaveGroup(Player& player);
// True if the player is in the host's group, or is invited by somebody of it.
bool fWelcome(Player& player, Player& host);
// True if somebody hasn't answered the host's invitation yet.
bool fInvites(Player& host);

}  // namespace standin
