#include "platform/glaze/GlyphText.h"

#include <algorithm>
#include <cmath>
#include <unordered_map>

#include "platform/glaze/Painter.h"

namespace glaze {

namespace glyphtext_cpp {

constexpr std::size_t kMostLetters = 8000;

struct Letters {
  std::unordered_map<platform::GlyphKey, GlyphTextures::Entry> mpkey_entry;
  uint32_t generation = 1;
  int generationGpu = 0;
};

Letters& letters() {
  static Letters* letters = new Letters;  // the textures in it belong to a GPU layer that may end later
  return *letters;
}

void restore(GpuTexture* texture, platform::GlyphKey key) {
  texture->upload(platform::glyph(key).picture());
}

}  // namespace glyphtext_cpp

uint32_t GlyphTextures::generation() {
  glyphtext_cpp::Letters& letters = glyphtext_cpp::letters();
  // Textures of a GPU layer that has ended are gone with it.
  int identity = Gpu::current() ? Gpu::current()->identity() : 0;
  if (identity != letters.generationGpu || letters.mpkey_entry.size() > glyphtext_cpp::kMostLetters) {
    letters.mpkey_entry.clear();
    letters.generationGpu = identity;
    ++letters.generation;
  }
  return letters.generation;
}

const GlyphTextures::Entry* GlyphTextures::get(platform::GlyphKey key) {
  auto [found, fNew] = glyphtext_cpp::letters().mpkey_entry.try_emplace(key);
  Entry& entry = found->second;
  if (!fNew) return &entry;
  const platform::Glyph& glyph = platform::glyph(key);
  entry.left = glyph.left;
  entry.top = glyph.top;
  entry.fColored = glyph.fColored();
  if (glyph.width > 0 && glyph.height > 0) {
    entry.texture = make<GpuTexture>(glyph.width, glyph.height);
    entry.texture->upload(glyph.picture());
    entry.texture->onRestore({entry.texture.get(), &glyphtext_cpp::restore, key});
  }
  return &entry;
}

void GlyphText::laidOut(double pctTextureScale) {
  m_pctTextureScale = pctTextureScale;
  m_generation = 0;
  changed();
}

void GlyphText::setOffset(int dx, int dy) {
  m_dx = dx;
  m_dy = dy;
  changed();
}

Rect GlyphText::boundsThrough(const Matrix& matrix) const {
  double inset = platform::TextLayout::kInset;
  Rect text{m_dx + inset, m_dy + inset, m_layout.width(), m_layout.height()};
  double unit = 1 / m_pctTextureScale;
  return matrix.apply(Rect{text.x * unit, text.y * unit, text.width * unit, text.height * unit});
}

void GlyphText::draw(Painter& painter) {
  if (m_generation != GlyphTextures::generation()) {
    m_rgentry.clear();
    for (const platform::PlacedGlyph& glyph : m_layout.glyphs()) m_rgentry.push_back(GlyphTextures::get(glyph.key));
    m_generation = GlyphTextures::generation();
  }
  Painter::State state = painter.state();
  Matrix& matrix = state.matrix;
  if (!m_rcBox.fEmpty() && painter.fUpright()) state.clip = state.clip.intersection(matrix.apply(m_rcBox));
  double unit = 1 / m_pctTextureScale;
  matrix.a *= unit, matrix.b *= unit, matrix.c *= unit, matrix.d *= unit;
  // At the scale for which the letters were drawn they stand on whole pixels.
  constexpr double kSameScale = 0.002;
  if (painter.fUpright() && std::fabs(matrix.a - 1) < kSameScale && std::fabs(matrix.d - 1) < kSameScale) {
    matrix = Matrix::translation(std::floor(matrix.tx + 0.5), std::floor(matrix.ty + 0.5));
  }
  painter.setState(state);
  for (const platform::TextLayout::Rule& rule : m_layout.rules()) {
    painter.quad(rule.rect.moved(m_dx, m_dy), nullptr, rule.color);
  }
  const std::vector<platform::PlacedGlyph>& rgglyph = m_layout.glyphs();
  for (std::size_t i = 0; i < m_rgentry.size(); ++i) {
    const GlyphTextures::Entry& entry = *m_rgentry[i];
    if (!entry.texture) continue;
    const platform::PlacedGlyph& glyph = rgglyph[i];
    Rect rect{double(glyph.x + entry.left + m_dx), double(glyph.y + entry.top + m_dy), entry.texture->width(),
              entry.texture->height()};
    painter.quad(rect, entry.texture, entry.fColored ? 0xFFFFFF : glyph.color);
  }
}

}  // namespace glaze
