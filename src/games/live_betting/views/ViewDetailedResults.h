#pragma once

#include "games/live_betting/model/EntryHistory.h"
#include "games/live_betting/views/Styles.h"

namespace gamekit {
class SpriteTabPanel;
}

namespace live_betting {

class MavEntries;

// The details of an entry: its game, its place, its scorecard, and a list of all entries. While the game is still on,
// the view follows it.
class ViewDetailedResults : public SpriteView {
 public:
  ViewDetailedResults(Autocleaner* owner, MavEntries* mav);
  ~ViewDetailedResults() override;

 private:
  void updateFromLiveGame();
  void drawSummary();
  void addRank();
  void addTabs();
  Ref<Container> addFooter();
  void addScorecardFooter();
  void addResultsFooter();
  void onTabClicked(int32_t itab);
  void onChecked(bool fFriendsBox);
  void listResults(bool fFriendsOnly);
  Ref<DisplayObject> createScorecardItem(LazyimgTabPanelEntry& entry);
  Ref<DisplayObject> createResultsItem(LazyimgTabPanelEntry& entry);

  const Ref<MavEntries> m_mav;
  const Ref<EntryDetails> m_details;
  Ref<LiveGame> m_game;  // the game as it is shown now
  Ref<SpriteRow> m_matchup;
  Ref<SpriteHeaderBar> m_headerScorecard, m_headerResults;
  Ref<SpriteTabPanel> m_spriteTabPanelResults;
  Ref<LeaderboardEntry> m_lastInBetterHalf;  // of those that are listed
  Ref<Container> m_spriteScorecardFooter, m_spriteResultsFooter;
  Ref<Checkbox> m_checkboxGlobal, m_checkboxFriends;
};

}  // namespace live_betting
