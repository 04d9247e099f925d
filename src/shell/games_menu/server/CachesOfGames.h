#pragma once

#include <vector>

#include "core/helpers/Delayer.h"
#include "server/server_objects/Cache.h"

namespace server {
struct Sretval;
}

namespace shell {

// A list of game ids that the server is asked for until it has told it once.
class GameidList {
 public:
  bool fContains(int32_t gameid) const { return indexGameid(gameid) > 0; }
  // From 1; -1 for a game that isn't listed.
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
  // Holds at once, whatever the server says.
  void setFavoriteGame(int32_t gameid, bool fFavorite);

 private:
  void onAnswer(CancellableCallback<>* reply, const Sretval& sretval);
  void onChanged(int32_t gameid, bool fFavorite, const Sretval& sretval);
};

}  // namespace shell
