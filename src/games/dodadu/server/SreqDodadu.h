#pragma once

#include "app/room_interface/Outcome.h"
#include "games/dodadu/model/Tables.h"
#include "games/dodadu/model/Wire.h"
#include "server/gameserver/server_push/Serverpush.h"
#include "server/gameserver/server_requests/Sreq.h"

// The game's requests and answers. An answer that makes no sense, such as a die of 7 or a sixth round, throws while it
// is read, and counts as no answer.
namespace dodadu {

// A player's game after a move.
struct DataMove {
  static DataMove read(const MessageBody& msgbody);

  KwatusiGameAction action = KwatusiGameAction::Unknown;
  int32_t round = 0, scoreBanked = 0, scoreUnbanked = 0;
  Faces dice;
};

struct SretvalDodadu : Sretval {
  explicit SretvalDodadu(const Sretval& sretval) : Sretval(sretval) {}
  // Carries no coins: the room works out what a game pays from its points.
  app::Outcome outcome() const { return fSuccess(kserror) ? app::Outcome::won() : app::Outcome::refused(); }

  Kserror kserror = msgbody.getKserror();
};

struct SretvalDodaduStartNewGame : SretvalDodadu {
  explicit SretvalDodaduStartNewGame(const Sretval& sretval);

  int32_t score = 0, roundCurrent = 0;
  int64_t coinsBonus = 0;  // the bonus of its first roll
  const KwatusiJackpot *jackpotCurrent = nullptr, *jackpotWon = nullptr;
  Faces dice;
};
struct SreqDodaduStartNewGame : SreqTown<MsgTagDodadu::StartNewGame, SretvalDodaduStartNewGame> {
  explicit SreqDodaduStartNewGame(int32_t coinsBet) { msg.addInteger(Tag::kDBCoins, coinsBet); }
};

struct SretvalDodaduGameAction : SretvalDodadu, DataMove {
  explicit SretvalDodaduGameAction(const Sretval& sretval);
  bool fInsuranceOffered() const { return insuranceCost > 0; }

  int64_t coinsBonus = 0;  // the bonuses of the game so far
  int32_t insuranceCost = 0;
  const KwatusiJackpot* jackpotWon = nullptr;
};
// Banks what the player has selected. The selected scores add themselves to the message.
struct SreqDodaduGameAction : SreqTown<MsgTagDodadu::GameAction, SretvalDodaduGameAction> {
  explicit SreqDodaduGameAction(KwatusiGameAction kaction) { msg.addInteger(Tag::kDBAction, int32_t(kaction)); }
};

// Buys the insurance on offer. The request names the price, so that nobody pays another one than he was shown.
struct SreqDodaduBuyInsurance : SreqTown<MsgTagDodadu::BuyInsurance, SretvalDodaduGameAction> {
  explicit SreqDodaduBuyInsurance(int32_t gems) { msg.addInteger(TagDodadu::Insurance, gems); }
};

// Asks where the game stands, for a client that has missed an answer.
struct SreqDodaduGameState : SreqTown<MsgTagDodadu::GameState, SretvalDodaduGameAction> {};
struct SreqDodaduNewGameState : SreqTown<MsgTagDodadu::GameState, SretvalDodaduStartNewGame> {};

struct ServerpushDodaduRoomUpdate : Serverpush<MsgTagDodadu::RoomUpdate> {
  int32_t userID = msgbody.getInteger(Tag::kTagUser);
  DataMove move = DataMove::read(msgbody);
};

}  // namespace dodadu
