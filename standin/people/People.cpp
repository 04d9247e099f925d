#include <charconv>

#include "platform/picture/PictureFile.h"
#include "standin/Feature.h"
#include "standin/art/Paint.h"
#include "standin/people/Item.h"
#include "standin/people/Stance.h"

// Where the client finds the art and the clips of people.

namespace standin {
namespace people_cpp {

using namespace people;

// As large as fits, in the middle.
void drawFitted(Brush& brush, const Sketch& sketch, const avatar::PersonColors& colors, const Rect& where) {
  Rect bounds = sketch.bounds();
  double scale = std::min(where.width / bounds.width, where.height / bounds.height);
  Point move = where.center() - bounds.center() * scale;
  brush.canvas.save();
  brush.canvas.transform({scale, 0, 0, scale, move.x, move.y});
  sketch.draw(brush.canvas, colors);
  brush.canvas.restore();
}

// Somebody in the middle of a clip, where the hands and feet are furthest from standing.
Sketch performer(const avatar::AnimDefinition& clip, const Design& design) {
  using enum avatar::Marker;
  auto reach = [&](const avatar::Pose& pose) {
    double sum = 0;
    for (avatar::Marker marker : {HandLeft, HandRight, ShoeLeft, ShoeRight}) {
      sum += (pose[marker].point - pose[Pelvis].point)
                 .distanceTo(clip.poses[0][marker].point - clip.poses[0][Pelvis].point);
    }
    return sum;
  };
  const avatar::Pose& pose = *std::ranges::max_element(clip.poses, {}, reach);
  return figure(design, pose, std::fabs(pose[Pelvis].point.b) > 100 ? avatar::kPi / 2 : 0);
}

std::optional<std::string> clipFile(std::string_view stPath) {
  std::string_view stFile = stPath.substr(stPath.rfind('/') + 1), stFolder = stPath.substr(0, stPath.rfind('/'));
  bool fMale = stPath.find("/female/") == stPath.npos;
  Ref<avatar::AnimDefinition> clip = makeClip(stFolder.substr(stFolder.rfind('/') + 1), fMale);
  if (clip && stFile == "animation.bin") return clip->getBytes();
  if (clip && stFile == "animation.xml") return clip->getXML();
  if (clip && (stFile == "icon.cask" || stFile == "item.cask")) {
    return iconFile(performer(*clip, designOf(fMale, 1)), designOf(fMale, 1).colors);
  }
  return {};
}

std::optional<std::string> fileOfItem(std::string_view stPath) {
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

// "…/female7_body": all of them at one scale, standing on one line.
void paintFigure(Brush& brush, const Look& look) {
  bool fMale = look.name.find("female") == std::string::npos;
  int number = 1;
  std::from_chars(&look.name[look.name.rfind("male") + 4], look.name.data() + look.name.size(), number);
  Design design = designOf(fMale, number);
  double scale = brush.height / 670;
  brush.canvas.transform({scale, 0, 0, scale, brush.width / 2, brush.height - 24 * scale});
  brush.fill(Path::ellipse({-85, -14, 170, 32}), Paint(theme::kNight, 0.3));
  figure(design, poseOf(posing(fMale, number), fMale),
         number % 3   ? 0
         : number % 2 ? 0.4
                      : -0.4)
      .draw(brush.canvas, design.colors);
}

// "…/female/dance_004"
void paintDancer(Brush& brush, const Look& look) {
  bool fMale = look.name.find("female") == std::string::npos;
  Ref<avatar::AnimDefinition> clip = makeClip(look.name.substr(look.name.rfind('/') + 1), fMale);
  Design design = designOf(fMale, fMale ? 6 : 1);
  constexpr uint32_t kDiscs[] = {theme::kWine, theme::kTeal,  theme::kPurple, theme::kOrange,
                                 theme::kBlue, theme::kGreen, theme::kPink};
  uint32_t color = kDiscs[hashOf(look.name) % std::size(kDiscs)];
  Rect disc = brush.area().grown(-brush.width * 0.05, -brush.width * 0.05);
  brush.fill(Path::ellipse(disc), upright(disc, theme::darker(color, 0.15), theme::darker(color, 0.55)));
  brush.canvas.stroke(Path::ellipse(disc), brush.width * 0.04, metal(disc, theme::kBrass));
  drawFitted(brush, performer(clip ? *clip : *makeClip("dance_001", fMale), design), design.colors, brush.area());
}

void paintSilhouette(Brush& brush, const Look& look) {
  bool fMale = !look.has("female");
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
