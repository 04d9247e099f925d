#pragma once

#include "app/model_view/Mav.h"
#include "server/server_objects/parties/Kparty.h"

namespace server {
struct SretvalChangePartyTheme;
}

namespace party_theme_selector {

using namespace app;

// The choice of a theme for the player's own suite. The suite itself notices when the setting has changed, and shows
// the new theme.
class MavPartyThemeSelector : public Mav {
 public:
  explicit MavPartyThemeSelector(Autocleaner* owner);

  const std::vector<const Kpartyset*> rgkpartyset{Kpartyset::Holiday,   Kpartyset::Girls_Night, Kpartyset::Stag_Party,
                                                  Kpartyset::Rock_Star, Kpartyset::Red_Carpet,  Kpartyset::Toga,
                                                  Kpartyset::Sock_Hop};
  // The player's theme, if it is one of those that are offered; otherwise `None`.
  const Kpartyset* partyset() const;
  // Whether the player's level is too low for the theme.
  bool fLocked(const Kpartyset* kpartyset) const;
  // Whether the server has unlocked the theme for the player. Only valid once `fReady`.
  bool getFPartySetUnlocked(const Kpartyset* kpartyset) const;

  PROPERTY(bool, fReady)
  PROPERTY(bool, fChanging)
  // Why the last change was refused.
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
