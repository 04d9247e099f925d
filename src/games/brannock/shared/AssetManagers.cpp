/*
 * Loads a place's assets as a chain of callbacks: manifests, the cache's shared atlas, the place's
 * sounds, the shared sounds, and last the atlases, after which the caller is called back. Particle
 * effects stand apart from the chain: they are loaded on request and kept by name. The game and
 * the lobby differ in their folder and sounds, and the lobby also reports each step to its loading
 * display.
 */
#include "games/brannock/shared/AssetManagers.h"

#include "core/helpers/UpdateManager.h"
#include "display/texture_assets/ManifestTexture.h"
#include "display/texture_assets/TextureMaster.h"
#include "display/texture_assets/Txman.h"
#include "games/brannock/shared/LoadingDisplay.h"
#include "games/brannock/shared/SoundManagers.h"
#include "platform/formats/Xml.h"
#include "platform/glaze/ParticleSystem.h"
#include "platform/glaze/Stage.h"
#include "services/game_context/Kenv.h"
#include "services/loading/Asset.h"
#include "services/loading/Qloader.h"
#include "services/loading/Qloadmgr.h"

namespace brannock {
namespace assetManagers_cpp {

// A bare pointer that owns nothing. The constructor sets it and `onDispose` clears it.
BrannockAssetManager* current = nullptr;

}  // namespace assetManagers_cpp

// What is kept of an effect, so that later requests can build it without loading the file again.
struct BrannockAssetManager::Particle {
  platform::Xml description;
  Ref<glaze::Texture> texture;
};

BrannockAssetManager* BrannockAssetManager::instance() {
  return assetManagers_cpp::current;
}

BrannockAssetManager::BrannockAssetManager(Autocleaner* owner, Txman* txman, std::string stFolder,
                                           Ref<BrannockSharedSoundManager> sounds)
    : SubscriberBase(owner),
      autocleaner(owner),
      txman(txman),
      cache(BrannockCache::instance()),
      sounds(std::move(sounds)),
      sharedSounds(make<BrannockSharedSoundManager>()),
      updateManager(make<UpdateManager>(this)),
      m_stFolder(std::move(stFolder)) {
  // Replaces an older manager even if that still exists. The cache checks that it has no owner, so
  // the previous place must have given it up before this runs.
  assetManagers_cpp::current = this;
  cache->setOwner(owner);
}

BrannockAssetManager::~BrannockAssetManager() = default;

// The atlases are released with the room's `txman`. In the football product the manifest is kept, since the next place
// needs it.
void BrannockAssetManager::onDispose() {
  // If the next place's manager was made before this one ends, the pointer is already that one's
  // and must stay.
  if (assetManagers_cpp::current == this) assetManagers_cpp::current = nullptr;
  sounds->dispose();
  sharedSounds->dispose();
  m_mp_name_particle.clear();
  if (m_fManifestsLoaded && !Kenv::fBrannock()) ManifestTexture::unload(tx(m_stFolder, "/manifest"));
  SubscriberBase::onDispose();
}

void BrannockAssetManager::loadManifests(const Callback<void()>& onComplete) {
  if (fDisposed()) return;
  m_onComplete = onComplete;
  // The place's own manifest goes first and the shared one last. For the lobby of the football
  // product the order is lobby, purchase center, login, shared.
  std::vector<std::string> rgmanifest = m_rgmanifestOther;
  rgmanifest.insert(rgmanifest.begin(), tx(m_stFolder, "/manifest"));
  rgmanifest.push_back("shared/manifest");
  ManifestTexture::loadBatch(this, rgmanifest, {this, &BrannockAssetManager::onManifestsLoaded});
}

void BrannockAssetManager::onManifestsLoaded() {
  m_fManifestsLoaded = true;
  stepComplete("Lobby Manifests Loaded");
  // When the cache has its manifest already, `loadSounds` runs within this call.
  cache->loadAtlas(tx("brannock_shared"), tx("manifest"), {this, &BrannockAssetManager::loadSounds});
}

void BrannockAssetManager::loadSounds() {
  if (fDisposed()) return;
  stepComplete("Shared Manifests Loaded");
  sounds->loadAll({this, &BrannockAssetManager::loadSharedSounds});
}

void BrannockAssetManager::loadSharedSounds() {
  if (!fDisposed()) sharedSounds->loadAll({this, &BrannockAssetManager::onSoundsLoaded});
}

void BrannockAssetManager::onSoundsLoaded() {
  if (fDisposed()) return;
  // The third and last step reported. `LOAD_STEPS` must change along with the number of
  // `stepComplete` calls in the chain.
  stepComplete("Sounds Loaded");
  // For the folder "lobby" the name ends in "lobby/brannock_lobby". The atlases are requested
  // before the callback, since the caller goes on to build the place with them.
  txman->useAtlas(tx(m_stFolder, "/brannock_", m_stFolder));
  for (const std::string& atlas : m_rgatlasOther) txman->useAtlas(atlas, true);
  txman->useAtlas("shared/shared");
  m_onComplete();
}

void BrannockAssetManager::initUpdateManager(glaze::Stage* stage) {
  if (stage) updateManager->stage(&stage->enterFrame);
}

// A known effect is handed over before this returns, a new one only later through `onParticle`.
// Callers must cope with both orders.
void BrannockAssetManager::getParticle(const std::string& name, const ParticleReady& onReady) {
  if (auto found = m_mp_name_particle.find(name); found != m_mp_name_particle.end()) {
    return onReady(
        glaze::ParticleSystem::fromDescription(found->second->description, found->second->texture, name).get());
  }
  Qloadmgr::addFile(text(ManifestTexture::urlImagePathOffset(), "i/assets/textures/png/zv/en/2160/", name, ".pex"),
                    {this, &BrannockAssetManager::onParticle, name, onReady});
}

void BrannockAssetManager::onParticle(const std::string& name, const ParticleReady& onReady,
                                      const platform::Xml& description) {
  // A missing description ends the request without a callback. No entry is made, so a later
  // request tries to load the file again.
  if (fDisposed() || description.fNone()) return;
  // Two requests for one name can both be loading. The first to arrive fills the entry and the
  // second finds it and leaves it alone. Either way the call of `getParticle` below now finds the
  // entry and calls back.
  std::unique_ptr<Particle>& particle = m_mp_name_particle[name];
  if (!particle) particle.reset(new Particle{description, txman->create(name)});
  getParticle(name, onReady);
}

BrannockGameAssetManager::BrannockGameAssetManager(Autocleaner* owner, Txman* txman)
    : BrannockAssetManager(owner, txman, "game", make<BrannockGameSoundManager>()) {}

BrannockLobbyAssetManager::BrannockLobbyAssetManager(Autocleaner* owner, Txman* txman, LoadingDisplay* loadingDisplay)
    : BrannockAssetManager(owner, txman, "lobby", make<BrannockLobbySoundManager>()), m_loadingDisplay(loadingDisplay) {
  loadingDisplay->startLoading(LOAD_STEPS);
  // Outside the football product both lists stay empty, and the loading chain adds nothing for
  // them.
  if (!Kenv::fBrannock()) return;
  m_rgmanifestOther = {"features/purchase_center/manifest", "login/manifest"};
  m_rgatlasOther = {"features/purchase_center/paymentcenter", "login/sign_in/sign_in"};
}

void BrannockLobbyAssetManager::stepComplete(std::string_view label) {
  m_loadingDisplay->stepComplete(label);
}

}  // namespace brannock
