#pragma once

#include "games/brannock/shared/BrannockCache.h"

namespace core {
class UpdateManager;
}
namespace glaze {
class ParticleSystem;
class Stage;
}  // namespace glaze
namespace platform {
class Xml;
}

namespace brannock {

class BrannockSharedSoundManager;
class LoadingDisplay;

// Loads what a place needs before it can be built, step by step: its manifests, the shared atlas, its sounds. Later the
// room's view becomes the owner of the cache.
class BrannockAssetManager : public SubscriberBase {
 public:
  using ParticleReady = Callback<void(glaze::ParticleSystem*)>;

  // The asset manager that was made last, if it still exists.
  static BrannockAssetManager* instance();

  Autocleaner* const autocleaner;
  const Ref<Txman> txman;
  const Ref<BrannockCache> cache;
  // The place's own sounds, and those that outlive it.
  const Ref<BrannockSharedSoundManager> sounds, sharedSounds;
  const Ref<UpdateManager> updateManager;

  void loadManifests(const Callback<void()>& onComplete);
  void initUpdateManager(glaze::Stage* stage);
  // Makes a particle effect, and calls back when it is ready. For one that can't be loaded no call comes.
  void getParticle(const std::string& name, const ParticleReady& onReady);

 protected:
  // `stFolder` contains the place's manifest, and the atlas of the same name.
  BrannockAssetManager(Autocleaner* owner, Txman* txman, std::string stFolder, Ref<BrannockSharedSoundManager> sounds);
  ~BrannockAssetManager() override;
  void onDispose() override;
  virtual void stepComplete(std::string_view) {}

  // Manifests and atlases of other features. They stay loaded.
  std::vector<std::string> m_rgmanifestOther, m_rgatlasOther;

 private:
  struct Particle;

  void onManifestsLoaded();
  void loadSounds();
  void loadSharedSounds();
  void onSoundsLoaded();
  void onParticle(const std::string& name, const ParticleReady& onReady, const platform::Xml& description);

  const std::string m_stFolder;
  bool m_fManifestsLoaded = false;
  Callback<void()> m_onComplete;
  std::map<std::string, std::unique_ptr<Particle>> m_mp_name_particle;
};

struct BrannockGameAssetManager : BrannockAssetManager {
  BrannockGameAssetManager(Autocleaner* owner, Txman* txman);
};

class BrannockLobbyAssetManager : public BrannockAssetManager {
 public:
  static constexpr int32_t LOAD_STEPS = 3;
  BrannockLobbyAssetManager(Autocleaner* owner, Txman* txman, LoadingDisplay* loadingDisplay);

 private:
  void stepComplete(std::string_view label) override;

  const Ref<LoadingDisplay> m_loadingDisplay;
};

}  // namespace brannock
