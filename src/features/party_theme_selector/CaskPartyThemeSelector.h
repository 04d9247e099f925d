/*
 * Pairs the choice of a room's party theme with its dialog, and names the manifest that belongs to
 * them.
 */
#pragma once

#include "app/component_factory/Cask.h"
#include "features/party_theme_selector/DialogPartyThemeSelector.h"
#include "features/party_theme_selector/MavPartyThemeSelector.h"

namespace party_theme_selector {

struct CaskPartyThemeSelector : CaskFor<MavPartyThemeSelector, DialogPartyThemeSelector> {
  CaskPartyThemeSelector() : CaskFor({"condo/theme_selector/manifest"}) {}
};

}  // namespace party_theme_selector
