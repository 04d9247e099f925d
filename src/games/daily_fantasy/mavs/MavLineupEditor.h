#pragma once

#include "core/helpers/Delayer.h"
#include "games/daily_fantasy/mavs/MavRoomDailyFantasy.h"
#include "games/daily_fantasy/model/Draft.h"

namespace daily_fantasy {

// A row of the editor: one of the line-up's slots, which may be open, or an athlete who can be picked.
struct AthleteListData : virtual Object, HeaderBarDataInterface {
  enum Column { kPosition, kName, kMatchup, kPoints, kSalary };

  AthleteListData(RosterData* rosterData, const FString& stPositionDisplay, int32_t iDraftSlot = -1)
      : rosterData(rosterData), stPositionDisplay(stPositionDisplay), iDraftSlot(iDraftSlot) {}
  ColumnValue getDataValueByIndex(int32_t index) const override;
  bool fDraftedListbox() const { return iDraftSlot >= 0; }

  const Ref<RosterData> rosterData;
  const FString stPositionDisplay;
  const int32_t iDraftSlot;
  // True for an athlete whom the search has found outside the selected slot's roster.
  bool fOtherResult = false;
};

// Drafts a line-up for a contest and enters it, or changes a saved line-up. MavLineupEditor.cpp has the picks,
// Submission.cpp the saved line-ups and the submission.
class MavLineupEditor : public Mav {
 public:
  MavLineupEditor(MavRoomDailyFantasy* mavRoom, DailyFantasyEvent* event);
  MavLineupEditor(MavRoomDailyFantasy* mavRoom, Lineup* lineup);
  ~MavLineupEditor() override;
  // Begins the work, once the editor is shown.
  void start();

  MavRoomDailyFantasy* const mavRoom;
  const KSport* const ksport;
  // What is edited: one of the two is set.
  const Ref<DailyFantasyEvent> event;
  const Ref<Lineup> lineupEdited;
  FString stHeader() const;
  // What the player is waiting for; none if nothing.
  PROPERTY(FString, stLoading)

  const Draft& draft() const { return m_draft; }
  int32_t iSelected() const { return m_iSelected; }
  // Fired when the slots or the selection have changed, and with them who can be picked.
  const Trig trig_draftChanged = trigNext();
  void selectSlot(int32_t islot);
  COMMAND(command_trash)

  // The athletes on show: the selected slot's roster, or what the search has found.
  const std::vector<Ref<AthleteListData>>& rgrowShown() const { return m_rgrowShown; }
  const Trig trig_rosterArrived = trigNext(), trig_slotSelected = trigNext(), trig_rowsChanged = trigNext();
  PROPERTY(std::string, stSearchInput)
  void search(const std::string& stInput);
  // True if only athletes are listed who are expected to play, in baseball. The player's choice holds until the client
  // ends.
  static bool fFiltered() { return s_fFiltered; }
  void setFiltered(bool fFiltered);
  bool fSelected(const AthleteListData& row) const { return m_draft.fPicked(*row.rosterData); }
  bool fFitsSlot(const AthleteListData& row) const { return m_draft.fAccepts(m_iSelected, *row.rosterData); }
  bool fDraftable(const AthleteListData& row) const;

  // Picks an athlete. If he is injured, the player is asked first.
  void pick(AthleteListData* row);
  const Trig trig_picked = trigNext();
  COMMAND(command_auto)
  const Trig trig_chooseStrategy = trigNext();
  void autoDraft(int32_t istrategy);

  // The athlete whose statistics are shown.
  PROPERTY(Ref<AthleteListData>, rowInspected)
  bool fInspectingNews() const { return m_fInspectingNews; }
  void retrieveAthleteStats(AthleteListData* row, bool fNews);
  COMMAND(command_closeStats)
  COMMAND(command_pickInspected)

  // The line-ups to choose from: the one in the making, and then those that are saved for this contest.
  std::vector<FString> rgstChoice() const;
  int32_t iChoice() const { return m_iChoice; }
  const Trig trig_summariesArrived = trigNext();
  void choose(int32_t ichoice);

  bool fCanSubmit() const { return m_draft.fFull() && (m_fChanged || m_iChoice > 0); }
  // Asks the player whether to submit. `command_doSubmit` follows if he agrees.
  COMMAND(command_submit)
  const Trig trig_confirmEntry = trigNext();
  COMMAND(command_doSubmit)
  PROPERTY(bool, fSubmitted)
  COMMAND(command_cancel)

 private:
  bool fLineupModified() const { return m_fChanged && event; }
  void receivedRosterForEvent(const SretvalParseRoster& sretval);
  void onRosterFailed();
  void showRows();
  bool fListedForSlot(const RosterData& athlete) const;
  void addToDraftedList(AthleteListData* row);
  void markChanged();
  void clearLineup();
  void onAthleteDetails(AthleteListData* row, const SretvalAthleteDetails& sretval);
  void onFailed(const FString& stMessage);

  void receivedLineupSummaries(const SretvalLineupSummariesForEvent& sretval);
  void onSummariesDone();
  void changeLineup(int32_t ichoice);
  void onSavedLineup(int32_t ichoice, const SretvalParseRoster& sretval);
  void rosterRetrievedForSelectedLineup(const Roster& lineup, int32_t ichoice);
  void tellProblems(const Roster& lineup);
  void handleTeamSubmissionStatusCode(const SretvalTeamSubmission& sretval);
  void onSubmissionUnanswered();
  void onSubmitted();

  inline static bool s_fFiltered = true;

  Draft m_draft;
  int32_t m_iSelected = 0;
  bool m_fChanged = false;  // whether the line-up was changed since it was loaded or cleared
  std::vector<Ref<AthleteListData>> m_rgrow, m_rgrowShown;
  bool m_fSearching = false, m_fInspectingNews = false;
  std::vector<LineupSummary> m_rgLineupSummary;
  int32_t m_iChoice = 0;
  // The event's numbers of entries when this entry was sent.
  int32_t m_cEnteredBefore = 0, m_cUserEntriesBefore = 0;
  Ref<Round> m_round;  // settles when the editor closes: by then the server has told what the charms pay
  Timer m_timerClose{this};
};

}  // namespace daily_fantasy
