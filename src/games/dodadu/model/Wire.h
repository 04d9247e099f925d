#pragma once

#include "games/dodadu/model/Roll.h"
#include "server/gameserver/messages/MessageBody.h"
#include "server/gameserver/messages/MsgTag.h"
#include "server/gameserver/messages/Tag.h"

namespace dodadu {

using namespace server;

// The game's message types, all on Town. Other games use the same numbers for other messages.
struct MsgTagDodadu {
  static constexpr MsgTag StartNewGame = MsgTag::kTagMessageCustomGame1, GameAction = MsgTag::kTagMessageCustomGame2,
                          RoomUpdate = MsgTag::kTagMessageCustomGame3, BuyInsurance = MsgTag::kTagMessageCustomGame4,
                          GameState = MsgTag::kTagMessageCustomGame5;
};

struct TagDodadu {
  static constexpr Tag Round = Tag::kTagCustomGame1, SetScore = Tag::kTagCustomGame2, RoundScore = Tag::kTagCustomGame3,
                       Die = Tag::kTagCustomGame4, Insurance = Tag::kTagCustomGame5, JackpotWon = Tag::kTagCustomGame6,
                       JackpotPlaying = Tag::kTagCustomGame7, Score = Tag::kTagCustomGame8;
};

inline void writeDice(MessageBody& body, const Faces& faces) {
  for (int32_t face : faces) body.createChild(TagDodadu::Die).addInteger(Tag::kTagValue, face);
}

// Reads dice. Throws if there are more than six, or one shows an impossible number.
Faces readDice(const MessageBody& body);

}  // namespace dodadu
