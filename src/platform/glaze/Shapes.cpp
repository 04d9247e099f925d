/*
 * Draws rectangles, plain or textured, singly or as a batch. Each shape keeps its geometry in its
 * own units and hands it to the painter as quads, while the painter's state supplies the matrix
 * and alpha of the object being drawn. A batch copies what it needs from the shapes added to it,
 * so later changes to them don't reach it.
 */
#include "platform/glaze/Shapes.h"

#include <algorithm>
#include <cmath>

#include "platform/glaze/Painter.h"

namespace glaze {

Quad::Quad(double width, double height, uint32_t rgb, double alpha)
    : m_width(width), m_height(height), m_rgcolor{rgb, rgb, rgb, rgb} {
  setAlpha(alpha);
}

// The corners' alphas go back to 1 as well; the alpha of the object itself stays.
void Quad::setColor(uint32_t rgb) {
  std::fill_n(m_rgcolor, 4, rgb);
  std::fill_n(m_rgalpha, 4, 1.);
  changed();
}

void Quad::setCornerColor(int icorner, uint32_t rgb, double alpha) {
  // The mask keeps the index within the four corners, so 4 means corner 0 again.
  m_rgcolor[icorner & 3] = rgb;
  m_rgalpha[icorner & 3] = alpha;
  changed();
}

void Quad::setSize(double width, double height) {
  m_width = width;
  m_height = height;
  changed();
}

void Quad::draw(Painter& painter) {
  CornerColors colors;
  for (int i = 0; i < 4; ++i) {
    // The corner's alpha is multiplied by the inherited one: 0.5 in a state with 0.5 gives 0.25.
    colors.rgcolor[i] = Painter::premultiplied(m_rgcolor[i], m_rgalpha[i] * painter.state().alpha);
  }
  painter.quad({0, 0, m_width, m_height}, nullptr, TextureMap(), colors);
}

Image::Image(Texture* texture) : m_texture(texture) {
  fitToTexture();
}

void Image::setTexture(Texture* texture) {
  if (m_texture == texture) return;
  // Only the first texture determines the size. Later ones are stretched to the size that the
  // image has by then.
  bool fFirst = !m_texture;
  m_texture = texture;
  if (fFirst) fitToTexture();
  changed();
}

void Image::fitToTexture() {
  m_width = m_texture ? m_texture->frame().width : 0;
  m_height = m_texture ? m_texture->frame().height : 0;
  changed();
}

void Image::setColor(uint32_t rgb) {
  m_rgb = rgb;
  changed();
}

void Image::setTexturePart(const Rect& part) {
  m_part = part;
  changed();
}

// Needs a texture. With a frame of {-10, 0, 100, 50}, a texture 80 wide and an image 200 wide, the
// scale is 2, so the picture starts at 20 and is 160 wide. A frame without width or height gives
// scale 0 instead of a division by zero.
Rect Image::pictureRect() const {
  const Rect& frame = m_texture->frame();
  double xScale = frame.width > 0 ? m_width / frame.width : 0, yScale = frame.height > 0 ? m_height / frame.height : 0;
  return {-frame.x * xScale, -frame.y * yScale, m_texture->width() * xScale, m_texture->height() * yScale};
}

void Image::draw(Painter& painter) {
  if (m_texture) painter.quad(pictureRect(), m_texture, m_texture->map().part(m_part), m_rgb);
}

void QuadBatch::add(Piece piece) {
  Rect bounds = piece.matrix.apply(piece.rect);
  m_bounds = m_rgquad.empty() ? bounds : m_bounds.united(bounds);
  m_rgquad.push_back(std::move(piece));
  changed();
}

void QuadBatch::add(const Image& image, const Matrix& matrix, double alpha) {
  // `pictureRect` reads the texture, so an image without one must be left out here.
  if (!image.m_texture) return;
  add({image.m_texture, matrix, image.pictureRect(), image.m_texture->map().part(image.m_part), image.m_rgb,
       alpha * image.alpha()});
}

void QuadBatch::add(const Quad& quad) {
  add({nullptr, quad.matrix(), quad.getBounds(&quad), TextureMap(), quad.color(), quad.alpha()});
}

void QuadBatch::add(Texture* texture, const Rect& part, const Rect& rect, uint32_t rgb, double alpha) {
  add({texture, Matrix(), rect, texture->map().part(part), rgb, alpha});
}

void QuadBatch::reset() {
  m_rgquad.clear();
  m_bounds = {};
  changed();
}

void QuadBatch::setColor(uint32_t rgb) {
  for (Piece& piece : m_rgquad) piece.rgb = rgb;
  changed();
}

Rect QuadBatch::boundsThrough(const Matrix& matrix) const {
  // Without rotation or skew, the box around all pieces can be transformed as a whole. Otherwise
  // that would give too large a box: a square of 10 turned by 45° has a box of about 14, which
  // turned by 45° again becomes 20, though the square then needs only 10.
  if (m_rgquad.empty() || (matrix.b == 0 && matrix.c == 0)) return matrix.apply(m_bounds);
  Rect bounds;
  for (const Piece& piece : m_rgquad) bounds = bounds.united(piece.matrix.then(matrix).apply(piece.rect));
  return bounds;
}

void QuadBatch::draw(Painter& painter) {
  const Painter::State before = painter.state();
  Painter::State state = before;
  for (const Piece& piece : m_rgquad) {
    // Each piece starts from the batch's own matrix, so that the places of the pieces don't add
    // up.
    state.matrix = piece.matrix.then(before.matrix);
    painter.setState(state);
    painter.quad(piece.rect, piece.texture, piece.map, piece.rgb, piece.alpha);
  }
}

}  // namespace glaze
