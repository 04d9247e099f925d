#pragma once

#include <cstdint>
#include <vector>

#include "platform/glaze/BlendMode.h"
#include "platform/glaze/Gpu.h"

namespace glaze {

// Premultiplied colours of a quad's corners, with red in the lowest byte: top left, top right, bottom left, bottom
// right.
struct CornerColors {
  uint32_t rgcolor[4];
};

// Collects the quads of a frame, and sends them to the GPU at its end. Display objects call it in `draw()`.
//
// It is optimised for software renderers, which have a fast path for upright rectangles. Quads are clipped by the
// processor, so that no GL state changes for it. Plain colours come from the pages with small pictures, and draw calls
// are short. Everything below an opaque picture that fills the view is dropped. Quads with the same state are batched
// into one draw call, even if others come between them that they don't overlap, so the rows of a list cost little more
// than one row.
class Painter {
 private:
  enum class MaskStep : unsigned char { Test, Mark, Unmark };

 public:
  explicit Painter(Gpu& gpu) : m_gpu(gpu) {}

  // The drawing state for the current object. The matrix converts the object's units to pixels of the render target.
  struct State {
    Matrix matrix;
    double alpha = 1;
    const BlendMode* blendMode = &BlendMode::normal;
    Rect clip;  // in pixels of the render target
  };
  const State& state() const { return m_state; }
  bool fUpright() const { return m_state.matrix.b == 0 && m_state.matrix.c == 0; }
  void setState(const State& state) { m_state = state; }

  // Begins a frame for the window. Outside the viewport, the window is black.
  void begin(int width, int height, const Rect& rcViewport, uint32_t rgbStage);
  // From now on, drawing may also cover the bars around the viewport.
  void leaveViewport();
  enum class Output {
    IfChanged,  // for the window; skipped if the window shows the same frame already
    Always,     // for reading back, not for showing
    None,       // draws only into render targets that objects keep
  };
  // Ends the frame, and returns whether anything was drawn into the window.
  bool end(Output output);
  // To be called when the window has lost its content.
  void invalidate() { m_fShown = false; }
  // Whether the last frame was the same as the one before it.
  bool fStill() const { return m_fStill; }
  // Draws a rectangle in the object's units, with a texture times a colour; without a texture, in that colour.
  void quad(const Rect& rect, const Texture* texture, uint32_t rgb, double alpha = 1);
  void quad(const Rect& rect, const Texture* texture, const TextureMap& map, uint32_t rgb, double alpha = 1);
  void quad(const Rect& rect, const Texture* texture, const TextureMap& map, const CornerColors& colors);
  static uint32_t premultiplied(uint32_t rgb, double alpha);

  // Redirects drawing into a layer, which is transparent at first and covers these pixels of the current target.
  // `endLayer` returns to the previous target. The caller then draws the layer with `layer`, and either keeps it or
  // frees it at the end of the frame with `release`.
  void beginLayer(const Rect& rcPixels, bool fStencil);
  RenderTarget* endLayer();
  enum class Effect : unsigned char { Plain, Mask, Blur, Tint };
  // Draws a layer, or a part of it, over these pixels of the current target. The matrix is ignored.
  void layer(const RenderTarget* target, const Rect& rcFrom, const Rect& rcTo, uint32_t color,
             Effect effect = Effect::Plain, const float (&factors)[4] = {0, 0, 0, 0});
  void release(RenderTarget* target) { m_rgtargetRelease.push_back(target); }

  // Masks, in a layer with a stencil buffer. Whatever is drawn between `beginMask(true)` and `endMask(true)` marks the
  // pixels where its alpha is at least 0.1. From then on only marked pixels are drawn, until the same is drawn again
  // with false. Masks must be removed in reverse order.
  bool fInStencilLayer() const { return m_fStencil; }
  void beginMask(bool fMarks) { m_maskStep = fMarks ? MaskStep::Mark : MaskStep::Unmark; }
  void endMask(bool fMarks) {
    m_maskStep = MaskStep::Test;
    m_cmask = (unsigned char)(m_cmask + (fMarks ? 1 : -1));
  }

