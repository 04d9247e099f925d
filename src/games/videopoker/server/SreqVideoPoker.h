#pragma once

#include <vector>

#include "app/room_interface/Outcome.h"
#include "games/videopoker/model/VideoPokerHand.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_requests/Sreq.h"

// The game has four requests, but only two message types: the action tells them apart. Each answer tells the `Round`
// what it has brought. One that makes no sense counts as lost, so that no view needs to check.
namespace videopoker {

struct SretvalVideoPoker : Sretval {
  Kserror status = msgbody.getKserror();
  bool fRefused() const { return !fSuccess(status); }

 protected:
  Outcome outcomeOf(double coinsWon, bool fSound = true) const;
};

struct SretvalStartGame : SretvalVideoPoker {
  VideoPokerHand hand = fRefused() ? VideoPokerHand() : VideoPokerHand::readFromMessage(msgbody);
  // A deal brings nothing yet, whatever the cards would pay as they are.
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
  // The bonus meter, which is full at 1.
  double pctBonusGame = msgbody.getInteger(Tag::kTagCustomGame4, 0) / 100.;
  Outcome outcome() const { return outcomeOf(hand.chipsWon, hand.fSound()); }
};
struct SreqExchangeCards : SreqTown<MsgTag::kTagMessageCustomGame1, SretvalExchangeCards> {
  explicit SreqExchangeCards(const VideoPokerHand& hand) {
    msg.addInteger(Tag::kTagAction, kActionExchange);
    hand.addToMessage(msg);
  }
};

// The answer with the bonus game's treats. They are won with it, however the player picks them.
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
