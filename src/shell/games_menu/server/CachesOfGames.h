#pragma once

#include <vector>

#include "core/helpers/Delayer.h"
#include "server/server_objects/Cache.h"

namespace server {
struct Sretval;
}

namespace shell {

// A list of game ids. The server is asked for it until it has answered once.
class GameidList {
 public:
  bool fContains(int32_t gameid) const { return indexGameid(gameid) > 0; }
  // The game's place in the list, counted from 1; -1 for a game that isn't listed.
  int32_t indexGameid(int32_t gameid) const;

 protected:
  std::vector<int32_t> m_rggameid;
  bool m_fLoaded = false;
};

// The games that the server has opened to the player, whatever his level.
class CacheUnlockedPlaces : public Cache<CacheUnlockedPlaces>, public GameidList {
 public:
  Ref<Cancellable> getUnlockedGames(Autocleaner* owner, const Callback<void()>& functionCallback);

 private:
  void onAnswer(CancellableCallback<>* reply, const Sretval& sretval);
};

// The player's favourite games, in the order in which he added them.
class CacheFavoriteGames : public Cache<CacheFavoriteGames>, public GameidList {
 public:
  Ref<Cancellable> getFavoriteGames(Autocleaner* owner, const Callback<void()>& functionCallback);
  // Changes the list at once, without waiting for the server.
  void setFavoriteGame(int32_t gameid, bool fFavorite);

 private:
  void onAnswer(CancellableCallback<>* reply, const Sretval& sretval);
  void onChanged(int32_t gameid, bool fFavorite, const Sretval& sretval);
};

}  // namespace shell
