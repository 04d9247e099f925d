#pragma once

#include <map>

#include "core/broadcasting/SubscriberBase.h"
#include "games/slotmachine/model/ConfigSlotMachine.h"
#include "platform/formats/Xml.h"

namespace display {
class Txman;
}

namespace slotmachine {
using namespace app;

// One machine's art, for as long as this lives: its manifest answers the shared names that it has too, its atlases are
// in use, and its number fonts are registered. Views take the pictures through their own handles.
class AssetManager : public SubscriberBase {
 public:
  // The shared manifest must be loaded.
  AssetManager(Autocleaner* owner, const ConfigSlotMachine& config, const Callback<void()>& functionReady);
  ~AssetManager() override;

 private:
  void onDispose() override;
  void onManifest();
  void onFont(const std::string& name, const platform::Xml& description);
  void onLoaded();

  const ConfigSlotMachine& m_config;
  const Ref<Txman> m_txman;
  const Callback<void()> m_functionReady;
  std::map<std::string, platform::Xml> m_mp_name_font;
  std::vector<std::string> m_rgnameRegistered;
  bool m_fManifestLoaded = false;
};

}  // namespace slotmachine
