#pragma once

#include <cstdint>
#include <vector>

#include "platform/picture/Picture.h"

namespace platform {

class FontFace;

// A key for the picture of a letter: its font, size, glyph, slant, width and position between two pixels. Equal keys
// mean equal pictures as long as the process lives, so other caches can use it too, such as the GPU layer's pages.
using GlyphKey = uint64_t;

// The picture of a letter, with its offset from the pen, which is on the baseline; y grows downwards.
struct Glyph {
  int left = 0, top = 0, width = 0, height = 0;
  std::vector<uint8_t> coverage;  // row by row; filled with the text's colour
  Picture colored;                // for emoji, which have colours of their own; `coverage` is then empty

  bool fColored() const { return !colored.fEmpty(); }
  // The picture for a texture: white, to be multiplied by the text's colour, or the emoji itself.
  Picture picture() const;
};

// Draws the letter, or returns it from a cache. Valid until the next call.
const Glyph& glyph(GlyphKey key);

// The largest font size. Letters above this aren't drawn.
constexpr double kMaxFontSize = 2000;

// The key for a letter with its pen at `x`. `xPixel` is set to the whole pixel at which its picture is placed.
GlyphKey glyphKey(const FontFace& face, double size, uint32_t iglyph, bool fFakeBold, bool fFakeItalic, double x,
                  int& xPixel);

// The key for the same letter drawn wider by the factor `stretch` (0.5 to 2), at the same height. `xPixel` is converted
// to its new position.
GlyphKey stretchedKey(GlyphKey key, double stretch, int& xPixel);

// By how much a letter gets wider if it is emboldened, because there is no bold font.
inline double fakeBoldWidth(double size) {
  return size / 28;
}

}  // namespace platform
