#pragma once

#include "platform/glaze/GlyphText.h"
#include "platform/picture/Effects.h"

namespace glaze {
class BitmapFont;
class QuadBatch;
}  // namespace glaze

namespace display {

// The text of a label in its box.
//
// The text is laid out in pixels, `pctTextureScale` to a design unit, and drawn letter by letter from the glyph cache
// of the GPU layer, so that another text costs only a layout. There are two exceptions: a text in a registered
// `BitmapFont` is composed of that font's letters, and a text with effects is drawn into a texture of its own.
class TextfieldPP : public glaze::GlyphText {
 public:
  TextfieldPP();

  // Lengths are design units.
  struct Look {
    platform::TextFormat format;
    platform::TextValign valign = platform::TextValign::Center;
    bool fWrap = false;
    bool fHtmlText = false;
    bool fAutoScale = false;  // reduces the font size until the text fits the box
    bool fBorder = false;     // draws a line around the box, in the text's colour
    std::vector<platform::Effect> rgeffect = {};
  };
  // The box is in design units; a negative width or height follows the text. The text then begins at the left or at the
  // top, whatever its alignment, and wraps only where it lacks room.
  void show(std::string_view st, const Look& look, double width, double height, double pctTextureScale);

  // Where the text itself lies in the box.
  const Rect& textBounds() const { return m_textBounds; }
  // The text's box is the field's size, and where it takes touches.
  Rect boundsThrough(const Matrix& matrix) const override { return matrix.apply(m_hitArea); }
  Rect overhangThrough(const Matrix& matrix) const override;
  void draw(glaze::Painter& painter) override;

 protected:
  ~TextfieldPP() override;
  void onDispose() override;

 private:
  // A text with effects, which is drawn when it is shown for the first time.
  struct Painted;

  void layOut(std::string_view st, const Look& look, double width, double height, double scale);
  void compose(const glaze::BitmapFont& font, std::string_view st, const Look& look, double width, double height);
  void drawBorder(glaze::Painter& painter) const;

  Rect m_hitArea, m_textBounds;
  uint32_t m_color = 0;
  bool m_fBorder = false;
  Ref<glaze::QuadBatch> m_quadbatch;  // a `BitmapFont`'s letters
  std::unique_ptr<Painted> m_painted;
};

}  // namespace display
