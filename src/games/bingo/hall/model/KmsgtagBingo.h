#pragma once

#include "server/gameserver/messages/MsgTag.h"
#include "server/gameserver/messages/Tag.h"

namespace bingo::hall {

using namespace server;

// The hall's message types, all on Town, and its own fields. README.md describes the bodies.
struct KmsgtagBingo {
  static constexpr auto GameState = MsgTag::kTagMessageCustomGame1, NumberIsCalled = MsgTag::kTagMessageCustomGame2,
                        BingoCalled = MsgTag::kTagMessageCustomGame3, CardsInPlay = MsgTag::kTagMessageCustomGame4,
                        PlayersWithCards = MsgTag::kTagMessageCustomGame5, MovedTable = MsgTag::kTagMessageCustomGame6;
  static constexpr auto BuyCards = MsgTag::kTagMessageCustomGame7, DaubCard = MsgTag::kTagMessageCustomGame8,
                        CallBingo = MsgTag::kTagMessageCustomGame9, JoinExistingGame = MsgTag::kTagMessageCustomGame10,
                        ChangeTable = MsgTag::kTagMessageCustomGame11, BuyTableGift = MsgTag::kTagMessageCustomGame12;
  static constexpr auto CollectPowerupBonus = MsgTag::kTagMessageCustomGame13,
                        UsePowerup = MsgTag::kTagMessageCustomGame14,
                        PowerupInventory = MsgTag::kTagMessageCustomGame15,
                        BuyPowerups = MsgTag::kTagMessageCustomGame16;

  static constexpr auto TagCardsInPlay = Tag::kTagCustomGame1, TagPattern = Tag::kTagCustomGame2,
                        TagNextPattern = Tag::kTagCustomGame3, TagTable = Tag::kTagCustomGame4,
                        TagPowerupFromCard = Tag::kTagCustomGame5;
};

}  // namespace bingo::hall
