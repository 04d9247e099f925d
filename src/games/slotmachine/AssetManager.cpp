#include "games/slotmachine/AssetManager.h"

#include "base/Error.h"
#include "core/debugging/Output.h"
#include "display/texture_assets/ManifestTexture.h"
#include "display/texture_assets/TextureMaster.h"
#include "display/texture_assets/Txman.h"
#include "platform/glaze/BitmapFont.h"
#include "services/loading/Qloadmgr.h"

namespace slotmachine {
namespace assetManager_cpp {

constexpr const char* kFonts[] = {"payout_number", "number_font", "freespin_font"};

}  // namespace assetManager_cpp

AssetManager::AssetManager(Autocleaner* owner, const ConfigSlotMachine& config, const Callback<void()>& functionReady)
    : SubscriberBase(owner), m_config(config), m_txman(make<Txman>(this)), m_functionReady(functionReady) {
  std::string base = config.textureBasePath();
  ManifestTexture::load(this, base + "/manifest", {this, &AssetManager::onManifest},
                        {.txnameOverrideSource = kTxDefaults, .txnameOverrideDest = base});
  for (std::string name : assetManager_cpp::kFonts) {
    Qloadmgr::addFile(text(ManifestTexture::urlShared(), base, "/number_fonts/", name, ".fnt"),
                      {this, &AssetManager::onFont, name});
  }
}

AssetManager::~AssetManager() = default;

void AssetManager::onDispose() {
  for (const std::string& name : m_rgnameRegistered) glaze::BitmapFont::unregisterBitmapFont(name);
  SubscriberBase::onDispose();
  if (m_fManifestLoaded) ManifestTexture::unload(m_config.textureBasePath() + "/manifest");
}

void AssetManager::onManifest() {
  m_fManifestLoaded = true;
  onLoaded();
}

void AssetManager::onFont(const std::string& name, const platform::Xml& description) {
  m_mp_name_font.emplace(name, description);
  onLoaded();
}

void AssetManager::onLoaded() {
  if (fDisposed() || !m_fManifestLoaded || m_mp_name_font.size() < std::size(assetManager_cpp::kFonts)) return;
  for (std::string_view atlas : {m_config.folder, std::string_view("pieces/pieces"), std::string_view("ui/ui")}) {
    m_txman->useAtlas(text(m_config.textureBasePath(), "/", atlas));
  }
  for (const auto& [name, description] : std::exchange(m_mp_name_font, {})) {
    // If a font can't be loaded, its numbers appear in an ordinary typeface.
    try {
      auto font = glaze::BitmapFont::read(m_txman->create(text(kTxDefaults, "/number_fonts/", name)), description);
      m_rgnameRegistered.push_back(glaze::BitmapFont::registerBitmapFont(font, name));
    } catch (const Error& error) {
      Output::warn(this, "No font ", name, ": ", error.what());
    }
  }
  m_functionReady();
}

}  // namespace slotmachine
