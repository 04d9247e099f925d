/*
 * Builds the rows of ranked player lists, either from a player's record or from single values.
 */
#include "server/server_objects/game_players/Gameplayer.h"

#include "server/server_objects/player_interface/Kleague.h"
#include "server/server_objects/player_interface/Player.h"

namespace server {

// The values are copied into constant fields, so a later change of name or picture needs a new
// row. The league is left Unknown here.
Ref<Gameplayer> Gameplayer::mk(const Player* player, bool fShowProgress, const Kcurrency* kcurrency) {
  return make<Gameplayer>(player->userid(), player->name(), player->url(), player->versionImage(), Kleague::Unknown,
                          fShowProgress, kcurrency);
}

Gameplayer::Gameplayer(int32_t userid, std::string name, std::string urlPlayer, int32_t versionImage,
                       const Kleague* kleague, bool fShowProgress, const Kcurrency* kcurrency)
    : userid(userid),
      name(std::move(name)),
      urlPlayer(std::move(urlPlayer)),
      versionImage(versionImage),
      kleague(kleague),
      fShowProgress(fShowProgress),
      kcurrency(kcurrency) {}

}  // namespace server
