#pragma once

#include <vector>

#include "standin/Player.h"

namespace standin {

// With the player, the leader first; empty when they are alone. Groups last no longer than their players are online.
std::vector<Player*> groupOf(Player& player);
// Out of their own group and into the host's. All concerned are told.
void joinGroup(Player& player, Player& host);
void leaveGroup(Player& player);
// Somebody has still to answer his invitation.
bool fInvites(Player& host);

}  // namespace standin
