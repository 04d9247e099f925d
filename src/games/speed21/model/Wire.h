#pragma once

#include "games/speed21/model/Speed21GameLogic.h"
#include "server/gameserver/messages/MessageBody.h"
#include "server/gameserver/messages/MsgTag.h"
#include "server/gameserver/messages/Tag.h"

namespace speed21 {

using namespace server;

// The game's message types, all on Town. Other games use the same types for other messages.
struct MsgTagSpeed21 {
  static constexpr MsgTag StartGame = MsgTag::kTagMessageCustomGame1, MoveCard = MsgTag::kTagMessageCustomGame2,
                          FinishGame = MsgTag::kTagMessageCustomGame3, GetDeal = MsgTag::kTagMessageCustomGame4;
};

struct Speed21Tag {
  static constexpr Tag kCustomTagRow = Tag::kTagCustomGame1, kCustomTagGold = Tag::kTagCustomGame2;
};

constexpr int32_t kBets[] = {2000, 5000, 10'000, 25'000, 50'000, 100'000, 500'000, 1'000'000};

// A power-up that can be bought for a game. Each one also has the effects of those before it.
struct PowerUp {
  static constexpr int32_t kSecondsExtra = 30;
  // Each Gem of its price raises the bet by so much. So a power-up is worth its price at every bet, and never more.
  static constexpr int32_t kCoinsPerGem = 20'000;
  int32_t coinsAdded() const { return gems * kCoinsPerGem; }
  bool fShowsNextCard() const { return option >= 1; }
  bool fExtraRow() const { return option >= 3; }
  bool fExtraTime() const { return option >= 5; }
  int32_t numberOfRows() const { return fExtraRow() ? 5 : 4; }

  int32_t option = 0, gems = 0;
};
constexpr PowerUp kPowerUps[] = {{0, 0}, {1, 1}, {3, 2}, {5, 3}};

void writeDeal(MessageBody& body, const Deal& deal);
// Reads a deal. Throws if it can't be played.
Deal readDeal(const MessageBody& body);

}  // namespace speed21
