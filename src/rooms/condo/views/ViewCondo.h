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

// The scene of a suite: background, furniture and avatars in the order of their depth, and foreground. The furniture
// is sorted once; an avatar finds its place among it whenever it has moved.
class ViewCondo : public SpriteView {
 public:
  using TouchedSeats = Callback<void(SittableCondoObject* object, glaze::TouchEvent& event)>;

  // The room camera must be in its place. Throws an Error for a floor that can't be walked on.
  ViewCondo(Autocleaner* owner, const CondoLayout& layout, const CondoArt& art,
            const TouchedSeats& functionTouchedSeats);

  const RoomGrid& roomgrid() const { return m_roomgrid; }
  const std::vector<Ref<SittableCondoObject>>& rgsittable() const { return m_rgsittable; }
  // Takes the touches of the floor.
  DisplayObject* dobFloor() const { return m_dobFloor; }
  // On the camera's screen.
  Point screenOf(const glaze::Touch& touch) const;
  // A free spot near the middle of the floor.
  Position positionEntry() const;

  // It has its position.
  void addAvatar(ViewAvatarInRoom* avatar);

 private:
  void onDispose() override;
  void addFurniture(const CondoArt& art, const TouchedSeats& functionTouchedSeats);
  void addRoomObject(CondoObject* object, DisplayObject* dobArt, const TouchedSeats& functionTouchedSeats);
  void sortPlayer(ViewAvatarInRoom* avatar);
  void addDeveloperOverlay();

  const FloorPlane m_floorPlane;
  RoomGrid m_roomgrid;
  const Ref<Container> m_ground = make<Container>(), m_spriteSortedLayer = make<Container>();
  Ref<DisplayObject> m_dobFloor;
  std::vector<Ref<SittableCondoObject>> m_rgsittable;
};

}  // namespace rooms
