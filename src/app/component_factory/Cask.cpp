/*
 * Builds a view in steps that each wait for the one before: manifests, the maker function, the
 * view's textures, the handover. ViewBuild keeps the callbacks and the unfinished view between
 * these steps, and is also the handle that the caller can cancel. Each step therefore checks for a
 * cancel before it goes on.
 */
#include "app/component_factory/Cask.h"

#include "display/texture_assets/ManifestTexture.h"

namespace app {

namespace cask_cpp {

class ViewBuild : public CancellableForAutoclean {
 public:
  ViewBuild(Autocleaner* autocleanerParent, const Callback<Ref<SpriteXAbstract>()>& functionMakeView,
            const ComponentView::Built& functionCallback)
      : CancellableForAutoclean(autocleanerParent),
        m_functionMakeView(functionMakeView),
        m_functionCallback(functionCallback) {}

  void onManifests() {
    if (fCancelled()) return;
    m_view = m_functionMakeView.callback()();
    m_view->waitForAllTextureAssetsToLoad({this, &ViewBuild::onAssets});
  }

 private:
  void onAssets() {
    if (fCancelled()) return;
    // The view and the callback are taken out first, because dispose() runs onDispose, which would
    // dispose the view and clear the callback. The local Ref keeps the view alive during the call.
    Ref<SpriteXAbstract> view = std::move(m_view);
    auto functionCallback = m_functionCallback;
    dispose();
    functionCallback.callOnce(view.get());
  }

  void onDispose() override {
    CancellableForAutoclean::onDispose();
    // There is no view before the maker has run, nor after onAssets has taken it out for the
    // handover.
    if (m_view) m_view->dispose();
    m_view = nullptr;
    m_functionMakeView = nullptr;
    m_functionCallback = nullptr;
  }

  KeptCallback<Ref<SpriteXAbstract>()> m_functionMakeView;
  KeptCallback<void(SpriteXAbstract*)> m_functionCallback;
  Ref<SpriteXAbstract> m_view;
};

}  // namespace cask_cpp

Ref<Cancellable> buildViewWithAssets(Autocleaner* autocleanerParent, const std::vector<std::string>& rgurlManifest,
                                     const Callback<Ref<SpriteXAbstract>()>& functionMakeView,
                                     const ComponentView::Built& functionCallback) {
  auto build = make<cask_cpp::ViewBuild>(autocleanerParent, functionMakeView, functionCallback);
  ManifestTexture::loadBatch(autocleanerParent, rgurlManifest, {build.get(), &cask_cpp::ViewBuild::onManifests});
  return build;
}

Ref<Cancellable> CaskDisplayComponentBase::buildView(Autocleaner* autocleanerParent, Mav* mav, double width,
                                                     double height, const Built& functionCallback) {
  // The arguments are bound now, but mkView runs only when the manifests are there.
  return buildViewWithAssets(autocleanerParent, m_rgurlManifest,
                             {this, &CaskDisplayComponentBase::mkView, autocleanerParent, mav, width, height},
                             functionCallback);
}

}  // namespace app
