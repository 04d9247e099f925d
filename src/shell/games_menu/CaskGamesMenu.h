#pragma once

#include "app/component_factory/Cask.h"
#include "shell/games_menu/mavs/MavGamesMenu.h"
#include "shell/games_menu/views/DialogGamesMenu.h"

namespace shell {

struct CaskGamesMenu : CaskFor<MavGamesMenu, DialogGamesMenu>, ComponentMavGamesMenu {
  CaskGamesMenu() : CaskFor({"shared/manifest", "gamelogos/manifest", "features/game_chooser/manifest"}) {}

  Ref<Mav> buildMavGamesMenu(Autocleaner* owner, const Gamecat* gamecat, const DefGame* defGame) override {
    return make<MavGamesMenu>(owner, gamecat, defGame);
  }
};

}  // namespace shell
