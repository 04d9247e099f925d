#pragma once

#include "games/solitaire/lilypond/model/LilypondLayout.h"
#include "server/gameserver/messages/MessageBody.h"
#include "server/gameserver/messages/MsgTag.h"

namespace solitaire::lilypond {

using namespace server;

// All travel on Town, where these types mean this only in the game's place.
struct MsgTagLilypond {
  static constexpr MsgTag GetLayout = MsgTag::kTagMessageCustomGame1, GetPowerupCount = MsgTag::kTagMessageCustomGame2,
                          MatchCard = MsgTag::kTagMessageCustomGame3, TurnCard = MsgTag::kTagMessageCustomGame4,
                          UsePowerup = MsgTag::kTagMessageCustomGame5, Undo = MsgTag::kTagMessageCustomGame6,
                          GetLevels = MsgTag::kTagMessageCustomGame7, BuyPowerups = MsgTag::kTagMessageCustomGame8,
                          GetBoard = MsgTag::kTagMessageCustomGame9;
};

// Which board is asked for. The last is the one that lies there unplayed, for a client that has missed it.
enum class KactionLayout : int32_t {
  kActionTutorial = 1,
  kActionRetry,
  kActionRandomFromMap,
  kActionFromMap,
  kActionUnplayed,
};

// What the offer sells.
struct PowerupPackage {
  int32_t cgame, gems;
};
constexpr PowerupPackage kPowerupPackages[] = {{5, 5}, {15, 12}, {40, 25}};
// At higher bets they would bring more than they cost, and are locked.
constexpr int32_t kBetPowerupsMost = 50'000;

// Throws for an amount that no board pays.
int64_t readCoins(const MessageBody& body, Tag tag);

// The cards of a game. The first of the draw pile is the open card, the second is drawn next.
struct DataBoard {
  // Throws for one that can't be played.
  static DataBoard read(const MessageBody& body);
  void write(MessageBody& body) const;

  const CardDataLilypond& topCardData() const { return drawPile.front(); }
  int32_t numCardsLeft() const { return int32_t(drawPile.size()) - 1; }

  LilypondLayout layout;
  CardDatas drawPile;
};

}  // namespace solitaire::lilypond
