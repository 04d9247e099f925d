/*
 * Maps the game's messages onto the server's general message types and tags. The part of a name
 * before the underscore tells where a tag applies, and a tag has its meaning only there: kDBBet
 * stands for bet details, valid bets or the bet per line. The separators serve the values that
 * pack several items into one text.
 */
#pragma once

#include <string_view>
#include <vector>

#include "core/helpers/HelperString.h"
#include "server/gameserver/messages/MsgTag.h"
#include "server/gameserver/messages/Tag.h"

namespace slotmachine::hidden {

using namespace server;

// The game's message types, tags and separators. All messages are on Town. Other games use the same types for other
// messages.
struct KmsgtagSHO {
  // These types are also used by other games, so a type alone doesn't identify a message as this
  // game's.
  static constexpr MsgTag MenuParameters = MsgTag::kTagMessageCustomGame1,
                          SlotMachineDetails = MsgTag::kTagMessageCustomGame2,
                          SceneParameters = MsgTag::kTagMessageCustomGame3,
                          BookSelected = MsgTag::kTagMessageCustomGame4, ContinueStory = MsgTag::kTagMessageCustomGame5,
                          Spin = MsgTag::kTagMessageCustomGame6, BonusGame = MsgTag::kTagMessageCustomGame7;

  static constexpr Tag MenuParameters_LastUnlockedBook = Tag::kDBLast, MenuParameters_BetDetails = Tag::kDBBet,
                       MenuParameters_TotalBooks = Tag::kDBTotal;
  static constexpr Tag SlotMachineDetails_ValidBets = Tag::kDBBet;
  // kDBRound is the scene here and in ContinueStory.
  static constexpr Tag SceneParameters_SandboxObjects = Tag::kTagObjects, SceneParameters_BookScene = Tag::kDBRound,
                       SceneParameters_LastStoryPage = Tag::kDBPage;
  static constexpr Tag BookSelected_Book = Tag::kDBID, BookSelected_BetLevel = Tag::kTagLevel;
  static constexpr Tag ContinueStory_Scene = Tag::kDBRound;
  static constexpr Tag Spin_SceneId = Tag::kDBID, Spin_BetPerLine = Tag::kDBBet, Spin_BonusCoins = Tag::kDBPrize,
                       Spin_ObjectsUncovered = Tag::kDBCount, Spin_Completion = Tag::kDBDone;
  // Completion isn't a message type above; its tags differ from those of Spin.
  static constexpr Tag Completion_BookCompleted = Tag::kDBEnd, Completion_CurrentBook = Tag::kDBLast,
                       Completion_CoinsSpent = Tag::kDBLongCoins, Completion_Seconds = Tag::kDBTime,
                       Completion_Sessions = Tag::kDBVisits;
  static constexpr Tag BonusGame_Type = Tag::kDBType, BonusGame_Prizes = Tag::kDBPrizes;

  // The numbers don't give the depth of nesting. Valid bets are split first at ';' into levels and
  // then at ',', as in "1,2,3;5,10,15", whereas a pay table is split at '|' and then at ':'.
  static constexpr char SEPARATOR_INSIDE_VALUE_1 = '|', SEPARATOR_INSIDE_VALUE_2 = ',', SEPARATOR_INSIDE_VALUE_3 = ';',
                        SEPARATOR_INSIDE_VALUE_4 = ':';
};

// Reads a number; 0 if it isn't one.
int32_t integerOf(std::string_view st);

}  // namespace slotmachine::hidden
