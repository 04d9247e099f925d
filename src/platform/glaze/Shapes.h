#pragma once

#include <vector>

#include "platform/glaze/DisplayObject.h"
#include "platform/glaze/Texture.h"

namespace glaze {

// A rectangle in a colour, or with one for each corner. At alpha 0 it is the usual way to make an area touchable.
class Quad : public DisplayObject {
 public:
  Quad(double width, double height, uint32_t rgb = 0xFFFFFF, double alpha = 1);

  uint32_t color() const { return m_rgcolor[0]; }
  void setColor(uint32_t rgb);
  // 0: top left, 1: top right, 2: bottom left, 3: bottom right.
  void setCornerColor(int icorner, uint32_t rgb, double alpha = 1);
  // The rectangle itself, before any scale.
  void setSize(double width, double height);

  Rect boundsThrough(const Matrix& matrix) const override { return matrix.apply(Rect{0, 0, m_width, m_height}); }
  void draw(Painter& painter) override;

 private:
  double m_width, m_height;
  uint32_t m_rgcolor[4];
  double m_rgalpha[4] = {1, 1, 1, 1};
};

// A textured rectangle. It has the size that the picture had before its transparent border was cut off, and draws
// nothing there.
class Image : public DisplayObject {
 public:
  explicit Image(Texture* texture);

  Texture* texture() const { return m_texture; }
  // The new picture fills the size of the old one; `fitToTexture` gives the image the picture's own size.
  void setTexture(Texture* texture);
  void fitToTexture();
  uint32_t color() const { return m_rgb; }
  // Multiplies with the picture.
  void setColor(uint32_t rgb);
  // Shows a part of the picture, in parts of its width and height, in the whole rectangle.
  void setTexturePart(const Rect& part);

  Rect boundsThrough(const Matrix& matrix) const override { return matrix.apply(Rect{0, 0, m_width, m_height}); }
  void draw(Painter& painter) override;

 private:
  friend class QuadBatch;

  // Where the untrimmed picture lies in the image.
  Rect pictureRect() const;

  Ref<Texture> m_texture;
  double m_width = 0, m_height = 0;
  uint32_t m_rgb = 0xFFFFFF;
  Rect m_part{0, 0, 1, 1};
};

// Many textured rectangles as one object: a sliced frame, a line of text. They are added as copies of images, with
// their place, tint and alpha; textures may differ.
class QuadBatch : public DisplayObject {
 public:
  void add(const Image& image) { add(image, image.matrix()); }
  void add(const Image& image, const Matrix& matrix, double alpha = 1);
  void add(const Quad& quad);
  // A piece of a texture, in parts of it, in a rectangle of the batch.
  void add(Texture* texture, const Rect& part, const Rect& rect, uint32_t rgb = 0xFFFFFF, double alpha = 1);
  void reset();
  int cquad() const { return int(m_rgquad.size()); }
  // Tints all of them anew.
  void setColor(uint32_t rgb);

  Rect boundsThrough(const Matrix& matrix) const override;
  void draw(Painter& painter) override;

 private:
  struct Piece {
    Ref<Texture> texture;
    Matrix matrix;
    Rect rect;
    TextureMap map;
    uint32_t rgb;
    double alpha;
  };
  void add(Piece piece);

  std::vector<Piece> m_rgquad;
  Rect m_bounds;
};

}  // namespace glaze
