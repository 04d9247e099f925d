#pragma once

#include "rooms/social_rooms/views/ViewAvatarInRoom.h"

namespace rooms {

class ViewRoomPhotoBooth;

// An avatar that poses when it stands before the backdrop. There it has the size that the viewer has zoomed to, keeps
// its head in its place, and has no nameplate and takes no touches.
class ViewAvatarPhotoBooth : public ViewAvatarInRoom {
 public:
  // The edge of the booth in the room's view, and on the floor.
  static constexpr double xBoothInnerEdge = 1320, aBoothInnerEdge = -1000;

  ViewAvatarPhotoBooth(ViewRoomPhotoBooth* viewRoom, MavPlayerSocial* mav);

  bool fInBooth() const { return m_fInBooth; }
  // Called when the zoom has changed.
  void scaleInBooth();

 private:
  void setXY(DisplayObject* dob, const Position& position) override;
  void playDestinationAnimation(Container* dobc, const Position& position) override;

  const Weak<ViewRoomPhotoBooth> m_viewRoom;
  bool m_fInBooth = false;
};

}  // namespace rooms
