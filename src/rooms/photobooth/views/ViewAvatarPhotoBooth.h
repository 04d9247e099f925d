#pragma once

#include "rooms/social_rooms/views/ViewAvatarInRoom.h"

namespace rooms {

class ViewRoomPhotoBooth;

// An avatar that poses once it stands before the backdrop: as large as the viewer has zoomed, with its head where it
// was, and without nameplate or touches.
class ViewAvatarPhotoBooth : public ViewAvatarInRoom {
 public:
  // In the room's view, and on the floor.
  static constexpr double xBoothInnerEdge = 1320, aBoothInnerEdge = -1000;

  ViewAvatarPhotoBooth(ViewRoomPhotoBooth* viewRoom, MavPlayerSocial* mav);

  bool fInBooth() const { return m_fInBooth; }
  // The zoom has changed.
  void scaleInBooth();

 private:
  void setXY(DisplayObject* dob, const Position& position) override;
  void playDestinationAnimation(Container* dobc, const Position& position) override;

  const Weak<ViewRoomPhotoBooth> m_viewRoom;
  bool m_fInBooth = false;
};

}  // namespace rooms
