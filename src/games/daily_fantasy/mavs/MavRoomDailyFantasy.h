#pragma once

#include <map>

#include "app/room_interface/mavs/MavRoom.h"
#include "games/daily_fantasy/model/Tutorial.h"
#include "games/daily_fantasy/server/SreqDailyFantasy.h"

namespace app {
class Round;
}

namespace daily_fantasy {

// Something that the player is told, or asked.
struct Notice {
  FString stHeader, stBody;
  Callback<void()> functionOK;
  bool fCancel = false;  // whether there is a Cancel button too
};

// The room: the sports with their contests, the winnings, the tutorials, and which screen is open. The list of
// contests is always there; the other screens lie over it, the editor also over the line-ups.
class MavRoomDailyFantasy : public MavRoom {
 public:
  MavRoomDailyFantasy(Autocleaner* owner, Room* room);
  ~MavRoomDailyFantasy() override;

  // Asks for the initial data, once the room is visible.
  COMMAND(command_start)
  PROPERTY(bool, fInitialized)
  const SportsManager& sportsManager() const { return m_sportsManager; }
  PROPERTY(const KSport*, ksportCurrent, KSport::Invalid)
  // The contests of the current sport; none while there is none.
  SportEntry* sportEntry() { return m_sportsManager.getSportentry(ksportCurrent()); }
  void selectSport(const KSport* ksport);
  // Fired when numbers of entries have changed, or an event has closed.
  const Trig trig_eventsChanged = trigNext();
  PROPERTY(int32_t, cProblemLineups)
  PROPERTY(int32_t, cUpdatedEntries)
  const Trig trig_userDataPushed = trigNext();

  // What the player has won since his last visit. It is booked once he has seen it, or when he leaves.
  const Winnings& winnings() const { return m_winnings; }
  const Trig trig_winningsDue = trigNext();
  COMMAND(command_collect)

  // The screens that cover the list, each set while it is open: a `MavLineupEditor`, a `MavMyLineups`, a
  // `MavMyEntries`.
  PROPERTY(Ref<Mav>, mavEditor)
  PROPERTY(Ref<Mav>, mavMyLineups)
  PROPERTY(Ref<Mav>, mavMyEntries)
  bool fListCovered() const { return mavEditor() || mavMyLineups() || mavMyEntries(); }
  void showTeamEditorViewForEvent(DailyFantasyEvent* event);
  void showTeamEditorViewForExistingLineup(Lineup* lineup);
  void closeTeamEditorView(bool fFromCancel);
  COMMAND(command_showMyLineups)
  COMMAND(command_closeMyLineups)
  COMMAND(command_showMyEntries)
  COMMAND(command_closeMyEntries)
  COMMAND(command_openLeaderboard)
  // The player's line-ups from the last good answer, to be shown while a new one is awaited.
  std::vector<Ref<Lineup>> rglineupAll;
  bool fCreatedTeam = false;

  const Notice& notice() const { return m_notice; }
  const Trig trig_notice = trigNext();
  void showNotice(const Notice& notice);
  void showErrorDialog(const FString& stMessage, const Callback<void()>& functionOK = nullptr);
  // Tells whether the player can pay so much. If he can't, he is told.
  bool checkCanPay(double coinNeeded);
  double coinNeeded() const { return m_coinNeeded; }
  const Trig trig_notEnoughCoins = trigNext();
  COMMAND(command_openCoinSale)

  bool fSeenTutorial(const Tutorial& tutorial) const { return m_tutorialBitmask & tutorial.bit; }
  void setTutorialSeen(const Tutorial& tutorial);

 private:
  void receivedInitialData(const SretvalInitialData& sretval);
  void onInitialDataFailed();
  void returnToMenu();
  void onEventListUpdate(const ServerpushEventListUpdate& serverpush);
  void onUpdatedUserData(const ServerpushUpdatedUserData& serverpush);
  void showCounts();

  const Ref<Round> m_round;
  bool m_fStarted = false;
  SportsManager m_sportsManager;
  Winnings m_winnings;
  // The numbers at "My Line-ups" and "My Entries" for the sports that aren't shown, too.
  std::map<const KSport*, int32_t> m_mp_ksport_cProblemLineups, m_mp_ksport_cUpdatedEntries;
  uint32_t m_tutorialBitmask = 0;
  Notice m_notice;
  double m_coinNeeded = 0;
};

}  // namespace daily_fantasy
