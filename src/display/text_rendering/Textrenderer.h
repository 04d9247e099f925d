#pragma once

#include "display/text_rendering/StyleText.h"
#include "display/text_rendering/TextfieldPP.h"
#include "platform/glaze/Shapes.h"

namespace display {

class Bitmapfnt;

// What a label shows its text with.
class Textrenderer : public virtual Object {
 public:
  // Shows the text in the style, laid out in a box in design units; a negative length follows the text.
  virtual void render(double pctTextureScale, std::string_view st, const StyleText& styleText, double width,
                      double height) = 0;
  // Where the text lies, in the label's units.
  virtual Rect rcTextBounds() const = 0;
  // The object that shows it; always the same.
  virtual glaze::DisplayObject* dob() = 0;
};

// Draws with the style's typeface, as sharp as the screen is.
class TextrendererGlaze : public TextfieldPP, public Textrenderer {
 public:
  void render(double pctTextureScale, std::string_view st, const StyleText& styleText, double width,
              double height) override;
  Rect rcTextBounds() const override { return textBounds(); }
  glaze::DisplayObject* dob() override { return this; }
};

// Draws with the typeface's raster font, in the size nearest to what the screen shows. The style's opacity, leading and
// fit don't reach it: lines break wherever the box has a width.
class TextrendererRaster : public glaze::QuadBatch, public Textrenderer {
 public:
  void render(double pctTextureScale, std::string_view st, const StyleText& styleText, double width,
              double height) override;
  Rect rcTextBounds() const override { return getBounds(); }
  glaze::DisplayObject* dob() override { return this; }

 protected:
  void onDispose() override;

 private:
  Ref<Rasterfont> m_rasterfont;  // that of the first text
  Ref<Bitmapfnt> m_bitmapfnt;    // whose texture is in use
};

}  // namespace display
