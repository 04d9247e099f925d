/*
 * Draws laid-out text as one quad per letter, from textures that all texts share. `laidOut` picks
 * the lines that fit the box; `draw` switches to layout pixels, decides on a horizontal stretch,
 * and looks the letters up again when that stretch or the cache's generation has changed. A text
 * holds plain pointers into the cache, which are dead once it is emptied.
 */
#include "platform/glaze/GlyphText.h"

#include <algorithm>
#include <cmath>
#include <unordered_map>
#include <utility>

#include "platform/glaze/Painter.h"

namespace glaze {

namespace glyphText_cpp {

struct Letters {
  std::unordered_map<platform::GlyphKey, GlyphTextures::Entry> mpkey_entry;
  // Begins at 1, so that the 0 set by `laidOut` makes `draw` look up its letters.
  uint32_t generation = 1;
  int generationGpu = 0;
};

Letters& letters() {
  static Letters* letters = new Letters;  // never freed, since its textures belong to a GPU layer that may end later
  return *letters;
}

bool fSame(double scale) {
  // Within 0.2 percent, a text 500 pixels wide is off by at most one pixel.
  return std::fabs(scale - 1) < 0.002;
}

Matrix wholePixels(const Matrix& matrix) {
  // Keeps only the translation, and so drops a slight difference in scale too. 10.5 becomes 11,
  // and -2.5 becomes -2.
  return Matrix::translation(std::floor(matrix.tx + 0.5), std::floor(matrix.ty + 0.5));
}

void restore(GpuTexture* texture, platform::GlyphKey key) {
  texture->upload(platform::glyph(key).picture());
}

}  // namespace glyphText_cpp

uint32_t GlyphTextures::generation() {
  glyphText_cpp::Letters& letters = glyphText_cpp::letters();
  // After the GPU layer has ended, its textures are invalid.
  int identity = Gpu::current() ? Gpu::current()->identity() : 0;
  // A mere loss of the context doesn't change the identity: the entries stay, and `restore` fills
  // their textures again.
  if (identity != letters.generationGpu) {
    letters.mpkey_entry.clear();
    letters.generationGpu = identity;
    ++letters.generation;
  }
  return letters.generation;
}

void GlyphTextures::trim() {
  glyphText_cpp::Letters& letters = glyphText_cpp::letters();
  if (letters.mpkey_entry.size() <= cletterMost) return;
  letters.mpkey_entry.clear();
  ++letters.generation;
}

const GlyphTextures::Entry* GlyphTextures::get(platform::GlyphKey key) {
  // The map doesn't move its entries when it grows, so the pointers handed out last until it is
  // cleared.
  auto [found, fNew] = glyphText_cpp::letters().mpkey_entry.try_emplace(key);
  Entry& entry = found->second;
  if (!fNew) return &entry;
  const platform::Glyph& glyph = platform::glyph(key);
  entry.left = glyph.left;
  entry.top = glyph.top;
  entry.fColored = glyph.fColored();
  if (glyph.width > 0 && glyph.height > 0) {
    entry.texture = make<GpuTexture>(glyph.width, glyph.height);
    entry.texture->upload(glyph.picture());
    entry.texture->onRestore({entry.texture.get(), &glyphText_cpp::restore, key});
  }
  return &entry;
}

void GlyphText::laidOut(double pctTextureScale, int dy, const Rect& rcBox) {
  m_pctTextureScale = pctTextureScale;
  m_dy = dy;
  m_generation = 0;
  chooseLines(rcBox);
  changed();
}

void GlyphText::chooseLines(const Rect& rcBox) {
  const std::vector<platform::TextLine>& rgline = m_layout.lines();
  std::size_t ifirst = 0, iend = rgline.size();
  m_left = -INFINITY, m_right = INFINITY;
  if (!rcBox.fEmpty()) {
    // The share of a line that must be in the box. If none has half of it inside, all that touch the box are shown.
    for (double share : {0.5, 0.}) {
      ifirst = 0, iend = rgline.size();
      // For a line from 0 to 20 and a box that begins at 12, the middle at 10 is above the box, so
      // the first round drops the line. The second round compares the lower end, 20, and keeps it.
      auto y = [&](std::size_t iline, double part) { return rgline[iline].y + rgline[iline].height * part + m_dy; };
      while (ifirst < iend && y(ifirst, 1 - share) < rcBox.y) ++ifirst;
      while (iend > ifirst && y(iend - 1, share) > rcBox.bottom()) --iend;
      if (ifirst < iend) break;
    }
    // If the text is no wider than the box, the limits stay infinite and nothing is cut.
    if (m_layout.width() > rcBox.width) m_left = rcBox.x, m_right = rcBox.right();
  }
  // A line's first letter is where the line before it ended. Without a visible line both ends are
  // equal, and the range is empty.
  m_ifirst = ifirst ? rgline[ifirst - 1].endGlyph : 0;
  m_iend = iend ? rgline[iend - 1].endGlyph : 0;
  m_yFirst = ifirst < iend ? rgline[ifirst].y : 0;
  m_yEnd = ifirst < iend ? rgline[iend - 1].y + rgline[iend - 1].height : 0;
}

Rect GlyphText::boundsThrough(const Matrix& matrix) const {
  double inset = platform::TextLayout::kInset;
  Rect text{inset, m_dy + inset, m_layout.width(), m_layout.height()};
  double unit = 1 / m_pctTextureScale;
  return matrix.apply(Rect{text.x * unit, text.y * unit, text.width * unit, text.height * unit});
}

// Cuts off what exceeds the box's sides. Returns false when nothing is left.
bool GlyphText::cut(Rect& rect, TextureMap& map) const {
  double left = std::max(rect.x, m_left * m_stretch), right = std::min(rect.right(), m_right * m_stretch);
  if (!(left < right)) return false;
  // A letter from 10 to 30 with the left limit at 15 keeps the part from 0.25 with a width of
  // 0.75. The map comes first, since it needs the old `rect`.
  map = map.part({(left - rect.x) / rect.width, 0, (right - left) / rect.width, 1});
  rect.x = left;
  rect.width = right - left;
  return true;
}

void GlyphText::enterPixels(Painter& painter) const {
  Painter::State state = painter.state();
  Matrix& matrix = state.matrix;
  double unit = 1 / m_pctTextureScale;
  // Only the scale is divided; the translation is in the target's pixels already.
  matrix.a *= unit, matrix.b *= unit, matrix.c *= unit, matrix.d *= unit;
  // At the scale of the layout, letters are placed on whole pixels.
  if (painter.fUpright() && glyphText_cpp::fSame(matrix.a) && glyphText_cpp::fSame(matrix.d)) {
    matrix = glyphText_cpp::wholePixels(matrix);
  }
  painter.setState(state);
}

// Returns the factor by which the letters are drawn wider than they were laid out. While that is changing, it is 1, and
// the letters are stretched instead.
double GlyphText::enterStretch(Painter& painter) {
  using namespace glyphText_cpp;
  Painter::State state = painter.state();
  double stretch = state.matrix.a;
  // Needs the matrix from `enterPixels`. Returning 1 leaves the scale in the matrix; otherwise it
  // moves from there into the letters, so that it isn't applied twice.
  if (!painter.fUpright() || fSame(stretch) || !fSame(state.matrix.d) || stretch < 0.5 || stretch > 2) return 1;
  if (m_stretchWatch.fMoving(stretch, painter.cframe())) return 1;
  state.matrix = wholePixels(state.matrix);
  painter.setState(state);
  return stretch;
}

void GlyphText::findLetters() {
  m_rgletter.clear();
  for (std::size_t i = m_ifirst; i < m_iend; ++i) {
    auto [key, x, y, color] = m_layout.glyphs()[i];
    if (m_stretch != 1) key = platform::stretchedKey(key, m_stretch, x);
    // `draw` uses this `x` without multiplying it by the stretch.
    m_rgletter.push_back({GlyphTextures::get(key), x});
  }
  m_generation = GlyphTextures::generation();
}

void GlyphText::draw(Painter& painter) {
  const std::vector<platform::PlacedGlyph>& rgglyph = m_layout.glyphs();
  enterPixels(painter);
  double stretch = enterStretch(painter);
  if (std::exchange(m_stretch, stretch) != stretch || m_generation != GlyphTextures::generation()) findLetters();
  auto show = [&](Rect rect, const Texture* texture, uint32_t rgb) {
    TextureMap map = texture ? texture->map() : TextureMap();
    bool fWhole = rect.x >= m_left * stretch && rect.right() <= m_right * stretch;
    if (fWhole || cut(rect, map)) painter.quad(rect, texture, map, rgb);
  };
  for (const platform::TextLayout::Rule& rule : m_layout.rules()) {
    // These heights are all in the layout, before `m_dy` is added.
    if (rule.rect.y < m_yFirst || rule.rect.y >= m_yEnd) continue;
    const Rect& rc = rule.rect;
    show({rc.x * stretch, rc.y + m_dy, rc.width * stretch, rc.height}, nullptr, rule.color);
  }
  for (std::size_t i = 0; i < m_rgletter.size(); ++i) {
    const GlyphTextures::Entry& entry = *m_rgletter[i].entry;
    // Letters without a picture keep their place in `m_rgletter`, so that its index still matches
    // the layout's glyphs.
    if (!entry.texture) continue;
    const platform::PlacedGlyph& glyph = rgglyph[m_ifirst + i];
    show({double(m_rgletter[i].x + entry.left), double(glyph.y + entry.top + m_dy), entry.texture->width(),
          entry.texture->height()},
         entry.texture, entry.fColored ? 0xFFFFFF : glyph.color);
  }
}

}  // namespace glaze
