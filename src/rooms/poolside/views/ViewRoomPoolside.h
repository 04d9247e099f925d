#pragma once

#include "platform/picture/Picture.h"
#include "rooms/clubs/ViewRoomClubBase.h"

namespace display {
class Dialog;
}

namespace rooms {

class MavRoomPoolside;

// A club with a pool and a diving board. A picture marks where the water is.
class ViewRoomPoolside : public ViewRoomClubBase {
 public:
  ViewRoomPoolside(Autocleaner* owner, MavRoomPoolside* mav, const Loaded& functionOnLoaded);

 private:
  void onDispose() override;
  void onReady() override;
  bool fEntryAt(const Position& position, const Point& at) const override;
  Ref<ViewAvatarInRoom> mkAvatar(MavPlayerSocial* mavPlayer) override;
  void onReceivedMoveRequest(const ServerpushMove& serverpush) override;

  void onWaterMask(const platform::Picture& picture);
  bool fWater(double x, double y) const;
  // Whether that is a place at the far edge, from where people are drawn into the water.
  bool fFarEdge(double x, double y) const;
  void checkWater();

  void onTouchBoard(glaze::TouchEvent& event);
  void onDive();

  const Ref<MavRoomPoolside> m_mavroomPoolside;
  Ref<Cancellable> m_loadMask;
  platform::Picture m_waterMask;
  int32_t m_yPoolBottom = 0;
  Ref<Dialog> m_dialogDiveOptions;
};

}  // namespace rooms
