#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "base/Geometry.h"
#include "platform/text/Glyphs.h"
#include "platform/text/TextFormat.h"

namespace platform {

struct TextLine {
  std::size_t begin = 0, end = 0;  // bytes of the text, without what ended the line
  double x = 0, y = 0, width = 0, height = 0;
  double baseline = 0;
  bool fLeftwards = false;   // its paragraph reads from right to left
  std::size_t endGlyph = 0;  // behind its last letter in `glyphs()`
};

// A letter where it stands: its picture's place is (x + glyph.left, y + glyph.top).
struct PlacedGlyph {
  GlyphKey key;
  int x, y;
  uint32_t color;
};

// Text laid out in lines, in a box with its origin at (0, 0). The text stands `kInset` pixels inside the box, on every
// side; a line that is wider than the box begins at its left edge.
//
//   TextLayout layout;
//   layout.setText("Daily bonus", {.stFont = "Aller Bold", .size = 30, .color = 0xFFFFFF});
//   Picture picture(int(layout.width() + 5), int(layout.height() + 4));
//   layout.draw(picture, 0, 0);
//
// Setting another text reuses the memory, so keep the layout for a number that ticks. Who composes letters on the GPU
// takes `glyphs()` and `rules()` instead of drawing. Characters are named by the byte at which they begin in `text()`;
// any other byte counts as part of its character.
class TextLayout {
 public:
  static constexpr double kInset = 2;
  static constexpr double kUnbounded = 2147483647;
  enum class Wrap { None, Words };

  void setText(std::string_view text, const TextFormat& format, double widthBox = kUnbounded, Wrap wrap = Wrap::None);
  // Markup as `readHtml` knows it.
  void setHtml(std::string_view html, const TextFormat& format, double widthBox = kUnbounded, Wrap wrap = Wrap::None,
               double scale = 1);

  // The text without its markup.
  const std::string& text() const { return m_text; }
  // Of the widest line, and of all lines with the leading between them; 0 for no text.
  double width() const { return m_width; }
  double height() const { return m_height; }
  // At least one, also for no text: the caret needs a place.
  const std::vector<TextLine>& lines() const { return m_lines; }

  const std::vector<PlacedGlyph>& glyphs() const { return m_glyphs; }
  struct Rule {
    Rect rect;
    uint32_t color;
  };
  // The underlines, in whole pixels.
  const std::vector<Rule>& rules() const { return m_rules; }

  // Where the character stands: its advance wide and its line high. At the end of the text: without width.
  Rect characterBounds(std::size_t character) const;
  // Where the caret goes before the character, as high as its line and without width.
  Rect caretBounds(std::size_t character) const;
  // The character before which the caret goes when the player taps there.
  std::size_t caretAt(Point point) const;
  // The character is one with that before it, for the eye and for the caret: an accent, an emoji's variant.
  static bool fJoined(char32_t before, char32_t character);

  // Lays the text over the picture, the box's origin at (x, y).
  void draw(Picture& picture, int x, int y) const;

 private:
  struct Character {
    char32_t code;
    uint32_t position;  // of its first byte
    uint32_t irun;
    float x, advance;
    const FontFace* face;
    bool fJoined;   // part of the character before it: an accent, an emoji's variant
    bool fCluster;  // its glyphs begin here; false inside ligatures
    bool fTurned;   // reads from right to left, as its paragraph may
    bool fParagraphTurned;
  };
  struct Shaped {
    uint32_t icharacter, iglyph;
    float dx, dy, advance;
  };

  void layOut(double widthBox, Wrap wrap);
  void readCharacters();
  void chooseFaces();
  void findDirections();
  void shape(std::size_t ifrom, std::size_t ito);
  std::size_t endOfLine(std::size_t ifrom, std::size_t ito, double widthMax) const;
  void placeLine(std::size_t ifrom, std::size_t ito, double widthBox);
  void reorder(std::size_t ifrom, std::size_t ito, bool fLeftwards);
  void placeGlyphs(std::size_t ito, double baseline);
  void addRules(std::size_t ifrom, std::size_t ito, double baseline);
  std::size_t indexOf(std::size_t position) const;
  const TextLine& lineAt(double y) const;

  std::string m_text;
  std::vector<TextRun> m_runs;
  std::vector<const FontFace*> m_runFaces;
  std::vector<Character> m_characters;
  std::vector<Shaped> m_shaped;
  std::size_t m_ishaped = 0;  // the next one to be placed
  bool m_fLeftwards = false;  // some letters read from right to left
  std::vector<TextLine> m_lines;
  std::vector<PlacedGlyph> m_glyphs;
  std::vector<Rule> m_rules;
  double m_width = 0, m_height = 0, m_leading = 0;
};

}  // namespace platform
