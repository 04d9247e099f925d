#pragma once

#include <vector>

#include "platform/glaze/DisplayObject.h"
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
  // Grows when letters that nobody has asked for lately were dropped.
  static uint32_t generation();
};

// A laid-out text, drawn letter by letter. The layout counts pixels; `pctTextureScale` says how many there are to a
// unit of the object. Where that is the scale on the screen, letters stand on whole pixels and are as sharp as they
// were drawn; at any other scale they are stretched, until somebody lays the text out anew.
class GlyphText : public DisplayObject {
 public:
  // Call `laidOut` after a change.
  platform::TextLayout& layout() { return m_layout; }
  void laidOut(double pctTextureScale);
  double pctTextureScale() const { return m_pctTextureScale; }
  // Moves the letters within the object, by whole pixels of the layout.
  void setOffset(int dx, int dy);
  // Only what lies in this box, in units, is drawn; none: everything.
  void setBox(const Rect& rcBox) { m_rcBox = rcBox; }

  Rect boundsThrough(const Matrix& matrix) const override;
  void draw(Painter& painter) override;

 private:
  platform::TextLayout m_layout;
  std::vector<const GlyphTextures::Entry*> m_rgentry;
  uint32_t m_generation = 0;
  double m_pctTextureScale = 1;
  int m_dx = 0, m_dy = 0;
  Rect m_rcBox;
};

}  // namespace glaze
