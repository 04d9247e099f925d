#pragma once

#include "app/room_interface/Outcome.h"
#include "games/daily_fantasy/model/EntryHistory.h"
#include "games/daily_fantasy/model/Lineup.h"
#include "games/daily_fantasy/model/SportsManager.h"
#include "games/daily_fantasy/model/Wire.h"
#include "server/gameserver/server_push/Serverpush.h"
#include "server/gameserver/server_requests/Sreq.h"
#include "server/server_objects/readChildren.h"

namespace daily_fantasy {

// The number of requests of this type that were sent. Some requests carry it as their version, which the answer
// repeats.
int32_t& cMessageID(MsgTag msgtag);

template <MsgTag msgtag, class W>
struct SreqVersioned : SreqTown<msgtag, W> {
  explicit SreqVersioned(const KSport* ksport = nullptr) {
    this->msg.addInteger(Tag::kTagVersion, ++cMessageID(msgtag));
    if (ksport) this->msg.addInteger(DailyFantasyTag::kTagSport, ksport->value());
  }
};

struct SretvalVersioned : Sretval {
  // True if a later request of the same type is under way: then its answer is the one to wait for.
  bool fOutdated() const;
  // True unless the server has refused, or the version differs. The second function compares the sport too.
  bool fSuccess() const;
  bool fSuccessForSport() const { return fSuccess() && ksportOf(msgbody) == ksportOf(msgbodyRequest); }
};

// What the player's entries have won and lost since his last visit.
struct Winnings {
  int32_t cWon = 0, cLost = 0, cRefunded = 0;
  double coinWon = 0, coinLost = 0, coinRefunded = 0;

  bool fDue() const { return cWon > 0 || cLost > 0 || cRefunded > 0; }
  double coinTotal() const { return coinWon + coinRefunded; }
};

struct SretvalInitialData : Sretval {
  explicit SretvalInitialData(const Sretval& sretval);
  Outcome outcome() const { return fSuccess ? Outcome::won({winnings.coinTotal()}) : Outcome::refused(); }

  bool fSuccess = !fRefused(msgbody);
  uint32_t tutorialBitmask = msgbody.getLong(Tag::kDBTutorial, {}).toUint();
  SportsManager sportsManager;
  Winnings winnings;
};
struct SreqGetInitialData : SreqTown<DailyFantasyMsgTag::kMessageGetInitialData, SretvalInitialData> {};

struct SreqUpdateTutorialState : SreqTown<DailyFantasyMsgTag::kMessageUpdateTutorialState> {
  explicit SreqUpdateTutorialState(uint32_t tutorialBitmask) {
    msg.addLong(Tag::kDBTutorial, Long::fromUint(tutorialBitmask));
  }
};

// The answer to requests for athletes: those of a contest, those who may join a saved line-up, or those in one.
struct SretvalParseRoster : SretvalVersioned {
  // The athletes; none after any failure.
  std::optional<Roster> rgRosterData(const SportsManager& sportsManager) const {
    return fSuccessForSport() ? parseRoster(msgbody, sportsManager) : std::nullopt;
  }
};
struct SreqGetRosterForEvent : SreqVersioned<DailyFantasyMsgTag::kMessageGetRosterForEvent, SretvalParseRoster> {
  explicit SreqGetRosterForEvent(const DailyFantasyEvent& event) : SreqVersioned(event.ksport) {
    msg.addLong(Tag::kDBEventID, event.id);
  }
};
struct SreqGetRosterForUpdatingTeam
    : SreqVersioned<DailyFantasyMsgTag::kMessageGetRosterListForUpdatingTeam, SretvalParseRoster> {
  explicit SreqGetRosterForUpdatingTeam(const LineupSummary& lineup) : SreqVersioned(lineup.ksport) {
    msg.addLong(Tag::kDBEntryID, lineup.id);
  }
};
struct SreqGetRosterForTeam : SreqVersioned<DailyFantasyMsgTag::kMessageGetRosterForTeam, SretvalParseRoster> {
  SreqGetRosterForTeam(const KSport* ksport, Long teamId) : SreqVersioned(ksport) {
    msg.addLong(Tag::kTagValue, teamId);
  }
};

struct SretvalLineupSummariesForEvent : SretvalVersioned {
  std::vector<LineupSummary> rgLineupSummary() const;
};
struct SreqGetLineupSummariesForEvent
    : SreqVersioned<DailyFantasyMsgTag::kMessageGetLineupSummariesForEvent, SretvalLineupSummariesForEvent> {
  explicit SreqGetLineupSummariesForEvent(const DailyFantasyEvent& event) : SreqVersioned(event.ksport) {
    msg.addLong(Tag::kDBEventID, event.id);
  }
};

struct SretvalAllFantasyTeams : SretvalVersioned {
  std::vector<Ref<Lineup>> getAllLineups(const SportsManager& sportsManager) const {
    return parseLineups(msgbody, sportsManager);
  }
};
struct SreqGetAllFantasyTeams : SreqVersioned<DailyFantasyMsgTag::kMessageGetAllFantasyTeams, SretvalAllFantasyTeams> {
};

struct SretvalAthleteDetails : Sretval {
  // Gives the details to the athlete who was asked for, with his injury as the first news. Returns false after any
  // failure.
  bool storeIn(RosterData& athlete, const KSport* ksport) const;
};
struct SreqGetAthleteDetails : SreqTown<DailyFantasyMsgTag::kMessageGetAthleteDetails, SretvalAthleteDetails> {
  SreqGetAthleteDetails(const KSport* ksport, const RosterData& athlete);
};

struct SretvalTeamSubmission : Sretval {
  Outcome outcome() const { return fSuccess ? Outcome::won() : Outcome::refused(); }

