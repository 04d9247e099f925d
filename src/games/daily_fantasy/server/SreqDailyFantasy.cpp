/*
 * Fills the bodies of the requests and turns answers and pushes into objects of the model. A
 * versioned request takes the next number of its message type from cMessageID, and its answer is
 * checked against both the request's own number and the current count. A refused answer or one
 * with the wrong version yields no line-up summaries, and incomplete children of a list are
 * skipped without giving up the rest.
 */
#include "games/daily_fantasy/server/SreqDailyFantasy.h"

namespace daily_fantasy {

namespace sreqDailyFantasy_cpp {

// Sends only the database id of each athlete, each in a child of its own under one list. The list
// is created even for an empty roster.
void addAthletes(MessageBody& msg, const Roster& rgRosterData) {
  MessageBody list = msg.createChild(Tag::kTagList);
  for (const RosterData* athlete : rgRosterData) {
    list.createChild(Tag::kTagDetails).addLong(Tag::kTagValue, athlete->idAthleteInDatabase);
  }
}

// The part that both ways of entering a contest share. The entry fee goes along with the contest's
// id.
void addEvent(MessageBody& msg, const DailyFantasyEvent& event) {
  msg.addInteger(DailyFantasyTag::kTagSport, event.ksport->value());
  msg.addLong(Tag::kDBEventID, event.id);
  msg.addLong(Tag::kDBBet, event.coinEntryFee);
}

}  // namespace sreqDailyFantasy_cpp

int32_t& cMessageID(MsgTag msgtag) {
  static std::map<MsgTag, int32_t> s_mp_msgtag_count;
  // The first use of a type inserts a count of 0. As SreqVersioned increments before it sends, the
  // first version is 1. References into a map stay valid when other types are added later.
  return s_mp_msgtag_count[msgtag];
}

bool SretvalVersioned::fOutdated() const {
  // If requests 1 and 2 of a type were sent, the answer to 1 compares 1 with a count of 2 and is
  // outdated. The count is kept per type, so a request for another sport outdates it too.
  return msgbodyRequest.getInteger(Tag::kTagVersion) != cMessageID(makeMsgTag(msgbodyRequest.getTagValue()));
}

bool SretvalVersioned::fSuccess() const {
  // Versions start at 1, so the default of -1 keeps an answer without a version from matching.
  return !fRefused(msgbody) && msgbody.getInteger(Tag::kTagVersion, -1) == msgbodyRequest.getInteger(Tag::kTagVersion);
}

SretvalInitialData::SretvalInitialData(const Sretval& sretval) : Sretval(sretval) {
  for (const MessageBody& child : msgbody.getChildren(Tag::kTagDetails)) sportsManager.processSport(child);

  MessageBody result = msgbody.getChildByTag(Tag::kTagResult);
  // Missing and negative amounts both become 0, so the page of winnings needn't deal with them.
  auto count = [&](Tag tag) { return std::max(0, result.getInteger(tag, 0)); };
  auto coins = [&](Tag tag) { return std::max(0.0, result.getLong(tag, {}).toNumber()); };
  // The values are assigned by position: the three counts and then the three amounts of coins,
  // each as won, lost, refunded, in the order of the fields of Winnings.
  winnings = {count(Tag::kDBPosA), count(Tag::kDBPosB), count(Tag::kDBPosC),
              coins(Tag::kDBX),    coins(Tag::kDBY),    coins(Tag::kDBZ)};
}

std::vector<LineupSummary> SretvalLineupSummariesForEvent::rgLineupSummary() const {
  std::vector<LineupSummary> rgsummary;
  // A failure gives the same empty list as a contest without line-ups.
  if (!fSuccessForSport()) return rgsummary;
  for (const MessageBody& child : msgbody.getChildren(Tag::kTagDetails)) {
    if (auto summary = LineupSummary::fromMessageBody(child)) rgsummary.push_back(std::move(*summary));
  }
  return rgsummary;
}

bool SretvalAthleteDetails::storeIn(RosterData& athlete, const KSport* ksport) const {
  if (fRefused(msgbody)) return false;
  // A refusal leaves earlier details alone, but an answer that can't be parsed clears them,
  // because the result is assigned before it is checked.
  athlete.details =
      AthleteDetails::fromMessageBody(msgbody.getChildByTag(Tag::kTagDetails), ksport, athlete.stPosition);
  if (!athlete.details) return false;
  if (std::string stComment = athlete.stInjuryComment(); !stComment.empty()) {
    std::vector<NewsEntry>& news = athlete.details->rgNewsEntryPlayer;
    news.insert(news.begin(), {athlete.stInjuryOrAlertHeadline(false), stComment});
  }
  return true;
}

SreqGetAthleteDetails::SreqGetAthleteDetails(const KSport* ksport, const RosterData& athlete) {
  msg.addInteger(DailyFantasyTag::kTagSport, ksport->value());
  msg.addString(Tag::kTagID, athlete.stUUIDAthlete);
  msg.addString(DailyFantasyTag::kTagTeam, athlete.stUUIDTeam);
  msg.addString(Tag::kDBOtherID, athlete.teamOpponent().stUUID);
}

SreqCreateNewTeamAndEnterIntoEvent::SreqCreateNewTeamAndEnterIntoEvent(const DailyFantasyEvent& event,
                                                                       const Roster& rgRosterData) {
  sreqDailyFantasy_cpp::addEvent(msg, event);
  // A new line-up has no id yet, so its date range and athletes are sent instead.
  msg.addInteger(DailyFantasyTag::kTagDateRange, event.kDateRange->value());
  sreqDailyFantasy_cpp::addAthletes(msg, rgRosterData);
}

SreqEnterExistingTeamIntoEvent::SreqEnterExistingTeamIntoEvent(const DailyFantasyEvent& event, Long idTeam) {
  sreqDailyFantasy_cpp::addEvent(msg, event);
  msg.addLong(Tag::kDBEntryID, idTeam);
}

SreqUpdateExistingTeam::SreqUpdateExistingTeam(const LineupSummary& lineup, const Roster& rgRosterData) {
  msg.addInteger(DailyFantasyTag::kTagSport, lineup.ksport->value());
  msg.addLong(Tag::kDBEntryID, lineup.id);
  sreqDailyFantasy_cpp::addAthletes(msg, rgRosterData);
}

std::vector<UpdatedEvent> ServerpushEventListUpdate::rgUpdatedEvent() const {
  using T = DailyFantasyTag;
  std::vector<UpdatedEvent> rgupdated;
  for (const MessageBody& child : msgbody.getChildren(Tag::kTagDetails)) {
    // An update that lacks one of these fields is skipped whole, so the reads below need no
    // defaults.
    if (!fHasAll(child, {Tag::kDBEventID, Tag::kDBStatus, T::kTagNumPlayersEntered, T::kTagSport, Tag::kDBCount}))
      continue;
    rgupdated.push_back({.idEvent = child.getLong(Tag::kDBEventID),
                         .ksport = ksportOf(child),
                         .kEventStatus = enumFromValue(child.getInteger(Tag::kDBStatus), KEventStatus::Finalized),
                         .cNumPlayers = child.getInteger(T::kTagNumPlayersEntered),
                         .cEntries = child.getInteger(Tag::kDBCount)});
  }
  return rgupdated;
}

int32_t ServerpushUpdatedUserData::cTeams(const KSport* ksport) const {
  return int32_t(std::ranges::count(msgbody.getChildren(Tag::kTagDetails), ksport, &ksportOf));
}

int32_t ServerpushUpdatedUserData::cUpdatedEntries(const KSport* ksport) const {
  // The sum is kept in 64 bits and limited only at the end. Two children with 2000000000 each add
  // up to 4000000000, which is returned as 2147483647; a negative sum is returned as 0.
  int64_t count = 0;
  for (const MessageBody& child : msgbody.getChildren(Tag::kTagCategory)) {
    if (ksportOf(child) == ksport) count += child.getInteger(Tag::kDBCount, 0);
  }
  return int32_t(std::clamp<int64_t>(count, 0, INT32_MAX));
}

}  // namespace daily_fantasy
