/*
 * Defines the vocabulary of the second table's messages: which general game tags stand for its
 * messages and fields, and the numbers of its statuses and actions. The reader of game states
 * checks incoming numbers against the first and last values of these enums, and the name functions
 * use them as indexes, so renumbering affects both.
 */
#pragma once

#include <string_view>

#include "server/gameserver/messages/MsgTag.h"
#include "server/gameserver/messages/Tag.h"

// What the second table's client and server agree on.
namespace blackjack::second {

using server::MsgTag, server::Tag;

// Seats count from 0 here, so the five are 0 to 4 and 2 is the middle one.
constexpr int32_t kCseat = 5, kIseatCenter = 2;

struct Messaging {
  static constexpr MsgTag kCustomMessageJoinGame = MsgTag::kTagMessageCustomGame1,
                          kCustomMessageInitialBet = MsgTag::kTagMessageCustomGame2,
                          kCustomMessageInsuranceBet = MsgTag::kTagMessageCustomGame3,
                          kCustomMessageAct = MsgTag::kTagMessageCustomGame4,
                          kCustomMessageStandUp = MsgTag::kTagMessageCustomGame5,
                          kCustomMessageReadyToRejoin = MsgTag::kTagMessageCustomGame6,
                          kCustomMessageOpenToPublic = MsgTag::kTagMessageCustomGame7,
                          kCustomMessageRequestGameState = MsgTag::kTagMessageCustomGame8,
                          kCustomMessageGameState = MsgTag::kTagMessageCustomGame9,
                          kCustomMessageFinishedHand = MsgTag::kTagMessageCustomGame10;

  // The numbering skips 10 and 12. Fields that occur in the same message need different tags to be
  // told apart.
  static constexpr Tag kCustomTagSeats = Tag::kTagCustomGame1, kCustomTagSeat = Tag::kTagCustomGame2,
                       kCustomTagDealer = Tag::kTagCustomGame3, kCustomTagHand = Tag::kTagCustomGame4,
                       kCustomTagGameType = Tag::kTagCustomGame5, kCustomTagPossibleActions = Tag::kTagCustomGame6,
                       kCustomTagPossible = Tag::kTagCustomGame7, kCustomTagCards = Tag::kTagCustomGame8,
                       kCustomTagCard = Tag::kTagCustomGame9, kCustomTagTimeout = Tag::kTagCustomGame11,
                       kCustomTagStatus = Tag::kTagCustomGame13, kCustomTagPrivateRoom = Tag::kTagCustomGame14,
                       kCustomTagSolo = Tag::kTagCustomGame15, kCustomTagGroup = Tag::kTagCustomGame16,
                       kCustomTagInsurance = Tag::kTagCustomGame17;
};

// The values are written out because they travel in messages and leave out 4. A new status also
// needs its name in stName.
enum class Kgamestatus : int32_t {
  WaitingForPlayers = 0,
  RequestInitialBets = 1,
  CardsHaveBeenDealt = 2,
  RequestInsuranceBets = 3,
  PlayerTurns = 5,
  DealerTurn = 6,
  HandOverDealerBlackjack = 7,
  HandOverNormally = 8,
};

// Relies on the order of the values: true for WaitingForPlayers and RequestInitialBets, before
// there are cards.
constexpr bool fHandStart(Kgamestatus kgamestatus) {
  return kgamestatus <= Kgamestatus::RequestInitialBets;
}

// True for both endings, 7 and 8. A status added after them would count as an ending too.
constexpr bool fHandOver(Kgamestatus kgamestatus) {
  return kgamestatus >= Kgamestatus::HandOverDealerBlackjack;
}

// A status read from a message must lie between StandingUp and Finished.
enum class Kplayerstatus : int32_t {
  None = -1,  // the state of an empty seat; never sent
  StandingUp = 0,
  ReadyToPlay = 1,
  WaitingToBet = 2,
  HasMadeInitialBet = 3,
  TimeToDecideAboutInsurance = 4,
  HasDecidedAboutInsurance = 5,
  WaitingForTurnToAct = 6,
  TimeToAct = 7,
  HasActed = 8,
  Finished = 9,
};

// A seat's possible actions are read within SplitYes to Stand, which leaves None out.
enum class Kplayeraction : int32_t { None = 0, SplitYes = 1, SplitNo = 2, Hit = 3, DoubleDown = 4, Stand = 5 };

// The name of a status, for the view debugger.
std::string_view stName(Kgamestatus kgamestatus);
std::string_view stName(Kplayerstatus kplayerstatus);

}  // namespace blackjack::second
