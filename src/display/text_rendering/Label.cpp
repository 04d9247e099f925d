/*
 * Turns the values of the three kinds of label into the string that is drawn, and makes such
 * labels for a sprite. The setters end in the base's `setStDisplay`, which draws only if the
 * string differs. The factory methods pass the sprite's autocleaner on as the owner; those ending
 * in `RS` also ask for the raster font.
 */
#include "display/text_rendering/Label.h"

#include "display/SpriteX.h"
#include "display/text_rendering/number_formatting/Numformat.h"

namespace display {

void Label::setSt(const FString& st) {
  m_st = st;
  setStDisplay(st.toString());
}

void Label::setStyleAndSt(const Ref<StyleText>& styleText, const FString& st) {
  // Without the pause, the label would be drawn once with the new style and the old text. If
  // neither changes, `resumeRendering` finds nothing due.
  pauseRendering();
  setStyleText(styleText);
  setSt(st);
  resumeRendering();
}

void LabelString::setStyleAndSt(const Ref<StyleText>& styleText, std::string_view st) {
  pauseRendering();
  setStyleText(styleText);
  setSt(st);
  resumeRendering();
}

void LabelNumber::setValue(double value) {
  // Spares the formatting when a value is set again every frame. Different values may still give
  // the same text, as 1.2 and 1.3 do in a format without decimals; `setStDisplay` then stops the
  // drawing.
  if (value == m_value) return;
  m_value = value;
  setStDisplay(formatNumber(value, styleText()));
}

std::string LabelNumber::formatNumber(double value, const StyleText* styleText) {
  // A null style is allowed here because the constructor formats the number before the base class
  // has put a default style in its place.
  const Numformat* numformat = styleText ? styleText->numformat() : nullptr;
  return numformat ? numformat->format(value) : text(value);
}

Ref<Label> SpriteXAbstract::mkLabel(const FString& st, const Ref<StyleText>& styleText, double widthLayout,
                                    double heightLayout) {
  return make<Label>(autocleaner(), st, styleText, widthLayout, heightLayout);
}

Ref<Label> SpriteXAbstract::mkLabelRS(const FString& st, const Ref<StyleText>& styleText, double widthLayout,
                                      double heightLayout) {
  return make<Label>(autocleaner(), st, styleText, widthLayout, heightLayout, true);
}

Ref<LabelString> SpriteXAbstract::mkLabelString(std::string_view st, const Ref<StyleText>& styleText,
                                                double widthLayout, double heightLayout) {
  return make<LabelString>(autocleaner(), st, styleText, widthLayout, heightLayout);
}

Ref<LabelString> SpriteXAbstract::mkLabelStringRS(std::string_view st, const Ref<StyleText>& styleText,
                                                  double widthLayout, double heightLayout) {
  return make<LabelString>(autocleaner(), st, styleText, widthLayout, heightLayout, true);
}

Ref<LabelNumber> SpriteXAbstract::mkLabelNumber(double value, const Ref<StyleText>& styleText, double widthLayout,
                                                double heightLayout) {
  return make<LabelNumber>(autocleaner(), value, styleText, widthLayout, heightLayout);
}

Ref<LabelNumber> SpriteXAbstract::mkLabelNumberRS(double value, const Ref<StyleText>& styleText, double widthLayout,
                                                  double heightLayout) {
  return make<LabelNumber>(autocleaner(), value, styleText, widthLayout, heightLayout, true);
}

}  // namespace display
