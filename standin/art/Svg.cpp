/*
 * Draws single elements of an SVG text, found by their ids, onto a canvas. The constructor parses
 * the text and indexes the elements, and drawing then walks down from the wanted element, handing
 * fill, stroke and opacity on to the children. Shapes become paths on the way; path data is read
 * by a small number reader and a loop over its commands, with arcs turned into curves. The path
 * reader also works alone, without a document.
 */
#include "standin/art/Svg.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <vector>

namespace standin {

namespace svg_cpp {

using namespace base;
using platform::Canvas;
using platform::Paint;
using platform::Path;
using platform::Xml;

// Reads numbers that are separated by commas, blanks or just their signs: "1.5-2,.5.5" contains four.
class Numbers {
 public:
  // Keeps a view, so the text has to outlive the reader.
  explicit Numbers(std::string_view text) : m_text(text) {}

  // Skips separators before it answers, so it moves the reader on. `letter` relies on this: it
  // takes the first character unchecked and must not be called at the end.
  bool fEnd() {
    while (!m_text.empty() && (m_text[0] == ' ' || m_text[0] == ',' || m_text[0] == '\n' || m_text[0] == '\t')) {
      m_text.remove_prefix(1);
    }
    return m_text.empty();
  }
  bool fNumber() { return !fEnd() && std::string_view("+-.0123456789").find(m_text[0]) != std::string_view::npos; }
  char letter() {
    char letter = m_text[0];
    m_text.remove_prefix(1);
    return letter;
  }
  // Reads a flag of an arc. Flags may follow each other without a separator.
  double flag() { return fNumber() ? letter() - '0' : 0; }
  double next() {
    if (!fNumber()) return 0;
    // A sign is taken here, at the start only. A later one ends the number, which is how "1.5-2"
    // splits into 1.5 and -2.
    std::size_t length = m_text[0] == '-' || m_text[0] == '+';
    bool fPoint = false;
    for (; length < m_text.size(); ++length) {
      char character = m_text[length];
      // Only the first point belongs to the number. The second one in ".5.5" starts the next
      // number.
      if (character == '.' && !fPoint) {
        fPoint = true;
      } else if (character == 'e' && length + 1 < m_text.size()) {
        // Skips the character after the "e" unseen, so that the sign in "1e-5" doesn't end the
        // number.
        ++length;
      } else if (character < '0' || character > '9') {
        break;
      }
    }
    // `strtod` needs a terminated string, which a view doesn't guarantee, so the digits are
    // copied.
    double number = std::strtod(std::string(m_text.substr(0, length)).c_str(), nullptr);
    m_text.remove_prefix(std::max<std::size_t>(length, 1));
    return number;
  }

