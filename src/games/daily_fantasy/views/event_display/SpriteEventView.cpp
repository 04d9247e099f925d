/*
 * Shows the current sport's contests in tabs, the first for all of them and the others by start
 * time, between the two bars. A change of sport rebuilds the tabs from the event manager. Changes
 * to events or to the player's coins only remove closed contests and refresh the rows that exist.
 * Tab indices double as indices into m_rgeventSummary, so both are rebuilt together. Choosing a
 * tab updates the footer and the message for an empty list, and the refresh ends by choosing the
 * same tab again.
 */
#include "games/daily_fantasy/views/event_display/SpriteEventView.h"

#include "display/layout/Thumb.h"
#include "display/lazy_list/ListboxLazy.h"
#include "gamekit/sports/views/SpriteTabWidget.h"
#include "games/daily_fantasy/views/ViewRoomDailyFantasy.h"
#include "games/daily_fantasy/views/event_display/Bars.h"
#include "games/daily_fantasy/views/event_display/SpriteEventListItem.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace daily_fantasy {

namespace spriteEventView_cpp {

// The bars are 2730 wide and begin at 75, which centres them in the room.
constexpr double kWidthBar = kWidthRoom - 150, kXBar = (kWidthRoom - kWidthBar) / 2;
constexpr double heightBotGutter = 220, kHeightFooter = 200;

// Gives a tab's two lines. The first tab says "all times" and when the next contest starts, or
// leaves that blank if the summary has no date. Football tabs that stand for a range show its
// short name; other tabs show their date. Apart from the first tab, the second line is the number
// of teams.
std::vector<TabLabelEntry> linesOfTab(const EventSummary& summary) {
  FString stFirst = FS(SportsCommon::formatDate(summary.dateFirstGameStartTimeUTC, false, true));
  FString stSecond = DFSCommon::st("eventview.teams", summary.cTeams());
  if (summary.fIsTotalSummary()) {
    // This uses the date in stFirst, so it must come before stFirst is replaced.
    stSecond = summary.dateFirstGameStartTimeUTC == Date() ? FString() : DFSCommon::st("eventview.next", stFirst);
    stFirst = DFSCommon::st("eventview.all_times");
  } else if (summary.ksport == KSport::ProFootball && summary.kDateRange != KDateRange::SpecificDateTime) {
    stFirst = summary.kDateRange->stAbbreviated(summary.dateEventStartTimeUTC);
  }
  auto small = [](uint32_t color) { return KStyleTextDFS::LabelSmall->clone().size(40).color(color).finish(); };
  return {{stFirst, KStyleTextDFS::styleTextTab, tinted(KStyleTextDFS::LabelSmallBold, 0x0D468C), -5},
          {stSecond, small(kWhite), small(kGrey)}};
}

}  // namespace spriteEventView_cpp

SpriteEventView::SpriteEventView(ViewRoomDailyFantasy* room) : SpriteView(room), m_room(room) {
  using namespace spriteEventView_cpp;
  // This ground must stay the first child, because the sport's header picture is inserted at index
  // 1, just above it.
  addChild(mkQuad(kWidthRoom, kHeightRoom, 0x1B0E0C));
  auto topBar = make<SpriteTopBar>(room, kWidthBar);
  m_spriteTabContainer =
      make<SpriteTabWidget>(this, StyleTabContainer{.styleButtonTab = KstyleDFS::styleTab,
                                                    .styleListbox = KstyleDFS::styleListboxWhite,
                                                    .widthPanel = kWidthBar,
                                                    .heightPanel = kHeightRoom - heightBotGutter - 700,
                                                    .widthButton = 540,
                                                    .heightButton = 150,
                                                    .dxFirstTabOffset = -2,
                                                    .dxTabText = 40});
  m_spriteTabContainer->setY(250);
  m_spriteTabContainer->functionTabClicked = {this, &SpriteEventView::onTabClicked};
  // The footer strip runs from 1740 to 1940, where the bottom bar begins.
  addFooter(kHeightRoom - heightBotGutter - kHeightFooter);
  auto bottomBar = make<SpriteBottomBar>(room, kWidthBar);
  bottomBar->setY(kHeightRoom - heightBotGutter);
  for (DisplayObject* dob : std::initializer_list<DisplayObject*>{topBar, m_spriteTabContainer, bottomBar}) {
    dob->setX(kXBar);
    addChild(dob);
  }
  addChild(m_labelEmpty = mkLabel(FString(), tinted(KStyleTextDFS::LabelMedium, kBlue), kWidthRoom));
  m_labelEmpty->setY(kHeightRoom / 2);
  m_labelEmpty->setVisible(false);

  MavRoomDailyFantasy* mav = room->mav;
  subscribe(mav, mav->prop_ksportCurrent, {this, &SpriteEventView::onSportChanged});
  subscribeTrig(mav, mav->trig_eventsChanged, {this, &SpriteEventView::refreshRows});
  // The balance decides which contests are within reach, so a change of it refreshes the rows too.
  subscribe(Pcache::playerMe(), Pcache::playerMe()->prop_coinBalance, {this, &SpriteEventView::refreshRows});
}

