/*
 * Turns the sketches of an item into the files that its folder offers: zipped movies, an XML
 * description, and an atlas with its coordinates and picture. A request enters at itemFile, which
 * picks the file by name. Both the movies and the atlas start from partsOf, which gathers the
 * views of each part, and both move the art by Views::shift, so that their coordinates agree.
 * MovieWriter collects clips and shapes in two tables while the tree is built from the inside out,
 * and finish must come last, because it writes those tables.
 */
#include <algorithm>
#include <cmath>

#include "base/Text.h"
#include "platform/formats/Json.h"
#include "platform/formats/Xml.h"
#include "platform/formats/Zip.h"
#include "platform/picture/Canvas.h"
#include "platform/picture/PictureFile.h"
#include "standin/people/Item.h"

// The files in an item's folder (docs/formats.md). All of them are made from the same sketches.

namespace standin::people {

namespace itemFiles_cpp {

using avatar::PersonPartView;
using platform::Json;
using platform::Xml;

// A part in all of its views. Its art begins at the origin, except that of eyes and eyebrows, whose middle is there.
struct Views {
  // The part in the lowest view that has it. Its name, marker and layer stand for the part in all
  // views.
  const Part* first = nullptr;
  // Null where the part is missing from a view.
  avatar::ByView<const Part*> parts{};

  // Moves by whole units only, so the art keeps its position within the pixel grid. Bounds that
  // begin at -12.3 give a shift of 13, and the art then begins at 0.7.
  static Point shift(const Item& item, const Part& part) {
    Rect bounds = part.sketch.bounds();
    return item.stKind.starts_with("eye") ? Point() : Point{-std::floor(bounds.x), -std::floor(bounds.y)};
  }
};

// Eyes and eyebrows exist only in the front view, and nose and mouth in all but the back view.
// Everything else has all views.
bool fHasView(const Item& item, int view) {
  return item.stKind.starts_with("eye") ? view == PersonPartView::kViewFront
                                        : !item.fFeature() || view != PersonPartView::kViewBack;
}

// Parts of different views belong together if they have the same name. The order is that of first
// appearance. The pointers lead into the lists that the item keeps, so nothing is copied. A potion
// has no parts.
std::vector<Views> partsOf(const Item& item) {
  std::vector<Views> all;
  for (int view = 1; view <= PersonPartView::kNumViews && item.stKind != "potion"; ++view) {
    if (!fHasView(item, view)) continue;
    for (const Part& part : item.parts(view)) {
      auto found = std::ranges::find_if(all, [&](const Views& views) { return views.first->stName == part.stName; });
      (found == all.end() ? all.emplace_back(&part) : *found).parts[view] = &part;
    }
  }
  return all;
}

Xml describe(const Item& item, Xml xml) {
  xml.set("name", item.stKind);
  if (item.stKind == "potion") {
    Xml effect = xml.add("effect");
    // The position of a colorway decides the potion's effect, so reordering the colorways of the
    // cut would change what the potions do. Only the glow and the tint use the colour itself.
    std::string stColor = text("0x", hexadecimal(item.cut.colorways[item.icolorway].color));
    if (item.icolorway == 0) effect.set("type", "scale").set("scale", 1.25).set("head", 1.15);
    if (item.icolorway == 1) effect.set("type", "scale").set("scale", 0.7).set("head", 0.9);
    if (item.icolorway == 2) effect.set("type", "glow").set("color", stColor);
    if (item.icolorway == 3) effect.set("type", "color").set("fill", "skin").set("color", stColor);
  }
  for (const Views& views : partsOf(item)) {
    const Part& part = *views.first;
    Xml entry = xml.add("part").set("category", nameOf(part.marker)).set("layer", part.layer);
    if (part.fErase) entry.set("type", "erase");
    if (!part.fForeshortened) entry.set("foreshorten", false);
    if (item.stKind == "eye") entry.set("animation", "eyes_blink");
    // The source is the name under which itemFile offers the part's movie.
    entry.add("view").set("source", part.stName + ".cask").setText("all");
  }
  return xml;
}

// Appends a number with one decimal, which is precise enough. A package has tens of thousands of them.
void appendNumber(std::string& st, double value) {
  // Digits are written from the back. -12.34 becomes 123 tenths and a sign, then "3", ".", "2",
  // "1" and "-", which reads "-12.3". Rounding comes before the test for the sign, so -0.04 gives
  // "0" and not "-0".
  long tenths = std::lround(value * 10);
  char digits[24], *first = std::end(digits);
  bool fNegative = tenths < 0;
  if (fNegative) tenths = -tenths;
  if (tenths % 10) *--first = char('0' + tenths % 10), *--first = '.';
  // The loop runs at least once, so that 0.5 gets its leading zero.
  do *--first = char('0' + (tenths /= 10) % 10);
  while (tenths >= 10);
  if (fNegative) *--first = '-';
  st.append(first, std::end(digits));
}

// Each line starts with its own M. The points (0, 0) and (10, 2.5) with a shift of (3, 0) give "M3
// 0L13 2.5".
std::string pathOf(const Lines& lines, Point shift) {
  std::string st;
  for (const Line& line : lines) {
    for (const Point& point : line) {
      st += &point == line.data() ? 'M' : 'L';
      appendNumber(st, point.x + shift.x);
      st += ' ';
      appendNumber(st, point.y + shift.y);
    }
  }
  return st;
}

class MovieWriter {
 public:
  std::string addClip(Json children, int cframe = 1) {
    // The number of clips so far is the key, which is unique because clips are never removed. The
    // children's own clips are already in the table here, so a clip has a higher key than those
    // inside it.
    std::string stKey = text(m_clips.count());
    m_clips.set(stKey, Json::object({{"frames", cframe}, {"children", std::move(children)}}));
    return stKey;
  }

