/*
 * Keeps the state of a room's floor squares and answers where avatars may stand or walk. The
 * constructor works out the grid's size and gives each square its state; `setGridSquarePolyState`
 * changes states later. After either step `projectRuns` turns the blocked squares into polygons on
 * the screen. Questions about floor positions read `m_grid`, while `canMoveToPoint` and the
 * picture of the grid read the projected polygons, so both have to be kept in step. Ways are left
 * to `PathFinder`, which asks the grid about its squares.
 */
#include "rooms/pathfinder/RoomGrid.h"

#include <algorithm>
#include <cmath>

#include "base/Error.h"
#include "core/debugging/Output.h"
#include "display/display3d/Camera3D.h"
#include "platform/glaze/Shapes.h"
#include "platform/picture/Canvas.h"
#include "rooms/model/Vellum9Offsets.h"
#include "rooms/pathfinder/PathFinder.h"

namespace rooms {

namespace roomGrid_cpp {

// The first limit is checked before a single square is made; the second bounds both sides of the
// picture.
constexpr double kMostSquares = 1'000'000, kLongestPicture = 8192;
constexpr int32_t kReach = 7;

// Cuts towards zero, so -3.7 becomes -3 and not -4.
Point whole(Point point) {
  return {std::trunc(point.x), std::trunc(point.y)};
}

// The four diagonal steps, in the order in which they are tried.
constexpr Point kDiagonals[] = {{-1, -1}, {1, -1}, {1, 1}, {-1, 1}};

// The picture of the grid. Players only touch it, so it is painted when a developer first looks at it.
class ImageOfGrid : public glaze::Image {
 public:
  struct Shape {
    platform::Path path;
    platform::Paint paint;
    bool fFilled = false;
  };

  // The texture is one row higher than the box, so a floor that projects to a flat line still gets
  // a texture of height 1.
  ImageOfGrid(const Rect& box, std::vector<Shape> rgshape)
      : Image(make<glaze::GpuTexture>(int(box.width), int(box.height) + 1, 1).get()),
        m_box(box),
        m_rgshape(std::move(rgshape)) {}

  void draw(glaze::Painter& painter) override {
    auto* picture = static_cast<glaze::GpuTexture*>(texture());
    // The flag is set before the first painting, so later frames only draw the finished texture.
    if (!std::exchange(m_fPainted, true)) {
      // `paint` also serves as the texture's restore callback, which is why the shapes are kept
      // after the first painting.
      picture->onRestore({this, &ImageOfGrid::paint});
      paint(picture);
    }
    Image::draw(painter);
  }

 private:
  void paint(glaze::GpuTexture* picture) {
    platform::Canvas canvas(picture->nativeWidth(), picture->nativeHeight());
    // Shapes are in screen coordinates. With a box that begins at x 300, a corner at 310 is
    // painted at 10.
    canvas.transform(Matrix::translation(-m_box.x, -m_box.y));
    for (const Shape& shape : m_rgshape) {
      shape.fFilled ? canvas.fill(shape.path, shape.paint) : canvas.stroke(shape.path, 1, shape.paint);
    }
    picture->upload(canvas.finish());
  }
  // The texture was made for this picture alone, so it is disposed of together with it.
  void onDispose() override {
    if (texture()) texture()->dispose();
    Image::onDispose();
  }

