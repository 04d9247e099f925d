#pragma once

#include "app/component_factory/Cask.h"
#include "app/room_interface/mavs/MavRoom.h"
#include "app/room_interface/views/ViewRoom.h"

namespace app {

// The contract of the component that shows the rooms of a place.
class ComponentPlace : public virtual Component {
 public:
  using Built = Callback<void(ViewRoom* view)>;

  virtual Ref<MavRoom> buildMav(Autocleaner* owner, Room* room) = 0;
  // Builds the room's view. Calls back once, when the view's textures are there. After a cancel it doesn't, and the
  // view is disposed.
  virtual Ref<Cancellable> buildView(Autocleaner* owner, MavRoom* mavRoom, const Built& functionReadyToShow) = 0;
};

// The entry class of a place whose view needs no more than some texture manifests:
//
//   struct CaskRoulette : CaskPlaceFor<MavRoulette, ViewRoulette> {
//     CaskRoulette() : CaskPlaceFor({"games/roulette/manifest"}) {}
//   };
//
// The Mav is made from its owner and the room, the view from its owner and the Mav.
template <class M, class V>
class CaskPlaceFor : public ComponentPlace {
 public:
  explicit CaskPlaceFor(std::vector<std::string> rgurlManifest = {}) : m_rgurlManifest(std::move(rgurlManifest)) {}

  Ref<MavRoom> buildMav(Autocleaner* owner, Room* room) override { return make<M>(owner, room); }
  Ref<Cancellable> buildView(Autocleaner* owner, MavRoom* mavRoom, const Built& functionReadyToShow) override {
    M* mav = static_cast<M*>(mavRoom);
    return buildViewWithAssets(owner, rgurlManifest(*mav), {this, &CaskPlaceFor::mkView, owner, mav},
                               {this, &CaskPlaceFor::onView, KeptCallback<void(ViewRoom*)>(functionReadyToShow)});
  }

 protected:
  // The manifests to load; a place whose pictures depend on its game overrides it.
  virtual std::vector<std::string> rgurlManifest(const M&) const { return m_rgurlManifest; }

 private:
  Ref<SpriteXAbstract> mkView(Autocleaner* owner, M* mav) { return make<V>(owner, mav); }
  void onView(const KeptCallback<void(ViewRoom*)>& functionReadyToShow, SpriteXAbstract* view) {
    functionReadyToShow.callback()(static_cast<V*>(view));
  }

  const std::vector<std::string> m_rgurlManifest;
};

}  // namespace app