  // The shapes of a movie. Neighbouring marks are one shape if they only differ in their ink.
  Json childrenOf(std::span<const Sketch::Mark> marks, Point shift, bool fInGroup = false) {
    Json children = Json::list();
    while (!marks.empty()) {
      const Sketch::Mark& first = marks[0];
      // A named group becomes a clip of its own. Its run may mix regions and clips, because the
      // inner call with fInGroup splits it further.
      bool fGroup = !fInGroup && !first.stGroup.empty();
      // Only neighbours are joined, since a mark that moved past another would change what covers
      // what. The first mark matches itself, so a run is never empty and the loop ends.
      auto end = std::ranges::find_if(marks, [&](const Sketch::Mark& mark) {
        return mark.stGroup != first.stGroup || mark.frame != first.frame ||
               (!fGroup && (mark.ink.region != first.ink.region || mark.clips != first.clips));
      });
      std::span<const Sketch::Mark> run(marks.begin(), end);
      Json child = fGroup ? Json::object({{"name", first.stGroup}, {"clip", addClip(childrenOf(run, shift, true))}})
                          : Json::object({{"shape", addShape(run, shift)}});
      // The name of the region marks the shapes whose colour depends on the person.
      if (!fGroup && first.ink.region) child.set("name", avatar::kFillNames[int(*first.ink.region)]);
      // Frames count from 1, and a mark with frame 0 is shown throughout. With 3 movie frames for
      // each drawn one, frame 2 lasts from 4 to 6. Inside a group the range is left out, because
      // the group's clip already has it.
      if (!fInGroup && first.frame)
        child.set("frames", Json::list({(first.frame - 1) * m_dframe + 1, first.frame * m_dframe}));
      children.add(std::move(child));
      marks = {end, marks.end()};
    }
    return children;
  }

  std::string addPart(const Item& item, const Views& views) {
    static const Part kNothing{};
    Json containers = Json::list();
    for (int view = 1; view <= PersonPartView::kNumViews; ++view) {
      // Parts without a picture in a view are included too: otherwise the client would keep showing the view before.
      if (!fHasView(item, view)) continue;
      const Part& part = views.parts[view] ? *views.parts[view] : kNothing;
      std::string_view stView = PersonPartView::ViewStrings[view];
      Point shift = Views::shift(item, part);
      // This must be set before childrenOf, which uses it to work out the frame ranges.
      m_dframe = part.dframe;
      Json children = childrenOf(part.sketch.marks(), shift);
      auto addPoint = [&](const std::string& stName, Point point) {
        children.add(Json::object({{"name", stName}, {"at", Json::list({point.x + shift.x, point.y + shift.y})}}));
      };
      // Eyes and eyebrows need no pivot, since their middle is at the origin.
      if (!item.stKind.starts_with("eye")) addPoint("pivot", part.pivot);
      for (const auto& [number, point] : part.regs) addPoint(text(stView, "reg", number), point);
      // A sketch without frames counts as one frame. Four frames of 3 movie frames each make a
      // clip of 12.
      containers.add(Json::object(
          {{"name", text(stView, "view")}, {"clip", addClip(children, std::max(part.sketch.frame, 1) * part.dframe)}}));
    }
    return addClip(containers);
  }

