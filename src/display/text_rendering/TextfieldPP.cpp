/*
 * Lays a text out, or composes it from a bitmap font, and draws it with its border. show() drops
 * the previous text's picture and picks one of three ways: letters of a registered BitmapFont go
 * into `m_quadbatch`, a text with effects gets a `Painted`, and other text is left to GlyphText.
 * draw() tells the ways apart by which of these two members is set, so show() must clear what the
 * new text doesn't use. Layout works in pixels, while the hit area and the text bounds are kept in
 * design units.
 */
#include "display/text_rendering/TextfieldPP.h"

#include <algorithm>
#include <cmath>

#include "platform/glaze/BitmapFont.h"
#include "platform/glaze/Gpu.h"
#include "platform/glaze/Painter.h"
#include "platform/glaze/Shapes.h"

namespace display {

using platform::Effect;
using platform::TextAlign;
using platform::TextLayout;
using platform::TextValign;

namespace textfieldPP_cpp {

// How far the text moves away from the edge that it is aligned to, so that its effects have room there. `first` and
// `last` are how far the effects reach, counted from the text's beginning. Centred text doesn't move.
double roomAtEdge(double first, double last, double length, bool fFirstEdge, bool fLastEdge) {
  // Effects that begin 6 pixels before the text, at -6, move it 6 pixels inwards.
  if (fFirstEdge && first < 0) return -first;
  if (fLastEdge && first > 0) return -(last - length);
  return 0;
}

// How far the effects reach beyond the text, to all sides.
int margin(const std::vector<Effect>& rgeffect) {
  double margin = 0;
  for (const Effect& effect : rgeffect) {
    // The effect that reaches furthest decides; the reaches aren't added up. A blur of 8 by 4 at a
    // distance of -3 needs 8 + 3 = 11 pixels. The limit of 1000 below keeps extreme effects from
    // making the picture huge.
    margin = std::max(margin, std::max(effect.blurX, effect.blurY) + std::fabs(effect.distance));
  }
  return int(std::ceil(std::min(margin, 1000.)));
}

}  // namespace textfieldPP_cpp

// Filled in two steps: layOut() sets the effects, the box and the offsets, and the first draw()
// makes the texture, which is null until then.
struct TextfieldPP::Painted {
  void place(TextAlign align, TextValign valign, double width, double height);
  void draw(const TextLayout& layout);

