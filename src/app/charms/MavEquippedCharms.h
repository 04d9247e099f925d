#pragma once

#include "app/model_view/Mav.h"
#include "server/charm_interface/CacheCharmsOwned.h"

namespace app {

class MavEquippedCharms;

// Opens the revive screen, with or without the choice of selling instead.
using ReviveCharm = Callback<void(Charm* charm, bool fOfferSellOption)>;

// One slot of the charm bar. Its commands do nothing until its charm is known.
class MavCharmEq : public Mav {
 public:
  MavCharmEq(MavEquippedCharms* mavOwner, Ondeck* ondeck);

  // What is to be worn in the slot: a certain charm, or food of a kind from any stack.
  const Ref<Ondeck> ondeck;
  // The charm in the slot. It is null while a stack is being searched for or split; then it is set for good.
  PROPERTY(Ref<Charm>, charm)

  COMMAND(command_unequip)
  COMMAND(command_doCrackBonus)
  COMMAND(command_revive)
  COMMAND(command_closeCharmgift)
  // Sends a gift back to the player who gave this one.
  COMMAND(command_doCharmgift)

 private:
  friend class MavEquippedCharms;

  void initCharm(Charm* charm);
  // Describes the charm for the queue in which it waits once it is pushed out of the bar. Food that is untouched or
  // stacked comes back from any stack.
  Ref<Ondeck> toOndeck() const;

  MavEquippedCharms* const m_mavOwner;
};

// The four slots in which the player wears charms. A charm that is put on (`Charm::equip`) takes the first; one that is
// pushed out of the last slot waits, and comes back when a slot is free. If the player wants that, slots that are still
// free are filled with food and gifts.
//
// Changes show at once, and are sent to the server. If it refuses them, the slots are set to what the server has.
class MavEquippedCharms : public Mav, public CharmSlots {
 public:
  static constexpr int32_t ccharmMaxEquip = 4;

  MavEquippedCharms(Autocleaner* owner, const ReviveCharm& functionReviveCharm);

  const ReviveCharm functionReviveCharm;
  MvectorOf_RO<MavCharmEq>* rgmavCharmEq() const { return m_rgmavCharmEq; }
  // Charms that wait for a free slot; the first comes back first.
  MvectorOf_RO<Ondeck>* rgondeck() const { return m_rgondeck; }

  void equip(Charm* charm) override;
  void unequip(Charm* charm) override;
  void unequipMav(MavCharmEq* mav);
  void doAutoEquip();

 private:
  enum class Kequip { Normal, FromOndeck, AutoEquip };

  void onDispose() override;
  void takeServersSlots();
  bool fFull() const { return m_rgmavCharmEq->length() >= ccharmMaxEquip; }
  void addSlot(Ondeck* ondeck, Kequip kequip, Charm* charm);
  void onStack(MavCharmEq* mav, Kequip kequip, Charm* charm);
  void updateServer();
  void onServerUpdated(const Sretval& sretval);

  const Ref<MvectorOf<MavCharmEq>> m_rgmavCharmEq = make<MvectorOf<MavCharmEq>>(true);
  const Ref<MvectorOf<Ondeck>> m_rgondeck = make<MvectorOf<Ondeck>>(true);
  std::vector<Ref<Charm>> m_rgcharmPending;
  int32_t m_cupdate = 0;   // updates that the server hasn't answered yet
  bool m_fLoaded = false;  // whether the slots are known
};

}  // namespace app
