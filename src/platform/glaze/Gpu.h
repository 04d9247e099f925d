#pragma once

#include <memory>
#include <vector>

#include "platform/glaze/ShownParts.h"
#include "platform/glaze/Texture.h"

namespace glaze {

// A GL texture that holds one large picture or many small ones. Outlives a lost context; only its GL name changes.
class TexturePage {
 public:
  unsigned name = 0;
  int width = 0, height = 0;
  // A shared page has a white spot, so that plain colours are drawn from it without a change of texture.
  bool fShared = false;
  int ctexture = 0;
  uint32_t upload = 0;  // the number of the last one, counted over all pages
  // Nothing shines through anywhere. Known only of a page that holds one picture.
  bool fOpaque() const { return crowOpaque == height; }
  ShownParts parts;  // of a page that holds one picture

 private:
  friend class Gpu;
  // Pictures stand in rows. Gaps in a row, and between the rows, are used again.
  struct Gap {
    int start, length;
  };
  using Gaps = std::vector<Gap>;
  struct Row {
    int y, height;
    Gaps rgfree;
  };
  std::vector<Row> rgrow;
  Gaps rgfree;
  int crowOpaque = 0;  // from the top
};

// A picture to draw into and from: the place where masked and filtered objects come together before they are shown.
struct RenderTarget {
  unsigned framebuffer = 0, stencil = 0;
  TexturePage page;
};

// What the GL context holds: texture pages, programs, buffers, render targets. There is one at a time; textures find it
// by `Gpu::current()`.
class Gpu {
 public:
  Gpu();
  ~Gpu();
  static Gpu* current();

  // Called when a context has been made, for the first time or again: everything is made anew, and every texture asks
  // its owner for its picture.
  void contextMade();
  // The context is gone, or about to go: nothing may be called on it.
  void contextLost();
  bool fValid() const { return m_fValid; }
  // Grows with every context that this program makes: what was made under an earlier number is gone.
  int generation() const { return m_generation; }
  // Tells one GPU layer from the next, for what outlives them.
  int identity() const { return m_identity; }
  int largestTexture() const { return m_largestTexture; }
  // Textures that exist, and the bytes that their pages take.
  int ctexture() const { return int(m_rgtexture.size()); }
  std::size_t cbyte() const;
  // Grows whenever a page is made or its pixels are replaced.
  uint32_t cupload() const { return m_cupload; }
  // While a frame is being collected, nothing ends that it may have used.
  void frameBegins() {
    m_fFrame = true;
    m_ctargetTaken = 0;
  }
  void frameEnds();

  RenderTarget* takeTarget(int width, int height, bool fStencil);
  void giveBackTarget(RenderTarget* target);

  struct Programs {
    unsigned plain = 0;  // samples and multiplies
    unsigned mask = 0;   // drops what is nearly transparent
    unsigned blur = 0;
    unsigned tint = 0;  // the alpha in one colour
  };
  const Programs& programs() const { return m_programs; }
  TexturePage* whitePage();

 private:
  friend class GpuTexture;

  TexturePage* addPage(int width, int height, bool fShared);
  void makePage(TexturePage& page);
  static int take(TexturePage::Gaps& rgfree, std::size_t igap, int length);
  static void giveBack(TexturePage::Gaps& rgfree, TexturePage::Gap gap);
  static bool findPlace(TexturePage& page, int width, int height, int& x, int& y);
  void add(GpuTexture* texture);
  void remove(GpuTexture* texture);
  void upload(TexturePage& page, int x, int y, int width, int height, const uint32_t* pixels, int widthRow);
  void dropTargets();
  void dropPages();

  std::vector<std::unique_ptr<TexturePage>> m_rgpage, m_rgpageLeft;  // the latter go when the frame ends
  std::vector<GpuTexture*> m_rgtexture;
  std::vector<std::unique_ptr<RenderTarget>> m_rgtarget;
  std::vector<RenderTarget*> m_rgtargetFree;
  Programs m_programs;
  const int m_identity;
  int m_largestTexture = 0;
  int m_generation = 0;
  std::size_t m_ctargetTaken = 0;  // in this frame, or the last
  uint32_t m_cupload = 0;
  bool m_fValid = false, m_fFrame = false;
};

}  // namespace glaze
