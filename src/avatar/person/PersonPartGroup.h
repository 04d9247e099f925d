#pragma once

#include <array>
#include <deque>
#include <vector>

#include "avatar/parts/PersonPart.h"

namespace avatar {

// Parts on neighbouring markers, which are ordered among themselves by their layers, and as one among the other groups.
struct PersonPartGroup {
  std::string_view name;
  // Its depth is that of this one.
  Marker marker = Marker::Base;
  // On one layer, a part on a later marker is drawn over one on an earlier.
  std::vector<Marker> rgmarker;
  // The lowest first.
  std::vector<Ref<PersonPart>> rgpart;
  double depth = 0;
  // Never sinks.
  int maxLayer = 0;
  // A single part that no group takes.
  bool fLoose = false;

  // Later than those that are there.
  void addPart(PersonPart* part);
  void sortParts();
  // Larger is farther. Of two groups at one depth, the one with the higher layers is nearer.
  double getDepth() const { return fLoose ? depth : depth - maxLayer / 100.0; }
  // Of the topmost part on a marker; 0 without one.
  int getView(Marker markerOfPart) const;
};

// The order in which a person is drawn: its groups by their depths, corrected by rules that keep legs behind the body
// and forearms at the right end of their upper arms.
class DepthOrder {
 public:
  DepthOrder();
  DepthOrder(const DepthOrder&) = delete;

  // Puts these parts, in the order in which they were put on, in place of those that it has.
  void arrange(const std::vector<PersonPart*>& rgpart);
  // For the view of the whole person.
  void sort(int view);
  // The farthest first. Optional groups are there while they have parts.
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
    kNomaskBack,  // optional from here on
    kBackPelvis,
    kBack,
    kFront,
    kFrontShoulder,
    kGroups,
  };

  PersonPartGroup* groupFor(const PersonPart& part);
  PersonPartGroup* groupOfMarker(Marker marker);
  // -1 for a group that isn't there.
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