  std::vector<Effect> rgeffect;  // in pixels of the layout
  Rect rcBox;                    // in pixels of the layout
  int dx = 0, dy = 0;
  Ref<glaze::GpuTexture> texture;
  Rect rcTexture;
};

// Moves the text so that its effects have room at the edge it is aligned to. For text on the left,
// an effect at a distance of 10 and an angle of 180 degrees, without blur, reaches to -10, so `dx`
// becomes 10.
void TextfieldPP::Painted::place(TextAlign align, TextValign valign, double width, double height) {
  Rect reach;
  for (const Effect& effect : rgeffect) {
    double dxMargin = 1.33 * effect.blurX, dyMargin = 1.33 * effect.blurY, radAngle = effect.degAngle * M_PI / 180;
    reach = reach.united({std::cos(radAngle) * effect.distance - dxMargin / 2,
                          std::sin(radAngle) * effect.distance - dyMargin / 2, width + dxMargin, height + dyMargin});
  }
  using textfieldPP_cpp::roomAtEdge;
  dx = int(roomAtEdge(reach.x, reach.right(), width, align == TextAlign::Left, align == TextAlign::Right));
  // `dy` already holds the shift for the vertical alignment, so the room is added to it. A second
  // call would add it twice.
  dy += int(roomAtEdge(reach.y, reach.bottom(), height, valign == TextValign::Top, valign == TextValign::Bottom));
}

void TextfieldPP::Painted::draw(const TextLayout& layout) {
  int margin = textfieldPP_cpp::margin(rgeffect);
  // The margin is added on all sides so that the effects aren't cut off: a box of 200 by 40 with a
  // margin of 11 needs 222 by 62 pixels.
  platform::Picture picture(int(rcBox.width) + 2 * margin, int(rcBox.height) + 2 * margin);
  layout.draw(picture, margin + dx, margin + dy);
  for (const Effect& effect : rgeffect) applyEffect(picture, effect);
  // Starting at minus the margin puts the box's corner back at the origin. The rectangle is set
  // before the picture may be reduced, so a reduced one is stretched to the full size when drawn.
  rcTexture = {-double(margin), -double(margin), double(picture.width()), double(picture.height())};
  // A picture too large for a texture is reduced, and so less sharp.
  double shrink = glaze::Gpu::current()->largestTexture() / std::max(rcTexture.width, rcTexture.height);
  if (shrink < 1) picture = picture.scaled(int(rcTexture.width * shrink), int(rcTexture.height * shrink));
  if (!picture.fEmpty()) texture = glaze::GpuTexture::fromPicture(picture);
}

// Constructor and destructor are defined here because `Painted` is incomplete in the header, and
// the unique_ptr needs the whole type to delete it.
TextfieldPP::TextfieldPP() = default;
TextfieldPP::~TextfieldPP() = default;

void TextfieldPP::show(std::string_view st, const Look& look, double width, double height, double pctTextureScale) {
  m_color = look.format.color;
  m_fBorder = look.fBorder;
  if (m_painted && m_painted->texture) m_painted->texture->dispose();
  m_painted = nullptr;
  if (const glaze::BitmapFont* font = glaze::BitmapFont::getBitmapFont(look.format.stFont)) {
    compose(*font, st, look, width, height);
  } else {
    // A batch left from an earlier text would be drawn instead of this one.
    m_quadbatch = nullptr;
    layOut(st, look, width, height, pctTextureScale);
  }
  changed();
}

void TextfieldPP::layOut(std::string_view st, const Look& look, double width, double height, double scale) {
  bool fFollowsWidth = width < 0, fFollowsHeight = height < 0;
  double w = fFollowsWidth ? TextLayout::kUnbounded : width * scale;
  double h = fFollowsHeight ? TextLayout::kUnbounded : height * scale;
  platform::TextFormat format = look.format;
  format.size *= scale;
  format.leading *= scale;
  format.letterSpacing *= scale;
  // Without a given width there is nothing to align the lines to.
  if (fFollowsWidth) format.align = TextAlign::Left;
  TextValign valign = fFollowsHeight ? TextValign::Top : look.valign;
  TextLayout::Wrap wrap = look.fWrap && !fFollowsWidth ? TextLayout::Wrap::Words : TextLayout::Wrap::None;

  constexpr double kSmallestSize = 5, kBorder = 2 * TextLayout::kInset;
  // Without fAutoScale one pass is enough. Otherwise the size falls by one pixel at a time, so 7.5
  // goes through 6.5 and 5.5 to 5, where the loop ends even if the text still doesn't fit. A text
  // that starts below 5 keeps its size.
  for (;; format.size = std::max(format.size - 1, kSmallestSize)) {
    if (look.fHtmlText) {
      layout().setHtml(st, format, w, wrap, scale);
    } else {
      layout().setText(st, format, w, wrap);
    }
    bool fFits = layout().width() <= std::floor(w) - kBorder && layout().height() <= std::floor(h) - kBorder;
    if (!look.fAutoScale || fFits || format.size <= kSmallestSize) break;
  }

  double tw = layout().width(), th = layout().height();
  // A side that follows the text is measured only now, after the layout: a text 100.2 wide gets a
  // box of 106.
  if (fFollowsWidth) w = std::ceil(tw + 5);
  if (fFollowsHeight) h = std::ceil(th + 4);
  w = std::max(w, 1.), h = std::max(h, 1.);
  double inset = TextLayout::kInset;
  double x = format.align == TextAlign::Left     ? inset
             : format.align == TextAlign::Center ? (w - tw) / 2
                                                 : w - tw - inset;
  double y = valign == TextValign::Top ? inset : valign == TextValign::Center ? (h - th) / 2 : h - th - inset;
  Rect rcBox{0, 0, std::floor(w), std::floor(h)};
  // Counted in whole pixels from where text at the top begins, so it is 0 for that alignment.
  int dy = int(y) - int(inset);

  if (!look.rgeffect.empty()) {
    m_painted = std::make_unique<Painted>();
    m_painted->rcBox = rcBox;
    m_painted->dy = dy;
    for (Effect effect : look.rgeffect) {
      // `effect` is a copy, so the caller's look keeps its design units.
      effect.blurX *= scale, effect.blurY *= scale, effect.distance *= scale;
      m_painted->rgeffect.push_back(effect);
    }
    m_painted->place(format.align, valign, tw, th);
    // `y` already includes the alignment, so only what place() has added is passed on: if `dy`
    // grew from 10 to 14, the text moves by 4.
    x += m_painted->dx, y += m_painted->dy - dy;
  }
  m_hitArea = {0, 0, rcBox.width / scale, rcBox.height / scale};
  m_textBounds = {x / scale, y / scale, tw / scale, th / scale};
  laidOut(scale, dy, rcBox);
}

void TextfieldPP::compose(const glaze::BitmapFont& font, std::string_view st, const Look& look, double width,
                          double height) {
  if (m_quadbatch) {
    m_quadbatch->reset();
  } else {
    m_quadbatch = make<glaze::QuadBatch>();
  }
  const platform::TextFormat& format = look.format;
  font.fill(*m_quadbatch, st,
            {.width = width,
             .height = height,
             .size = format.size,
             .color = format.color,
             .align = width < 0 ? TextAlign::Left : format.align,
             .valign = height < 0 ? TextValign::Top : look.valign,
             .fAutoScale = look.fAutoScale,
             .fKerning = format.fKerning,
             .leading = format.leading});
  // The bounds exist only once the letters are in the batch, and a side that follows the text
  // takes its length from them.
  m_textBounds = m_quadbatch->getBounds(m_quadbatch);
  m_hitArea = {0, 0, width < 0 ? m_textBounds.right() : width, height < 0 ? m_textBounds.bottom() : height};
}

Rect TextfieldPP::overhangThrough(const Matrix& matrix) const {
  if (!m_painted) return {};
  // The margin is in pixels and the hit area in design units: 12 pixels at a scale of 2 reach 6
  // units beyond the box.
  double reach = textfieldPP_cpp::margin(m_painted->rgeffect) / pctTextureScale();
  return matrix.apply(m_hitArea.grown(reach, reach));
}

void TextfieldPP::draw(glaze::Painter& painter) {
  const glaze::Painter::State before = painter.state();
  if (m_painted) {
    // Painting waits for the first draw and relies on the layout still holding the text from
    // layOut().
    if (!m_painted->texture) m_painted->draw(layout());
    enterPixels(painter);
    if (m_painted->texture) painter.quad(m_painted->rcTexture, m_painted->texture, 0xFFFFFF);
  } else if (m_quadbatch) {
    m_quadbatch->render(painter);
  } else {
    GlyphText::draw(painter);
  }
  if (!m_fBorder) return;
  // The border is measured in design units, so the state from before the text was drawn has to
  // come back first.
  painter.setState(before);
  drawBorder(painter);
}

void TextfieldPP::drawBorder(glaze::Painter& painter) const {
  double width = m_hitArea.width, height = m_hitArea.height;
  // At a scale of 0.5 the line is 2 units thick, which is one pixel; at a scale of 2 it is one
  // unit, or two pixels.
  double line = std::max(1., 1 / pctTextureScale());  // one unit, but at least a pixel
  const Rect rgrcLine[] = {
      {0, 0, width, line}, {width - line, 0, line, height}, {0, height - line, width, line}, {0, 0, line, height}};
  for (const Rect& rcLine : rgrcLine) painter.quad(rcLine, nullptr, m_color);
}

void TextfieldPP::onDispose() {
  if (m_painted && m_painted->texture) m_painted->texture->dispose();
  m_painted = nullptr;
  m_quadbatch = nullptr;
  GlyphText::onDispose();
}

}  // namespace display
