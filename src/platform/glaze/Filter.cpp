#include "platform/glaze/Filter.h"

#include <algorithm>
#include <cmath>

#include "platform/glaze/DisplayObject.h"
#include "platform/glaze/Painter.h"

namespace glaze {

Ref<Filter> Filter::glow(uint32_t rgb, double alpha, double blur, double resolution) {
  Ref<Filter> filter = make<Filter>();
  filter->m_rgb = rgb;
  filter->m_alpha = alpha;
  filter->m_blur = blur;
  filter->m_resolution = resolution;
  return filter;
}

Ref<Filter> Filter::dropShadow(double distance, double radAngle, uint32_t rgb, double alpha, double blur,
                               double resolution) {
  Ref<Filter> filter = glow(rgb, alpha, blur, resolution);
  filter->m_dx = distance * std::cos(radAngle);
  filter->m_dy = distance * std::sin(radAngle);
  return filter;
}

Filter::~Filter() {
  dropCache();
}

void Filter::onDispose() {
  dropCache();
}

void Filter::dropCache() {
  RenderTarget* cache = std::exchange(m_cache, nullptr);
  Gpu* gpu = Gpu::current();
  if (cache && gpu && gpu->generation() == m_generation) gpu->giveBackTarget(cache);
}

double Filter::scaleOf(const Matrix& matrix) {
  return std::sqrt(std::fabs(matrix.determinant()));
}

double Filter::reach(const Matrix& matrix) const {
  return std::ceil(m_blur * scaleOf(matrix) * 2) + 2;
}

Rect Filter::around(const Rect& rcPixels, const Matrix& matrix) const {
  double scale = scaleOf(matrix), reach = this->reach(matrix);
  return rcPixels.united(rcPixels.grown(reach, reach).moved(m_dx * scale, m_dy * scale));
}

void Filter::render(Painter& painter, DisplayObject& object) {
  const Painter::State before = painter.state();
  const Matrix& matrix = before.matrix;
  double scale = scaleOf(matrix), reach = this->reach(matrix);
  Rect bounds = object.drawnThrough(matrix).grown(reach, reach);
  // No finer than the screen, and no larger than it either: what is further out isn't seen.
  double resolution = std::clamp(m_resolution, 0.1, 1.);
  Rect seen = before.clip.grown(reach + std::fabs(m_dx) * scale, reach + std::fabs(m_dy) * scale);
  bool fWhole = bounds.width <= seen.width * 2 && bounds.height <= seen.height * 2;
  if (!fWhole) bounds = bounds.intersection(seen);
  if (bounds.fEmpty() || !std::isfinite(bounds.width + bounds.height)) return object.draw(painter);
  double width = std::ceil(bounds.width), height = std::ceil(bounds.height);
  Rect small{0, 0, std::ceil(width * resolution), std::ceil(height * resolution)};

  const double made[7] = {matrix.a, matrix.b, matrix.c, matrix.d, m_blur, width, height};
  bool fValid = m_cache && fWhole && !m_fPicturesCame && m_generation == Gpu::current()->generation() &&
                m_version == object.version() && std::equal(made, made + 7, m_made);
  if (!fValid) {
    dropCache();
    Rect layer{bounds.x, bounds.y, width, height};
    painter.beginLayer(layer, false);
    Painter::State state = painter.state();
    state.alpha = 1;
    painter.setState(state);
    object.draw(painter);
    RenderTarget* shape = painter.endLayer();

    float spread = float(std::max(m_blur * scale * resolution, 0.3)), samples = std::min(std::ceil(spread * 2), 40.f);
    painter.beginLayer(small, false);
    painter.layer(shape, {0, 0, width, height}, small, 0xFFFFFFFF, Painter::Effect::Blur,
                  {1 / float(shape->page.width * resolution), 0, samples, spread});
    RenderTarget* across = painter.endLayer();
    painter.beginLayer(small, false);
    painter.layer(across, small, small, 0xFFFFFFFF, Painter::Effect::Blur,
                  {0, 1 / float(across->page.height), samples, spread});
    m_cache = painter.endLayer();
    painter.release(shape);
    painter.release(across);
    m_generation = Gpu::current()->generation();
    m_version = object.version();  // after the draw hooks
    std::copy_n(made, 7, m_made);
  }
  Rect to{bounds.x + m_dx * scale, bounds.y + m_dy * scale, width, height};
  painter.layer(m_cache, small, to, Painter::premultiplied(m_rgb, before.alpha), Painter::Effect::Tint,
                {float(m_alpha), 0, 0, 0});
  uint32_t uploadOutside = std::exchange(painter.newestUpload, 0);
  object.draw(painter);
  m_fPicturesCame = fValid && m_upload != painter.newestUpload;
  m_upload = painter.newestUpload;
  painter.newestUpload = std::max(uploadOutside, m_upload);
  painter.setState(before);
}

}  // namespace glaze
