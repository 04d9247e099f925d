#include "rooms/photobooth/views/ViewAvatarPhotoBooth.h"

#include "rooms/photobooth/views/ViewRoomPhotoBooth.h"

namespace rooms {

ViewAvatarPhotoBooth::ViewAvatarPhotoBooth(ViewRoomPhotoBooth* viewRoom, MavPlayerSocial* mav)
    : ViewAvatarInRoom(viewRoom, viewRoom->vellum9Offsets(), mav), m_viewRoom(viewRoom) {}

void ViewAvatarPhotoBooth::setXY(DisplayObject* dob, const Position& position) {
  ViewAvatarInRoom::setXY(dob, position);
  if (dob != this) return;
  m_fInBooth = x() < xBoothInnerEdge;
  setTouchable(!m_fInBooth);
  showNameplate(!m_fInBooth);

  // In the booth the avatar's origin is the top of its head, so that zooming doesn't move the head.
  setPivotY(m_fInBooth ? -yTopOfHead() : 0);
  setY(y() + pivotY() * scaleY());
  scaleInBooth();
}

void ViewAvatarPhotoBooth::scaleInBooth() {
  if (m_fInBooth) setScale(m_viewRoom->scaleAvatars());
}

void ViewAvatarPhotoBooth::playDestinationAnimation(Container* dobc, const Position& position) {
  if (position.a > aBoothInnerEdge) ViewAvatarInRoom::playDestinationAnimation(dobc, position);
}

}  // namespace rooms