SpriteEventView::~SpriteEventView() = default;

void SpriteEventView::addFooter(double y) {
  using namespace spriteEventView_cpp;
  auto ground = mkQuad(kWidthBar, kHeightFooter, 0xDADEE1);
  ground->setPosition(kXBar, y);
  addChild(ground);
  m_labelFooterGames = mkLabel(DFSCommon::st("eventview.games_in_event"), tinted(KStyleTextDFS::LabelSmall, 0x8B8B8B),
                               -1, kHeightFooter);
  // The text takes what the heading leaves: 50 before the heading, 40 between the two and 50 at
  // the right make up the 140.
  m_labelFooter = mkLabel(FString::Empty, wrapped(KStyleTextDFS::LabelSmall, kGrey),
                          kWidthBar - m_labelFooterGames->width() - 140, kHeightFooter);
  Layr::listH(Krefpt::Left, kXBar + 50, {m_labelFooterGames, 40, m_labelFooter}, this);
  Layr::alignY(Krefpt::Top, y, {m_labelFooterGames, m_labelFooter});
  m_labelFooterGames->setVisible(false);
}

void SpriteEventView::onSportChanged() {
  updateBackground();
  const EventManager& eventManager = m_room->mav->sportEntry()->eventManager;
  m_rgeventSummary = eventManager.getEventSummaries();
  m_spriteTabContainer->removeAllTabs();
  // Holds the events that no tab by time has claimed yet. With two events at noon and one at six,
  // the first tab lists three, the noon tab two and the six o'clock tab one. An event that fits
  // two summaries goes to the earlier one.
  std::vector<Ref<DailyFantasyEvent>> rgeventLeft = eventManager.getEvents();
  for (const EventSummary& summary : m_rgeventSummary) {
    // Each event is listed on the first tab, and on at most one other.
    std::vector<Ref<DailyFantasyEvent>> rgevent = rgeventLeft;
    if (!summary.fIsTotalSummary()) {
      std::erase_if(rgevent, [&](DailyFantasyEvent* event) { return !summary.hasSameTimeAs(*event); });
      std::erase_if(rgeventLeft, [&](DailyFantasyEvent* event) { return summary.hasSameTimeAs(*event); });
    }
    addTab(summary, rgevent);
  }
  // The old tabs are gone, so the choice returns to the first, which also resets the footer and
  // the message.
  onTabClicked(0);

  SpriteTabPanel* panel = m_spriteTabContainer->getTabPanel(0);
  // The row is null if the list is empty or has no view for its first element, and then there is
  // nothing to point a hint at.
  auto* row = panel ? dynamic_cast<SpriteEventListItem*>(panel->getListDobAt(0)) : nullptr;
  if (!row || m_room->mav->fListCovered() || m_room->mav->winnings().fDue()) return;
  // If the first hint opens, the second is refused, and gets its chance at a later change of
  // sport.
  m_room->showTutorialFor(TUTORIAL_FIRST_TIME, row->buttonEnterEvent());
  m_room->showTutorialFor(TUTORIAL_EVENT_TYPE, row->buttonEventType());
}

