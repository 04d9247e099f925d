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
// It is laid out in pixels, as many as `pctTextureScale` to a design unit, and shown letter by letter from the shared
// letters of the GPU layer, so that another text costs a layout and nothing else. Two other ways stand beside that one:
// a text in the name of a registered `BitmapFont` is composed of that font's letters, and one with effects is drawn
// into a texture of its own.
class TextfieldPP : public glaze::GlyphText {
 public:
  TextfieldPP();

  // Lengths are design units.
  struct Look {
    platform::TextFormat format;
    platform::TextValign valign = platform::TextValign::Center;
    bool fWrap = false;
    bool fHtmlText = false;
    bool fAutoScale = false;  // takes a smaller size until the text fits the box
    bool fBorder = false;     // a line around the box, in the text's colour
    std::vector<platform::Effect> rgeffect = {};
  };
  // The box is in design units; a negative length follows the text. Such a text begins at the left or at the top,
  // whatever its alignment, and doesn't wrap where it has all the width that it wants.
  void show(std::string_view st, const Look& look, double width, double height, double pctTextureScale);

  // Where the text itself lies in the box.
  const Rect& textBounds() const { return m_textBounds; }
  // The box: what the field measures, and where it takes touches.
  Rect boundsThrough(const Matrix& matrix) const override { return matrix.apply(m_hitArea); }
  Rect overhangThrough(const Matrix& matrix) const override;
  void draw(glaze::Painter& painter) override;

 protected:
  ~TextfieldPP() override;
  void onDispose() override;

 private:
  // With effects: they are drawn when the text is shown for the first time.
  struct Painted;

  void layOut(std::string_view st, const Look& look, double width, double height, double scale);
  void compose(const glaze::BitmapFont& font, std::string_view st, const Look& look, double width, double height);
  void drawBorder(glaze::Painter& painter) const;

  Rect m_hitArea, m_textBounds;
  uint32_t m_color = 0;
  bool m_fBorder = false;
  Ref<glaze::QuadBatch> m_quadbatch;  // in place of the letters
  std::unique_ptr<Painted> m_painted;
};

}  // namespace display
