#pragma once

#include <map>

#include "games/daily_fantasy/model/DailyFantasyEvent.h"

namespace daily_fantasy {

// The contests of one sport.
class EventManager {
 public:
  static constexpr std::size_t cMaxSummaryResults = 4;

  // Reads the events. One whose number of slots isn't that of the sport is dropped.
  EventManager(const MessageBody& body, const KSport* ksport, int32_t cDraftSlots);

  // The tabs of the list: one for all start times, and one for each of the next few. Empty if there are no events.
  std::vector<EventSummary> getEventSummaries() const;
  // The events that are still open, in the server's order.
  std::vector<Ref<DailyFantasyEvent>> getEvents() const;
  // Updates an event. Returns false if it isn't known.
  bool updateEvent(const UpdatedEvent& updated);

 private:
  // When the earliest game of the open events starts.
  Date dateNextGame() const;

  const KSport* m_ksport;
  std::vector<EventSummary> m_rgeventSummary;
  std::vector<Ref<DailyFantasyEvent>> m_rgevent;
};

// A sport that is offered, with its contests and line-ups.
struct SportEntry {
  const KSport* ksport;
  int32_t cDraftSlots, cSalaryCap;
  std::map<std::string, Team, std::less<>> mp_id_team;
  EventManager eventManager;
};

// The sports, their teams and their contests, as the initial data describes them.
class SportsManager {
 public:
  // Reads the details of a sport. They replace those that were read before.
  void processSport(const MessageBody& bodyDetails);

  // The sports on offer, in the server's order.
  std::vector<const KSport*> rgksport() const;
  // These functions give none, or 0, for a sport or team that isn't offered.
  SportEntry* getSportentry(const KSport* ksport);
  int32_t cNumDraftSlotsForSport(const KSport* ksport) const;
  const Team* getTeamForId(std::string_view stId) const;
  // A team's name; empty for a team that isn't known.
  std::string stTeamName(std::string_view stId) const;

 private:
  std::vector<SportEntry> m_rgsportEntry;
};

}  // namespace daily_fantasy
