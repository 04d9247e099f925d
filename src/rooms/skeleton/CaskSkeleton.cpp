/*
 * Gives the empty room and the empty dialog their constructors; the dialog fills the screen and
 * holds one ViewSkeleton.
 */
#include "rooms/skeleton/CaskSkeleton.h"

namespace rooms {

ViewRoomSkeleton::ViewRoomSkeleton(Autocleaner* owner, MavRoomSkeleton* mav,
                                   const Callback<void()>& functionLoadComplete)
    : ViewRoom(owner), mav(mav) {
  // Nothing has to load, but the callback still waits a frame, so that it runs after the
  // constructor has returned.
  make<CancellableCallback<>>(this, functionLoadComplete)->doCallbackNextFrame();
}

DialogSkeleton::DialogSkeleton(Autocleaner* owner, MavSkeleton* mav)
    : Dialog(owner, KstyleDialog::Standard, nullptr, computeFullscreenContentWidth(KstyleDialog::Standard),
             computeFullscreenContentHeight(KstyleDialog::Standard, true, true), FS("Title"), true) {
  spriteContent()->addChild(make<ViewSkeleton>(this, mav));
}

}  // namespace rooms
