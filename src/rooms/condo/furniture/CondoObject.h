#pragma once

#include <optional>

#include "rooms/condo/model/CondoGeometry.h"
#include "rooms/condo/model/FurnitureItem.h"

namespace display {
class Camera3D;
}

namespace rooms {

// A piece of furniture, made from its entry in the room's list and its description: where it is drawn, what it stands
// on, whom it hides, and where it blocks the way. It never moves.
class CondoObject : public virtual Object {
 public:
  enum Placement : int32_t { kStackNone, kStackTop, kStackBottom, kStackTopOrBottom, kStackByView };
  // The depth of flat things such as rugs, which lie behind everything.
  static constexpr double kDepthFlat = 5000;

  // Throws an Error for a description that can't be used.
  explicit CondoObject(const FurnitureItem& item);

  const FurnitureItem item;
  const Position& getPosition() const { return item.position; }
  int32_t getView() const { return item.getView(); }
  double getAngle() const { return m_angle; }
  double getAngleForView(int32_t view) const;
  // How many units of the room are one unit of the description. `kDefaultScale` leaves out the adjustment of the entry.
  double kDefaultScale() const { return m_defaultScale; }
  double getScale() const { return m_scale; }
  const BoundingBox& getBoundingBox() const { return m_boundingBox; }
  Placement getPlacement() const { return m_placement; }
  // Whether the piece blocks the way, and hides those who stand behind it. Flat and hanging things don't.
  bool isCollidable() const { return m_isCollidable; }

  // Rectangles in the scene: where art of that size is drawn, and the bounds of the piece's blocks. Only pictures from
  // the atlas may be centred.
  Rect rcArt(const Camera3D& camera, Point size, bool fFromAtlas) const;
  Rect rcCollision(const Camera3D& camera) const;

  // Shapes on the floor: the footprint of the first block, where it stands; and the bounds of all blocks, relative to
  // the piece's origin.
  RoomGridPoly getFootprint() const;
  Rect getFootprintBounds() const;
  bool intersects(const CondoObject& other) const;

  // Whether the piece's foot is seen on the top of the other; with `containsFully`, well inside that top.
  bool isOnTopOf(const Camera3D& camera, const CondoObject& lower, bool containsFully = false) const;
  void setStackedOn(const CondoObject* carrier) { m_stackedOn = carrier; }
  // The piece's distance from the viewer. Farther pieces are drawn first.
  double getDepth() const;

 private:
  void readScale();
  void readViews();

  Point m_pivot;
  Placement m_placement;
  double m_defaultScale = 3, m_scale = 3, m_angle = 0;
  std::vector<double> m_rgangleOfView;
  BoundingBox m_boundingBox;
  bool m_isCollidable = true;
  const CondoObject* m_stackedOn = nullptr;  // another piece of the room
};

// Finds out which pieces stand on others, and sorts all by the order in which they are drawn.
void stackAndSort(std::vector<Ref<CondoObject>>& rgobject, const Camera3D& camera);

}  // namespace rooms
