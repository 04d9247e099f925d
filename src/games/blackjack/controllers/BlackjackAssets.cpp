#include "games/blackjack/controllers/BlackjackAssets.h"

#include "core/helpers/HelperString.h"
#include "display/texture_assets/ManifestTexture.h"
#include "display/texture_assets/Txman.h"

namespace blackjack::classic {

std::string_view BlackjackAssets::themeOf(std::string_view stPlace) {
  return HelperString::contains(lowerCase(stPlace), ktheme_Hula) ? ktheme_Hula : ktheme_Classic;
}

BlackjackAssets::BlackjackAssets(Autocleaner* owner, std::string_view theme, const Callback<void()>& funcOnAssetsLoaded)
    : SubscriberBase(owner), theme(theme), m_funcOnAssetsLoaded(funcOnAssetsLoaded) {
  ManifestTexture::loadBatch(this, {txTheme("manifest"), txShared("manifest"), "games/shared/manifest"},
                             {this, &BlackjackAssets::onManifests});
}

// Creates the pictures: an atlas page is only fetched when one of its pictures is created.
void BlackjackAssets::onManifests() {
  m_fLoaded = true;
  auto txman = make<Txman>(this);
  txman->useAtlas(txShared("shared"), true);
  txman->useAtlas(txTheme(theme), true);
  m_funcOnAssetsLoaded();
}

// Manifests that are still being loaded can't be unloaded. They are kept for the next visit.
void BlackjackAssets::onDispose() {
  SubscriberBase::onDispose();
  if (!m_fLoaded) return;
  ManifestTexture::unload(txTheme("manifest"));
  ManifestTexture::unload(txShared("manifest"));
}

}  // namespace blackjack::classic
