#pragma once

#include "app/model_view/Mav.h"
#include "app/parties/Kpartyfilter.h"

namespace server {
class Player;
}

namespace party_menu {

using namespace app;

class MavPartyMenu;

// One party of the list.
class MavPartyMenuItem : public Mav, public Keyable {
 public:
  MavPartyMenuItem(MavPartyMenu* mavPartyMenu, Party* party);

  const Ref<Party> party;
  Value key() const override { return party; }
  // Whether the player can delete the party: his own, or as a moderator any. Other parties can be reported.
  bool fCanDelete() const;
  // Whether the party has been reported, or is being deleted.
  PROPERTY(bool, fDealtWith)
  // Whether the party has begun. Updated by a clock.
  PROPERTY(bool, fRunning)

  COMMAND(command_navigateToHost)
  COMMAND(command_gotoParty)
  COMMAND(command_reportParty)
  COMMAND(command_deleteParty)

 private:
  void watchClock();
  void onHost(Player* player);

  MavPartyMenu* const m_mavPartyMenu;
};

// The scheduled parties, loaded when the menu opens, and filtered. The filter is remembered.
class MavPartyMenu : public Mav {
 public:
  explicit MavPartyMenu(Autocleaner* owner);

  PROPERTY_RW(const Kpartyfilter*, kpartyfilter)
  MvectorOf_RO<MavPartyMenuItem>* rgmavPartyMenuItem() const { return m_rgmavPartyMenuItem; }
  // Whether the list and the value of the player's party passes are known.
  PROPERTY(bool, fInitialized)
  PROPERTY(bool, fLoadFailed)
  COMMAND(command_load)
  PROPERTY(int32_t, gemPartyPassTotal)
  const Trig trig_closePartyMenu = trigNext();

  void gotoParty(Party* party);
  COMMAND(command_createParty)

 private:
  void onDispose() override;
  void onParties(int32_t gemPartyPassPlayer);
  void onFilter();
  void onNewParties(MvectorOf_RO<Party>* rgparty, const MvectorList<Party>& added, const MvectorList<Party>& removed,
                    Kvecchange kvecchange);

  bool m_fCreating = false;
  const Ref<MvectorOf<MavPartyMenuItem>> m_rgmavPartyMenuItem = make<MvectorOf<MavPartyMenuItem>>(true);
};

}  // namespace party_menu
