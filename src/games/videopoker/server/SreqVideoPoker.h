#pragma once

#include <vector>

#include "app/room_interface/Outcome.h"
#include "games/videopoker/model/VideoPokerHand.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_requests/Sreq.h"

// Four requests share two types of message, and are told apart by their action. Each answer tells the round what it has
// brought; one that makes no sense counts as lost, so that no view needs to check.
namespace videopoker {

struct SretvalVideoPoker : Sretval {
  Kserror status = msgbody.getKserror();
  bool fRefused() const { return !fSuccess(status); }

 protected:
  Outcome outcomeOf(double coinsWon, bool fSound = true) const;
};

struct SretvalStartGame : SretvalVideoPoker {
  VideoPokerHand hand = fRefused() ? VideoPokerHand() : VideoPokerHand::readFromMessage(msgbody);
  // What the cards would pay as they are isn't won yet.
  Outcome outcome() const { return outcomeOf(0, hand.fSound()); }
};
struct SreqStartGame : SreqTown<MsgTag::kTagMessageCustomGame1, SretvalStartGame> {
  SreqStartGame(int32_t idGame, int32_t coinsBet, int32_t coinBase) {
    msg.addInteger(Tag::kTagAction, kActionDeal);
    msg.addInteger(Tag::kTagGameID, idGame);
    msg.addInteger(Tag::kTagMoney, coinsBet);
    msg.addInteger(Tag::kDBChips, coinBase);
  }
};

struct SretvalExchangeCards : SretvalVideoPoker {
  VideoPokerHand hand = fRefused() ? VideoPokerHand() : VideoPokerHand::readFromMessage(msgbody);
  // The meter is full at 1.
  double pctBonusGame = msgbody.getInteger(Tag::kTagCustomGame4, 0) / 100.;
  Outcome outcome() const { return outcomeOf(hand.chipsWon, hand.fSound()); }
};
struct SreqExchangeCards : SreqTown<MsgTag::kTagMessageCustomGame1, SretvalExchangeCards> {
  explicit SreqExchangeCards(const VideoPokerHand& hand) {
    msg.addInteger(Tag::kTagAction, kActionExchange);
    hand.addToMessage(msg);
  }
};

// How the player picks the treats changes nothing: they are won with this answer.
struct SretvalStartBonusGame : SretvalVideoPoker {
  explicit SretvalStartBonusGame(const Sretval& sretval);
  std::vector<int32_t> rgcoinTreat;
  Outcome outcome() const;
};
struct SreqStartBonusGame : SreqTown<MsgTag::kTagMessageCustomGame2, SretvalStartBonusGame> {
  SreqStartBonusGame() { msg.addInteger(Tag::kTagAction, kActionBonusGameStart); }
};

struct SretvalFinishBonusGame : SretvalVideoPoker {};
struct SreqFinishBonusGame : SreqTown<MsgTag::kTagMessageCustomGame2, SretvalFinishBonusGame> {
  SreqFinishBonusGame() { msg.addInteger(Tag::kTagAction, kActionBonusGameFinish); }
};

}  // namespace videopoker
