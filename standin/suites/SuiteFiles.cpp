// The files of the suites on the content server. All are made from the suites' descriptions. docs/formats.md describes
// them.

#include <cmath>

#include <algorithm>
#include "platform/glaze/Description.h"
#include "platform/picture/PictureFile.h"
#include "standin/Feature.h"
#include "standin/art/BlockPicture.h"
#include "standin/art/Brush.h"
#include "standin/art/Motion.h"
#include "standin/suites/Suite.h"

namespace standin {

namespace suiteFiles_cpp {

using platform::Json;
using platform::Xml;
using File = std::optional<std::string>;

// `kUnit` is the size of a unit of the scene, in the room's picture. The scene begins `kMargin` units to the left of
// that picture.
constexpr double kUnit = 32. / 11, kMargin = 125;
// The size of the scene in its units. The picture's 2880 by 2160 make 990 by 742.5 of them. The
// margin on the left takes 125 / kUnit, about 43 units, which leaves about 45 on the right.
constexpr Point kScene{1078, 743};
// The number of pixels to a unit. Only the pages for the GPU have one.
constexpr double kFineness = 2;
// The part of the room's picture that a foreground covers. It ends 10 units below the scene.
constexpr Rect kForeground{0, (kScene.y + 10 - 275) * kUnit, 2880, 275 * kUnit};

std::string png(const Picture& picture) {
  return writePng(picture, platform::PngSize::Quick);
}

Point sceneOf(Point picture) {
  // The margin is added before the division, so it is measured like the picture itself. The
  // picture's left edge lands at about 43, its right edge, 2880, at about 1033.
  return Point{picture.x + kMargin, picture.y} * (1 / kUnit);
}

Xml addPicture(Xml& atlas, std::string_view stName, const Rect& rect) {
  // The new element is returned so that a caller can add to it, as backdropFile() does with the
  // frame.
  return atlas.add("SubTexture")
      .set("name", stName)
      .set("x", rect.x)
      .set("y", rect.y)
      .set("width", rect.width)
      .set("height", rect.height);
}

Xml atlasOfSize(double width, double height) {
  return Xml("TextureAtlas").set("width", width).set("height", height);
}

// The room

File roomFile(std::string_view) {
  // A default venue is enough, since all suites share the camera and the outline of the room. The
  // requested path plays no part.
  const Venue venue{};
  Xml xml("room");
  xml.set("width", kScene.x).set("height", kScene.y).set("x", 0).set("y", -120);
  // The camera's place stays in units of the room. The focal length and the horizon are measured
  // in the picture, so they are divided by kUnit.
  xml.add("Camera")
      .set("x", 0)
      .set("y", -Lens::kBack)
      .set("z", Lens::kHeight)
      .set("focalLength", Lens::kFocalLength / kUnit)
      .set("focalX", -1)
      .set("focalY", venue.lens.yHorizon / kUnit);
  // `seen` and `walked` are elements inside the document, which the loops below fill. The first
  // gets the floor's outline as it appears in the scene, the second the one in the room's own
  // units.
  Xml layout = xml.add("Layout").set("gridsquare", 5), seen = layout.add("Perimeter"),
      walked = layout.add("PerimeterWorld");
  // The corners go around the floor: far left, far right, near right, near left. In another order
  // the outline would cross itself. The near corners also use the half width at the far end, so
  // the sides run straight back in the room and converge only through the projection.
  for (auto [side, b] : {Point{-1, venue.bFar}, {1, venue.bFar}, {1, venue.bNear}, {-1, venue.bNear}}) {
    Point corner = sceneOf(venue.lens.at(side * venue.halfWidthAt(venue.bFar), b));
    seen.add("Vertex").set("x", std::round(corner.x)).set("y", std::round(corner.y));
  }
  for (Point corner : venue.perimeter()) walked.add("Vertex").set("x", corner.x).set("y", corner.y);
  return xml.write(2);
}

// The page of a backdrop, which only contains what can ever be visible.
std::string backdropFile(std::string_view stName, const Rect& area) {
  // The page is measured in units of the scene, independent of the pixels in its picture. The full
  // background gives 990 by 742.5.
  Rect page{0, 0, area.width / kUnit, area.height / kUnit};
  Xml atlas = atlasOfSize(page.width, page.height);
  // The frame restores the scene's full width around the smaller page: a negative frameX moves the
  // page about 43 units to the right within 1078, so the empty margins need no pixels.
  addPicture(atlas, stName, page)
      .set("frameX", -kMargin / kUnit)
      .set("frameY", 0)
      .set("frameWidth", kScene.x)
      .set("frameHeight", page.height);
  return atlas.write(2);
}

std::string animatedBackground(const Suite& suite) {
  Effect effect = twinkling(suite);
  // The copies are described in the room's picture, but the animation plays in the scene, so both
  // their places and their scales are converted. The effect's own rectangle keeps its size,
  // because the part is painted at that size and shrunk by the scales.
  for (Effect::Copy& copy : effect.copies) copy.at = sceneOf(copy.at), copy.scale /= kUnit;
  effect.stArmature = "background", effect.stAnimation = "animation";
  Brush brush(effect.rect.width, effect.rect.height, 1);
  effect.paint(brush);
  // The skeleton directly follows the bytes of the picture, so one file carries both.
  return png(brush.finish()) + skeletonFile("suites/lights", Json::list({armatureOf(effect)}));
}

// Pieces

std::string stFrame(const Piece& piece) {
  // The name is the last part of the path: "a/b/c4" gives "c4_frame1". The atlas and the animation
  // both take it from here, which keeps them in agreement.
  return piece.path.substr(piece.path.rfind('/') + 1) + "_frame1";
}

// Paints a piece in its place in the room, and cuts it out.
void paintPiece(Brush& brush, const Piece& piece, const Rect& rect) {
  // `rect` has to be as large as this box, whose corner it takes as its own. Both callers derive
  // it from rcArt().
  Rect art = piece.rcArt();
  brush.canvas.save();
  // The clip has to come before the transform, as `rect` is in units of the page. It keeps a
  // shadow or a glow from spilling onto the neighbours.
  brush.canvas.clip(Path(rect));
  // The steps move the origin to 0, turn the room's picture into units of the art, and move the
  // art's corner onto that of `rect`. With art.x = -41 and rect.x = 100 the last step moves by
  // 141, so the left edge lands at 100.
  brush.canvas.transform(Matrix::translation(-piece.origin().x, -piece.origin().y)
                             .then(Matrix::scaling(1 / piece.unit(), 1 / piece.unit()))
                             .then(Matrix::translation(rect.x - art.x, rect.y - art.y)));
  piece.draw(brush);
  brush.canvas.restore();
}

// An atlas page with all pieces that don't move. They are in rows, beginning with the highest.
struct Page {
  explicit Page(std::vector<Piece> all) : pieces(std::move(all)) {
    constexpr double kGap = 2;
    // Pieces with an effect have a page of their own, which animationFile() makes.
    std::erase_if(pieces, [](const Piece& piece) { return piece.kind->effect; });
    // The sort is stable, so pieces of equal height keep their order. The description and the
    // pictures are made by separate requests, each with a new Page, and must arrive at the same
    // places.
    std::ranges::stable_sort(pieces, std::greater(), [](const Piece& piece) { return piece.rcArt().height; });
    for (Point at; const Piece& piece : pieces) {
      Rect art = piece.rcArt();
      // A piece that would cross the right edge starts a new row, 2 units below everything so far.
      // At x = 1200, a piece 100 wide would end at 1300, beyond 1280, so it goes to x = 0.
      if (at.x + art.width > width) at = {0, height + kGap};
      rects.push_back({at.x, at.y, art.width, art.height});
      at.x += art.width + kGap;
      // Since the highest pieces come first, the first piece of a row determines where that row
      // ends.
      height = std::max(height, rects.back().bottom());
    }
  }

