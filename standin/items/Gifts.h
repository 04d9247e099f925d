#pragma once

#include <span>

#include "standin/Player.h"

namespace standin {

struct ItemRow;

// Stands for a gift in the list of its receiver's profile.
constexpr int32_t kItemidGiftRecord = 2026496;

enum class GiftKind : int32_t { RoomGiftOpened = 5, Sent = 7, Charm = 9 };

// Enters a gift into that list, and gives its rank there.
int32_t recordGift(Player& giver, Player& receiver, int32_t itemid);
// Writes to the receiver of it.
void tellOfGift(Player& giver, Player& receiver, const ItemRow& row);
// The push that tells of items that somebody has been given.
Message giftReceived(GiftKind kind, Player& giver, std::span<const OwnedItem> items);

}  // namespace standin
