/*
 * Lays out the line-up editor, with the slots on the left and the roster on the right, and keeps
 * both in step with m_mav. Clicks, typing and choices are passed to the mav; its triggers and
 * properties come back to the handlers subscribed in followMav, which update the widgets. The
 * rules of drafting are asked of the mav each time and not stored here. Rows are made lazily, so a
 * list entry may have no row yet, and each new row takes its state from the mav when it is made.
 */
#include "games/daily_fantasy/views/lineup_editor/SpriteLineupEditorView.h"

#include "display/buttons/ButtonIcon.h"
#include "display/checkboxes/Checkbox.h"
#include "display/dropdowns/Dropdown.h"
#include "display/lazy_list/ListboxLazy.h"
#include "display/scrolling/ScrollerDob.h"
#include "display/text_entry/Textinput.h"
#include "games/daily_fantasy/model/AutoDraft.h"
#include "games/daily_fantasy/views/Pages.h"
#include "games/daily_fantasy/views/SpriteAthleteStatsPopup.h"
#include "games/daily_fantasy/views/ViewRoomDailyFantasy.h"
#include "games/daily_fantasy/views/lineup_editor/SpriteAthleteListItem.h"
#include "games/daily_fantasy/views/lineup_editor/SpriteLineupEditorFooter.h"

