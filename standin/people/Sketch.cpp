/*
 * Turns curves and shapes into lists of points, records them as marks, and replays these on a
 * canvas. Areas pass through `asArea` and strokes through `thinned`. The mark then stores the ink
 * together with the clips, group and frame that are set at that moment, so these have to be set
 * before the call that draws. `add` copies marks from one sketch into another. `draw` keeps the
 * order in which marks were added, so that later ones cover earlier ones.
 */
#include "standin/people/Sketch.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <map>

#include "platform/picture/Canvas.h"
#include "standin/art/Theme.h"

namespace standin::people {

namespace sketch_cpp {

constexpr int kcstepCurve = 12;

// Removes points that are nearly on a straight line. That reduces files and drawing time to a third.
Line thinned(const Line& line) {
  constexpr double kTolerance = 0.07;
  if (line.size() < 3) return line;
  Line kept{line[0]};
  const Point* points = line.data();
  for (std::size_t ifrom = 0, ito = 2; ito < line.size(); ++ito) {
    const Point &from = points[ifrom], &last = points[ito - 1], &to = points[ito];
    // The cross product below is the distance from the chord times the chord's length, so the
    // limit is multiplied by that length too.
    double dx = to.x - from.x, dy = to.y - from.y, limit = kTolerance * std::sqrt(dx * dx + dy * dy);
    // A line that turns back keeps its turning point, even if that lies exactly on the chord. For
    // (0, 0), (10, 0), (5, 0) the distance is 0, but this product is -50, so (10, 0) stays.
    bool fOff = (to.x - last.x) * (last.x - from.x) + (to.y - last.y) * (last.y - from.y) < 0;
    for (std::size_t i = ifrom + 1; i < ito && !fOff; ++i) {
      fOff = std::fabs((points[i].x - from.x) * dy - (points[i].y - from.y) * dx) > limit;
    }
    if (fOff) kept.push_back(points[ifrom = ito - 1]);
  }
  kept.push_back(line.back());
  return kept;
}

// Gives all pieces of an area the same direction, so that they are added where they overlap.
Lines asArea(const Lines& lines) {
  Lines area;
  for (const Line& line : lines) {
    double size = 0;
    Line piece = thinned(line);
    for (std::size_t i = 0; i < piece.size(); ++i) {
      Point p = piece[i], q = piece[(i + 1) % piece.size()];
      size += p.x * q.y - q.x * p.y;
    }
    if (size < 0) std::ranges::reverse(piece);
    // `size` is twice the area. Pieces of at most 0.25 square units are dropped, and empty ones
    // with them.
    if (std::fabs(size) > 0.5) area.push_back(std::move(piece));
  }
  return area;
}

platform::Path pathOf(const Lines& lines) {
  platform::Path path;
  for (const Line& line : lines) {
    // Needs at least one point in the line. The path isn't closed here, which is why `outline`
    // repeats the first point.
    path.moveTo(line[0]);
    for (std::size_t i = 1; i < line.size(); ++i) path.lineTo(line[i]);
  }
  return path;
}

Rect shownBounds(const Sketch::Mark& mark) {
  Rect bounds = boundsOf(mark.lines).grown(mark.width / 2, mark.width / 2);
  for (const auto& clip : mark.clips) bounds = bounds.intersection(boundsOf(*clip));
  return bounds;
}

}  // namespace sketch_cpp

Line curve(std::string_view st) {
  auto number = [&st] {
    double value = 0;
    st.remove_prefix(st.find_first_not_of(' '));
    st.remove_prefix(std::from_chars(st.data(), st.data() + st.size(), value).ptr - st.data());
    return value;
  };
  Line line;
  for (std::size_t at; (at = st.find_first_of("MLQC")) != st.npos;) {
    // M and L take one point, and both just extend the line. Each set of points needs its own
    // letter, since the search skips numbers without one.
    int cpoint = st[at] == 'C' ? 3 : st[at] == 'Q' ? 2 : 1;
    st.remove_prefix(at + 1);
    Line controls{line.empty() ? Point() : line.back()};
    // The braces guarantee that x is read before y.
    for (int i = 0; i < cpoint; ++i) controls.push_back({number(), number()});
    // A single point needs just the last step, where t is 1.
    for (int step = cpoint > 1 ? 1 : sketch_cpp::kcstepCurve; step <= sketch_cpp::kcstepCurve; ++step) {
      Line points = controls;
      double t = double(step) / sketch_cpp::kcstepCurve;
      // Each pass mixes neighbours, until one point is left. With (0, 0), (5, 5), (10, 0) and t =
      // 0.5, the first pass gives (2.5, 2.5) and (7.5, 2.5), and the second (5, 2.5).
      for (int count = cpoint; count > 0; --count) {
        for (int i = 0; i < count; ++i) points[i] = points[i] * (1 - t) + points[i + 1] * t;
      }
      line.push_back(points[0]);
    }
  }
  return line;
}

Line spline(const Line& points, bool fClosed) {
  int count = int(points.size());
  auto at = [&](int i) { return points[fClosed ? (i + count) % count : std::clamp(i, 0, count - 1)]; };
  Line line{points[0]};
  for (int i = 0; i < count - !fClosed; ++i) {
    Point from = at(i), to = at(i + 1);
    // A repeated point has no section of its own, but still counts as a neighbour. The handles
    // next to it therefore point along their own sections, which makes the corner.
    if (from == to) continue;
    // A handle is at most a third of its section. Otherwise, a short section between long ones would form a loop.
    auto handle = [length = std::hypot(to.x - from.x, to.y - from.y)](Point way) {
      // In a section of length 6 with a `way` of length 60, the handle is 2 long instead of 10.
      return way * std::min(1. / 6, length / 3 / std::hypot(way.x, way.y));
    };
    Point control1 = from + handle(to - at(i - 1)), control2 = to - handle(at(i + 2) - from);
    for (int step = 1; step <= sketch_cpp::kcstepCurve; ++step) {
      double t = double(step) / sketch_cpp::kcstepCurve, r = 1 - t;
      line.push_back(from * (r * r * r) + control1 * (3 * r * r * t) + control2 * (3 * r * t * t) + to * (t * t * t));
    }
  }
  return line;
}

Line oval(Point center, double radiusX, double radiusY) {
  int count = std::clamp(int(std::sqrt(std::max(radiusX, radiusY)) * 7), 10, 56);
  Line line;
  for (int i = 0; i < count; ++i) {
    line.push_back(
        {center.x + radiusX * std::cos(2 * M_PI * i / count), center.y + radiusY * std::sin(2 * M_PI * i / count)});
  }
  return line;
}

Line box(double left, double top, double right, double bottom) {
  return {{left, top}, {right, top}, {right, bottom}, {left, bottom}};
}

Line star(Point center, double radius, int cpoint, double shareInner) {
  Line line;
  for (int i = 0; i < 2 * cpoint; ++i) {
    double angle = M_PI * i / cpoint;
    line.push_back(center + Point{std::sin(angle), -std::cos(angle)} * (i % 2 ? radius * shareInner : radius));
  }
  return line;
}

Line lock(Point from, Point via, Point to, double width, double shareWidest) {
  constexpr int kcstep = 16;
  Line line(2 * kcstep + 2);
  for (int step = 0; step <= kcstep; ++step) {
    double t = (1 - std::cos(M_PI * step / kcstep)) / 2, r = 1 - t;
    Point middle = from * (r * r) + via * (2 * r * t) + to * (t * t), way = (via - from) * r + (to - via) * t;
    // The width follows a quarter of an ellipse up to the widest place, and then a parabola down
    // to 0. `shareWidest` has to be below 1, or the last step would divide 0 by 0.
    double half = t < shareWidest ? std::sqrt(1 - std::pow(1 - t / shareWidest, 2))
                                  : 1 - std::pow((t - shareWidest) / (1 - shareWidest), 2);
    Point across = Point{-way.y, way.x} * (half * width / 2 / std::max(std::hypot(way.x, way.y), 1e-6));
    line[step] = middle + across;
    line[2 * kcstep + 1 - step] = middle - across;
  }
  return line;
}

Line mapped(Line line, const Matrix& matrix) {
  for (Point& point : line) point = matrix.apply(point);
  return line;
}

Lines mapped(Lines lines, const Matrix& matrix) {
  for (Line& line : lines) line = mapped(std::move(line), matrix);
  return lines;
}

Line symmetric(const Line& half) {
  Line line = mapped(Line(half.rbegin(), half.rend()), Matrix::scaling(-1, 1));
  // A first point on the axis is its own mirror image, and is taken once: (0, 0), (5, 0), (5, 10)
  // becomes five points, not six. `half` must not be empty.
  line.insert(line.end(), half.begin() + (half[0].x == 0), half.end());
  return line;
}

Line divided(const Line& line, double step, bool fClosed) {
  Line fine;
  for (std::size_t i = 0; i < line.size(); ++i) {
    Point from = line[i], to = i + 1 < line.size() ? line[i + 1] : fClosed ? line[0] : from;
    int count = std::max(1, int(std::ceil(std::hypot(to.x - from.x, to.y - from.y) / step)));
    for (int part = 0; part < count; ++part) {
      fine.push_back({from.x + (to.x - from.x) * part / count, from.y + (to.y - from.y) * part / count});
    }
  }
  return fine;
}

Lines operator+(Lines lines, const Lines& more) {
  lines.insert(lines.end(), more.begin(), more.end());
  return lines;
}

Rect boundsOf(const Lines& lines) {
  double left = 1e9, top = 1e9, right = -1e9, bottom = -1e9;
  for (const Line& line : lines) {
    for (const Point *point = line.data(), *end = point + line.size(); point < end; ++point) {
      if (point->x < left) left = point->x;
      if (point->x > right) right = point->x;
      if (point->y < top) top = point->y;
      if (point->y > bottom) bottom = point->y;
    }
  }
  return left > right ? Rect() : Rect{left, top, right - left, bottom - top};
}

// The region's number is the index, so the table has to follow the order of `Kavatarcolor`. `draw`
// uses this colour as long as none is chosen.
Ink::Ink(Kavatarcolor region) : region(region) {
  constexpr uint32_t kUnchosen[] = {0xEDBB96, 0x4A2C20, 0x6B4426, 0x6A3F26};
  color = kUnchosen[int(region)];
}

// The wearer's choice isn't known here, so regions get fixed outline colours. The result carries
// no region, so `draw` doesn't recolour it, and treats the outline as part of the region's
// surroundings.
uint32_t edgeOf(const Ink& ink) {
  if (!ink.region) return theme::darker(ink.color, 0.66);
  return ink.region == Kavatarcolor::Skin ? 0x421F1C : 0x24121A;
}

void Sketch::fill(const Lines& area, const Ink& ink) {
  if (Lines pieces = sketch_cpp::asArea(area); !pieces.empty())
    m_rgmark.push_back({pieces, ink, 0, m_clips, stGroup, frame});
}

void Sketch::stroke(const Lines& lines, double width, const Ink& ink) {
  Lines thin;
  for (const Line& line : lines) {
    if (line.size() > 1) thin.push_back(sketch_cpp::thinned(line));
  }
  if (!thin.empty()) m_rgmark.push_back({thin, ink, width, m_clips, stGroup, frame});
}

void Sketch::outline(const Lines& area, const Ink& ink, double width) {
  Lines closed = sketch_cpp::asArea(area);
  for (Line& line : closed) line.push_back(line[0]);
  // The stroke is centred on the edge, and the later fill hides its inner half. To show 1.5 units,
  // it has to be 3 wide.
  if (!closed.empty()) m_rgmark.push_back({closed, ink, 2 * width, m_clips, stGroup, frame});
}

void Sketch::shape(const Lines& area, const Ink& ink, double widthOutline) {
  outline(area, edgeOf(ink), widthOutline);
  fill(area, ink);
}

void Sketch::clip(const Lines& area) {
  // Marks keep their own list of shared clips, so `unclip` doesn't change what is already
  // recorded. An entry is added even if no piece is left, to match the later `unclip`.
  m_clips.push_back(std::make_shared<Lines>(sketch_cpp::asArea(area)));
}

void Sketch::add(const Sketch& other, const Matrix& matrix) {
  // Marks that shared a clip go on sharing its copy. `draw` compares clips by pointer, and would
  // otherwise set the same ones again.
  std::map<const Lines*, std::shared_ptr<const Lines>> mp_clip_mapped;
  for (const Mark& mark : other.m_rgmark) {
    // The width grows with the root of the change in area: doubling both sides gives a determinant
    // of 4, and twice the width. Mirroring reverses all pieces of an area alike, so they still add
    // up where they overlap.
    Mark copy{mapped(mark.lines, matrix),
              mark.ink,
              mark.width * std::sqrt(std::fabs(matrix.determinant())),
              m_clips,
              stGroup.empty() ? mark.stGroup : stGroup,
              mark.frame};
    for (const auto& clip : mark.clips) {
      auto& known = mp_clip_mapped[clip.get()];
      if (!known) known = std::make_shared<Lines>(mapped(*clip, matrix));
      copy.clips.push_back(known);
    }
    if (!sketch_cpp::shownBounds(copy).fEmpty()) m_rgmark.push_back(std::move(copy));
  }
}

Rect Sketch::bounds(std::optional<Kavatarcolor> region) const {
  Rect bounds;
  for (const Mark& mark : m_rgmark) {
    if (!region || mark.ink.region == region) bounds = bounds.united(sketch_cpp::shownBounds(mark));
  }
  return bounds;
}

Rect Sketch::boundsOfFirstFrame() const {
  Rect bounds;
  for (const Mark& mark : m_rgmark) {
    if (mark.frame <= 1) bounds = bounds.united(sketch_cpp::shownBounds(mark));
  }
  return bounds;
}

void Sketch::draw(platform::Canvas& canvas, const avatar::PersonColors& colors, Pass pass, Kavatarcolor region) const {
  using platform::Blend;
  const Clips* clipsNow = nullptr;
  canvas.save();
  for (const Mark& mark : m_rgmark) {
    bool fRegion = pass != Pass::Whole && mark.ink.region == region;
    if (mark.frame > 1 || (pass == Pass::Region && !fRegion)) continue;
    // Clips can only be narrowed, so a change first returns to the state without them. Successive
    // marks with the same clips skip this.
    if (!clipsNow || *clipsNow != mark.clips) {
      canvas.restore();
      canvas.save();
      for (const auto& clip : mark.clips) canvas.clip(sketch_cpp::pathOf(*clip));
      clipsNow = &mark.clips;
    }
    bool fChosen = mark.ink.region && colors[*mark.ink.region] != avatar::PersonColors::kNone;
    platform::Paint paint(fRegion ? 0xFFFFFF : fChosen ? colors[*mark.ink.region] : mark.ink.color, mark.ink.alpha);
    // Erasing cuts the region out of what was drawn before it. Later marks can cover the hole
    // again.
    Blend blend = fRegion && pass == Pass::AroundRegion ? Blend::Erase : Blend::Normal;
    platform::Path path = sketch_cpp::pathOf(mark.lines);
    // The region is drawn a little larger, so that it extends below the rest. Otherwise the background would shine
    // through between the two soft edges.
    if (pass == Pass::Region) canvas.stroke(path, 1, paint);
    mark.width ? canvas.stroke(path, mark.width, paint, blend) : canvas.fill(path, paint, blend);
  }
  canvas.restore();
}

}  // namespace standin::people
