#pragma once

#include <map>

#include "core/helpers/Delayer.h"
#include "server/server_objects/Cache.h"

namespace server {

struct SretvalRecommendedGames;

// Lists of games by their ids, best or latest first.
struct RecommendedGames {
  std::vector<int32_t> rggameidRecent, rggameidFeatured, rggameidPopular;
  // For each game, those that are recommended to its players.
  std::map<int32_t, std::vector<int32_t>> mp_gameid_rggameidRecommended;
};

class CacheRecommendedGames : public Cache<CacheRecommendedGames> {
 public:
  // Calls back with empty lists if they could not be loaded.
  static Ref<Cancellable> getRecommendedGames(Autocleaner* autocleaner, bool fForceServerUpdate,
                                              const Callback<void(const RecommendedGames& games)>& functionCallback);
  static void addRecentlyPlayedGame(int32_t gameid);

 private:
  using Reply = CancellableCallback<const RecommendedGames&>;

  void onAnswer(Reply* reply, const SretvalRecommendedGames& sretval);
  void handOver(Reply* reply) { reply->doCallback(m_games); }

  RecommendedGames m_games;
  bool m_fLoaded = false;
};

}  // namespace server