  // The open layers and masks, so that drawing can return to this state if an object throws.
  class Place {
    friend class Painter;
    std::size_t clayer;
    MaskStep maskStep;
    unsigned char cmask;
  };
  Place place() const {
    Place place;
    place.clayer = m_rglayer.size();
    place.maskStep = m_maskStep;
    place.cmask = m_cmask;
    return place;
  }
  void returnTo(const Place& place);

  // The number of the newest upload to any page that was drawn from. A cache sets it to 0 before it draws, and so
  // learns later whether textures have changed since.
  uint32_t newestUpload = 0;

  // The number of frames so far.
  uint32_t cframe() const { return m_cframe; }

  // Statistics of the last frame.
  int cquad() const { return m_cquadLast; }
  int cdraw() const { return m_cdrawLast; }

 private:
  struct Vertex {
    float x, y;
    uint32_t color;
    float u, v;
  };
  // The GL state of a draw call. Quads are batched only if it is the same.
  struct Look {
    const TexturePage* page = nullptr;
    const BlendMode* blendMode = nullptr;
    RenderTarget* target = nullptr;
    Effect effect = Effect::Plain;
    MaskStep maskStep = MaskStep::Test;
    unsigned char cmask = 0;
    bool fScissor = false;
    int scissor[4] = {};
    float factors[4] = {};
    bool operator==(const Look&) const = default;
  };
  struct Draw {
    Look look;
    uint32_t number = 0;  // counted over all draw calls of the frame
    Rect rcAround;        // bounds of all its quads, in pixels of the target
    uint32_t iquad = 0, cquad = 0;
    bool fClears = false;  // clears a new target to transparent first
    bool operator==(const Draw&) const = default;
  };
  struct Layer {
    State state;
    RenderTarget* target;
    bool fStencil;
    MaskStep maskStep;
    unsigned char cmask;
  };

  struct Size {
    int width, height;
  };

  void uprightQuad(const Rect& rect, const TexturePage* page, TextureMap place, uint32_t color, bool fOpaque);
  void turnedQuad(const Rect& rect, const TexturePage* page, const TextureMap& place, const CornerColors& colors);
  Vertex* addQuad(const TexturePage* page, const Rect& rcAround, bool fScissor);
  Vertex* addQuad(const Look& look, const Rect& rcAround);
  Draw& drawFor(const Look& look, const Rect& rcAround);
  void addDraw(const Draw& draw);
  void sortQuads();
  void coverAll();
  bool fDrawsForLater() const;
  void submit();
  void preparePrograms();
  void makeArrays();
  // Null means the window.
  Size sizeOf(const RenderTarget* target) const;
  void useTarget(const RenderTarget* target);
  void useProgram(unsigned program, const Look& look);
  void change(const Look& now, const Look& look);
  void drawQuads(const Draw& draw);

  Gpu& m_gpu;
  State m_state;
  RenderTarget* m_target = nullptr;
  bool m_fStencil = false;
  MaskStep m_maskStep = MaskStep::Test;
  unsigned char m_cmask = 0;
  std::vector<Layer> m_rglayer;
  std::vector<Vertex> m_rgvertex;
  std::vector<uint32_t> m_rgdrawOfQuad;   // for each quad, the number of its draw call
  std::vector<uint32_t> m_rgplaceOfDraw;  // for each draw call, where its next quad is sorted to
  std::vector<Draw> m_rgdraw;
  uint32_t m_cdrawBegun = 0;
  std::vector<RenderTarget*> m_rgtargetRelease;
  // Everything besides vertices and draw calls on which the picture of a frame depends.
  struct Setting {
    int width = 0, height = 0;
    uint32_t rgbCleared = 0;
    int generation = 0;
    uint32_t cupload = 0;
    bool operator==(const Setting&) const = default;
  };
  Setting m_settingLast;
  std::vector<Vertex> m_rgvertexSorted, m_rgvertexLast;
  std::vector<Draw> m_rgdrawLast;
  bool m_fStill = false, m_fShown = false;

  int m_width = 0, m_height = 0;
  Rect m_rcView;              // the part of the window into which anything may have been drawn
  uint32_t m_rgbCleared = 0;  // the colour with which the window is cleared
  uint32_t m_cframe = 0;
  int m_cquadLast = 0, m_cdrawLast = 0;
  int m_generation = 0, m_generationPrepared = 0;
  unsigned m_array = 0, m_vertices = 0, m_indices = 0;
};

}  // namespace glaze
