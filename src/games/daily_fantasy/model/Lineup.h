#pragma once

#include "games/daily_fantasy/model/RosterData.h"

namespace daily_fantasy {

// A saved line-up, without its athletes. It has no name: the player recognises it by its time and cost.
struct LineupSummary {
  static std::optional<LineupSummary> fromMessageBody(const MessageBody& body);
  FString nameUI() const;

  Long id;
  const KSport* ksport = KSport::Invalid;
  KLineupStatus klineupStatus = KLineupStatus::Open;
  int32_t salaryCostTotal = 0, cNumEntries = 0;
  const KDateRange* dateRange = KDateRange::SpecificDateTime;
  Date dateEventStart;
  std::vector<std::string> rgstDraftPosition;
};

struct Lineup : virtual Object {
  LineupSummary summary;
  int32_t salaryCostCurrent = 0;
  Roster rgRosterData;  // in the order of the slots
};

// Reads line-ups, and drops those that haven't an athlete for each slot of their sport. An athlete who is in several is
// one object.
std::vector<Ref<Lineup>> parseLineups(const MessageBody& msgbody, const SportsManager& sportsManager);

}  // namespace daily_fantasy
