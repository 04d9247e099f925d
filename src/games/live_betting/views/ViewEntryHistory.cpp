/*
 * Shows the player's entries as a sortable list and lets winnings be collected one by one or
 * together. MavEntries holds the data, and its triggers drive the view: loading replaces the rows
 * and sorts them, while changed results and collecting refresh the rows in place. Presses go back
 * to MavEntries, which reports their outcome through those triggers. When its details property is
 * set, the panel is hidden and a details view takes its place until the property changes again.
 */
#include "games/live_betting/views/ViewEntryHistory.h"

#include "display/lazy_list/ListboxLazy.h"
#include "games/live_betting/mavs/MavEntries.h"
#include "games/live_betting/views/ViewDetailedResults.h"
#include "games/live_betting/views/ViewTutorials.h"

namespace live_betting {

namespace viewEntryHistory_cpp {

constexpr Rect kFrame{25, 100, 2830, 1960}, kList{55, 360, 2770, 1470};
constexpr double heightItem = 150, kWidthRow = kList.width - 50;

}  // namespace viewEntryHistory_cpp

ViewEntryHistory::ViewEntryHistory(Autocleaner* owner, MavEntries* mav, ViewTutorials* tutorials)
    : SpriteView(owner), m_mav(mav), m_tutorials(tutorials) {
  using namespace viewEntryHistory_cpp;
  addChild(mkQuad(kWidthRoom, kHeightRoom, 0, 0.8));
  // Everything that the details replace belongs in this panel, because onDetails hides it as a
  // whole.
  addChild(m_panel = make<Container>());
  auto frame = Put::at(m_panel, make<SpriteRow>(this), {0, 0});
  addFrame(*frame, kFrame, LiveBettingCommon::st("my_entries_caps"), KText::Label70Bold);
  addCloseButton(*frame, kFrame, {mav, &MavEntries::command_close});
  m_imageWatermark = Put::center(m_panel, mkImage(tx("icons/watermark"), 600, 600), kFrame.center() + Point{0, 250});
  m_imageWatermark->setAlpha(0.15);
  m_labelEmpty = Put::center(m_panel, mkLabel(LiveBettingCommon::st("entries.loading"), KText::Label60, kList.width),
                             {kFrame.center().x, 700});

  m_listboxlazy =
      Put::at(m_panel, make<ListboxLazy>(this, KstyleLiveBetting::styleListbox, kList.width, kList.height, 100),
              {kList.x, kList.y});
  // The order must agree with the column constants of EntryHistory, by which createRow asks the
  // header for widths and centres. The shares add up to 1.
  std::vector<SpriteHeaderBar::Column> columns{{LiveBettingCommon::st("column.game"), 0.35},
                                               {LiveBettingCommon::st("column.bet"), 0.14},
                                               {LiveBettingCommon::st("column.date"), 0.22},
                                               {LiveBettingCommon::st("column.result"), 0.29}};
  m_spriteHeader = Put::at(m_panel, make<SpriteHeaderBar>(this, lookOfHeader(kWidthRow, 130), columns, true),
                           {kList.x, kList.y - 130});
  m_spriteHeader->setListboxlazy(m_listboxlazy);

  Ref<DisplayObject> title = mkTextBetweenCoins();
  m_buttonCollect = mkButton(KstyleLiveBetting::styleButtonNormal, title, 700, 180,
                             {this, &ViewEntryHistory::collect, std::optional<Long>()});
  Put::center(m_panel, m_buttonCollect, {kFrame.center().x, kList.bottom() + 105})->setVisible(false);
  // An unseen marker that collect moves to the pressed button. It is a child of the view and not
  // of the panel, so it is not hidden along with the panel.
  m_source = Put::center(this, mkQuad(1, 1, 0, 0), kFrame.center());

  // The handlers use the widgets made above, so the subscriptions come after them.
  subscribeTrig(mav, mav->trig_loaded, {this, &ViewEntryHistory::onLoaded});
  subscribeTrig(mav, mav->trig_resultsChanged, {this, &ViewEntryHistory::onResultsChanged});
  subscribeTrig(mav, mav->trig_collecting, {this, &ViewEntryHistory::refreshRows});
  subscribeTrig(mav, mav->trig_collected, {this, &ViewEntryHistory::refreshRows});
  subscribe(mav, mav->prop_details, {this, &ViewEntryHistory::onDetails});
}

ViewEntryHistory::~ViewEntryHistory() = default;

// Puts a coin on either side of the label, 20 away from it. For a label 500 wide the coins start
// at 0 and 650, and the text runs from 130 to 630.
Ref<DisplayObject> ViewEntryHistory::mkTextBetweenCoins() {
  constexpr double kSizeCoin = 110, kSpacing = 20;
  auto line = make<Container>();
  auto label = mkLabel(LiveBettingCommon::st("collect_all_caps"), white(KText::Label60Bold));
  for (double x : {0., kSizeCoin + label->width() + 2 * kSpacing})
    Put::at(line, mkImage(tx("coin_spin/0012"), kSizeCoin, kSizeCoin), {x, 0});
  Put::left(line, label, {kSizeCoin + kSpacing, kSizeCoin / 2});
  // The line is the face of a button, so it must not catch the presses meant for that button.
  line->setTouchable(false);
  return line;
}

// Replaces the rows with new ones for the loaded entries. Their contents are made later, when the
// list calls createRow.
void ViewEntryHistory::onLoaded() {
  using namespace viewEntryHistory_cpp;
  constexpr std::size_t kRowsAboveEmblem = 4;
  std::vector<Ref<LazyimgDob>> rows;
  for (EntryHistory* entry : m_mav->rgentryhistory()) {
    rows.push_back(make<LazyimgTabPanelEntry>(this, entry, kWidthRow, heightItem,
                                              LazyimgTabPanelEntry::CreateDob{this, &ViewEntryHistory::createRow}, 0));
  }
  m_listboxlazy->rglazyimg().replaceAll(rows);
  // Four rows of 150 end at y = 960, above the emblem, whose top is at 1330 - 300 = 1030. A fifth
  // would reach 1110 and overlap it.
  m_imageWatermark->setVisible(rows.size() <= kRowsAboveEmblem);
  // Until now the label said that the entries are loading. From here on it can only mean that
  // there are none.
  m_labelEmpty->setSt(LiveBettingCommon::st("entries.none"));
  m_labelEmpty->setVisible(rows.empty());
  m_buttonCollect->setVisible(m_mav->fAnyCollectable());
  // Entries that can be collected make the result the more useful order; otherwise the date
  // decides.
  m_spriteHeader->sortByColumn(m_mav->fAnyCollectable() ? EntryHistory::kResult : EntryHistory::kDate, true);
  announceWinnings();
}

void ViewEntryHistory::onResultsChanged() {
  refreshRows();
  announceWinnings();
}

void ViewEntryHistory::announceWinnings() {
  if (m_mav->fAnyCollectable()) KsoundLiveBetting::CollectHighlight->play(this);
  after(this, 200, {this, &ViewEntryHistory::offerTutorial});
}

// Runs after a delay, so it looks at the state afresh: the player may have opened the details
// meanwhile, and then the panel with its buttons and rows is hidden.
void ViewEntryHistory::offerTutorial() {
  if (m_mav->details()) return;
  // Collecting goes first. While anything is collectable, the tutorial about details is not
  // considered, whether or not this one appears.
  if (m_mav->fAnyCollectable()) return void(m_tutorials->showTutorialFor(TUTORIAL_COLLECT_WINNINGS, m_buttonCollect));
  // Points at the first settled entry in view, since a tutorial needs an object on the screen.
  for (LazyimgDob* row : m_listboxlazy->rglazyimg()) {
    bool fSettled = row->key().as<EntryHistory*>()->kentrystatus != KEntryStatus::kInProgress;
    if (fSettled && row->fVisible()) return void(m_tutorials->showTutorialFor(TUTORIAL_DETAILED_RESULTS, row->dob()));
  }
}

// Builds the contents of one row. Positions come from the header's columns, so the cells line up
// with their titles and m_spriteHeader must exist first.
Ref<DisplayObject> ViewEntryHistory::createRow(LazyimgTabPanelEntry& listed) {
  constexpr double kY = viewEntryHistory_cpp::heightItem / 2;
  auto* entry = listed.data<EntryHistory>();
  const SpriteHeaderBar& header = *m_spriteHeader;
  auto row = mkRow(listed);
  Put::center(row, row->mkImage(txnameLeague(entry->ksport, "sm")), {70, kY});
  for (int32_t irow : {0, 1}) {
    // The bars are centred at 155 and 183 and are 24 wide, so the second ends at 195, clear of the
    // text at 225. A side without colours gets no bar.
    if (auto colors = entry->colorsOf(irow))
      Put::center(row, row->mkQuad(24, 90, colors->colorPrimary), {155. + 28 * irow, kY});
  }
  Put::left(row, row->mkLabelString(entry->stMatchup(), KText::Label55Bold), {225, kY},
            header.widthColumn(EntryHistory::kGame) - 225);
  Put::center(row, mkCoins(*row, entry->coinBet, KText::Label50), {header.xCenter(EntryHistory::kBet), kY},
              header.widthColumn(EntryHistory::kBet));
  Put::center(row, row->mkLabel(entry->stPeriod(), KText::Label50), {header.xCenter(EntryHistory::kDate), kY});

  // A refund shows the stake, a win the coins won, and anything else no amount. With an amount,
  // the result moves up from y = 75 to 45 and the coins stand at 105; without one, the result
  // stays in the middle.
  double coins = entry->fRefund() ? entry->coinBet : entry->fWon() ? entry->coinWon : 0;
  // Moves the result left to make room for the collect button, which covers x = 2350 to 2690 in a
  // row 2720 wide.
  double xResult = header.xCenter(EntryHistory::kResult) - (entry->fCanCollect() ? 190 : 0);
  uint32_t color = entry->fWon() ? kGreen : entry->fRefund() ? COLOR_SCORE : 0x6B7F8E;
  Put::center(row, row->mkLabel(entry->stResult(), tinted(KText::Label50Bold, color)),
              {xResult, coins > 0 ? kY - 30 : kY});
  if (coins > 0) Put::center(row, mkCoins(*row, coins, tinted(KText::Label45Bold, color)), {xResult, kY + 30});

  // Covers the whole row. It is added before the collect button, which therefore lies above it and
  // receives its own presses.
  row->addChild(row->mkButton(KstyleLiveBetting::styleButtonRow, nullptr, listed.width(), listed.height(),
                              {m_mav.get(), &MavEntries::getEntryDetails, entry}));
  if (entry->fCanCollect()) {
    auto button = row->mkButtonText(KstyleLiveBetting::styleButtonOK, LiveBettingCommon::st("collect"), 340, 120,
                                    {this, &ViewEntryHistory::collect, std::optional(entry->idEntry)});
    // fCanCollect decides whether the button is there, fCollectable whether it can be pressed at
    // the moment.
    Put::right(row, button, {listed.width() - 30, kY})->setEnabled(m_mav->fCollectable(*entry));
  }
  return row;
}

// Without an id this asks for all winnings, as the large button does; a row passes the id of its
// entry. The marker is moved before the request, so that source() already lies at the pressed
// button when coins set off. The bounds are taken relative to this view, the parent of the marker.
void ViewEntryHistory::collect(std::optional<Long> idEntry, Triggering* button) {
  Point middle = dynamic_cast<DisplayObject&>(*button).getBounds(this).center();
  m_source->setPosition(middle.x, middle.y);
  m_mav->collectWinnings(idEntry);
}

// The rows stay where they are, since the player may be about to press one.
void ViewEntryHistory::refreshRows() {
  // The large button stays in sight, though disabled, while entries have winnings but none can be
  // requested at the moment.
  m_buttonCollect->setVisible(
      std::ranges::any_of(m_mav->rgentryhistory(), [](EntryHistory* entry) { return entry->fCanCollect(); }));
  m_buttonCollect->setEnabled(m_mav->fAnyCollectable());
  for (LazyimgDob* row : m_listboxlazy->rglazyimg()) row->refreshImage();
}

// Runs on each change of the details. The old view goes first, so moving from one entry to another
// never leaves two of them; null brings the list back.
void ViewEntryHistory::onDetails() {
  takeAway(m_viewDetailedResults);
  m_panel->setVisible(!m_mav->details());
  if (m_mav->details()) addChild(m_viewDetailedResults = make<ViewDetailedResults>(this, m_mav));
}

}  // namespace live_betting
