#pragma once

#include "app/component_factory/Cask.h"

namespace developer {

// Shows a player's avatar in one of the two renderers, at the same place and size, with buttons to turn it, make it
// walk, and capture it.
class CaskAvatarTest : public CaskDisplayComponentBase, public ComponentMav, public ComponentMavWithPlayer {
 public:
  // Shows the signed-in player's avatar.
  Ref<Mav> buildMav(Autocleaner* autocleanerParent) override;
  Ref<Mav> buildMavWithPlayer(Autocleaner* autocleanerParent, Player* player) override;

 protected:
  Ref<SpriteXAbstract> mkView(Autocleaner* autocleanerParent, Mav* mav, double width, double height) override;
};

}  // namespace developer
