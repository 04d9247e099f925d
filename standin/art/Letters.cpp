/*
 * Makes bitmap fonts: it measures letters, arranges their pictures on a sheet, draws the sheet and
 * writes its measures as a binary file or as XML. `layOutLetters` fixes all places in units of the
 * font, and `drawLetters` later draws the same letters into them at any scale, so texture and font
 * file agree only if they come from the same sheet. Sheets of the listed typefaces are made on
 * first demand and kept until the program ends. Both the texture and the binary file take them
 * from that store.
 */
#include "standin/art/Letters.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "platform/formats/ByteWriter.h"
#include "platform/formats/Xml.h"
#include "platform/text/TextLayout.h"
#include "standin/Feature.h"

namespace standin {

namespace letters_cpp {

// The space between two letters on a sheet. In a small window a unit is a third of a pixel, and even then no letter may
// show its neighbour's edge.
constexpr int kApart = 6;

// A typeface whose letters the client has as pictures. They are white, so that the client can tint them, unless
// `lettering` is set.
struct Typeface {
  std::string_view name;  // the client's name for it, in lower case
  const char* font;
  std::vector<int> sizes;
  std::optional<Lettering> lettering;
};

const std::vector<Typeface>& typefaces() {
  // Never destroyed, so references and pointers to its rows hold until the program ends.
  static const auto& rows = *new std::vector<Typeface>{
      {"aller_bold", "Aller Bold", {24, 36, 48, 60, 90, 120}},
      {"aller_regular", "Aller Regular", {24, 36, 48, 60, 90, 120}},
      {"liberator", "Liberator", {36, 60, 120}},
      {"arvobolditalicbluewhiteoutline",
       "Arvo Bold",
       {60, 120},
       Lettering{.top = 0x9FD0FF, .bottom = 0x2F80DC, .edge = 0xFFFFFF, .widthEdge = 0.03, .alphaShadow = 0.8}},
  };
  return rows;
}

std::string textureOf(const Typeface& typeface, int size) {
  return base::text("fonts/", typeface.name, "/", typeface.name, size);
}

// Lists one line for each size, such as "aller_bold: aller_bold24".
std::string manifest() {
  std::string lines = "[fonts]\n";
  for (const Typeface& typeface : typefaces()) {
    for (int size : typeface.sizes) lines += base::text(typeface.name, ": ", typeface.name, size, "\n");
  }
  return lines;
}

const Feature feature{DataLines{"textures.txt", &manifest}};

std::string latin() {
  std::string characters;
  // Leaves out the control characters from 127 to 159. With the signs below, a sheet has 334
  // letters.
  for (char32_t character = 32; character < 127; ++character) base::appendCharacter(characters, character);
  for (char32_t character = 0xA0; character < 0x180; ++character) base::appendCharacter(characters, character);
  return characters + "ȘșȚț€…–—‘’“”„•™";  // Romanian has commas below its letters
}

Picture drawn(char32_t character, std::string_view stFont, double size, double& advance) {
  std::string st;
  base::appendCharacter(st, character);
  platform::TextLayout layout;
  layout.setText(st, {.stFont = std::string(stFont), .size = size, .color = 0xFFFFFF});
  advance = layout.width();
  // The picture is larger than the letter's place on the line, since some letters extend beyond it.
  int reach = int(size / 2) + 2;
  Picture picture(int(layout.width()) + 2 * reach, int(layout.height()) + 2 * reach);
  layout.draw(picture, reach - int(platform::TextLayout::kInset), reach - int(platform::TextLayout::kInset));
  return picture;
}

}  // namespace letters_cpp

LetterSheet layOutLetters(std::string_view stFont, int size, std::string_view characters, int margin) {
  using namespace letters_cpp;
  LetterSheet sheet{.stFont = std::string(stFont), .size = size};
  platform::TextLayout line;
  // Any letter would do here, since only the line's height and baseline are read. The inset that
  // the layout adds is taken off again.
  line.setText("H", {.stFont = sheet.stFont, .size = double(size)});
  sheet.heightLine = int(std::ceil(line.height()));
  sheet.baseline = int(std::lround(line.lines()[0].baseline - platform::TextLayout::kInset));

  int reach = size / 2 + 2;
  double area = 0;
  for (std::size_t position = 0; position < characters.size();) {
    // The fields not named here start at zero. A letter without ink, such as a space, keeps that
    // empty picture and only has an advance.
    LetterSheet::Letter letter{.character = base::nextCharacter(characters, position)};
    double advance;
    Rect ink = drawn(letter.character, stFont, size, advance).visibleBounds();
    if (!ink.fEmpty()) {
      // The margin belongs to the letter's own picture and gives room to an edge or a shadow; the
      // gap between pictures is `kApart`. At size 24 `reach` is 14, so ink from x = 15 with a
      // margin of 2 begins at 13, and `left` is -1.
      ink = ink.grown(margin, margin);
      letter.width = int(ink.width), letter.height = int(ink.height);
      letter.left = int(ink.x) - reach, letter.top = int(ink.y) - reach;
    }
    letter.advance = int(std::lround(advance));
    area += (letter.width + double(kApart)) * (letter.height + kApart);
    sheet.letters.push_back(letter);
  }
  // The side of a square with the letters' area, and some more for the unused ends of rows. An
  // area of 40000 at size 24 gives 216 + 24 = 240.
  sheet.width = int(std::sqrt(area) * 1.08) + size;
  int x = kApart, y = kApart, heightRow = 0;
  for (LetterSheet::Letter& letter : sheet.letters) {
    // A letter that would leave no gap at the right edge starts a new row, below the tallest
    // letter of the last one.
    if (x + letter.width + kApart > sheet.width) x = kApart, y += heightRow + kApart, heightRow = 0;
    letter.x = x, letter.y = y;
    x += letter.width + kApart;
    heightRow = std::max(heightRow, letter.height);
  }
  sheet.height = y + heightRow + kApart;
  return sheet;
}

Picture drawLetters(const LetterSheet& sheet, double scale) {
  using namespace letters_cpp;
  Brush brush(sheet.width, sheet.height, scale);
  double size = sheet.size * scale;
  int reach = int(size / 2) + 2;
  for (const LetterSheet::Letter& letter : sheet.letters) {
    if (!letter.width) continue;
    double advance;
    // Draws the letter anew at its final size instead of enlarging it, so it is sharp at every
    // scale.
    Picture picture = drawn(letter.character, sheet.stFont, size, advance);
    if (sheet.lettering) {
      // The box is that of the whole line, not of the ink, so that the colours run alike through
      // low and high letters.
      picture = painted(picture, *sheet.lettering, size, {0, double(reach), 1, sheet.heightLine * scale});
    }
    // The letter's picture begins where the pen is, except for the margin around it.
    double x = (letter.x - letter.left) * scale - reach, y = (letter.y - letter.top) * scale - reach;
    // Whole pixels, and a scaling that cancels the brush's own, keep the letters from being
    // blurred.
    brush.canvas.draw(picture,
                      Matrix::translation(std::round(x), std::round(y)).then(Matrix::scaling(1 / scale, 1 / scale)));
  }
  return brush.finish();
}

const LetterSheet* typefaceSheet(std::string_view stTexture) {
  using namespace letters_cpp;
  if (!stTexture.starts_with("fonts/")) return nullptr;
  // A map never moves its entries, so the pointers handed out stay valid when more sheets are
  // added.
  static auto& sheets = *new std::map<std::string, LetterSheet, std::less<>>;
  auto found = sheets.find(stTexture);
  if (found != sheets.end()) return &found->second;
  for (const Typeface& typeface : typefaces()) {
    for (int size : typeface.sizes) {
      if (stTexture != textureOf(typeface, size)) continue;
      // Lettering needs room for its edge and shadow: 8 units at size 60, 17 at size 120.
      LetterSheet sheet = layOutLetters(typeface.font, size, latin(), typeface.lettering ? size / 7 : 2);
      sheet.lettering = typeface.lettering;
      return &sheets.emplace(stTexture, std::move(sheet)).first->second;
    }
  }
  return nullptr;
}

std::string typefaceFile(std::string_view stName) {
  using namespace letters_cpp;
  platform::ByteWriter file;
  auto addShort = [&](int64_t value) { file.int16(value); };
  auto typeface = std::ranges::find(typefaces(), stName, &Typeface::name);
  if (typeface == typefaces().end()) return {};
  // The file holds the number of sizes, then for each size one byte, four numbers and eight
  // numbers per letter. With 334 letters that is 1 + 8 + 334 * 16 = 5353 bytes a size. The highest
  // character is 0x2122, so each fits into 16 bits.
  addShort(std::ssize(typeface->sizes));
  for (int size : typeface->sizes) {
    // Cannot be null, since the name is built from a listed typeface and size.
    const LetterSheet& sheet = *typefaceSheet(textureOf(*typeface, size));
    file.int8(1);  // all numbers have 16 bits
    for (int value : {sheet.size, sheet.heightLine, sheet.baseline, int(sheet.letters.size())}) addShort(value);
    for (const LetterSheet::Letter& letter : sheet.letters) {
      addShort(int(letter.character));
      for (int value : {letter.left, letter.top, letter.advance, letter.x, letter.y, letter.width, letter.height}) {
        addShort(value);
      }
    }
  }
  return std::string(file.result());
}

const LetterSheet& numberSheet() {
  static const LetterSheet& sheet = *[] {
    // The escape takes exactly four digits, so the 0 after it is the digit zero. The lettering can
    // be set after the layout, because only the margin of 8 has to allow for its edge.
    auto* gold = new LetterSheet(layOutLetters(theme::kHeavyFont, 120, " \u00A00123456789,.+-x$%KMBT", 8));
    // There is no shadow, since it would be cut off at the edge of the letter's place.
    gold->lettering = {.top = 0xFFF7C8,
                       .bottom = 0xF0A22B,
                       .edge = theme::darker(theme::kWine, 0.6),
                       .widthEdge = 0.03,
                       .alphaShadow = 0};
    return gold;
  }();
  return sheet;
}

std::string fontFileOf(const LetterSheet& sheet, std::string_view stName) {
  platform::Xml font("font");
  font.set("name", stName).set("size", sheet.size).set("lineHeight", sheet.heightLine);
  // Letters without ink are written too, with a width of 0, since their advance is still needed.
  for (const LetterSheet::Letter& letter : sheet.letters) {
    std::string character;
    base::appendCharacter(character, letter.character);
    platform::Xml added = font.add("letter");
    added.set("character", character).set("x", letter.x).set("y", letter.y).set("width", letter.width);
    added.set("height", letter.height).set("left", letter.left).set("top", letter.top).set("advance", letter.advance);
  }
  return font.write(2);
}

}  // namespace standin
