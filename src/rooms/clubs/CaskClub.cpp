/*
 * Hands a finished view to the caller once, or disposes of it if the build ends before that.
 */
#include "rooms/clubs/CaskClub.h"

namespace rooms {

void BuildViewRoom::handOver() {
  if (fCancelled()) return;
  // View and callback are taken out first, because dispose() clears both.
  Ref<ViewRoom> viewLoaded = std::exchange(view, nullptr);
  auto functionReadyToShow = m_functionReadyToShow;
  dispose();
  functionReadyToShow.callOnce(viewLoaded.get());
}

void BuildViewRoom::onDispose() {
  CancellableForAutoclean::onDispose();
  disposeAndClear(view);
  m_functionReadyToShow = nullptr;
}

}  // namespace rooms
