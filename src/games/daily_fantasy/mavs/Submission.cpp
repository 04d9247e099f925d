// The part of `MavLineupEditor` that handles saved line-ups and sends a line-up.

#include "app/room_interface/Round.h"
#include "games/daily_fantasy/mavs/MavLineupEditor.h"

namespace daily_fantasy {

namespace submission_cpp {

constexpr std::size_t kProblemsTold = 5;
constexpr int32_t kDtickSuccessShown = 2000;

}  // namespace submission_cpp

void MavLineupEditor::receivedLineupSummaries(const SretvalLineupSummariesForEvent& sretval) {
  m_rgLineupSummary = sretval.rgLineupSummary();
  onSummariesDone();
}

void MavLineupEditor::onSummariesDone() {
  stLoading_({});
  fire(trig_summariesArrived);
}

std::vector<FString> MavLineupEditor::rgstChoice() const {
  std::vector<FString> rgst{FS(text(DFSCommon::st("lineupsummary.new").toString(), fLineupModified() ? "*" : ""))};
  for (const LineupSummary& summary : m_rgLineupSummary) rgst.push_back(summary.nameUI());
  return rgst;
}

void MavLineupEditor::choose(int32_t ichoice) {
  if (ichoice == m_iChoice) return;
  if (!fLineupModified()) return changeLineup(ichoice);
  mavRoom->showNotice({.stHeader = DFSCommon::st("common.confirm"),
                       .stBody = DFSCommon::st("lineupeditor.lose_changes"),
                       .functionOK = {this, &MavLineupEditor::changeLineup, ichoice},
                       .fCancel = true});
}

// Loads a saved line-up. It becomes the chosen one when the slots show it.
void MavLineupEditor::changeLineup(int32_t ichoice) {
  if (ichoice == 0) return clearLineup();
  stLoading_(DFSCommon::st("lineupeditor.getting_lineup"));
  SreqGetRosterForTeam(ksport, m_rgLineupSummary[ichoice - 1].id)
      .send(this, {this, &MavLineupEditor::onSavedLineup, ichoice},
            {this, &MavLineupEditor::onFailed, DFSCommon::st("lineupeditor.lineup_error")});
}

void MavLineupEditor::onSavedLineup(int32_t ichoice, const SretvalParseRoster& sretval) {
  if (sretval.fOutdated()) return;
  stLoading_({});
  rosterRetrievedForSelectedLineup(sretval.rgRosterData(mavRoom->sportsManager()).value_or(Roster()), ichoice);
}

void MavLineupEditor::rosterRetrievedForSelectedLineup(const Roster& lineup, int32_t ichoice) {
  if (!m_draft.load(lineup)) return onFailed(DFSCommon::st("lineupeditor.lineup_error"));
  m_fChanged = false;
  m_iChoice = ichoice;
  tellProblems(lineup);
  selectSlot(0);
}

void MavLineupEditor::tellProblems(const Roster& lineup) {
  std::vector<FString> rgstProblem;
  for (const RosterData* athlete : lineup) {
    FString stProblem = athlete->fInvalid ? athlete->stProblem(mavRoom->sportsManager()) : FString();
    if (stProblem && rgstProblem.size() < submission_cpp::kProblemsTold) rgstProblem.push_back(stProblem);
  }
  if (rgstProblem.empty()) return;
  if (rgstProblem.size() == 1) return onFailed(DFSCommon::st("lineupeditor.invalid_single", rgstProblem[0]));
  std::string st = DFSCommon::st("lineupeditor.invalid_multiple").toString();
  for (const FString& stProblem : rgstProblem) st += text("\n\n", stProblem.toString());
  onFailed(FS(st));
}

void MavLineupEditor::command_submit() {
  if (!fCanSubmit() || stLoading()) return;
  if (event) {
    if (mavRoom->checkCanPay(event->coinEntryFee.toNumber())) fire(trig_confirmEntry);
    return;
  }
  int32_t centry = lineupEdited->summary.cNumEntries;
  mavRoom->showNotice({.stHeader = DFSCommon::st("common.help"),
                       .stBody = centry == 1
                                     ? DFSCommon::st("lineupeditor.submit_confirm_editing_existing_singular", centry)
                                     : DFSCommon::st("lineupeditor.submit_confirm_editing_existing_plural", centry),
                       .functionOK = {this, &MavLineupEditor::command_doSubmit},
                       .fCancel = true});
}

void MavLineupEditor::command_doSubmit() {
  if (!fCanSubmit() || stLoading()) return;
  stLoading_(DFSCommon::st("lineupeditor.submitting_lineup"));
  Callback<void(const SretvalTeamSubmission&)> onAnswer{this, &MavLineupEditor::handleTeamSubmissionStatusCode};
  Callback<void()> onNoAnswer{this, &MavLineupEditor::onSubmissionUnanswered};
  if (lineupEdited) {
    SreqUpdateExistingTeam(lineupEdited->summary, m_draft.slots).send(this, onAnswer, onNoAnswer);
    return;
  }
  m_cEnteredBefore = event->cEntered;
  m_cUserEntriesBefore = event->cUserEntries;
  Money fee{event->coinEntryFee.toNumber()};
  if (m_iChoice == 0) {
    m_round->bet(fee, SreqCreateNewTeamAndEnterIntoEvent(*event, m_draft.slots), onAnswer, onNoAnswer);
  } else {
    m_round->bet(fee, SreqEnterExistingTeamIntoEvent(*event, m_rgLineupSummary[m_iChoice - 1].id), onAnswer,
                 onNoAnswer);
  }
}

void MavLineupEditor::handleTeamSubmissionStatusCode(const SretvalTeamSubmission& sretval) {
  sretval.fSuccess ? onSubmitted() : onFailed(stErrorMessage(sretval.kEventEntryResult));
}

// Called without an answer. If the event's own number of entries has increased, the entry has succeeded. It is never
// sent again without asking the player.
void MavLineupEditor::onSubmissionUnanswered() {
  if (event && event->cUserEntries > m_cUserEntriesBefore) return onSubmitted();
  onFailed(DFSCommon::st("lineupeditor.submit_no_answer"));
}

void MavLineupEditor::onSubmitted() {
  mavRoom->fCreatedTeam = true;
  stLoading_(DFSCommon::st("lineupeditor.submit_success"));
  fSubmitted_(true);
  m_timerClose.start(submission_cpp::kDtickSuccessShown, {mavRoom, &MavRoomDailyFantasy::closeTeamEditorView, false});
  if (!event) return;
  // An estimate, until the server pushes the true numbers.
  if (event->cEntered == m_cEnteredBefore) ++event->cEntered;
  if (event->cUserEntries == m_cUserEntriesBefore) ++event->cUserEntries;
}

void MavLineupEditor::command_cancel() {
  if (stLoading()) return;
  if (!fLineupModified()) return mavRoom->closeTeamEditorView(true);
  mavRoom->showNotice({.stHeader = DFSCommon::st("common.confirm"),
                       .stBody = DFSCommon::st("lineup_editor_footer.confirm_body"),
                       .functionOK = {mavRoom, &MavRoomDailyFantasy::closeTeamEditorView, true},
                       .fCancel = true});
}

}  // namespace daily_fantasy
