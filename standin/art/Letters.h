#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "standin/art/Brush.h"

namespace standin {

// A bitmap font: where the pictures of its letters are in its texture, in units of the font.
struct LetterSheet {
  struct Letter {
    char32_t character;
    int x, y, width, height;  // the letter's picture
    int left, top;            // from the pen, and the line's top, to the picture
    int advance;
  };
  std::string stFont;
  int size = 0, heightLine = 0, baseline = 0;
  int width = 0, height = 0;
  std::vector<Letter> letters;
  std::optional<Lettering> lettering;  // none: white letters
};

// Arranges the letters in rows, `margin` apart, on a page that is about as high as wide.
LetterSheet layOutLetters(std::string_view stFont, int size, std::string_view characters, int margin);
Picture drawLetters(const LetterSheet& sheet, double scale);

// The font's ".fnt" file.
std::string fontFileOf(const LetterSheet& sheet, std::string_view stName);

// The sheet of a typeface that the client has as pictures, from a texture such as "fonts/aller_bold/aller_bold24". None
// for any other texture.
const LetterSheet* typefaceSheet(std::string_view stTexture);
// The file that lists all sizes of a typeface such as "aller_bold"; empty for another name.
std::string typefaceFile(std::string_view stName);

// The slot machines' gold numbers. All machines have the same, in their folders "number_fonts".
const LetterSheet& numberSheet();

}  // namespace standin