 private:
  std::string_view m_text;
};

// Adds an elliptic arc to a path, from its end points, as curves.
void arcTo(Path& path, Point from, double rx, double ry, double degTurn, bool fLarge, bool fSweep, Point to) {
  rx = std::fabs(rx), ry = std::fabs(ry);
  // Without a radius the arc is a straight line. Equal end points must also leave here, since the
  // half chord's length is a divisor below.
  if (rx == 0 || ry == 0 || from == to) {
    path.lineTo(to);
    return;
  }
  // Maps the ellipse onto the unit circle.
  Matrix plane = Matrix::rotation(-degTurn * M_PI / 180).then(Matrix::scaling(1 / rx, 1 / ry));
  Point a = plane.apply(from), b = plane.apply(to), middle = (a + b) * 0.5, half = (b - a) * 0.5;
  double length = std::hypot(half.x, half.y);
  // The radii are too small to reach both points, so the ellipse grows until the chord is its
  // diameter. From (0, 0) to (4, 0) with radii of 1, the half chord is 2; the radii become 2 and
  // the centre (2, 0).
  if (length > 1) {
    plane = plane.then(Matrix::scaling(1 / length, 1 / length));
    a = a * (1 / length), b = b * (1 / length), middle = middle * (1 / length), half = half * (1 / length), length = 1;
  }
  // The centre lies on the perpendicular through the chord's middle, at a distance that follows
  // from Pythagoras: 0.8 for a half chord of 0.6. Two circles fit, and the flags choose the side.
  double away = std::sqrt(std::max(0., 1 - length * length)) / length * (fLarge == fSweep ? -1 : 1);
  Point center = middle + Point{-half.y, half.x} * away;
  double radFrom = std::atan2(a.y - center.y, a.x - center.x), radTo = std::atan2(b.y - center.y, b.x - center.x);
  // `atan2` jumps at half a turn, so the end angle is moved by a full turn if it lies on the wrong
  // side. A sweep from 170 to -170 degrees becomes 170 to 190.
  if (fSweep && radTo < radFrom) radTo += 2 * M_PI;
  if (!fSweep && radTo > radFrom) radTo -= 2 * M_PI;
  Matrix back = plane.inverse();
  // One curve covers a quarter turn at most, as longer ones would leave the circle visibly. The
  // small subtraction keeps a rounding error from turning exactly two quarters into three parts.
  int cpart = std::max(1, int(std::ceil(std::fabs(radTo - radFrom) / (M_PI / 2) - 1e-9)));
  // The length of the handles for a circle of radius 1, about 0.552 for a quarter turn. It is
  // negative for a negative step, so the same formulas serve both directions.
  double step = (radTo - radFrom) / cpart, reach = 4. / 3 * std::tan(step / 4);
  for (int i = 0; i < cpart; ++i) {
    double rad = radFrom + i * step, radNext = rad + step;
    Point start = center + Point{std::cos(rad), std::sin(rad)},
          end = center + Point{std::cos(radNext), std::sin(radNext)};
    Point control1 = start + Point{-std::sin(rad), std::cos(rad)} * reach;
    Point control2 = end - Point{-std::sin(radNext), std::cos(radNext)} * reach;
    path.curveTo(back.apply(control1), back.apply(control2), back.apply(end));
  }
}

Matrix transformOf(std::string_view text) {
  Matrix result;
  while (text.find('(') != std::string_view::npos) {
    // Without a closing bracket, the values reach to the end of the text.
    std::size_t iopen = text.find('('), iclose = std::min(text.find(')'), text.size());
    std::string_view name = text.substr(0, iopen);
    Numbers numbers(text.substr(iopen + 1, iclose - iopen - 1));
    std::vector<double> values;
    while (numbers.fNumber()) values.push_back(numbers.next());
    // Missing values become 0: "translate(5)" doesn't move y, and "rotate(90)" turns around the
    // origin. For a scale, a second value of 0 means that the first holds for both directions.
    values.resize(6);
    Matrix step;
    if (name.ends_with("matrix")) {
      step = {values[0], values[1], values[2], values[3], values[4], values[5]};
    } else if (name.ends_with("translate")) {
      step = Matrix::translation(values[0], values[1]);
    } else if (name.ends_with("scale")) {
      step = Matrix::scaling(values[0], values[1] == 0 ? values[0] : values[1]);
    } else if (name.ends_with("rotate")) {
      step = Matrix::translation(-values[1], -values[2])
                 .then(Matrix::rotation(values[0] * M_PI / 180))
                 .then(Matrix::translation(values[1], values[2]));
    }
    // The last transform in the text is the first to act on a point. "translate(10,0) scale(2)"
    // takes x = 3 to 6 and then to 16.
    result = step.then(result);
    text.remove_prefix(std::min(iclose + 1, text.size()));
  }
  return result;
}

// Turns a shape element into a path in its own coordinates. An element that isn't a shape gives an
// empty path, which `draw` takes as nothing to paint.
Path outlineOf(const Xml& element) {
  std::string_view name = element.name();
  auto number = [&](const char* attribute) { return element.number(attribute); };
  if (name == "path") return pathOf(element.attribute("d"));
  if (name == "rect") {
    return Path::roundedRect({number("x"), number("y"), number("width"), number("height")},
                             std::max(number("rx"), number("ry")));
  }
  if (name == "circle" || name == "ellipse") {
    // A circle has just `r`, which stands in for both radii; an ellipse brings its own.
    double rx = element.number("rx", number("r")), ry = element.number("ry", number("r"));
    return Path::ellipse({number("cx") - rx, number("cy") - ry, 2 * rx, 2 * ry});
  }
  Path path;
  if (name == "polygon" || name == "polyline") {
    Numbers points(element.attribute("points"));
    while (points.fNumber()) {
      double x = points.next();
      path.lineTo({x, points.next()});
    }
    if (name == "polygon") path.close();
  }
  return path;
}

// The value of an attribute, which may also be given in "style".
std::string valueOf(const Xml& element, std::string_view name, std::string_view fallback) {
  std::string_view style = element.attribute("style");
  std::size_t at = style.find(base::text(name, ":"));
  // The name must start an entry, or "width:" would also be found within "stroke-width:". An entry
  // in the style wins over the attribute.
  if (at != std::string_view::npos && (at == 0 || style[at - 1] == ';')) {
    style.remove_prefix(at + name.size() + 1);
    return std::string(style.substr(0, style.find(';')));
  }
  return std::string(element.attribute(name, fallback));
}

uint32_t colorOf(std::string_view text) {
  if (!text.starts_with('#')) return 0;
  std::string digits(text.substr(1));
  // Short colours double each digit: "#f80" becomes "ff8800". Texts without "#" have already been
  // taken as black.
  if (digits.size() == 3) digits = {digits[0], digits[0], digits[1], digits[1], digits[2], digits[2]};
  return uint32_t(std::strtoul(digits.c_str(), nullptr, 16));
}

}  // namespace svg_cpp

platform::Path pathOf(std::string_view data) {
  using namespace svg_cpp;
  Path path;
  Numbers numbers(data);
  Point at, start, control;  // the last control point, which smooth curves continue
  char command = 0, before = 0;
  while (!numbers.fEnd()) {
    if (!numbers.fNumber()) {
      command = numbers.letter();
    } else if (!command || command == 'Z' || command == 'z') {
      break;
    }
    bool fRelative = command >= 'a';
    char kind = fRelative ? char(command - 32) : command;
    auto point = [&] {
      double x = numbers.next(), y = numbers.next();
      return fRelative ? at + Point{x, y} : Point{x, y};
    };
    // The first handle of a smooth curve mirrors the last control point at the current point: at
    // (10, 0) with a control point of (8, 3) it is (12, -3). After any other command it is the
    // current point itself.
    auto mirrored = [&](char one, char other) { return before == one || before == other ? at * 2 - control : at; };
    Point end = at;
    switch (kind) {
      case 'M':
        path.moveTo(end = start = point());
        // Further pairs after a move are lines, so "M0 0 5 5" draws one.
        command = fRelative ? 'l' : 'L';
        break;
      case 'L':
        path.lineTo(end = point());
        break;
      case 'H':
        end.x = numbers.next() + (fRelative ? at.x : 0);
        path.lineTo(end);
        break;
      case 'V':
        end.y = numbers.next() + (fRelative ? at.y : 0);
        path.lineTo(end);
        break;
      case 'C':
      case 'S': {
        // Has to come before the next line, which overwrites the control point that is mirrored
        // here.
        Point first = kind == 'C' ? point() : mirrored('C', 'S');
        control = point();
        path.curveTo(first, control, end = point());
        break;
      }
      case 'Q':
      case 'T':
        control = kind == 'Q' ? point() : mirrored('Q', 'T');
        path.curveTo(control, end = point());
        break;
      case 'A': {
        double rx = numbers.next(), ry = numbers.next(), degTurn = numbers.next();
        // Flags need their own reader, because "0110" can mean the flags 0 and 1 and then the
        // number 10.
        bool fLarge = numbers.flag() != 0, fSweep = numbers.flag() != 0;
        end = point();
        arcTo(path, at, rx, ry, degTurn, fLarge, fSweep, end);
        break;
      }
      case 'Z':
        path.close();
        // Closing returns to the start of this part of the path, from where relative commands go
        // on.
        end = start;
        break;
      default:
        return path;
    }
    // Updated only after the whole command, so all points of a relative curve count from the same
    // start.
    at = end;
    before = kind;
  }
  return path;
}

Svg::Svg(std::string_view text) : m_root(platform::Xml::parse(text)) {
  index(m_root);
}

void Svg::index(const platform::Xml& element) {
  if (element.has("id")) m_elements.emplace(element.attribute("id"), element);
  for (const platform::Xml& child : element.children()) index(child);
}

// Starts with a fresh pen and no transform from the element's ancestors, so the element appears as
// if it stood alone. An unknown id draws nothing.
void Svg::draw(platform::Canvas& canvas, std::string_view stId) const {
  auto found = m_elements.find(stId);
  if (found != m_elements.end()) draw(canvas, found->second, {}, 0);
}

// The pen is a copy: what an element sets reaches its children, but not its siblings.
void Svg::draw(platform::Canvas& canvas, const platform::Xml& element, Pen pen, int depth) const {
  using namespace svg_cpp;
  constexpr int kDepthMost = 40;  // a use may refer to itself
  if (depth > kDepthMost) return;
  pen.fill = valueOf(element, "fill", pen.fill);
  pen.stroke = valueOf(element, "stroke", pen.stroke);
  if (std::string width = valueOf(element, "stroke-width", ""); !width.empty()) pen.width = std::atof(width.c_str());
  // Opacity multiplies on the way down, so 0.5 within 0.5 gives 0.25. It is applied to the single
  // shapes, not to a group as a whole.
  pen.alpha *= element.number("opacity", 1);

  canvas.save();
  // Comes before the clip, whose shapes are in the coordinates of the transformed element.
  canvas.transform(transformOf(element.attribute("transform")));
  if (std::string_view clip = element.attribute("clip-path"); clip.starts_with("url(#")) {
    // Cuts "url(#" from the front and the bracket from the end: "url(#abc)" has 9 characters, of
    // which 3 remain from the sixth on.
    auto found = m_elements.find(clip.substr(5, clip.size() - 6));
    if (found != m_elements.end()) {
      for (const Xml& shape : found->second.children()) canvas.clip(outlineOf(shape));
    }
  }
  std::string_view name = element.name();
  if (name == "g" || name == "svg") {
    for (const Xml& child : element.children()) draw(canvas, child, pen, depth + 1);
  } else if (name == "use") {
    // The offset acts within the element's own transform, and the element it refers to inherits
    // this pen.
    canvas.transform(Matrix::translation(element.number("x"), element.number("y")));
    auto found = m_elements.find(element.attribute("xlink:href", element.attribute("href")).substr(1));
    if (found != m_elements.end()) draw(canvas, found->second, pen, depth + 1);
  } else if (Path outline = outlineOf(element); !outline.fEmpty()) {
    if (pen.fill != "none") canvas.fill(outline, Paint(colorOf(pen.fill), pen.alpha));
    if (pen.stroke != "none") canvas.stroke(outline, pen.width, Paint(colorOf(pen.stroke), pen.alpha));
  }
  canvas.restore();
}

}  // namespace standin
