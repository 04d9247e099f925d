/*
 * Turns an archive of JSON, PNG and text files into a tree of immutable symbols, and makes node
 * trees and icons from it. Reader starts at the root clip, follows its references recursively and
 * keeps finished symbols by kind and name, so that repeated uses share them. While reading, it
 * adds up the nodes, levels and bytes that the tree would have, so that makeTree can build it
 * later without checks of its own. Invalid input throws an Error, which loadMovie turns into a log
 * line and null.
 */
#include "platform/movie/Movie.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include "base/Error.h"
#include "base/Log.h"
#include "platform/formats/ByteReader.h"
#include "platform/formats/Json.h"
#include "platform/movie/Drawing.h"
#include "platform/picture/PictureFile.h"

namespace platform {

namespace movie_cpp {

// The same limit of 64 MiB applies to several separate sums: the unpacked archive, the decoded
// pixels of all pictures, one shape, and one clip with everything below it.
constexpr std::size_t kcbyteMost = 64 << 20;
constexpr int kcnodeMost = 20'000, kDepthMost = 32, kSideMost = 4096, kcframeMost = 10'000;
constexpr double kNumberMost = 1e5;

// The comparison is negated so that NaN fails too: `NaN <= 1e5` is false.
double checked(double number) {
  if (!(std::fabs(number) <= kNumberMost)) throw Error("a number is out of range");
  return number;
}

// Without a fallback, a missing number becomes NaN and is refused, so [1] is no valid point.
double numberOf(const Json& json, double fallback = NAN) {
  return checked(json.number(fallback));
}

Point pointOf(const Json& list, std::size_t index = 0) {
  return {numberOf(list[index]), numberOf(list[index + 1])};
}

uint32_t colorOf(const Json& json) {
  const std::string& st = json.text();
  uint32_t color = 0;
  // Parsing must stop exactly at the end, so all six characters have to be hex digits: "#FF0000"
  // gives 0xFF0000, but "#FF00G0" stops at the G and throws.
  if (st.size() != 7 || st[0] != '#' || std::from_chars(&st[1], &st[7], color, 16).ptr != &st[7]) {
    throw Error("\"", st, "\" is no colour");
  }
  return color;
}

Path pathOf(std::string_view st) {
  // If only gaps are left, the search returns npos, which min() turns into the rest of the text.
  auto skipGap = [&] { st.remove_prefix(std::min(st.find_first_not_of(" ,"), st.size())); };
  auto number = [&] {
    skipGap();
    double value = NAN;
    // On failure from_chars leaves the value alone, so it is still NaN and checked() throws. That
    // covers a missing number as well as one too large for a double, such as 1e999.
    st.remove_prefix(std::from_chars(st.data(), st.data() + st.size(), value).ptr - st.data());
    return checked(value);
  };
  // Braces guarantee that x is read before y; the arguments of a function call could be read in
  // either order.
  auto point = [&] { return Point{number(), number()}; };
  Path path;
  // Each segment needs its own letter: in "M0 0 10 0" the second pair is taken for a command and
  // refused.
  for (skipGap(); !st.empty(); skipGap()) {
    char command = st[0];
    st.remove_prefix(1);
    if (command == 'M') {
      path.moveTo(point());
    } else if (command == 'L') {
      path.lineTo(point());
    } else if (command == 'Q') {
      // Control points are read in statements of their own, since the order of reading is the
      // order in the text.
      Point control = point();
      path.curveTo(control, point());
    } else if (command == 'C') {
      Point control1 = point(), control2 = point();
      path.curveTo(control1, control2, point());
    } else if (command == 'Z') {
      path.close();
    } else {
      throw Error("a path has an unknown command");
    }
  }
  return path;
}

Paint paintOf(const Json& json, double alpha) {
  if (json.kind() == Json::Kind::Text) return Paint(colorOf(json), alpha);
  std::vector<Paint::Stop> rgstop;
  for (const Json& stop : json["stops"].elements()) {
    // A stop is a list of a number, a colour and an optional alpha. Its alpha is multiplied by
    // that of the step: 0.5 in a step with 0.5 gives 0.25.
    rgstop.push_back({numberOf(stop[std::size_t(0)]), colorOf(stop[1]), numberOf(stop[2], 1) * alpha});
  }
  if (rgstop.empty() || rgstop.size() > 16) throw Error("a gradient has 1 to 16 stops");
  return Paint::linear(pointOf(json["from"]), pointOf(json["to"]), std::move(rgstop));
}

}  // namespace movie_cpp

// An element of the file: a clip, shape, picture or text. If it is none of these, it is a plain point.
struct Movie::Symbol {
  struct Child {
    std::string name;
    std::shared_ptr<const Symbol> symbol;
    Matrix matrix;
    int frameFirst = 0, frameLast = 0;
  };