  const Rect m_box;
  const std::vector<Shape> m_rgshape;
  bool m_fPainted = false;
};

}  // namespace roomGrid_cpp

RoomGrid::RoomGrid(int32_t gridsize, const std::vector<Position>& rgpositionPerimeter,
                   const std::vector<Rect>& rgrcNoWalk, const std::vector<Rect>& rgrcNoStand)
    : m_gridsize(gridsize) {
  using namespace roomGrid_cpp;
  // Without a perimeter the grid stays at zero rows and columns, and `gridsize` isn't checked, so
  // it may be 0 here.
  if (rgpositionPerimeter.empty()) return;
  // One height serves the whole floor: that of the first corner.
  m_c = std::trunc(rgpositionPerimeter.front().c);
  for (const Position& corner : rgpositionPerimeter) {
    m_perimeter.vertices.push_back({corner.a, corner.b});
    m_perimeterPoly.vertices.push_back(Camera3D::getCam()->getScreenCoords(corner));
  }
  Rect bounds = m_perimeter.getBoundingRect();
  m_gridOrigin = whole({bounds.x, bounds.y});
  m_gridMax = whole({bounds.right(), bounds.bottom()});
  Point extent = m_gridMax - m_gridOrigin;
  // The size is tested first, since the divisions need it to be positive. The negated comparison
  // also refuses an extent that isn't a number. What passes is small enough for the casts and for
  // the product of rows and columns.
  if (gridsize <= 0 || !((extent.x / gridsize + 1) * (extent.y / gridsize + 1) <= kMostSquares))
    throw Error("A floor of ", extent.x, " by ", extent.y, " can't have squares of ", gridsize);
  // Only whole squares count. An extent of 1050 with squares of 100 gives ten columns, and the
  // last 50 belong to no square.
  m_gridCols = int32_t(extent.x / gridsize);
  m_gridRows = int32_t(extent.y / gridsize);

  // Squares are stored row by row, in the order that `indexOf` expects. With no columns the loop
  // doesn't run, so nothing is divided by zero.
  for (int32_t index = 0; index < m_gridRows * m_gridCols; ++index) {
    Rect rect = rectOf({index % m_gridCols, index / m_gridCols});
    auto fOverlaps = [&](const Rect& zone) { return !zone.intersection(rect).fEmpty(); };
    // One corner on the floor is enough, so squares that the perimeter cuts through can still be
    // walked on.
    bool fOnFloor = std::ranges::any_of(RoomGridPoly::fromRect(rect).vertices,
                                        [this](Point corner) { return m_perimeter.contains(corner); });
    // No-stand is tested first and wins where zones overlap. Such a square can be crossed, because
    // `canMoveToGrid` refuses only `kNoWalk`, but `canMoveTo` doesn't accept it.
    m_grid.push_back(std::ranges::any_of(rgrcNoStand, fOverlaps)               ? kNoStand
                     : !fOnFloor || std::ranges::any_of(rgrcNoWalk, fOverlaps) ? kNoWalk
                                                                               : kNormal);
  }
  projectRuns();
}

// Squares

bool RoomGrid::fInGrid(Square square) const {
  return square.row >= 0 && square.row < m_gridRows && square.col >= 0 && square.col < m_gridCols;
}

RoomGrid::Square RoomGrid::getGridSquareForPosition(const Position& position) const {
  // A distance too great for a square's number, or one that isn't a number, becomes -100,000,000.
  // `fInGrid` refuses that value, and sums and differences of such numbers still fit into 32 bits.
  auto along = [this](double distance) {
    double index = std::floor(distance / m_gridsize);
    return std::abs(index) < 1e8 ? int32_t(index) : -100'000'000;
  };
  return {along(position.a - m_gridOrigin.x), along(position.b - m_gridOrigin.y)};
}

Rect RoomGrid::rectOf(Square square, int32_t ccol, int32_t crow) const {
  double size = m_gridsize;
  return {m_gridOrigin.x + square.col * size, m_gridOrigin.y + square.row * size, ccol * size, crow * size};
}

Position RoomGrid::getCenterPosition(Square square) const {
  Point center = rectOf(square).center();
  return {center.x, center.y, m_c};
}

void RoomGrid::setGridSquarePolyState(const RoomGridPoly& polyFloor, State state) {
  using namespace roomGrid_cpp;
  if (m_grid.empty()) return;
  Rect box = polyFloor.getBoundingRect();
  double quarter = m_gridsize / 4;
  // Samples one point per square's width and goes up to one width past the box, because the first
  // sample may lie in the middle of a square. A box from 150 to 210 with squares of 100 is sampled
  // at 150 and 250, which reaches both squares it touches.
  for (double a = std::trunc(box.x); a < box.right() + m_gridsize; a += m_gridsize) {
    for (double b = std::trunc(box.y); b < box.bottom() + m_gridsize; b += m_gridsize) {
      Square square = getGridSquareForPosition({a, b});
      if (!m_perimeter.contains({a, b}) || !fInGrid(square)) continue;
      Point center = rectOf(square).center();
      auto fCovered = [&](Point step) { return polyFloor.contains(whole(center + step * quarter)); };
      // A square changes when the polygon covers its centre or one of four points a quarter of its
      // size away diagonally. For the square from 100 to 200 these lie at 125 and 175, so
      // furniture from 102 to 112 leaves it as it was.
      if (fCovered({}) || std::ranges::any_of(kDiagonals, fCovered)) m_grid[indexOf(square)] = state;
    }
  }
  projectRuns();
}

// On the floor

bool RoomGrid::canMoveTo(const Position& position) const {
  if (m_perimeter.vertices.empty()) return true;
  Square square = getGridSquareForPosition(position);
  // `fInGrid` has to come before the look-up: a position within the perimeter may still lie beyond
  // the last whole square.
  return m_perimeter.contains({position.a, position.b}) && fInGrid(square) && m_grid[indexOf(square)] == kNormal;
}

std::optional<Position> RoomGrid::getClosestLegalPosition(const Position& position,
                                                          const std::optional<Position>& positionReference) const {
  using namespace roomGrid_cpp;
  if (canMoveTo(position)) return position;
  auto distance = [](Square a, Square b) { return std::abs(a.col - b.col) + std::abs(a.row - b.row); };
  Square own = getGridSquareForPosition(position), best{};
  int32_t costBest = INT32_MAX;
  // The box around the position grows by one square on each side until a pass finds something. It
  // includes the position's own square, which wins at cost 0 if it can be walked on.
  for (int32_t reach = 1; reach <= kReach && costBest == INT32_MAX; ++reach) {
    for (int32_t row = own.row - reach; row <= own.row + reach; ++row) {
      for (int32_t col = own.col - reach; col <= own.col + reach; ++col) {
        Square square{col, row};
        int32_t cost = distance(square, own);
        // The distances to the position and to the reference are added up, so within a pass a
        // square further from the position can win if it is nearer to the reference.
        if (positionReference) cost += distance(square, getGridSquareForPosition(*positionReference));
        // Only a lower cost replaces the best, so of equals the first one scanned stays: the
        // lowest row, then the lowest column.
        if (canMoveToGrid(square) && cost < costBest) best = square, costBest = cost;
      }
    }
  }
  if (costBest == INT32_MAX) return std::nullopt;

  // A square at the edge may lie mostly outside the floor, so points around its centre are tried, too. Its far corners
  // belong to its neighbours, to which there may be no way.
  for (double du : {0., m_gridsize / 4., m_gridsize / 2.}) {
    // At distance 0 all four steps give the centre itself; the next rounds go a quarter and then
    // half a square outwards.
    for (Point step : kDiagonals) {
      Point point = rectOf(best).center() + step * du;
      Position found{point.x, point.y, m_c};
      if (m_perimeter.contains(point) && canMoveToGrid(getGridSquareForPosition(found))) return found;
    }
  }
  return getCenterPosition(best);
}

std::vector<Position> RoomGrid::getShortestPath(const Position& start, const Position& end, bool fKnownIllegal) const {
  if (m_perimeter.vertices.empty()) return {end};
  try {
    return PathFinder::getShortestPath(*this, start, end, fKnownIllegal);
  } catch (const Error& error) {
    // A failed search doesn't stop the avatar: it gets the straight way to its end.
    Output::warn("RoomGrid", "getShortestPath failed: ", error.what());
    return {end};
  }
}

// On the screen

RoomGridPoly RoomGrid::projected(RoomGridPoly polyFloor) const {
  for (Point& vertex : polyFloor.vertices) vertex = Camera3D::getCam()->getScreenCoords({vertex.x, vertex.y, m_c});
  return polyFloor;
}

// Has to run after each change to `m_grid`, or the screen polygons would still show the old
// states. A row of normal, normal, no-walk, no-walk, normal yields one polygon, two squares wide;
// normal runs are left out. `colEnd` moves on by at least one square each time, since a square
// equals its own state.
void RoomGrid::projectRuns() {
  m_rgrun.clear();
  for (int32_t row = 0; row < m_gridRows; ++row) {
    for (int32_t col = 0, colEnd = 0; col < m_gridCols; col = colEnd) {
      State state = m_grid[indexOf({col, row})];
      while (colEnd < m_gridCols && m_grid[indexOf({colEnd, row})] == state) ++colEnd;
      if (state != kNormal)
        m_rgrun.emplace_back(state, projected(RoomGridPoly::fromRect(rectOf({col, row}, colEnd - col))));
    }
  }
}

bool RoomGrid::canMoveToPoint(Point screen) const {
  if (m_perimeter.vertices.empty()) return true;
  return m_perimeterPoly.contains(screen) && std::ranges::none_of(m_rgrun, [&](const auto& run) {
           return run.second.contains(roomGrid_cpp::whole(screen));
         });
}

Position RoomGrid::getGridPosition(double xScreen, double yScreen) const {
  // A point of the screen matches a whole line of points in space; the floor's height picks one of
  // them.
  return Camera3D::getCam()->screenToWorld(xScreen, yScreen, m_c);
}

Ref<glaze::Image> RoomGrid::getGridDisplayObject(const Vellum9Offsets& offsets, bool fClub) const {
  using namespace roomGrid_cpp;
  // The perimeter is included because it may reach beyond the last whole square.
  Rect box = projected(RoomGridPoly::fromRect(rectOf({0, 0}, m_gridCols, m_gridRows)))
                 .getBoundingRect()
                 .united(m_perimeterPoly.getBoundingRect());
  if (m_perimeter.vertices.empty() || !(box.width >= 1 && std::max(box.width, box.height) < kLongestPicture))
    throw Error("No picture can be made of a floor that measures ", box.width, " by ", box.height);

  std::vector<ImageOfGrid::Shape> rgshape;
  auto addLine = [&](const Rect& rect) {
    // Callers pass rectangles without width or height, so the two opposite corners are the ends of
    // a line.
    rgshape.push_back({projected({{{rect.x, rect.y}, {rect.right(), rect.bottom()}}}).outline(), 0xAAAAAA});
  };
  for (int32_t row = 0; row <= m_gridRows; ++row) addLine(rectOf({0, row}, m_gridCols, 0));
  for (int32_t col = 0; col <= m_gridCols; ++col) addLine(rectOf({col, 0}, 0, m_gridRows));
  for (const auto& [state, poly] : m_rgrun) {
    rgshape.push_back({poly.outline(), {state == kNoWalk ? 0xFF0000u : 0xFFFF00u, 0.5}, true});
  }
  // Shapes are painted in the order of the list, so the perimeter lies on top of lines and
  // squares.
  rgshape.push_back({m_perimeterPoly.outline(), 0xFF0000});

  Ref<glaze::Image> image = make<ImageOfGrid>(box, std::move(rgshape));
  double y = Camera3D::getCam()->getScreenCoords({m_gridOrigin.x, m_gridMax.y, 0}).y;
  image->setPosition(-55, y);
  if (fClub) {
    // `y` was measured on the unscaled screen, so below it takes the same factor as the picture
    // before the offset is added.
    image->setScale(offsets.scaleGpuFloor());
    image->setPosition(Vellum9Offsets::dxQylonRoomHCenter - image->width() / 2 + offsets.xOffsetGpu,
                       y * offsets.scaleGpuFloor() + offsets.yOffsetGpu());
  }
  return image;
}

}  // namespace rooms
