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

// The art of one machine, which is available for as long as this object lives: the pictures of the machine's own
// manifest replace shared ones of the same name, its atlases are loaded, and its number fonts are registered. Views get
// the pictures by their own `txman`.
class AssetManager : public SubscriberBase {
 public:
  // The shared manifest must have been loaded before.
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
