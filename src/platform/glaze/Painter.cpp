/*
 * Collects a frame's quads on the CPU and sends them to GL together. Between `begin` and `end`,
 * the drawing methods turn rectangles into four vertices each and assign each quad to a draw
 * record, whose look holds the GL state it needs. Vertices stay in the order of the calls until
 * `end` sorts them by draw, compares the frame with the last one, and submits it if it must be
 * drawn. Layers redirect the quads into render targets and are nested as a stack, so each
 * `beginLayer` needs its `endLayer`.
 */
#include "platform/glaze/Painter.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <cmath>
#include <cstring>

namespace glaze {

namespace painter_cpp {

// The longest draw call, in quads. Software renderers split a longer one in the middle of a quad, and leave their fast
// path for the rest.
constexpr uint32_t kQuadsPerDraw = 170;
// The number of draw calls after which GL is flushed, so that a software renderer works on them while this program
// prepares the rest.
constexpr int kDrawsAtATime = 24;
// The last index is 16382 * 4 + 3 = 65531. One quad more would reach 65535, which GL ES 3 can take
// as a primitive restart.
constexpr uint32_t kQuadsPerArray = 16383;  // the limit of 16-bit indices
// How many draw calls are searched for one that a quad can join.
constexpr std::size_t kDrawsLookedBack = 24;
// The shader programs, indexed by effect.
constexpr unsigned Gpu::Programs::*kPrograms[] = {&Gpu::Programs::plain, &Gpu::Programs::mask, &Gpu::Programs::blur,
                                                  &Gpu::Programs::tint};

// Rectangles that merely share an edge count as apart, so neighbouring tiles don't hinder each
// other in `drawFor`.
bool fApart(const Rect& one, const Rect& other) {
  return one.right() <= other.x || other.right() <= one.x || one.bottom() <= other.y || other.bottom() <= one.y;
}

// The enum's value is the index, so this table must keep the order of `BlendMode::Factor`.
unsigned factor(BlendMode::Factor factor) {
  constexpr unsigned kFactors[] = {GL_ZERO,      GL_ONE,      GL_SRC_COLOR, GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA,
                                   GL_DST_COLOR, GL_DST_ALPHA};
  return kFactors[int(factor)];
}

}  // namespace painter_cpp

uint32_t Painter::premultiplied(uint32_t rgb, double alpha) {
  if (alpha >= 1) return 0xFF000000 | (rgb & 0xFF) << 16 | (rgb & 0xFF00) | (rgb >> 16 & 0xFF);
  if (!(alpha > 0)) return 0;
  auto channel = [&](uint32_t value) { return uint32_t((value & 0xFF) * alpha + 0.5); };
  return channel(255) << 24 | channel(rgb) << 16 | channel(rgb >> 8) << 8 | channel(rgb >> 16);
}

void Painter::begin(int width, int height, const Rect& rcViewport, uint32_t rgbStage) {
  ++m_cframe;
  m_width = width;
  m_height = height;
  m_gpu.frameBegins();
  m_rgvertex.clear();
  m_rgdrawOfQuad.clear();
  m_rgdraw.clear();
  m_cdrawBegun = 0;
  m_target = nullptr;
  m_fStencil = false;
  m_cmask = 0;
  m_state = {};
  const Rect window{0, 0, double(width), double(height)};
  m_state.clip = m_rcView = rcViewport.intersection(window);
  // If the viewport fills the window, clearing paints the stage. Otherwise the window is cleared
  // to black, which leaves the borders black, and the stage becomes the first quad.
  m_rgbCleared = m_state.clip == window ? rgbStage : 0;
  if (m_rgbCleared == rgbStage) return;  // clearing is almost free, unlike drawing a rectangle of the same size
  m_state.blendMode = &BlendMode::none;
  quad(m_state.clip, nullptr, rgbStage);
  m_state.blendMode = &BlendMode::normal;
}

// This enlarges `m_rcView` too, so from here on a quad must cover the whole window before
// `coverAll` may drop what lies below it.
void Painter::leaveViewport() {
  m_state.matrix = Matrix();
  m_state.clip = m_rcView = {0, 0, double(m_width), double(m_height)};
}

// Whether anything is drawn into a render target that its owner keeps.
bool Painter::fDrawsForLater() const {
  // The draw that clears a target stands for all drawing into it. A target not yet in the release
  // list counts as kept, which at worst preserves draws that could have been dropped.
  return std::ranges::any_of(m_rgdraw, [this](const Draw& draw) {
    return draw.fClears && std::ranges::find(m_rgtargetRelease, draw.look.target) == m_rgtargetRelease.end();
  });
}

// Drops everything that was drawn into the window so far, since it will be covered.
void Painter::coverAll() {
  if (fDrawsForLater()) {
    // The vertices of the erased draws stay in place, since removing them would shift those of the
    // remaining quads. `sortQuads` leaves them out.
    std::erase_if(m_rgdraw, [](const Draw& draw) { return !draw.look.target; });
  } else {
    m_rgdraw.clear();
    m_rgdrawOfQuad.clear();
    m_rgvertex.clear();
  }
}

// The number identifies a draw even after `coverAll` has erased others and moved its index. It
// isn't reset within a frame, so quads can refer to it safely until `sortQuads`.
void Painter::addDraw(const Draw& draw) {
  m_rgdraw.push_back(draw);
  m_rgdraw.back().number = m_cdrawBegun++;
}

// Looks backwards for a draw with the same look. Joining it paints the new quad before the draws
// passed on the way, which is invisible as long as none of them overlaps it. With A on page 1 and
// B on page 2, a further quad from page 1 joins A if it doesn't touch B's bounds. Clears, other
// targets and mask steps can't be passed, because what follows depends on them.
Painter::Draw& Painter::drawFor(const Look& look, const Rect& rcAround) {
  std::size_t end = m_rgdraw.size(), first = end - std::min(end, painter_cpp::kDrawsLookedBack);
  for (std::size_t i = end; i-- > first;) {
    Draw& draw = m_rgdraw[i];
    if (draw.look == look && !draw.fClears) return draw;
    bool fInOrder = draw.fClears || draw.look.target != look.target || draw.look.maskStep != MaskStep::Test;
    if (fInOrder || !painter_cpp::fApart(draw.rcAround, rcAround)) break;
  }
  addDraw({look});
  return m_rgdraw.back();
}

// The pointer is valid until the next quad is added, since the vector may move then. The caller
// must fill in four vertices in the order top left, top right, bottom left, bottom right, which
// the indices from `makeArrays` expect.
Painter::Vertex* Painter::addQuad(const Look& look, const Rect& rcAround) {
  Draw& draw = drawFor(look, rcAround);
  draw.rcAround = draw.rcAround.united(rcAround);
  ++draw.cquad;
  m_rgdrawOfQuad.push_back(draw.number);
  m_rgvertex.resize(m_rgvertex.size() + 4);
  return &m_rgvertex[m_rgvertex.size() - 4];
}

// Sorts the vertices, so that those of a draw call are contiguous. Those of dropped draw calls are left out.
void Painter::sortQuads() {
  // This table gives the next free place for each draw number, and UINT32_MAX for dropped draws.
  // If three quads belong to draws 0, 1 and 0, the draws start at places 0 and 2, and the quads go
  // to 0, 2 and 1. Quads within a draw keep their order. Afterwards the vertices no longer match
  // `m_rgdrawOfQuad`, so this may run once per frame, after the last quad.
  m_rgplaceOfDraw.assign(m_cdrawBegun, UINT32_MAX);
  uint32_t cquad = 0;
  for (Draw& draw : m_rgdraw) {
    m_rgplaceOfDraw[draw.number] = draw.iquad = cquad;
    cquad += draw.cquad;
  }
  m_rgvertexSorted.resize(std::size_t(cquad) * 4);
  for (std::size_t i = 0; i < m_rgdrawOfQuad.size(); ++i) {
    uint32_t& place = m_rgplaceOfDraw[m_rgdrawOfQuad[i]];
    if (place != UINT32_MAX) std::copy_n(&m_rgvertex[i * 4], 4, &m_rgvertexSorted[std::size_t(place++) * 4]);
  }
  m_rgvertex.swap(m_rgvertexSorted);
}

Painter::Vertex* Painter::addQuad(const TexturePage* page, const Rect& rcAround, bool fScissor) {
  Look look;
  look.page = page;
  look.blendMode = m_state.blendMode;
  look.target = m_target;
  look.maskStep = m_maskStep;
  look.cmask = m_cmask;
  // While a mask is marked or unmarked, almost transparent pixels must be discarded, or they would
  // change the stencil like visible ones.
  if (m_maskStep != MaskStep::Test) look.effect = Effect::Mask;
  look.fScissor = fScissor;
  if (fScissor) {
    const Rect& clip = m_state.clip;
    // The edges are rounded, not the size, so that adjacent clips meet without a gap. With x = 0.4
    // and a width of 10.2, the edges are 0 and 11. The size is kept from going below zero, which
    // `glScissor` rejects.
    int left = int(std::lround(clip.x)), top = int(std::lround(clip.y));
    int right = int(std::lround(clip.right())), bottom = int(std::lround(clip.bottom()));
    int scissor[4] = {left, top, std::max(right - left, 0), std::max(bottom - top, 0)};
    std::copy_n(scissor, 4, look.scissor);
  }
  return addQuad(look, rcAround);
}

void Painter::quad(const Rect& rect, const Texture* texture, uint32_t rgb, double alpha) {
  quad(rect, texture, texture ? texture->map() : TextureMap(), rgb, alpha);
}

void Painter::quad(const Rect& rect, const Texture* texture, const TextureMap& map, uint32_t rgb, double alpha) {
  uint32_t color = premultiplied(rgb, alpha * m_state.alpha);
  quad(rect, texture, map, {{color, color, color, color}});
}

void Painter::quad(const Rect& rect, const Texture* texture, const TextureMap& map, const CornerColors& colors) {
  const TexturePage* page = nullptr;
  TextureMap place = map;
  if (texture) {
    page = texture->page();
    if (!page) return;
    newestUpload = std::max(newestUpload, page->upload);
  } else {
    // The current page is used if it has a white spot, so that the texture doesn't change.
    page = m_rgdraw.empty() ? nullptr : m_rgdraw.back().look.page;
    if (!page || !page->fShared) page = m_gpu.whitePage();
    // All four corners get the same texture coordinates, two pixels from the page's edges, so the
    // whole quad samples the white spot and shows its vertex colour unchanged.
    place = {2.f / float(page->width), 2.f / float(page->height), 0, 0, 0, 0};
  }
  const auto& [first, second, third, fourth] = colors.rgcolor;
  // Quads with different corner colours take the other path even when upright, because
  // `uprightQuad` cuts the rectangle and would have to interpolate the colours at the new corners.
  if (!fUpright() || first != second || first != third || first != fourth) return turnedQuad(rect, page, place, colors);
  // A plain colour needs just its own alpha here, since the page behind the white spot holds other
  // pictures and says nothing about it.
  bool fOpaque = first >> 24 == 0xFF && (!texture || page->fOpaque()) && m_state.blendMode == &BlendMode::normal;
  uprightQuad(rect, page, place, first, fOpaque);
}

// The quad is clipped here, which needs no change of GL state.
void Painter::uprightQuad(const Rect& rect, const TexturePage* page, TextureMap place, uint32_t color, bool fOpaque) {
  const Matrix& m = m_state.matrix;
  const Rect& clip = m_state.clip;
  // Only the scale and the offset of the matrix are used, so the caller must have checked
  // `fUpright()`.
  double left = m.a * rect.x + m.tx, right = left + m.a * rect.width;
  double top = m.d * rect.y + m.ty, bottom = top + m.d * rect.height;
  // A negative scale mirrors the quad. The sides are swapped and the texture is read from its far
  // end: with a = -1, tx = 100 and a rectangle from 0 to 40, the quad covers 60 to 100, and u = 0,
  // uRight = 1 becomes u = 1, uRight = -1.
  if (right < left) {
    std::swap(left, right);
    place = {place.u + place.uRight, place.v + place.vRight, -place.uRight, -place.vRight, place.uDown, place.vDown};
  }
  if (bottom < top) {
    std::swap(top, bottom);
    place = {place.u + place.uDown, place.v + place.vDown, place.uRight, place.vRight, -place.uDown, -place.vDown};
  }
  bool fSeen = left < clip.right() && top < clip.bottom() && right > clip.x && bottom > clip.y;
  // The comparisons are also false for coordinates that are not numbers, so such quads end here.
  if (!fSeen || !(left < right && top < bottom)) return;
  if (left < clip.x || top < clip.y || right > clip.right() || bottom > clip.bottom()) {
    double leftCut = std::max(left, clip.x), rightCut = std::min(right, clip.right());
    double topCut = std::max(top, clip.y), bottomCut = std::min(bottom, clip.bottom());
    double width = right - left, height = bottom - top;
    // The texture is cut by the same fractions as the quad. If it spans 0 to 100 and the clip 25
    // to 75, the part starts at 0.25 and is 0.5 wide.
    place = place.part({(leftCut - left) / width, (topCut - top) / height, (rightCut - leftCut) / width,
                        (bottomCut - topCut) / height});
    left = leftCut, right = rightCut, top = topCut, bottom = bottomCut;
  }
  constexpr double kHair = 0.01;
  // The sides are already clipped, so a clip smaller than the viewport fails this test. The hair
  // allows for rounding errors. Dropping must come before `add`, or the covering quad would vanish
  // too.
  if (fOpaque && !m_target && left <= m_rcView.x + kHair && top <= m_rcView.y + kHair &&
      right >= m_rcView.right() - kHair && bottom >= m_rcView.bottom() - kHair) {
    coverAll();
  }
  // Adds a part of the quad, whose sides are given as fractions of the whole from 0 to 1.
  auto add = [&](double x0, double y0, double x1, double y1) {
    double leftPart = left + (right - left) * x0, rightPart = left + (right - left) * x1;
    double topPart = top + (bottom - top) * y0, bottomPart = top + (bottom - top) * y1;
    Vertex* v = addQuad(page, {leftPart, topPart, rightPart - leftPart, bottomPart - topPart}, false);
    auto corner = [&](double x, double y, double xWay, double yWay) {
      return Vertex{float(x), float(y), color, float(place.u + place.uRight * xWay + place.uDown * yWay),
                    float(place.v + place.vRight * xWay + place.vDown * yWay)};
    };
    v[0] = corner(leftPart, topPart, x0, y0);
    v[1] = corner(rightPart, topPart, x1, y0);
    v[2] = corner(leftPart, bottomPart, x0, y1);
    v[3] = corner(rightPart, bottomPart, x1, y1);
  };
  // Empty parts of a large picture are skipped, unless its pixels replace those below.
  const std::vector<Rect>& rgpart = page->parts.rgpart();
  // If u doesn't change from left to right, the picture lies on its side or is a single point, and
  // `across` below would divide by zero.
  bool fTurned = place.uRight == 0;
  if (rgpart.empty() || fTurned || m_state.blendMode->destination == BlendMode::Factor::Zero) return add(0, 0, 1, 1);
  // Converts each part from page pixels to fractions of the visible quad. If a page 1000 pixels
  // wide shows its left half (u = 0, uRight = 0.5), a part from 250 to 500 covers 0.5 to 1.
  // Clamping makes a part outside the quad empty, so it is skipped.
  for (const Rect& part : rgpart) {
    auto across = [&](double x) { return std::clamp((x / page->width - place.u) / place.uRight, 0., 1.); };
    auto down = [&](double y) { return std::clamp((y / page->height - place.v) / place.vDown, 0., 1.); };
    // Mirrored pictures yield the sides in reverse order. The braces make `minmax` return values;
    // with two separate arguments it would return references to temporaries.
    auto [x0, x1] = std::minmax({across(part.x), across(part.right())});
    auto [y0, y1] = std::minmax({down(part.y), down(part.bottom())});
    if (x0 < x1 && y0 < y1) add(x0, y0, x1, y1);
  }
}

void Painter::turnedQuad(const Rect& rect, const TexturePage* page, const TextureMap& place,
                         const CornerColors& colors) {
  const Matrix& m = m_state.matrix;
  const Rect& clip = m_state.clip;
  Rect around = m.apply(rect);
  if (around.right() <= clip.x || around.bottom() <= clip.y || around.x >= clip.right() || around.y >= clip.bottom())
    return;
  // Infinite or undefined coordinates can pass the comparisons above. The sum is finite only if
  // each term is.
  if (!std::isfinite(around.x + around.y + around.width + around.height)) return;
  // Such a quad can't be cut into a smaller rectangle, so GL clips it by the scissor. This is
  // requested only when the quad sticks out, since a scissor belongs to the look and would split
  // draw calls.
  bool fInside =
      around.x >= clip.x && around.y >= clip.y && around.right() <= clip.right() && around.bottom() <= clip.bottom();
  Vertex* v = addQuad(page, around, !fInside);
  for (int i = 0; i < 4; ++i) {
    // Bit 0 of the corner means right and bit 1 means down, which gives the vertex order that
    // `addQuad` requires.
    bool fRight = i & 1, fDown = i & 2;
    Point at = m.apply(Point{rect.x + (fRight ? rect.width : 0), rect.y + (fDown ? rect.height : 0)});
    v[i] = {float(at.x), float(at.y), colors.rgcolor[i],
            place.u + (fRight ? place.uRight : 0) + (fDown ? place.uDown : 0),
            place.v + (fRight ? place.vRight : 0) + (fDown ? place.vDown : 0)};
  }
}

void Painter::beginLayer(const Rect& rcPixels, bool fStencil) {
  m_rglayer.push_back({m_state, m_target, m_fStencil, m_maskStep, m_cmask});
  m_target = m_gpu.takeTarget(int(std::ceil(rcPixels.width)), int(std::ceil(rcPixels.height)), fStencil);
  m_fStencil = fStencil;
  // Masks start anew, because the target has a stencil of its own that is cleared below. The outer
  // count is restored by `endLayer`.
  m_maskStep = MaskStep::Test;
  m_cmask = 0;
  // The corner of `rcPixels` becomes the target's origin: for a layer at (30, 20), a point that
  // would appear at (35, 20) lands at (5, 0).
  m_state.matrix = m_state.matrix.then(Matrix::translation(-rcPixels.x, -rcPixels.y));
  m_state.clip = {0, 0, std::min(rcPixels.width, double(m_target->page.width)),
                  std::min(rcPixels.height, double(m_target->page.height))};
  m_state.blendMode = &BlendMode::normal;
  // The clear is recorded as a draw without quads, so it happens in sequence at submission.
  // `drawFor` doesn't look past it, so later quads can't slip in before it.
  Draw clear;
  clear.look.target = m_target;
  clear.fClears = true;
  addDraw(clear);
}

RenderTarget* Painter::endLayer() {
  RenderTarget* target = m_target;
  // This refers into the stack, so everything must be copied back before `pop_back`.
  const Layer& layer = m_rglayer.back();
  m_state = layer.state;
  m_target = layer.target;
  m_fStencil = layer.fStencil;
  m_maskStep = layer.maskStep;
  m_cmask = layer.cmask;
  m_rglayer.pop_back();
  return target;
}

void Painter::returnTo(const Place& place) {
  while (m_rglayer.size() > place.clayer) release(endLayer());
  // Ending layers restores the mask state of the level outside them. This also undoes mask steps
  // begun within the remaining level.
  m_maskStep = place.maskStep;
  m_cmask = place.cmask;
}

// The matrix isn't applied: `rcTo` is in pixels of the current target. The draw keeps pointers to
// `target`, so it must exist until `end` has submitted the frame.
void Painter::layer(const RenderTarget* target, const Rect& rcFrom, const Rect& rcTo, uint32_t color, Effect effect,
                    const float (&factors)[4]) {
  Look look;
  look.page = &target->page;
  look.blendMode = m_state.blendMode;
  look.target = m_target;
  look.effect = effect;
  look.maskStep = m_maskStep;
  look.cmask = m_cmask;
  std::copy_n(factors, 4, look.factors);
  Rect shown = rcTo.intersection(m_state.clip);
  if (shown.fEmpty()) return;
  double xScale = rcFrom.width / rcTo.width, yScale = rcFrom.height / rcTo.height;
  // GL counts the rows of a render target from the bottom.
  float left = float((rcFrom.x + (shown.x - rcTo.x) * xScale) / target->page.width);
  float right = left + float(shown.width * xScale / target->page.width);
  // The top has the larger v. For a target 256 pixels high, showing rows 0 to 64 gives top = 1 and
  // bottom = 0.75.
  float top = 1 - float((rcFrom.y + (shown.y - rcTo.y) * yScale) / target->page.height);
  float bottom = top - float(shown.height * yScale / target->page.height);
  Vertex* v = addQuad(look, shown);
  float x0 = float(shown.x), x1 = float(shown.right()), y0 = float(shown.y), y1 = float(shown.bottom());
  v[0] = {x0, y0, color, left, top};
  v[1] = {x1, y0, color, right, top};
  v[2] = {x0, y1, color, left, bottom};
  v[3] = {x1, y1, color, right, bottom};
}

bool Painter::end(Output output) {
  sortQuads();
  Setting setting{m_width, m_height, m_rgbCleared, m_gpu.generation(), m_gpu.cupload()};
  // A frame is still if the setting, the draws and the vertices all equal those of the last one.
  // The upload count is part of the setting, because new pixels in a page change the picture
  // without changing a quad.
  m_fStill = setting == m_settingLast && m_rgdraw == m_rgdrawLast && m_rgvertex.size() == m_rgvertexLast.size() &&
             (m_rgvertex.empty() ||
              !std::memcmp(m_rgvertex.data(), m_rgvertexLast.data(), m_rgvertex.size() * sizeof(Vertex)));
  if (!m_fStill) {
    m_settingLast = setting;
    m_rgdrawLast = m_rgdraw;
    m_rgvertexLast = m_rgvertex;
    m_fShown = false;
  }

  // `m_fShown` remembers that this same content was already drawn under `IfChanged`. After
  // `Always` it is false, so the next `IfChanged` draws again even if nothing moved.
  bool fWindow = output == Output::Always || (output == Output::IfChanged && !m_fShown);
  if (fWindow) {
    submit();
    m_fShown = output == Output::IfChanged;
  } else if (!m_fStill && fDrawsForLater()) {
    // The window isn't wanted, but owners will need their targets. The draws left over keep their
    // places in the sorted vertices, so no second sorting is needed.
    coverAll();
    submit();
  }
  // Targets go back after submission, since the draws read from them and draw into them until
  // then.
  for (RenderTarget* target : m_rgtargetRelease) m_gpu.giveBackTarget(target);
  m_rgtargetRelease.clear();
  m_gpu.frameEnds();
  return fWindow;
}

// Drivers finish compiling a shader when it is first used in a certain way. That may take 30 ms, too long for the first
// sparks or the first glow in a game. So the first frame uses each combination once, where it can't be seen.
void Painter::preparePrograms() {
  static constexpr struct {
    Effect effect;
    bool fFromTarget, fToTarget;
    const BlendMode* blendMode;
  } kWays[] = {{Effect::Plain, false, false, &BlendMode::add},
               {Effect::Plain, false, true, &BlendMode::normal},
               {Effect::Blur, true, true, &BlendMode::normal},
               {Effect::Tint, true, false, &BlendMode::normal}};
  m_generationPrepared = m_generation;
  // Two targets are needed, since GL leaves the result undefined when a texture is read while it
  // is drawn into.
  RenderTarget *from = m_gpu.takeTarget(1, 1, false), *to = m_gpu.takeTarget(1, 1, false);
  glDisable(GL_STENCIL_TEST);
  glEnable(GL_SCISSOR_TEST);
  // An empty scissor rectangle lets no pixel through, yet the draw calls still make the driver
  // finish its shaders.
  glScissor(0, 0, 0, 0);
  for (const auto& way : kWays) {
    useTarget(way.fToTarget ? to : nullptr);
    glUseProgram(m_gpu.programs().*painter_cpp::kPrograms[int(way.effect)]);
    glBindTexture(GL_TEXTURE_2D, way.fFromTarget ? from->page.name : m_gpu.whitePage()->name);
    glBlendFunc(painter_cpp::factor(way.blendMode->source), painter_cpp::factor(way.blendMode->destination));
    glDrawElements(GL_TRIANGLES, 6, GL_UNSIGNED_SHORT, nullptr);
  }
  for (RenderTarget* target : {from, to}) m_gpu.giveBackTarget(target);
}

void Painter::submit() {
  // A new context has none of the old arrays and buffers, so they are made again before anything
  // is bound.
  if (m_generation != m_gpu.generation()) makeArrays();
  glBindVertexArray(m_array);
  glBindBuffer(GL_ARRAY_BUFFER, m_vertices);
  glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(m_rgvertex.size() * sizeof(Vertex)), m_rgvertex.data(), GL_STREAM_DRAW);
  for (unsigned i = 0; i < 3; ++i) glEnableVertexAttribArray(i);
  glDisable(GL_DEPTH_TEST);
  glDisable(GL_CULL_FACE);
  glEnable(GL_BLEND);
  glDisable(GL_SCISSOR_TEST);
  glDisable(GL_STENCIL_TEST);
  useTarget(nullptr);
  auto channel = [this](int shift) { return float(m_rgbCleared >> shift & 0xFF) / 255; };
  glClearColor(channel(16), channel(8), channel(0), 1);
  glClear(GL_COLOR_BUFFER_BIT);

