/*
 * Creates the helpers that the game's screens share and loads them as a chain of steps. Each step
 * reports its progress, starts one piece of work and hands over a callback that enters loadStep
 * with the next number. Later steps build on earlier ones: the atlas needs the manifest, and the
 * fonts can be registered only when their files have been requested and answered. Disposal ends
 * the chain at its next step.
 */
#include "games/slotmachine/hidden_object/SHOAssetManager.h"

#include "display/texture_assets/ManifestTexture.h"
#include "display/texture_assets/Txman.h"
#include "games/slotmachine/hidden_object/BonusManager.h"
#include "games/slotmachine/hidden_object/FontsManager.h"
#include "games/slotmachine/hidden_object/SHOAudioManager.h"
#include "games/slotmachine/hidden_object/views/SHOParticleSystems.h"
#include "games/slotmachine/hidden_object/views/StoryScenesManager.h"
#include "games/slotmachine/hidden_object/views/UIBuilder.h"
#include "services/game_context/URLs.h"

namespace slotmachine::hidden {

// Members are initialized in the order of their declaration, so txman already exists when
// BonusManager receives it.
SHOAssetManager::SHOAssetManager(Autocleaner* owner)
    : SubscriberBase(owner),
      txman(make<Txman>(this)),
      audioManager(make<SHOAudioManager>()),
      fonts(make<FontsManager>()),
      particles(make<SHOParticleSystemsLoader>()),
      uiBuilder(make<UIBuilder>()),
      stories(make<StoryScenesManager>(this)),
      bonus(make<BonusManager>(this, txman)) {}

SHOAssetManager::~SHOAssetManager() = default;

void SHOAssetManager::onDispose() {
  stories->dispose();
  fonts->unloadFonts();
  audioManager->dispose();
  SubscriberBase::onDispose();
  // Only the game's own manifest is released here, and only once step 1 has noted its arrival; the
  // shared one is left alone.
  if (m_fManifestLoaded) ManifestTexture::unload(tx("manifest"));
}

void SHOAssetManager::load(const Callback<void(double)>& functionProgress) {
  m_functionProgress = functionProgress;
  loadStep(0);
}

void SHOAssetManager::loadStep(int istep) {
  // One entry for each step from 0 to 8. Step 8 has no case below: it reports 1 and ends the
  // chain.
  constexpr double kProgress[] = {0.15, 0.2, 0.4, 0.45, 0.7, 0.75, 0.8, 0.8, 1};
  // A callback may arrive after disposal, when neither the progress function nor the helpers
  // should be used any more.
  if (fDisposed()) return;
  m_functionProgress(kProgress[istep]);
  Callback<void()> next{this, &SHOAssetManager::loadStep, istep + 1};
  switch (istep) {
    case 0:
      // The shared manifest of the slot machines has the plates and lines for the reels.
      ManifestTexture::loadBatch(this, {kTxDefaults + "/manifest", tx("manifest")}, next);
      return;
    case 1:
      m_fManifestLoaded = true;
      txman->useAtlas(tx("murder_mystery"));
      return txman->waitForAssetsToLoad({this, &SHOAssetManager::loadStep, istep + 1});
    case 2:
      particles->initialize(txman);
      return uiBuilder->init(next, urlOfConfig("uis.json"));
    case 3:
      return fonts->loadFontFiles(txman, next);
    case 4:
      fonts->registerBitmapFonts();
      return stories->init(next);
    case 5:
      return bonus->init(next);
    case 6:
      return audioManager->initialize(next);
    case 7:
      // Loading ends with the music of the first story, so the final progress call waits for
      // playMusic to call back.
      return audioManager->playMusic(1, true, next);
  }
}

std::string urlOfConfig(std::string_view stFile) {
  return text(URLs::urlImage(), SHOStatics::CONFIG_PATH_PREFIX, stFile);
}

}  // namespace slotmachine::hidden
