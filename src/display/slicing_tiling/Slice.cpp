/*
 * Draws a texture at any size, either cut into three or nine pieces or repeated as tiles. A
 * `SliceBase` cuts the texture into a `TexturesSlice`, which holds the pieces and builds sprites
 * that show them. Size setters store the value and clear `m_fValid`; `validate()` then refills the
 * `QuadBatch`, and `draw()` and `hitTest()` call it before they use the quads. A sliced sprite
 * leaves its layout to the subclass's `addPieces()`, which hands rectangles to `addPiece()`.
 * Repeated pieces and `SpriteTiled` share `addTiles()`.
 */
#include "display/slicing_tiling/Slice.h"

#include <algorithm>
#include <cmath>

#include "base/Error.h"
#include "platform/glaze/Painter.h"

namespace display {

using glaze::QuadBatch;
using glaze::SubTexture;
using glaze::Texture;

namespace slice_cpp {

// Returns the piece between the given edges, or null if it is empty. Edges count from the top left
// of the stored part, so a trimmed border lies below 0 or beyond the width and height.
Ref<Texture> cut(Texture* texture, double left, double top, double right, double bottom) {
  // Written as a negation so that NaN edges give null too.
  if (!(right > left && bottom > top)) return nullptr;
  if (!texture->fTrimmed()) return make<SubTexture>(texture, Rect{left, top, right - left, bottom - top});
  // A piece of a trimmed texture keeps its full size, and is transparent where the border was trimmed.
  double x = std::max(left, 0.), y = std::max(top, 0.);
  // With a stored width of 30 and a frame from -5 to 35, the edges -5 and 5 give a region from 0
  // to 5, and below a frame that starts at -5 and is 10 wide.
  Rect region{x, y, std::min(right, texture->width()) - x, std::min(bottom, texture->height()) - y};
  if (region.fEmpty()) return nullptr;
  return make<SubTexture>(texture, region, Rect{left - x, top - y, right - left, bottom - top});
}

// Adds one quad per tile, from the top left. A rectangle without a positive size gets no rows or
// columns, so nothing is added.
void addTiles(QuadBatch& batch, Texture* texture, const Rect& rect, double pctTileScale, uint32_t rgb) {
  double widthTile = texture->width() * pctTileScale, heightTile = texture->height() * pctTileScale;
  if (!(widthTile > 0 && heightTile > 0)) return;
  // Rounded up, so that a part of a tile gets a quad too: 100 wide with tiles of 40 gives
  // ceil(2.5) = 3 columns.
  int crow = int(std::ceil(rect.height / heightTile)), ccol = int(std::ceil(rect.width / widthTile));
  for (int row = 0; row < crow; ++row) {
    for (int col = 0; col < ccol; ++col) {
      double dx = col * widthTile, dy = row * heightTile;
      // In that example the last tile starts at 80 and is 20 wide, and the fraction 20 / 40 makes
      // it sample the left half of the texture.
      double width = std::min(widthTile, rect.width - dx), height = std::min(heightTile, rect.height - dy);
      batch.add(texture, {0, 0, width / widthTile, height / heightTile}, {rect.x + dx, rect.y + dy, width, height},
                rgb);
    }
  }
}

}  // namespace slice_cpp

// The result keeps a copy of this slice, so the slice may be a temporary.
Ref<TexturesSlice> Slice3::buildTextures(Texture* texture) const {
  return make<TexturesSlice3>(texture, *this);
}
Ref<TexturesSlice> Slice9::buildTextures(Texture* texture) const {
  return make<TexturesSlice9>(texture, *this);
}

// Cuts at `lead` and `length - trail`: a length of 100 with margins of 20 and 30 gives 0 to 20, 20
// to 70 and 70 to 100. Pieces without an area stay null, and `addPiece()` skips them.
TexturesSlice3::TexturesSlice3(Texture* texture, const Slice3& slice3)
    : TexturesSlice(texture->width(), texture->height()), slice3(slice3) {
  double inset = slice3.duInsetStretchEdges;
  double length = slice3.fHorizontal ? widthTotal : heightTotal, across = slice3.fHorizontal ? heightTotal : widthTotal;
  double lead = std::max(1., slice3.marginLeadingEdge), trail = std::max(1., slice3.marginTrailingEdge);
  auto piece = [&](double from, double to) -> Ref<Texture> {
    if (!(to > from && across > 2 * inset)) return nullptr;
    Rect region{from, inset, to - from, across - 2 * inset};
    // The region was computed as for a horizontal slice; swapping its axes makes it fit a vertical
    // one.
    if (!slice3.fHorizontal) region = {region.y, region.x, region.height, region.width};
    return make<SubTexture>(texture, region);
  };
  textureLeadingEdge = piece(0, lead);
  textureMiddle = piece(lead, length - trail);
  textureTrailingEdge = piece(length - trail, length);
}

Ref<SpriteSlice> TexturesSlice3::buildSprite(double width, double height, bool fFlipHorizontal, bool fFlipVertical) {
  return make<SpriteSlice3>(this, width, height, fFlipHorizontal, fFlipVertical);
}

// Cuts are measured from the frame, the size before trimming, so margins mean the same for trimmed
// textures. If margins meet or overlap, the middle column or row is empty and its pieces are null.
TexturesSlice9::TexturesSlice9(Texture* texture, const Slice9& slice9)
    : TexturesSlice(texture->frame().width, texture->frame().height), slice9(slice9) {
  const Rect& frame = texture->frame();
  double x[4] = {frame.x, std::max(frame.x + slice9.marginLeft, frame.x + 1),
                 std::min(frame.right() - slice9.marginRight, frame.right() - 1), frame.right()};
  double y[4] = {frame.y, std::max(frame.y + slice9.marginTop, frame.y + 1),
                 std::min(frame.bottom() - slice9.marginBottom, frame.bottom() - 1), frame.bottom()};
  for (int i = 0; i < 9; ++i) {
    int column = i % 3, row = i / 3;
    rgtexture[i] = slice_cpp::cut(texture, x[column], y[row], x[column + 1], y[row + 1]);
  }
}

Ref<SpriteSlice> TexturesSlice9::buildSprite(double width, double height, bool fFlipHorizontal, bool fFlipVertical) {
  return make<SpriteSlice9>(this, width, height, fFlipHorizontal, fFlipVertical);
}

// Cuts the texture anew on each call. To share one cut between sprites, keep the result of
// `buildTextures()` and call `buildSprite()` on it repeatedly.
Ref<SpriteSlice> SpriteXAbstract::mkSlice(const std::string& txname, const SliceBase& slice, double width,
                                          double height, bool fFlipHorizontal, bool fFlipVertical) {
  return slice.buildTextures(mkTexture(txname))->buildSprite(width, height, fFlipHorizontal, fFlipVertical);
}

// A negative size takes the unstretched one. The batch can't be filled here, since `addPieces()`
// is still pure virtual; the subclasses call `validate()` in their own constructors.
SpriteSlice::SpriteSlice(TexturesSlice* texturesSlice, double width, double height, bool fFlipHorizontal,
                         bool fFlipVertical)
    : m_width(width < 0 ? texturesSlice->widthTotal : width),
      m_height(height < 0 ? texturesSlice->heightTotal : height),
      m_texturesSlice(texturesSlice),
      m_batch(make<QuadBatch>()),
      m_fFlipHorizontal(fFlipHorizontal),
      m_fFlipVertical(fFlipVertical) {
  addChild(m_batch);
  if (fFlipHorizontal) m_batch->setScaleX(-1);
  if (fFlipVertical) m_batch->setScaleY(-1);
}

void SpriteSlice::invalidate() {
  m_fValid = false;
  changed();
}

void SpriteSlice::setWidth(double width) {
  if (width == m_width) return;
  m_width = width;
  invalidate();
}

void SpriteSlice::setHeight(double height) {
  if (height == m_height) return;
  m_height = height;
  invalidate();
}

// The new pieces must be of the same kind, three or nine, because `addPieces()` casts them without
// a check.
void SpriteSlice::setTexturesSlice(TexturesSlice* texturesSlice) {
  if (texturesSlice == m_texturesSlice.get()) return;
  m_texturesSlice = texturesSlice;
  invalidate();
}

void SpriteSlice::setColor(uint32_t rgb) {
  m_rgb = rgb;
  invalidate();
}

void SpriteSlice::validate() {
  if (m_fValid) return;
  m_fValid = true;
  m_batch->reset();
  // A mirrored batch runs backwards from its position, so it starts at the far side: at a width of
  // 200, a piece from 0 to 20 appears from 180 to 200.
  m_batch->setPosition(m_fFlipHorizontal ? m_width : 0, m_fFlipVertical ? m_height : 0);
  if (m_width > 0 && m_height > 0) addPieces();
}

glaze::DisplayObject* SpriteSlice::hitTest(Point point, bool fForTouch) {
  validate();  // needed here too, since a transparent sprite is never drawn
  return glaze::Container::hitTest(point, fForTouch);
}

void SpriteSlice::draw(glaze::Painter& painter) {
  validate();
  // The sprite's edges are moved onto whole pixels: a thin border would else be smeared over two of them, or missing.
  if (painter.fUpright() && m_width > 0 && m_height > 0) {
    glaze::Painter::State state = painter.state();
    // Rounds both ends and derives the scale from them: an offset of 10.3 and a length of 100 at
    // scale 0.333 end at 43.6, so the sprite runs from 10 to 44 at scale 0.34.
    auto snap = [](double length, double& scale, double& offset) {
      double from = std::floor(offset + 0.5), to = std::floor(offset + length * scale + 0.5);
      // A very thin sprite may have both ends on the same pixel edge; snapping would make its
      // scale 0 and hide it.
      if (from == to) return;
      offset = from;
      scale = (to - from) / length;
    };
    snap(m_width, state.matrix.a, state.matrix.tx);
    snap(m_height, state.matrix.d, state.matrix.ty);
    painter.setState(state);
  }
  glaze::Container::draw(painter);
}

// Uses the size that was set, not the quads, so the bounds are right even before the next
// `validate()`.
Rect SpriteSlice::boundsThrough(const Matrix& matrix) const {
  return matrix.apply(Rect{0, 0, m_width, m_height});
}

void SpriteSlice::addPiece(Texture* texture, const Rect& rect, double pctTileScale) {
  if (!texture || rect.fEmpty()) return;
  if (pctTileScale > 0) return slice_cpp::addTiles(*m_batch, texture, rect, pctTileScale, m_rgb);
  // `rect` is for the piece with its trimmed, transparent border.
  const Rect& frame = texture->frame();
  double xScale = rect.width / frame.width, yScale = rect.height / frame.height;
  // A stretched piece samples only up to the middle of its outermost pixels, or its neighbours would shine through.
  double dxPixel = 1 / (texture->width() * texture->pixelsPerUnit());
  double dyPixel = 1 / (texture->height() * texture->pixelsPerUnit());
  // In fractions of the piece: at 40 pixels across, one pixel is 0.025, so a stretched piece
  // samples from 0.0125 to 0.9875. A piece one pixel wide samples just its centre.
  Rect part{0, 0, 1, 1};
  if (xScale > 1 && dxPixel <= 1) part.x = dxPixel / 2, part.width = 1 - dxPixel;
  if (yScale > 1 && dyPixel <= 1) part.y = dyPixel / 2, part.height = 1 - dyPixel;
  // Places the stored part within `rect`: if the frame starts at -5 and is 10 wide, and `rect` is
  // 20 wide, the scale is 2 and the stored 5 units start at 10 and take up 10.
  m_batch->add(
      texture, part,
      {rect.x - frame.x * xScale, rect.y - frame.y * yScale, texture->width() * xScale, texture->height() * yScale},
      m_rgb);
}

SpriteSlice3::SpriteSlice3(TexturesSlice3* textures, double width, double height, bool fFlipHorizontal,
                           bool fFlipVertical)
    : SpriteSlice(textures, width, height, fFlipHorizontal, fFlipVertical), m_slice3(textures->slice3) {
  // Has to follow the initialisation of `m_slice3`, which `addPieces()` reads.
  validate();
}

void SpriteSlice3::addPieces() {
  const auto& textures = static_cast<const TexturesSlice3&>(*texturesSlice());
  bool fHorizontal = textures.slice3.fHorizontal;
  auto lengthOf = [&](const Ref<Texture>& texture) {
    return !texture ? 0 : fHorizontal ? texture->width() : texture->height();
  };
  double length = fHorizontal ? m_width : m_height, across = fHorizontal ? m_height : m_width;
  double lead = lengthOf(textures.textureLeadingEdge), trail = lengthOf(textures.textureTrailingEdge);
  // Ends that don't fit shrink together: 20 and 30 in a length of 40 give 0.8, so 16 and 24, with
  // an empty middle. If the pieces are null, dividing by 0 gives infinity and `pctScale` wins.
  double scale = std::min(m_slice3.pctScale, length / (lead + trail));
  double middle = lead * scale, end = length - trail * scale;
  auto add = [&](const Ref<Texture>& texture, double from, double to, double pctTileScale) {
    addPiece(texture, fHorizontal ? Rect{from, 0, to - from, across} : Rect{0, from, across, to - from}, pctTileScale);
  };
  add(textures.textureLeadingEdge, 0, middle, 0);
  add(textures.textureTrailingEdge, end, length, 0);
  add(textures.textureMiddle, middle, end, m_slice3.fTileMiddle ? m_slice3.pctScale : 0);
}

SpriteSlice9::SpriteSlice9(TexturesSlice9* textures, double width, double height, bool fFlipHorizontal,
                           bool fFlipVertical)
    : SpriteSlice(textures, width, height, fFlipHorizontal, fFlipVertical), m_slice9(textures->slice9) {
  validate();
}

// Margins come from the current pieces, as they must match the cut; scale and tiling come from
// `m_slice9`, fixed at construction.
void SpriteSlice9::addPieces() {
  const auto& textures = static_cast<const TexturesSlice9&>(*texturesSlice());
  // Borders are at least 1 wide, as they were when the texture was cut.
  double left = std::max(1., textures.slice9.marginLeft), right = std::max(1., textures.slice9.marginRight);
  double top = std::max(1., textures.slice9.marginTop), bottom = std::max(1., textures.slice9.marginBottom);
  // One scale for both axes keeps the corners in proportion. Margins of 10 in a size of 15 by 60
  // give min(1, 0.75, 3) = 0.75, so the corners are 7.5 each way and the middle column is empty.
  double scale = std::min({m_slice9.pctScale, m_width / (left + right), m_height / (top + bottom)});
  double x[4] = {0, left * scale, m_width - right * scale, m_width};
  double y[4] = {0, top * scale, m_height - bottom * scale, m_height};
  for (int i = 0; i < 9; ++i) {
    int column = i % 3, row = i / 3;
    bool fCorner = column != 1 && row != 1;
    bool fTiled = i == 4 ? m_slice9.fTileMiddle : !fCorner && m_slice9.fTileEdges;
    addPiece(textures.rgtexture[i], {x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]},
             fTiled ? m_slice9.pctScale : 0);
  }
}

