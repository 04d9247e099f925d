#pragma once

#include <map>

#include "games/daily_fantasy/model/DailyFantasyEvent.h"

namespace daily_fantasy {

// The contests of one sport.
class EventManager {
 public:
  static constexpr std::size_t cMaxSummaryResults = 4;

  // An event that hasn't the sport's number of slots is dropped.
  EventManager(const MessageBody& body, const KSport* ksport, int32_t cDraftSlots);

  // One for all times, and then the first few; or none at all.
  std::vector<EventSummary> getEventSummaries() const;
  // Those that are still open, in the server's order.
  std::vector<Ref<DailyFantasyEvent>> getEvents() const;
  // False for an event that isn't known.
  bool updateEvent(const UpdatedEvent& updated);

 private:
  // The earliest game of the events that are still open.
  Date dateNextGame() const;

  const KSport* m_ksport;
  std::vector<EventSummary> m_rgeventSummary;
  std::vector<Ref<DailyFantasyEvent>> m_rgevent;
};

// A sport that is offered.
struct SportEntry {
  const KSport* ksport;
  int32_t cDraftSlots, cSalaryCap;
  std::map<std::string, Team, std::less<>> mp_id_team;
  EventManager eventManager;
};

// All that the initial data says of the sports.
class SportsManager {
 public:
  // Reads the details of one. A later word on a sport holds over an earlier one.
  void processSport(const MessageBody& bodyDetails);

  // In the server's order.
  std::vector<const KSport*> rgksport() const;
  // None, or 0, for what isn't offered.
  SportEntry* getSportentry(const KSport* ksport);
  int32_t cNumDraftSlotsForSport(const KSport* ksport) const;
  const Team* getTeamForId(std::string_view stId) const;
  // Empty for a team that isn't known.
  std::string stTeamName(std::string_view stId) const;

 private:
  std::vector<SportEntry> m_rgsportEntry;
};

}  // namespace daily_fantasy
