#pragma once

#include "standin/live_betting/Entries.h"

// What a player in the room is told unasked.
namespace standin::live {

// Those in progress first; none while a setting says so.
std::vector<Game> gamesListed(World& world);
void addGame(MessageBody& parent, const Game& game, Date date, std::string_view stLocale);

// Pushes all there is, and from then on what changes.
void beginBroadcast(Player& player);
// At once, after something that he has done.
void pushChanges(Player& player);
void endBroadcast(Player& player);

}  // namespace standin::live
