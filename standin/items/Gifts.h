#pragma once

#include <span>

#include "server/server_objects/item_interface/SreqItems.h"
#include "standin/Player.h"

namespace standin {

struct ItemRow;

enum class GiftKind : int32_t { RoomGiftOpened = 5, Sent = 7, Charm = 9 };

// Adds a gift to the list on its receiver's profile, and returns its rank there.
int32_t recordGift(Player& giver, Player& receiver, int32_t itemid);
// Writes the receiver a message about the gift.
void tellOfGift(Player& giver, Player& receiver, const ItemRow& row);
// The push about items that somebody has been given.
Message giftReceived(GiftKind kind, Player& giver, std::span<const OwnedItem> items);

}  // namespace standin
