#pragma once

#include <cstdint>
#include <vector>

#include "platform/picture/Picture.h"

namespace platform {

class FontFace;

// Names the picture of one letter: its face, size, glyph, slant, width and place between two pixels. Equal keys mean
// equal pictures as long as the process lives, so whoever keeps the pictures elsewhere (the GPU layer's pages) finds
// them by it.
using GlyphKey = uint64_t;

// The picture of a letter, by its distance from the pen, which stands on the baseline; y grows downwards.
struct Glyph {
  int left = 0, top = 0, width = 0, height = 0;
  std::vector<uint8_t> coverage;  // row after row; the text's colour fills it
  Picture colored;                // instead of it for emoji, which keep their own colours

  bool fColored() const { return !colored.fEmpty(); }
  // For a texture: white where the text's colour goes, to be multiplied by it, or the emoji as it is.
  Picture picture() const;
};

// Drawn on first use and kept for later ones. Valid until the next call.
const Glyph& glyph(GlyphKey key);

// Sizes are counted in 1/64 of a pixel; larger letters than this are not drawn.
constexpr double kMaxFontSize = 2000;

// The key for a letter whose pen stands at `x`, and the whole pixel from which its picture is then placed.
GlyphKey glyphKey(const FontFace& face, double size, uint32_t iglyph, bool fFakeBold, bool fFakeItalic, double x,
                  int& xPixel);

// The same letter where all is drawn so many times as wide, and no higher; between half and twice. `xPixel` moves to
// where it stands there.
GlyphKey stretchedKey(GlyphKey key, double stretch, int& xPixel);

// How much wider a letter gets that is made bold for want of a bold face.
inline double fakeBoldWidth(double size) {
  return size / 28;
}

}  // namespace platform
