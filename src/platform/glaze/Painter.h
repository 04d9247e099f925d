#pragma once

#include <cstdint>
#include <vector>

#include "platform/glaze/BlendMode.h"
#include "platform/glaze/Gpu.h"

namespace glaze {

// Colours of a quad's corners, premultiplied, red in the lowest byte: top left, top right, bottom left, bottom right.
struct CornerColors {
  uint32_t rgcolor[4];
};

// Collects what a frame shows and gives it to the GPU in one go. Display objects call it from their `draw()`.
//
// The software renderer has a fast path for upright rectangles, and everything here serves it: quads are cut to the
// clip and the view by the processor, so that no state changes for them; plain colours come from the pages that hold
// the small pictures; and draws are short. What lies under an opaque picture that fills the view is dropped. Quads of
// the same look are drawn together also when others come between them that they don't touch: the rows of a list cost
// little more than one.
class Painter {
 private:
  enum class MaskStep : unsigned char { Test, Mark, Unmark };

 public:
  explicit Painter(Gpu& gpu) : m_gpu(gpu) {}

  // What holds for the object that is being drawn. The matrix leads from the object to the pixels of the target.
  struct State {
    Matrix matrix;
    double alpha = 1;
    const BlendMode* blendMode = &BlendMode::normal;
    Rect clip;  // in pixels of the target
  };
  const State& state() const { return m_state; }
  bool fUpright() const { return m_state.matrix.b == 0 && m_state.matrix.c == 0; }
  void setState(const State& state) { m_state = state; }

  // A frame: everything between is drawn into the window, over black outside the viewport.
  void begin(int width, int height, const Rect& rcViewport, uint32_t rgbStage);
  // What follows may also cover the bars around the viewport.
  void leaveViewport();
  enum class Output {
    IfChanged,  // for the window: a frame that equals the one that it shows isn't drawn
    Always,     // to be read back, not shown
    None,       // only what objects keep for later frames is drawn
  };
  // Whether it was drawn into the window.
  bool end(Output output);
  // The window has lost what it showed.
  void invalidate() { m_fShown = false; }
  // The last frame looked like the one before it.
  bool fStill() const { return m_fStill; }
  // A rectangle of the object, filled with a texture (none: plain) times a colour.
  void quad(const Rect& rect, const Texture* texture, uint32_t rgb, double alpha = 1);
  void quad(const Rect& rect, const Texture* texture, const TextureMap& map, uint32_t rgb, double alpha = 1);
  void quad(const Rect& rect, const Texture* texture, const TextureMap& map, const CornerColors& colors);
  static uint32_t premultiplied(uint32_t rgb, double alpha);

  // Draws what follows into a picture of its own, transparent at first, that covers these pixels of the present target.
  // `endLayer` goes back and says where it is; the caller draws it with `layer`, and gives it back to the GPU at the
  // end of the frame by `release`, or keeps it.
  void beginLayer(const Rect& rcPixels, bool fStencil);
  RenderTarget* endLayer();
  enum class Effect : unsigned char { Plain, Mask, Blur, Tint };
  // The layer, or a part of it, over these pixels of the present target, whatever the matrix.
  void layer(const RenderTarget* target, const Rect& rcFrom, const Rect& rcTo, uint32_t color,
             Effect effect = Effect::Plain, const float (&factors)[4] = {0, 0, 0, 0});
  void release(RenderTarget* target) { m_rgtargetRelease.push_back(target); }

  // Masks within a layer that has a stencil. What is drawn between `beginMask(true)` and `endMask(true)` marks where
  // its alpha reaches 0.1, and from then on only marked pixels are drawn, until the same is drawn again with false. The
  // mask that came last goes first.
  bool fInStencilLayer() const { return m_fStencil; }
  void beginMask(bool fMarks) { m_maskStep = fMarks ? MaskStep::Mark : MaskStep::Unmark; }
  void endMask(bool fMarks) {
    m_maskStep = MaskStep::Test;
    m_cmask = (unsigned char)(m_cmask + (fMarks ? 1 : -1));
  }

  // Where drawing stands between layers and masks, to come back to when an object fails in the middle of them.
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

  // The newest upload to any page that was drawn from. Whoever keeps what it draws sets it to 0 before, and knows later
  // whether pictures have come since.
  uint32_t newestUpload = 0;

  // Counts the frames that were begun.
  uint32_t cframe() const { return m_cframe; }

  // Figures of the last frame.
  int cquad() const { return m_cquadLast; }
  int cdraw() const { return m_cdrawLast; }

 private:
  struct Vertex {
    float x, y;
    uint32_t color;
    float u, v;
  };
  // What must be the same for quads to be drawn together.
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
    uint32_t number = 0;  // among all that the frame has begun
    Rect rcAround;        // all its quads, in pixels of the target
    uint32_t iquad = 0, cquad = 0;
    bool fClears = false;  // the target is new: it starts transparent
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
  // No target is the window.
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
  std::vector<uint32_t> m_rgdrawOfQuad;   // the numbers of their draws
  std::vector<uint32_t> m_rgplaceOfDraw;  // by that number: its next quad among the sorted ones
  std::vector<Draw> m_rgdraw;
  uint32_t m_cdrawBegun = 0;
  std::vector<RenderTarget*> m_rgtargetRelease;
  // All that decides how a frame looks, but for its vertices and draws.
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
  Rect m_rcView;              // where something may have been drawn in the window
  uint32_t m_rgbCleared = 0;  // what the window is filled with before anything is drawn
  uint32_t m_cframe = 0;
  int m_cquadLast = 0, m_cdrawLast = 0;
  int m_generation = 0, m_generationPrepared = 0;
  unsigned m_array = 0, m_vertices = 0, m_indices = 0;
};

}  // namespace glaze
