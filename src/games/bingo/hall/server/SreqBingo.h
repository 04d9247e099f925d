#pragma once

#include <set>

#include "app/room_interface/Outcome.h"
#include "games/bingo/hall/model/GameState.h"
#include "games/bingo/hall/model/KmsgtagBingo.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/gameserver/server_push/Serverpush.h"
#include "server/gameserver/server_requests/Sreq.h"

namespace bingo::hall {

using namespace app;

// The cards with which the player plays a round, and the power-ups that he has for it.
struct CardsInPlay {
  static constexpr std::size_t kCardsMost = 4;
  static CardsInPlay fromMessage(const MessageBody& msgbody);

  std::vector<int32_t> rgcardid;
  std::set<int32_t> setcardidSpecial;
  // The cards whose squares the message lists too.
  std::vector<Card> rgcard;
  std::vector<Kpowerups> rgPowerupQueue;
};

// Pushes.

template <MsgTag msgtagPush>
struct ServerpushOfState : Serverpush<msgtagPush> {
  GameState gamestate = GameState::fromMessage(this->msgbody);
};
struct ServerpushGameState : ServerpushOfState<KmsgtagBingo::GameState> {
  // What the player has in the running round, if he has asked for the state.
  CardsInPlay cards = CardsInPlay::fromMessage(msgbody);
};
using ServerpushNumberIsCalled = ServerpushOfState<KmsgtagBingo::NumberIsCalled>;
using ServerpushBingoCalled = ServerpushOfState<KmsgtagBingo::BingoCalled>;

struct ServerpushCardsInPlay : Serverpush<KmsgtagBingo::CardsInPlay> {
  CardsInPlay cards = CardsInPlay::fromMessage(msgbody);
};

struct ServerpushPlayersWithCards : Serverpush<KmsgtagBingo::PlayersWithCards> {
  int32_t cLobbyPlayersWithCards = msgbody.getInteger(Tag::kDBTotal);
};

struct ServerpushMovedTable : Serverpush<KmsgtagBingo::MovedTable> {
  int32_t userid = msgbody.getInteger(Tag::kDBUserId);
  int32_t tableidFrom = msgbody.getInteger(Tag::kDBFromSlot), tableidTo = msgbody.getInteger(Tag::kDBToSlot);
};

struct ServerpushGamePeople : Serverpush<MsgTag::kTagMessageGamePeople> {};

struct ServerpushRoomGiftNotification : Serverpush<MsgTag::kTagMessageRoomGiftNotification> {
  int32_t userID = msgbody.getInteger(Tag::kDBUserId);
  std::string giftURL =
      msgbody.fHasChild(Tag::kDBItems) ? msgbody.getChildByTag(Tag::kDBItems).getString(Tag::kDBItemURL) : "";
};

// Requests of the lobby.

struct SretvalBingo : Sretval {
  Kserror kserror = msgbody.getKserror();

  bool fSuccess() const { return kserror == Kserror::Success; }
  // The coins that were charged; 0 in a refusal, which has no fields.
  double coins() const { return msgbody.getLong(Tag::kDBCoins, {}).toNumber(); }
  Outcome outcome(double coinsWon = 0) const { return fSuccess() ? Outcome::won({coinsWon}) : Outcome::refused(); }
};

// Asks for the round's state, which comes as a push.
struct SreqGameState : SreqTown<KmsgtagBingo::GameState> {};

// The answer to a purchase of cards. They are only reserved, and paid when they come into play.
struct SretvalBuyCards : SretvalBingo {
  std::vector<Card> rgcard = CardsInPlay::fromMessage(msgbody).rgcard;
};
struct SreqBuyCards : SreqTown<KmsgtagBingo::BuyCards, SretvalBuyCards> {
  explicit SreqBuyCards(int32_t ccard) { msg.addInteger(Tag::kDBCount, ccard); }
};

struct SretvalJoinExistingGame : SretvalBingo {
  CardsInPlay cards = CardsInPlay::fromMessage(msgbody);
  GameState gamestate = fSuccess() ? GameState::fromMessage(msgbody) : GameState();