  m_cdrawLast = 0;
  Look now;
  unsigned program = 0;
  for (const Draw& draw : m_rgdraw) {
    const Look& look = draw.look;
    // The scale in the program depends on the target's size, so forgetting the program makes
    // `useProgram` set it again.
    if (look.target != now.target) {
      useTarget(look.target);
      program = 0;
    }
    if (draw.fClears) {
      // `glClear` obeys the scissor and the colour mask, so both must be out of the way to clear
      // the whole target.
      glDisable(GL_SCISSOR_TEST);
      glColorMask(true, true, true, true);  // drawing a mask may have switched this off
      glClearColor(0, 0, 0, 0);
      glClear(GL_COLOR_BUFFER_BIT | (look.target->stencil ? GL_STENCIL_BUFFER_BIT : 0));
      now = look;
      now.fScissor = false;
      now.page = nullptr;
      program = 0;
      continue;
    }
    unsigned wanted = m_gpu.programs().*painter_cpp::kPrograms[int(look.effect)];
    if (program != wanted || !std::equal(look.factors, look.factors + 4, now.factors)) {
      program = wanted;
      useProgram(program, look);
    }
    change(now, look);
    now = look;
    drawQuads(draw);
  }
  // A frame may end with a mask step that switched off colour writes, and the next frame's clear
  // of the window would then have no effect.
  glColorMask(true, true, true, true);
  // This waits for a frame that has drawn something, since the hidden draw calls read the first
  // quad of the vertex buffer.
  if (m_generationPrepared != m_generation && m_cdrawLast > 0) preparePrograms();
  glBindFramebuffer(GL_FRAMEBUFFER, 0);
  m_cquadLast = int(m_rgvertex.size() / 4);
}

