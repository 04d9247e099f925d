#pragma once

#include "core/display_strings/FString.h"

namespace brannock {
using namespace app;

// One of the game's pictures: tx("shared/cards/front").
template <class... Parts>
std::string tx(const Parts&... parts) {
  return text("games/brannock_football/", parts...);
}

// One of its texts: say("game.quarter", 2).
template <class... Params>
FString say(std::string_view stKey, const Params&... params) {
  return LS(text("qy.brannock.", stKey), params...);
}

}  // namespace brannock
