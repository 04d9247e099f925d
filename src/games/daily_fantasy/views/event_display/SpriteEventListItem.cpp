/*
 * Shows one contest as a row of text cells under the list's header, with an Enter button at the
 * right. The constructor fills the cells from the event and centres them on the header's columns;
 * clicking one has the room explain it. Later changes come through refresh, which the list's owner
 * calls, and which also greys out a contest beyond the player's balance.
 */
#include "games/daily_fantasy/views/event_display/SpriteEventListItem.h"

#include "core/helpers/HelperNumber.h"
#include "games/daily_fantasy/views/ViewRoomDailyFantasy.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace daily_fantasy {

// The order must match that of the cells in the constructor. The shares add up to 0.84, which
// leaves the rest of the width for the Enter button.
std::vector<SpriteHeaderBar::Column> SpriteEventListItem::columns() {
  return {{DFSCommon::st("panel_header_bar.event_type"), 0.16},    {DFSCommon::st("panel_header_bar.entry_fee"), 0.16},
          {DFSCommon::st("panel_header_bar.players"), 0.10},       {DFSCommon::st("panel_header_bar.entries"), 0.10},
          {DFSCommon::st("panel_header_bar.event_start.2"), 0.16}, {DFSCommon::st("panel_header_bar.cutoff.2"), 0.16}};
}

SpriteEventListItem::SpriteEventListItem(ViewRoomDailyFantasy* room, LazyimgTabPanelEntry& entry)
    : SpriteOddEvenListItem(entry, groundsOfDashRow()), m_event(entry.data<DailyFantasyEvent>()) {
  using Event = DailyFantasyEvent;
  constexpr double kWidthCount = 200, kHeightCell = 80;
  auto& header = static_cast<SpriteHeaderBar&>(*entry.dobHeader());
  auto style = styleTextButton(tinted(KStyleTextDFS::LabelSmall, kGrey), tinted(KStyleTextDFS::LabelSmall, 0xAAAAAA));
  auto addCell = [&](const std::string& st, const FString& stHelp, double width = -1) {
    auto cell = mkButtonText(style, FS(st), width, kHeightCell, {room, &ViewRoomDailyFantasy::explainButton, stHelp});
    // The number of cells so far is the index of the new one's column, so this must come before
    // the cell is stored.
    Layr::centerX(header.xCenter(int32_t(m_rgcell.size())), cell, this);
    Layr::centerY(entry.height() / 2, cell);
    m_rgcell.push_back(cell);
  };
  // The order of these calls sets each cell's index, which must agree with the event's constants
  // such as kFee and kPlayers.
  addCell(m_event->kEventType->toFString().toString(), m_event->kEventType->stDescription());
  addCell(HelperNumber::format(m_event->coinEntryFee.toNumber()), DFSCommon::st("event_list_item.help_coin"));
  // The two counts get a fixed width, as refresh changes their texts after the cells have been
  // placed.
  addCell(HelperInt::format(m_event->cEntered), DFSCommon::st("event_list_item.help_entered"), kWidthCount);
  addCell(text(m_event->cUserEntries), DFSCommon::st("event_list_item.help_entries"), kWidthCount);
  addCell(SportsCommon::formatDate(m_event->dateEventStartTimeUTC), DFSCommon::st("event_list_item.help_start_time"));
  addCell(SportsCommon::formatDate(m_event->dateEventEntryCutoffUTC),
          DFSCommon::st("event_list_item.help_cutoff_time"));
  // The type is set at the left, which overrides its centring.
  m_rgcell[Event::kType]->setX(60);

  auto coin = mkImage("shared/icons/coin_small", 50, 50);
  // The fee moves as well: the coin begins where the column's header does, and the fee follows it.
  Layr::listH(Krefpt::Left, header.getHeaderButtonAtIndex(Event::kFee), {coin, 10, m_rgcell[Event::kFee]}, this);
  m_buttonEnter = mkButtonText(KstyleDFS::styleButtonDefault, DFSCommon::st("common.enter"), 200, 110,
                               {room->mav.get(), &MavRoomDailyFantasy::showTeamEditorViewForEvent, m_event.get()});
  Layr::alignX(Krefpt::Right, entry.width() - 100, m_buttonEnter, this);
  Layr::centerY(entry.height() / 2, {coin, m_buttonEnter});
  refresh();
}

void SpriteEventListItem::refresh() {
  // The counts are set before the early return below, since they can change while the contest
  // stays affordable or stays out of reach.
  m_rgcell[DailyFantasyEvent::kPlayers]->setSt(FS(HelperInt::format(m_event->cEntered)));
  m_rgcell[DailyFantasyEvent::kEntries]->setSt(FS(text(m_event->cUserEntries)));
  bool fOutOfReach = m_event->fOutOfReach(Pcache::playerMe()->coinBalance());
  if (fOutOfReach == fDisabled()) return;
  setFDisabled(fOutOfReach);
  m_buttonEnter->setEnabled(!fOutOfReach);
  // Selected is the cells' grey look here: it gives them the paler text colour.
  for (ButtonText* cell : m_rgcell) cell->setSelected(fOutOfReach);
}

}  // namespace daily_fantasy
