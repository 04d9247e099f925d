#pragma once

#include <vector>

#include "platform/glaze/DisplayObject.h"
#include "platform/glaze/ScaleWatch.h"
#include "platform/glaze/Texture.h"
#include "platform/text/TextLayout.h"

namespace glaze {

// The glyph cache: letters as small textures on the shared pages. All texts use it, so that a text needs no texture of
// its own, and a number that changes needs no new ones.
class GlyphTextures {
 public:
  struct Entry {
    Ref<GpuTexture> texture;  // null for a letter without a picture, such as a space
    int left = 0, top = 0;    // offset from the pen, in pixels
    bool fColored = false;    // it has its own colours, such as an emoji
  };

  // The result is valid until `generation()` changes.
  static const Entry* get(platform::GlyphKey key);
  // Increases whenever the cache was emptied.
  static uint32_t generation();
  // Empties the cache if it is too large. To be called only between frames, since the places on the pages are reused.
  static void trim();
  inline static std::size_t cletterMost = 8000;
};

// A laid-out text, drawn letter by letter. The layout is in pixels, with `pctTextureScale` pixels to a unit of the
// object. At the same scale on the screen, letters are on whole pixels and perfectly sharp. At any other scale they are
// stretched, until somebody lays the text out anew. If only the horizontal scale differs, as in a room that fills a
// window of another shape, the letters are drawn anew in that width.
//
// A text may be in a box. Lines of which at least half is in the box are shown whole, and others not at all, so that
// the edge cuts no letters. If there is no such line, all lines that touch the box are shown. At the sides, wider lines
// are cut off.
class GlyphText : public DisplayObject {
 public:
  // After changing the layout, call `laidOut`.
  platform::TextLayout& layout() { return m_layout; }
  const platform::TextLayout& layout() const { return m_layout; }
  // `dy` moves the text down, in pixels of the layout, as is `rcBox`. An empty box means none.
  void laidOut(double pctTextureScale, int dy = 0, const Rect& rcBox = {});
  double pctTextureScale() const { return m_pctTextureScale; }

  Rect boundsThrough(const Matrix& matrix) const override;
  void draw(Painter& painter) override;

 protected:
  // From now on, the painter's units are pixels of the layout.
  void enterPixels(Painter& painter) const;

 private:
  void chooseLines(const Rect& rcBox);
  double enterStretch(Painter& painter);
  void findLetters();
  bool cut(Rect& rect, TextureMap& map) const;

  platform::TextLayout m_layout;
  double m_pctTextureScale = 1;
  int m_dy = 0;
  // The visible part: a range of letters, and the heights between which underlines are drawn.
  std::size_t m_ifirst = 0, m_iend = 0;
  double m_yFirst = 0, m_yEnd = 0;
  double m_left = 0, m_right = 0;
  struct Letter {
    const GlyphTextures::Entry* entry;
    int x;  // the pen's position
  };
  std::vector<Letter> m_rgletter;  // in the width in which they are drawn
  double m_stretch = 1;
  ScaleWatch m_stretchWatch;
  uint32_t m_generation = 0;
};

}  // namespace glaze