// A negative size takes that of the whole texture, before the insets and without `pctScale`.
SpriteTiled::SpriteTiled(Texture* texture, double width, double height, double pctScale, double dxInset, double dyInset)
    : m_texture(texture), m_batch(make<QuadBatch>()), m_pctScale(pctScale) {
  if (!texture) throw Error("invalid texture");
  if (!(pctScale > 0)) throw Error("invalid pct scale");
  m_width = width < 0 ? texture->width() : width;
  m_height = height < 0 ? texture->height() : height;
  if (dxInset != 0 || dyInset != 0) {
    // The tiles repeat what is left: a width of 100 with an inset of 5 gives tiles of 90, times
    // the scale.
    m_texture = make<SubTexture>(
        texture, Rect{dxInset, dyInset, texture->width() - 2 * dxInset, texture->height() - 2 * dyInset});
  }
  addChild(m_batch);
}

void SpriteTiled::setWidth(double width) {
  if (width == m_width) return;
  m_width = width;
  m_fValid = false;
  changed();
}

void SpriteTiled::setHeight(double height) {
  if (height == m_height) return;
  m_height = height;
  m_fValid = false;
  changed();
}

// Recolours the quads in place. If they are stale, the next `validate()` uses `m_rgb`, so both
// ways give the same colour.
void SpriteTiled::setColor(uint32_t rgb) {
  m_rgb = rgb;
  m_batch->setColor(rgb);
}

// The constructor doesn't call this, so the batch stays empty until the first draw, hit test or
// direct call.
void SpriteTiled::validate() {
  if (m_fValid) return;
  m_fValid = true;
  m_batch->reset();
  slice_cpp::addTiles(*m_batch, m_texture, {0, 0, m_width, m_height}, m_pctScale, m_rgb);
}

glaze::DisplayObject* SpriteTiled::hitTest(Point point, bool fForTouch) {
  validate();  // needed here too, since a transparent sprite is never drawn
  return glaze::Container::hitTest(point, fForTouch);
}

void SpriteTiled::draw(glaze::Painter& painter) {
  validate();
  glaze::Container::draw(painter);
}

}  // namespace display