  // Builds new nodes on each call, while drawings stay shared. The recursion ends because the
  // reader refuses clips that contain themselves.
  Ref<Node> makeNode(const std::string& name) const {
    if (drawing) return make<Shape>(drawing, name);
    if (!picture.fEmpty()) return make<PictureNode>(picture, name);
    if (text) return make<TextNode>(*text, name);
    if (!cframe) return make<Node>(name);
    Ref<Clip> clip = make<Clip>(name, cframe, rglabel);
    for (const Child& child : rgchild) {
      Ref<Node> node = child.symbol->makeNode(child.name);
      node->setMatrix(child.matrix);
      clip->addChildOnFrames(node, child.frameFirst, child.frameLast);
    }
    return clip;
  }

  std::shared_ptr<const Drawing> drawing;
  Picture picture;
  std::optional<std::string> text;
  // At least 1 for a clip. 0 marks the other kinds, and makeNode relies on that to tell a clip
  // from a point.
  int cframe = 0;
  std::vector<Clip::Label> rglabel;
  std::vector<Child> rgchild;
  // The size of the tree that the symbol makes. It is limited, since a small file can use a symbol many times.
  int cnode = 1, depth = 1;
  // A measure of cost rather than exact memory. It is added again for each use of the symbol.
  std::size_t cbyte = 0;
};

class Movie::Reader {
 public:
  using Shared = std::shared_ptr<const Symbol>;

  explicit Reader(const ZipFiles& files) : m_files(files), m_json(Json::parse(file("movie.json"))) {
    if (m_json["format"].whole() != 1) throw Error("unknown format");
    for (const char* stKind : {"clip", "shape"}) {
      Json all = m_json[text(stKind, 's')];
      // Entries are only indexed here and are read when the root reaches them, so a broken one
      // that nothing uses does no harm.
      for (const auto& [stName, json] : all.entries()) m_mp_key_json[{stKind, stName}] = json;
    }
  }
  Shared root() { return symbol("clip", m_json["root"].text(), 1); }

 private:
  using Key = std::pair<std::string, std::string>;  // type and name

  const std::string& file(std::string_view stName) const {
    auto found = m_files.find(stName);
    if (found == m_files.end()) throw Error(stName, " is missing");
    return found->second;
  }

  const Json& described(const Key& key) const {
    auto found = m_mp_key_json.find(key);
    if (found == m_mp_key_json.end()) throw Error("the ", key.first, " \"", key.second, "\" is missing");
    return found->second;
  }

  Shared symbol(std::string_view stKind, const std::string& stName, int depth) {
    Key key{stKind, stName};
    // The null entry is inserted before reading starts, so a clip that is met again below itself
    // finds null. The iterator stays valid while the recursion adds more entries to the map.
    auto [entry, fNew] = m_mp_key_symbol.try_emplace(key);
    if (fNew) {
      entry->second =
          std::make_shared<Symbol>(stKind == "clip"      ? clip(described(key), depth)
                                   : stKind == "shape"   ? shape(described(key))
                                   : stKind == "picture" ? picture(stName)
                                                         : Symbol{.text = file(stName), .cbyte = file(stName).size()});
    }
    if (!entry->second) throw Error("the clip \"", stName, "\" contains itself");
    return entry->second;
  }

  Symbol clip(const Json& json, int depth) {
    using namespace movie_cpp;
    // Stops the recursion on the way down, before it can use up the stack.
    if (depth > kDepthMost) throw Error("clips nest too deep");
    Symbol clip{.cframe = json["frames"].whole(1)};
    if (clip.cframe < 1 || clip.cframe > kcframeMost) throw Error("a clip has ", clip.cframe, " frames");
    for (const auto& [stLabel, frame] : json["labels"].entries()) {
      // A label beyond the end moves to the last frame: 9 becomes 3 in a clip of 3 frames.
      clip.rglabel.push_back({stLabel, std::clamp(frame.whole(), 1, clip.cframe)});
      clip.cbyte += sizeof(Clip::Label) + stLabel.size();
    }
    for (const Json& entry : json["children"].elements()) {
      Symbol::Child child{entry["name"].text(), m_point};
      // An entry without any of these keys stays a point. If it has several, all are read and the
      // last in this order is used.
      for (std::string_view stKind : {"clip", "shape", "picture", "text"}) {
        if (entry.has(stKind)) child.symbol = symbol(stKind, entry[stKind].text(), depth + 1);
      }
      if (Json at = entry["at"]; !at.fNone()) child.matrix = Matrix::translation(pointOf(at).x, pointOf(at).y);
      // Replaces `at` if both are given. [2, 0, 0, 1, 5, 0] doubles x and then moves it by 5.
      if (Json matrix = entry["matrix"]; !matrix.fNone()) {
        Point ab = pointOf(matrix), cd = pointOf(matrix, 2), move = pointOf(matrix, 4);
        child.matrix = {ab.x, ab.y, cd.x, cd.y, move.x, move.y};
      }
      // A first frame of 0 means all frames. Without a last frame, the child stays until the
      // clip's end.
      child.frameFirst = entry["frames"][std::size_t(0)].whole();
      child.frameLast = entry["frames"][1].whole(clip.cframe);
      clip.cnode += child.symbol->cnode;
      clip.cbyte += child.symbol->cbyte + child.name.size();
      clip.depth = std::max(clip.depth, child.symbol->depth + 1);
      // Checked after each child, so the int can't overflow: both summands are at most 20,000.
      if (clip.cnode > kcnodeMost || clip.cbyte > kcbyteMost) throw Error("the tree is too large");
      // A clip that was read before isn't entered again, so the check on the way down misses it.
      // One of 20 levels, used again below 15 others, would make 35.
      if (clip.depth > kDepthMost) throw Error("clips nest too deep");
      clip.rgchild.push_back(std::move(child));
    }
    return clip;
  }

