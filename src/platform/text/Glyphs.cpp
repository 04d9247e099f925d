/*
 * Turns a 64-bit key into the picture of a letter and keeps it in a cache. glyphKey() rounds the
 * pen position and the size into the key, and stretchedKey() derives the key of a wider letter
 * from it. glyph() looks the key up and, if it is new, unpacks it with partsOf() and has FreeType
 * draw it. Drawing knows nothing but the key, so whatever changes a picture needs bits in it. The
 * FreeType face is shared and gets its size anew for each drawing.
 */
#include "platform/text/Glyphs.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

#include <algorithm>
#include <cmath>
#include <cstring>
#include <unordered_map>

#include "platform/text/FontFaces.h"

namespace platform {

namespace glyphs_cpp {

// The bits of a key from the lowest: glyph 16, quarter pixel 2, bold 1, italic 1, size 18, font 16, stretch 10 (0:
// none).
struct Parts {
  // `size` is in 1/64 of a pixel, `quarter` in 1/4 of one.
  uint32_t iglyph, quarter, size;
  bool fFakeBold, fFakeItalic;
  int iface;
  double stretch;
};

// A stretch of 1.5 is stored as 750. The largest, 2, gives 1000, which still fits the 10 bits.
constexpr double kStretchSteps = 500;

Parts partsOf(GlyphKey key) {
  return {uint32_t(key & 0xFFFF),
          uint32_t(key >> 16 & 3),
          uint32_t(key >> 20 & 0x3FFFF),
          bool(key >> 18 & 1),
          bool(key >> 19 & 1),
          int(key >> 38 & 0xFFFF),
          key >> 54 ? double(key >> 54) / kStretchSteps : 1};
}

// Large letters are placed on whole pixels: the difference isn't visible, and each position would need a picture of its
// own.
int64_t quartersOf(double x, double size) {
  // Flooring keeps positions left of zero in order: at size 16, x = 10.3 gives 41, which is pixel
  // 10 and quarter 1, and x = -0.3 gives -1, which is pixel -1 and quarter 3.
  return size > 48 ? int64_t(std::floor(x + 0.5)) * 4 : int64_t(std::floor(x * 4 + 0.5));
}

// When the cache is full, it is emptied: visible letters are drawn again within a frame.
constexpr std::size_t kMaxBytes = 16 << 20;

struct Cache {
  std::unordered_map<GlyphKey, Glyph> glyphs;
  // Estimated bytes of the pictures, compared with kMaxBytes before a new one is drawn.
  std::size_t cbyte = 0;
};

// Emoji fonts have pictures of one size only, which are scaled.
Glyph drawColored(FT_Face face, const Parts& parts) {
  Glyph glyph;
  // Failures return a glyph without size, which is cached like the others, so the attempt isn't
  // repeated.
  if (!face->num_fixed_sizes || FT_Select_Size(face, 0) || FT_Load_Glyph(face, parts.iglyph, FT_LOAD_COLOR))
    return glyph;
  const FT_Bitmap& bitmap = face->glyph->bitmap;
  if (bitmap.pixel_mode != FT_PIXEL_MODE_BGRA || !bitmap.width || !bitmap.rows) return glyph;
  Picture picture(int(bitmap.width), int(bitmap.rows));
  uint32_t* pixels = picture.pixelsForWriting();
  // Rows are copied singly, because FreeType's pitch may differ from the width in bytes.
  for (unsigned y = 0; pixels && y < bitmap.rows; ++y) {
    std::memcpy(pixels + std::size_t(y) * bitmap.width, bitmap.buffer + std::ptrdiff_t(y) * bitmap.pitch,
                bitmap.width * std::size_t(4));
  }
  // For letters of 32 pixels and a font picture of 128 pixels per em the scale is 0.25, so a
  // bitmap 136 wide becomes 34.
  double scale = parts.size / 64. / std::max<int>(face->size->metrics.y_ppem, 1);
  auto scaled = [&](double length) { return int(std::lround(length * scale)); };
  glyph.left = scaled(face->glyph->bitmap_left * parts.stretch);
  glyph.top = -scaled(face->glyph->bitmap_top);
  // At least one pixel remains, since an empty picture wouldn't count as coloured.
  glyph.width = std::max(1, scaled(bitmap.width * parts.stretch));
  glyph.height = std::max(1, scaled(bitmap.rows));
  glyph.colored = picture.scaled(glyph.width, glyph.height);
  return glyph;
}

Glyph draw(const Parts& parts) {
  FT_Face face = FontFaces::instance().face(parts.iface)->outlines();
  if (!FT_IS_SCALABLE(face)) return drawColored(face, parts);

  Glyph glyph;
  // Light hinting changes only heights, so the distances between letters stay as designed.
  if (FT_Set_Char_Size(face, FT_F26Dot6(parts.size * parts.stretch + 0.5), FT_F26Dot6(parts.size), 72, 72) ||
      FT_Load_Glyph(face, parts.iglyph, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP)) {
    return glyph;
  }
  FT_GlyphSlot slot = face->glyph;
  if (slot->format != FT_GLYPH_FORMAT_OUTLINE) return glyph;
  if (parts.fFakeBold) {
    // The size is in 1/64 of a pixel, and so is the result: 28 pixels are 1792, which makes the
    // strokes 64 units, or one pixel, wider.
    FT_Outline_Embolden(&slot->outline, FT_Pos(fakeBoldWidth(parts.size)));
  }
  if (parts.fFakeItalic) {
    // In 16.16 fixed point, x moves right by 0x3500 / 0x10000, about 0.21 of the height. The
    // baseline stays in place.
    FT_Matrix slant{0x10000, 0x3500, 0, 0x10000};
    FT_Outline_Transform(&slot->outline, &slant);
  }
  // A quarter of a pixel is 16 units of 1/64. Outline changes must come before the rendering,
  // which replaces the outline by a bitmap.
  FT_Outline_Translate(&slot->outline, FT_Pos(parts.quarter * 16), 0);
  if (FT_Render_Glyph(slot, FT_RENDER_MODE_NORMAL)) return glyph;
  const FT_Bitmap& bitmap = slot->bitmap;
  glyph.left = slot->bitmap_left;
  glyph.top = -slot->bitmap_top;
  glyph.width = int(bitmap.width);
  glyph.height = int(bitmap.rows);
  // A space has no pixels: its coverage stays empty and the loop is skipped.
  glyph.coverage.resize(std::size_t(bitmap.width) * bitmap.rows);
  for (unsigned y = 0; bitmap.width && y < bitmap.rows; ++y) {
    std::memcpy(glyph.coverage.data() + std::size_t(y) * bitmap.width, bitmap.buffer + std::ptrdiff_t(y) * bitmap.pitch,
                bitmap.width);
  }
  return glyph;
}

}  // namespace glyphs_cpp

Picture Glyph::picture() const {
  if (fColored()) return colored;
  Picture picture(width, height);
  if (picture.fEmpty()) return picture;
  // Premultiplied white has its alpha in all four bytes: 0x80 becomes 0x80808080.
  std::transform(coverage.begin(), coverage.end(), picture.pixelsForWriting(),
                 [](uint8_t alpha) { return alpha * 0x01010101u; });
  return picture;
}

const Glyph& glyph(GlyphKey key) {
  static glyphs_cpp::Cache& cache = *new glyphs_cpp::Cache;
  auto found = cache.glyphs.find(key);
  if (found != cache.glyphs.end()) return found->second;
  // Emptying the cache is what ends the life of references returned earlier; adding to the map
  // leaves them valid.
  if (cache.cbyte > glyphs_cpp::kMaxBytes) cache = {};
  Glyph drawn = glyphs_cpp::draw(glyphs_cpp::partsOf(key));
  cache.cbyte += sizeof(Glyph) + std::size_t(drawn.width) * drawn.height * (drawn.fColored() ? 4 : 1);
  return cache.glyphs.emplace(key, std::move(drawn)).first->second;
}

GlyphKey glyphKey(const FontFace& face, double size, uint32_t iglyph, bool fFakeBold, bool fFakeItalic, double x,
                  int& xPixel) {
  int64_t quarters = glyphs_cpp::quartersOf(x, size);
  xPixel = int(quarters >> 2);
  // Size and font index aren't masked, so larger values would spill into the next field.
  // kMaxFontSize gives 128000, which fits the 18 bits.
  return GlyphKey(iglyph & 0xFFFF) | GlyphKey(quarters & 3) << 16 | GlyphKey(fFakeBold) << 18 |
         GlyphKey(fFakeItalic) << 19 | GlyphKey(size * 64 + 0.5) << 20 | GlyphKey(face.iface()) << 38;
}

GlyphKey stretchedKey(GlyphKey key, double stretch, int& xPixel) {
  using namespace glyphs_cpp;
  Parts parts = partsOf(key);
  // Rebuilds the pen position and stretches it: pixel 10 and quarter 1 are 10.25, times 1.5 is
  // 15.375, which rounds to 62 quarters, so pixel 15 and quarter 2. A stretch already in the key
  // is replaced, not multiplied.
  int64_t quarters = quartersOf((xPixel + parts.quarter / 4.) * stretch, parts.size / 64.);
  xPixel = int(quarters >> 2);
  constexpr GlyphKey kQuarter = GlyphKey(3) << 16, kStretch = GlyphKey(0x3FF) << 54;
  return (key & ~(kQuarter | kStretch)) | GlyphKey(quarters & 3) << 16 | GlyphKey(stretch * kStretchSteps + 0.5) << 54;
}

}  // namespace platform
