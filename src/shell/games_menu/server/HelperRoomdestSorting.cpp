#include "shell/games_menu/server/HelperRoomdestSorting.h"

#include <algorithm>

#include "core/debugging/Output.h"
#include "core/helpers/PRandom.h"
#include "services/game_context/URLs.h"
#include "services/loading/Qloadmgr.h"
#include "shell/games_menu/server/CachesOfGames.h"

namespace shell {

using platform::Json;

std::optional<GameOrdering> GameOrdering::read(const Json& document, std::string_view nameSortKey, int32_t gameorder) {
  Json chosen;
  for (const Json& variant : document[nameSortKey].elements()) {
    int32_t gameorderVariant = variant["gameorder"].whole(-1);
    if (gameorderVariant == 0 || gameorderVariant == gameorder) chosen = variant;
    if (gameorderVariant == gameorder) break;
  }
  if (chosen.fNone()) return std::nullopt;
  if (chosen["games"].kind() != Json::Kind::List) {
    Output::error("HelperRoomdestSorting", "Could not parse game_sorting.json file: ", nameSortKey, " lists no games");
    return std::nullopt;
  }
  GameOrdering ordering;
  for (const Json& game : chosen["games"].elements()) {
    int32_t gameid = game["gameid"].whole();
    if (game["order"].fWhole()) ordering.mp_gameid_order[gameid] = game["order"].whole();
    if (game["featured"].flag()) ordering.rggameidFeatured.push_back(gameid);
    if (game["popular"].flag()) ordering.rggameidPopular.push_back(gameid);
  }
  return ordering;
}

void GameOrdering::sort(DefGames& rgdefGame, const GameidList& favorites, std::optional<int32_t> seed) const {
  std::map<int32_t, int32_t> mp_gameid_rank = mp_gameid_order;
  if (seed) {
    PRandom random(*seed);
    for (const DefGame* defGame : rgdefGame) mp_gameid_rank[defGame->gameid] = random.nextIntRange(1000);
  }
  std::ranges::stable_sort(rgdefGame, {}, [&](const DefGame* defGame) {
    auto rank = mp_gameid_rank.find(defGame->gameid);
    bool fUnranked = rank == mp_gameid_rank.end();
    return std::tuple(-favorites.indexGameid(defGame->gameid), fUnranked,
                      fUnranked ? defGame->levelUnlock : rank->second);
  });
}

Ref<Cancellable> HelperRoomdestSorting::load(Autocleaner* owner, const Callback<void()>& functionCallback) {
  auto reply = make<CancellableCallback<>>(owner, functionCallback);
  if (m_document.fNone()) {
    Qloadmgr::addFile(URLs::urlMain() + "/config/game_sorting.json", {this, &HelperRoomdestSorting::onDocument, reply});
  } else {
    reply->doCallbackNextFrame();
  }
  return reply;
}

void HelperRoomdestSorting::onDocument(CancellableCallback<>* reply, const Json& document) {
  if (!document.fNone()) m_document = document;
  reply->doCallback();
}

}  // namespace shell