namespace daily_fantasy {

namespace spriteLineupEditorView_cpp {

using Self = SpriteLineupEditorView;

// These heights build on each other: the panels begin at 100, the header bars at 270 and the lists
// at 370.
constexpr double kYPanels = 100, kYHead = kYPanels + dyLineupHeader / 2 + 5;
constexpr double kYHeaderBars = kYPanels + 170, kYLists = kYHeaderBars + SpriteHeaderBarLineupEditor::heightBar;
constexpr double kYFooter = kHeightRoom - SpriteLineupEditorFooter::kHeight - 100;
constexpr double kHeightPanels = kYFooter - kYPanels;
constexpr double kXLineup = 50, kWidthLineup = kWidthRoom / 2;
// The roster panel begins 33 units before the end of the line-up panel, so the two frames overlap.
constexpr double kXRoster = kXLineup + kWidthLineup - 33, kWidthRoster = kWidthRoom / 2 - 100;
constexpr double kMargin = 50;  // between a panel and its list
// A list starts 270 below the top of its panel, so of these 321 units 51 remain beneath it.
constexpr double kDyAroundList = 321, kHeightSlotsMost = 1460;
constexpr int32_t kDtickBetweenFlashes = 60;

}  // namespace spriteLineupEditorView_cpp

// The slots share at most 1460 units of height. Ten slots may be up to 146 high each, and fewer
// slots get the normal row height if that is smaller. The draft must have at least one slot, since
// its count is the divisor.
SpriteLineupEditorView::SpriteLineupEditorView(ViewRoomDailyFantasy* room, MavLineupEditor* mav)
    : SpriteScreen(room),
      m_mav(mav),
      m_heightSlot(std::min(heightRow(), spriteLineupEditorView_cpp::kHeightSlotsMost / mav->draft().cSlots())) {
  using namespace spriteLineupEditorView_cpp;
  addChild(mkImage(tx("frames/create/background"), kWidthRoom, kHeightRoom));
  addLineupPanel();
  addRosterPanel();
  addTitle();  // its help button extends over the panel's edge
  addChild(m_imageCap = mkImage(tx("buttons/player/listbg_cap")));
  m_imageCap->setTouchable(false);
  addChild(m_footer = make<SpriteLineupEditorFooter>(room, mav));
  m_footer->setPosition(kXLineup, mav->ksport == KSport::ProBaseball ? kYFooter + 60 : kYFooter);
  // Comes last because the handlers use the widgets made above, and would meet null pointers if
  // they ran earlier.
  followMav();
}

SpriteLineupEditorView::~SpriteLineupEditorView() = default;

void SpriteLineupEditorView::addTitle() {
  using namespace spriteLineupEditorView_cpp;
  auto title = mkLabel(m_mav->stHeader(), tinted(KStyleTextDFS::LabelMedium, kBlue));
  auto help = mkButtonHelp(*this, {room, &ViewRoomDailyFantasy::showHelpDialog});
  // Makes the help button as high as the title: one of height 120 next to a title of 60 is scaled
  // by 0.5.
  help->setScale(title->height() / help->height());
  m_labelCurrentSlot = mkLabel(FString::Empty, tinted(KStyleTextDFS::LabelMedium, kWhite));
  m_labelCurrentSlot->setX(kXRoster + 25);
  Layr::listH(Krefpt::Left, kXLineup + 25, {title, 20, help});
  Layr::alignY(Krefpt::Top, 25, {title, help, m_labelCurrentSlot}, this);
}

void SpriteLineupEditorView::addLineupPanel() {
  using namespace spriteLineupEditorView_cpp;
  // The list is exactly as high as its rows together. The frame grows with it if the usual panel
  // height is too small, up to 1460 + 321 = 1781.
  double heightList = m_heightSlot * m_mav->draft().cSlots();
  Ref<DisplayObject> frame = mkLineupFrame(*this, "frames/lineup/background", kWidthLineup,
                                           std::max(heightList + kDyAroundList, kHeightPanels));
  frame->setPosition(kXLineup, kYPanels);
  addChild(frame);

  // Without an event there is no choice of line-ups and m_dropdown stays null, which fillDropdown
  // checks for.
  if (m_mav->event) {
    m_dropdown = mkDropdown(KstyleDFS::styleDropdown, 800, 120, 900);
    m_dropdown->setX(kXLineup + kMargin);
    subscribe(m_dropdown, m_dropdown->prop_valueSelected, {this, &Self::onDropdownChanged});
  }
  m_buttonAuto = mkButtonText(KstyleDFS::styleButtonSecondary, DFSCommon::st("lineupeditor.auto"), 225, 125,
                              {m_mav.get(), &MavLineupEditor::command_auto});
  m_buttonTrash = mkButtonIcon(KstyleDFS::styleButtonInvisible, tx("icons/trash"), -1, -1,
                               {m_mav.get(), &MavLineupEditor::command_trash});
  Layr::listH(Krefpt::Right, kXLineup + kWidthLineup - 75, {m_buttonAuto, 50, m_buttonTrash});
  Layr::centerY(kYHead, {m_dropdown, m_buttonAuto, m_buttonTrash}, this);

  double width = kWidthLineup - 2 * kMargin;
  // Unlike the roster's header, this one is not given its listbox. The slot rows must stay in the
  // draft's order, because showSlots, placeCap and highlightValidSlotsForAthlete use a slot's
  // number as its index in the list.
  addChild(m_headerSlots = make<SpriteHeaderBarLineupEditor>(this, width, true));
  addChild(m_listboxSlots =
               make<ListboxLazy>(this, StyleListbox::build().alphaBackground(0).finish(), width, heightList, 100));
  m_headerSlots->setPosition(kXLineup + kMargin, kYHeaderBars);
  m_listboxSlots->setPosition(kXLineup + kMargin, kYLists);
}

void SpriteLineupEditorView::addRosterPanel() {
  using namespace spriteLineupEditorView_cpp;
  Ref<DisplayObject> frame = mkLineupFrame(*this, "frames/create/pick_background", kWidthRoster, kHeightPanels);
  frame->setPosition(kXRoster, kYPanels);
  addChild(frame);

  bool fBaseball = m_mav->ksport == KSport::ProBaseball;
  // For baseball the field is shorter, to leave room for the checkbox beside it.
  m_textinput = mkTextinput(KstyleDFS::styleTextInput, fBaseball ? 800 : kWidthRoster - 2 * kMargin, 120);
  m_textinput->setStPrompt(DFSCommon::st("lineupeditor.player_search"));
  m_textinput->setCcharMax(30);
  subscribe(m_textinput, m_textinput->prop_stInput, {this, &Self::onSearchTyped});
  // An invisible button over the right end of the search field. It only tells the mav to search
  // for nothing; the field itself is emptied by onSearchChanged.
  auto clear = mkButton(KstyleDFS::styleButtonInvisible, nullptr, 100, 120,
                        {m_mav.get(), &MavLineupEditor::search, std::string()});
  // For other sports m_checkbox stays null, so its users must test it.
  if (fBaseball) {
    auto style = KstyleCheckbox::Standard->clone().dxSpacing(10).styleText(tinted(KStyleTextDFS::LabelSmall, kWhite));
    m_checkbox = mkCheckbox(style.finish(), DFSCommon::st("lineupeditor.mlb_probable_pitcher2"),
                            MavLineupEditor::fFiltered(), {this, &Self::onFilterChanged});
  }
  Layr::listH(Krefpt::Left, kXRoster + kMargin, {m_textinput, 30, m_checkbox});
  Layr::alignX(Krefpt::Right, m_textinput, clear);
  Layr::centerY(kYHead, {m_textinput, clear, m_checkbox}, this);

  double width = kWidthRoster - 2 * kMargin;
  addChild(m_headerRoster = make<SpriteHeaderBarLineupEditor>(this, width, false));
  addChild(m_listboxRoster =
               make<ListboxLazy>(this, KstyleDFS::styleListboxClear, width, kHeightPanels - kDyAroundList - 10, 20));
  // Connects the header to the list, which onRowsChanged needs before it can sort the rows through
  // the header.
  m_headerRoster->setListboxlazy(m_listboxRoster);
  m_headerRoster->setPosition(kXRoster + kMargin, kYHeaderBars);
  m_listboxRoster->setPosition(kXRoster + kMargin, kYLists);
  Ref<StyleText> styleNoResults =
      KStyleTextDFS::LabelMediumBold->clone().color(kWhite).ktextfit(Ktextfit::Wrap).finish();
  addChild(m_labelNoResults = mkLabel(DFSCommon::st("lineupeditor.search_no_players"), styleNoResults, width));
  m_labelNoResults->setPosition(kXRoster + kMargin, kYLists + 300);
  // Hidden until onRowsChanged finds that a search has no results.
  m_labelNoResults->setVisible(false);
}

void SpriteLineupEditorView::followMav() {
  using Self = SpriteLineupEditorView;
  MavLineupEditor* mav = m_mav;
  subscribeTrig(mav, mav->trig_draftChanged, {this, &Self::onDraftChanged}, true);
  subscribeTrig(mav, mav->trig_slotSelected, {this, &Self::onSlotSelected});
  subscribeTrig(mav, mav->trig_rowsChanged, {this, &Self::onRowsChanged});
  subscribeTrig(mav, mav->trig_rosterArrived, {this, &Self::onRosterArrived});
  subscribeTrig(mav, mav->trig_summariesArrived, {this, &Self::onSummariesArrived});
  subscribeTrig(mav, mav->trig_picked, {this, &Self::onPicked});
  subscribeTrig(mav, mav->trig_chooseStrategy, {this, &Self::chooseStrategy});
  subscribeTrig(mav, mav->trig_confirmEntry, {this, &Self::confirmEntry});
  subscribe(mav, mav->prop_stSearchInput, {this, &Self::onSearchChanged});
  subscribe(mav, mav->prop_stLoading, {this, &Self::onLoading});
  subscribe(mav, mav->prop_fSubmitted, {this, &Self::onSubmitted});
  subscribe(mav, mav->prop_rowInspected, {this, &Self::onRowInspected});
  // The cap is a child of the screen and not of the list, so it has to be moved along whenever the
  // list scrolls.
  subscribe(&m_listboxSlots->scroller(), m_listboxSlots->scroller().prop_uScroll, {this, &Self::placeCap});
}

// The list calls this when it needs the row. Calls of applyStates before that moment skipped this
// entry, so the state is set here.
Ref<DisplayObject> SpriteLineupEditorView::createSlotRow(LazyimgTabPanelEntry& entry) {
  Clicked select{m_mav.get(), &MavLineupEditor::selectSlot, entry.data<AthleteListData>()->iDraftSlot};
  auto row = make<SpriteAthleteListItem>(entry, m_mav, select);
  applyState(*row);
  return row;
}

Ref<DisplayObject> SpriteLineupEditorView::createRosterRow(LazyimgTabPanelEntry& entry) {
  auto* data = entry.data<AthleteListData>();
  // The entry without data is the separator. It becomes a plain label, for which rowAt returns
  // null, so loops over the rows pass over it.
  if (!data) {
    return mkLabel(DFSCommon::st("lineupeditor.search_other_positions"), tinted(KStyleTextDFS::LabelMedium, kWhite),
                   entry.width(), entry.height());
  }
  auto row =
      make<SpriteAthleteListItem>(entry, m_mav, Clicked{this, &SpriteLineupEditorView::onRosterRowClicked, data});
  applyState(*row);
  return row;
}

void SpriteLineupEditorView::applyState(SpriteAthleteListItem& row) {
  const AthleteListData& data = *row.listData;
  // In the slots, selected means the slot being filled, and no row is ever grey. In the roster it
  // means what fSelected of the mav says, and athletes from other positions are grey even if the
  // budget would allow them.
  if (data.fDraftedListbox()) return row.setState(data.iDraftSlot == m_mav->iSelected(), true);
  row.setState(m_mav->fSelected(data), m_mav->fDraftable(data) && !data.fOtherResult);
}

void SpriteLineupEditorView::applyStates(ListboxLazy& listbox) {
  for (int32_t i = 0; i < listbox.rglazyimg().length(); ++i) {
    if (SpriteAthleteListItem* row = rowAt(listbox, i)) applyState(*row);
  }
}

// Returns null past the end of the list, for an entry whose row has not been made, and for the
// separator, so callers have to check the result. The index must not be negative.
SpriteAthleteListItem* SpriteLineupEditorView::rowAt(ListboxLazy& listbox, int32_t index) {
  if (index >= listbox.rglazyimg().length()) return nullptr;
  return dynamic_cast<SpriteAthleteListItem*>(listbox.rglazyimg().getAt(index)->dob());
}

void SpriteLineupEditorView::onDraftChanged() {
  // Comes first, so that the steps below work on the new slot rows. The roster's states are
  // refreshed too, because a changed budget changes who can be drafted.
  showSlots();
  applyStates(*m_listboxSlots);
  applyStates(*m_listboxRoster);
  placeCap();
  fillDropdown();
  m_buttonTrash->setVisible(m_mav->draft().cSlotsFilled() > 0);
}

// Only a slot whose athlete has changed gets a new row, which lights up.
void SpriteLineupEditorView::showSlots() {
  const Draft& draft = m_mav->draft();
  MvectorLazyimg& rglazyimg = m_listboxSlots->rglazyimg();
  // Counts the rows that light up and not the slots, so that the flashes follow each other evenly:
  // new athletes in slots 0, 3 and 5 get delays of 0, 60 and 120.
  int32_t cfilled = 0;
  for (int32_t islot = 0; islot < draft.cSlots(); ++islot) {
    bool fShown = islot < rglazyimg.length();
    // Compares the athletes themselves. A slot that was empty and still is compares equal as well,
    // and keeps its row.
    if (fShown && rglazyimg.getAt(islot)->key().as<AthleteListData*>()->rosterData == draft.slots[islot]) continue;
    auto data = make<AthleteListData>(
        draft.slots[islot], DFSCommon::stDisplayForPosition(draft.rgstDraftPosition[islot], m_mav->ksport), islot);
    auto entry = make<LazyimgTabPanelEntry>(
        this, data, m_listboxSlots->width(), m_heightSlot,
        LazyimgTabPanelEntry::CreateDob{this, &SpriteLineupEditorView::createSlotRow}, islot, m_headerSlots);
    // On the first run the list is empty and each entry is pushed in turn, so an entry's index
    // equals its slot.
    fShown ? rglazyimg.setAt(islot, entry) : void(rglazyimg.push(entry));
    SpriteAthleteListItem* row = rowAt(*m_listboxSlots, islot);
    if (row && draft.slots[islot]) row->flash(cfilled++ * spriteLineupEditorView_cpp::kDtickBetweenFlashes);
  }
}

void SpriteLineupEditorView::placeCap() {
  // The top of the selected row relative to the visible part of the list. With slot 3, a row
  // height of 146 and a scroll of 100 this is 3 * 146 - 100 = 338. The cap is hidden as soon as
  // its row is partly out of view.
  double y = m_mav->iSelected() * m_heightSlot - m_listboxSlots->scroller().uScroll();
  m_imageCap->setVisible(y >= 0 && y + m_heightSlot <= m_listboxSlots->height());
  m_imageCap->setPosition(m_listboxSlots->x() + m_listboxSlots->width(), m_listboxSlots->y() + y - 90);
}

void SpriteLineupEditorView::onSlotSelected() {
  const std::string& stPosition = m_mav->draft().rgstDraftPosition[m_mav->iSelected()];
  m_labelCurrentSlot->setSt(DFSCommon::st("lineupeditor.current_draft_slot",
                                          DFSCommon::stPositionDetailedDisplay(stPosition, m_mav->ksport)));
  // The filter's label changes with the kind of slot: one text for pitchers, another for all other
  // positions.
  if (m_checkbox) {
    m_checkbox->setStLabel(DFSCommon::fPitcher(stPosition) ? DFSCommon::st("lineupeditor.mlb_probable_pitcher2")
                                                           : DFSCommon::st("lineupeditor.mlb_activated2"));
  }
}

void SpriteLineupEditorView::onRowsChanged() {
  // A tooltip may point at a button of a row that is about to leave the list.
  room->hideTooltip();
  std::vector<AthleteListData*> rgrow(m_mav->rgrowShown().begin(), m_mav->rgrowShown().end());
  // The null stands for the separator, and is added only if there are athletes to put below it. It
  // can go at the end here, since the sort moves it between the two groups.
  if (std::ranges::any_of(rgrow, &AthleteListData::fOtherResult)) rgrow.push_back(nullptr);
  std::vector<Ref<LazyimgDob>> rgentry;
  for (AthleteListData* row : rgrow) {
    // Entries are kept per row, so an athlete who returns to the list gets his old entry back,
    // along with any row already made for it. The separator has its entry under the null key.
    Ref<LazyimgDob>& entry = m_mp_row_entry[row];
    if (!entry) {
      entry = make<LazyimgTabPanelEntry>(
          this, row, m_listboxRoster->width(), heightRow(),
          LazyimgTabPanelEntry::CreateDob{this, &SpriteLineupEditorView::createRosterRow}, -1, m_headerRoster);
    }
    rgentry.push_back(entry);
  }

  // Rows are only made when the list has been scrolled to its new position.
  m_listboxRoster->lazyscroll().fSupressContentUpdate(true);
  m_listboxRoster->rglazyimg().replaceAll(rgentry);
  // A negative column means that nothing has been sorted yet, and the list begins with the highest
  // salary. Later the column that the player chose stays in force.
  m_headerRoster->iSortColumn() < 0 ? m_headerRoster->sortByColumn(AthleteListData::kSalary, true)
                                    : m_headerRoster->resort();
  m_listboxRoster->scroller().duContent(heightRow() * double(rgentry.size()));
  // Needs the sorted list, because iFirstToShow walks it from the top, and the new content height,
  // because the scroll position is kept within bounds.
  m_listboxRoster->scroller().uScroll(m_listboxRoster->scroller().uScrollInBounds(heightRow() * iFirstToShow()));
  m_listboxRoster->lazyscroll().fSupressContentUpdate(false);
  // Reused rows still have the look of the time when they were last shown.
  applyStates(*m_listboxRoster);
  // A list that is empty without a search shows no message.
  m_labelNoResults->setVisible(rgentry.empty() && !m_mav->stSearchInput().empty());
}

// The first row to show. The list is sorted by salary, and begins with the most expensive athlete whom the player can
// afford.
int32_t SpriteLineupEditorView::iFirstToShow() const {
  // With another order the first affordable athlete has no special meaning, so the list starts at
  // the top.
  if (m_headerRoster->iSortColumn() != AthleteListData::kSalary || !m_headerRoster->fColumnSortDescending()) return 0;
  int32_t index = 0;
  for (LazyimgDob* entry : m_listboxRoster->rglazyimg()) {
    auto* row = entry->key().as<AthleteListData*>();
    // Also stops at the separator, if nobody above it can be drafted. With 7500 left and salaries
    // of 9000, 8000 and 7000 the result is 2.
    if (!row || m_mav->fDraftable(*row)) return index;
    ++index;
  }
  return 0;
}

void SpriteLineupEditorView::onRosterRowClicked(AthleteListData* row) {
  // An athlete who doesn't fit the selected slot is not picked. Instead a tooltip explains this on
  // his position button, and the slots that would accept him pulse.
  if (m_mav->fFitsSlot(*row)) return m_mav->pick(row);
  // The row must exist, as it has just been clicked. The callback passes a null athlete, which
  // ends the pulsing.
  room->showTooltip(DFSCommon::st("lineupeditor.search_tip_not_draftable"),
                    static_cast<SpriteAthleteListItem*>(m_mp_row_entry[row]->dob())->buttonPosition(), true,
                    {this, &SpriteLineupEditorView::highlightValidSlotsForAthlete, static_cast<RosterData*>(nullptr)});
  highlightValidSlotsForAthlete(row->rosterData);
}

void SpriteLineupEditorView::highlightValidSlotsForAthlete(RosterData* athlete) {
  for (int32_t islot = 0; islot < m_mav->draft().cSlots(); ++islot) {
    // Every slot row gets a call, so those that don't accept the athlete stop pulsing. For null
    // that holds for all of them.
    if (auto* row = rowAt(*m_listboxSlots, islot)) row->pulse(athlete && m_mav->draft().fAccepts(islot, *athlete));
  }
}

void SpriteLineupEditorView::fillDropdown() {
  if (!m_dropdown) return;
  // Clearing and refilling changes the selected value, and without this flag onDropdownChanged
  // would take that for a choice by the player.
  m_fFillingDropdown = true;
  m_dropdown->setValueSelected({});
  m_dropdown->removeAllValues();
  // The value of each choice is the count of values before it, so the first is 0 and the second 1,
  // the same numbering that iChoice uses.
  for (const FString& stChoice : m_mav->rgstChoice()) m_dropdown->addValue(m_dropdown->cvalue(), stChoice);
  m_dropdown->setValueSelected(m_mav->iChoice());
  m_fFillingDropdown = false;
}

// Lets the dropdown return to the line-up in the slots. It never names another, even while that is being loaded or the
// player is asked.
void SpriteLineupEditorView::onDropdownChanged() {
  if (m_fFillingDropdown) return;
  // The value is read now, but choose runs later: it refills the dropdown, which should not happen
  // while the dropdown is still reporting its change.
  after(this, 1, {this, &SpriteLineupEditorView::choose, m_dropdown->valueSelected().as<int32_t>()});
}

void SpriteLineupEditorView::choose(int32_t ichoice) {
  m_mav->choose(ichoice);
  // Puts the selection back to what the mav reports, whatever became of the choice.
  fillDropdown();
}

void SpriteLineupEditorView::onSearchTyped() {
  m_mav->search(m_textinput->stInput());
}

void SpriteLineupEditorView::onSearchChanged() {
  // The comparison ends the circle between field and mav. Typed text comes back equal and is left
  // alone; a search set elsewhere, such as by the clear button, is copied into the field.
  if (m_textinput->stInput() != m_mav->stSearchInput()) m_textinput->setStInput(m_mav->stSearchInput());
}

void SpriteLineupEditorView::onFilterChanged() {
  m_mav->setFiltered(m_checkbox->fChecked());
}

void SpriteLineupEditorView::onLoading() {
  const FString& st = m_mav->stLoading();
  showLoadingAnimation(st ? make<SpriteLoadingAnimation>(this, SpriteLoadingAnimation::Ground::Band, st) : nullptr);
}

void SpriteLineupEditorView::onSubmitted() {
  m_loading->stopAnimation();
}

void SpriteLineupEditorView::onRowInspected() {
  // Closes the old popup first, so that going from one athlete to another leaves just one open. A
  // null row means that nothing is inspected any more.
  closePopup();
  AthleteListData* row = m_mav->rowInspected();
  if (!row) return;
  Clicked draft{m_mav.get(), &MavLineupEditor::command_pickInspected};
  // Closing is reported to the mav, which holds the inspected row. An athlete opened from the
  // slots gets no function for drafting, since he is in the line-up already.
  auto popup = make<SpriteAthleteStatsPopup>(this, *row->rosterData,
                                             Callback<void()>{m_mav.get(), &MavLineupEditor::command_closeStats},
                                             row->fDraftedListbox() ? nullptr : draft);
  // A roster row can also show an athlete who already has a slot, or who can't be drafted now;
  // then the button is disabled.
  if (m_mav->draft().slotOf(*row->rosterData) >= 0 || !m_mav->fDraftable(*row)) popup->disableDraftButton();
  if (m_mav->fInspectingNews()) popup->selectPlayerNewsTab();
  showPopup(popup);
}

// Asks by which strategy the rest should be drafted. OK passes the content on to
// onManagerOKPressed, which reads the checked option only then, so the player can change it until
// he confirms.
void SpriteLineupEditorView::chooseStrategy() {
  SpriteDialog& dialog = room->newDialog();
  auto content = make<SpriteLineupManagerContent>(&dialog, rgstLineupManagerOption(m_mav->ksport));
  dialog.init({content}, {.stHeader = DFSCommon::st("lineupeditor.manager_header"),
                          .functionOK = {this, &SpriteLineupEditorView::onManagerOKPressed, content.get()},
                          .fCancel = true,
                          .fMascotVisible = false,
                          .alphaBackground = 0.8});
}

void SpriteLineupEditorView::onManagerOKPressed(SpriteLineupManagerContent* content) {
  // The number is the option's position in the list from rgstLineupManagerOption, so the mav has
  // to count the options in the same order.
  m_mav->autoDraft(content->ichecked());
}

void SpriteLineupEditorView::confirmEntry() {
  SpriteDialog& dialog = room->newDialog();
  // Needs an event, which is dereferenced here. Only the OK button of this dialog goes on to
  // command_doSubmit.
  dialog.init({mkPageOfEntry(dialog, *m_mav->event)}, {.stHeader = DFSCommon::st("common.confirm"),
                                                       .functionOK = {m_mav.get(), &MavLineupEditor::command_doSubmit},
                                                       .fCancel = true});
}

void SpriteLineupEditorView::onRosterArrived() {
  if (auto* row = rowAt(*m_listboxRoster, 0)) room->showTutorialFor(TUTORIAL_DRAFT_ATHLETE, row->buttonPosition());
}

void SpriteLineupEditorView::onSummariesArrived() {
  fillDropdown();
  // More than one choice means that there is another line-up to pick.
  if (m_dropdown->cvalue() > 1) room->showTutorialFor(TUTORIAL_SUBMIT_EXISTING, m_dropdown);
  room->showTutorialFor(TUTORIAL_AUTO_DRAFT, m_buttonAuto);
}

// Shows the next tutorial that is due. Each call only has an effect if none before it had.
void SpriteLineupEditorView::onPicked() {
  if (m_mav->draft().fFull()) return;
  SpriteAthleteListItem* row = rowAt(*m_listboxRoster, iFirstToShow());
  // The first row may be the athlete who was just picked. The tutorial then points at the one
  // below him.
  if (row && m_mav->fSelected(*row->listData)) row = rowAt(*m_listboxRoster, iFirstToShow() + 1);
  if (row) room->showTutorialFor(TUTORIAL_ATHLETE_STATS, row->buttonName());
  if (m_mav->draft().cSlotsFilled() > 1) room->showTutorialFor(TUTORIAL_BUDGET, m_footer->buttonSalaryTotalRemaining());
  // Goes through the mav's own rows, which don't include the separator that onRowsChanged adds to
  // its copy, so each can be dereferenced.
  if (std::ranges::none_of(m_mav->rgrowShown(), [&](AthleteListData* each) { return m_mav->fDraftable(*each); })) {
    room->showTutorialFor(TUTORIAL_NOT_ENOUGH_SALARY, m_footer->buttonSalaryTotalRemaining());
  }
}

}  // namespace daily_fantasy
