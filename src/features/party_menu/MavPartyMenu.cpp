/*
 * Holds the filtered list of parties and carries out what its rows ask for. Construction restores
 * the filter and fetches the server's time, then command_load asks for the parties and onParties
 * takes the answer. Only after a successful load does the menu follow the filter and the cache.
 * Each item keeps its own clock for the state of its party, but joins through the menu, which must
 * close if that works.
 */
#include "features/party_menu/MavPartyMenu.h"

#include "app/profile_communication/KtabProfile.h"
#include "app/shell_communication/Linkshell.h"
#include "server/server_objects/parties/CacheParty.h"
#include "server/server_objects/parties/SreqParties.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "services/game_context/Systeminfo.h"
#include "services/storage/HelperSharedObject.h"

namespace party_menu {

MavPartyMenuItem::MavPartyMenuItem(MavPartyMenu* mavPartyMenu, Party* party)
    : Mav(mavPartyMenu), party(party), m_mavPartyMenu(mavPartyMenu) {
  watchClock();
}

// Sets fRunning, then calls itself again when the party's state is due to change. If the party
// gives no such time, the chain ends.
void MavPartyMenuItem::watchClock() {
  fRunning_(party->fCurrentlyRunning());
  if (auto dtick = party->dtickToChange()) after(this, *dtick, {this, &MavPartyMenuItem::watchClock});
}

bool MavPartyMenuItem::fCanDelete() const {
  return party->useridHost == Pcache::useridMe() || Pcache::playerMe()->fModModerator();
}

void MavPartyMenuItem::command_navigateToHost() {
  Pcache::getPlayer(this, party->useridHost, {this, &MavPartyMenuItem::onHost});
}

// Without a player, the click has no effect.
void MavPartyMenuItem::onHost(Player* player) {
  if (player) Linkshell::instance().openProfileTab(player, KtabProfile::About);
}

void MavPartyMenuItem::command_gotoParty() {
  m_mavPartyMenu->gotoParty(party);
}

void MavPartyMenuItem::command_reportParty() {
  // Stays set, as no answer to the report is awaited.
  fDealtWith_(true);
  SreqReportParty(party).send();
}

// Deletes the party. If that succeeds, the party leaves the list, and this Mav is disposed.
void MavPartyMenuItem::command_deleteParty() {
  // Set first, so that the button is disabled while the request runs. The callback has `false`
  // bound to it and enables the button again if the party is still there.
  fDealtWith_(true);
  CacheParty::instance()->deleteParty(this, party, {this, &MavPartyMenuItem::fDealtWith_, false});
}

MavPartyMenu::MavPartyMenu(Autocleaner* owner) : Mav(owner) {
  // Must be set before items come in: those that a filter or a deletion removes are then disposed,
  // and their clocks with them.
  m_rgmavPartyMenuItem->fDisposeElementsOnRemoval = true;
  m_rgmavPartyMenuItem->autocleaner(this);
  kpartyfilter(HelperSharedObject::readBoolean(KstorageKey::AllPartiesOnly) ? Kpartyfilter::All
                                                                            : Kpartyfilter::OnlyCharm);
  Systeminfo::instance()->updateTimeFromServer(this, {this, &MavPartyMenu::command_load});
}

void MavPartyMenu::onDispose() {
  // Only All is told apart, so any other filter comes back as OnlyCharm.
  HelperSharedObject::write(KstorageKey::AllPartiesOnly, kpartyfilter() == Kpartyfilter::All);
  Mav::onDispose();
}

void MavPartyMenu::command_load() {
  fLoadFailed_(false);
  CacheParty::instance()->updateCurrentParties(this, true, {this, &MavPartyMenu::onParties});
}

void MavPartyMenu::onParties(int32_t gemPartyPassPlayer) {
  // Returning here, before the subscriptions, keeps a retry from making them twice. fInitialized
  // comes last because the dialog then reads the balance and the rows at once.
  if (!fListLoaded(CacheParty::instance()->rgpartyUnfiltered())) return fLoadFailed_(true);
  gemPartyPassTotal_(gemPartyPassPlayer);
  subscribe(this, prop_kpartyfilter, {this, &MavPartyMenu::onFilter}, true);
  subscribeVectorDetailed(CacheParty::instance()->rgpartyUnfiltered(), {this, &MavPartyMenu::onNewParties});
  fInitialized_(true);
}

// If the player has created a party, the filter changes so that the list shows it.
void MavPartyMenu::onNewParties(MvectorOf_RO<Party>*, const MvectorList<Party>& added, const MvectorList<Party>&,
                                Kvecchange) {
  // Parties that arrive before the player has chosen to create one leave his filter alone.
  if (!m_fCreating) return;
  for (Party* party : added) {
    if (party->useridHost == Pcache::useridMe() && !kpartyfilter()->fInclude(party)) kpartyfilter(Kpartyfilter::All);
  }
}

void MavPartyMenu::onFilter() {
  auto mkItem = [](MavPartyMenu* menu, Party* party) { return make<MavPartyMenuItem>(menu, party); };
  m_rgmavPartyMenuItem->sync(this, kpartyfilter()->getParties(), {this, mkItem});
}

void MavPartyMenu::gotoParty(Party* party) {
  if (Linkshell::instance().gotoParty(party)) fire(trig_closePartyMenu);
}

void MavPartyMenu::command_createParty() {
  m_fCreating = true;
  Linkshell::instance().command_openCreateParty();
}

}  // namespace party_menu
