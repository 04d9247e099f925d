#pragma once

#include "games/solitaire/lilypond/model/LilypondLayout.h"
#include "server/gameserver/messages/MessageBody.h"
#include "server/gameserver/messages/MsgTag.h"

namespace solitaire::lilypond {

using namespace server;

// The game's message types, all on Town. Other games use the same types for other messages.
struct MsgTagLilypond {
  static constexpr MsgTag GetLayout = MsgTag::kTagMessageCustomGame1, GetPowerupCount = MsgTag::kTagMessageCustomGame2,
                          MatchCard = MsgTag::kTagMessageCustomGame3, TurnCard = MsgTag::kTagMessageCustomGame4,
                          UsePowerup = MsgTag::kTagMessageCustomGame5, Undo = MsgTag::kTagMessageCustomGame6,
                          GetLevels = MsgTag::kTagMessageCustomGame7, BuyPowerups = MsgTag::kTagMessageCustomGame8,
                          GetBoard = MsgTag::kTagMessageCustomGame9;
};

// The board that the client asks for. The last value stands for the board that was dealt and not played yet, for a
// client that has missed it.
enum class KactionLayout : int32_t {
  kActionTutorial = 1,
  kActionRetry,
  kActionRandomFromMap,
  kActionFromMap,
  kActionUnplayed,
};

// A package of games with power-ups, and its price in gems.
struct PowerupPackage {
  int32_t cgame, gems;
};
constexpr PowerupPackage kPowerupPackages[] = {{5, 5}, {15, 12}, {40, 25}};
// The highest bet with which power-ups can be used. At higher ones they would bring in more than they cost.
constexpr int32_t kBetPowerupsMost = 50'000;

// Reads an amount. Throws if no board can pay so much.
int64_t readCoins(const MessageBody& body, Tag tag);

// The cards of a game. The first card of the draw pile is the open one, and the second is drawn next.
struct DataBoard {
  // Reads a board. Throws if it can't be played.
  static DataBoard read(const MessageBody& body);
  void write(MessageBody& body) const;

  const CardDataLilypond& topCardData() const { return drawPile.front(); }
  int32_t numCardsLeft() const { return int32_t(drawPile.size()) - 1; }

  LilypondLayout layout;
  CardDatas drawPile;
};

}  // namespace solitaire::lilypond
