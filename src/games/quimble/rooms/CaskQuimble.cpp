#include "games/quimble/rooms/CaskQuimble.h"

#include "games/quimble/rooms/ViewRoomQuimble.h"

namespace quimble {
namespace caskQuimble_cpp {

// Makes the view in the next frame, and owns it until it is ready. Cancelling ends the view at once, since the
// framework can only serve one room at a time, and the next may already be opening.
template <class V>
class Build : public SubscriberBase, public Cancellable {
 public:
  Build(Autocleaner* owner, const ComponentPlace::Built& functionReady)
      : SubscriberBase(owner), m_owner(owner), m_functionReady(functionReady) {
    after(this, 1, {this, &Build::makeView});
  }

  void cancel() override { dispose(); }

 private:
  void onDispose() override {
    takeAway(m_view);
    SubscriberBase::onDispose();
  }

  void makeView() { m_view = make<V>(m_owner, Callback<void()>{this, &Build::onReady}); }

  void onReady() {
    Ref<V> view = std::exchange(m_view, nullptr);
    dispose();
    m_functionReady(view.get());
  }

  Autocleaner* const m_owner;
  const ComponentPlace::Built m_functionReady;
  Ref<V> m_view;
};

}  // namespace caskQuimble_cpp

Ref<Cancellable> CaskQuimbleGame::buildView(Autocleaner* owner, MavRoom*, const Built& functionReadyToShow) {
  return make<caskQuimble_cpp::Build<ViewRoomQuimbleGame>>(owner, functionReadyToShow);
}

Ref<Cancellable> CaskQuimbleLobby::buildView(Autocleaner* owner, MavRoom*, const Built& functionReadyToShow) {
  return make<caskQuimble_cpp::Build<ViewRoomQuimbleLobby>>(owner, functionReadyToShow);
}

}  // namespace quimble
