#pragma once

#include "server/gameserver/messages/MsgTag.h"
#include "server/gameserver/messages/Tag.h"

namespace bingo::solo {

using namespace server;

// The solo game's message types, both on Town, and its own tags.
struct KmsgtagBingoSolo {
  static constexpr auto BuyCards = MsgTag::kTagMessageCustomGame17, CallBingo = MsgTag::kTagMessageCustomGame18;
  // Sent in place of a card's id, it claims everything that the round still owes.
  static constexpr int32_t kAllCards = -1;

  static constexpr auto TagCards = Tag::kTagCustomGame1, TagCard = Tag::kTagCustomGame2,
                        TagNumbers = Tag::kTagCustomGame3, TagNumber = Tag::kTagCustomGame4,
                        TagTargets = Tag::kTagCustomGame5, TagNextTarget = Tag::kTagCustomGame6,
                        TagOtherPlayers = Tag::kTagCustomGame7, TagStreakBonus = Tag::kTagCustomGame8,
                        TagStreakLength = Tag::kTagCustomGame9;
};

}  // namespace bingo::solo
