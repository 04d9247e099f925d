/*
 * Sorts a person's parts into groups and the groups into drawing order, the farthest first.
 * arrange takes a new list of parts, picks a group for each, lists the groups in use and sorts the
 * parts inside them. sort then orders the groups by depth for a view and moves single ones by
 * fixed rules. m_rggroup holds pointers into m_rggroupNamed and m_rggroupLoose, so those elements
 * must stay where they are while they are listed.
 */
#include "avatar/person/PersonPartGroup.h"

#include <algorithm>

namespace avatar {

namespace personPartGroup_cpp {

// This sort is stable, doesn't allocate, and is quick for a list that is nearly in order.
template <class T, class Less>
void insertionSort(std::vector<T>& values, Less fLess) {
  // Equal neighbours are never swapped if fLess is strict, and j > 0 bounds the walk whatever
  // fLess answers.
  for (std::size_t i = 1; i < values.size(); ++i)
    for (std::size_t j = i; j > 0 && fLess(values[j], values[j - 1]); --j) std::swap(values[j], values[j - 1]);
}

bool fAmong(Marker marker, std::initializer_list<Marker> markers) {
  return std::ranges::count(markers, marker);
}

}  // namespace personPartGroup_cpp

void PersonPartGroup::addPart(PersonPart* part) {
  // A marker that is new to the group ranks after those already listed. In a named group it stays
  // for later calls of arrange, which clears only rgpart.
  if (!std::ranges::count(rgmarker, part->marker)) rgmarker.push_back(part->marker);
  rgpart.push_back(part);
}

void PersonPartGroup::sortParts() {
  using namespace personPartGroup_cpp;
  auto fUnderLeg = [](const PersonPart& part) {
    return fAmong(part.marker, {Marker::TorsoLower, Marker::Pelvis}) &&
           (part.getLayer() == -1 || part.getLayer() == -2);
  };
  // The layer decides first, then the marker's place in rgmarker, where addPart has made sure that
  // it is found.
  auto rank = [&](const PersonPart& part) {
    return std::pair(part.getLayer(), std::ranges::find(rgmarker, part.marker));
  };
  // Parts that are drawn under the legs are seen from the inside, so their order is reversed.
  insertionSort(rgpart, [&](const Ref<PersonPart>& a, const Ref<PersonPart>& b) {
    // Pelvis parts on layers -2 and -1 are thus drawn in the order -1, -2. Parts of equal rank
    // keep the order in which they were put on.
    return fUnderLeg(*a) && fUnderLeg(*b) ? rank(*b) < rank(*a) : rank(*a) < rank(*b);
  });
  for (PersonPart* part : rgpart) maxLayer = std::max(maxLayer, part->getLayer());
}

int PersonPartGroup::getView(Marker markerOfPart) const {
  for (auto part = rgpart.rbegin(); part != rgpart.rend(); ++part)
    if ((*part)->marker == markerOfPart) return (*part)->getView();
  return 0;
}

DepthOrder::DepthOrder() {
  using enum Marker;
  // Id is the index into this array, so the entries must keep the order of the enumerators.
  m_rggroupNamed = {{
      {"lower_right_arm", HandRight, {HandRight, ArmLowerRight}},
      {"lower_left_arm", HandLeft, {HandLeft, ArmLowerLeft}},
      {"left_leg", LegLowerLeft, {LegLowerLeft, LegUpperLeft, ShoeLeft}},
      {"right_leg", LegLowerRight, {LegLowerRight, LegUpperRight, ShoeRight}},
      {"torso_head", TorsoUpper, {Pelvis, TorsoLower, TorsoUpper, Neck, Head}},
      {"upper_left_arm", ArmUpperLeft, {ArmUpperLeft}},
      {"upper_right_arm", ArmUpperRight, {ArmUpperRight}},
      {"nomask_back", Head, {Head}},
      {"back_pelvis", Pelvis, {Pelvis}},
      {"back", Head, {Head}},
      {"front", Pelvis, {Pelvis}},
      {"front_shoulder", TorsoUpper, {TorsoUpper}},
  }};
  for (int id = 0; id < kNomaskBack; ++id) m_rggroup.push_back(&m_rggroupNamed[id]);
}

PersonPartGroup* DepthOrder::groupOfMarker(Marker marker) {
  using enum Id;
  constexpr Id kOfMarker[] = {kTorsoHead,     kTorsoHead,    kTorsoHead,    kTorsoHead,     kTorsoHead,
                              kUpperLeftArm,  kLowerLeftArm, kLowerLeftArm, kUpperRightArm, kLowerRightArm,
                              kLowerRightArm, kLeftLeg,      kLeftLeg,      kLeftLeg,       kRightLeg,
                              kRightLeg,      kRightLeg};
  // Base has no entry in the table and must be caught before the lookup.
  return marker == Marker::Base ? nullptr : &m_rggroupNamed[kOfMarker[int(marker)]];
}

PersonPartGroup* DepthOrder::groupFor(const PersonPart& part) {
  using enum Marker;
  const PartDescription& description = part.description();
  if (!description.fInGroup) return nullptr;
  // A group given by name goes before the layer rules. An unknown name falls through to them.
  if (auto named = markerNamed(description.group); named && named != Base) return groupOfMarker(*named);
  for (int id = kNomaskBack; id < kGroups; ++id)
    if (m_rggroupNamed[id].name == description.group) return &m_rggroupNamed[id];

  int layer = description.layers[PersonPartView::kViewFront];
  auto fOn = [&](std::initializer_list<Marker> markers) {
    return personPartGroup_cpp::fAmong(description.marker, markers);
  };
  // The strictest limit is tested first: a pelvis part at -150 ends here, one at -50 in
  // kBackPelvis.
  if (layer < -100 && fOn({Head, TorsoUpper, Pelvis, Neck, HandLeft})) return &m_rggroupNamed[kNomaskBack];
  if (layer < 0 && fOn({Pelvis})) return &m_rggroupNamed[kBackPelvis];
  if (layer < 0 && fOn({Head, TorsoUpper, Base, HandRight, TorsoLower})) return &m_rggroupNamed[kBack];
  if (layer >= 250 && fOn({Pelvis, TorsoUpper, Head, Base, Neck, HandLeft, HandRight})) return &m_rggroupNamed[kFront];
  if (layer >= 200 && fOn({Head, TorsoUpper, ArmUpperLeft, ArmUpperRight, Neck}))
    return &m_rggroupNamed[kFrontShoulder];
  return groupOfMarker(description.marker);
}

void DepthOrder::arrange(const std::vector<PersonPart*>& rgpart) {
  // This must come before the clear below, since the test reads groups that m_rggroupLoose owns.
  std::erase_if(m_rggroup, [](PersonPartGroup* group) { return group->fLoose; });
  m_rggroupLoose.clear();
  for (PersonPartGroup& group : m_rggroupNamed) group.rgpart.clear();

  for (PersonPart* part : rgpart) {
    PersonPartGroup* group = groupFor(*part);
    // A deque keeps its elements in place when it grows at the end, so the pointers already in
    // m_rggroup stay valid.
    if (!group) group = &m_rggroupLoose.emplace_back(PersonPartGroup{.marker = part->marker, .fLoose = true});
    if (!std::ranges::count(m_rggroup, group))
      m_rggroup.insert(group->fLoose ? m_rggroup.begin() : m_rggroup.end(), group);
    group->addPart(part);
  }
  for (int id = kNomaskBack; id < kGroups; ++id) {
    if (!m_rggroupNamed[id].rgpart.empty()) continue;
    std::erase(m_rggroup, &m_rggroupNamed[id]);
    m_rggroupNamed[id].maxLayer = 0;
  }
  for (PersonPartGroup* group : m_rggroup) group->sortParts();
}

void DepthOrder::sort(int view) {
  using View = PersonPartView;
  auto fLeft = [](int view) { return view == View::kViewLeft || view == View::kViewFrontLeft; };
  auto fRight = [](int view) { return view == View::kViewRight || view == View::kViewFrontRight; };
  // A highest layer of 250 brings a named group 2.5 nearer than its depth; a loose group counts by
  // its depth alone.
  personPartGroup_cpp::insertionSort(m_rggroup, [](auto* a, auto* b) { return a->getDepth() > b->getDepth(); });

  const PersonPartGroup& torso = m_rggroupNamed[kTorsoHead];
  // The legs follow the view of the topmost pelvis part, not the view that was passed in.
  if (int viewPelvis = torso.getView(Marker::Pelvis); fLeft(viewPelvis)) {
    placeBehind(kLeftLeg, kTorsoHead);
    placeBehind(kRightLeg, kLeftLeg);
  } else if (fRight(viewPelvis)) {
    placeBehind(kRightLeg, kTorsoHead);
    placeBehind(kLeftLeg, kRightLeg);
  } else {
    placeBehindTorso(kRightLeg, kLeftLeg, true);
  }
  placeBehind(kBackPelvis, indexOf(kLeftLeg) < indexOf(kRightLeg) ? kLeftLeg : kRightLeg);

  if (int viewTorso = torso.getView(Marker::TorsoUpper); viewTorso == View::kViewFront || viewTorso == View::kViewBack)
    placeBehindTorso(kUpperRightArm, kUpperLeftArm, false);
  if (view != View::kViewBack) {
    // Both branches end with the forearm drawn after its upper arm; they differ in which of the
    // two moves.
    fRight(view) ? placeBehind(kUpperLeftArm, kLowerLeftArm) : placeAfter(kLowerLeftArm, kUpperLeftArm);
    fLeft(view) ? placeBehind(kUpperRightArm, kLowerRightArm) : placeAfter(kLowerRightArm, kUpperRightArm);
  }

  move(kBack, 0);
  // Moved to the start of the list after kBack, so that it ends up below it.
  move(kNomaskBack, 0);
  int indexShoulders = std::max({indexOf(kUpperLeftArm), indexOf(kUpperRightArm), indexOf(kTorsoHead)});
  // Taking out a group that lies below the shoulders shifts them down by one: with the shoulders
  // at 8, a group from 3 goes to 8, and one from 10 goes to 9.
  move(kFrontShoulder, indexShoulders + (indexOf(kFrontShoulder) > indexShoulders));
  move(kFront, int(m_rggroup.size()) - 1);
}

int DepthOrder::indexOf(Id id) const {
  auto found = std::ranges::find(m_rggroup, &m_rggroupNamed[id]);
  return found == m_rggroup.end() ? -1 : int(found - m_rggroup.begin());
}

void DepthOrder::move(Id id, int index) {
  int indexNow = indexOf(id);
  if (indexNow < 0) return;
  auto from = m_rggroup.begin() + indexNow, to = m_rggroup.begin() + index;
  // Only the groups between the two places shift, by one each: in A B C D, A moved to 2 gives B C
  // A D.
  from < to ? std::rotate(from, from + 1, to + 1) : std::rotate(to, from, from + 1);
}

void DepthOrder::placeBehind(Id id, Id other, bool forceNext) {
  int index = indexOf(id), indexOther = indexOf(other);
  // If the group already lies before the other, taking it out shifts the other down. From 1 with
  // the other at 4 the target is 3; from 5 with the other at 2 it is 2.
  if (index > indexOther || forceNext) move(id, indexOther - (index < indexOther));
}

void DepthOrder::placeAfter(Id id, Id other) {
  if (indexOf(id) < indexOf(other)) move(id, indexOf(other));
}

// Places two groups behind the torso. The farther one is moved first, so that the nearer one ends next to the torso.
void DepthOrder::placeBehindTorso(Id right, Id left, bool forceNext) {
  // At equal depths the right one counts as farther.
  bool fLeftFarther = m_rggroupNamed[left].getDepth() > m_rggroupNamed[right].getDepth();
  placeBehind(fLeftFarther ? left : right, kTorsoHead, forceNext);
  placeBehind(fLeftFarther ? right : left, kTorsoHead, forceNext);
}

}  // namespace avatar
