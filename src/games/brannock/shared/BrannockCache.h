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

// What is kept on the way from the lobby to a match and back. Its owner is the place that is shown. The cache ends five
// minutes after the player has left both places; on a phone only when he signs out.
class BrannockCache : public SubscriberBase {
 public:
  static constexpr int32_t kDtickUnowned = 300'000;

  // The cache, which is made if there is none.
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

  // Sets the owner. If that ends without a call of `removeOwner`, the cache ends too.
  void setOwner(Autocleaner* owner);
  void removeOwner(Autocleaner* owner);
  // Loads an atlas. If that is loaded already, the callback is called at once.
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
