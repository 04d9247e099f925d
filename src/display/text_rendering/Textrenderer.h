#pragma once

#include "display/text_rendering/StyleText.h"
#include "display/text_rendering/TextfieldPP.h"
#include "platform/glaze/Shapes.h"

namespace display {

class Bitmapfnt;

// Draws the text of a label.
class Textrenderer : public virtual Object {
 public:
  // Draws the text in a box in design units; a negative width or height follows the text.
  virtual void render(double pctTextureScale, std::string_view st, const StyleText& styleText, double width,
                      double height) = 0;
  // Where the text lies, in the label's units.
  virtual Rect rcTextBounds() const = 0;
  // The object that shows the text; it never changes.
  virtual glaze::DisplayObject* dob() = 0;
};

// Draws with the style's typeface, at the resolution of the screen.
class TextrendererGlaze : public TextfieldPP, public Textrenderer {
 public:
  void render(double pctTextureScale, std::string_view st, const StyleText& styleText, double width,
              double height) override;
  Rect rcTextBounds() const override { return textBounds(); }
  glaze::DisplayObject* dob() override { return this; }
};

// Draws with the typeface's raster font, in the size nearest to the one on the screen. It ignores the style's opacity,
// leading and fit: lines break wherever the box has a width.
class TextrendererRaster : public glaze::QuadBatch, public Textrenderer {
 public:
  void render(double pctTextureScale, std::string_view st, const StyleText& styleText, double width,
              double height) override;
  Rect rcTextBounds() const override { return getBounds(); }
  glaze::DisplayObject* dob() override { return this; }

 protected:
  void onDispose() override;

 private:
  Ref<Rasterfont> m_rasterfont;  // the first text's
  Ref<Bitmapfnt> m_bitmapfnt;    // whose texture this renderer references
};

}  // namespace display
