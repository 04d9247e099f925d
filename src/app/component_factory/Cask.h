#pragma once

#include <string>
#include <type_traits>
#include <vector>

#include "app/component_factory/Component.h"
#include "app/model_view/Mav.h"
#include "base/Error.h"
#include "display/SpriteX.h"

namespace app {

// Builds the view of a component: loads the manifests, makes the view, waits for its textures, and then hands it to the
// callback, never before this function has returned. A cancel, or the owner's end, disposes a view that wasn't handed
// over yet.
Ref<Cancellable> buildViewWithAssets(Autocleaner* autocleanerParent, const std::vector<std::string>& rgurlManifest,
                                     const Callback<Ref<SpriteXAbstract>()>& functionMakeView,
                                     const ComponentView::Built& functionCallback);

// A component whose view needs no more than some texture manifests.
class CaskDisplayComponentBase : public ComponentView {
 public:
  Ref<Cancellable> buildView(Autocleaner* autocleanerParent, Mav* mav, double width, double height,
                             const Built& functionCallback) override;

 protected:
  explicit CaskDisplayComponentBase(std::vector<std::string> rgurlManifest = {})
      : m_rgurlManifest(std::move(rgurlManifest)) {}

  virtual Ref<SpriteXAbstract> mkView(Autocleaner* autocleanerParent, Mav* mav, double width, double height) = 0;

 private:
  const std::vector<std::string> m_rgurlManifest;
};

// The entry class of a feature that is a Mav and its view:
//
//   struct CaskHelp : CaskFor<MavHelp, DialogHelp> {
//     CaskHelp() : CaskFor({"features/help/manifest"}) {}
//   };
//
// The Mav is made from its owner; the view from its owner, the Mav and, if it takes them, the width and the height that
// are offered. If a Mav needs more, its entry class also implements the contract for that. Its `buildMav` then builds
// the Mav for the ordinary case.
template <class M, class V>
class CaskFor : public CaskDisplayComponentBase, public ComponentMav {
 public:
  explicit CaskFor(std::vector<std::string> rgurlManifest = {}) : CaskDisplayComponentBase(std::move(rgurlManifest)) {}

  Ref<Mav> buildMav(Autocleaner* autocleanerParent) override {
    if constexpr (std::is_constructible_v<M, Autocleaner*>) {
      return make<M>(autocleanerParent);
    } else {
      throw Error("This Mav needs more than an owner");
    }
  }

 protected:
  Ref<SpriteXAbstract> mkView(Autocleaner* autocleanerParent, Mav* mav, double width, double height) override {
    if constexpr (std::is_constructible_v<V, Autocleaner*, M*, double, double>) {
      return make<V>(autocleanerParent, static_cast<M*>(mav), width, height);
    } else {
      return make<V>(autocleanerParent, static_cast<M*>(mav));
    }
  }
};

}  // namespace app
