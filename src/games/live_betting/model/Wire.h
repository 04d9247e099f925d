/*
 * Gives the shared custom message types and tags their meaning in this game, and reads message
 * bodies with defaults for what is missing. The model's constructors and fromMessage() functions
 * take a Fields, so they needn't check each field themselves. Nested data is reached through
 * children(), which wraps each child body in a Fields again.
 */
#pragma once

#include "gamekit/sports/model/Fields.h"
#include "games/live_betting/model/LiveBettingCommon.h"
#include "server/gameserver/messages/MsgTag.h"

namespace live_betting {

// The game's names for the types and tags that every game may use as it likes.
struct LiveBettingMsgTag {
  // These numbers are what goes over the wire, so the server has to use the same assignment, and
  // no two names may share a slot.
  static constexpr MsgTag kClientInitialized = MsgTag::kTagMessageCustomGame1;
  static constexpr MsgTag kCollectWinnings = MsgTag::kTagMessageCustomGame2;
  static constexpr MsgTag kGetEntryDetails = MsgTag::kTagMessageCustomGame3;
  static constexpr MsgTag kLightningBetAnswered = MsgTag::kTagMessageCustomGame4;
  static constexpr MsgTag kSubmitEntry = MsgTag::kTagMessageCustomGame5;
  static constexpr MsgTag kUpdateTutorialState = MsgTag::kTagMessageCustomGame6;
  static constexpr MsgTag kEntryUpdateCount = MsgTag::kTagMessageCustomGame7;
  static constexpr MsgTag kGamesUpdated = MsgTag::kTagMessageCustomGame8;
  static constexpr MsgTag kInProgressEntryInfo = MsgTag::kTagMessageCustomGame9;
  static constexpr MsgTag kOnFireGamesUpdated = MsgTag::kTagMessageCustomGame10;
  static constexpr MsgTag kOpenOutcomes = MsgTag::kTagMessageCustomGame11;
  static constexpr MsgTag kResolvedLightningBets = MsgTag::kTagMessageCustomGame12;
  static constexpr MsgTag kSportsTeams = MsgTag::kTagMessageCustomGame13;
  static constexpr MsgTag kValidQuestions = MsgTag::kTagMessageCustomGame14;
  static constexpr MsgTag kGetEntryHistory = MsgTag::kTagMessageCustomGame15;
};

struct LiveBettingTag {
  static constexpr Tag kSport = Tag::kTagCustomGame1;
  static constexpr Tag kLiveGame = Tag::kTagCustomGame2;
  static constexpr Tag kGameDetails = Tag::kTagCustomGame3;
  static constexpr Tag kTeam = Tag::kTagCustomGame4;
  // The meaning of this pair depends on the body around it: team names in an entry or a kTeam
  // body, but scores in a score body.
  static constexpr Tag kHomeValue = Tag::kTagCustomGame5;
  static constexpr Tag kAwayValue = Tag::kTagCustomGame6;
  static constexpr Tag kPeriod = Tag::kTagCustomGame7;
  static constexpr Tag kOutcome = Tag::kTagCustomGame8;
  static constexpr Tag kQuestion = Tag::kTagCustomGame9;
  static constexpr Tag kAnswer = Tag::kTagCustomGame10;
  static constexpr Tag kChoice = Tag::kTagCustomGame11;
  static constexpr Tag kCost = Tag::kTagCustomGame12;
  static constexpr Tag kMetadata = Tag::kTagCustomGame13;
};

// A body in which any field may be missing. A missing field reads as 0, or as empty.
struct Fields {
  // A missing field and a sent 0 look alike here. Where the difference matters, ask
  // body.fHasField() first, as LiveGame::fromMessage() does for the end date.
  int32_t integer(Tag tag) const { return body.getInteger(tag, 0); }
  Long id(Tag tag) const { return body.getLong(tag, {}); }
  // Negative amounts are raised to 0, so -5 reads as 0 coins.
  double coins(Tag tag) const { return std::max(0.0, id(tag).toNumber()); }
  Date date(Tag tag) const { return {id(tag).toNumber()}; }
  bool flag(Tag tag) const { return body.getBoolean(tag, false); }
  std::string string(Tag tag) const { return body.getString(tag, ""); }
  // The result may be a sport that the game doesn't offer, so check it with fOffered() or against
  // KSport::Invalid before relying on it.
  const KSport* ksport() const { return KSport::fromValue(integer(LiveBettingTag::kSport)); }

  std::vector<Fields> children(Tag tag) const {
    std::vector<Fields> all;
    for (const MessageBody& child : body.getChildren(tag)) all.push_back({child});
    return all;
  }

  // Callers write Fields{body}, so this has to stay the first member and the struct an aggregate.
  MessageBody body;
};

}  // namespace live_betting
