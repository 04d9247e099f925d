/*
 * Shows one entry in full: the match with its score, the player's rank and amounts, and two tabs
 * with the answers and the leaderboard. The constructor builds all of it from `m_details`;
 * afterwards a change in the room can replace the score, and the checkboxes can filter the
 * leaderboard. The tabs are given data objects as rows, and `createScorecardItem()` and
 * `createResultsItem()` turn each of them into a sprite. Both take their column positions from the
 * header bars, so `addTabs()` creates those first. The footers lie outside the tabs and are
 * switched by `onTabClicked()`.
 */
#include "games/live_betting/views/ViewDetailedResults.h"

#include "display/checkboxes/Checkbox.h"
#include "display/lazy_list/ListboxLazy.h"
#include "display/scrolling/ScrollerDob.h"
#include "gamekit/sports/views/SpriteTabWidget.h"
#include "games/live_betting/mavs/MavRoomLiveBetting.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace live_betting {

namespace viewDetailedResults_cpp {

// All positions are relative to the panel. The match and the rank stand side by side with a gap of
// 40: the one ends at 771, and the other runs from 811 to 2186, which leaves the border of 14.
constexpr Rect kPanel{0, 0, 2200, 2050}, kMatchup{14, 200, 757, 310}, kRank{811, 200, 1375, 310};
constexpr double duBorder = 14, heightQuadFooter = 200, heightItem = 110, kHeightTab = 150, kHeightHeader = 100;
// The page is 2200 - 28 = 2172 wide, and the footer starts at 2050 - 14 - 200 = 1836.
constexpr double kYTabs = 540, kWidthPage = kPanel.width - 2 * duBorder,
                 kYFooter = kPanel.height - duBorder - heightQuadFooter;
// The tops of the two team rows, the left edge of the score cells just beyond the plates of width
// 380, and the distance from one cell to the next.
constexpr double kYRows[] = {70, 180}, kXSummary = 395, kStepCell = 110;

// The values of both enums are indexes into the columns that `addTabs()` gives to the header bars.
// A change of order has to be made in both places.
enum ScorecardColumn { kQuestion, kAnswer, kCorrect, kPoints };
enum ResultsColumn { kPlace, kPlayer, kScore, kWon };

}  // namespace viewDetailedResults_cpp

ViewDetailedResults::ViewDetailedResults(Autocleaner* owner, MavEntries* mav)
    : SpriteView(owner), m_mav(mav), m_details(mav->details()) {
  using namespace viewDetailedResults_cpp;
  const EntryHistory& entry = *m_details->entryHistory;
  // Centred in the room, then moved down by 20: the panel starts at x 340 and y 75.
  setPosition((kWidthRoom - kPanel.width) / 2, (kHeightRoom - kPanel.height) / 2 + 20);
  addChild(mkImage(tx("frames/results_bg"), kPanel.width, kPanel.height));
  Put::left(this, mkImage(txnameLeague(entry.ksport, "lg")), {50, 100});
  Put::center(this, mkLabel(LiveBettingCommon::st("results_caps_colon", entry.stMatchup()), KText::Label86Bold),
              {kPanel.width / 2, 100}, kPanel.width - 480);
  Put::at(this, mkQuad(kMatchup.width, kMatchup.height, 0xF2F9FF), {kMatchup.x, kMatchup.y});
  addRank();
  addTabs();
  addCloseButton(*this, kPanel, {mav, &MavEntries::command_hideDetails});
  // Draws the score for the first time. The subscription below takes care of later changes.
  updateFromLiveGame();
  subscribeTrig(mav->room(), mav->room()->trig_changed, {this, &ViewDetailedResults::updateFromLiveGame});
}

ViewDetailedResults::~ViewDetailedResults() = default;

