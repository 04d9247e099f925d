#pragma once

#include "core/broadcasting/SubscriberBase.h"
#include "games/slotmachine/hidden_object/analytics/AnalyticsManager.h"

namespace display {
class Txman;
}

namespace slotmachine::hidden {

using namespace app;

class BonusManager;
class FontsManager;
class SHOAudioManager;
class SHOParticleSystemsLoader;
class StoryScenesManager;
class UIBuilder;

// All that the screens of one visit to the game share. It belongs to the room's view and ends with it, so that the next
// visit begins afresh. What only one screen shows belongs to that screen.
class SHOAssetManager : public SubscriberBase {
 public:
  explicit SHOAssetManager(Autocleaner* owner);
  ~SHOAssetManager() override;

  // Loads all of it, step by step, and tells what share is done before each; 1 is the last.
  void load(const Callback<void(double share)>& functionProgress);

  const Ref<Txman> txman;
  const Ref<SHOAudioManager> audioManager;
  const Ref<FontsManager> fonts;
  const Ref<SHOParticleSystemsLoader> particles;
  const Ref<UIBuilder> uiBuilder;
  const Ref<StoryScenesManager> stories;
  const Ref<BonusManager> bonus;
  AnalyticsManager analytics;
  // The bet stays from scene to scene.
  int currentBetIndex = 0;

 private:
  void onDispose() override;
  void loadStep(int istep);

  Callback<void(double)> m_functionProgress;
  bool m_fManifestLoaded = false;
};

// Of "uis.json" and its like.
std::string urlOfConfig(std::string_view stFile);

}  // namespace slotmachine::hidden
