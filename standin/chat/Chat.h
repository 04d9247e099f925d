#pragma once

#include <string_view>

#include "standin/Player.h"

namespace standin {

// A simulated player's line, to their room.
void say(Player& player, std::string_view st);
// Says something that suits the room, and that nobody has just said.
void makeRemark(Player& player);
// What a resident might answer to a line; for an empty one, what they might say unasked.
std::string_view smallTalk(World& world, std::string_view st = {});

// A person has said something in their room; false for a game's announcement.
inline Hook<Player&, std::string_view, bool> onChat;

}  // namespace standin
