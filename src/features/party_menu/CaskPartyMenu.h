/*
 * Pairs the list of parties with its dialog, and names the manifest that belongs to them.
 */
#pragma once

#include "app/component_factory/Cask.h"
#include "features/party_menu/DialogPartyMenu.h"
#include "features/party_menu/MavPartyMenu.h"

namespace party_menu {

struct CaskPartyMenu : CaskFor<MavPartyMenu, DialogPartyMenu> {
  CaskPartyMenu() : CaskFor({"features/parties/party_list/manifest"}) {}
};

}  // namespace party_menu