// All quads use the same indices.
void Painter::makeArrays() {
  m_generation = m_gpu.generation();
  glGenVertexArrays(1, &m_array);
  glGenBuffers(1, &m_vertices);
  glGenBuffers(1, &m_indices);
  glBindVertexArray(m_array);
  std::vector<uint16_t> rgindex;
  rgindex.reserve(painter_cpp::kQuadsPerArray * 6);
  for (uint32_t i = 0; i < painter_cpp::kQuadsPerArray; ++i) {
    // The two triangles 0, 1, 2 and 2, 1, 3 share the diagonal from top right to bottom left.
    for (int corner : {0, 1, 2, 2, 1, 3}) rgindex.push_back(uint16_t(i * 4 + uint32_t(corner)));
  }
  // The vertex array remembers this binding, so it must be bound first. `submit` then needs to
  // bind just the array.
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, m_indices);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(rgindex.size() * 2), rgindex.data(), GL_STATIC_DRAW);
}

Painter::Size Painter::sizeOf(const RenderTarget* target) const {
  return target ? Size{target->page.width, target->page.height} : Size{m_width, m_height};
}

void Painter::useTarget(const RenderTarget* target) {
  glBindFramebuffer(GL_FRAMEBUFFER, target ? target->framebuffer : 0);
  glViewport(0, 0, sizeOf(target).width, sizeOf(target).height);
}

