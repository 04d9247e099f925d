/*
 * Draws shapes, gradients and pictures with cairo straight into the pixel memory of the picture
 * that a canvas holds. A drawing call turns its paint into a cairo source, traces the path, sets
 * the operator, draws, and then puts a plain black source back, so that the context keeps no
 * pointer to borrowed pixels. `m_stack` mirrors cairo's own nesting of saved states and groups,
 * and has to change together with it. `finish` unwinds that stack, flushes cairo and gives the
 * picture away; from then on `m_cairo` is null, which turns the other calls into no-ops.
 */
#include "platform/picture/Canvas.h"

#include <cairo.h>

#include <algorithm>
#include <cmath>
#include <utility>

#include "base/Log.h"
#include "base/Text.h"
#include "platform/picture/Pixels.h"

namespace platform {

namespace canvas_cpp {

// Erase keeps the pixels below in proportion to 1 minus the source's alpha, Mask in proportion to
// the alpha itself. cairo doesn't bound DEST_IN by the shape, so a mask also clears what lies
// outside its outline, up to the clip.
cairo_operator_t operatorOf(Blend blend) {
  switch (blend) {
    case Blend::Normal:
      return CAIRO_OPERATOR_OVER;
    case Blend::Add:
      return CAIRO_OPERATOR_ADD;
    case Blend::Multiply:
      return CAIRO_OPERATOR_MULTIPLY;
    case Blend::Screen:
      return CAIRO_OPERATOR_SCREEN;
    case Blend::Overlay:
      return CAIRO_OPERATOR_OVERLAY;
    case Blend::Darken:
      return CAIRO_OPERATOR_DARKEN;
    case Blend::Lighten:
      return CAIRO_OPERATOR_LIGHTEN;
    case Blend::HardLight:
      return CAIRO_OPERATOR_HARD_LIGHT;
    case Blend::Difference:
      return CAIRO_OPERATOR_DIFFERENCE;
    case Blend::Erase:
      return CAIRO_OPERATOR_DEST_OUT;
    case Blend::Mask:
      return CAIRO_OPERATOR_DEST_IN;
  }
  // Reached only by a value that isn't one of the enumerators.
  return CAIRO_OPERATOR_OVER;
}

// Both types list the two columns first and then the offset, so the fields match one to one.
// `fDrawable` relies on the same order in the other direction.
cairo_matrix_t toCairo(const Matrix& matrix) {
  return {matrix.a, matrix.b, matrix.c, matrix.d, matrix.tx, matrix.ty};
}

// The shift binds tighter than the mask: for 0xD15C0D and a shift of 16, this is 0xD1 = 209, and
// 209 / 255 is about 0.82.
double channel(uint32_t color, int shift) {
  return (color >> shift & 255) / 255.;
}

// Limits a value to 0 to 1: -3 becomes 0, and 2.5 or infinity becomes 1.
double fraction(double value) {
  return value > 0 ? std::min(value, 1.) : 0;  // also for NaN
}

// Whether the picture can be drawn. If it would become extremely thin or large, the drawing library can't invert the
// matrix, and would end the whole drawing with an error.
bool fDrawable(cairo_t* cairo, const Matrix& matrix) {
  cairo_matrix_t now;
  cairo_get_matrix(cairo, &now);
  // The limits apply to the combined matrix, because that is what cairo has to invert. A harmless
  // matrix can still be too much on top of the current transformation.
  Matrix whole = matrix.then({now.xx, now.yx, now.xy, now.yy, now.x0, now.y0});
  if (!whole.fInvertible()) return false;
  Matrix back = whole.inverse();
  // The largest entry of the inverse tells how many source pixels one target pixel can span.
  // Scaling by 1e-5 gives 1e5 here and is refused.
  double steepest = std::max({std::fabs(back.a), std::fabs(back.b), std::fabs(back.c), std::fabs(back.d)});
  return steepest < 10000 && std::fabs(whole.determinant()) < 1e10;
}

// Lets the drawing library use the picture's pixels without a copy, as long as the picture lives.
cairo_pattern_t* patternOf(const Picture& picture, const Matrix& matrix, bool fSmooth) {
  // cairo asks for a writable pointer, but only reads the pixels of a source.
  auto* data = const_cast<unsigned char*>(reinterpret_cast<const unsigned char*>(picture.pixels()));
  cairo_surface_t* surface = cairo_image_surface_create_for_data(data, CAIRO_FORMAT_ARGB32, picture.width(),
                                                                 picture.height(), picture.width() * 4);
  cairo_pattern_t* pattern = cairo_pattern_create_for_surface(surface);
  // The pattern has its own reference to the surface, so this gives up only ours.
  cairo_surface_destroy(surface);
  // A pattern's matrix leads from the drawing to the picture, the opposite of `matrix`. With a
  // translation by 1, the point at x = 1 must look up x = 0.
  cairo_matrix_t inverse = toCairo(matrix.inverse());
  cairo_pattern_set_matrix(pattern, &inverse);
  cairo_pattern_set_filter(pattern, fSmooth ? CAIRO_FILTER_GOOD : CAIRO_FILTER_NEAREST);
  return pattern;
}

}  // namespace canvas_cpp

using canvas_cpp::channel;
using canvas_cpp::fDrawable;
using canvas_cpp::fraction;

// The stop that the constructor makes for colour 0 is replaced by `stops`, which may be empty.
Paint Paint::linear(Point from, Point to, std::vector<Stop> stops) {
  Paint paint(0);
  paint.m_kind = Kind::Linear;
  paint.m_from = from;
  paint.m_to = to;
  paint.m_stops = std::move(stops);
  return paint;
}

// Sets both points to the centre: `setPaint` uses them for an inner circle of radius 0 and an
// outer one of `m_radius`.
Paint Paint::radial(Point center, double radius, std::vector<Stop> stops) {
  Paint paint = linear(center, center, std::move(stops));
  paint.m_kind = Kind::Radial;
  paint.m_radius = radius;
  return paint;
}

// The paint owns the picture, so its pixels live as long as the paint that `fill` or `stroke`
// refers to. The constructor's stop stays in `m_stops`, and `setPaint` skips it for this kind.
Paint Paint::pattern(Picture picture, const Matrix& matrix, bool fSmooth) {
  Paint paint(0);
  paint.m_kind = Kind::Pattern;
  paint.m_picture = std::move(picture);
  paint.m_matrix = matrix;
  paint.m_fSmooth = fSmooth;
  return paint;
}

Paint Paint::transformed(const ColorTransform& transform) const {
  Paint paint = *this;
  for (Stop& stop : paint.m_stops) {
    // Packs the stop into one ARGB value for the transformation, so alpha is rounded to 255ths:
    // 0.5 becomes 128, and comes back as about 0.502.
    uint32_t argb = transform.apply(uint32_t(fraction(stop.alpha) * 255 + 0.5) << 24 | (stop.color & 0xFFFFFF));
    stop.color = argb & 0xFFFFFF;
    stop.alpha = (argb >> 24) / 255.;
  }
  paint.m_picture.transformColors(transform);
  return paint;
}

// For an empty picture `m_cairo` stays null, and nothing is ever drawn.
Canvas::Canvas(Picture picture) : m_picture(std::move(picture)) {
  if (m_picture.fEmpty()) return;
  auto* data = reinterpret_cast<unsigned char*>(m_picture.pixelsForWriting());
  cairo_surface_t* surface = cairo_image_surface_create_for_data(data, CAIRO_FORMAT_ARGB32, m_picture.width(),
                                                                 m_picture.height(), m_picture.width() * 4);
  m_cairo = cairo_create(surface);
  // The context keeps the surface alive until `finish` destroys it.
  cairo_surface_destroy(surface);
  cairo_set_line_join(m_cairo, CAIRO_LINE_JOIN_ROUND);
  cairo_set_line_cap(m_cairo, CAIRO_LINE_CAP_ROUND);
}

// Closes what is still open and frees the context; the picture is dropped if nobody has fetched
// it.
Canvas::~Canvas() {
  finish();
}

Picture Canvas::finish() {
  // Works from the innermost entry outwards, and each call removes one, so the loop ends. Groups
  // left open are painted with the default style, not lost.
  if (m_cairo) {
    while (!m_stack.empty()) m_stack.back() ? endGroup() : restore();
    // An error in cairo is permanent and makes later calls do nothing, so one check at the end
    // covers the whole drawing.
    if (cairo_status_t status = cairo_status(m_cairo)) {
      logLine(LogLevel::Warn, "Canvas", text("Canvas: the drawing broke off: ", cairo_status_to_string(status)));
    }
    // cairo may hold back drawing, so it must be flushed before anyone reads the pixels.
    cairo_surface_flush(cairo_get_target(m_cairo));
    cairo_destroy(m_cairo);
    m_cairo = nullptr;
  }
  // Leaves an empty picture behind, which a second call returns.
  return std::exchange(m_picture, Picture());
}

// Without a usable paint it returns before touching the path or operator. The operator stays set
// in the context, so each drawing method sets its own.
void Canvas::fill(const Path& path, const Paint& paint, Blend blend) {
  if (!m_cairo || !setPaint(paint)) return;
  path.trace(m_cairo);
  cairo_set_operator(m_cairo, canvas_cpp::operatorOf(blend));
  cairo_fill(m_cairo);
  cairo_set_source_rgb(m_cairo, 0, 0, 0);  // releases the paint's pixels
}

void Canvas::stroke(const Path& path, double width, const Paint& paint, Blend blend) {
  // The negated comparison also refuses NaN.
  if (!m_cairo || !(width > 0) || !std::isfinite(width) || !setPaint(paint)) return;
  path.trace(m_cairo);
  cairo_set_operator(m_cairo, canvas_cpp::operatorOf(blend));
  cairo_set_line_width(m_cairo, width);
  cairo_stroke(m_cairo);
  cairo_set_source_rgb(m_cairo, 0, 0, 0);
}

void Canvas::draw(const Picture& picture, const Matrix& matrix, const DrawStyle& style) {
  if (!m_cairo || picture.fEmpty() || !fDrawable(m_cairo, matrix)) return;
  // The transformation must not change the caller's picture. This copy also has to outlive the
  // pattern, which reads its pixels until the source is replaced below.
  Picture colored = picture;
  colored.transformColors(style.colors);

  cairo_matrix_t before, local = canvas_cpp::toCairo(matrix);
  cairo_get_matrix(m_cairo, &before);
  // Must come before `cairo_set_source`, which fixes the pattern to the transformation of that
  // moment. From here on, one unit is one pixel of the picture, so the pattern needs no matrix of
  // its own.
  cairo_transform(m_cairo, &local);
  cairo_pattern_t* pattern = canvas_cpp::patternOf(colored, {}, style.fSmooth);
  // Pixels at the picture's edge are repeated outside, so that smoothing doesn't blur the edge; the outline cuts them
  // off.
  cairo_pattern_set_extend(pattern, CAIRO_EXTEND_PAD);
  cairo_set_source(m_cairo, pattern);
  cairo_pattern_destroy(pattern);
  cairo_set_operator(m_cairo, canvas_cpp::operatorOf(style.blend));
  cairo_new_path(m_cairo);
  cairo_rectangle(m_cairo, 0, 0, picture.width(), picture.height());
  // cairo can't fill with an extra alpha, so a translucent picture is painted through a clip of
  // its outline. The save and restore around it remove that clip again, and need no entry in
  // `m_stack`.
  if (double alpha = fraction(style.alpha); alpha == 1) {
    cairo_fill(m_cairo);
  } else {
    cairo_save(m_cairo);
    cairo_clip(m_cairo);
    cairo_paint_with_alpha(m_cairo, alpha);
    cairo_restore(m_cairo);
  }
  cairo_set_source_rgb(m_cairo, 0, 0, 0);
  cairo_set_matrix(m_cairo, &before);
}

void Canvas::save() {
  if (!m_cairo) return;
  cairo_save(m_cairo);
  m_stack.push_back(false);
}

// Does nothing if the innermost entry is a group, since cairo would otherwise undo the state the
// group began with.
void Canvas::restore() {
  if (!m_cairo || m_stack.empty() || m_stack.back()) return;
  cairo_restore(m_cairo);
  m_stack.pop_back();
}

void Canvas::transform(const Matrix& matrix) {
  if (!m_cairo) return;
  if (fDrawable(m_cairo, matrix)) {
    cairo_matrix_t local = canvas_cpp::toCairo(matrix);
    cairo_transform(m_cairo, &local);
  } else {
    clip(Path());  // nothing is visible until `restore`
  }
}

// A clip can only shrink the visible area; `restore` or the end of the group brings it back.
void Canvas::clip(const Path& path) {
  if (!m_cairo) return;
  path.trace(m_cairo);
  cairo_clip(m_cairo);
}

// Redirects drawing to a transparent surface. cairo also saves its state here, so transformations
// and clips made inside end with the group.
void Canvas::beginGroup() {
  if (!m_cairo) return;
  cairo_push_group(m_cairo);
  m_stack.push_back(true);
}

void Canvas::endGroup(const DrawStyle& style) {
  // Without an open group, the loop below would undo the caller's saved states and then run past
  // the end of the stack.
  if (!m_cairo || std::find(m_stack.begin(), m_stack.end(), true) == m_stack.end()) return;
  while (!m_stack.back()) restore();
  m_stack.pop_back();
  cairo_pattern_t* group = cairo_pop_group(m_cairo);
  cairo_surface_t* surface = nullptr;
  // The surface still belongs to the group's pattern, so it isn't destroyed here.
  cairo_pattern_get_surface(group, &surface);
  if (style.colors != ColorTransform() && surface && cairo_image_surface_get_data(surface)) {
    cairo_surface_flush(surface);
    // The stride is in bytes and may include padding, so the count covers whole rows of 4-byte
    // pixels.
    std::size_t count =
        std::size_t(cairo_image_surface_get_stride(surface)) / 4 * std::size_t(cairo_image_surface_get_height(surface));
    transformPixels(reinterpret_cast<uint32_t*>(cairo_image_surface_get_data(surface)), count, style.colors);
    // cairo has to learn that its pixels were changed from outside, just as it had to be flushed
    // before.
    cairo_surface_mark_dirty(surface);
  }
  cairo_set_source(m_cairo, group);
  cairo_pattern_destroy(group);
  cairo_set_operator(m_cairo, canvas_cpp::operatorOf(style.blend));
  // Alpha applies once to the finished group, so shapes that overlap inside it don't show through
  // each other.
  cairo_paint_with_alpha(m_cairo, fraction(style.alpha));
  cairo_set_source_rgb(m_cairo, 0, 0, 0);
}

// Returns false if there is nothing to paint with.
bool Canvas::setPaint(const Paint& paint) {
  // Null for a gradient without stops. A plain colour has the one stop from its constructor, so
  // its case may use the pointer unchecked.
  const Paint::Stop* first = paint.m_stops.empty() ? nullptr : &paint.m_stops.front();
  cairo_pattern_t* pattern = nullptr;
  switch (paint.m_kind) {
    case Paint::Kind::Color:
      cairo_set_source_rgba(m_cairo, channel(first->color, 16), channel(first->color, 8), channel(first->color, 0),
                            fraction(first->alpha));
      return true;
    case Paint::Kind::Linear:
      pattern = cairo_pattern_create_linear(paint.m_from.x, paint.m_from.y, paint.m_to.x, paint.m_to.y);
      break;
    case Paint::Kind::Radial:
      pattern = cairo_pattern_create_radial(paint.m_from.x, paint.m_from.y, 0, paint.m_to.x, paint.m_to.y,
                                            std::max(paint.m_radius, 0.));
      break;
    case Paint::Kind::Pattern:
      if (paint.m_picture.fEmpty() || !fDrawable(m_cairo, paint.m_matrix)) return false;
      pattern = canvas_cpp::patternOf(paint.m_picture, paint.m_matrix, paint.m_fSmooth);
      cairo_pattern_set_extend(pattern, CAIRO_EXTEND_REPEAT);
      break;
  }
  // A pattern paint still carries a stop, and adding it to a picture's pattern would put that
  // pattern into an error state.
  if (paint.m_kind != Paint::Kind::Pattern) {
    for (const Paint::Stop& stop : paint.m_stops) {
      cairo_pattern_add_color_stop_rgba(pattern, stop.ratio, channel(stop.color, 16), channel(stop.color, 8),
                                        channel(stop.color, 0), fraction(stop.alpha));
    }
  }
  // Setting a failed pattern as the source would pass its error to the context and end the whole
  // drawing, so only this paint is skipped.
  bool fOkay = cairo_pattern_status(pattern) == CAIRO_STATUS_SUCCESS;
  if (fOkay) cairo_set_source(m_cairo, pattern);
  cairo_pattern_destroy(pattern);
  return fOkay;
}

}  // namespace platform
