#pragma once

#include "display/SpriteX.h"
#include "platform/glaze/Shapes.h"

namespace display {

class SpriteSlice;
class TexturesSlice;

// Where a texture is cut (3- or 9-slice scaling) so that it can be stretched without distorting its border.
class SliceBase {
 public:
  virtual ~SliceBase() = default;
  virtual Ref<TexturesSlice> buildTextures(glaze::Texture* texture) const = 0;

  const double pctScale;   // the scale of what isn't stretched: corners, ends and tiles
  const bool fTileMiddle;  // the middle is repeated instead of stretched
  const bool fTileEdges;   // the same for the four edges of a `Slice9`

 protected:
  SliceBase(double pctScale, bool fTileMiddle, bool fTileEdges)
      : pctScale(pctScale), fTileMiddle(fTileMiddle), fTileEdges(fTileEdges) {}
};

// Cuts a texture into two ends and a middle, along one axis.
class Slice3 : public SliceBase {
 public:
  // `duInsetStretchEdges` is the width of the strip that is left out on both long sides.
  Slice3(double marginLeadingEdge, double marginTrailingEdge, bool fHorizontal = true, double pctScale = 1,
         bool fTileMiddle = false, bool fTileEdges = false, double duInsetStretchEdges = 0)
      : SliceBase(pctScale, fTileMiddle, fTileEdges),
        marginLeadingEdge(marginLeadingEdge),
        marginTrailingEdge(marginTrailingEdge),
        fHorizontal(fHorizontal),
        duInsetStretchEdges(duInsetStretchEdges) {}
  Ref<TexturesSlice> buildTextures(glaze::Texture* texture) const override;

  const double marginLeadingEdge, marginTrailingEdge;
  const bool fHorizontal;
  const double duInsetStretchEdges;
};

// Cuts a texture into four corners, four edges and a middle.
class Slice9 : public SliceBase {
 public:
  Slice9(double marginLeft, double marginTop, double marginRight, double marginBottom, double pctScale = 1,
         bool fTileMiddle = false, bool fTileEdges = false)
      : SliceBase(pctScale, fTileMiddle, fTileEdges),
        marginLeft(marginLeft),
        marginTop(marginTop),
        marginRight(marginRight),
        marginBottom(marginBottom) {}
  Ref<TexturesSlice> buildTextures(glaze::Texture* texture) const override;

  const double marginLeft, marginTop, marginRight, marginBottom;
};

// The pieces of one texture. They are views of it and live as long as it does.
class TexturesSlice : public virtual Object {
 public:
  // The size of a sprite that shows the pieces unstretched.
  const double widthTotal, heightTotal;
  virtual Ref<SpriteSlice> buildSprite(double width = -1, double height = -1, bool fFlipHorizontal = false,
                                       bool fFlipVertical = false) = 0;

 protected:
  TexturesSlice(double widthTotal, double heightTotal) : widthTotal(widthTotal), heightTotal(heightTotal) {}
};

class TexturesSlice3 : public TexturesSlice {
 public:
  TexturesSlice3(glaze::Texture* texture, const Slice3& slice3);
  Ref<SpriteSlice> buildSprite(double width, double height, bool fFlipHorizontal, bool fFlipVertical) override;

  const Slice3 slice3;
  Ref<glaze::Texture> textureLeadingEdge, textureMiddle, textureTrailingEdge;
};

class TexturesSlice9 : public TexturesSlice {
 public:
  TexturesSlice9(glaze::Texture* texture, const Slice9& slice9);
  Ref<SpriteSlice> buildSprite(double width, double height, bool fFlipHorizontal, bool fFlipVertical) override;

  const Slice9 slice9;
  // The pieces row by row from the top left; null for an empty one.
  Ref<glaze::Texture> rgtexture[9];
};

// Draws a sliced texture at any size. `width()` is the size that was set, whatever the pieces measure; they are rebuilt
// when the sprite is drawn.
class SpriteSlice : public glaze::Container, public Validating, public Colorable {
 public:
  double width() const override { return m_width; }
  void setWidth(double width) override;
  double height() const override { return m_height; }
  void setHeight(double height) override;

  TexturesSlice* texturesSlice() const { return m_texturesSlice; }
  // Shows the pieces of another texture, with the first one's scale and tiling.
  void setTexturesSlice(TexturesSlice* texturesSlice);
  uint32_t color() const { return m_rgb; }
  void setColor(uint32_t rgb) override;

  bool fValid() const override { return m_fValid; }
  void validate() override;
  DisplayObject* hitTest(Point point, bool fForTouch = false) override;
  void draw(glaze::Painter& painter) override;
  Rect boundsThrough(const Matrix& matrix) const override;

 protected:
  SpriteSlice(TexturesSlice* texturesSlice, double width, double height, bool fFlipHorizontal, bool fFlipVertical);
  virtual void addPieces() = 0;
  // Adds a piece that fills the rectangle: stretched, or repeated at `pctTileScale`, if that isn't 0.
  void addPiece(glaze::Texture* texture, const Rect& rect, double pctTileScale = 0);
  void invalidate();

  double m_width, m_height;

 private:
  Ref<TexturesSlice> m_texturesSlice;
  Ref<glaze::QuadBatch> m_batch;
  uint32_t m_rgb = 0xFFFFFF;
  const bool m_fFlipHorizontal, m_fFlipVertical;
  bool m_fValid = false;
};

class SpriteSlice3 : public SpriteSlice {
 public:
  explicit SpriteSlice3(TexturesSlice3* textures, double width = -1, double height = -1, bool fFlipHorizontal = false,
                        bool fFlipVertical = false);

 protected:
  void addPieces() override;

 private:
  const Slice3 m_slice3;
};

class SpriteSlice9 : public SpriteSlice {
 public:
  explicit SpriteSlice9(TexturesSlice9* textures, double width = -1, double height = -1, bool fFlipHorizontal = false,
                        bool fFlipVertical = false);

 protected:
  void addPieces() override;

 private:
  const Slice9 m_slice9;
};

// Fills a rectangle by repeating one texture; the last row and column are cut, not squashed.
class SpriteTiled : public glaze::Container, public Validating, public Colorable {
 public:
  // The insets are cut off the texture's edges.
  explicit SpriteTiled(glaze::Texture* texture, double width = -1, double height = -1, double pctScale = 1,
                       double dxInset = 0, double dyInset = 0);

  double width() const override { return m_width; }
  void setWidth(double width) override;
  double height() const override { return m_height; }
  void setHeight(double height) override;
  void setColor(uint32_t rgb) override;

  bool fValid() const override { return m_fValid; }
  void validate() override;
  DisplayObject* hitTest(Point point, bool fForTouch = false) override;
  void draw(glaze::Painter& painter) override;
  Rect boundsThrough(const Matrix& matrix) const override { return matrix.apply(Rect{0, 0, m_width, m_height}); }

 private:
  Ref<glaze::Texture> m_texture;
  Ref<glaze::QuadBatch> m_batch;
  double m_width, m_height;
  const double m_pctScale;
  uint32_t m_rgb = 0xFFFFFF;
  bool m_fValid = false;
};

}  // namespace display
