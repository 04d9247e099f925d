/*
 * Draws a label's text in one of two ways. TextrendererGlaze translates the style into a Look and
 * leaves layout and scaling to TextfieldPP. TextrendererRaster fills itself with letters cut from
 * the typeface's raster font, laid out in that font's pixels, and then scales itself to the
 * style's size. It holds a reference to the texture of the size in use, which it gives back when
 * the size changes or on disposal.
 */
#include "display/text_rendering/Textrenderer.h"

#include <cmath>

#include "core/debugging/Output.h"
#include "display/layout/Layr.h"
#include "display/text_rendering/Rasterfont.h"

namespace display {

using platform::TextAlign;
using platform::TextValign;

namespace textrenderer_cpp {

// A `Kalign` that the axis doesn't have counts as centred, and logs a line.
template <class Align>
Align alignment(const Kalign* kalign, const Kalign* kalignFirst, const Kalign* kalignLast, Align first, Align center,
                Align last) {
  if (kalign == kalignFirst) return first;
  if (kalign == kalignLast) return last;
  // name() needs a Kalign that isn't null, which finish() provides for.
  if (kalign != Kalign::Center) Output::error("Textrenderer", "Unknown Kalign: ", kalign->name());
  return center;
}

TextAlign alignX(const StyleText& styleText) {
  return alignment(styleText.kalignX(), Kalign::Left, Kalign::Right, TextAlign::Left, TextAlign::Center,
                   TextAlign::Right);
}

TextValign alignY(const StyleText& styleText) {
  return alignment(styleText.kalignY(), Kalign::Top, Kalign::Bottom, TextValign::Top, TextValign::Center,
                   TextValign::Bottom);
}

}  // namespace textrenderer_cpp

void TextrendererGlaze::render(double pctTextureScale, std::string_view st, const StyleText& styleText, double width,
                               double height) {
  // The format stays in design units because show() applies the texture scale; scaling here as
  // well would count it twice.
  Look look{.format = styleText.buildVellumTextformat(1),
            .valign = textrenderer_cpp::alignY(styleText),
            .fWrap = styleText.ktextfit()->fWordWrap};
  look.format.align = textrenderer_cpp::alignX(styleText);
  show(st, look, std::trunc(width), std::trunc(height), pctTextureScale);
  setAlpha(styleText.alpha());
}

void TextrendererRaster::render(double pctTextureScale, std::string_view st, const StyleText& styleText, double width,
                                double height) {
  Rasterfont* rasterfont = styleText.ktypeface()->rasterfont();
  if (!m_rasterfont) m_rasterfont = rasterfont;
  // The first text fixes the raster font; later texts may change only its size.
  Assert::check(m_rasterfont == rasterfont, "Changing the bitmap font of a text renderer is not supported");

  Bitmapfnt* bitmapfnt = m_rasterfont->getBitmapfnt(int32_t(styleText.size() * pctTextureScale));
  if (m_bitmapfnt != bitmapfnt) {
    if (m_bitmapfnt) m_bitmapfnt->dereferenceTexture();
    m_bitmapfnt = bitmapfnt;
    bitmapfnt->referenceTexture();
  }
  // A style of 36 drawn with letters of 48 gives 0.75, so a box 300 wide is laid out as 400 font
  // pixels and scaled back below. Negative lengths are passed on as they are, since they only say
  // that the box follows the text.
  double scale = styleText.size() / bitmapfnt->size;
  // fillQuadBatch() adds letters, so the previous text's must go first.
  reset();
  bitmapfnt->fillQuadBatch(*this, width < 0 ? width : width / scale, height < 0 ? height : height / scale, st,
                           styleText.color(), textrenderer_cpp::alignX(styleText), textrenderer_cpp::alignY(styleText));
  setScale(scale);
}

void TextrendererRaster::onDispose() {
  QuadBatch::onDispose();
  // The member is emptied before the reference is given back, so a repeated call can't give it
  // back twice.
  if (Ref<Bitmapfnt> bitmapfnt = std::exchange(m_bitmapfnt, nullptr)) bitmapfnt->dereferenceTexture();
}

}  // namespace display
