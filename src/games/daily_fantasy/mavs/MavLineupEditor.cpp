/*
 * Runs the picking of athletes for a line-up. `start` asks for the roster, whose answer becomes
 * the rows; selecting a slot, searching or filtering then works out anew which rows are shown, and
 * fires a trigger for the views. Picks are checked against the draft before they are stored, and
 * the selection moves on to the next open slot. The selected slot is shared state: what is listed,
 * what can be tapped and where a pick lands all depend on it. Failures end in one function, which
 * also ends the wait.
 */
#include "games/daily_fantasy/mavs/MavLineupEditor.h"

#include "app/room_interface/Round.h"
#include "core/debugging/Output.h"
#include "core/helpers/HelperNumber.h"
#include "core/helpers/HelperString.h"
#include "core/helpers/PRandom.h"
#include "games/daily_fantasy/model/AutoDraft.h"

namespace daily_fantasy {

// An open slot has no athlete, and gives an empty value for each column, as does an unknown index.
// Points and salary stay numbers instead of text.
ColumnValue AthleteListData::getDataValueByIndex(int32_t index) const {
  if (!rosterData) return {};
  switch (index) {
    case kPosition:
      return stPositionDisplay.toString();
    case kName:
      return rosterData->stFullName();
    case kMatchup:
      return rosterData->formatMatchup();
    case kPoints:
      return rosterData->ptsAverageFPPG;
    case kSalary:
      return double(rosterData->salary);
    default:
      return {};
  }
}

// `lineupEdited` stays null here, as `event` does in the other constructor. The rest of the class
// tells the two uses apart by that.
MavLineupEditor::MavLineupEditor(MavRoomDailyFantasy* mavRoom, DailyFantasyEvent* event)
    : Mav(mavRoom),
      mavRoom(mavRoom),
      ksport(event->ksport),
      event(event),
      m_draft(event->rgstDraftPosition, mavRoom->sportEntry()->cSalaryCap) {}

MavLineupEditor::MavLineupEditor(MavRoomDailyFantasy* mavRoom, Lineup* lineup)
    : Mav(mavRoom),
      mavRoom(mavRoom),
      ksport(lineup->summary.ksport),
      lineupEdited(lineup),
      m_draft(lineup->summary.rgstDraftPosition, mavRoom->sportEntry()->cSalaryCap) {}

MavLineupEditor::~MavLineupEditor() = default;

void MavLineupEditor::start() {
  m_round = make<Round>(this, "DailyFantasy Entrance Fee");
  Callback<void(const SretvalParseRoster&)> onRoster{this, &MavLineupEditor::receivedRosterForEvent};
  if (event) {
    stLoading_(DFSCommon::st("mainview.loading_athletes"));
    SreqGetRosterForEvent(*event).send(this, onRoster, {this, &MavLineupEditor::onRosterFailed});
    SreqGetLineupSummariesForEvent(*event).send(this, {this, &MavLineupEditor::receivedLineupSummaries},
                                                {this, &MavLineupEditor::onSummariesDone});
  } else {
    // The saved picks are put in place at once. The roster asked for below only brings the
    // athletes who could replace them.
    rosterRetrievedForSelectedLineup(lineupEdited->rgRosterData, 0);
    stLoading_(DFSCommon::st("mainview.getting_lineup"));
    SreqGetRosterForUpdatingTeam(lineupEdited->summary).send(this, onRoster, {this, &MavLineupEditor::onRosterFailed});
  }
}

FString MavLineupEditor::stHeader() const {
  const KDateRange* kDateRange = event ? event->kDateRange : lineupEdited->summary.dateRange;
  Date date = event ? event->dateEventStartTimeUTC : lineupEdited->summary.dateEventStart;
  // Only a specific time is written out as a date. Other ranges have a short name of their own,
  // which is the same for a contest and a saved line-up.
  if (kDateRange != KDateRange::SpecificDateTime) return kDateRange->stAbbreviated(date);
  std::string stDate = SportsCommon::formatDate(date, false, true);
  return event ? DFSCommon::st("mainview.event.2", stDate) : DFSCommon::st("mainview.updating_lineup.2", stDate);
}

void MavLineupEditor::receivedRosterForEvent(const SretvalParseRoster& sretval) {
  // An outdated answer is dropped without ending the wait, since a newer request is still open.
  if (sretval.fOutdated()) return;
  std::optional<Roster> roster = sretval.rgRosterData(mavRoom->sportsManager());
  if (!roster) return onRosterFailed();
  for (RosterData* athlete : *roster) m_rgrow.push_back(make<AthleteListData>(athlete, FS(athlete->stPosition)));
  selectSlot(0);
  // For a contest the wait goes on, because the summaries of saved line-ups were asked for as
  // well.
  if (lineupEdited) stLoading_({});
  fire(trig_rosterArrived);
}

// Without a roster nothing can be drafted, so the dialog's callback closes the whole editor.
void MavLineupEditor::onRosterFailed() {
  stLoading_({});
  mavRoom->showErrorDialog(DFSCommon::st("gamelogic.roster_event_error"),
                           {mavRoom, &MavRoomDailyFantasy::closeTeamEditorView, true});
}

// The slot and the empty search must be set before the rows are worked out, as both decide what is
// listed. The triggers come last, so that listeners find rows that match the new slot.
void MavLineupEditor::selectSlot(int32_t islot) {
  m_iSelected = islot;
  stSearchInput_("");
  showRows();
  fire(trig_draftChanged);
  fire(trig_slotSelected);
}

void MavLineupEditor::search(const std::string& stInput) {
  if (stInput == stSearchInput()) return;
  stSearchInput_(stInput);
  showRows();
}

void MavLineupEditor::setFiltered(bool fFiltered) {
  s_fFiltered = fFiltered;
  showRows();
}

// The filter only matters in baseball. There a pitcher's slot lists those who are marked as
// probable, and any other slot those whose status is Active.
bool MavLineupEditor::fListedForSlot(const RosterData& athlete) const {
  if (!m_draft.fAccepts(m_iSelected, athlete)) return false;
  if (ksport != KSport::ProBaseball || !s_fFiltered) return true;
  bool fPitcherSlot = DFSCommon::fPitcher(m_draft.rgstDraftPosition[m_iSelected]);
  return fPitcherSlot ? athlete.fProbable : athlete.kAthleteStatus == KAthleteStatus::Active;
}

// A search looks through the whole roster by name, beyond the slot and the filter, and rows from
// outside are marked in `fOtherResult`. The mark is renewed for hidden rows too, since it depends
// on the slot. The query is trimmed and put in lower case, so " Smi" finds "Smith", and blanks
// alone count as no search.
void MavLineupEditor::showRows() {
  std::string stQuery = lowerCase(HelperString::trim(stSearchInput()));
  m_fSearching = !stQuery.empty();
  m_rgrowShown.clear();
  for (AthleteListData* row : m_rgrow) {
    row->fOtherResult = !fListedForSlot(*row->rosterData);
    bool fShown =
        m_fSearching ? HelperString::contains(lowerCase(row->rosterData->stFullName()), stQuery) : !row->fOtherResult;
    if (fShown) m_rgrowShown.push_back(row);
  }
  fire(trig_rowsChanged);
}

// Whether an athlete can be tapped. Those whom a search has found always can: if one is too expensive, the player is
// told by how much.
bool MavLineupEditor::fDraftable(const AthleteListData& row) const {
  if (m_fSearching && !row.fOtherResult) return true;
  // With 5000 available, an athlete at 6000 can't be tapped in the plain list, but can if a search
  // finds him within the slot's list. One found outside it must pass both tests here.
  return fFitsSlot(row) && row.rosterData->salary <= m_draft.cSalaryAvailable(m_iSelected);
}

void MavLineupEditor::pick(AthleteListData* row) {
  if (!row->rosterData->fHasInjury()) return addToDraftedList(row);
  mavRoom->showNotice({.stHeader = DFSCommon::st("common.warning"),
                       .stBody = DFSCommon::st("lineupeditor.injured_confirm"),
                       .functionOK = {this, &MavLineupEditor::addToDraftedList, row},
                       .fCancel = true});
}

// Checks everything again, since the player may have taken a while to confirm an injured athlete.
// A wait or a wrong position ends the pick silently, while a duplicate or too high a salary is
// explained.
void MavLineupEditor::addToDraftedList(AthleteListData* row) {
  RosterData* athlete = row->rosterData;
  if (stLoading() || !fFitsSlot(*row)) return;
  // Finding him in the selected slot itself is no duplicate, so his row for another game can
  // replace the one picked.
  if (int32_t islot = m_draft.slotOf(*athlete); islot >= 0 && islot != m_iSelected) {
    return onFailed(DFSCommon::st("lineupeditor.duplicate_draft"));
  }
  // With 8200 available, a salary of 9000 gives an excess of 800, which the message names.
  if (int64_t excess = athlete->salary - m_draft.cSalaryAvailable(m_iSelected); excess > 0) {
    return onFailed(DFSCommon::st("lineupeditor.exceeded_salary_cap", HelperNumber::format(double(excess))));
  }
  Output::trace(this, "Athlete UUID: ", athlete->stUUIDAthlete, ", game UUID: ", athlete->stUUIDGame,
                ", team ID: ", athlete->stUUIDTeam);
  m_draft.slots[m_iSelected] = athlete;
  markChanged();
  int32_t inext = m_draft.iNextUndraftedItem(m_iSelected);
  // `selectSlot` fires `trig_draftChanged` itself, so it is fired here only when no slot is open.
  inext >= 0 ? selectSlot(inext) : fire(trig_draftChanged);
  fire(trig_picked);
}

// A changed line-up is no longer the saved one that was chosen, so the choice goes back to 0, the
// one in the making. That one can only be submitted with `m_fChanged` set.
void MavLineupEditor::markChanged() {
  m_fChanged = true;
  m_iChoice = 0;
}

void MavLineupEditor::command_auto() {
  m_draft.fFull() ? onFailed(DFSCommon::st("lineupeditor.manager_full")) : fire(trig_chooseStrategy);
}

void MavLineupEditor::autoDraft(int32_t istrategy) {
  Roster roster;
  // Takes the whole roster and not the rows on show, so a search or the filter doesn't narrow the
  // auto-draft.
  for (AthleteListData* row : m_rgrow) roster.push_back(row->rosterData);
  int32_t cfilledBefore = m_draft.cSlotsFilled();
  PRandom random(randomIndex(INT32_MAX));
  AutoDraft(ksport, m_draft.rgstDraftPosition, roster).run(m_draft, istrategy, random);
  // The run may fill only some of the open slots. If it goes from 3 to 8 of 9, the new picks are
  // kept and marked as a change, and the player is still told that the line-up is not full.
  if (m_draft.cSlotsFilled() > cfilledBefore) {
    markChanged();
    selectSlot(0);
  }
  if (!m_draft.fFull()) onFailed(DFSCommon::st("lineupeditor.manager.salary_error"));
}

void MavLineupEditor::command_trash() {
  mavRoom->showNotice({.stHeader = DFSCommon::st("common.confirm"),
                       .stBody = DFSCommon::st("lineupeditor.trash_confirm"),
                       .functionOK = {this, &MavLineupEditor::clearLineup},
                       .fCancel = true});
}

// An emptied line-up counts as unchanged, since it holds no work that could be lost.
void MavLineupEditor::clearLineup() {
  m_draft.clear();
  m_fChanged = false;
  m_iChoice = 0;
  selectSlot(0);
}

void MavLineupEditor::retrieveAthleteStats(AthleteListData* row, bool fNews) {
  // Kept in a member because the details may have to be fetched first, and `onAthleteDetails`
  // passes it back in when it calls this function again.
  m_fInspectingNews = fNews;
  if (!row->rosterData->fRetrievedDetails()) {
    stLoading_(DFSCommon::st("lineupeditor.getting_athlete_details"));
    SreqGetAthleteDetails(ksport, *row->rosterData)
        .send(this, {this, &MavLineupEditor::onAthleteDetails, row},
              {this, &MavLineupEditor::onFailed, DFSCommon::st("gamelogic.athlete_details_error")});
    return;
  }
  // Reached only once the details are there, so a failed request doesn't count as having seen the
  // statistics.
  mavRoom->setTutorialSeen(TUTORIAL_ATHLETE_STATS);
  rowInspected_(row);
}

void MavLineupEditor::onAthleteDetails(AthleteListData* row, const SretvalAthleteDetails& sretval) {
  if (!sretval.storeIn(*row->rosterData, ksport)) return onFailed(DFSCommon::st("gamelogic.athlete_details_error"));
  stLoading_({});
  // This second call shows the row only if `storeIn` has made `fRetrievedDetails` true. Otherwise
  // it would send the request again.
  retrieveAthleteStats(row, m_fInspectingNews);
}

void MavLineupEditor::command_closeStats() {
  rowInspected_(nullptr);
}

void MavLineupEditor::command_pickInspected() {
  // The row is held before closing, which sets `rowInspected` to null.
  Ref<AthleteListData> row = rowInspected();
  command_closeStats();
  if (row) pick(row);
}

// The wait must end here, because no athlete can be picked while `stLoading` is set.
void MavLineupEditor::onFailed(const FString& stMessage) {
  stLoading_({});
  mavRoom->showErrorDialog(stMessage);
}

}  // namespace daily_fantasy
