/*
 * Answers the client's requests about a player's favorite and unlocked games and serves the order
 * of the games in each category. Both lists of ids are in one state per player: favoriteGames
 * edits the first, while the `unlock` setting adds to the second, which unlockedPlaces and
 * fUnlocked read. The sorting document depends on no player.
 */
#include "standin/games_menu/GamesMenu.h"

#include <algorithm>

#include "app/place_navigation/model/Gamecat.h"
#include "standin/Feature.h"

namespace standin {
namespace gamesMenu_cpp {

using app::DefGame;
using app::Gamecat;
using platform::Json;

// These lists only set flags in the sorting document; they don't move a game within its category.
constexpr int32_t kFeatured[] = {339, 643, 411, 663}, kPopular[] = {380, 457, 637, 642};

struct Games {
  std::vector<int32_t> favorites;  // the oldest first
  std::vector<int32_t> unlocked;
  STORED_AS("games menu games", favorites, unlocked)
};

MessageBody addGame(MessageBody& parent, Tag tag, int32_t gameid) {
  MessageBody child = parent.createChild(tag);
  child.addInteger(Tag::kDBGameID, gameid);
  return child;
}

void favoriteGames(Call& call) {
  std::vector<int32_t>& favorites = call.player.state<Games>().favorites;
  if (call.request.fHasField(Tag::kDBGameID)) {
    int32_t gameid = call.request.getInteger(Tag::kDBGameID);
    if (!DefGame::fromGameid(gameid)) return call.refuse(Kserror::Missing);
    // Erasing comes first, so a game that is added again moves to the end instead of standing
    // there twice. Without the take flag, erasing is all that happens.
    std::erase(favorites, gameid);
    if (call.request.getBoolean(Tag::kTagTake)) favorites.push_back(gameid);
  }
  // The whole list is answered, also after a change, and positions start at 1.
  int32_t position = 0;
  for (int32_t gameid : favorites) addGame(call.answer, Tag::kDBGames, gameid).addInteger(Tag::kDBPosition, ++position);
  call.ok();
}

void unlockedPlaces(Call& call) {
  for (int32_t gameid : call.player.state<Games>().unlocked) addGame(call.answer, Tag::kDBUnlocks, gameid);
  call.ok();
}

void sorting(WebCall& call) {
  Json document = Json::object();
  for (const Gamecat& gamecat : Gamecat::rows()) {
    Json games = Json::list();
    for (const DefGame* game : gamecat.rgdefGame()) {
      // The count is taken before the game is added, so the first one gets order 1.
      games.add(Json::object({{"gameid", game->gameid},
                              {"order", games.count() + 1},
                              {"featured", std::ranges::count(kFeatured, game->gameid) > 0},
                              {"popular", std::ranges::count(kPopular, game->gameid) > 0}}));
    }
    document.set(gamecat.nameSortKey, Json::list({Json::object({{"gameorder", 0}, {"games", games}})}));
  }
  call.json(document);
}

void unlock(Player& player, const Setting& value) {
  std::vector<int32_t>& unlocked = player.state<Games>().unlocked;
  // Giving the setting twice for one game leaves a single entry.
  if (!std::ranges::count(unlocked, value.number())) unlocked.push_back(int32_t(value.number()));
}

const Feature feature{
    info(MsgTag::kTagMessageFavoriteGames, &favoriteGames),
    info(MsgTag::kTagMessageGetUnlockedPlaces, &unlockedPlaces),
    servlet("config/game_sorting.json", &sorting),
    setting("unlock", "NUMBER", "the game of this id is open at any level", &unlock),
};

}  // namespace gamesMenu_cpp

bool fUnlocked(Player& player, int32_t gameid) {
  return std::ranges::count(player.state<gamesMenu_cpp::Games>().unlocked, gameid) > 0;
}
}  // namespace standin
