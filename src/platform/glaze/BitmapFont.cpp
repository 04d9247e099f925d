/*
 * Draws text with letters cut from a texture, and keeps fonts by name. A font is read from an XML
 * description, or built from the platform's own text for "mini". To draw, fill decodes the text,
 * breakLines places the letters in shared scratch memory in the font's own units, and add scales
 * each one into a batch. The scratch is overwritten by each layout, so its contents count only
 * until the next one.
 */
#include "platform/glaze/BitmapFont.h"

#include <algorithm>
#include <cmath>

#include "base/Error.h"
#include "base/Log.h"
#include "platform/formats/Xml.h"
#include "platform/glaze/Description.h"
#include "platform/glaze/Gpu.h"
#include "platform/glaze/Shapes.h"
#include "platform/text/TextLayout.h"

namespace glaze {

namespace bitmapFont_cpp {

// The names of elements and attributes in a description.
constexpr std::string_view kName = "name", kSize = "size", kHeightLine = "lineHeight", kLetter = "letter",
                           kCharacter = "character", kX = "x", kY = "y", kWidth = "width", kHeight = "height",
                           kLeft = "left", kTop = "top", kAdvance = "advance", kKerning = "kerning", kBefore = "before",
                           kMove = "move";

// Decodes one character and requires that nothing follows. "ü" passes although it has two bytes,
// while "ab" leaves a byte over and throws, as does an empty value.
char32_t characterIn(const platform::Xml& element, std::string_view stAttribute) {
  std::string_view st = element.attribute(stAttribute);
  std::size_t position = 0;
  char32_t character = st.empty() ? 0 : nextCharacter(st, position);
  if (!character || position < st.size()) {
    throw Error("A <", element.name(), "> needs one letter as its ", stAttribute, ", not \"", st, "\"");
  }
  return character;
}

double lengthIn(const platform::Xml& element, std::string_view stAttribute) {
  double length = numberIn(element, stAttribute);
  // Written as a negation so that a value that is not a number is refused too.
  if (!(length > 0)) throw Error("A font needs a ", stAttribute);
  return length;
}

// Reused memory for layouts. There is one layout at a time, so a number that changes each frame allocates nothing.
struct Placed {
  const BitmapFont::Letter* letter;
  std::size_t icharacter;
  // In the font's units, with the letter's own offset already added.
  double x, y;
};
struct Line {
  // Indexes into `rgplaced`, where `end` is one past the last letter. Both are equal for an empty
  // line.
  std::size_t begin, end;
};
// breakLines binds these fields by position, so their order must match its list of names.
struct Scratch {
  std::u32string characters;
  std::vector<Placed> rgplaced;
  std::vector<Line> rgline;
  double top = 0;  // the top of the last line
} scratch;

// The right end of a line, for its alignment. The letter's own offset counts twice.
double right(const Line& line) {
  // The line must not be empty, which callers check first. With the pen at 10, an offset of 2 and
  // an advance of 8, x is 12 and the result 22.
  const Placed& last = scratch.rgplaced[line.end - 1];
  return last.x + last.letter->dx + last.letter->dxAdvance;
}

// Adds a letter's part of the texture, of which a transparent border may have been trimmed.
void add(QuadBatch& batch, Texture* texture, const Placed& placed, double scale, uint32_t color) {
  const Rect& frame = texture->frame();
  Rect whole = placed.letter->rcTexture.moved(frame.x, frame.y);
  Rect visible = whole.intersection({0, 0, texture->width(), texture->height()});
  if (visible.fEmpty()) return;
  // Moves the letter by what was cut off at the left and top. If the whole part starts at -2 and
  // the visible one at 0, it is drawn 2 further right.
  double x = placed.x + visible.x - whole.x, y = placed.y + visible.y - whole.y;
  batch.add(texture,
            {visible.x / texture->width(), visible.y / texture->height(), visible.width / texture->width(),
             visible.height / texture->height()},
            {x * scale, y * scale, visible.width * scale, visible.height * scale}, color);
}

struct Registered {
  std::string name;  // in lower case
  Ref<BitmapFont> font;
};
std::vector<Registered>& registry() {
  static std::vector<Registered>& registry = *new std::vector<Registered>;  // never freed: textures may end very late
  return registry;
}

std::vector<Registered>::iterator find(std::string_view name) {
  // Only the searched name is lowered, as registered names are in lower case already.
  auto fSame = [](char a, char b) { return a == (b >= 'A' && b <= 'Z' ? b - 'A' + 'a' : b); };
  return std::find_if(registry().begin(), registry().end(), [&](const Registered& known) {
    return std::equal(known.name.begin(), known.name.end(), name.begin(), name.end(), fSame);
  });
}

constexpr std::string_view kMini = "mini";

// A font with the printable characters of ASCII, in one row of a texture.
BitmapFont* mini() {
  static Ref<BitmapFont>& font = *new Ref<BitmapFont>;
  static int identityGpu = 0;
  const Gpu* gpu = Gpu::current();
  if (!gpu || !gpu->fValid()) return nullptr;
  // The texture belongs to one GPU identity, so another identity makes a new font.
  if (font && identityGpu == gpu->identity()) return font;
  identityGpu = gpu->identity();
  platform::TextLayout layout;
  const platform::TextFormat format{.size = 10, .color = 0xFFFFFF, .style = {.fBold = true}};
  layout.setText("M", format);
  int height = int(layout.height()) + 2, x = 0;
  font = make<BitmapFont>(std::string(kMini), format.size, layout.height());
  // The 95 characters share these 1400 pixels, about 14 for each including the margin of 4, so a
  // larger format needs a wider picture.
  platform::Picture picture(1400, height);
  for (char character = ' '; character <= '~'; ++character) {
    layout.setText(std::string_view(&character, 1), format);
    int width = int(layout.width()) + 4;
    layout.draw(picture, x, -1);
    // The blank gets an empty part of the texture, so nothing is drawn for it, but it still
    // advances the pen.
    font->setLetter(char32_t(character), {{double(x), 0, character == ' ' ? 0. : width, double(height)},
                                          -platform::TextLayout::kInset,
                                          -1,
                                          std::round(layout.width())});
    x += width;
  }
  font->setTexture(GpuTexture::fromPicture(picture.cropped({0, 0, double(x), double(height)})).get());
  return font;
}

}  // namespace bitmapFont_cpp

Ref<BitmapFont> BitmapFont::read(Texture* texture, const platform::Xml& description) {
  using namespace bitmapFont_cpp;
  double size = lengthIn(description, kSize);
  auto font = make<BitmapFont>(std::string(description.attribute(kName)), size, lengthIn(description, kHeightLine));
  font->setTexture(texture);
  for (const platform::Xml& letter : description.children(kLetter)) {
    auto number = [&](std::string_view stAttribute) { return numberIn(letter, stAttribute); };
    font->setLetter(
        characterIn(letter, kCharacter),
        {{number(kX), number(kY), number(kWidth), number(kHeight)}, number(kLeft), number(kTop), number(kAdvance)});
  }
  for (const platform::Xml& kerning : description.children(kKerning)) {
    // The move applies only when `before` stands directly in front of the other character.
    font->setKerning(characterIn(kerning, kBefore), characterIn(kerning, kCharacter), numberIn(kerning, kMove));
  }
  return font;
}

const BitmapFont::Letter* BitmapFont::letter(char32_t character) const {
  auto found = m_mpch_letter.find(character);
  return found == m_mpch_letter.end() ? nullptr : &found->second;
}

// Breaks the text into lines: at line feeds and carriage returns, at the last space before the letter that exceeds the
// width or, in a line without spaces, before that letter. Stops before a line that exceeds the height, and at a letter
// that is wider than the box. Returns false if a part of the text is left.
bool BitmapFont::breakLines(std::u32string_view characters, double width, double height, double leading,
                            bool fKerning) const {
  auto& [text, rgplaced, rgline, top] = bitmapFont_cpp::scratch;
  rgplaced.clear();
  rgline.clear();
  top = 0;
  if (characters.empty()) return true;
  // Leaves no lines at all when not even one fits, so nothing is drawn unless a smaller size is
  // tried.
  if (height > 0 && heightLine > height) return false;

  constexpr std::size_t kNone = std::size_t(-1);
  double pen = 0;
  // `ifirst` counts in placed letters, but `ibreak` in characters, because missing characters are
  // not placed.
  std::size_t ifirst = 0, ibreak = kNone;
  char32_t before = 0;
  for (std::size_t i = 0; i < characters.size(); ++i) {
    char32_t character = characters[i];
    bool fLineEnds = character == '\n' || character == '\r';
    if (const Letter* found = fLineEnds ? nullptr : letter(character)) {
      if (character == ' ' || character == '\t') ibreak = i;
      if (fKerning && !m_mppair_dx.empty()) {
        auto kerning = m_mppair_dx.find(pair(before, character));
        if (kerning != m_mppair_dx.end()) pen += kerning->second;
      }
      rgplaced.push_back({found, i, pen + found->dx, top + found->dy});
      pen += found->dxAdvance;
      before = character;
      if (width > 0 && rgplaced.back().x + found->rcTexture.width > width) {
        fLineEnds = true;
        // In "ab cd" with a "d" that is too wide, i goes from 4 back to 2, "c" and "d" are
        // removed, and the next line starts at "c". For the very first character i - 1 wraps
        // around, which the + 1 on both sides of the comparison below undoes.
        i = ibreak == kNone ? i - 1 : ibreak;  // the next line begins after this character
        while (rgplaced.size() > ifirst && rgplaced.back().icharacter + 1 > i + 1) rgplaced.pop_back();
        // Not even one letter fits, and going on would repeat the same letter forever.
        if (rgplaced.size() == ifirst) return false;
      }
    } else if (!fLineEnds && m_missed.find(character) == m_missed.npos) {
      // Remembered so that each missing character is logged once for this font. It takes no room
      // in the line.
      m_missed += character;
      logLine(LogLevel::Warn, "BitmapFont", base::text("BitmapFont: Missing character: ", uint32_t(character)));
    }
    // Ends the last line. A line feed as the last character therefore adds no empty line after it.
    if (i + 1 == characters.size()) {
      rgline.push_back({ifirst, rgplaced.size()});
    } else if (fLineEnds) {
      // The space at which the line was broken is dropped, so it doesn't count for alignment.
      if (i == ibreak) rgplaced.pop_back();
      rgline.push_back({ifirst, rgplaced.size()});
      // Tests the bottom of the next line. With lines of 10, a leading of 2 and a height of 30,
      // the second line ends at 22 and is accepted, but a third would end at 34.
      if (height >= 0 && top + leading + 2 * heightLine > height) return false;
      ifirst = rgplaced.size();
      ibreak = kNone;
      pen = before = 0;
      top += heightLine + leading;
    }
  }
  return true;
}

void BitmapFont::fill(QuadBatch& batch, std::string_view text, const Layout& layout) const {
  using namespace bitmapFont_cpp;
  if (!m_texture) return;
  scratch.characters.clear();
  for (std::size_t position = 0; position < text.size();) scratch.characters += nextCharacter(text, position);

  // A negative size stands for the font's own size.
  double sizeText = layout.size < 0 ? size : layout.size, scale, width, height;
  constexpr double kSmallestSize = 3;
  bool fFits;
  // Shrinks the text by one until it fits. From 5 it tries 5, 4 and 3, then stops, and what fits
  // at 3 is drawn. Without fAutoScale the first try is used, even if a part is left over.
  do {
    scale = sizeText / size;
    if (!(scale > 0)) return;
    // The box is converted to the font's units: at twice the font's size, a width of 100 becomes
    // 50. Negative values mean no limit and stay as they are.
    width = layout.width < 0 ? layout.width : layout.width / scale;
    height = layout.height < 0 ? layout.height : layout.height / scale;
    fFits = breakLines(scratch.characters, width, height, layout.leading / scale, layout.fKerning);
  } while (!fFits && layout.fAutoScale && --sizeText >= kSmallestSize);

  double heightText = scratch.top + heightLine, yOffset = 0;
  if (height > 0 && layout.valign != platform::TextValign::Top) {
    // Cuts to whole units of the font: text of 10 centered in 25 starts at 7, not 7.5.
    yOffset =
        std::trunc(layout.valign == platform::TextValign::Center ? (height - heightText) / 2 : height - heightText);
  }
  auto fEmpty = [](const Line& line) { return line.begin == line.end; };
  // Without a given width the widest line becomes the box, so that the others can still be aligned
  // to it.
  if (width < 0) {
    width = 0;
    for (const Line& line : scratch.rgline) width = std::max(width, fEmpty(line) ? 0 : right(line));
  }
  for (const Line& line : scratch.rgline) {
    if (fEmpty(line)) continue;
    // The space left of the line: all that remains for right alignment, half of it for centered
    // text.
    double room = layout.align == platform::TextAlign::Left ? 0 : width - right(line);
    if (layout.align == platform::TextAlign::Center) room /= 2;
    for (std::size_t i = line.begin; i < line.end; ++i) {
      Placed placed = scratch.rgplaced[i];
      placed.x += room;
      placed.y += yOffset;
      add(batch, m_texture, placed, scale, layout.color);
    }
  }
}

// Replaces the font if the name is known in any case of its ASCII letters. Returns the name as it
// was given, not in lower case.
std::string BitmapFont::registerBitmapFont(BitmapFont* font, std::string_view name) {
  std::string registered(name.empty() ? font->name() : name);
  auto known = bitmapFont_cpp::find(registered);
  if (known != bitmapFont_cpp::registry().end()) {
    known->font = font;
  } else {
    bitmapFont_cpp::registry().push_back({lowerCase(registered), font});
  }
  return registered;
}

void BitmapFont::unregisterBitmapFont(std::string_view name, bool fDispose) {
  auto known = bitmapFont_cpp::find(name);
  if (known == bitmapFont_cpp::registry().end()) return;
  // Holds the font beyond the erase, which releases the registry's reference and makes `known`
  // invalid.
  Ref<BitmapFont> font = known->font;
  bitmapFont_cpp::registry().erase(known);
  if (fDispose) font->dispose();
}

BitmapFont* BitmapFont::getBitmapFont(std::string_view name) {
  auto known = bitmapFont_cpp::find(name);
  // A font registered as "mini" comes before the built-in one.
  if (known != bitmapFont_cpp::registry().end()) return known->font;
  return name == bitmapFont_cpp::kMini ? bitmapFont_cpp::mini() : nullptr;
}

}  // namespace glaze