  // The caller may pass further files to go into the same archive. The root's key has to come from
  // addClip, so the tables are complete by now.
  std::string finish(const std::string& stRoot, platform::ZipFiles files = {}) {
    files["movie.json"] =
        Json::object({{"format", 1}, {"root", stRoot}, {"clips", m_clips}, {"shapes", m_shapes}}).write();
    return platform::writeZip(files);
  }

  // Set these before adding marks, because addShape writes final colours into the steps.
  avatar::PersonColors colors;

 private:
  std::string addShape(std::span<const Sketch::Mark> marks, Point shift) {
    Json steps = Json::list();
    // The clips of the first mark hold for the whole run, as childrenOf splits runs where clips
    // differ. They come first so that they apply to the steps after them.
    for (const auto& clip : marks[0].clips) steps.add(Json::object({{"d", pathOf(*clip, shift)}, {"clip", true}}));
    for (const Sketch::Mark& mark : marks) {
      const Ink& ink = mark.ink;
      // A negative colour means that the person has none for this region, and the ink's own is
      // used. Zero is black, and counts as a colour.
      uint32_t color = ink.region && colors[*ink.region] >= 0 ? colors[*ink.region] : ink.color;
      // The added 0x1000000 keeps leading zeros: 0x0000FF becomes a seven-digit number, and
      // dropping its first digit leaves six. A mark without a width is filled.
      Json step = Json::object({{"d", pathOf(mark.lines, shift)},
                                {mark.width ? "stroke" : "fill", "#" + hexadecimal(0x1000000 + color).substr(1)}});
      if (mark.width) step.set("width", mark.width);
      if (ink.alpha < 1) step.set("alpha", ink.alpha);
      steps.add(std::move(step));
    }
    std::string stKey = text(m_shapes.count());
    m_shapes.set(stKey, std::move(steps));
    return stKey;
  }

  Json m_clips = Json::object(), m_shapes = Json::object();
  int m_dframe = 1;
};

std::string packageFile(const Item& item) {
  MovieWriter writer;
  // The text names the archive's entry with the description, which is added at the end of this
  // function.
  Json children = Json::list({Json::object({{"name", "itemxml"}, {"text", "item.xml"}})});
  for (const Views& views : partsOf(item)) {
    Json child = Json::object({{"name", text(item.garment.stPath, "/", views.first->stName, ".cask")},
                               {"clip", writer.addPart(item, views)}});
    children.add(child);
    if (item.stKind.starts_with("eye")) children.add(child);  // one for each side
  }
  Xml items("items");
  describe(item, items.add("item"));
  return writer.finish(writer.addClip(children), {{"item.xml", items.write()}});
}

// An atlas with all views of all parts, arranged in rows. Lengths are units.
class Atlas {
 public:
  // Collects the cells and places them, so that the three getters only write out the result. Each
  // file is made from a new Atlas, and they fit together because the same item gives the same
  // layout.
  explicit Atlas(const Item& item) {
    static const Part kNothing{};
    m_region = item.stKind == "hair"      ? Kavatarcolor::Hair
               : item.stKind == "eye"     ? Kavatarcolor::Eye
               : item.stKind == "eyebrow" ? Kavatarcolor::Eyebrow
                                          : Kavatarcolor::Skin;
    for (const Views& views : partsOf(item)) {
      for (int view = 1; view <= PersonPartView::kNumViews; ++view) {
        if (!fHasView(item, view)) continue;
        // Erasing parts, and views without the part, get an empty picture. They still have a cell
        // and coordinates, so that no name is missing.
        const Part& part = views.parts[view] && !views.first->fErase ? *views.parts[view] : kNothing;
        add(item, PersonPartView::ViewStrings[view], views.first->stName, part);
      }
    }
    // With the tallest cells first, the first cell of a row sets the row's height, and little
    // space is lost below the others. Sorting is stable, so cells of equal height stay in order.
    std::ranges::stable_sort(m_rgcell, std::greater(), [](const Cell& cell) { return cell.area.height; });
    Point next{kGap, kGap};
    for (Cell& cell : m_rgcell) {
      // Cells that are 200, 200 and 150 wide would start at 4, 208 and 412. The last would end
      // beyond 512 with its gap, so it opens a new row. The height already includes the gap below
      // the row.
      if (next.x + cell.area.width + kGap > kWidth) next = {kGap, double(m_height)};
      cell.at = next;
      m_xml.add("SubTexture")
          .set("name", cell.stName)
          .set("x", next.x)
          .set("y", next.y)
          .set("width", cell.area.width)
          .set("height", cell.area.height);
      next.x += cell.area.width + kGap;
      m_height = std::max(m_height, int(next.y + cell.area.height) + kGap);
    }
    m_xml.set("width", kWidth).set("height", m_height);
  }

