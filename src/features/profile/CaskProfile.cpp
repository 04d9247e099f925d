/*
 * Supplies the models and views of the profile dialog. The shell's model is made at once, but its
 * view comes through a callback, at the end of a chain of loads run by `Build`. `Build` holds the
 * dialog until it hands it over, so a cancelled build can take it away again. If the dialog
 * doesn't get ready, the caller receives null.
 */
#include "features/profile/CaskProfile.h"

#include "core/object_cleanup/Autoclean.h"
#include "display/dialogs/Dialog.h"
#include "display/texture_assets/ManifestTexture.h"
#include "display/texture_assets/Txman.h"
#include "features/profile/dialog/DialogProfile.h"
#include "features/profile/dialog/MavProfile.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace profile {

namespace caskProfile_cpp {

constexpr double kWidthPage = 2720, kHeightPage = 1760;

// Builds the dialog: loads the manifests, the first player and the textures, one after the other.
class Build : public CancellableForAutoclean {
 public:
  Build(Autocleaner* owner, MavProfile* mav, const ComponentView::Built& functionCallback)
      : CancellableForAutoclean(owner), m_mav(mav), m_functionCallback(functionCallback) {
    ManifestTexture::loadBatch(
        owner,
        {"shell_new/manifest", "profile/manifest", "features/main_menu/manifest", "features/inbox_messages/manifest"},
        {this, &Build::onManifests});
  }

 private:
  void onManifests() {
    if (fCancelled()) return;
    m_dialog = make<DialogProfile>(autocleanOwner(), m_mav, kWidthPage, kHeightPage,
                                   Callback<void(bool)>{this, &Build::onReady});
  }

  // Only the frame's own textures are awaited. The pages show their pictures as they load.
  void onReady(bool fReady) {
    if (fReady) return m_dialog->txman()->waitForAssetsToLoad({this, &Build::handOver});
    takeAway(m_dialog);
    handOver();
  }

  void handOver() {
    if (fCancelled()) return;
    // Moved out of `m_dialog` before `dispose()`, because `onDispose()` takes away whatever is
    // still held there.
    Ref<Dialog> dialog = std::exchange(m_dialog, nullptr);
    dispose();
    m_functionCallback(dialog);
  }

  void onDispose() override {
    CancellableForAutoclean::onDispose();
    takeAway(m_dialog);
  }

  const Ref<MavProfile> m_mav;
  const ComponentView::Built m_functionCallback;
  Ref<Dialog> m_dialog;
};

}  // namespace caskProfile_cpp

Ref<Mav> CaskProfileShell::buildMav(Autocleaner* owner) {
  return buildMavProfile(owner, Pcache::playerMe(), KtabProfile::About);
}

Ref<Mav> CaskProfileShell::buildMavProfile(Autocleaner* owner, Player* player, const KtabProfile* ktab) {
  return make<MavProfile>(owner, player, ktab);
}

// The size offered by the caller is ignored in favour of `kWidthPage` and `kHeightPage`. The cast
// needs a `mav` that came from `buildMavProfile()`.
Ref<Cancellable> CaskProfileShell::buildView(Autocleaner* owner, Mav* mav, double, double,
                                             const Built& functionCallback) {
  return make<caskProfile_cpp::Build>(owner, static_cast<MavProfile*>(mav), functionCallback);
}

// Replaces the one-frame delay of the base class, so this page is built after its manifest has
// loaded.
Ref<Cancellable> CaskProfileAchievements::whenReady(Autocleaner* owner, const Callback<void()>& function) {
  return ManifestTexture::load(owner, "gamelogos/manifest", function);
}

}  // namespace profile