void SpriteEventView::updateBackground() {
  const KSport* ksport = m_room->mav->ksportCurrent();
  std::string_view name = ksport == KSport::ProBasketball ? "frames/dash/header_basketball"
                          : ksport == KSport::ProBaseball ? "frames/dash/header_baseball"
                          : ksport == KSport::ProFootball ? "frames/dash/header_football"
                                                          : "";
  // The old picture goes first, so a sport without one shows the plain ground.
  takeAway(m_header);
  if (!name.empty()) addChildAt(m_header = mkImage(tx(name)), 1);
}

void SpriteEventView::addTab(const EventSummary& summary, const std::vector<Ref<DailyFantasyEvent>>& rgevent) {
  using namespace spriteEventView_cpp;
  auto header =
      make<SpriteHeaderBar>(this, lookOfDashHeader(kWidthBar, forThumb(100)), SpriteEventListItem::columns(), true);
  // The list receives the events as data, and createRow turns an entry into a row.
  m_spriteTabContainer->addNewTab(linesOfTab(summary), {this, &SpriteEventView::createRow}, heightRow(), -1, header)
      ->replaceListElements(rgevent);
}

Ref<DisplayObject> SpriteEventView::createRow(LazyimgTabPanelEntry& entry) {
  return make<SpriteEventListItem>(m_room, entry);
}

void SpriteEventView::onTabClicked(int32_t itab) {
  m_itab = itab;
  m_labelFooterGames->setVisible(itab > 0);
  // The first tab mixes all start times, so it shows no match-ups.
  m_labelFooter->setSt(FS(itab > 0 ? m_rgeventSummary[itab].stMatchups() : ""));
  auto fEmpty = [&](int32_t index) {
    SpriteTabPanel* panel = m_spriteTabContainer->getTabPanel(index);
    return !panel || panel->cDob() == 0;
  };
  m_labelEmpty->setVisible(fEmpty(itab));
  // If even the first tab is empty, there are no contests at all. If only this one is, its
  // contests have begun.
  m_labelEmpty->setSt(fEmpty(0) ? DFSCommon::st("eventview.none") : DFSCommon::st("eventview.begun"));
}

void SpriteEventView::refreshRows() {
  // Coins or events can change before a sport's tabs have been built.
  if (m_rgeventSummary.empty()) return;
  for (int32_t itab = 0; itab < m_spriteTabContainer->cTabCount(); ++itab) {
    SpriteTabPanel* panel = m_spriteTabContainer->getTabPanel(itab);
    // Counting down keeps the indices valid: removing row 1 of 3 moves row 2, which has been dealt
    // with, and leaves row 0 in place.
    for (int32_t i = panel->cDob(); i-- > 0;) {
      auto* event = panel->getListDataAt(i).as<DailyFantasyEvent*>();
      if (event->kEventStatus != KEventStatus::Open) {
        // An event that is no longer open leaves every tab that lists it, as the loop visits them
        // all.
        panel->removeListElement(event);
      } else if (auto* row = dynamic_cast<SpriteEventListItem*>(panel->getListDobAt(i))) {
        // Entries without a row view are skipped here; a view reads the current values when it is
        // made.
        row->refresh();
      }
    }
  }
  // The next start may have changed with the removals, so the first tab's second line is written
  // anew.
  EventSummary total = m_room->mav->sportEntry()->eventManager.getEventSummaries()[0];
  m_spriteTabContainer->getTabButton(0)->setSt(1, spriteEventView_cpp::linesOfTab(total)[1].st);
  // The chosen tab may have lost its last row, so the empty message is decided again.
  onTabClicked(m_itab);
}

// The room calls this when its screens change and the list is uncovered. Once a team has been
// created, a hint points at a tab by time: the third tab, or the second if there are only two.
void SpriteEventView::madeVisible() {
  refreshRows();
  int32_t ctab = m_spriteTabContainer->cTabCount();
  if (ctab < 2 || !m_room->mav->fCreatedTeam) return;
  m_room->showTutorialFor(TUTORIAL_KEEP_MAKING_LINEUPS, m_spriteTabContainer->getTabButton(ctab == 2 ? 1 : 2));
}

}  // namespace daily_fantasy