void Painter::useProgram(unsigned program, const Look& look) {
  glUseProgram(program);
  Size size = sizeOf(look.target);
  // Clip space is 2 units wide and high, and its y axis points up while pixel rows count down,
  // hence the negative factor.
  glUniform2f(glGetUniformLocation(program, "toClip"), float(2. / size.width), float(-2. / size.height));
  if (look.effect == Effect::Plain) return;
  glUniform4f(glGetUniformLocation(program, "factors"), look.factors[0], look.factors[1], look.factors[2],
              look.factors[3]);
}

void Painter::change(const Look& now, const Look& look) {
  using painter_cpp::factor;
  if (look.page != now.page) glBindTexture(GL_TEXTURE_2D, look.page->name);
  if (look.blendMode != now.blendMode) glBlendFunc(factor(look.blendMode->source), factor(look.blendMode->destination));
  if (look.fScissor) {
    const auto& [left, top, width, height] = look.scissor;
    glEnable(GL_SCISSOR_TEST);
    // GL measures the scissor from the bottom. In a target 600 pixels high, a clip with top 100
    // and height 50 starts at 600 - 100 - 50 = 450.
    glScissor(left, sizeOf(look.target).height - top - height, width, height);
  } else if (now.fScissor) {
    glDisable(GL_SCISSOR_TEST);
  }
  bool fMarks = look.maskStep != MaskStep::Test;
  if (look.target && look.target->stencil && (look.cmask > 0 || fMarks)) {
    glEnable(GL_STENCIL_TEST);
    // Pixels pass where the stencil equals the number of masks around them. Marking the first mask
    // raises 0 to 1, and a second one raises 1 to 2 inside the first. A raised pixel no longer
    // matches, so overlapping quads of one mask count once.
    glStencilFunc(GL_EQUAL, look.cmask, 0xFF);
    glStencilOp(GL_KEEP, GL_KEEP, !fMarks ? GL_KEEP : look.maskStep == MaskStep::Mark ? GL_INCR : GL_DECR);
    glColorMask(!fMarks, !fMarks, !fMarks, !fMarks);
  } else {
    glDisable(GL_STENCIL_TEST);
    glColorMask(true, true, true, true);
  }
}