void ViewDetailedResults::updateFromLiveGame() {
  using namespace viewDetailedResults_cpp;
  LiveGame* game = m_mav->room()->cache().getGameByID(m_details->livegame->id);
  // On the first call `m_game` is empty, so the score is drawn even if the cache has no such game.
  // Later calls keep the old picture if the game has left the cache or is still the same object.
  // Objects are compared here, not scores, so a redraw needs a new game object in the cache.
  if (m_game && (!game || game == m_game.get())) return;
  // The game that came with the details stands in when the cache has none.
  m_game = game ? game : m_details->livegame.get();
  // The old row goes as a whole, together with its labels and cells. `drawSummary()` adds to the
  // new row and reads `m_game`, so both have to be set before it is called.
  takeAway(m_matchup);
  m_matchup = Put::at(this, make<SpriteRow>(this), {kMatchup.x + duBorder, kMatchup.y + duBorder});
  m_matchup->addChild(m_matchup->mkImage(tx("frames/ticket_inning_box"), 380, 60));
  FString stCaption =
      m_game->fInProgress() ? LiveBettingCommon::st("current_score_caps") : LiveBettingCommon::st("final_score_caps");
  Put::right(m_matchup, m_matchup->mkLabel(stCaption, white(KText::Label35Bold)), {355, 30}, 330);
  // Names and colours come from the entry, while the scores come from `m_game`. Index 0 or 1 must
  // mean the same team in both.
  const EntryHistory& entry = *m_details->entryHistory;
  for (int32_t irow : {0, 1}) {
    addPlate(*m_matchup, tx("frames/team_color_a_scoreboard"), {0, kYRows[irow], 380, 100}, entry.colorsOf(irow),
             entry.rgstName[irow], KText::Label50Bold);
  }
  drawSummary();
}

void ViewDetailedResults::drawSummary() {
  using namespace viewDetailedResults_cpp;
  bool fBaseball = m_game->ksport == KSport::ProBaseball;
  std::vector<FString> captions{FS("R"), FS("H"), FS("E")};
  // Baseball has three figures for each team, and any other sport has only the score.
  if (!fBaseball) captions = {LiveBettingCommon::stShared("points_colon")};
  for (int32_t icolumn = 0; const FString& stCaption : captions) {
    // The baseball cells are centred at 450, 560 and 670. A single column takes the factor 1.5 and
    // so stands at 560, where the middle one of three would be.
    double x = kXSummary + (fBaseball ? icolumn + 0.5 : 1.5) * kStepCell;
    Put::center(m_matchup, m_matchup->mkLabel(stCaption, KText::Label50Bold), {x, 32});
    for (int32_t irow : {0, 1}) {
      std::string stValue = fBaseball ? m_game->stStatistic(irow, icolumn) : text(m_game->side(irow).score);
      Put::center(m_matchup, m_matchup->mkImage(tx("frames/value_cell_scoreboard")), {x, kYRows[irow] + 50});
      // The first column is black and the others have the colour of the score, so a single column
      // is black.
      Put::center(m_matchup,
                  m_matchup->mkLabelString(stValue, tinted(KText::Label60Bold, icolumn == 0 ? 0 : COLOR_SCORE)),
                  {x, kYRows[irow] + 50}, kStepCell);
    }
    ++icolumn;
  }
}

void ViewDetailedResults::addRank() {
  using viewDetailedResults_cpp::kRank;
  const EntryHistory& entry = *m_details->entryHistory;
  const double x = kRank.center().x;
  Put::at(this, mkImageWithInsetTextureEdges(tx("frames/list_lose"), 1, 1, 1, 1, kRank.width, kRank.height),
          {kRank.x, kRank.y});
  std::string stPlace = LiveBettingCommon::stOrdinal(entry.iPosition);
  FString stRank = entry.fWon() ? LiveBettingCommon::st("you_ranked_won", stPlace, entry.cEntries)
                                : LiveBettingCommon::st("you_ranked_lost", stPlace, entry.cEntries);
  // Each of these tests replaces the text chosen before it. The pending state is tested last and
  // thus wins over a refund, which in turn wins over the rank.
  if (entry.fRefund()) stRank = LiveBettingCommon::st("you_were_refunded");
  if (entry.kentrystatus == KEntryStatus::kInProgress) stRank = LiveBettingCommon::st("you_are_pending");
  Put::center(this, mkLabel(stRank, KText::Label55Bold), {x, kRank.y + 60}, kRank.width - 40);
  // The caption ends 25 left of the middle and the amount starts 25 right of it, which lines up
  // both rows whatever the length of their texts.
  auto addAmount = [&](const FString& stCaption, double coins, const Ref<StyleText>& style, double y) {
    Put::right(this, mkLabel(stCaption, style), {x - 25, y});
    Put::left(this, mkCoins(*this, coins, style), {x + 25, y});
  };
  addAmount(LiveBettingCommon::st("you_bet_caps"), entry.coinBet, KText::Label60, kRank.y + 160);
  addAmount(LiveBettingCommon::st("you_won_caps"), entry.coinWon, tinted(KText::Label60, kGreen), kRank.y + 245);
}