  static Symbol shape(const Json& json) {
    using namespace movie_cpp;
    auto drawing = std::make_shared<Drawing>();
    std::size_t cbyte = 0;
    for (const Json& step : json.elements()) {
      // A path of 24 characters counts 1000 + 24 * 16 = 1384. The sum is checked before the path
      // is parsed.
      cbyte += 1000 + step["d"].text().size() * 16;  // an estimate of the time for drawing it
      if (cbyte > kcbyteMost) throw Error("a shape is too large");
      Path path = pathOf(step["d"].text());
      double alpha = numberOf(step["alpha"], 1);
      // One step may fill, stroke and clip with the same path. The clip is recorded last, so it
      // doesn't cut the step's own fill and line.
      if (step.has("fill")) drawing->fill(path, paintOf(step["fill"], alpha));
      if (step.has("stroke")) drawing->stroke(path, numberOf(step["width"], 1), paintOf(step["stroke"], alpha));
      if (step["clip"].flag()) drawing->clip(path);
    }
    return {.drawing = drawing, .cbyte = cbyte};
  }

  Symbol picture(const std::string& stName) {
    using namespace movie_cpp;
    // The picture's size is checked before memory is allocated for it.
    ByteReader header(file(stName));
    // A PNG starts with 8 bytes of signature, then the length and type of the first chunk, 4 bytes
    // each; width and height follow.
    bool fPng = header.bytes(16).starts_with("\x89PNG");
    std::size_t width = header.uint32(), height = header.uint32();
    if (!fPng) throw Error(stName, " is no PNG file");
    // The sides are tested first, which keeps the product small. The sum runs over all pictures of
    // the file; a single one of 4096 x 4096 just fits, with exactly 64 MiB.
    if (width > kSideMost || height > kSideMost || (m_cbytePictures += width * height * 4) > kcbyteMost) {
      throw Error(stName, " is too large");
    }
    std::string stError;
    Picture picture = decodePicture(file(stName), stError);
    if (picture.fEmpty()) throw Error(stName, ": ", stError);
    return {.picture = picture, .cbyte = width * height};
  }

  // Must be declared before m_json, whose initializer already looks up a file in it.
  const ZipFiles& m_files;
  Json m_json;
  std::map<Key, Json> m_mp_key_json;
  std::map<Key, Shared> m_mp_key_symbol;  // null while the symbol is being read
  Shared m_point = std::make_shared<Symbol>();
  std::size_t m_cbytePictures = 0;
};

Movie Movie::read(std::string_view bytes) {
  return read(readZip(bytes, movie_cpp::kcbyteMost));
}

Movie Movie::read(const ZipFiles& files) {
  Movie movie;
  // The reader refers to `files` and lives only for this statement. The symbols outlast it through
  // their shared pointers.
  movie.m_root = Reader(files).root();
  return movie;
}

Ref<Clip> Movie::makeTree() const {
  if (!m_root) return nullptr;
  Ref<Node> root = m_root->makeNode({});
  // Never null here, since the reader accepts only a clip as the root.
  return root->asClip();
}

Picture Movie::drawFitted(int width, int height) const {
  Ref<Clip> root = makeTree();
  Rect bounds = root ? root->bounds() : Rect();
  if (bounds.fEmpty()) return Picture(width, height);
  // The smaller scale lets both sides fit. Bounds of {70, -9, 20, 10} in 100 x 100 pixels give
  // min(5, 10) = 5; the centre (80, -4) then needs a move of (-350, 70), so the art covers x from
  // 0 to 100 and y from 25 to 75.
  double scale = std::min(width / bounds.width, height / bounds.height);
  Point move = Point{width / 2., height / 2.} - bounds.center() * scale;
  return drawNode(*root, width, height, {scale, 0, 0, scale, move.x, move.y});
}

Ref<Clip> loadMovie(std::string_view bytes, std::string_view source) {
  try {
    Ref<Clip> root = Movie::read(bytes).makeTree();
    FlipbookHelper::playRecursive(root);
    // Only an Error is handled; other exceptions, such as bad_alloc, reach the caller.
    return root;
  } catch (const Error& error) {
    logLine(LogLevel::Warn, "Movie", text("Movie: cannot read ", source, ": ", error.what()));
    return nullptr;
  }
}

}  // namespace platform
