#pragma once

#include <optional>

#include "rooms/condo/model/CondoGeometry.h"
#include "rooms/condo/model/FurnitureItem.h"

namespace display {
class Camera3D;
}

namespace rooms {

// A piece of furniture as its entry and its description have it: where it is seen, what it stands on, whom it hides,
// and where nobody can walk for it. It never moves.
class CondoObject : public virtual Object {
 public:
  enum Placement : int32_t { kStackNone, kStackTop, kStackBottom, kStackTopOrBottom, kStackByView };
  // The depth of what is flat, and so lies behind everything.
  static constexpr double kDepthFlat = 5000;

  // Throws an Error for a description that can't be used.
  explicit CondoObject(const FurnitureItem& item);

  const FurnitureItem item;
  const Position& getPosition() const { return item.position; }
  int32_t getView() const { return item.getView(); }
  double getAngle() const { return m_angle; }
  double getAngleForView(int32_t view) const;
  // Units of the room to one of the description; the first is that without the entry's adjustment.
  double kDefaultScale() const { return m_defaultScale; }
  double getScale() const { return m_scale; }
  const BoundingBox& getBoundingBox() const { return m_boundingBox; }
  Placement getPlacement() const { return m_placement; }
  // It blocks the way, and hides those who stand behind it. Not what is flat or hangs.
  bool isCollidable() const { return m_isCollidable; }

  // In the scene: the place of its art of that size, and the rectangle around its blocks. Only a picture of the atlas
  // may be centred.
  Rect rcArt(const Camera3D& camera, Point size, bool fFromAtlas) const;
  Rect rcCollision(const Camera3D& camera) const;

  // On the floor: that of the first block where it stands; and around all blocks, about its origin.
  RoomGridPoly getFootprint() const;
  Rect getFootprintBounds() const;
  bool intersects(const CondoObject& other) const;

  // Whether its foot is seen on the other's top; with `containsFully`, well inside it.
  bool isOnTopOf(const Camera3D& camera, const CondoObject& lower, bool containsFully = false) const;
  void setStackedOn(const CondoObject* carrier) { m_stackedOn = carrier; }
  // Those with more are drawn first.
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
  const CondoObject* m_stackedOn = nullptr;  // of the same room
};

// Puts what stands on something else on its carrier, and all into the order in which they are drawn.
void stackAndSort(std::vector<Ref<CondoObject>>& rgobject, const Camera3D& camera);

}  // namespace rooms
