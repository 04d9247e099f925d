#pragma once

#include <memory>
#include <vector>

#include "platform/glaze/ShownParts.h"
#include "platform/glaze/Texture.h"

namespace glaze {

// A GL texture that holds one large picture or many small ones. After a lost context it gets a new GL name.
class TexturePage {
 public:
  unsigned name = 0;
  int width = 0, height = 0;
  // Whether it holds many pictures. Such a page has a white spot, so that plain colours are drawn without changing the
  // texture.
  bool fShared = false;
  int ctexture = 0;
  uint32_t upload = 0;  // number of the latest upload, counted over all pages
  // Whether no pixel is transparent. Only known for a page with one picture.
  bool fOpaque() const { return crowOpaque == height; }
  ShownParts parts;  // only for a page with one picture

 private:
  friend class Gpu;
  // Pictures are stored in rows. Gaps in the rows and between them are reused.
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
  int crowOpaque = 0;  // opaque rows, counted from the top
};

// An offscreen texture to draw into and from. Objects with masks or filters are combined in it before they are shown.
struct RenderTarget {
  unsigned framebuffer = 0, stencil = 0;
  TexturePage page;
};

// Everything in the GL context: texture pages, shader programs, buffers and render targets. There is one instance at a
// time, which textures find by `Gpu::current()`.
class Gpu {
 public:
  Gpu();
  ~Gpu();
  static Gpu* current();

  // To be called when a context was created, for the first time or again. Creates everything anew, and asks the owner
  // of every texture for its picture.
  void contextMade();
  // To be called when the context is lost, or about to be. No GL functions may be called after that.
  void contextLost();
  bool fValid() const { return m_fValid; }
  // Increases with every context of this program. GL objects from an earlier generation no longer exist.
  int generation() const { return m_generation; }
  // Differs for each `Gpu`, for caches that outlive one.
  int identity() const { return m_identity; }
  int largestTexture() const { return m_largestTexture; }
  // The number of textures, and the memory of all pages in bytes.
  int ctexture() const { return int(m_rgtexture.size()); }
  std::size_t cbyte() const;
  // Increases whenever a page is created or its pixels change.
  uint32_t cupload() const { return m_cupload; }
  // Between these two calls, no page or render target is freed, since the frame may use it.
  void frameBegins() {
    m_fFrame = true;
    m_ctargetTaken = 0;
  }
  void frameEnds();

  RenderTarget* takeTarget(int width, int height, bool fStencil);
  void giveBackTarget(RenderTarget* target);

  struct Programs {
    unsigned plain = 0;  // texture times colour
    unsigned mask = 0;   // discards pixels that are almost transparent
    unsigned blur = 0;
    unsigned tint = 0;  // the texture's alpha in one colour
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

  std::vector<std::unique_ptr<TexturePage>> m_rgpage, m_rgpageLeft;  // the latter are freed at the end of the frame
  std::vector<GpuTexture*> m_rgtexture;
  std::vector<std::unique_ptr<RenderTarget>> m_rgtarget;
  std::vector<RenderTarget*> m_rgtargetFree;
  Programs m_programs;
  const int m_identity;
  int m_largestTexture = 0;
  int m_generation = 0;
  std::size_t m_ctargetTaken = 0;  // in this frame or, between frames, in the last one
  uint32_t m_cupload = 0;
  bool m_fValid = false, m_fFrame = false;
};

}  // namespace glaze