void ViewDetailedResults::addTabs() {
  using namespace viewDetailedResults_cpp;
  using Columns = std::vector<SpriteHeaderBar::Column>;
  const double yPage = kYTabs + kHeightTab;
  Put::at(this, mkQuad(kWidthPage, kYFooter - yPage, kWhite), {duBorder, yPage});
  // The header bar takes its height out of the page, so the rows get 1836 - 690 - 100 = 1046.
  auto widget = make<SpriteTabWidget>(this, StyleTabContainer{.styleButtonTab = KstyleLiveBetting::styleTabSmall,
                                                              .styleListbox = KstyleLiveBetting::styleListbox,
                                                              .widthPanel = kWidthPage,
                                                              .heightPanel = kYFooter - yPage - kHeightHeader,
                                                              .widthButton = 515,
                                                              .heightButton = kHeightTab,
                                                              .dxTabSpacing = 40,
                                                              .dxTabText = 40});
  Put::at(this, widget, {duBorder, kYTabs})->functionTabClicked = {this, &ViewDetailedResults::onTabClicked};
  auto title = [](const FString& st) {
    return std::vector<TabLabelEntry>{{st, white(KText::Label55Bold), KText::Label55Bold}};
  };

  // Kept as a member because the rows and the footer ask it for the centres of the columns, which
  // keeps their figures below the captions.
  m_headerScorecard = make<SpriteHeaderBar>(this, lookOfHeader(kWidthPage, kHeightHeader),
                                            Columns{{LiveBettingCommon::st("column.question"), 0.56},
                                                    {LiveBettingCommon::st("column.my_answer"), 0.18},
                                                    {LiveBettingCommon::st("column.correct"), 0.12},
                                                    {LiveBettingCommon::st("column.points"), 0.12}});
  std::vector<Ref<Object>> rows;
  // The divider goes in once, before the first lightning bet, because `std::exchange` returns the
  // old value of the flag. Two ordinary questions followed by two lightning bets give five rows,
  // with the divider third. Nothing is sorted here, so the lightning bets must already be at the
  // end of the list.
  for (bool fDivided = false; DetailedEntryChoice * choice : m_details->rgdetailedEntryChoice) {
    if (choice->question.fLightningBet() && !std::exchange(fDivided, true))
      rows.push_back(m_details);  // stands for the divider
    rows.push_back(choice);
  }
  auto* scorecard =
      widget->addNewTab(title(LiveBettingCommon::st("my_scorecard_caps")),
                        {this, &ViewDetailedResults::createScorecardItem}, heightItem, -1, m_headerScorecard);
  scorecard->replaceListElements(rows);
  if (rows.empty())
    Put::center(scorecard, mkLabel(LiveBettingCommon::st("scorecard.none"), KText::Label50), {kWidthPage / 2, 400});

  m_headerResults = make<SpriteHeaderBar>(this, lookOfHeader(kWidthPage, kHeightHeader),
                                          Columns{{LiveBettingCommon::st("column.place"), 0.14},
                                                  {LiveBettingCommon::st("column.player"), 0.42},
                                                  {LiveBettingCommon::st("column.points"), 0.18},
                                                  {LiveBettingCommon::st("column.won"), 0.24}});
  m_spriteTabPanelResults =
      widget->addNewTab(title(LiveBettingCommon::st("results_caps")), {this, &ViewDetailedResults::createResultsItem},
                        heightItem, -1, m_headerResults);
  addScorecardFooter();
  addResultsFooter();
  // Starts with everyone, to match the global checkbox that is ticked when it is made. It needs
  // the results tab, so it can't run before that is added.
  listResults(false);
  // Shows the footer of the first tab. Both footers must exist by now, as the call uses each of
  // them.
  onTabClicked(0);
}

// Both footers are placed at the same spot, so only one of them may be visible at a time.
Ref<Container> ViewDetailedResults::addFooter() {
  using namespace viewDetailedResults_cpp;
  auto footer = Put::at(this, make<Container>(), {duBorder, kYFooter});
  footer->addChild(mkImageWithInsetTextureEdges(tx("frames/list_lose"), 1, 1, 1, 1, kWidthPage, heightQuadFooter));
  return footer;
}

