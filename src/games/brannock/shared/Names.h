#pragma once

#include "core/display_strings/FString.h"

namespace brannock {
using namespace app;

// The full name of one of the game's pictures: tx("lobby/frame/pack"), tx("game/icons/ball"). All other names, such as
// tx("cards/front"), are looked up in the folder that both places share.
template <class... Parts>
std::string tx(const Parts&... parts) {
  std::string name = text(parts...);
  return text("games/brannock_football/", name.starts_with("game/") || name.starts_with("lobby/") ? "" : "shared/",
              name);
}

// One of the game's texts, with its parameters: say("game.quarter", 2).
template <class... Params>
FString say(std::string_view stKey, const Params&... params) {
  return LS(text("qy.brannock.", stKey), params...);
}

}  // namespace brannock
