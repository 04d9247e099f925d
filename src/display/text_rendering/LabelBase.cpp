/*
 * Keeps the drawn text in step with a label's string, style, box and scale. The setters for these
 * store a changed value and call `render`, which passes everything to the renderer, or only notes
 * that work is due while the label is paused. `draw` adds the one change that no setter reports: a
 * new scale on the screen. Lengths that follow the text are read back from the renderer's bounds.
 */
#include "display/text_rendering/LabelBase.h"

#include <cmath>

#include "core/debugging/Output.h"
#include "display/layout/HelperDob.h"
#include "display/text_rendering/Rasterfont.h"
#include "display/text_rendering/Textrenderer.h"
#include "display/text_rendering/UpperCase.h"
#include "platform/glaze/Painter.h"

namespace display {

namespace labelBase_cpp {

// The text as it is drawn: a password shows a star for each character.
std::string shown(const std::string& st, const StyleText& styleText) {
  // Masking comes first, so capitals make no difference to a password.
  if (styleText.fShowAsPassword()) return std::string(countCodeUnits(st), '*');
  return styleText.fAllCaps() ? upperCase(st) : st;
}

// Rounds a scale down to the steps that make a visible difference.
double inSteps(double scale) {
  // The result is a number of steps, not a scale. 0.70004 gives 7000 like 0.7, so the text isn't
  // drawn anew for it; the noise term lifts a value such as 6999.9999, a rounding error below the
  // step, to 7000 as well.
  constexpr double kSteps = 10000, kNoise = 1e-3;
  return std::floor(scale * kSteps + kNoise);
}

}  // namespace labelBase_cpp

LabelBase::LabelBase(Autocleaner* autocleaner, std::string_view stDisplay, const Ref<StyleText>& styleText,
                     double widthLayout, double heightLayout, bool fPreferRasterFont)
    : m_owner(autocleaner, this),
      m_styleText(styleText),
      m_stDisplay(stDisplay),
      m_widthLayout(widthLayout),
      m_heightLayout(heightLayout),
      m_fAutosizeWidth(widthLayout < 0),
      m_fAutosizeHeight(heightLayout < 0) {
  Assert::check(bool(styleText), "Cannot set style to null");
  // From here on the style is never null, as `setStyleText` refuses null too; `render` uses it
  // unchecked.
  if (!styleText) m_styleText = StyleText::build().finish();
  const Rasterfont* rasterfont = fPreferRasterFont ? m_styleText->ktypeface()->rasterfont() : nullptr;
  Assert::check(!rasterfont || rasterfont->fLoaded(),
                "A raster font is prefered and available, but it needs to be loaded first before it can be used.");
  // The kind of renderer is settled here for the label's whole life. A later style with another
  // typeface goes to the same renderer.
  if (rasterfont && rasterfont->fLoaded()) {
    m_textrenderer = make<TextrendererRaster>();
  } else {
    m_textrenderer = make<TextrendererGlaze>();
  }
  addChild(m_textrenderer->dob());
  render();
}

void LabelBase::onDispose() {
  Container::onDispose();
  m_textrenderer->dispose();
  m_owner.leave();
}

void LabelBase::render() {
  // One assignment serves both cases: it notes the work during a pause and clears the note
  // otherwise. After disposal, setters still store their values, but nothing is drawn.
  m_fRenderDue = m_cpause > 0;
  if (m_fRenderDue || fDisposed()) return;
  m_pctTextureScale = computeTextureScale();
  // A length of -1 tells the renderer to follow the text; the stored length may be a leftover
  // then.
  m_textrenderer->render(m_pctTextureScale, labelBase_cpp::shown(m_stDisplay, *m_styleText), *m_styleText,
                         m_fAutosizeWidth ? -1 : m_widthLayout, m_fAutosizeHeight ? -1 : m_heightLayout);
  // Comes after the text, because an automatic length is known only once the text has been laid
  // out.
  if (m_quadDebug) {
    m_quadDebug->setWidth(widthLayout());
    m_quadDebug->setHeight(heightLayout());
  }
}

double LabelBase::computeTextureScale() const {
  double pctTextureScale = HelperDob::computeNativeScale(this);
  // A label that is being zoomed in from nothing has no scale yet; the stage's is taken.
  return pctTextureScale > 0.001 ? pctTextureScale : HelperDob::computeNativeScale(nullptr);
}

void LabelBase::draw(glaze::Painter& painter) {
  using labelBase_cpp::inSteps;
  Assert::check(m_cpause == 0,
                "Rendering should still not be paused at the time of rendering the display.  pause/resumeRendering "
                "mismatch?");
  double steps = inSteps(computeTextureScale());
  // The watch is asked first, so it sees the scale of every frame, even when nothing needs
  // drawing. During a zoom from 1 to 2 the old text is stretched, and then drawn once at 20000
  // steps.
  if (!m_scaleWatch.fMoving(steps, painter.cframe()) && steps != inSteps(m_pctTextureScale)) render();
  Container::draw(painter);
}

void LabelBase::resumeRendering() {
  Assert::check(m_cpause > 0, "pauseRendering/resumeRendering mismatch");
  if (m_cpause > 0) --m_cpause;
  // In nested pauses only the outermost call draws, and only once for all changes made meanwhile.
  if (m_cpause == 0 && m_fRenderDue) render();
}

void LabelBase::setStDisplay(std::string_view stDisplay) {
  if (stDisplay == m_stDisplay) return;
  m_stDisplay = stDisplay;
  render();
}

void LabelBase::setStyleText(const Ref<StyleText>& styleText) {
  Assert::check(bool(styleText), "Cannot set style to null");
  if (!styleText || styleText == m_styleText) return;
  m_styleText = styleText;
  render();
}

void LabelBase::setWidthLayout(double widthLayout) {
  Assert::check(!m_fAutosizeWidth,
                "It does not make sense to set widthLayout when we are autosizing width.  Turn fAutosizeWidth off if "
                "you want to do this.");
  if (widthLayout == m_widthLayout) return;
  m_widthLayout = widthLayout;
  render();
}

void LabelBase::setHeightLayout(double heightLayout) {
  Assert::check(!m_fAutosizeHeight,
                "It does not make sense to set heightLayout when we are autosizing height.  Turn fAutosizeHeight off "
                "if you want to do this.");
  if (heightLayout == m_heightLayout) return;
  m_heightLayout = heightLayout;
  render();
}

void LabelBase::setFAutosizeWidth(bool fAutosizeWidth) {
  if (fAutosizeWidth == m_fAutosizeWidth) return;
  // Read before the flag changes: when autosizing is turned off, the box keeps the text's present
  // width, say 137, instead of falling back to an old stored one.
  m_widthLayout = widthLayout();
  m_fAutosizeWidth = fAutosizeWidth;
  render();
}

void LabelBase::setFAutosizeHeight(bool fAutosizeHeight) {
  if (fAutosizeHeight == m_fAutosizeHeight) return;
  m_heightLayout = heightLayout();
  m_fAutosizeHeight = fAutosizeHeight;
  render();
}

Point LabelBase::textEnd() const {
  // The far edges count, not the size: text that starts at 5 and is 100 wide needs a box of 105
  // from the label's origin.
  Rect bounds = m_textrenderer->dob()->getBounds();
  return {bounds.right(), bounds.bottom()};
}

Rect LabelBase::rcTextBounds() const {
  return m_textrenderer->rcTextBounds();
}

Rect LabelBase::boundsThrough(const Matrix& matrix) const {
  // During a pause, the bounds would be those of the text drawn last.
  Assert::check(m_cpause == 0, "It is not valid to request bounds while rendering is paused");
  return Container::boundsThrough(matrix);
}

void LabelBase::setFShowDebugLayoutRectangle(bool fShow) {
  if (fShow == fShowDebugLayoutRectangle()) return;
  if (fShow) {
    m_quadDebug = make<glaze::Quad>(widthLayout(), heightLayout(), 0xFF0000, 0.2);
    // Index 0 puts the rectangle behind the text.
    addChildAt(m_quadDebug, 0);
  } else {
    removeChild(m_quadDebug);
    m_quadDebug = nullptr;
  }
}

}  // namespace display
