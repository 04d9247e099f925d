/*
 * Models a manager of charms with two tabs, the player's own charms and the store. The first tab
 * loads its list when it is made, derives a single action from a charm's state, and carries that
 * action out. The store tab leaves its loading to a component holder. A helper keeps the two
 * selections exclusive and reports the selected tab to the manager's property.
 */
#include "shell/charms/MavCharmManager.h"

#include "server/server_objects/player_interface/BuilderChangePlayerSettings.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace shell {

MavTabMyCharms::MavTabMyCharms(Autocleaner* owner, MavEquippedCharms* mavEquippedCharms)
    : MavTab(owner, LS("qy.charm_manager.my_charms")), m_mavEquippedCharms(mavEquippedCharms) {
  command_load();
}

void MavTabMyCharms::command_load() {
  // Clears the mark of an earlier failure, so the same command serves for another try.
  fLoadFailed_(false);
  CacheCharmsOwned::instance()->getCharms(this, false, false, {this, &MavTabMyCharms::onCharms});
}

void MavTabMyCharms::onCharms(MvectorCharm_RO* rgcharmOwned) {
  // A failure sets only the flag and leaves rgcharm as it was.
  fListLoaded(rgcharmOwned) ? rgcharm_(rgcharmOwned) : fLoadFailed_(true);
}

MavTabMyCharms::Kaction MavTabMyCharms::kactionFor(const Charm* charm) {
  // The order of the checks sets the precedence: an operation in progress rules out every action,
  // and cracking or reviving comes before wearing. A worn charm that is ready to crack thus gets
  // Crack, not Unequip.
  if (charm->fDiscardInProgress() || charm->fCrackBonusInProcess() || charm->fReviveInProgress() ||
      charm->fReadyToAutoDelete())
    return Kaction::None;
  if (charm->fReadyToCrack()) return Kaction::Crack;
  if (charm->fReadyToRevive()) return Kaction::Revive;
  return charm->fEquipped() ? Kaction::Unequip : Kaction::Equip;
}

void MavTabMyCharms::act(Charm* charm) {
  // The action is worked out again at this moment, so it fits the charm's present state even if
  // that has changed since it was displayed.
  switch (kactionFor(charm)) {
    case Kaction::Equip:
      return charm->equip();
    case Kaction::Unequip:
      return charm->unequip();
    case Kaction::Crack:
      return charm->doCrackBonus();
    case Kaction::Revive:
      return m_mavEquippedCharms->functionReviveCharm(charm, true);
    case Kaction::None:
      return;
  }
}

bool MavTabMyCharms::fOnDeck(const Charm* charm) const {
  for (Ondeck* ondeck : *m_mavEquippedCharms->rgondeck()) {
    // An entry with a rank matches the charm of that rank, while one with rank 0 matches by
    // definition. The first match decides the answer, even if it is false.
    if (ondeck->rank ? ondeck->rank == charm->rank : ondeck->def == charm->def()) return charm->fCanBeEquipped();
  }
  return false;
}

bool MavTabMyCharms::fWornAutomatically(const Charm* charm) const {
  // One waiting entry on deck is enough to make this false, whatever the charm's own flags say.
  return charm->fEquipped() && charm->def()->fAutoDelete() && charm->def()->fAutoEquipEnabled() &&
         rgondeck()->length() == 0;
}

void MavTabMyCharms::setAutoEquipFood(bool fAutoEquip) {
  Pcache::playerMe()->changeSettings(nullptr).fAutoEquipFood(fAutoEquip).finish();
}

MavTabCharmStore::MavTabCharmStore(Autocleaner* owner)
    : MavTab(owner, LS("qy.charm_manager.charm_store")), holder(make<MavComponentMav>(this, Kcomponent::CharmStore)) {
  // This runs on changes of the selection in either direction, so command_load is also called when
  // the tab is left.
  subscribe(this, prop_fSelected, {holder.get(), &MavComponentMav::command_load});
}

MavCharmManager::MavCharmManager(Autocleaner* owner, MavEquippedCharms* mavEquippedCharms)
    : Mav(owner),
      mavTabMyCharms(make<MavTabMyCharms>(this, mavEquippedCharms)),
      mavTabCharmStore(make<MavTabCharmStore>(this)) {
  auto rgmavTab = make<MvectorMav>(true, std::vector<Ref<Mav>>{mavTabMyCharms, mavTabCharmStore});
  make<HelperMutuallyExclusiveMav>(this, rgmavTab.get(),
                                   HelperMutuallyExclusiveMav::Changed{this, &MavCharmManager::mavTabSelected_});
}

}  // namespace shell
