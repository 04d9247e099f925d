#pragma once

#include "app/model_view/SpriteView.h"
#include "rooms/condo/furniture/SittableCondoObject.h"
#include "rooms/pathfinder/RoomGrid.h"

namespace glaze {
struct Touch;
}

namespace rooms {

class CondoArt;
class ViewAvatarInRoom;

// The scene of a suite: the background, then furniture and avatars sorted by depth, then the foreground. Furniture is
// sorted once; an avatar is sorted in whenever it has moved.
class ViewCondo : public SpriteView {
 public:
  using TouchedSeats = Callback<void(SittableCondoObject* object, glaze::TouchEvent& event)>;

  // The room camera must have been placed. Throws an Error for a floor that can't be walked on.
  ViewCondo(Autocleaner* owner, const CondoLayout& layout, const CondoArt& art,
            const TouchedSeats& functionTouchedSeats);

  const RoomGrid& roomgrid() const { return m_roomgrid; }
  const std::vector<Ref<SittableCondoObject>>& rgsittable() const { return m_rgsittable; }
  // The object that receives touches of the floor.
  DisplayObject* dobFloor() const { return m_dobFloor; }
  // Where a touch lies on the camera's screen.
  Point screenOf(const glaze::Touch& touch) const;
  // Near the middle of the floor, and behind no furniture that hides who stands there, or his name.
  Position positionEntry() const;

  // The avatar must have its position.
  void addAvatar(ViewAvatarInRoom* avatar);

 private:
  void onDispose() override;
  void addFurniture(const CondoArt& art, const TouchedSeats& functionTouchedSeats);
  void addRoomObject(CondoObject* object, DisplayObject* dobArt, const TouchedSeats& functionTouchedSeats);
  bool fHidden(const Position& position) const;
  void sortPlayer(ViewAvatarInRoom* avatar);
  void addDeveloperOverlay();

  const FloorPlane m_floorPlane;
  RoomGrid m_roomgrid;
  const Ref<Container> m_ground = make<Container>(), m_spriteSortedLayer = make<Container>();
  Ref<DisplayObject> m_dobFloor;
  std::vector<Ref<SittableCondoObject>> m_rgsittable;
};

}  // namespace rooms
