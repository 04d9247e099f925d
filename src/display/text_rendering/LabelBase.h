#pragma once

#include <cmath>

#include "core/object_cleanup/Autoclean.h"
#include "display/text_rendering/StyleText.h"
#include "platform/glaze/Container.h"
#include "platform/glaze/ScaleWatch.h"

namespace display {

class Textrenderer;

// The base of all labels: one text in one style, in a layout box. A label ends with its owner or with its parent.
//
// A negative width or height makes the label as large as its text; with a given one, the text is laid out in the box
// and the style aligns it. Layouts see the label as large as that box. The text is drawn at the resolution of the
// screen; when the label's scale there changes, the text is drawn anew once the scale holds still.
class LabelBase : public glaze::Container {
 public:
  // The label's size in its parent.
  double width() const override { return widthLayout() * std::abs(scaleX()); }
  double height() const override { return heightLayout() * std::abs(scaleY()); }
  // The layout box in the label's own units. Setting a length that follows the text is an error.
  double widthLayout() const { return m_fAutosizeWidth ? textEnd().x : m_widthLayout; }
  void setWidthLayout(double widthLayout);
  double heightLayout() const { return m_fAutosizeHeight ? textEnd().y : m_heightLayout; }
  void setHeightLayout(double heightLayout);
  bool fAutosizeWidth() const { return m_fAutosizeWidth; }
  void setFAutosizeWidth(bool fAutosizeWidth);
  bool fAutosizeHeight() const { return m_fAutosizeHeight; }
  void setFAutosizeHeight(bool fAutosizeHeight);
  const std::string& stDisplay() const { return m_stDisplay; }
  // Where the text itself lies in the box.
  Rect rcTextBounds() const;

  const Ref<StyleText>& styleText() const { return m_styleText; }
  void setStyleText(const Ref<StyleText>& styleText);

  // Between these two calls, which may be nested, the label notes changes without drawing them.
  void pauseRendering() { ++m_cpause; }
  void resumeRendering();

  // Draws the layout box, for developers.
  bool fShowDebugLayoutRectangle() const { return bool(m_quadDebug); }
  void setFShowDebugLayoutRectangle(bool fShow);

  Rect boundsThrough(const Matrix& matrix) const override;
  void draw(glaze::Painter& painter) override;

 protected:
  // With `fPreferRasterFont`, the text is drawn with the typeface's raster font, if it has one; that must be loaded by
  // now.
  LabelBase(Autocleaner* autocleaner, std::string_view stDisplay, const Ref<StyleText>& styleText, double widthLayout,
            double heightLayout, bool fPreferRasterFont);
  void onDispose() override;

  void setStDisplay(std::string_view stDisplay);

 private:
  void render();
  Point textEnd() const;
  double computeTextureScale() const;

  OwnedBy m_owner;
  Ref<StyleText> m_styleText;
  std::string m_stDisplay;
  double m_widthLayout, m_heightLayout;
  bool m_fAutosizeWidth, m_fAutosizeHeight;
  bool m_fRenderDue = false;
  int32_t m_cpause = 0;
  double m_pctTextureScale = 0;
  glaze::ScaleWatch m_scaleWatch;
  Ref<Textrenderer> m_textrenderer;
  Ref<glaze::DisplayObject> m_quadDebug;
};

}  // namespace display
