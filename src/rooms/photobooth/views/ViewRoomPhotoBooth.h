#pragma once

#include "rooms/clubs/ViewRoomClubBase.h"

namespace display {
class Scroller;
}

namespace rooms {

// A club whose left half is a booth. Players stand there before a backdrop and have their photo taken. Each viewer
// chooses the backdrop and the zoom for himself. A blackboard explains the next step.
class ViewRoomPhotoBooth : public ViewRoomClubBase {
 public:
  ViewRoomPhotoBooth(Autocleaner* owner, MavRoomSocial* mav, const Loaded& functionOnLoaded);

  // The scale of the avatars in the booth.
  double scaleAvatars() const { return m_scaleAvatars; }

 private:
  void onReady() override;
  Ref<ViewAvatarInRoom> mkAvatar(MavPlayerSocial* mavPlayer) override;
  Container* layerOf(ViewAvatarInRoom* avatar) const override;
  void onTouchFloor(glaze::TouchEvent& event) override;
  void onTouchRoom(glaze::TouchEvent& event) override;

  void addZoom();
  void showBackdrop(int32_t nBackdrop);
  void onSelectBackdrop(int32_t nBackdrop);
  void onZoom(Scroller* scroller);
  void onTouchBackdrop(glaze::TouchEvent& event);
  void onTakePhoto();
  void onPhotoTaken();
  void hintAtPhoto();

  double m_scaleAvatars = 1.1;
  bool m_fUsedBackdrops = false, m_fUsedZoom = false;
  Ref<DisplayObject> m_backdrop;
  // Holds the avatars in the booth, and clips them to the backdrop.
  const Ref<Container> m_spriteCropMask = make<Container>();
  Ref<Label> m_labelBlackboard;
};

}  // namespace rooms
