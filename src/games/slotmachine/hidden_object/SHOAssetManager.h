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

// Everything that the screens of one visit to the game share. It belongs to the room's view and ends with it, so the
// next visit starts afresh. What only one screen shows belongs to that screen.
class SHOAssetManager : public SubscriberBase {
 public:
  explicit SHOAssetManager(Autocleaner* owner);
  ~SHOAssetManager() override;

  // Loads everything, step by step. Before each step the function is told which share has been done; the last call is
  // with 1.
  void load(const Callback<void(double share)>& functionProgress);

  const Ref<Txman> txman;
  const Ref<SHOAudioManager> audioManager;
  const Ref<FontsManager> fonts;
  const Ref<SHOParticleSystemsLoader> particles;
  const Ref<UIBuilder> uiBuilder;
  const Ref<StoryScenesManager> stories;
  const Ref<BonusManager> bonus;
  AnalyticsManager analytics;
  // The selected bet, which is kept from scene to scene.
  int currentBetIndex = 0;

 private:
  void onDispose() override;
  void loadStep(int istep);

  Callback<void(double)> m_functionProgress;
  bool m_fManifestLoaded = false;
};

// The address of a configuration file, such as "uis.json".
std::string urlOfConfig(std::string_view stFile);

}  // namespace slotmachine::hidden
