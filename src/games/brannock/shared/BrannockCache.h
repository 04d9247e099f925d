#pragma once

#include <map>
#include <set>

#include "core/broadcasting/SubscriberBase.h"
#include "core/helpers/Delayer.h"
#include "games/brannock/model/MatchState.h"
#include "games/brannock/shared/Names.h"

namespace display {
class ImageX;
class Txman;
}  // namespace display
namespace glaze {
class Texture;
}

namespace brannock {

// What outlives the way from the lobby to a match and back. The place that is shown owns it, and it ends five minutes
// after the player has left both; on a phone only when he signs out.
class BrannockCache : public SubscriberBase {
 public:
  static constexpr int32_t kDtickUnowned = 300'000;

  // Makes one if there is none.
  static BrannockCache* instance();

  CardSet data;
  int32_t offenseDeckId = -1, defenseDeckId = -1;
  Kgame gameType = Kgame::Practice;
  bool loadingFromGame = false;
  std::set<std::string> completedFUEs;
  std::map<int32_t, Ref<glaze::Texture>> cardImages;
  Ref<ImageX> lobbyBackground;
  const Ref<Txman> txman;

  bool fFueCompleted(const std::string& name) const { return completedFUEs.contains(name); }
  void setCompletedFUEs(const std::set<std::string>& names) { completedFUEs.insert(names.begin(), names.end()); }

  // An owner that ends without having removed itself takes the cache with it.
  void setOwner(Autocleaner* owner);
  void removeOwner(Autocleaner* owner);
  // Once it has been loaded, the call comes at once.
  void loadAtlas(const std::string& atlas, const std::string& manifest, const Callback<void()>& callbackOnLoaded);

 private:
  class Hold;
  friend Ref<BrannockCache> base::make<BrannockCache>();
  BrannockCache();
  ~BrannockCache() override;

  void onDispose() override;
  void onManifest(const std::string& atlas, const std::string& manifest, const Callback<void()>& callbackOnLoaded);
  void release();
  void expire();

  Autocleaner* m_owner = nullptr;
  Ref<Hold> m_hold;
  Timer m_timerDisposal{this};
  std::string m_manifestLoaded;
};

}  // namespace brannock
