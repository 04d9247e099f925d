/*
 * Holds one cache that passes from place to place, with one owner at a time. `setOwner` puts a
 * `Hold` among the owner's objects, and if the owner is cleaned up while that is current, the
 * cache is released and expires at once. `removeOwner` is the gentler way: it starts a timer, and
 * the next place can take over until that runs out. On mobile, expiring does nothing.
 */
#include "games/brannock/shared/BrannockCache.h"

#include "app/room_interface/PlaceController.h"
#include "core/debugging/Output.h"
#include "display/texture_assets/ImageX.h"
#include "display/texture_assets/ManifestTexture.h"
#include "display/texture_assets/Txman.h"
#include "services/game_context/Kruntime.h"

namespace brannock {
namespace brannockCache_cpp {

// Cleared when the cache is disposed, so the next call of `instance` makes a new one.
BrannockCache* current = nullptr;

// Keeps the pictures loaded of which cards and messages consist. These come and go all the time, and so appear at once.
void keepParts(Txman* txman) {
  for (const char* part :
       {"cards/front", "cards/card_back", "cards/card_feild_shadow", "cards/red_glow", "cards/yellow_glow",
        "frame/contextual_callout", "frame/matched_up_bar_graph", "frame/plain_dialog_bkgd", "icons/powerup_icon"})
    txman->create(tx(part));
  // Three pictures for each of four rarities, twelve in all. The names are put together as in
  // `CardSprite::addFront` and must match those.
  for (Krarity rarity : {Krarity::Common, Krarity::Uncommon, Krarity::Rare, Krarity::Epic}) {
    for (const char* part : {"cards/border_marker_", "cards/corner_marker_", "cards/momentum_frame_"})
      txman->create(tx(part, nameOf(rarity)));
  }
  for (Ksign sign : {Ksign::Fist, Ksign::Feather, Ksign::Crosshair}) txman->create(tx("icons/rps_", nameOf(sign)));
}

}  // namespace brannockCache_cpp

// Represents the cache among the owner's objects. The cache itself isn't among them, since on a phone it outlives its
// owner.
class BrannockCache::Hold : public CancellableForAutoclean {
 public:
  Hold(Autocleaner* owner, BrannockCache* cache) : CancellableForAutoclean(owner), m_cache(cache) {}

 private:
  void onDispose() override {
    CancellableForAutoclean::onDispose();
    // The cache may be gone already, or may have dropped this hold for another. Only the current
    // hold may end it.
    if (!m_cache || m_cache->m_hold != this) return;
    m_cache->release();
    m_cache->expire();
  }

  const Weak<BrannockCache> m_cache;
};

BrannockCache* BrannockCache::instance() {
  using brannockCache_cpp::current;
  if (!current) current = make<BrannockCache>().get();
  return current;
}

// Belongs to the `PlaceController` rather than to the place given to `setOwner`, which is why it
// can outlast a place.
BrannockCache::BrannockCache() : SubscriberBase(PlaceController::instance()), txman(make<Txman>(this)) {}
BrannockCache::~BrannockCache() = default;

void BrannockCache::onDispose() {
  brannockCache_cpp::current = nullptr;
  release();
  cardImages.clear();
  if (lobbyBackground) lobbyBackground->dispose();
  if (!m_manifestLoaded.empty()) ManifestTexture::unload(m_manifestLoaded);
  SubscriberBase::onDispose();
}

void BrannockCache::setOwner(Autocleaner* owner) {
  Assert::check(!m_owner,
                "BrannockCache is already being tracked by an Autocleaner. The current owner must be removed first!");
  release();
  // A timer left from the previous owner would otherwise dispose the cache while the new one uses
  // it.
  m_timerDisposal.cancel();
  m_owner = owner;
  m_hold = make<Hold>(owner, this);
}

void BrannockCache::removeOwner(Autocleaner* owner) {
  // A late call from a place that is no longer the owner must not take the cache from its
  // successor.
  if (owner != m_owner) return;
  release();
  m_timerDisposal.start(kDtickUnowned, {this, &BrannockCache::expire});
}

void BrannockCache::release() {
  m_owner = nullptr;
  disposeAndClear(m_hold);
}

void BrannockCache::expire() {
  if (!Kruntime::fMobile()) dispose();
}

void BrannockCache::loadAtlas(const std::string& atlas, const std::string& manifest,
                              const Callback<void()>& callbackOnLoaded) {
  if (!m_manifestLoaded.empty()) return callbackOnLoaded();
  ManifestTexture::load(this, manifest, {this, &BrannockCache::onManifest, atlas, manifest, callbackOnLoaded});
}

void BrannockCache::onManifest(const std::string& atlas, const std::string& manifest,
                               const Callback<void()>& callbackOnLoaded) {
  // Several loads can be under way at once. Only the first to arrive finds the name empty and sets
  // up the atlas and the kept pictures, but each one gets its callback.
  if (std::exchange(m_manifestLoaded, manifest).empty()) {
    txman->useAtlas(atlas);
    brannockCache_cpp::keepParts(txman);
  }
  // Calls back only once the pictures requested above have loaded too, not as soon as the manifest
  // is there.
  txman->waitForAssetsToLoad(
      {this, [](BrannockCache*, const Callback<void()>& callback) { callback(); }, callbackOnLoaded});
}

}  // namespace brannock