void ViewDetailedResults::addScorecardFooter() {
  using namespace viewDetailedResults_cpp;
  // The possible points count every choice, whatever its result. Choices worth 100, 200 and 50
  // give 350 in brackets, even if none was right.
  int64_t ccorrect = 0, points = 0, pointsPossible = 0;
  for (DetailedEntryChoice* choice : m_details->rgdetailedEntryChoice) {
    ccorrect += choice->fCorrect();
    points += choice->points();
    pointsPossible += choice->pointsCorrect;
  }
  m_spriteScorecardFooter = addFooter();
  Put::left(m_spriteScorecardFooter, mkLabel(LiveBettingCommon::st("total_caps"), KText::Label70Bold),
            {100, heightQuadFooter / 2});
  // The footer starts at the same x as the tabs, so the centres from the header bar can be used
  // here unchanged.
  auto addFigure = [&](ScorecardColumn column, std::string_view st, const FString& stBelow, uint32_t color) {
    Put::center(m_spriteScorecardFooter, mkLabelString(st, tinted(KText::Label70Bold, color)),
                {m_headerScorecard->xCenter(column), 80});
    Put::center(m_spriteScorecardFooter, mkLabel(stBelow, tinted(KText::Label35, color)),
                {m_headerScorecard->xCenter(column), 145});
  };
  addFigure(kCorrect, text(ccorrect, '/', m_details->rgdetailedEntryChoice.size()),
            LiveBettingCommon::st("correct_caps"), COLOR_SCORE);
  addFigure(kPoints, text(points), FS(text('(', pointsPossible, ')')), kGreen);
}

void ViewDetailedResults::addResultsFooter() {
  constexpr double kMiddle = viewDetailedResults_cpp::kWidthPage / 2, kYBoxes = 135;
  m_spriteResultsFooter = addFooter();
  Put::center(m_spriteResultsFooter, mkLabel(LiveBettingCommon::st("first_entry_wins"), tinted(KText::Label35, 0)),
              {kMiddle, 45});
  // The bound value tells `onChecked()` which box has changed: false for this one and true for the
  // friends. Exactly one of them starts ticked, as that function expects.
  m_checkboxGlobal = mkCheckbox(KstyleLiveBetting::styleCheckbox, LiveBettingCommon::st("global_caps"), true,
                                {this, &ViewDetailedResults::onChecked, false});
  m_checkboxFriends = mkCheckbox(KstyleLiveBetting::styleCheckbox, LiveBettingCommon::st("friends_caps"), false,
                                 {this, &ViewDetailedResults::onChecked, true});
  Put::right(m_spriteResultsFooter, m_checkboxGlobal, {kMiddle - 50, kYBoxes});
  Put::left(m_spriteResultsFooter, m_checkboxFriends, {kMiddle + 50, kYBoxes});
}

// The tabs are numbered in the order in which `addTabs()` adds them: 0 is the scorecard and 1 the
// results.
void ViewDetailedResults::onTabClicked(int32_t itab) {
  m_spriteScorecardFooter->setVisible(itab == 0);
  m_spriteResultsFooter->setVisible(itab == 1);
}

// Keeps exactly one checkbox ticked. Changing the other one calls this function again, which then finds them different.
void ViewDetailedResults::onChecked(bool fFriendsBox) {
  // If the global box is ticked and the player ticks the friends box, both are true, so the global
  // one is cleared and the second call lists the friends. If the player instead clears the global
  // box, both are false and the friends box gets ticked, with the same result.
  if (m_checkboxGlobal->fChecked() != m_checkboxFriends->fChecked()) return listResults(m_checkboxFriends->fChecked());
  (fFriendsBox ? m_checkboxGlobal : m_checkboxFriends)->setChecked(!m_checkboxGlobal->fChecked());
}

void ViewDetailedResults::listResults(bool fFriendsOnly) {
  constexpr int64_t kRowsAbovePlayer = 2;
  // A copy, so that the filter leaves the full leaderboard in `m_details` for the next call and
  // for the last place read below.
  std::vector<Ref<LeaderboardEntry>> rows = m_details->rgleaderboardEntry;
  auto fMine = [](LeaderboardEntry* row) { return row->idUser == Pcache::useridMe(); };
  std::erase_if(rows, [&](LeaderboardEntry* row) {
    return fFriendsOnly && !fMine(row) && !m_details->rgidFriend.contains(row->idUser);
  });
  // `partition_point` searches by halving and so needs the rows in order of place. The limit is
  // half the last place of the full leaderboard, even when only friends are listed: with 8 as the
  // last place, 1 to 4 are the better half. An empty leaderboard never reaches `back()`, since
  // without rows the test isn't called.
  auto below = std::ranges::partition_point(rows, [&](LeaderboardEntry* row) {
    return row->iPosition <= m_details->rgleaderboardEntry.back()->iPosition / 2;
  });
  // Null if no listed row is in the better half, and then no row gets the green line. It is set
  // before the rows are replaced, because `createResultsItem()` compares with it.
  m_lastInBetterHalf = below == rows.begin() ? nullptr : *std::prev(below);
  m_spriteTabPanelResults->replaceListElements(rows);
  auto mine = std::ranges::find_if(rows, fMine);
  // Leaves two rows visible above the player's own. At index 10 the list starts with row 8, which
  // is an offset of 880; at index 1 it stays at the top, as it does if the player isn't listed.
  int64_t ifirst = mine == rows.end() ? 0 : std::max<int64_t>(0, mine - rows.begin() - kRowsAbovePlayer);
  // The offset is worked out now and passed along, because the scrolling itself runs through
  // `after()` and not within this call.
  after(
      this, 0,
      {this,
       [](ViewDetailedResults* self, double y) { self->m_spriteTabPanelResults->listboxlazy()->scroller().uScroll(y); },
       double(ifirst) * viewDetailedResults_cpp::heightItem});
}