  std::string description() const {
    Xml atlas = atlasOfSize(width, height);
    // The places are in units, not pixels, so this one description fits both the picture with two
    // pixels to a unit and the one with a single pixel.
    for (std::size_t i = 0; i < pieces.size(); ++i) addPicture(atlas, stFrame(pieces[i]), rects[i]);
    return atlas.write(2);
  }

  Picture paint(double fineness) const {
    Brush brush(width, height, fineness);
    for (std::size_t i = 0; i < pieces.size(); ++i) paintPiece(brush, pieces[i], rects[i]);
    return brush.finish();
  }

  std::vector<Piece> pieces;
  std::vector<Rect> rects;
  double width = 1280, height = 0;
};

std::string itemFile(const Piece& piece) {
  // In units of the room, so a seat is written at a height of 135 / 3 = 45.
  constexpr double kHeightSeat = 135;
  const Rect& foot = piece.thing.foot;
  auto units = [](double length) { return length / Piece::kScale; };
  Xml xml("item");
  // This is 1 just for pieces that begin above the floor and still have the location "flor".
  xml.set("placement", piece.kind->cFrom > 0 && piece.kind->location == "flor" ? 1 : 0);
  Xml view = xml.add("part").set("x", piece.rcArt().x).set("y", piece.rcArt().y + 100).add("view").set("angle", "all");
  if (piece.kind->effect) view.set("animated", "true");
  // The bounds are relative to the middle of the foot, which furniture() in Suites.cpp sends as
  // the position. They begin at height 0 because that position already contains cFrom. A table of
  // 520 by 220 gets about -86.7 to 86.7 and -36.7 to 36.7.
  xml.add("bounds")
      .set("xmin", units(-foot.width / 2))
      .set("ymin", units(-foot.height / 2))
      .set("zmin", 0)
      .set("xmax", units(foot.width / 2))
      .set("ymax", units(foot.height / 2))
      .set("zmax", units(piece.kind->cTo - piece.kind->cFrom));
  // A venue with nothing but this piece works out the seats, so they follow the same rules as
  // those of the whole suite.
  Venue alone{};
  alone.things = {piece.thing};
  for (const Venue::Seat& seat : alone.seats()) {
    Point at = seat.at - foot.center();
    xml.add("seat")
        .add("view")
        .set("x", units(at.x))
        .set("y", units(at.y))
        .set("z", units(kHeightSeat))
        .set("angle", seat.degFacing);
  }
  return xml.write(2);
}

// The animation of a piece. Its page has the piece itself, and to the right of it the part that moves.
File animationFile(const Piece& piece, std::string_view stPath) {
  // The kind must have an effect; furnitureFile() checks that before it calls this. The ending of
  // the path then selects the atlas, the picture or, for any other ending, the skeleton.
  Effect effect = piece.kind->effect();
  Rect art = piece.rcArt(), body{0, 0, art.width, art.height},
       moving{art.width + 2, 0, effect.rect.width, effect.rect.height};
  if (stPath.ends_with("_texture.xml")) {
    // The page is as high as the piece's art, so the moving part must not be higher than that.
    Xml atlas = atlasOfSize(moving.right(), body.height);
    addPicture(atlas, "body", body);
    addPicture(atlas, "whole", moving);
    return atlas.write(2);
  }
  if (stPath.ends_with(".png")) {
    Brush brush(moving.right(), body.height, kFineness), part(moving.width, moving.height, kFineness);
    paintPiece(brush, piece, body);
    effect.paint(part);
    brush.picture(part.finish(), moving);
    return png(brush.finish());
  }

  // The effect counts from the middle of the piece's front edge, the skeleton from the upper left
  // corner of its art. This is the first point seen from the second: projected, taken relative to
  // the origin, scaled to units of the art, and moved by the art's corner.
  Point front = (Lens().at(piece.thing.foot.center().x, piece.thing.foot.y) - piece.origin()) * (1 / piece.unit()) -
                Point{art.x, art.y};
  for (Effect::Copy& copy : effect.copies) copy.at = copy.at + front;
  effect.stArmature = stFrame(piece), effect.stAnimation = "animation";
  Json armature = armatureOf(effect), bones = armature["bone"];
  // The piece itself becomes one more bone, placed by its middle, beside those of the effect. The
  // extended list is then put back into the armature.
  bones.add(Json::object(
      {{"name", "body"}, {"picture", "body"}, {"x", body.center().x}, {"y", body.center().y}, {"order", -1}}));
  armature.set("bone", bones);
  return glaze::descriptionOf(
             Json::object({{"name", stFrame(piece) + "_skeleton"}, {"armature", Json::list({armature})}}))
      .write();
}

// The functions that find a file by its path

File furnitureFile(std::string_view stPath) {
  // Requested paths begin with a slash and the pieces' paths don't, so one is added in both
  // comparisons. Pieces without an effect have no files under frame1.
  auto among = [stPath](const std::vector<Piece>& pieces) -> File {
    for (const Piece& piece : pieces) {
      if (stPath == text("/", piece.path, "/item.xml")) return itemFile(piece);
      if (piece.kind->effect && stPath.starts_with(text("/", piece.path, "/frame1/")))
        return animationFile(piece, stPath);
    }
    return std::nullopt;
  };
  // The folder of the suite or theme is part of each path, so it doesn't matter that the suites
  // are searched before the themes.
  for (const Suite& suite : suites()) {
    if (File file = among(suite.pieces)) return file;
  }
  for (const Dressing& dressing : dressings()) {
    if (File file = among(dressing.decorations)) return file;
  }
  return std::nullopt;
}

File themeFile(const Suite& suite, std::string_view stFile) {
  // The part before the first slash names the theme, or is "none" for the suite without one.
  // Without a slash the whole text is taken.
  std::string_view folder = stFile.substr(0, stFile.find('/'));
  auto dressing = std::ranges::find(dressings(), folder, &Dressing::folder);
  if (dressing == dressings().end() && folder != "none") return std::nullopt;
  // The iterator may be at the end when the folder is "none", so it is dereferenced only in the
  // other case. All three files come from the same arrangement of pieces.
  Page page(piecesOf(suite, folder == "none" ? nullptr : &*dressing));
  if (stFile == text(folder, "/atlas0.xml")) return page.description();
  if (stFile == text(folder, "/png/atlas0.png")) return png(page.paint(kFineness));
  if (stFile == text(folder, "/dxt/atlas0.atf")) return writeBlockPicture(page.paint(1));
  return std::nullopt;
}

Picture foreground(const Suite& suite, double fineness) {
  Brush brush(kForeground.width, kForeground.height, fineness / kUnit);
  // The painter works in coordinates of the whole room's picture. Moving everything up by the
  // strip's top, about 1390, brings the strip to the start of this smaller canvas.
  brush.canvas.transform(Matrix::translation(0, -kForeground.y));
  suite.decor.paintForeground(brush);
  return brush.finish();
}

File floorFile(const Suite& suite, std::string_view stFile) {
  constexpr Rect kPicture{0, 0, 2880, 2160};
  if (stFile == "item.xml")
    return Xml("item").set("animatedBackground", suite.decor.fLightsTwinkle ? "true" : "false").write();
  if (stFile == "background_animated.png") return animatedBackground(suite);
  if (stFile == "background/background.xml") return backdropFile("background", kPicture);
  if (stFile == "foreground/foreground.xml") return backdropFile("foreground", kForeground);
  if (stFile == "background/png/background.png") {
    // The scale is 2 / kUnit = 0.6875 pixels for each unit of the room's picture, which gives 1980
    // by 1485 pixels.
    Brush brush(kPicture.width, kPicture.height, kFineness / kUnit);
    paintWalls(brush, suite);
    return png(brush.finish());
  }
  // foreground() calls the painter without a check, so this condition has to stay in front of it.
  // In a suite without a painter these names go on to themeFile(), which knows no such theme and
  // finds nothing.
  if (suite.decor.paintForeground) {
    if (stFile == "foreground/png/foreground.png") return png(foreground(suite, kFineness));
    if (stFile == "foreground/dxt/foreground.atf") return writeBlockPicture(foreground(suite, 1));
  }
  return themeFile(suite, stFile);
}

File hotelFile(std::string_view stPath) {
  for (const Suite& suite : suites()) {
    // The slash at the end keeps a folder from matching another whose name merely begins with it.
    std::string stRoot = text("/i/zv/world/hotel/", suite.folder, "/");
    if (stPath.starts_with(stRoot)) return floorFile(suite, stPath.substr(stRoot.size()));
  }
  return std::nullopt;
}

// The holiday's name comes from the same constant as the folder of the first theme in Suite.cpp,
// so changing kHoliday changes both.
const Feature feature{
    Content{"/i/zv/world/condo_gpu/room.xml", &roomFile},
    Content{"/i/zv/world/hotel/*/*", &hotelFile},
    Content{"/i/zv/furniture/*", &furnitureFile},
    Content{"/i/objects/crews/holiday/CurrentHoliday.xml",
            [](std::string_view) -> File { return Xml("holiday").set("name", kHoliday).write(); }},
};

}  // namespace suiteFiles_cpp

}  // namespace standin
