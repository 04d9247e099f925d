/*
 * Carries what a player does at the second table to the server. Requests for a seat fill their
 * message in the constructor, the seat first through the shared base, so nothing has to be set
 * afterwards. The answer is read while its object is built, so `success` and the seat are plain
 * values from then on.
 */
#pragma once

#include "app/room_interface/Outcome.h"
#include "games/blackjack/model/Messaging.h"
#include "games/blackjack/model/Rules.h"
#include "server/gameserver/server_requests/Sreq.h"

// The second table's requests. Their answers only say whether they were accepted; the next game state shows the
// outcome.
namespace blackjack::second {

struct SretvalBlackjack2 : Sretval {
  Outcome outcome() const { return success ? Outcome::won() : Outcome::refused(); }

  bool success = msgbody.getInteger(Tag::kTagStatus) == 0;
};

struct SretvalJoinGame : SretvalBlackjack2 {
  // The base is built first, so `success` is settled here. A refusal also gives 0, so check
  // `success` before using the seat.
  int32_t seat = success ? msgbody.getInteger(Messaging::kCustomTagSeat) : 0;
};
struct SreqJoinGame : SreqTown<Messaging::kCustomMessageJoinGame, SretvalJoinGame> {};

template <MsgTag msgtag>
struct SreqForSeat : SreqTown<msgtag, SretvalBlackjack2> {
  explicit SreqForSeat(int32_t iseat) { this->msg.addInteger(Messaging::kCustomTagSeat, iseat); }
};

using SreqStandUp = SreqForSeat<Messaging::kCustomMessageStandUp>;
using SreqRejoinGame = SreqForSeat<Messaging::kCustomMessageReadyToRejoin>;
using SreqFinishedHand = SreqForSeat<Messaging::kCustomMessageFinishedHand>;

struct SreqInitialBet : SreqForSeat<Messaging::kCustomMessageInitialBet> {
  SreqInitialBet(int32_t iseat, double coinBet) : SreqForSeat(iseat) {
    msg.addLong(Tag::kDBCoins, Long::fromNumber(coinBet));
  }
};

struct SreqInsuranceBet : SreqForSeat<Messaging::kCustomMessageInsuranceBet> {
  SreqInsuranceBet(int32_t iseat, bool fInsurance) : SreqForSeat(iseat) { msg.addBoolean(Tag::kDBAction, fInsurance); }
};

struct SreqPlayerAction : SreqForSeat<Messaging::kCustomMessageAct> {
  // `coinBet` is what the action adds to the player's stake.
  SreqPlayerAction(int32_t iseat, int32_t ihand, double coinBet, Kplayeraction action) : SreqForSeat(iseat) {
    msg.addInteger(Messaging::kCustomTagHand, ihand);
    msg.addLong(Tag::kDBCoins, Long::fromNumber(coinBet));
    // The action travels as its enum number, so the numbers of Kplayeraction are part of the
    // protocol.
    msg.addInteger(Tag::kDBAction, int32_t(action));
  }
};

}  // namespace blackjack::second
