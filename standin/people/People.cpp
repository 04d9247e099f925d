/*
 * Turns request paths into avatar clips, item files and a crew logo, and paints people for looks.
 * The feature table at the end is where it all starts: path patterns lead to functions that return
 * the bytes of a file or nothing, and kinds lead to functions that paint on the brush they get.
 * Clips come from makeClip, and both their icons and the dancers' pictures show the pose that
 * peakOf picks.
 */
#include <charconv>

#include "base/Text.h"
#include "platform/picture/PictureFile.h"
#include "standin/Feature.h"
#include "standin/art/Paint.h"
#include "standin/people/Item.h"
#include "standin/people/Stance.h"

// The files with people's art and clips, where the client expects them.

namespace standin {
namespace people_cpp {

using namespace people;

// Draws a sketch in the middle of a box, as large as fits.
void drawFitted(Brush& brush, const Sketch& sketch, const avatar::PersonColors& colors, const Rect& where) {
  Rect bounds = sketch.bounds();
  double scale = std::min(where.width / bounds.width, where.height / bounds.height);
  // The canvas scales about its origin, so the scaled middle of the sketch has to be taken off
  // again. A sketch of 100 by 200 around (0, -100), in a box of 100 by 100 at the origin, gets the
  // scale 0.5 and the move (50, 50) - (0, -50) = (50, 100).
  Point move = where.center() - bounds.center() * scale;
  brush.canvas.save();
  brush.canvas.transform({scale, 0, 0, scale, move.x, move.y});
  sketch.draw(brush.canvas, colors);
  brush.canvas.restore();
}

// The moment of a clip in which the hands and feet are furthest from a standing pose.
const avatar::Pose& peakOf(const avatar::AnimDefinition& clip) {
  using enum avatar::Marker;
  // Points are taken relative to the pelvis, so a jump that lifts the whole body adds nothing and
  // only stretched limbs count. The clip's first pose serves as the standing one.
  auto reach = [&](const avatar::Pose& pose) {
    double sum = 0;
    for (avatar::Marker marker : {HandLeft, HandRight, ShoeLeft, ShoeRight}) {
      sum += (pose[marker].point - pose[Pelvis].point)
                 .distanceTo(clip.poses[0][marker].point - clip.poses[0][Pelvis].point);
    }
    return sum;
  };
  // The clip must have a pose. Of equal ones the first wins, and the result refers into the clip,
  // which has to outlive it.
  return *std::ranges::max_element(clip.poses, {}, reach);
}

// The angle from which a pose is drawn: a dive from the side, and everything else from the front.
double angleFor(const avatar::Pose& pose) {
  return std::fabs(pose[Marker::Pelvis].point.b) > 100 ? avatar::kPi / 2 : 0;
}

// A figure that consists of thick white lines, so that it is recognisable on a button.
Sketch pictogram(const avatar::Pose& pose, bool fMale) {
  using enum avatar::Marker;
  avatar::Projection projection(fMale, {}, angleFor(pose));
  auto line = [&](std::initializer_list<Marker> markers) {
    Line points;
    for (Marker marker : markers) points.push_back(projection.toScreen(pose[marker].point));
    return points;
  };
  Lines limbs{line({HandLeft, ArmLowerLeft, ArmUpperLeft, ArmUpperRight, ArmLowerRight, HandRight}),
              line({ShoeLeft, LegLowerLeft, LegUpperLeft, LegUpperRight, LegLowerRight, ShoeRight})};
  Line neck = line({TorsoUpper, Head});
  Lines head{oval(neck[1] + (neck[1] - neck[0]) * 0.4, 50, 50)};
  Sketch sketch;
  // The dark pass is 24 wider, 12 on each side, and is finished before the white one starts.
  // Otherwise the edge of one limb would cut across another.
  for (auto [color, edge] : {std::pair{theme::kNight, 24.}, {0xFFFFFFu, 0.}}) {
    sketch.stroke(limbs, 42 + edge, color);
    sketch.stroke({line({TorsoUpper, Pelvis})}, 84 + edge, color);
    sketch.stroke(head, 2 + edge, color);
    sketch.fill(head, color);
  }
  return sketch;
}

std::optional<std::string> clipFile(std::string_view stPath) {
  std::string_view stFile = stPath.substr(stPath.rfind('/') + 1), stFolder = stPath.substr(0, stPath.rfind('/'));
  bool fMale = stPath.find("/female/") == stPath.npos;
  Ref<avatar::AnimDefinition> clip = makeClip(stFolder.substr(stFolder.rfind('/') + 1), fMale);
  if (clip && stFile == "animation.bin") return clip->getBytes();
  if (clip && stFile == "animation.xml") return clip->getXML();
  if (clip && (stFile == "icon.cask" || stFile == "item.cask")) {
    const avatar::Pose& pose = peakOf(*clip);
    return iconFile(figure(designOf(fMale, 1), pose, angleFor(pose)), designOf(fMale, 1).colors);
  }
  return {};
}

std::optional<std::string> fileOfItem(std::string_view stPath) {
  // "/i/zv/avatars/hair/fhair1/textures/coords.json" is split into the item
  // "i/zv/avatars/hair/fhair1" and the file "textures/coords.json". Without such a folder find
  // gives npos, so min picks the last slash.
  std::size_t end = std::min(stPath.find("/textures/"), stPath.rfind('/'));
  std::optional<Item> item = Item::at(stPath.substr(1, end - 1));
  return item ? itemFile(*item, stPath.substr(end + 1)) : std::nullopt;
}

std::optional<std::string> crewLogo(std::string_view) {
  Brush brush(100, 100, 1);
  Sketch sketch;
  sketch.shape({oval({}, 48, 48)}, theme::kWine);
  sketch.shape({star({}, 38, 5, 0.45)}, theme::kBrass);
  drawFitted(brush, sketch, {}, brush.area());
  return platform::writePng(brush.finish());
}

// A figure of the sign-in, "…/female7_body". All of them have the same scale, and stand on the same line.
void paintFigure(Brush& brush, const Look& look) {
  bool fMale = look.name.find("female") == std::string::npos;
  int number = 1;
  // The number starts after "male", at the 7 of "female7_body", and ends at the first character
  // that is no digit. Without digits from_chars leaves the 1 alone.
  std::from_chars(&look.name[look.name.rfind("male") + 4], look.name.data() + look.name.size(), number);
  Design design = designOf(fMale, number);
  double scale = brush.height / 670;
  brush.canvas.transform({scale, 0, 0, scale, brush.width / 2, brush.height - 24 * scale});
  brush.fill(Path::ellipse({-85, -14, 170, 32}), Paint(theme::kNight, 0.3));
  // Every third person is turned: 3 by 0.4, 6 by -0.4, 9 by 0.4 again. The others face the front.
  figure(design, poseOf(posing(fMale, number), fMale),
         number % 3   ? 0
         : number % 2 ? 0.4
                      : -0.4)
      .draw(brush.canvas, design.colors);
}

// The picture of a dance, "…/female/dance_004".
void paintDancer(Brush& brush, const Look& look) {
  bool fMale = look.name.find("female") == std::string::npos;
  Ref<avatar::AnimDefinition> clip = makeClip(look.name.substr(look.name.rfind('/') + 1), fMale);
  // Twelve neighbouring dances have different colours.
  constexpr uint32_t kGrounds[] = {0xD8323C, 0x1F8CD8, 0xE8A010, 0x7B46C8, 0x23A35B, 0xE85AA0,
                                   0x14A8A8, 0xE8681C, 0x3444B0, 0x8AB020, 0x8A2344, 0x6E7888};
  int number = std::atoi(look.words.back().c_str());
  // Dance 4 takes entry 3, and dance 13 starts over at entry 0. A name without a number gets its
  // colour from its hash, so it keeps the same one.
  uint32_t color = kGrounds[(number ? number - 1 : hashOf(look.name)) % std::size(kGrounds)];
  Rect all = brush.area();
  brush.box(all, all.width * 0.18, upright(all, theme::lighter(color, 0.12), theme::darker(color, 0.3)));
  // An unknown name is drawn as dance_001. The Ref made for that lives to the end of the
  // statement, as long as the pose is in use.
  drawFitted(brush, pictogram(peakOf(clip ? *clip : *makeClip("dance_001", fMale)), fMale), {}, all.grown(-4, -4));
  if (!number || !look.has("dance")) return;
  brush.text(text(number), {all.width * 0.6, all.height * 0.58, all.width * 0.38, all.height * 0.4},
             {.font = theme::kHeavyFont, .top = 0xFFF6C9, .bottom = 0xFFD76A, .widthEdge = 0.08});
}

void paintSilhouette(Brush& brush, const Look& look) {
  bool fMale = !look.has("female");
  // The figure is drawn into a group, so that the colour change applies once to the finished
  // figure and not to each overlapping part.
  brush.canvas.beginGroup();
  drawFitted(brush, figure(designOf(fMale, 1), poseOf(relaxed(fMale), fMale), 0), {}, brush.area());
  brush.canvas.endGroup({.colors = {0, 0, 0, 1, 104, 59, 95}});
}

const Feature feature{
    Content{"/i/avatars/animation/*", &clipFile},
    Content{"/i/avatars/*", &fileOfItem},
    Content{"/i/zv/avatars/*", &fileOfItem},
    Content{"*/crews/default/image.png", &crewLogo},
    Kind{"person", &paintFigure},
    Kind{"dancer", &paintDancer},
    Kind{"silhouette", &paintSilhouette},
};

}  // namespace people_cpp
}  // namespace standin
