/*
 * Builds the mav and the view of the two blackjack tables. A view is not handed over at once:
 * ViewBuild holds it while it loads, passes it to the caller when it reports ready, and then
 * disposes of itself. The caller gets the ViewBuild as its handle for cancelling.
 */
#include "games/blackjack/CaskBlackjack.h"

#include "games/blackjack/mavs/MavRoomBlackjack.h"
#include "games/blackjack/mavs/MavRoomBlackjack2.h"
#include "games/blackjack/views/ViewRoomBlackjack.h"
#include "games/blackjack/views/ViewRoomBlackjack2.h"

namespace blackjack {

namespace caskBlackjack_cpp {

// Builds either table's view, which loads what it needs by itself and reports when it can be shown. Cancelling before
// that ends the view.
class ViewBuild : public CancellableForAutoclean {
 public:
  ViewBuild(Autocleaner* owner, const ComponentPlace::Built& functionReadyToShow)
      : CancellableForAutoclean(owner), m_functionReadyToShow(functionReadyToShow) {}

  // V and M must fit the mav that the same cask has built, as the cast is unchecked. The view must
  // report after its constructor has returned, for m_view is set only then.
  template <class V, class M>
  static Ref<Cancellable> of(Autocleaner* owner, MavRoom* mavRoom, const ComponentPlace::Built& functionReadyToShow) {
    auto build = make<ViewBuild>(owner, functionReadyToShow);
    build->m_view = make<V>(owner, static_cast<M*>(mavRoom), Callback<void()>{build.get(), &ViewBuild::onReady});
    return build;
  }

 private:
  void onReady() {
    // Emptying m_view first keeps onDispose() from taking away the view that has just been handed
    // over.
    Ref<ViewRoom> view = std::exchange(m_view, nullptr);
    if (view) m_functionReadyToShow.callOnce(view.get());
    dispose();
  }

  void onDispose() override {
    CancellableForAutoclean::onDispose();
    // Still set if the build is cancelled before the view was ready.
    takeAway(m_view);
    m_functionReadyToShow = nullptr;
  }

  KeptCallback<void(ViewRoom*)> m_functionReadyToShow;
  Ref<ViewRoom> m_view;
};

}  // namespace caskBlackjack_cpp

Ref<MavRoom> CaskBlackjack::buildMav(Autocleaner* owner, Room* room) {
  return make<classic::MavRoomBlackjack>(owner, room);
}

Ref<Cancellable> CaskBlackjack::buildView(Autocleaner* owner, MavRoom* mavRoom, const Built& functionReadyToShow) {
  using namespace classic;
  return caskBlackjack_cpp::ViewBuild::of<ViewRoomBlackjack, MavRoomBlackjack>(owner, mavRoom, functionReadyToShow);
}

Ref<MavRoom> CaskBlackjack2::buildMav(Autocleaner* owner, Room* room) {
  return make<second::MavRoomBlackjack2>(owner, room);
}

Ref<Cancellable> CaskBlackjack2::buildView(Autocleaner* owner, MavRoom* mavRoom, const Built& functionReadyToShow) {
  using namespace second;
  return caskBlackjack_cpp::ViewBuild::of<ViewRoomBlackjack2, MavRoomBlackjack2>(owner, mavRoom, functionReadyToShow);
}

}  // namespace blackjack