Ref<DisplayObject> ViewDetailedResults::createScorecardItem(LazyimgTabPanelEntry& entry) {
  using namespace viewDetailedResults_cpp;
  constexpr double kY = heightItem / 2;
  const SpriteHeaderBar& header = *m_headerScorecard;
  auto row = mkRow(entry);
  const auto* choice = dynamic_cast<DetailedEntryChoice*>(entry.data<Object>());
  // The cast fails for `m_details`, which `addTabs()` put among the rows as the divider. That row
  // gets a heading instead of cells.
  if (!choice) {
    row->addChild(row->mkQuad(entry.width(), heightItem, 0xFFE9A8));
    Put::left(row, row->mkImage(tx("icons/lightning_b")), {40, kY});
    Put::left(row, row->mkLabel(LiveBettingCommon::st("scorecard.lightning"), KText::Label50Bold), {130, kY});
    return row;
  }
  // The text starts 40 to the right, so its width is cut by the same 40 to keep it out of the
  // answer column.
  Put::left(row, row->mkLabel(choice->question.toString(choice->stPlayerName), KText::Label45), {40, kY},
            header.widthColumn(kQuestion) - 40);
  Put::center(row, row->mkLabel(choice->stAnswer, KText::Label45Bold), {header.xCenter(kAnswer), kY},
              header.widthColumn(kAnswer));
  // An open choice has no result yet. It gets a dash, and the row ends here without a tick or
  // cross and without points.
  if (choice->status == KChoiceStatus::kOpen) {
    Put::center(row, row->mkLabelString("–", KText::Label60Bold), {header.xCenter(kCorrect), kY});
    return row;
  }
  Put::center(row, row->mkImage(choice->fCorrect() ? tx("icons/tick") : tx("icons/cross")),
              {header.xCenter(kCorrect), kY});
  Put::center(row, row->mkLabelNumber(choice->points(), tinted(KText::Label50Bold, choice->fCorrect() ? kGreen : kRed)),
              {header.xCenter(kPoints), kY});
  return row;
}

Ref<DisplayObject> ViewDetailedResults::createResultsItem(LazyimgTabPanelEntry& entry) {
  using namespace viewDetailedResults_cpp;
  constexpr double kY = heightItem / 2;
  const SpriteHeaderBar& header = *m_headerResults;
  const auto* leader = entry.data<LeaderboardEntry>();
  auto row = mkRow(entry);
  bool fMine = leader->idUser == Pcache::useridMe();
  // Added before the labels, so that it lies beneath them.
  if (fMine) row->addChild(row->mkQuad(entry.width(), heightItem, 0xFFE9A8));
  Ref<StyleText> style = fMine ? KText::Label50Bold : KText::Label50;
  Put::center(row, row->mkLabelString(LiveBettingCommon::stOrdinal(leader->iPosition), style),
              {header.xCenter(kPlace), kY});
  Put::center(row, row->mkLabelString(leader->stName, style), {header.xCenter(kPlayer), kY},
              header.widthColumn(kPlayer));
  Put::center(row, row->mkLabelNumber(leader->score, style), {header.xCenter(kScore), kY});
  // A player who won nothing gets an empty cell and not a zero.
  if (leader->coinWon > 0)
    Put::center(row, mkCoins(*row, leader->coinWon, tinted(style, kGreen)), {header.xCenter(kWon), kY});
  // Marks the end of the better half that `listResults()` found. The line fills the lowest 6 of
  // the row's 110, from 104 on.
  if (leader == m_lastInBetterHalf) Put::at(row, row->mkQuad(entry.width(), 6, kGreen), {0, heightItem - 6});
  return row;
}

}  // namespace live_betting
