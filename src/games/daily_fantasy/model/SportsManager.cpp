/*
 * Keeps what the server says about each sport: its draft slots, salary cap, teams and contests.
 * `processSport` builds a complete entry from one message and adds it or puts it in place of the
 * old one. Each entry has an EventManager, which filters, sums up and updates the sport's events.
 * Reading rosters and line-ups relies on the teams and slot counts stored here, so `processSport`
 * must run first.
 */
#include "games/daily_fantasy/model/SportsManager.h"

#include "core/debugging/Output.h"
#include "core/helpers/HelperNumber.h"
#include "games/daily_fantasy/model/Wire.h"

namespace daily_fantasy {

EventManager::EventManager(const MessageBody& body, const KSport* ksport, int32_t cDraftSlots) : m_ksport(ksport) {
  for (const MessageBody& child : body.getChildren(Tag::kDBSummary)) {
    if (auto summary = EventSummary::fromMessageBody(child, ksport)) m_rgeventSummary.push_back(std::move(*summary));
  }
  for (const MessageBody& child : body.getChildren(Tag::kDBTournaments)) {
    Ref<DailyFantasyEvent> event = DailyFantasyEvent::fromMessageBody(child, ksport);
    // An event is kept only if it has as many draft positions as its sport has slots; one with 8
    // positions is left out if the sport has 9.
    if (event && std::ssize(event->rgstDraftPosition) == cDraftSlots) {
      m_rgevent.push_back(event);
    } else {
      Output::warn("DailyFantasy", "A fantasy event of ", ksport->toString(), " makes no sense, and is left out");
    }
  }
}

std::vector<EventSummary> EventManager::getEventSummaries() const {
  std::vector<const KEventType*> rgkEventType = KEventType::eventTypesForSport(m_ksport);
  if (rgkEventType.empty()) return {};

  std::vector<EventSummary> rgsummary;
  EventSummary total{.dateFirstGameStartTimeUTC = dateNextGame()};
  for (const EventSummary& summary : m_rgeventSummary) {
    // Matchups are taken from every summary, even those skipped below, which is why the loop goes
    // on after the list is full.
    total.addMatchups(summary.rgmatchup);
    if (summary.kEventType != rgkEventType[0] || rgsummary.size() == cMaxSummaryResults) continue;
    // Added as double, because an int32_t sum that overflows is undefined.
    total.cNumGamesInEvent = HelperNumber::wrapToInt(double(total.cNumGamesInEvent) + summary.cNumGamesInEvent);
    total.kDateRange = summary.kDateRange;
    rgsummary.push_back(summary);
  }
  // The total goes in front and isn't counted in the limit, so the result can have one row more
  // than `cMaxSummaryResults`. Without any summary there is no total either.
  if (!rgsummary.empty()) rgsummary.insert(rgsummary.begin(), total);
  return rgsummary;
}

// Finds the earliest start among the open events. A summary for the same time supplies the date of
// its first game; otherwise the event's own start counts. `Date()` means that none has been found,
// and is returned if no event is open.
Date EventManager::dateNextGame() const {
  Date dateNext;
  for (const DailyFantasyEvent* event : getEvents()) {
    auto summary =
        std::ranges::find_if(m_rgeventSummary, [&](const EventSummary& each) { return each.hasSameTimeAs(*event); });
    Date date = summary == m_rgeventSummary.end() ? event->dateEventStartTimeUTC : summary->dateFirstGameStartTimeUTC;
    if (dateNext == Date() || date < dateNext) dateNext = date;
  }
  return dateNext;
}

std::vector<Ref<DailyFantasyEvent>> EventManager::getEvents() const {
  // Copies the list but shares the events, so the filter leaves `m_rgevent` complete and
  // `updateEvent` can still find an event that has closed.
  std::vector<Ref<DailyFantasyEvent>> rgevent = m_rgevent;
  std::erase_if(rgevent, [](DailyFantasyEvent* event) { return event->kEventStatus != KEventStatus::Open; });
  return rgevent;
}

bool EventManager::updateEvent(const UpdatedEvent& updated) {
  for (DailyFantasyEvent* event : m_rgevent) {
    if (event->id != updated.idEvent) continue;
    // Changes the shared object, so everyone who holds this event sees the new status and counts.
    event->kEventStatus = updated.kEventStatus;
    event->cEntered = updated.cNumPlayers;
    event->cUserEntries = updated.cEntries;
    return true;
  }
  return false;
}

void SportsManager::processSport(const MessageBody& bodyDetails) {
  MessageBody body = bodyDetails.getChildByTag(DailyFantasyTag::kTagSport);
  const KSport* ksport = KSport::fromValue(body.getInteger(Tag::kTagID, 0));
  // A sport that is unknown or switched off is ignored, and an entry stored earlier stays as it
  // is.
  if (ksport == KSport::Invalid || !body.getBoolean(Tag::kTagValue, false)) return;

  int32_t cDraftSlots = body.getInteger(Tag::kTagPosition, 0);
  SportEntry entry{.ksport = ksport,
                   .cDraftSlots = cDraftSlots,
                   .cSalaryCap = body.getInteger(Tag::kTagMoney, 0),
                   .eventManager = EventManager(bodyDetails, ksport, cDraftSlots)};
  for (const MessageBody& child : bodyDetails.getChildren(DailyFantasyTag::kTagTeam)) {
    auto read = [&](Tag tag) { return child.getString(tag, ""); };
    Team team{read(Tag::kTagID), read(Tag::kTagName), read(Tag::kDBPosA), ksport};
    // A team without an id, name or alias is left out, and games that refer to it can't be read.
    if (!team.stUUID.empty() && !team.stFullName.empty() && !team.stAlias.empty()) entry.mp_id_team[team.stUUID] = team;
  }
  // Replacing the entry in place keeps the order of the sports, but invalidates team pointers from
  // `getTeamForId`.
  if (SportEntry* known = getSportentry(ksport)) {
    *known = std::move(entry);
  } else {
    m_rgsportEntry.push_back(std::move(entry));
  }
}

std::vector<const KSport*> SportsManager::rgksport() const {
  std::vector<const KSport*> rgksport;
  for (const SportEntry& entry : m_rgsportEntry) rgksport.push_back(entry.ksport);
  return rgksport;
}

SportEntry* SportsManager::getSportentry(const KSport* ksport) {
  auto found = std::ranges::find(m_rgsportEntry, ksport, &SportEntry::ksport);
  return found == m_rgsportEntry.end() ? nullptr : &*found;
}

int32_t SportsManager::cNumDraftSlotsForSport(const KSport* ksport) const {
  auto found = std::ranges::find(m_rgsportEntry, ksport, &SportEntry::ksport);
  // The 0 for an unknown sport makes `parseLineups` drop its line-ups.
  return found == m_rgsportEntry.end() ? 0 : found->cDraftSlots;
}

const Team* SportsManager::getTeamForId(std::string_view stId) const {
  // The id alone decides, without the sport: the first entry that has it wins.
  for (const SportEntry& entry : m_rgsportEntry) {
    if (auto found = entry.mp_id_team.find(stId); found != entry.mp_id_team.end()) return &found->second;
  }
  return nullptr;
}

std::string SportsManager::stTeamName(std::string_view stId) const {
  const Team* team = getTeamForId(stId);
  return team ? team->stFullName : "";
}

}  // namespace daily_fantasy
