#pragma once

#include "app/room_interface/ComponentPlace.h"

namespace rooms {

// Builds a view that loads by itself what it needs, and hands it to the caller when it is ready. A cancel stops it.
class BuildViewRoom : public CancellableForAutoclean {
 public:
  BuildViewRoom(Autocleaner* owner, const ComponentPlace::Built& functionReadyToShow)
      : CancellableForAutoclean(owner), m_functionReadyToShow(functionReadyToShow) {}

  void handOver();

  Ref<ViewRoom> view;

 private:
  void onDispose() override;

  KeptCallback<void(ViewRoom*)> m_functionReadyToShow;
};

// The entry class of a club, or of any place whose view tells when it can be shown:
//
//   using CaskSpa = CaskClubFor<MavRoomSocial, ViewRoomSpa>;
//
// The view is made from its owner, the Mav and a callback. It calls that once it can be shown, but not while it is
// being made.
template <class M, class V>
struct CaskClubFor : ComponentPlace {
  Ref<MavRoom> buildMav(Autocleaner* owner, Room* room) override { return make<M>(owner, room); }

  Ref<Cancellable> buildView(Autocleaner* owner, MavRoom* mavRoom, const Built& functionReadyToShow) override {
    auto build = make<BuildViewRoom>(owner, functionReadyToShow);
    build->view = make<V>(owner, static_cast<M*>(mavRoom), Callback<void()>{build.get(), &BuildViewRoom::handOver});
    return build;
  }
};

}  // namespace rooms
