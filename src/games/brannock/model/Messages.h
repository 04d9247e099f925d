/*
 * Gives the game's messages and their fields fixed places among the protocol's custom types and
 * tags. One struct serves the match as well as the lobby, and a second holds the lobby's own names
 * for part of the same set. The request types take their message type from here, and the code that
 * writes and reads bodies takes its tags from here. All of it is compile-time constants, without
 * state. Both ends must be built with the same assignments, or one would read a field as another.
 */
#pragma once

#include "server/gameserver/messages/MsgTag.h"
#include "server/gameserver/messages/Tag.h"

// The names that the game gives to the protocol's custom message types and tags. README.md describes the bodies.
namespace brannock {
using namespace server;

// Only the number at the right goes over the wire, so a name can be changed freely, but giving it
// another number changes the protocol. What a tag holds depends on the body that it stands in.
struct Messages {
  static constexpr MsgTag kCustomMessageJoinGame = MsgTag::kTagMessageCustomGame1;
  static constexpr MsgTag kCustomMessageAct = MsgTag::kTagMessageCustomGame2;
  static constexpr MsgTag kCustomMessageFinishedPlay = MsgTag::kTagMessageCustomGame3;
  static constexpr MsgTag kCustomMessageGameState = MsgTag::kTagMessageCustomGame4;
  static constexpr MsgTag kCustomMessageDrawCards = MsgTag::kTagMessageCustomGame5;
  static constexpr MsgTag kCustomMessageEffectAction = MsgTag::kTagMessageCustomGame6;
  static constexpr MsgTag kCustomMessageSaveDeck = MsgTag::kTagMessageCustomGame7;
  static constexpr MsgTag kCustomMessageBuyPack = MsgTag::kTagMessageCustomGame8;
  static constexpr MsgTag kCustomMessageOpenPack = MsgTag::kTagMessageCustomGame9;
  static constexpr MsgTag kCustomMessageGetCollection = MsgTag::kTagMessageCustomGame10;
  static constexpr MsgTag kCustomMessageOpponentDrawCards = MsgTag::kTagMessageCustomGame11;
  static constexpr MsgTag kCustomMessageOpponentSetCard = MsgTag::kTagMessageCustomGame12;
  static constexpr MsgTag kCustomMessageSellCard = MsgTag::kTagMessageCustomGame13;
  static constexpr MsgTag kCustomMessageCraftCard = MsgTag::kTagMessageCustomGame14;
  static constexpr MsgTag kCustomMessageMatchMaking = MsgTag::kTagMessageCustomGame15;
  static constexpr MsgTag kCustomMessagePossibleMatch = MsgTag::kTagMessageCustomGame16;
  static constexpr MsgTag kCustomMessagePossibleMatchReply = MsgTag::kTagMessageCustomGame17;
  static constexpr MsgTag kCustomMessageEffectActionRequest = MsgTag::kTagMessageCustomGame18;
  static constexpr MsgTag kCustomMessageDiscards = MsgTag::kTagMessageCustomGame19;
  static constexpr MsgTag kCustomMessageSpecialTeams = MsgTag::kTagMessageCustomGame20;
  static constexpr MsgTag kCustomMessagePATClash = MsgTag::kTagMessageCustomGame21;
  static constexpr MsgTag kCustomMessageRevealCards = MsgTag::kTagMessageCustomGame22;
  static constexpr MsgTag kCustomMessageCardMovement = MsgTag::kTagMessageCustomGame23;
  static constexpr MsgTag kCustomMessageOpponentPAT = MsgTag::kTagMessageCustomGame24;

