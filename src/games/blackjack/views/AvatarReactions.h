#pragma once

#include "games/blackjack/model/Rules.h"
#include "rooms/social_rooms/views/ViewAvatar.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "services/game_context/URLs.h"

namespace blackjack {

// The address of an animation such as "good_med", in the version for this avatar's body.
inline std::string urlReaction(const ViewAvatar& avatar, std::string_view stAnimation) {
  bool fMale = avatar.player() && avatar.player()->kgender() == Kgender::Male;
  return text(URLs::urlImage(), "i/avatars/animation/", fMale ? "male/" : "female/", stAnimation);
}

}  // namespace blackjack
