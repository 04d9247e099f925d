#pragma once

#include "standin/items/Gifts.h"
#include "standin/items/ItemTable.h"

// A game needs nothing of this: `player.bet` fills the worn charms, books what they pay, and tells the client.
namespace standin {

// Food and gifts are charms too, of the types "fd" and "gi". They are used up; all others are cracked and revived.
bool fCharm(const ItemRow& row);
bool fUsedUp(const ItemRow& row);
// What a box of food holds; none for any other row.
const ItemRow* foodOf(const ItemRow& row);

constexpr int32_t kItemidRose = 12000733, kItemidJackpotCharm = 12000357;

// As one more bet would.
void fillWornCharms(Player& player);

// Fills a new child kDBItems with an owned charm's record.
void addCharm(MessageBody parent, Player& player, const OwnedItem& item);
// Gives stacks of so many charms, and returns the push that tells their receiver.
Message giveCharms(GiftKind kind, Player& giver, Player& receiver, const ItemRow& row,
                   const std::vector<int32_t>& stacks = {1});
// One piece for everybody, and for the buyer what then is left in the box. Residents take none: they never bet.
constexpr int32_t kPiecesInBox = 5;
void serveFood(Player& buyer, std::vector<Player*> guests, const ItemRow& food, int32_t cbox = 1);

}  // namespace standin
