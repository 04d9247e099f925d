#pragma once

#include "app/component_factory/Cask.h"

namespace developer {

// A player's avatar in either renderer, at the same place and size, with buttons to turn it, walk it and capture it.
class CaskAvatarTest : public CaskDisplayComponentBase, public ComponentMav, public ComponentMavWithPlayer {
 public:
  // For the signed-in player.
  Ref<Mav> buildMav(Autocleaner* autocleanerParent) override;
  Ref<Mav> buildMavWithPlayer(Autocleaner* autocleanerParent, Player* player) override;

 protected:
  Ref<SpriteXAbstract> mkView(Autocleaner* autocleanerParent, Mav* mav, double width, double height) override;
};

}  // namespace developer
