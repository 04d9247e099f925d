#pragma once

#include "core/display_strings/FString.h"

namespace brannock {
using namespace app;

// One of the game's pictures: tx("lobby/frame/pack"), tx("game/icons/ball"), and any other from the folder that both
// places share, tx("cards/front").
template <class... Parts>
std::string tx(const Parts&... parts) {
  std::string name = text(parts...);
  return text("games/brannock_football/", name.starts_with("game/") || name.starts_with("lobby/") ? "" : "shared/",
              name);
}

// One of its texts: say("game.quarter", 2).
template <class... Params>
FString say(std::string_view stKey, const Params&... params) {
  return LS(text("qy.brannock.", stKey), params...);
}

}  // namespace brannock
