#pragma once

#include "app/model_view/Mav.h"
#include "server/server_objects/parties/Kparty.h"

namespace server {
struct SretvalChangePartyTheme;
}

namespace party_theme_selector {

using namespace app;

// The choice of a theme for the player's own suite. The suite dresses anew by itself once the setting has changed.
class MavPartyThemeSelector : public Mav {
 public:
  explicit MavPartyThemeSelector(Autocleaner* owner);

  const std::vector<const Kpartyset*> rgkpartyset{Kpartyset::Holiday,   Kpartyset::Girls_Night, Kpartyset::Stag_Party,
                                                  Kpartyset::Rock_Star, Kpartyset::Red_Carpet,  Kpartyset::Toga,
                                                  Kpartyset::Sock_Hop};
  // The player's, if it is one of those; else None.
  const Kpartyset* partyset() const;
  // The player's level is too low for it.
  bool fLocked(const Kpartyset* kpartyset) const;
  // As the server has listed them, once `fReady`.
  bool getFPartySetUnlocked(const Kpartyset* kpartyset) const;

  PROPERTY(bool, fReady)
  PROPERTY(bool, fChanging)
  // Of the last change, if it was refused.
  PROPERTY(FString, stError)
  const Trig trig_changed = trigNext();

  void command_changePartyTheme(const Kpartyset* kpartyset);
  COMMAND(command_resetPartyTheme)

 private:
  void onUnlocked(const SretvalChangePartyTheme& sretval);
  void onChanged(FString stErrorChange);

  std::vector<const Kpartyset*> m_rgkpartysetUnlocked;
};

}  // namespace party_theme_selector
