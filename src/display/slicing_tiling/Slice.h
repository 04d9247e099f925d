#pragma once

#include "display/SpriteX.h"
#include "platform/glaze/Shapes.h"

namespace display {

class SpriteSlice;
class TexturesSlice;

// Where a texture is cut so that it can be stretched without spoiling its border.
class SliceBase {
 public:
  virtual ~SliceBase() = default;
  virtual Ref<TexturesSlice> buildTextures(glaze::Texture* texture) const = 0;

  const double pctScale;   // of what isn't stretched: corners, ends and tiles
  const bool fTileMiddle;  // repeated instead of stretched
  const bool fTileEdges;   // the same for the edges of nine pieces

 protected:
  SliceBase(double pctScale, bool fTileMiddle, bool fTileEdges)
      : pctScale(pctScale), fTileMiddle(fTileMiddle), fTileEdges(fTileEdges) {}
};

// Two ends and a middle, along one axis.
class Slice3 : public SliceBase {
 public:
  // `duInsetStretchEdges`: a strip that is left out on both long sides.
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

// Four corners, four edges and a middle.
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
  // The size of a sprite that shows them unstretched.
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
  // Row by row from the top left. A piece that would be empty is none.
  Ref<glaze::Texture> rgtexture[9];
};

// Draws sliced textures at any size. The size that it was given is its size; everything else is rebuilt when it is
// drawn.
class SpriteSlice : public glaze::Container, public Validating, public Colorable {
 public:
  double width() const override { return m_width; }
  void setWidth(double width) override;
  double height() const override { return m_height; }
  void setHeight(double height) override;

  TexturesSlice* texturesSlice() const { return m_texturesSlice; }
  // Another texture's pieces, drawn with the first one's scale and tiles.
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
  // The piece in this rectangle: whole, or repeated at `pctTileScale`, if that isn't 0.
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
  // The insets cut off the texture's edges.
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