  bool fSuccess = !fRefused(msgbody);
  KEventEntryResult kEventEntryResult =
      enumFromValue(msgbody.getInteger(Tag::kTagResult, 0), KEventEntryResult::Locked);
};
struct SreqCreateNewTeamAndEnterIntoEvent
    : SreqTown<DailyFantasyMsgTag::kMessageCreateNewTeamAndEnterIntoEvent, SretvalTeamSubmission> {
  SreqCreateNewTeamAndEnterIntoEvent(const DailyFantasyEvent& event, const Roster& rgRosterData);
};
struct SreqEnterExistingTeamIntoEvent
    : SreqTown<DailyFantasyMsgTag::kMessageEnterTeamIntoEvent, SretvalTeamSubmission> {
  SreqEnterExistingTeamIntoEvent(const DailyFantasyEvent& event, Long idTeam);
};
struct SreqUpdateExistingTeam : SreqTown<DailyFantasyMsgTag::kMessageUpdateTeam, SretvalTeamSubmission> {
  SreqUpdateExistingTeam(const LineupSummary& lineup, const Roster& rgRosterData);
};

struct SretvalEntryHistory : Sretval {
  bool fSuccess = !fRefused(msgbody);
  std::vector<Ref<EntryHistory>> rgEntryHistory =
      readChildren(msgbody, Tag::kTagDetails, [](const MessageBody& child) { return make<EntryHistory>(child); });
};
struct SreqGetEntryHistory : SreqTown<DailyFantasyMsgTag::kMessageGetEntryHistory, SretvalEntryHistory> {};

struct SretvalEntryDetailedResults : SretvalVersioned {
  // The results; none after any failure.
  Ref<DetailedResults> results(const EntryHistory& entry, const SportsManager& sportsManager) const {
    return fSuccess() ? DetailedResults::fromMessageBody(msgbody, entry, sportsManager) : nullptr;
  }
};
struct SreqGetEntryDetailedResults
    : SreqVersioned<DailyFantasyMsgTag::kMessageGetEntryDetailedResults, SretvalEntryDetailedResults> {
  explicit SreqGetEntryDetailedResults(const EntryHistory& entry) : SreqVersioned(entry.ksport) {
    msg.addLong(Tag::kDBID, entry.idEntry);
  }
};

struct ServerpushEventListUpdate : Serverpush<DailyFantasyMsgTag::kMessageEventListUpdate> {
  std::vector<UpdatedEvent> rgUpdatedEvent() const;
};

struct ServerpushUpdatedUserData : Serverpush<DailyFantasyMsgTag::kMessageGetUpdatedUserData> {
  // How many of a sport's line-ups have a problem, and how many of its entries have a new status.
  int32_t cTeams(const KSport* ksport) const;
  int32_t cUpdatedEntries(const KSport* ksport) const;
};

}  // namespace daily_fantasy
