/*
 * Builds the two bars of the contest list's screen, which send clicks to the room's mav and take
 * their state back from its properties. The top bar makes its sport buttons when the room is
 * initialized, then marks the current sport on each change. The bottom bar opens the help, the
 * leaderboard and the player's own lists. Its badges follow two counts, and pushed user data can
 * bring up a hint that points at the button concerned.
 */
#include "games/daily_fantasy/views/event_display/Bars.h"

#include "games/daily_fantasy/views/ViewRoomDailyFantasy.h"

namespace daily_fantasy {

SpriteTopBar::SpriteTopBar(ViewRoomDailyFantasy* room, double width) : SpriteView(room), m_room(room) {
  Layr::alignX(Krefpt::Right, width + 60, Rglayp{mkImage(tx("icons/logo"))}, this);
  subscribe(room->mav, room->mav->prop_fInitialized, {this, &SpriteTopBar::sportsListRetrieved});
  subscribe(room->mav, room->mav->prop_ksportCurrent, {this, &SpriteTopBar::onSportChanged});
}

// Selects the first sport of the server's list.
void SpriteTopBar::sportsListRetrieved() {
  Rglayp row;
  for (const KSport* ksport : m_room->mav->sportsManager().rgksport()) {
    // A sport without event types gets no button.
    if (KEventType::eventTypesForSport(ksport).empty()) continue;
    std::string txfolder = tx(text("buttons/", lowerCase(ksport->toString())));
    // The selected button is also disabled, so its disabled look must be fully opaque or the
    // current sport would appear faded.
    auto selected = StyleButtonTx::build().txnameUp(txfolder + "/selected").alphaDisabled(1).finish();
    auto style =
        StyleButtonTx::build().txnameUp(txfolder + "/up").alphaDisabled(1).pctMouseZoom(0.04).styleSelected(selected);
    auto button =
        mkButton(style.finish(), nullptr, -1, -1, {m_room->mav.get(), &MavRoomDailyFantasy::selectSport, ksport});
    button->setY(40);
    m_rgsport.emplace_back(ksport, button);
    row.insert(row.end(), {button, 30});
  }
  Layr::listH(Krefpt::Left, 0, row, this);
  // The buttons are new, so they take the current sport here instead of waiting for the next
  // change.
  onSportChanged();
}

void SpriteTopBar::onSportChanged() {
  for (auto& [ksport, button] : m_rgsport) {
    button->setSelected(ksport == m_room->mav->ksportCurrent());
    // The current sport cannot be clicked again.
    button->setEnabled(!button->fSelected());
  }
}

SpriteBottomBar::SpriteBottomBar(ViewRoomDailyFantasy* room, double width) : SpriteView(room), m_room(room) {
  using M = MavRoomDailyFantasy;
  M* mav = room->mav;
  Ref<DisplayObject> ground = getSpriteSlice3(txman(), tx("frames/dash/footer"), width, -1, 110, 110);
  addChild(ground);

  auto style = StyleButtonTx::clone(KstyleDFS::styleButtonSecondary)
                   .styleText(tinted(KStyleTextDFS::LabelMedium, kWhite))
                   .finish();
  auto mkLarge = [&](const FString& st, void (M::*command)()) {
    return mkButtonText(style, st, 450, 175, {mav, command});
  };
  auto help = mkButtonHelp(*this, {room, &ViewRoomDailyFantasy::showHelpDialog});
  auto leaderboard = mkLarge(DFSCommon::st("leaderboard"), &M::command_openLeaderboard);
  m_buttonLineups = mkLarge(DFSCommon::st("mylineups.my_lineups"), &M::command_showMyLineups);
  m_buttonEntries = mkLarge(DFSCommon::st("myentries.my_entries"), &M::command_showMyEntries);
  Layr::listH(Krefpt::Left, 80, {help, 50, leaderboard}, this);
  Layr::listH(Krefpt::Right, width - 150, {m_buttonLineups, 50, m_buttonEntries}, this);
  Layr::centerY(ground, {help, leaderboard, m_buttonLineups, m_buttonEntries});
  // The badges read their buttons' positions, so they are added after both layouts.
  m_badgeLineups = addBadge(*m_buttonLineups);
  m_badgeEntries = addBadge(*m_buttonEntries);

  subscribe(mav, mav->prop_cProblemLineups, {this, &SpriteBottomBar::onCounts});
  subscribe(mav, mav->prop_cUpdatedEntries, {this, &SpriteBottomBar::onCounts});
  subscribeTrig(mav, mav->trig_userDataPushed, {this, &SpriteBottomBar::onUserDataPushed});
}

// Hangs the badge over the button's upper right corner, with about a third of it outside on either
// side. A badge of 60 by 60 begins about 40 before the button's right edge and 20 above its top.
Ref<SpriteNotificationIcon> SpriteBottomBar::addBadge(const Button& button) {
  auto badge = make<SpriteNotificationIcon>(this);
  badge->setPosition(button.x() + button.width() - 0.666 * badge->width(), button.y() - badge->height() / 3);
  addChild(badge);
  return badge;
}

// Sets both badges on a change of either count.
void SpriteBottomBar::onCounts() {
  m_badgeLineups->setCNotifications(m_room->mav->cProblemLineups());
  m_badgeEntries->setCNotifications(m_room->mav->cUpdatedEntries());
}

// Hints appear only while the list is uncovered, as their targets are on it. If both counts are
// above zero, the line-up hint goes first, and while it is open the second is refused.
void SpriteBottomBar::onUserDataPushed() {
  if (m_room->mav->fListCovered()) return;
  if (m_room->mav->cProblemLineups() > 0) m_room->showTutorialFor(TUTORIAL_LINEUP_PROBLEM, m_buttonLineups);
  if (m_room->mav->cUpdatedEntries() > 0) m_room->showTutorialFor(TUTORIAL_ENTRIES_UPDATE, m_buttonEntries);
}

}  // namespace daily_fantasy
