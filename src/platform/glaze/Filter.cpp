/*
 * Draws a blurred, tinted copy of an object's shape beneath the object itself. `render` decides
 * whether the cached blur still fits, can be stretched, or must be made anew by `renewCache`,
 * which draws the object into a layer and blurs it in two passes. Colour, strength and offset are
 * applied when the cache is shown, so they can change without a renewal.
 */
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
  // The exchange lets disposal and destruction both come here. A target from an earlier context no
  // longer exists, so its pointer must not be given back.
  RenderTarget* cache = std::exchange(m_cache, nullptr);
  Gpu* gpu = Gpu::current();
  if (cache && gpu && gpu->generation() == m_generation) gpu->giveBackTarget(cache);
}

double Filter::scaleOf(const Matrix& matrix) {
  // The root of the area's growth ignores rotation and mirroring: scales of 2 and 8 give 4.
  return std::sqrt(std::fabs(matrix.determinant()));
}

double Filter::reach(const Matrix& matrix) const {
  // The blur samples up to twice its spread, so a blur of 3 at scale 2 reaches 12 pixels, plus 2
  // to spare.
  return std::ceil(m_blur * scaleOf(matrix) * 2) + 2;
}

Rect Filter::around(const Rect& rcPixels, const Matrix& matrix) const {
  double scale = scaleOf(matrix), reach = this->reach(matrix);
  return rcPixels.united(rcPixels.grown(reach, reach).moved(m_dx * scale, m_dy * scale));
}

NumberField Filter::number(std::string_view name) {
  if (name == "blur") return {{this, &Filter::blur}, {this, &Filter::setBlur}};
  if (name == "alpha") return {{this, &Filter::alpha}, {this, &Filter::setAlpha}};
  return {};
}

void Filter::renewCache(Painter& painter, DisplayObject& object, const Rect& rcPixels) {
  dropCache();
  const Matrix matrix = painter.state().matrix;
  painter.beginLayer(rcPixels, false);
  Painter::State state = painter.state();
  // `render` applies the outer alpha to the tint, so it must not be in the shape as well.
  state.alpha = 1;
  painter.setState(state);
  object.draw(painter);
  RenderTarget* shape = painter.endLayer();

  // The resolution never exceeds the screen's.
  double resolution = std::clamp(m_resolution, 0.1, 1.);
  Rect small{0, 0, std::ceil(rcPixels.width * resolution), std::ceil(rcPixels.height * resolution)};
  // Lengths are pixels of the shape. The blur is done in two passes, each of which reduces the resolution along its own
  // axis. The blur is at least as wide as that reduction, so that the samples miss no pixel: else thin strokes would
  // fall between them.
  double spread = std::max({m_blur * scaleOf(matrix), 0.3, resolution < 1 ? 0.5 / resolution : 0});
  double step = std::clamp(spread / 2, 1., 1 / resolution);
  // A blur of 3 pixels at resolution 0.5 gives steps of 1.5 pixels, a spread of 2 steps and 4
  // samples to each side.
  float spreadSteps = float(spread / step), samples = std::min(std::ceil(spreadSteps * 2), 40.f);
  Rect narrow{0, 0, small.width, rcPixels.height};
  painter.beginLayer(narrow, false);
  // Sample distances are shares of the page, which can be larger than the picture in it.
  painter.layer(shape, {0, 0, rcPixels.width, rcPixels.height}, narrow, 0xFFFFFFFF, Painter::Effect::Blur,
                {float(step / shape->page.width), 0, samples, spreadSteps});
  RenderTarget* across = painter.endLayer();
  painter.beginLayer(small, false);
  painter.layer(across, narrow, small, 0xFFFFFFFF, Painter::Effect::Blur,
                {0, float(step / across->page.height), samples, spreadSteps});
  m_cache = painter.endLayer();
  painter.release(shape);
  painter.release(across);

  m_generation = Gpu::current()->generation();
  m_version = object.version();  // read last, since draw hooks may have changed it
  m_made = {matrix, m_blur, rcPixels.width, rcPixels.height, small};
}

void Filter::render(Painter& painter, DisplayObject& object) {
  const Painter::State before = painter.state();
  const Matrix& matrix = before.matrix;
  double scale = scaleOf(matrix), reach = this->reach(matrix);
  Rect bounds = object.drawnThrough(matrix).grown(reach, reach);

  // The picture is limited to the visible part, if the object is much larger.
  Rect seen = before.clip.grown(reach + std::fabs(m_dx) * scale, reach + std::fabs(m_dy) * scale);
  // A whole picture can be reused when the object moves, so up to twice the visible size is
  // accepted. A cut one depends on the position and is made anew each time.
  bool fWhole = bounds.width <= seen.width * 2 && bounds.height <= seen.height * 2;
  if (!fWhole) bounds = bounds.intersection(seen);
  if (bounds.fEmpty() || !std::isfinite(bounds.width + bounds.height)) return object.draw(painter);
  Rect to{bounds.x, bounds.y, std::ceil(bounds.width), std::ceil(bounds.height)};

  bool fMoving = m_scaleWatch.fMoving(scale, painter.cframe());
  const Matrix& made = m_made.matrix;
  double stretch = scale / scaleOf(made);
  // Compares the matrices apart from their scale: doubling gives 0, a rotation doesn't. The
  // translation is left out, so a moved object keeps its cache.
  double turned = std::fabs(matrix.a - made.a * stretch) + std::fabs(matrix.b - made.b * stretch) +
                  std::fabs(matrix.c - made.c * stretch) + std::fabs(matrix.d - made.d * stretch);
  bool fValid = m_cache && fWhole && !m_fPicturesCame && m_generation == Gpu::current()->generation() &&
                m_version == object.version() && m_blur == m_made.blur && turned < scale * 1e-6;
  if (fValid && fMoving && stretch > 0.5 && stretch < 2) {
    double width = m_made.width * stretch, height = m_made.height * stretch;
    // Margins don't grow with the scale, so the stretched picture is centred: 150 pixels in an
    // area of 148 begin 1 pixel further left.
    to = {to.x + (to.width - width) / 2, to.y + (to.height - height) / 2, width, height};
  } else if (!fValid || stretch != 1 || to.width != m_made.width || to.height != m_made.height) {
    fValid = false;
    renewCache(painter, object, to);
  }
  painter.layer(m_cache, m_made.rcCache, to.moved(m_dx * scale, m_dy * scale),
                Painter::premultiplied(m_rgb, before.alpha), Painter::Effect::Tint, {float(m_alpha), 0, 0, 0});

  // Starting from 0 separates the object's own uploads from earlier ones. If the newest differs
  // although the cache was reused, the blur lacks a picture, and the next call renews it. The
  // maximum lets an enclosing filter notice too.
  uint32_t uploadOutside = std::exchange(painter.newestUpload, 0);
  object.draw(painter);
  m_fPicturesCame = fValid && m_upload != painter.newestUpload;
  m_upload = painter.newestUpload;
  painter.newestUpload = std::max(uploadOutside, m_upload);
  painter.setState(before);
}

}  // namespace glaze