  std::string xml() const { return m_xml.write(); }
  std::string coords() const { return m_coords.write(); }
  std::string png() const {
    // The XML counts units, while the picture has two pixels for each.
    platform::Canvas canvas(kWidth * kPixelsPerUnit, m_height * kPixelsPerUnit);
    canvas.transform(Matrix::scaling(kPixelsPerUnit, kPixelsPerUnit));
    for (const Cell& cell : m_rgcell) {
      canvas.save();
      // Puts the corner of the cell's area at its place: an area that begins at -13 moves by 17 to
      // begin at 4. The clip is in the sketch's coordinates and must follow this.
      canvas.transform(Matrix::translation(cell.at.x - cell.area.x, cell.at.y - cell.area.y));
      canvas.clip(platform::Path(cell.area));
      cell.sketch->draw(canvas, {}, cell.pass, m_region);
      canvas.restore();
    }
    return platform::writePng(canvas.finish(), platform::PngSize::Quick);
  }

 private:
  static constexpr int kWidth = 512, kPixelsPerUnit = 2, kGap = 4;
  struct Cell {
    std::string stName;
    // Points into the item's kept parts or to a static empty part, so the item has to outlive the
    // atlas.
    const Sketch* sketch;
    Sketch::Pass pass;
    Rect area;  // the sketch's box
    Point at;
  };

  static Rect wholeUnits(const Rect& rect) {
    double x = std::floor(rect.x), y = std::floor(rect.y);
    // Even an empty sketch gets a cell of one unit by one.
    return {x, y, std::max(1., std::ceil(rect.right()) - x), std::max(1., std::ceil(rect.bottom()) - y)};
  }

  void add(const Item& item, std::string_view stView, const std::string& stPart, const Part& part) {
    Rect area = wholeUnits(part.sketch.boundsOfFirstFrame());
    Point shift = Views::shift(item, part);
    auto matrixOf = [&](Point point) {
      std::string st = "(a=1, b=0, c=0, d=1, tx=";
      appendNumber(st, point.x + shift.x);
      appendNumber(st += ", ty=", point.y + shift.y);
      return st + ")";
    };
    std::string stKey = text(stView, stPart);
    // Only the first frame is in the atlas, but the shift comes from the whole sketch. The offset
    // is therefore not zero if later frames reach further left or up.
    Json entry = Json::object({{"dx", area.x + shift.x}, {"dy", area.y + shift.y}}), regs = Json::object();
    // A part with the item's colour region has two cells from one sketch: this one with everything
    // around the region, and a mask with the region alone.
    m_rgcell.push_back({stKey, &part.sketch, Sketch::Pass::AroundRegion, area});
    if (Rect region = part.sketch.bounds(m_region); !region.fEmpty()) {
      // The margin of half a unit leaves room for soft edges, and the intersection keeps the
      // insets from becoming negative. With an area from -13, a region from -4.2 grows to -4.7, is
      // rounded to -5, and has an inset of 8.
      region = wholeUnits(region.grown(0.5, 0.5)).intersection(area);
      m_rgcell.push_back({stKey + "__mask", &part.sketch, Sketch::Pass::Region, region});
      entry.set("masked", true);
      entry.set("mask-inset-left", region.x - area.x);
      entry.set("mask-inset-top", region.y - area.y);
    }
    entry.set("pivot-dx", part.pivot.x + shift.x);
    entry.set("pivot-dy", part.pivot.y + shift.y);
    for (const auto& [number, point] : part.regs) regs.set(text(stView, "reg", number), matrixOf(point));
    if (regs.count()) entry.set("regs", regs);
    m_coords.set(stKey, entry);
  }

