#pragma once

#include "app/charms/MavEquippedCharms.h"
#include "app/model_view/MavSelectable.h"
#include "shell/ground/MavComponentMav.h"

namespace shell {

// The tab with all of the player's charms, and what can be done with each.
class MavTabMyCharms : public MavTab {
 public:
  // What can be done with a charm in its present state.
  enum class Kaction { None, Equip, Unequip, Crack, Revive };

  MavTabMyCharms(Autocleaner* owner, MavEquippedCharms* mavEquippedCharms);

  // Null until the list is up to date.
  PROPERTY(Ref<MvectorCharm_RO>, rgcharm)
  PROPERTY(bool, fLoadFailed)
  COMMAND(command_load)

  static Kaction kactionFor(const Charm* charm);
  void act(Charm* charm);
  // Whether the charm was pushed out of the slots, and comes back when one is free.
  bool fOnDeck(const Charm* charm) const;
  // Whether the charm would be put on again at once if it were taken off.
  bool fWornAutomatically(const Charm* charm) const;
  Mvector* rgondeck() const { return m_mavEquippedCharms->rgondeck(); }
  void setAutoEquipFood(bool fAutoEquip);

 private:
  void onCharms(MvectorCharm_RO* rgcharmOwned);

  const Ref<MavEquippedCharms> m_mavEquippedCharms;
};

// The tab with the charm store, which is loaded when the tab is first selected.
class MavTabCharmStore : public MavTab {
 public:
  explicit MavTabCharmStore(Autocleaner* owner);

  const Ref<MavComponentMav> holder;
};

class MavCharmManager : public Mav {
 public:
  MavCharmManager(Autocleaner* owner, MavEquippedCharms* mavEquippedCharms);

  const Ref<MavTabMyCharms> mavTabMyCharms;
  const Ref<MavTabCharmStore> mavTabCharmStore;
  PROPERTY(Ref<MavSelectable>, mavTabSelected)
};

}  // namespace shell
