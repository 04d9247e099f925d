/*
 * Puts together the shell's screen: the room's area, the interface over it, the backdrop and the
 * `Layers` that order them, with this view as their root. The textures are loaded before any part
 * is made. It also takes photos, either for the camera's shutter or at the model's request, and
 * both ways meet in `takePhoto`. `m_viewPhotoCapture` marks a photo in progress, and is cleared
 * when that one is done.
 */
#include "shell/views/ViewShellRoot.h"

#include <algorithm>

#include "core/debugging/Output.h"
#include "display/coin_animation/Coinbeam.h"
#include "display/texture_assets/ImageX.h"
#include "display/texture_assets/Txman.h"
#include "shell/camera/ViewPhotoCapture.h"
#include "shell/mavs/MavShellZV.h"
#include "shell/views/Layers.h"
#include "shell/views/ViewRoommgr.h"
#include "shell/views/ViewShellUI_ZV.h"

namespace shell {

ViewShellRoot::ViewShellRoot(Autocleaner* owner, MavShellZV* mav, double width, double height)
    : ViewArea(owner, width, height) {
  Frame frame{width, height};
  txman()->useAtlas("shared/shared");
  txman()->useAtlas(frame.fInfoBarOnTop() ? "shell_new/shell4x3" : "shell_new/shell");
  // These textures are loaded now, for the box that reports a stalled server. It couldn't load them then.
  for (const char* name :
       {"dialogs/standard/background", "dialogs/standard/header_highlight", "buttons/close/up", "buttons/close/over",
        "buttons/close/down", "buttons/primary/up", "buttons/primary/over", "buttons/primary/down",
        "buttons/secondary/up", "buttons/secondary/over", "buttons/secondary/down"}) {
    txman()->create(text("shared/ui/", name));
  }

  Rect rcRoom = frame.rcRoomView();
  // Decides both the cover and the manner of the layers, which have to agree on whether the
  // backdrop is seen beside the room.
  const bool fFills = rcRoom == frame.rcRoom();
  m_viewRoommgr = make<ViewRoommgr>(this, mav->mavRoommgr(), rcRoom.width, rcRoom.height,
                                    fFills ? ViewRoommgr::Cover::Casino : ViewRoommgr::Cover::CasinoOnBackdrop);
  m_viewRoommgr->setPosition(rcRoom.x, rcRoom.y);
  m_viewShellUI = make<ViewShellUI_ZV>(this, mav, frame);
  Ref<ImageX> backdrop = mkImage("shell_new/frames/backdrop", width, height);
  // The camera may be opened again while the last photo is still in flight. Another photo isn't taken then.
  auto onShutter = [](ViewShellRoot* view, const Rect& rcPhoto) {
    if (!view->m_viewPhotoCapture) view->takePhoto({}, rcPhoto);
  };
  Layers::Manner manner = fFills ? Layers::Manner::Fading : Layers::Manner::FadingOnBackdrop;
  // Needs the room's area and the interface, so both are made before it.
  m_viewShellUI->init(make<Layers>(this, this, m_viewRoommgr, m_viewShellUI, backdrop, manner).get(),
                      {this, onShutter});

  Coinbeam::dobcParentDefault = m_viewShellUI.get();
  // Registered last, since a photo needs the views made above.
  mav->functionTakePhotoOfRoom({this, &ViewShellRoot::takePhotoOfRoom});
}

// The position is relative to the room's area, and the scale shrinks only the size. With the area
// at (100, 50) and 1600 by 900, (200, 90) at 0.5 gives a photo of 800 by 450 at (300, 140).
void ViewShellRoot::takePhotoOfRoom(double x, double y, double pctScale, const Callback<void()>& functionComplete) {
  Assert::check(pctScale <= 1, "pctScale must be <= 1");
  pctScale = std::min(pctScale, 1.);
  takePhoto(functionComplete, {m_viewRoommgr->x() + x, m_viewRoommgr->y() + y, m_viewRoommgr->width() * pctScale,
                               m_viewRoommgr->height() * pctScale});
}

void ViewShellRoot::takePhoto(const KeptCallback<void()>& functionComplete, const Rect& rcPhoto) {
  Assert::check(!m_viewPhotoCapture, "Cannot take more than one photo at a time.");
  // A request that comes during another photo is completed at once, without a picture, so its
  // caller isn't left waiting.
  if (m_viewPhotoCapture) return functionComplete.callback()();
  // The capture is handed the means to hide the interface and show it again, and reports its end
  // to `onPhotoTaken` along with the caller's callback.
  m_viewPhotoCapture = make<ViewPhotoCapture>(this, m_viewShellUI->rcButtonProfileMenu(), rcPhoto,
                                              Callback<void(bool)>{m_viewShellUI.get(), &DisplayObject::setVisible},
                                              Callback<void()>{this, &ViewShellRoot::onPhotoTaken, functionComplete});
  addChild(m_viewPhotoCapture);
  m_viewPhotoCapture->takePhoto();
}

void ViewShellRoot::onPhotoTaken(const KeptCallback<void()>& functionComplete) {
  // Cleared before the callback runs, so that the callback may ask for the next photo without
  // being turned away.
  takeAway(m_viewPhotoCapture);
  functionComplete.callback()();
}

}  // namespace shell