  // The coins charged for joining; nothing for a player who had joined already.
  Outcome outcome() const { return SretvalBingo::outcome(-coins()); }
};
struct SreqJoinExistingGame : SreqTown<KmsgtagBingo::JoinExistingGame, SretvalJoinExistingGame> {};

struct SreqChangeTable : SreqTown<KmsgtagBingo::ChangeTable, SretvalBingo> {
  SreqChangeTable(int32_t tableidDestination, int32_t itemid, int32_t cost) {
    msg.addInteger(Tag::kDBToSlot, tableidDestination);
    msg.addInteger(Tag::kDBItemID, itemid);
    msg.addInteger(Tag::kDBPrice, cost);
  }
};

struct SreqBuyTableGift : SreqTown<KmsgtagBingo::BuyTableGift, SretvalBingo> {
  SreqBuyTableGift(int32_t itemid, int32_t cost) {
    msg.addInteger(Tag::kDBItemID, itemid);
    msg.addInteger(Tag::kDBPrice, cost);
  }
};

struct SretvalPowerupInventory : SretvalBingo {
  explicit SretvalPowerupInventory(const Sretval& sretval);

  PowerupInventory powerupInventory;
  std::vector<PowerupPack> powerupStore;
};
struct SreqPowerupInventory : SreqTown<KmsgtagBingo::PowerupInventory, SretvalPowerupInventory> {};
struct SreqBuyPowerups : SreqTown<KmsgtagBingo::BuyPowerups, SretvalPowerupInventory> {
  explicit SreqBuyPowerups(const PowerupPack& pack) {
    msg.addInteger(Tag::kDBID, pack.itier);
    msg.addInteger(Tag::kDBPrice, pack.gems);
  }
};

// Requests of a round.

struct SretvalCollectPowerupBonus : SretvalBingo {
  explicit SretvalCollectPowerupBonus(const Sretval& sretval);
  double coinsOfSquares() const;
  Outcome outcome() const { return SretvalBingo::outcome(coinsOfSquares()); }

  std::vector<Cardslot> rgCardslot;
  PowerupInventory powerupInventoryNew, powerupInventoryAll;
};
struct SreqCollectPowerupBonus : SreqTown<KmsgtagBingo::CollectPowerupBonus, SretvalCollectPowerupBonus> {
  explicit SreqCollectPowerupBonus(const std::vector<Cardslot>& rgcardslot) {
    for (const Cardslot& cardslot : rgcardslot) cardslot.addToMessage(msg, Tag::kDBPowerID);
  }
};

struct SretvalDaubCard : SretvalCollectPowerupBonus {
  explicit SretvalDaubCard(const Sretval& sretval) : SretvalCollectPowerupBonus(sretval) {}

  int32_t powerLevel = msgbody.getInteger(Tag::kDBLevel, 0);
};
struct SreqDaubCard : SreqTown<KmsgtagBingo::DaubCard, SretvalDaubCard> {
  explicit SreqDaubCard(const Cardslot& cardslot) {
    cardslot.addToMessage(msg, Tag::kDBPowerID);
    msg.addInteger(Tag::kDBNumber, cardslot.bingval.v);
  }
};

// The answer to a claimed bingo. A card that has won before is refused, but its place and prize are repeated.
struct SretvalCallBingo : SretvalBingo {
  int32_t place = msgbody.getInteger(Tag::kDBRank, 0);

  Outcome outcome() const { return coins() < 0 ? Outcome::unknown() : SretvalBingo::outcome(coins()); }
};
struct SreqCallBingo : SreqTown<KmsgtagBingo::CallBingo, SretvalCallBingo> {
  explicit SreqCallBingo(const Card& card) {
    msg.addInteger(Tag::kDBID, card.cardid);
    msg.addInteger(Tag::kDBValue, int32_t(card.daubs().bits()));
  }
};

// The answer to a used power-up. A repeated request for the same place of the queue gets the same answer.
struct SretvalUsePowerup : SretvalBingo {
  explicit SretvalUsePowerup(const Sretval& sretval);

  std::vector<Cardslot> rgCardslot;
};
struct SreqUsePowerup : SreqTown<KmsgtagBingo::UsePowerup, SretvalUsePowerup> {
  SreqUsePowerup(Kpowerups kpowerup, int32_t iqueue) {
    msg.addInteger(Tag::kDBValue, int32_t(kpowerup));
    msg.addInteger(Tag::kDBNumber, iqueue);
  }
};

}  // namespace bingo::hall
