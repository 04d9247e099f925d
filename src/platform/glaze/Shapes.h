#pragma once

#include <vector>

#include "platform/glaze/DisplayObject.h"
#include "platform/glaze/Texture.h"

namespace glaze {

// A rectangle in one colour, or with one for each corner. With alpha 0, it makes an area touchable.
class Quad : public DisplayObject {
 public:
  Quad(double width, double height, uint32_t rgb = 0xFFFFFF, double alpha = 1);

  uint32_t color() const { return m_rgcolor[0]; }
  void setColor(uint32_t rgb);
  // Corners: 0 is top left, 1 top right, 2 bottom left, 3 bottom right.
  void setCornerColor(int icorner, uint32_t rgb, double alpha = 1);
  // Sets the rectangle's own size, without changing the scale.
  void setSize(double width, double height);

  Rect boundsThrough(const Matrix& matrix) const override { return matrix.apply(Rect{0, 0, m_width, m_height}); }
  void draw(Painter& painter) override;

 private:
  double m_width, m_height;
  uint32_t m_rgcolor[4];
  double m_rgalpha[4] = {1, 1, 1, 1};
};

// A rectangle with a texture. Its size includes the picture's transparent border, even if that was trimmed.
class Image : public DisplayObject {
 public:
  explicit Image(Texture* texture);

  Texture* texture() const { return m_texture; }
  // The image keeps its size; `fitToTexture` sets it to the texture's.
  void setTexture(Texture* texture);
  void fitToTexture();
  uint32_t color() const { return m_rgb; }
  // The tint: the picture is multiplied by this colour.
  void setColor(uint32_t rgb);
  // Shows only a part of the texture, given as fractions of its width and height, in the whole rectangle.
  void setTexturePart(const Rect& part);

  Rect boundsThrough(const Matrix& matrix) const override { return matrix.apply(Rect{0, 0, m_width, m_height}); }
  void draw(Painter& painter) override;

 private:
  friend class QuadBatch;

  // The place of the untrimmed picture in the image.
  Rect pictureRect() const;

  Ref<Texture> m_texture;
  double m_width = 0, m_height = 0;
  uint32_t m_rgb = 0xFFFFFF;
  Rect m_part{0, 0, 1, 1};
};

// Many rectangles with textures as one object, such as a sliced frame or a line of text. Images are copied with their
// place, tint and alpha, and may have different textures.
class QuadBatch : public DisplayObject {
 public:
  void add(const Image& image) { add(image, image.matrix()); }
  void add(const Image& image, const Matrix& matrix, double alpha = 1);
  void add(const Quad& quad);
  // Adds a part of a texture, given as fractions of its size, in a rectangle of the batch.
  void add(Texture* texture, const Rect& part, const Rect& rect, uint32_t rgb = 0xFFFFFF, double alpha = 1);
  void reset();
  int cquad() const { return int(m_rgquad.size()); }
  // Sets the tint of all rectangles.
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