void Painter::drawQuads(const Draw& draw) {
  using namespace painter_cpp;
  for (uint32_t iquad = draw.iquad; iquad < draw.iquad + draw.cquad;) {
    // Indices only reach 16,383 quads, so the beginning of the vertex array moves.
    uint32_t iarray = iquad / kQuadsPerArray * kQuadsPerArray;
    // A draw call ends at the quad limit, at the end of this draw, or where the indices run out.
    // With 300 quads from place 16300, the calls take 83, 170 and 47 quads, and the second starts
    // a new array at 16383.
    uint32_t cquad = std::min({kQuadsPerDraw, draw.iquad + draw.cquad - iquad, iarray + kQuadsPerArray - iquad});
    auto offset = [&](std::size_t member) {
      return reinterpret_cast<const void*>(std::size_t(iarray) * 4 * sizeof(Vertex) + member);
    };
    // The offsets are set at the start of each draw too, since the previous one may have left them
    // at another array.
    if (iquad == draw.iquad || iquad == iarray) {
      glVertexAttribPointer(0, 2, GL_FLOAT, GL_FALSE, sizeof(Vertex), offset(offsetof(Vertex, x)));
      glVertexAttribPointer(1, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Vertex), offset(offsetof(Vertex, color)));
      glVertexAttribPointer(2, 2, GL_FLOAT, GL_FALSE, sizeof(Vertex), offset(offsetof(Vertex, u)));
    }
    // Each quad has six indices of two bytes, so its indices begin 12 bytes after those of the
    // quad before.
    glDrawElements(GL_TRIANGLES, GLsizei(cquad * 6), GL_UNSIGNED_SHORT,
                   reinterpret_cast<const void*>(std::size_t(iquad - iarray) * 12));
    iquad += cquad;
    if (++m_cdrawLast % kDrawsAtATime == 0) glFlush();
  }
}

}  // namespace glaze
