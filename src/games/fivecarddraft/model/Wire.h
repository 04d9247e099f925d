/*
 * Fixes the vocabulary of the table's messages: which custom slot carries which message or field,
 * and which numbers stand for states, positions and powerups. The model classes read bodies with
 * these tags, and the requests write them with the same ones. Both sides must agree on each
 * number, so reordering an enum or moving a constant to another slot changes the protocol. The
 * sizes and the card order here also shape the arrays of hands, colours and bonuses.
 */
#pragma once

#include <array>

#include "base/Namespaces.h"
#include "server/gameserver/messages/MsgTag.h"
#include "server/gameserver/messages/Tag.h"

// Messages, tags and values that the table and its server share.
namespace fivecarddraft {
using namespace gamekit;

// The names take the custom slots 1 to 24 without gaps or repeats. Two names on one slot would
// make their messages indistinguishable, so a further message needs a slot of its own.
struct MsgTagFerrowickPoker {
  static constexpr MsgTag kCustomMessageClientInitialized = MsgTag::kTagMessageCustomGame1;
  static constexpr MsgTag kCustomMessageSyncGameState = MsgTag::kTagMessageCustomGame2;
  static constexpr MsgTag kCustomMessageOutOfCoins = MsgTag::kTagMessageCustomGame3;
  static constexpr MsgTag kCustomMessageTradeCardSelected = MsgTag::kTagMessageCustomGame4;
  static constexpr MsgTag kCustomMessageMVPCardSelected = MsgTag::kTagMessageCustomGame5;
  static constexpr MsgTag kCustomMessagePowerupActivated = MsgTag::kTagMessageCustomGame6;
  static constexpr MsgTag kCustomMessageAwardJackpot = MsgTag::kTagMessageCustomGame7;
  static constexpr MsgTag kCustomMessagePlayerJoinedSyncData = MsgTag::kTagMessageCustomGame8;
  static constexpr MsgTag kCustomMessageStartRoundRecap = MsgTag::kTagMessageCustomGame9;
  static constexpr MsgTag kCustomMessageAdvanceTutorialRound = MsgTag::kTagMessageCustomGame10;
  static constexpr MsgTag kCustomMessageGoToNewRoom = MsgTag::kTagMessageCustomGame11;
  static constexpr MsgTag kCustomMessagePlayerDropped = MsgTag::kTagMessageCustomGame12;
  static constexpr MsgTag kCustomMessageResetTutorial = MsgTag::kTagMessageCustomGame13;
  static constexpr MsgTag kCustomMessageKickPlayer = MsgTag::kTagMessageCustomGame14;
  static constexpr MsgTag kCustomMessageShowGameAboutToStart = MsgTag::kTagMessageCustomGame15;
  static constexpr MsgTag kCustomMessageMVPGracePeriodEnded = MsgTag::kTagMessageCustomGame16;
  static constexpr MsgTag kCustomMessageMVPInitComplete = MsgTag::kTagMessageCustomGame17;
  static constexpr MsgTag kCustomMessageNewJackpotWinner = MsgTag::kTagMessageCustomGame18;
  static constexpr MsgTag kCustomMessageShowReadyWidget = MsgTag::kTagMessageCustomGame19;
  static constexpr MsgTag kCustomMessageSetReadyStatus = MsgTag::kTagMessageCustomGame20;
  static constexpr MsgTag kCustomMessagePostGameReady = MsgTag::kTagMessageCustomGame21;
  static constexpr MsgTag kCustomMessageRoundRecapReady = MsgTag::kTagMessageCustomGame22;
  static constexpr MsgTag kCustomMessageJackpotCompleteReady = MsgTag::kTagMessageCustomGame23;
  static constexpr MsgTag kCustomMessageActivateRoundRecapWidget = MsgTag::kTagMessageCustomGame24;
};

// Fields of message bodies, on the custom slots 1 to 23. Other fields use the general tags
// directly, for example Tag::kTagScore for a card's base points.
struct TagFerrowickPoker {
  static constexpr Tag kCustomTagActionTaken = Tag::kTagCustomGame1;
  static constexpr Tag kCustomTagActivePlayer = Tag::kTagCustomGame2;
  static constexpr Tag kCustomTagPendingPlayer = Tag::kTagCustomGame3;
  static constexpr Tag kCustomTagLeaderboard = Tag::kTagCustomGame4;
  static constexpr Tag kCustomTagCards = Tag::kTagCustomGame5;
  static constexpr Tag kCustomTagOtherPlayerCards = Tag::kTagCustomGame6;
  static constexpr Tag kCustomTagJackpotUserDetails = Tag::kTagCustomGame7;
  static constexpr Tag kCustomTagJackpotSpinnerWinAmount = Tag::kTagCustomGame8;
  static constexpr Tag kCustomTagScoreRecord = Tag::kTagCustomGame9;
  static constexpr Tag kCustomTagJackpotInfo = Tag::kTagCustomGame10;
  static constexpr Tag kCustomTagCurrentJackpotAmount = Tag::kTagCustomGame11;
  static constexpr Tag kCustomTagTradeQuality = Tag::kTagCustomGame12;
  static constexpr Tag kCustomTagTurnTimerStart = Tag::kTagCustomGame13;
  static constexpr Tag kCustomTagTutorialCardIndex1 = Tag::kTagCustomGame14;
  static constexpr Tag kCustomTagTutorialCardIndex2 = Tag::kTagCustomGame15;
  static constexpr Tag kCustomTagYear = Tag::kTagCustomGame16;
  static constexpr Tag kCustomTagWeekStart = Tag::kTagCustomGame17;
  static constexpr Tag kCustomTagWeekEnd = Tag::kTagCustomGame18;
  // Travels both ways as the number of a KPosition: in the server's description of a card, and in
  // the client's request that names the card it selects.
  static constexpr Tag kCustomTagAthletePosition = Tag::kTagCustomGame19;
  static constexpr Tag kCustomTagAthleteName = Tag::kTagCustomGame20;
  static constexpr Tag kCustomTagAthleteTeam = Tag::kTagCustomGame21;
  static constexpr Tag kCustomTagOpposingTeam = Tag::kTagCustomGame22;
  static constexpr Tag kCustomTagMVP = Tag::kTagCustomGame23;
};

using Msg = MsgTagFerrowickPoker;
using Field = TagFerrowickPoker;

// Numbered from 0 in the order listed, and the order carries meaning: a test such as iState >
// cStateMVPSelection covers cStatePostGame and cStateRoundRecap together. A state put in the
// middle would shift the numbers after it and alter such tests.
enum Kstate : int32_t {
  cStateWaitingForMorePlayers,
  cStateGameStart,
  cStateDiscard,
  cStateMVPSelection,
  cStatePostGame,
  cStateRoundRecap
};

// The reason for which the server describes the table anew.
enum Kaction : int32_t {
  kActionStartGame,
  kActionDiscard,
  kActionGameEnded,
  kActionTurnTimeExpired,
  kActionNextAsyncPhase,
  kActionDropped
};

// The values 0 to 3 also serve as indexes and as numbers in messages. A further position needs a
// higher kPositions, against which numbers from the server are checked, and an entry in each array
// of that size.
enum class KPosition { Quarterback, RunningBack, WideReceiver, Kicker };
enum class KHUDState { Playing, Waiting };
// Sent as its number, so kExtraTrade goes out as 1.
enum class KPowerup { kNoPowerup, kExtraTrade };

// Five slots but four positions, since two slots hold receivers. Cards of a hand are indexed by
// slot and bonuses by position, so the two sizes aren't interchangeable.
constexpr int32_t cCardsInHand = 5, kPositions = 4;
// Gives the position to assume for a slot when the server's number for it is unknown; slot 3, for
// example, is then a receiver.
constexpr std::array<KPosition, cCardsInHand> rgkpositionCardOrder{KPosition::Quarterback, KPosition::RunningBack,
                                                                   KPosition::WideReceiver, KPosition::WideReceiver,
                                                                   KPosition::Kicker};
// The tags of the MVP bonuses, one for each position.
constexpr std::array<Tag, kPositions> kTagsOfMVPBonus{Tag::kDBX, Tag::kDBPosB, Tag::kDBPosC, Tag::kDBPosA};
// The reason for sending a player away who wasn't ready. Any other value means that he has too few coins.
constexpr int32_t kKickNotReady = 1;

// True for 0 to 4. A slot number from outside needs this test before it is used, because
// ModelHand's operator[] throws for other values.
constexpr bool fSlot(int32_t icard) {
  return icard >= 0 && icard < cCardsInHand;
}

}  // namespace fivecarddraft
