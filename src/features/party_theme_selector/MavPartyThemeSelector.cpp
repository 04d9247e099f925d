#include "features/party_theme_selector/MavPartyThemeSelector.h"

#include <algorithm>

#include "server/server_objects/parties/SreqParties.h"
#include "server/server_objects/player_interface/BuilderChangePlayerSettings.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace party_theme_selector {

MavPartyThemeSelector::MavPartyThemeSelector(Autocleaner* owner) : Mav(owner) {
  SreqUnlockedPartyThemes().send(this, {this, &MavPartyThemeSelector::onUnlocked},
                                 {this, &MavPartyThemeSelector::fReady_, true});
}

void MavPartyThemeSelector::onUnlocked(const SretvalChangePartyTheme& sretval) {
  m_rgkpartysetUnlocked = sretval.rgkpartysetUnlocked;
  fReady_(true);
}

const Kpartyset* MavPartyThemeSelector::partyset() const {
  auto found = std::ranges::find(rgkpartyset, Pcache::playerMe()->dbvalueKpartyset(), &Kpartyset::dbvalue);
  return found == rgkpartyset.end() ? &Kpartyset::None : *found;
}

bool MavPartyThemeSelector::fLocked(const Kpartyset* kpartyset) const {
  return kpartyset->levelUnlocked > Pcache::playerMe()->level();
}

bool MavPartyThemeSelector::getFPartySetUnlocked(const Kpartyset* kpartyset) const {
  return std::ranges::count(m_rgkpartysetUnlocked, kpartyset) > 0;
}

void MavPartyThemeSelector::command_changePartyTheme(const Kpartyset* kpartyset) {
  if (fChanging()) return;
  fChanging_(true);
  stError_({});
  Pcache::playerMe()
      ->changeSettings(this, {this, &MavPartyThemeSelector::onChanged})
      .dbvalueKpartyset((kpartyset ? kpartyset : &Kpartyset::Holiday)->dbvalue())
      .finish();
}

void MavPartyThemeSelector::command_resetPartyTheme() {
  command_changePartyTheme(Kpartyset::None);
}

void MavPartyThemeSelector::onChanged(FString stErrorChange) {
  fChanging_(false);
  stErrorChange ? stError_(stErrorChange) : fire(trig_changed);
}

}  // namespace party_theme_selector
