#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "standin/art/Brush.h"

namespace standin {

// Where the letters of a font whose letters are pictures lie in its texture, in its units.
struct LetterSheet {
  struct Letter {
    char32_t character;
    int x, y, width, height;  // of its picture
    int left, top;            // from the pen and the line's top to the picture
    int advance;
  };
  std::string stFont;
  int size = 0, heightLine = 0, baseline = 0;
  int width = 0, height = 0;
  std::vector<Letter> letters;
  std::optional<Lettering> lettering;  // none: white
};

// Letters stand `margin` apart and are lined up in rows, on a page about as high as wide.
LetterSheet layOutLetters(std::string_view stFont, int size, std::string_view characters, int margin);
Picture drawLetters(const LetterSheet& sheet, double scale);

// Its ".fnt" file.
std::string fontFileOf(const LetterSheet& sheet, std::string_view stName);

// The typefaces that the client has as pictures: the sheets of "fonts/aller_bold/aller_bold24" and of its other sizes.
// None for any other texture.
const LetterSheet* typefaceSheet(std::string_view stTexture);
// The file that tells of all sizes of "aller_bold"; empty for another name.
std::string typefaceFile(std::string_view stName);

// The gold numbers of the slot machines: the same for each texture in a folder "number_fonts", of any machine.
const LetterSheet& numberSheet();

}  // namespace standin