  static constexpr Tag kTagStatus = Tag::kTagStatus;
  static constexpr Tag kDBTime = Tag::kDBTime;
  static constexpr Tag kDBStatus = Tag::kDBStatus;
  static constexpr Tag kDBType = Tag::kDBType;
  static constexpr Tag kDBUserId = Tag::kDBUserId;
  // The plain number of whatever body it is in: a card's id in a list of cards, a power's bonus in
  // a side of a play, the stars won in a side of the state.
  static constexpr Tag kDBValue = Tag::kDBValue;
  static constexpr Tag kDBAction = Tag::kDBAction;
  static constexpr Tag kCustomTagPlayers = Tag::kTagCustomGame1;
  // A state and a play each have two of these children, with no seat number inside. The first is
  // seat 0 and the second seat 1, so their order matters.
  static constexpr Tag kCustomTagPlayer = Tag::kTagCustomGame2;
  static constexpr Tag kCustomTagFootballState = Tag::kTagCustomGame3;
  static constexpr Tag kCustomTagScores = Tag::kTagCustomGame4;
  static constexpr Tag kCustomTagScore = Tag::kTagCustomGame5;
  static constexpr Tag kCustomTagMomentums = Tag::kTagCustomGame6;
  static constexpr Tag kCustomTagMomentum = Tag::kTagCustomGame7;
  static constexpr Tag kCustomTagQuarter = Tag::kTagCustomGame8;
  static constexpr Tag kCustomTagDown = Tag::kTagCustomGame9;
  static constexpr Tag kCustomTagYardsToGo = Tag::kTagCustomGame10;
  static constexpr Tag kCustomTagYardline = Tag::kTagCustomGame11;
  static constexpr Tag kCustomTagPossession = Tag::kTagCustomGame12;
  static constexpr Tag kCustomTagGameClock = Tag::kTagCustomGame13;
  static constexpr Tag kCustomTagKickoff = Tag::kTagCustomGame14;
  static constexpr Tag kCustomTagHalftime = Tag::kTagCustomGame15;
  static constexpr Tag kCustomTagGameSessionID = Tag::kTagCustomGame16;
  static constexpr Tag kCustomTagTimedOut = Tag::kTagCustomGame17;
  static constexpr Tag kCustomTagDeckQty = Tag::kTagCustomGame18;
  static constexpr Tag kCustomTagHandQty = Tag::kTagCustomGame19;
  static constexpr Tag kCustomTagDiscards = Tag::kTagCustomGame20;
  // In a list of cards this is a child that holds the id. In a side of a play, and in requests to
  // sell or craft, it is the id itself.
  static constexpr Tag kCustomTagCard = Tag::kTagCustomGame21;
  static constexpr Tag kCustomTagPlay = Tag::kTagCustomGame22;
  static constexpr Tag kCustomTagSpecialTeams = Tag::kTagCustomGame23;
  static constexpr Tag kCustomTagPlayClock = Tag::kTagCustomGame24;
  static constexpr Tag kCustomTagClash = Tag::kTagCustomGame25;
  // Inside a clash this is the `Play::Result`, but at the top level of a finished state it is the
  // winner's seat.
  static constexpr Tag kCustomTagOutcome = Tag::kTagCustomGame26;
  static constexpr Tag kCustomTagYards = Tag::kTagCustomGame27;
  static constexpr Tag kCustomTagMulliganCards = Tag::kTagCustomGame28;
  static constexpr Tag kCustomTagFantasyValue = Tag::kTagCustomGame29;
  static constexpr Tag kCustomTagMatchUp = Tag::kTagCustomGame30;
  static constexpr Tag kCustomTagRoll = Tag::kTagCustomGame31;
  static constexpr Tag kCustomTagPowers = Tag::kTagCustomGame32;
  static constexpr Tag kCustomTagFirstDown = Tag::kTagCustomGame33;
  static constexpr Tag kCustomTagPenalty = Tag::kTagCustomGame34;
  static constexpr Tag kCustomTagTurnover = Tag::kTagCustomGame35;
  static constexpr Tag kCustomTagClockRunoff = Tag::kTagCustomGame36;
  static constexpr Tag kCustomTagRPSOutcome = Tag::kTagCustomGame37;
  static constexpr Tag kCustomTagReason = Tag::kTagCustomGame38;
  static constexpr Tag kCustomTagCanMulligan = Tag::kTagCustomGame39;
  static constexpr Tag kCustomTagCards = Tag::kTagCustomGame40;
  static constexpr Tag kCustomTagTouchdown = Tag::kTagCustomGame41;
  static constexpr Tag kCustomTagQuantity = Tag::kTagCustomGame42;
  static constexpr Tag kCustomTagDeck = Tag::kTagCustomGame43;
  // In a deck's body this is a flag. In the request to join it is the id of the offence's deck,
  // and `kCustomTagDeck` has the defence's.
  static constexpr Tag kCustomTagOffense = Tag::kTagCustomGame44;
  // Number 45 is missing here but not free: `KlobbyMessaging` has it for packs, and 47 for points.
  // Look in both structs before assigning a number.
  static constexpr Tag kCustomTagDecks = Tag::kTagCustomGame46;
};

// The types and tags of the lobby, which have names of their own.
struct KlobbyMessaging {
  static constexpr MsgTag KCustomMessageManageDeck = Messages::kCustomMessageSaveDeck;
  static constexpr MsgTag KCustomMessageBuyPacks = Messages::kCustomMessageBuyPack;
  static constexpr MsgTag KCustomMessageOpenPack = Messages::kCustomMessageOpenPack;
  static constexpr MsgTag KCustomMessageGetCollection = Messages::kCustomMessageGetCollection;
  static constexpr MsgTag KCustomMessageSellCard = Messages::kCustomMessageSellCard;
  static constexpr MsgTag KCustomMessageCraftCard = Messages::kCustomMessageCraftCard;
  static constexpr MsgTag KCustomMessageMatchMaking = Messages::kCustomMessageMatchMaking;
  static constexpr MsgTag KCustomMessagePossibleMatch = Messages::kCustomMessagePossibleMatch;
  static constexpr MsgTag KCustomMessagePossibleMatchReply = Messages::kCustomMessagePossibleMatchReply;
  // Has the same value as the name above, so a receiver can't tell the two apart by type, and a
  // `switch` with both as cases doesn't compile.
  static constexpr MsgTag KCustomMessageMatchMakingReply = Messages::kCustomMessagePossibleMatchReply;

  // This and the next four repeat numbers from `Messages` and must stay equal to them. A deck is
  // saved with the tag from `Messages`, for example, but deleted with the one from here.
  static constexpr Tag kCustomTagCard = Tag::kTagCustomGame21;
  static constexpr Tag kCustomTagCards = Tag::kTagCustomGame40;
  static constexpr Tag kCustomTagDeck = Tag::kTagCustomGame43;
  static constexpr Tag kCustomTagOffense = Tag::kTagCustomGame44;
  static constexpr Tag kCustomTagDecks = Tag::kTagCustomGame46;
  // Must be written even if the player has no packs: `SretvalCollection` takes an accepted answer
  // without this field as an unknown outcome.
  static constexpr Tag kCustomTagPacks = Tag::kTagCustomGame45;
  static constexpr Tag kCustomTagGrindPoints = Tag::kTagCustomGame47;
};

}  // namespace brannock
