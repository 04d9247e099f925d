#pragma once

#include "app/component_factory/Cask.h"
#include "shell/worldmaps/MavWorldmap.h"
#include "shell/worldmaps/ViewWorldmap.h"

namespace shell {

struct CaskWorldmapGames : CaskFor<MavWorldmapGames, ViewWorldmapGames> {
  CaskWorldmapGames() : CaskFor({"features/casino_maps/manifest"}) {}
};

struct CaskWorldmapSocial : CaskFor<MavWorldmapSocial, ViewWorldmapSocial> {
  CaskWorldmapSocial() : CaskFor({"features/casino_maps/manifest"}) {}
};

}  // namespace shell
