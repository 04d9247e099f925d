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
  std::size_t begin = 0, end = 0;  // bytes of the text, without the line break
  double x = 0, y = 0, width = 0, height = 0;
  double baseline = 0;
  bool fLeftwards = false;   // the paragraph is written from right to left
  std::size_t endGlyph = 0;  // index in `glyphs()` after its last letter
};

// A letter with its position. Its picture is placed at (x + glyph.left, y + glyph.top).
struct PlacedGlyph {
  GlyphKey key;
  int x, y;
  uint32_t color;
};

// A text laid out in lines, in a box whose origin is (0, 0). The text is `kInset` pixels inside the box on every side.
// A line that is wider than the box begins at its left edge.
//
//   TextLayout layout;
//   layout.setText("Daily bonus", {.stFont = "Aller Bold", .size = 30, .color = 0xFFFFFF});
//   Picture picture(int(layout.width() + 5), int(layout.height() + 4));
//   layout.draw(picture, 0, 0);
//
// A new text reuses the memory, so keep the layout object for a number that changes. To draw letters on the GPU, use
// `glyphs()` and `rules()`. Characters are identified by the position of their first byte in `text()`; any other byte
// counts as part of its character.
class TextLayout {
 public:
  static constexpr double kInset = 2;
  static constexpr double kUnbounded = 2147483647;
  enum class Wrap { None, Words };

  void setText(std::string_view text, const TextFormat& format, double widthBox = kUnbounded, Wrap wrap = Wrap::None);
  // Sets a text with markup (see `readHtml`).
  void setHtml(std::string_view html, const TextFormat& format, double widthBox = kUnbounded, Wrap wrap = Wrap::None,
               double scale = 1);

  // The text without its markup.
  const std::string& text() const { return m_text; }
  // The width of the widest line, and the height of all lines with the leading between them; 0 for an empty text.
  double width() const { return m_width; }
  double height() const { return m_height; }
  // At least one line, even for an empty text, since the caret needs a place.
  const std::vector<TextLine>& lines() const { return m_lines; }

  const std::vector<PlacedGlyph>& glyphs() const { return m_glyphs; }
  struct Rule {
    Rect rect;
    uint32_t color;
  };
  // The underlines, on whole pixels.
  const std::vector<Rule>& rules() const { return m_rules; }

  // The character's advance width and its line's height. At the end of the text, the width is 0.
  Rect characterBounds(std::size_t character) const;
  // The caret's place before the character. It is as high as the line, and has no width.
  Rect caretBounds(std::size_t character) const;
  // The character before which the caret is placed by a click at that point.
  std::size_t caretAt(Point point) const;
  // Whether two characters form one, such as a letter with an accent, or an emoji with a variant.
  static bool fJoined(char32_t before, char32_t character);

  // Draws the text into the picture, with the box's origin at (x, y).
  void draw(Picture& picture, int x, int y) const;

 private:
  struct Character {
    char32_t code;
    uint32_t position;  // of its first byte
    uint32_t irun;
    float x, advance;
    const FontFace* face;
    bool fJoined;   // part of the previous character, such as an accent
    bool fCluster;  // its glyphs begin here; false for later letters of a ligature
    bool fTurned;   // written from right to left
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
  bool m_fLeftwards = false;  // whether any letter is written from right to left
  std::vector<TextLine> m_lines;
  std::vector<PlacedGlyph> m_glyphs;
  std::vector<Rule> m_rules;
  double m_width = 0, m_height = 0, m_leading = 0;
};

}  // namespace platform
