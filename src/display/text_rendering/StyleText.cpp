/*
 * Turns text styles into formats for the text layout, and completes the styles that a builder
 * makes. Alignments and fit may be null in a builder but not in a style that comes from finish(),
 * so code that reads such a style needs no check.
 */
#include "display/text_rendering/StyleText.h"

#include <algorithm>

#include "display/layout/Layr.h"
#include "display/layout/Thumb.h"
#include "platform/text/TextFormat.h"

namespace display {

namespace styleText_cpp {

// Letters up to this size stand on what is drawn enlarged.
constexpr double kEnlarged = 30;

// With a least size of 45, a 36 becomes 45, while 60 stays as it is. A 24 also stays, being within
// the limit for enlarged drawings.
double sizeOnDevice(double size) {
  return size > kEnlarged ? std::max(size, leastLetters()) : size;
}

}  // namespace styleText_cpp

const Ktextfit Ktextfit::None{"None", false}, Ktextfit::Ellipses{"Ellipses", false}, Ktextfit::Shrink{"Shrink", false},
    Ktextfit::Scale{"Scale", false}, Ktextfit::Wrap{"Wrap", true}, Ktextfit::WrapEllipses{"WrapEllipses", true},
    Ktextfit::WrapShrink{"WrapShrink", true}, Ktextfit::WrapScale{"WrapScale", true};

// The least size is applied in design units, before the scale: 60 at a scale of 0.5 gives 30.
platform::TextFormat StyleText::buildVellumTextformat(double pctScale) const {
  using platform::TextAlign;
  return {.stFont = std::string(ktypeface()->nameVellumFont),
          .size = styleText_cpp::sizeOnDevice(size()) * pctScale,
          .color = color(),
          .fKerning = false,
          .align = kalignX() == Kalign::Center  ? TextAlign::Center
                   : kalignX() == Kalign::Right ? TextAlign::Right
                                                : TextAlign::Left,
          .leading = leading() * pctScale};
}

BuilderStyleText& BuilderStyleText::centerX() {
  return kalignX(Kalign::Center);
}

BuilderStyleText& BuilderStyleText::centerY() {
  return kalignY(Kalign::Center);
}

// The gaps are filled in a copy, so the builder keeps its nulls and can be used further. A null
// and an explicit Left end up as equal styles.
Ref<StyleText> BuilderStyleText::finish() const {
  FieldsText fields = m_fields;
  if (!fields.ktypeface) fields.ktypeface = Ktypeface::Arial;
  if (!fields.kalignX) fields.kalignX = Kalign::Left;
  if (!fields.kalignY) fields.kalignY = Kalign::Top;
  if (!fields.ktextfit) fields.ktextfit = Ktextfit::None;
  return make<StyleText>(fields);
}

}  // namespace display
