#pragma once

#include "standin/live_betting/Entries.h"

// What players in the room are told by pushes.
namespace standin::live {

// The games that players see, those in progress first. None if a setting says so.
std::vector<Game> gamesListed(World& world);
void addGame(MessageBody& parent, const Game& game, Date date, std::string_view stLocale);

// Pushes everything to a player, and from then on whatever changes.
void beginBroadcast(Player& player);
// Pushes changes at once, after something that the player has done.
void pushChanges(Player& player);
void endBroadcast(Player& player);

}  // namespace standin::live