  Kavatarcolor m_region;
  Xml m_xml{"TextureAtlas"};
  Json m_coords = Json::object();
  std::vector<Cell> m_rgcell;
  // Starts with the gap above the first row. An item without parts keeps this height, so that its
  // picture is not empty.
  int m_height = kGap;
};

// Moves the two items of a pair together, as they lie in a shop. On a person they are far apart, and would be small in
// the picture.
Sketch sideBySide(const Sketch& pair) {
  constexpr double kGap = 4;
  Rect all = pair.bounds();
  Sketch closer;
  for (double side : {-1., 1.}) {
    Sketch one;
    // The pair is cut at the middle of its box, so neither item may reach across it.
    one.clip({side < 0 ? box(all.x, all.y, all.center().x, all.bottom())
                       : box(all.center().x, all.y, all.right(), all.bottom())});
    one.add(pair);
    Rect rc = one.bounds();
    // The inner edges end up at -2 and 2. A left item from -60 to -35 moves by 33, and then lies
    // from -27 to -2.
    closer.add(one, Matrix::translation((side < 0 ? -rc.right() : -rc.x) + side * kGap / 2, 0));
  }
  return closer;
}

// The icon of an item. Clothes are shown without a person, and features on a face.
Sketch iconOf(const Item& item) {
  bool fMale = item.garment.fMale, fNose = item.stKind == "nose",
       fOnFace = item.fFeature() || item.stKind == "hair" || item.stKind == "head" || item.stKind == "beard";
  // The item is worn with pieces of a ready design, whose paths must all be valid. Only items on
  // the face get such company, and the design's own piece of the same kind is left out.
  std::vector<Item> rgitem{item};
  for (const std::string& stPath : designOf(fMale, fMale ? 1 : 5).rgstPath) {
    Item other = *Item::at(stPath);
    bool fFace = other.fFeature() || (other.stKind == "head" && item.stKind != "beard") || other.stKind == "hair";
    // A nose is shown without other features. Those would be cut off at the picture's edge.
    if (fNose && other.fFeature()) continue;
    if (fOnFace && fFace && other.stKind != item.stKind) rgitem.push_back(other);
  }
  bool fTurned = item.stKind == "shoes" || item.stKind == "hat" || item.stKind == "car" || item.stKind == "board" ||
                 item.stKind == "hair";
  Sketch whole = figure(rgitem, fMale, avatar::restPose(fMale), fTurned ? PersonPartView::ViewAngles[4] : 0, false);
  if (item.stKind == "glove") return sideBySide(whole);
  if (!item.fFeature()) return whole;
  // Features are enlarged, as by a magnifying glass.
  double radius = fNose ? 17 : 22;
  // Positions are relative to the head, with y growing downwards. The head's height in the rest
  // pose is subtracted below, which lifts the circle to the face.
  Point middle = item.stKind == "mouth" ? Point{0, -16}
                 : fNose                ? Point{0, -31}
                                        : Point{19, item.stKind == "eye" ? -47. : -55.};
  Lines glass{oval(middle - Point{0, avatar::restPose(fMale)[Marker::Head].point.c}, radius, radius)};
  Sketch closer;
  // The rim is drawn before clipping, or its outer half would be cut away.
  closer.outline(glass, dye::kGilt);
  closer.clip(glass);
  closer.add(whole);
  return closer;
}

}  // namespace itemFiles_cpp

std::string iconFile(const Sketch& sketch, const avatar::PersonColors& colors) {
  itemFiles_cpp::MovieWriter writer;
  writer.colors = colors;
  return writer.finish(writer.addClip(writer.childrenOf(sketch.marks(), {})));
}

// An unknown name gives no value. The fixed names are tried first, as they need no list of parts.
std::optional<std::string> itemFile(const Item& item, std::string_view stFile) {
  using namespace itemFiles_cpp;
  if (stFile == "package.cask") return packageFile(item);
  if (stFile == "item.xml") return describe(item, Xml("item")).write();
  if (stFile == "item.cask") return iconFile(iconOf(item));
  if (stFile == "textures/atlas.xml") return Atlas(item).xml();
  if (stFile == "textures/coords.json") return Atlas(item).coords();
  if (stFile == "textures/png/atlas.png") return Atlas(item).png();
  for (const Views& views : partsOf(item)) {
    // Each movie needs a new writer, because clips and shapes of other parts would otherwise end
    // up in it too.
    MovieWriter writer;
    if (stFile == views.first->stName + ".cask") return writer.finish(writer.addPart(item, views));
  }
  return {};
}

}  // namespace standin::people
