/*
 * Makes buttons whose content is a text label. The label is built before the button itself, which
 * takes it as content and measures itself by it where no size is given. A second label, in the
 * selected style's text style, is made at the first selection that needs it. From then on both
 * labels carry the same text, and the button disposes both.
 */
#include "display/buttons/ButtonText.h"

#include "core/debugging/Output.h"
#include "display/SpriteX.h"
#include "display/text_rendering/Label.h"

namespace display {

namespace buttonText_cpp {

// The text is laid out in the whole button, so that the style's alignment places it there.
Ref<Label> label(Autocleaner* autocleaner, const StyleButton& style, const FString& st, double width, double height,
                 bool fPreferRasterFont) {
  Assert::check(bool(style.styleText()), "StyleButton.styleText must be specified for buttons containing text.");
  return make<Label>(autocleaner, st, style.styleText(), width, height, fPreferRasterFont);
}

// An empty text can't tell how large the button must be, so the style's own length holds.
double length(const FString& st, double length, double lengthStyle) {
  // With a width of -1, an empty text and a minimum of 120, the result is 120. Any other text
  // keeps the -1, so that the label is measured.
  return length < 0 && st.toString().empty() ? lengthStyle : length;
}

}  // namespace buttonText_cpp

// The base class receives the label as its content, and m_label then takes it back from there.
// This has to happen here, while the content is certain to be that label.
ButtonText::ButtonText(Autocleaner* autocleaner, const Ref<StyleButton>& style, const FString& st, double width,
                       double height, const Clicked& functionClick, bool fPreferRasterFont)
    : Button(autocleaner, style, buttonText_cpp::label(autocleaner, *style, st, width, height, fPreferRasterFont).get(),
             buttonText_cpp::length(st, width, style->widthMin()),
             buttonText_cpp::length(st, height, style->heightDefault()), functionClick),
      m_label(static_cast<Label*>(dobContent())) {}

void ButtonText::onDispose() {
  Button::onDispose();
  // Only one label is on show at a time, and the other has no parent that could dispose it.
  m_label->dispose();
  if (m_labelSelected) m_labelSelected->dispose();
}

const FString& ButtonText::st() const {
  return m_label->st();
}

void ButtonText::setSt(const FString& st) {
  m_label->setSt(st);
  if (m_labelSelected) m_labelSelected->setSt(st);
}

void ButtonText::setSelected(bool fSelected) {
  const StyleButton* styleSelected = style()->styleSelected();
  const StyleText* styleText = styleSelected ? styleSelected->styleText().get() : nullptr;
  // The label is made once and kept for later selections. Without a differing text style the
  // ordinary one serves both cases.
  if (fSelected && !m_labelSelected && styleText && !styleText->compare(m_label->styleText())) {
    m_labelSelected = make<Label>(autocleaner(), st(), styleSelected->styleText(), width(), height());
    // Stored for Up, it serves the other states too, as they fall back on it. It must be in place
    // before the base class switches the content.
    setContentForState(Kbuttonstate::Up, true, m_labelSelected);
  }
  Button::setSelected(fSelected);
}

Ref<ButtonText> SpriteXAbstract::mkButtonText(const Ref<StyleButton>& style, const FString& st, double width,
                                              double height, const Clicked& functionClick) {
  return make<ButtonText>(autocleaner(), style, st, width, height, functionClick);
}

Ref<ButtonText> SpriteXAbstract::mkButtonTextRS(const Ref<StyleButton>& style, const FString& st, double width,
                                                double height, const Clicked& functionClick) {
  return make<ButtonText>(autocleaner(), style, st, width, height, functionClick, true);
}

}  // namespace display
