/*
 * Gives the customizable message types and field tags the meanings of this game, so that requests,
 * answers and pushes are written and read under the same names. A message type says what a whole
 * message is about, while a tag marks one field or child inside its body. The names are only
 * aliases of shared constants, so changing the number behind one changes what goes over the wire,
 * and the server must change with it.
 */
#pragma once

#include "gamekit/sports/model/Fields.h"
#include "games/daily_fantasy/model/DFSCommon.h"
#include "server/gameserver/messages/MsgTag.h"

namespace daily_fantasy {

// The game's names for the types and tags that every game may use as it likes.
struct DailyFantasyMsgTag {
  static constexpr MsgTag kMessageGetInitialData = MsgTag::kTagMessageCustomGame1;
  // This request and the two for a saved line-up, kMessageGetRosterListForUpdatingTeam and
  // kMessageGetRosterForTeam, have the same type of answer, SretvalParseRoster.
  static constexpr MsgTag kMessageGetRosterForEvent = MsgTag::kTagMessageCustomGame2;
  static constexpr MsgTag kMessageCreateNewTeam = MsgTag::kTagMessageCustomGame3;
  static constexpr MsgTag kMessageEnterTeamIntoEvent = MsgTag::kTagMessageCustomGame4;
  static constexpr MsgTag kMessageUpdateTeam = MsgTag::kTagMessageCustomGame5;
  static constexpr MsgTag kMessageGetAllFantasyTeams = MsgTag::kTagMessageCustomGame6;
  static constexpr MsgTag kMessageGetLineupSummariesForEvent = MsgTag::kTagMessageCustomGame7;
  static constexpr MsgTag kMessageGetRosterListForUpdatingTeam = MsgTag::kTagMessageCustomGame8;
  static constexpr MsgTag kMessageGetEntryHistory = MsgTag::kTagMessageCustomGame9;
  // In spite of its name, this one is received as a push, by ServerpushUpdatedUserData, just as
  // kMessageEventListUpdate is.
  static constexpr MsgTag kMessageGetUpdatedUserData = MsgTag::kTagMessageCustomGame10;
  static constexpr MsgTag kMessageGetRosterForTeam = MsgTag::kTagMessageCustomGame11;
  static constexpr MsgTag kMessageCreateNewTeamAndEnterIntoEvent = MsgTag::kTagMessageCustomGame12;
  static constexpr MsgTag kMessageEventListUpdate = MsgTag::kTagMessageCustomGame13;
  static constexpr MsgTag kMessageGetEntryDetailedResults = MsgTag::kTagMessageCustomGame14;
  static constexpr MsgTag kMessageUpdateTutorialState = MsgTag::kTagMessageCustomGame15;
  static constexpr MsgTag kMessageGetAthleteDetails = MsgTag::kTagMessageCustomGame16;
};

// Tag and MsgTag are separate types, so a tag and a message may both use a constant that ends in
// the same number without a clash.
struct DailyFantasyTag {
  static constexpr Tag kTagSport = Tag::kTagCustomGame1;
  static constexpr Tag kTagEventStartTime = Tag::kTagCustomGame2;
  static constexpr Tag kTagEventEndTime = Tag::kTagCustomGame3;
  static constexpr Tag kTagFirstGameStartTime = Tag::kTagCustomGame4;
  static constexpr Tag kTagDateRange = Tag::kTagCustomGame5;
  static constexpr Tag kTagSalaryCap = Tag::kTagCustomGame6;
  static constexpr Tag kTagNumPlayersEntered = Tag::kTagCustomGame7;
  static constexpr Tag kTagEventEntryCutoffTime = Tag::kTagCustomGame8;
  static constexpr Tag kTagPayoutTime = Tag::kTagCustomGame9;
  static constexpr Tag kTagSeason = Tag::kTagCustomGame10;
  static constexpr Tag kTagSingleGameStats = Tag::kTagCustomGame11;
  static constexpr Tag kTagLastNGamesStats = Tag::kTagCustomGame12;
  static constexpr Tag kTagSeasonStats = Tag::kTagCustomGame13;
  static constexpr Tag kTagHomeStats = Tag::kTagCustomGame14;
  static constexpr Tag kTagAwayStats = Tag::kTagCustomGame15;
  static constexpr Tag kTagVsOpponentStats = Tag::kTagCustomGame16;
  static constexpr Tag kTagLastNDaysStats = Tag::kTagCustomGame17;
  static constexpr Tag kTagNews = Tag::kTagCustomGame18;
  static constexpr Tag kTagTeam = Tag::kTagCustomGame19;
  static constexpr Tag kTagHasCurrentSeasonStats = Tag::kTagCustomGame20;
};

// A body without the field is looked up as the value 0. Callers compare the resulting pointers,
// for example to match an answer's sport with that of its request.
inline const KSport* ksportOf(const MessageBody& body) {
  return KSport::fromValue(body.getInteger(DailyFantasyTag::kTagSport, 0));
}

}  // namespace daily_fantasy
