/*
 * Reads saved line-ups from a message and names them for the player. A line-up arrives in two
 * parts, a summary and a list of athletes, which `parseLineups` joins by the line-up's id. The
 * SportsManager must already know the sport and its teams, or the line-up is dropped.
 */
#include "games/daily_fantasy/model/Lineup.h"

#include "core/helpers/HelperNumber.h"
#include "games/daily_fantasy/model/SportsManager.h"
#include "games/daily_fantasy/model/Wire.h"

namespace daily_fantasy {

std::optional<LineupSummary> LineupSummary::fromMessageBody(const MessageBody& body) {
  if (!fHasAll(body, {Tag::kDBID, Tag::kDBStatus, Tag::kTagMoney, Tag::kTagDuration, Tag::kDBTime, Tag::kDBPosition})) {
    return std::nullopt;
  }
  return LineupSummary{.id = body.getLong(Tag::kDBID),
                       .ksport = ksportOf(body),
                       .klineupStatus = enumFromValue(body.getInteger(Tag::kDBStatus), KLineupStatus::Locked),
                       .salaryCostTotal = body.getInteger(Tag::kTagMoney),
                       .cNumEntries = body.getInteger(Tag::kDBCount, 0),
                       .dateRange = KDateRange::fromValue(body.getInteger(Tag::kTagDuration)),
                       .dateEventStart = body.getDate(Tag::kDBTime),
                       .rgstDraftPosition = DFSCommon::rgDraftPosition(body.getString(Tag::kDBPosition))};
}

FString LineupSummary::nameUI() const {
  bool fSpecific = dateRange == KDateRange::SpecificDateTime;
  // A specific range has no telling name of its own, so the start date takes its place before the
  // cost.
  return FS(text(fSpecific ? SportsCommon::formatDate(dateEventStart) : dateRange->toString(), ' ',
                 DFSCommon::st("lineupsummary.suffix", HelperInt::format(salaryCostTotal)).toString()));
}

std::vector<Ref<Lineup>> parseLineups(const MessageBody& msgbody, const SportsManager& sportsManager) {
  std::map<Long, MessageBody> mp_id_list;
  for (const MessageBody& list : msgbody.getChildren(Tag::kTagList)) {
    // If two lists name the same line-up, the later one replaces the earlier.
    if (list.fHasField(Tag::kTagGroup)) mp_id_list[list.getLong(Tag::kTagGroup)] = list;
  }
  std::vector<Ref<Lineup>> rglineup;
  std::map<Long, Ref<RosterData>> mp_id_row;
  for (const MessageBody& child : msgbody.getChildren(Tag::kTagDetails)) {
    std::optional<LineupSummary> summary = LineupSummary::fromMessageBody(child);
    if (!summary || !mp_id_list.contains(summary->id)) continue;
    // Extracting the list uses it up, so a second summary with the same id is skipped.
    MessageBody list = mp_id_list.extract(summary->id).mapped();
    std::optional<Roster> roster = parseRoster(list, sportsManager);
    // An unknown sport has 0 slots, which an empty roster would match without the separate test. A
    // repeated athlete counts once, so 9 rows with one repeat don't fill 9 slots.
    if (!roster || roster->empty() || std::ssize(*roster) != sportsManager.cNumDraftSlotsForSport(summary->ksport))
      continue;

    Lineup& lineup = *rglineup.emplace_back(make<Lineup>());
    lineup.summary = *summary;
    lineup.salaryCostCurrent = list.getInteger(Tag::kTagMoney, 0);
    for (const Ref<RosterData>& row : *roster) {
      // `emplace` keeps the first row for an id, and later line-ups share that object.
      lineup.rgRosterData.push_back(mp_id_row.emplace(row->idAthleteInDatabase, row).first->second);
    }
  }
  return rglineup;
}

}  // namespace daily_fantasy
