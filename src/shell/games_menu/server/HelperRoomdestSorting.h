#pragma once

#include <map>
#include <vector>

#include "app/place_navigation/model/DefGame.h"
#include "core/helpers/Delayer.h"
#include "platform/formats/Json.h"
#include "server/server_objects/Cache.h"

namespace shell {

class GameidList;

// The order of one category, from the web server's document, for players of one variant (docs/formats.md).
struct GameOrdering {
  // Picks the first variant that is the player's, or else the last default. Null if the document has neither.
  static std::optional<GameOrdering> read(const platform::Json& document, std::string_view nameSortKey,
                                          int32_t gameorder);

  // Sorts the games. Favourites come first, the latest of them at the top. The others follow in the document's order
  // or, with a seed, in a random order that is always the same for that seed. The sort is stable.
  void sort(DefGames& rgdefGame, const GameidList& favorites, std::optional<int32_t> seed) const;

  std::map<int32_t, int32_t> mp_gameid_order;
  std::vector<int32_t> rggameidFeatured, rggameidPopular;
};

// Holds the document with the games' order. If it couldn't be loaded, it is asked for again the next time.
class HelperRoomdestSorting : public Cache<HelperRoomdestSorting> {
 public:
  Ref<Cancellable> load(Autocleaner* owner, const Callback<void()>& functionCallback);
  const platform::Json& document() const { return m_document; }

 private:
  void onDocument(CancellableCallback<>* reply, const platform::Json& document);

  platform::Json m_document;
};

}  // namespace shell
