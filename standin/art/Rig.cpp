/*
 * Arranges the pieces of a rig on one page, paints that page, and writes the data that says where
 * each piece lies and how the bones move. The page size, the picture and the file each work out
 * the places anew with placesOf, which depends only on the sizes and order of the pieces. So
 * picture and file fit together only if the pieces stay the same between the calls.
 */
#include "standin/art/Rig.h"

#include <algorithm>
#include <cmath>

#include "platform/formats/Amf3.h"
#include "platform/formats/ByteWriter.h"
#include "platform/formats/Json.h"
#include "platform/formats/Zlib.h"

namespace standin {
namespace rig_cpp {

using platform::Json;

// The space between pieces, wide enough that they don't bleed into each other at the lowest resolution.
constexpr double kGap = 12;

// The places of the pieces: in rows, on a page that is about as high as wide.
std::vector<Rect> placesOf(const std::vector<Rig::Piece>& pieces) {
  // The area sets the width at which a row ends. Four pieces of 100 by 100 take 4 * 112 * 112 =
  // 50176, whose root is 224, so the limit is 291. A third piece would reach 324, so they form two
  // rows of two.
  double area = 0;
  for (const Rig::Piece& piece : pieces) area += (piece.rect.width + kGap) * (piece.rect.height + kGap);
  std::vector<Rect> places;
  double x = 0, y = 0, heightRow = 0;
  for (const Rig::Piece& piece : pieces) {
    // The check of x lets a piece that is wider than the limit have a row of its own, without an
    // empty row before it.
    if (x > 0 && x + piece.rect.width > std::sqrt(area) * 1.3) {
      y += heightRow + kGap;
      x = heightRow = 0;
    }
    places.push_back({x, y, piece.rect.width, piece.rect.height});
    x += piece.rect.width + kGap;
    heightRow = std::max(heightRow, piece.rect.height);
  }
  return places;
}

Json jsonOf(const Rig::Track& track) {
  Json keys = Json::list();
  for (const Rig::Key& key : track.keys) {
    Json written = Json::object({{"at", key.at},
                                 {"x", key.x},
                                 {"y", key.y},
                                 {"turn", key.turn},
                                 {"scaleX", key.scaleX},
                                 {"scaleY", key.scaleY},
                                 {"alpha", key.alpha},
                                 {"soft", key.fEvenly ? 0 : 1}});
    if (!key.picture.empty()) written.set("picture", key.picture);
    keys.add(written);
  }
  return Json::object({{"bone", track.bone}, {"key", keys}});
}

Json jsonOf(const Rig::Armature& armature) {
  Json bones = Json::list(), animations = Json::list();
  for (const Rig::Bone& bone : armature.bones) {
    Json written = Json::object({{"name", bone.name}, {"x", bone.at.x}, {"y", bone.at.y}});
    // A bone without a parent or picture gets no such entry, rather than an empty one.
    if (!bone.parent.empty()) written.set("parent", bone.parent);
    if (!bone.picture.empty()) written.set("picture", bone.picture);
    bones.add(written);
  }
  for (const Rig::Animation& animation : armature.animations) {
    Json tracks = Json::list();
    for (const Rig::Track& track : animation.tracks) tracks.add(jsonOf(track));
    animations.add(Json::object({{"name", animation.name},
                                 {"seconds", animation.seconds},
                                 {"times", animation.times},
                                 {"fadeIn", animation.secondsFadeIn},
                                 {"track", tracks}}));
  }
  return Json::object({{"name", armature.name}, {"bone", bones}, {"animation", animations}});
}

// The packed length follows its data, so a reader has to start at the end of the file and work
// backwards from block to block.
void addBlock(platform::ByteWriter& file, const Json& json) {
  std::string packed = platform::deflate(platform::writeAmf3(json));
  file.bytes(packed);
  file.int32(int64_t(packed.size()));
}

}  // namespace rig_cpp

Rect Rig::page() const {
  Rect all;
  for (const Rect& place : rig_cpp::placesOf(pieces)) all = all.united(place);
  return {0, 0, std::ceil(all.right()), std::ceil(all.bottom())};
}

Picture Rig::paint(double scale) const {
  std::vector<Rect> places = rig_cpp::placesOf(pieces);
  // Sizes are rounded down to whole pixels, since the client can't show a part of one.
  auto whole = [scale](double length) { return std::max(1., std::floor(length * scale)) / scale; };
  // A page 213 wide at scale 0.5 gets 106 pixels, which is 212 units. The minimum of one pixel
  // keeps a tiny page from vanishing.
  Brush brush(whole(page().width), whole(page().height), scale);
  for (std::size_t i = 0; i < pieces.size(); ++i) {
    brush.canvas.save();
    // The clip is set in page coordinates, hence before the shift. It keeps a piece that draws
    // beyond its rect out of its neighbours.
    brush.canvas.clip(Path(places[i]));
    // Moves the corner of the piece's own rect to its place: with rect.x = -50 and a place at 112,
    // the shift is 162.
    brush.canvas.transform(Matrix::translation(places[i].x - pieces[i].rect.x, places[i].y - pieces[i].rect.y));
    pieces[i].draw(brush);
    brush.canvas.restore();
  }
  return brush.finish();
}

std::string Rig::file(std::string_view stTexture) const {
  platform::Json written = platform::Json::list();
  for (const Armature& armature : armatures) written.add(rig_cpp::jsonOf(armature));
  return file(stTexture, written);
}

// Takes the armatures from `written` and ignores the rig's own, which the other overload converts
// and passes in here.
std::string Rig::file(std::string_view stTexture, const platform::Json& written) const {
  using namespace rig_cpp;
  // Without a slash, rfind gives npos, and adding 1 wraps to 0, so the whole name is kept.
  std::string stSkeleton(stTexture.substr(stTexture.rfind('/') + 1));
  std::vector<Rect> places = placesOf(pieces);
  Json regions = Json::list(), joints = Json::list();
  for (std::size_t i = 0; i < pieces.size(); ++i) {
    const auto& [x, y, width, height] = places[i];
    regions.add(Json::object({{"name", pieces[i].name}, {"x", x}, {"y", y}, {"width", width}, {"height", height}}));
    // This is the piece's origin, measured from its upper left corner: 50 for a piece 100 wide
    // that is centred on 0.
    joints.add(Json::object({{"name", pieces[i].name}, {"x", -pieces[i].rect.x}, {"y", -pieces[i].rect.y}}));
  }
  platform::ByteWriter file;
  // Page and places are in design units, so the file is the same whatever scale the picture is
  // painted at.
  addBlock(file, Json::object({{"name", stSkeleton},
                               {"width", page().width},
                               {"height", page().height},
                               {"scale", 1},
                               {"SubTexture", regions}}));
  addBlock(file, Json::object({{"name", stSkeleton}, {"picture", joints}, {"armature", written}}));
  return file.take();
}

}  // namespace standin
