#include <algorithm>
#include <cmath>

#include "base/Text.h"
#include "core/helpers/HelperString.h"
#include "platform/picture/Canvas.h"
#include "platform/picture/PictureFile.h"
#include "standin/Feature.h"
#include "standin/people/Item.h"
#include "standin/people/Stance.h"

// Pictures of whole people.

namespace standin {

namespace figure_cpp {

using namespace people;
using avatar::PersonPartView;

bool fAt(const std::vector<Item>& rgitem, std::string_view stLocation) {
  return std::ranges::any_of(rgitem, [&](const Item& item) { return item.garment.stLocation == stLocation; });
}

// An eye when it is closed, which is its last frame.
Sketch shut(const Sketch& eye) {
  Sketch sketch;
  for (const Sketch::Mark& mark : eye.marks()) {
    if (mark.frame != eye.frame) continue;
    mark.width ? sketch.stroke(mark.lines, mark.width, mark.ink) : sketch.fill(mark.lines, mark.ink);
  }
  return sketch;
}

Sketch featureIn(Mood mood, const Item& item, int view) {
  auto mouth = [&](int number) {
    const std::string& stPath = item.garment.stPath;
    return Item::at(text(stPath.substr(0, stPath.size() - 1), number))->parts(view)[0].sketch;
  };
  const Sketch& own = item.parts(view)[0].sketch;
  Sketch changed;
  if (item.stKind == "eye" && mood == Mood::Blinking) return shut(own);
  if (item.stKind == "mouth" && mood == Mood::Laughing) return mouth(4);
  if (item.stKind == "mouth" && (mood == Mood::Sad || mood == Mood::Stern)) {
    changed.add(mouth(2), {0.85, 0, 0, mood == Mood::Sad ? -0.9 : -0.45, 0, 1});
  } else if (item.stKind == "eyebrow" && (mood == Mood::Sad || mood == Mood::Stern)) {
    changed.add(own, {1, mood == Mood::Sad ? 0.25 : -0.25, 0, 1, 0, 0});
  } else {
    return own;
  }
  return changed;
}

// A head with its features.
Sketch face(const Part& head, const std::vector<Item>& rgitem, int view, Mood mood) {
  // How wide the eyes appear that are at the left and right of the screen, for each view.
  static constexpr double kEyes[7][2] = {{}, {0, 0.42}, {-0.6, 1}, {-1, 1}, {-1, 0.6}, {-0.42, 0}};
  Sketch sketch = head.sketch;
  for (std::string_view stKind : {"mouth", "nose", "eyebrow", "eye"}) {
    auto item = std::ranges::find(rgitem, stKind, &Item::stKind);
    for (const auto& [number, at] : head.regs) {
      if (item == rgitem.end() ||
          (number <= 2 ? !stKind.starts_with("eye") : stKind != (number == 5 ? "nose" : "mouth")))
        continue;
      sketch.add(featureIn(mood, *item, number <= 2 ? PersonPartView::kViewFront : view),
                 {number <= 2 ? kEyes[view][number - 1] : 1, 0, 0, 1, at.x, at.y - (stKind == "eyebrow" ? 4.6 : 0)});
    }
  }
  return sketch;
}

// The order in which parts are drawn, the lowest first: hair behind the body, the far arm, the legs, the trunk, the
// near arm.
double rankOf(const Part& part, const avatar::Pose& pose, const avatar::Projection& projection, bool fTurned) {
  auto depth = [&](Marker marker) { return projection.depth(pose[marker].point - pose[Marker::TorsoUpper].point); };
  Marker marker = part.marker;
  if (part.layer < 0 || part.layer >= 200) return part.layer * 100;
  if (marker == Marker::Base) return -50;
  if (marker <= Marker::Pelvis) return 0;
  if (marker >= Marker::LegUpperLeft)
    return -10 - depth(marker <= Marker::ShoeLeft ? Marker::LegLowerLeft : Marker::LegLowerRight) / 100;
  bool fLeft = marker <= Marker::HandLeft;
  Marker shoulder = fLeft ? Marker::ArmUpperLeft : Marker::ArmUpperRight,
         hand = fLeft ? Marker::HandLeft : Marker::HandRight;
  bool fNear = fTurned && depth(shoulder) < 0;
  if (marker == shoulder) return fNear ? 10 : -30;
  return fNear || depth(hand) < (fTurned ? -15 : 15) ? 20 : -20;
}

}  // namespace figure_cpp

people::Sketch people::figure(std::vector<Item> rgitem, bool fMale, const avatar::Pose& pose, double angle, bool fSkin,
                              const Showing& showing) {
  using namespace figure_cpp;
  for (const Garment& garment : wardrobe()) {
    if (!fSkin || garment.fMale != fMale || garment.stPath.find("/underwear/") == std::string::npos) continue;
    bool fUnderDress = fAt(rgitem, "full") && (garment.stLocation == "top" || garment.stLocation == "bott");
    if (!fAt(rgitem, garment.stLocation) && !fUnderDress) rgitem.push_back(*Item::at(garment.stPath));
  }
  avatar::Physique physique{fMale ? avatar::kMale2 : avatar::kFemale};
  avatar::Pose fitted = pose;
  physique.fit(fitted, 0);
  avatar::Projection projection(fMale, physique, angle);
  auto viewOf = [&](Marker marker) {
    return PersonPartView::getViewForAngle(projection.partAngle(marker, fitted[marker]));
  };

  struct Placed {
    double rank;
    int layer, order;
    const Part* part;
    const Item* item;
  };
  std::vector<Placed> rgplaced;
  std::optional<double> yBrim;
  for (const Item& item : rgitem) {
    if (item.fFeature() || (item.stKind == "head" && fAt(rgitem, "bear")) || (fSkin && item.stKind == "potion"))
      continue;
    if (fSkin && item.stKind == "car") continue;  // the people in these pictures stand
    for (int view = 1; view <= PersonPartView::kNumViews; ++view) {
      std::vector<Marker> markers;
      for (int imarker = 0; imarker < avatar::kNumMarkers; ++imarker) {
        bool fShown = showing.markers.empty() || std::ranges::count(showing.markers, Marker(imarker));
        if (fShown && viewOf(Marker(imarker)) == view) markers.push_back(Marker(imarker));
      }
      if (markers.empty()) continue;
      for (const Part& part : item.parts(view, fSkin)) {
        if (!std::ranges::count(markers, part.marker)) continue;
        if (part.fErase) {
          yBrim = part.sketch.bounds().bottom();
          continue;
        }
        if (showing.depth == (part.layer < 0 ? Showing::Depth::Front : Showing::Depth::Behind)) continue;
        bool fTurned = viewOf(Marker::TorsoUpper) % 3 != 0,
             fBackOfHead = part.stName == "head" && view == PersonPartView::kViewBack;
        rgplaced.push_back({rankOf(part, fitted, projection, fTurned), fBackOfHead ? 0 : part.layer,
                            avatar::fShoe(part.marker) ? 0 : -int(part.marker), &part, &item});
      }
    }
  }
  std::ranges::stable_sort(rgplaced, {},
                           [](const Placed& placed) { return std::tuple(placed.rank, placed.layer, placed.order); });

  Sketch whole;
  for (const Placed& placed : rgplaced) {
    const Part& part = *placed.part;
    const avatar::Joint& joint = fitted[part.marker];
    Matrix shape = projection.shape(part.marker, joint, viewOf(part.marker), 1, part.fForeshortened);
    Point move = projection.toScreen(joint.point) - shape.apply(part.pivot);
    Matrix matrix = shape.then(Matrix::translation(move.x, move.y));
    bool fTrimmed = yBrim && placed.item->stKind == "hair";
    if (fTrimmed) whole.clip({mapped(box(-200, *yBrim, 200, 200), matrix)});
    whole.add(part.stName == "head" ? face(part, rgitem, viewOf(Marker::Head), showing.mood) : part.sketch, matrix);
    if (fTrimmed) whole.unclip();
  }
  return whole;
}

people::Sketch people::figure(const Design& design, const avatar::Pose& pose, double angle) {
  std::vector<Item> rgitem;
  for (const std::string& stPath : design.rgstPath) {
    if (std::optional<Item> item = Item::at(stPath)) rgitem.push_back(*item);
  }
  return figure(rgitem, design.fMale, pose, angle);
}

namespace figure_cpp {

constexpr std::string_view kPortraits = "/portraits/";

// The path of a portrait. It contains the whole design, so the picture only depends on its path, and can be kept like
// other content.
std::string pathOfPortrait(const Design& design, std::string_view stFile) {
  std::string stPath = text(kPortraits, int(design.fMale));
  for (int32_t color : design.colors.values) stPath += text("|", color);
  for (const std::string& stItem : design.rgstPath) stPath += text("|", stItem);
  return text(stPath, "|", stFile);
}

std::optional<std::string> drawPortrait(std::string_view stPath) {
  std::vector<std::string_view> rgst = core::HelperString::split(stPath.substr(kPortraits.size()), '|');
  Design design;
  const std::size_t ccolor = design.colors.values.size();
  if (rgst.size() < ccolor + 2) return {};
  design.fMale = rgst[0] == "1";
  for (std::size_t i = 0; i < ccolor; ++i) design.colors.values[i] = std::atoi(rgst[i + 1].data());
  design.rgstPath.assign(rgst.begin() + std::ptrdiff_t(ccolor) + 1, rgst.end() - 1);

  Sketch sketch = figure(design, poseOf(relaxed(design.fMale), design.fMale), 0);
  double scale = 0.44;
  Rect area = sketch.bounds();
  if (rgst.back() == "body.png") {
    area.width = 2 * std::max(-area.x, area.right());
    area.x = -area.width / 2;
  } else {
    scale = (rgst.back() == "head.png" ? 53 : 212) / 132.5;
    area = {-66.25, -avatar::restPose(design.fMale)[Marker::Head].point.c - 130, 132.5, 175};
  }
  platform::Canvas canvas(int(std::lround(area.width * scale)), int(std::lround(area.height * scale)));
  canvas.transform({scale, 0, 0, scale, -area.x * scale, -area.y * scale});
  sketch.draw(canvas, design.colors);
  return platform::writePng(canvas.finish());
}

const Feature feature{Content{"/portraits/*", &drawPortrait}};

}  // namespace figure_cpp

std::optional<std::string> portraitFile(const Design& design, std::string_view stFile) {
  if (stFile != "body.png" && stFile != "head.png" && stFile != "head2.png") return {};
  return contentOf(figure_cpp::pathOfPortrait(design, stFile)).value().stBody;
}

}  // namespace standin
