#pragma once

#include <vector>

#include "platform/glaze/DisplayObject.h"
#include "platform/glaze/ScaleWatch.h"
#include "platform/glaze/Texture.h"
#include "platform/text/TextLayout.h"

namespace glaze {

// The letters that are shown, as small textures on the shared pages. All texts take them from here, so that a text
// needs no texture of its own, and a number that ticks makes none.
class GlyphTextures {
 public:
  struct Entry {
    Ref<GpuTexture> texture;  // none for a letter that draws nothing
    int left = 0, top = 0;    // from the pen, in pixels
    bool fColored = false;    // keeps its own colours
  };

  // Valid until `generation()` changes.
  static const Entry* get(platform::GlyphKey key);
  // Grows when the letters were dropped.
  static uint32_t generation();
  // Drops all letters if there are too many. Between frames only: their places on the pages are used again.
  static void trim();
  inline static std::size_t cletterMost = 8000;
};

// A laid-out text, drawn letter by letter. The layout counts pixels; `pctTextureScale` says how many there are to a
// unit of the object. Where that is the scale on the screen, letters stand on whole pixels and are as sharp as they
// were drawn; at any other scale they are stretched, until somebody lays the text out anew. Where the screen's scale is
// another across only, as in a room that fills a window of another shape, they are drawn in that width.
//
// A text may stand in a box. A line that lies at least half in it is shown whole, any other isn't, so that no letter is
// cut in two by the edge; if there is no such line, all that reach into the box are shown. What is wider than the box
// ends at its sides.
class GlyphText : public DisplayObject {
 public:
  // Call `laidOut` after a change.
  platform::TextLayout& layout() { return m_layout; }
  const platform::TextLayout& layout() const { return m_layout; }
  // The text is moved down by so many pixels of the layout. An empty box is none; it counts pixels too.
  void laidOut(double pctTextureScale, int dy = 0, const Rect& rcBox = {});
  double pctTextureScale() const { return m_pctTextureScale; }

  Rect boundsThrough(const Matrix& matrix) const override;
  void draw(Painter& painter) override;

 protected:
  // What is drawn from now on counts pixels of the layout.
  void enterPixels(Painter& painter) const;

 private:
  void chooseLines(const Rect& rcBox);
  double enterStretch(Painter& painter);
  void findLetters();
  bool cut(Rect& rect, TextureMap& map) const;

  platform::TextLayout m_layout;
  double m_pctTextureScale = 1;
  int m_dy = 0;
  // What is shown: some letters, and of the underlines what lies between these heights.
  std::size_t m_ifirst = 0, m_iend = 0;
  double m_yFirst = 0, m_yEnd = 0;
  double m_left = 0, m_right = 0;
  struct Letter {
    const GlyphTextures::Entry* entry;
    int x;  // of its pen
  };
  std::vector<Letter> m_rgletter;  // in the width in which they are drawn
  double m_stretch = 1;
  ScaleWatch m_stretchWatch;
  uint32_t m_generation = 0;
};

}  // namespace glaze
