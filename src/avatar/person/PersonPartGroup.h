#pragma once

#include <array>
#include <deque>
#include <vector>

#include "avatar/parts/PersonPart.h"

namespace avatar {

// Parts on neighbouring markers. Their layers order them within the group, and the groups are ordered by their depth.
struct PersonPartGroup {
  std::string_view name;
  // The marker whose depth is that of the group.
  Marker marker = Marker::Base;
  // The markers of the group. On one layer, a part on a later marker is drawn over one on an earlier marker.
  std::vector<Marker> rgmarker;
  // The parts in drawing order, the lowest first.
  std::vector<Ref<PersonPart>> rgpart;
  double depth = 0;
  // The highest layer that the group has had; it never decreases.
  int maxLayer = 0;
  // Whether this is a group for a single part that belongs to no other.
  bool fLoose = false;

  // Adds a part as the latest one.
  void addPart(PersonPart* part);
  void sortParts();
  // The group's distance from the viewer. Of two groups at one depth, the one with the higher layers is nearer.
  double getDepth() const { return fLoose ? depth : depth - maxLayer / 100.0; }
  // The view of the topmost part on a marker; 0 without one.
  int getView(Marker markerOfPart) const;
};

// The order in which the parts of a person are drawn: groups are sorted by depth, and then corrected by rules that keep
// legs behind the body, and forearms before or behind their upper arms.
class DepthOrder {
 public:
  DepthOrder();
  DepthOrder(const DepthOrder&) = delete;

  // Replaces all parts. They come in the order in which they were put on.
  void arrange(const std::vector<PersonPart*>& rgpart);
  // Sorts the groups for a view of the whole person.
  void sort(int view);
  // The groups in drawing order, the farthest first. Optional groups are listed only while they have parts.
  const std::vector<PersonPartGroup*>& groups() const { return m_rggroup; }

 private:
  enum Id {
    kLowerRightArm,
    kLowerLeftArm,
    kLeftLeg,
    kRightLeg,
    kTorsoHead,
    kUpperLeftArm,
    kUpperRightArm,
    kNomaskBack,  // the groups from here on are optional
    kBackPelvis,
    kBack,
    kFront,
    kFrontShoulder,
    kGroups,
  };

  PersonPartGroup* groupFor(const PersonPart& part);
  PersonPartGroup* groupOfMarker(Marker marker);
  // The group's place in the drawing order; -1 for an optional group that isn't listed.
  int indexOf(Id id) const;
  void move(Id id, int index);
  void placeBehind(Id id, Id other, bool forceNext = false);
  void placeAfter(Id id, Id other);
  void placeBehindTorso(Id right, Id left, bool forceNext);

  std::array<PersonPartGroup, kGroups> m_rggroupNamed;
  std::deque<PersonPartGroup> m_rggroupLoose;
  std::vector<PersonPartGroup*> m_rggroup;
};

}  // namespace avatar
