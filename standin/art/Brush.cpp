#include "standin/art/Brush.h"
#include "standin/art/Signs.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <vector>

#include "base/Text.h"
#include "platform/picture/Effects.h"
#include "platform/text/TextLayout.h"
#include "standin/art/Enlarge.h"

namespace standin {

namespace brush_cpp {

using platform::ColorTransform;
using platform::TextFormat;

// The height of emoji on a line. The font has them in this size only.
constexpr double kSizeEmoji = 109;

Picture cut(const Picture& picture) {
  // The picture keeps a transparent border. Otherwise its edge would be smeared when it is enlarged.
  return picture.cropped(picture.visibleBounds().grown(2, 2));
}

// An emoji with an outline, whose colour is a dark shade of whatever is at its edge.
const Picture& outlined(std::string_view stEmoji, int width) {
  static auto& pictures = *new std::map<std::string, Picture>;
  auto [entry, fNew] = pictures.try_emplace(base::text(stEmoji, width));
  if (!fNew) return entry->second;
  constexpr int kStamps = 12;
  const Picture& plain = emoji(stEmoji);
  Picture dark = plain;
  dark.transformColors({0.26, 0.2, 0.24, 2, 14, 4, 12, -255});  // a glow, as of a candle, has no outline
  Canvas canvas(plain.width() + 2 * width, plain.height() + 2 * width);
  for (int i = 0; i < kStamps; ++i) {
    double rad = 2 * M_PI * i / kStamps;
    canvas.draw(dark, Matrix::translation(width * (1 + std::cos(rad)), width * (1 + std::sin(rad))));
  }
  canvas.draw(plain, Matrix::translation(width, width));
  return entry->second = canvas.finish();
}

ColorTransform towards(uint32_t color, double share) {
  auto offset = [&](int shift) { return (color >> shift & 255) * share; };
  return {1 - share, 1 - share, 1 - share, 1, offset(16), offset(8), offset(0)};
}

// Letters with a visible side, and a gleam along their upper edges.
Picture raised(const Picture& face, const Picture& white, const Lettering& lettering, double size) {
  Picture side = white;
  side.transformColors(towards(theme::darker(lettering.bottom, 0.48), 1));
  Canvas canvas(face.width(), face.height());
  for (double down = lettering.depth * size; down > 0; --down) canvas.draw(side, Matrix::translation(0, down));
  canvas.draw(face);
  canvas.beginGroup();
  canvas.draw(white);
  canvas.draw(white, Matrix::translation(size * 0.008, size * 0.022), {.blend = Blend::Erase});
  canvas.endGroup({.alpha = 0.9});
  return canvas.finish();
}

TextFormat formatOf(const Lettering& lettering, double size) {
  return {.stFont = lettering.font,
          .size = size,
          .color = 0xFFFFFF,
          .align = platform::TextAlign::Center,
          .leading = -size * 0.2};
}

// The text with line breaks, so that its `cline` lines have about the same length.
std::string broken(std::string_view st, int cline) {
  std::string result(st);
  std::size_t clength = st.size();
  for (int i = 1; i < cline; ++i) {
    std::size_t wanted = clength * i / cline, best = std::string::npos;
    for (std::size_t at = result.find(' '); at != std::string::npos; at = result.find(' ', at + 1)) {
      auto distance = [&](std::size_t place) { return std::labs(long(place) - long(wanted)); };
      if (best == std::string::npos || distance(at) < distance(best)) best = at;
    }
    if (best != std::string::npos) result[best] = '\n';
  }
  return result;
}

}  // namespace brush_cpp

Brush::Brush(double width, double height, double scale)
    : width(width),
      height(height),
      scale(scale),
      canvas(std::max(1, int(std::lround(width * scale))), std::max(1, int(std::lround(height * scale)))) {
  canvas.transform(Matrix::scaling(scale, scale));
}

void Brush::rim(const Rect& rect, double radius, double width, const Paint& paint) {
  if (radius > 0)
    return canvas.stroke(Path::roundedRect(rect.grown(-width / 2, -width / 2), radius - width / 2), width, paint);
  // The ring is filled and not stroked, since a stroke has round corners.
  Rect in = rect.grown(-width, -width);
  Path ring(rect);
  ring.moveTo({in.x, in.y}).lineTo({in.x, in.bottom()}).lineTo({in.right(), in.bottom()}).lineTo({in.right(), in.y});
  fill(ring.close(), paint);
}

void Brush::shadow(const Rect& rect, double radius, double reach, double alpha) {
  constexpr int kLayers = 8;
  for (int i = 0; i < kLayers; ++i) {
    double grow = reach * (1 - 2. * i / kLayers) / 2;
    box(rect.grown(grow, grow).moved(0, reach * 0.3), radius + grow, Paint(theme::kNight, alpha / kLayers));
  }
}

void Brush::light(Point center, double radius, uint32_t color, double alpha) {
  fill(Path({center.x - radius, center.y - radius, 2 * radius, 2 * radius}),
       Paint::radial(center, radius,
                     {{0, color, alpha}, {0.25, color, alpha * 0.66}, {0.55, color, alpha * 0.24}, {1, color, 0}}));
}

void Brush::picture(const Picture& picture, const Rect& where, double alpha) {
  if (picture.fEmpty() || where.fEmpty()) return;
  double fit = std::min(where.width / picture.width(), where.height / picture.height());
  int width = std::max(1, int(std::lround(picture.width() * fit * scale)));
  int height = std::max(1, int(std::lround(picture.height() * fit * scale)));
  Point center = where.center();
  canvas.draw(enlarged(picture, width, height),
              Matrix::scaling(1 / scale, 1 / scale)
                  .then(Matrix::translation(center.x - width / scale / 2, center.y - height / scale / 2)),
              {.alpha = alpha});
}

void Brush::symbol(std::string_view stEmoji, const Rect& where, double alphaShadow) {
  // The outline is about equally wide on the screen, whatever the size of the symbol is.
  double side = std::min(where.width, where.height);
  Picture drawn = brush_cpp::outlined(stEmoji, side < 250 ? 4 : 3);
  if (tint) drawn.transformColors(brush_cpp::towards(*tint, 0.09));
  if (alphaShadow > 0) {
    Picture dark = drawn;
    dark.transformColors({0, 0, 0, alphaShadow});
    Canvas padded(dark.width() + 24, dark.height() + 24);
    padded.draw(dark, Matrix::translation(12, 12));
    Picture soft = padded.finish();
    platform::applyEffect(soft, platform::Effect::blur(14));
    double fit = std::min(where.width / drawn.width(), where.height / drawn.height());
    Point center = where.center();
    canvas.draw(soft, Matrix::translation(-soft.width() / 2., -soft.height() / 2.)
                          .then(Matrix::scaling(fit, fit))
                          .then(Matrix::translation(center.x, center.y + 5 * fit)));
  }
  picture(drawn, where);
}

void Brush::text(std::string_view stEnglish, const Rect& where, const Lettering& lettering) {
  using platform::TextLayout;
  const std::string st = SignPainter::read(stEnglish);
  constexpr double kTried = 100;
  Picture drawn;
  double fitBest = 0;
  std::string stBest;
  for (int cline = 1; cline <= 3; ++cline) {
    std::string lines = brush_cpp::broken(st, cline);
    TextLayout layout;
    layout.setText(lines, brush_cpp::formatOf(lettering, kTried));
    double fit = std::min(where.width / layout.width(), where.height / (layout.height() * 0.86));
    if (fit > fitBest * 1.15) fitBest = fit, stBest = lines;
  }
  double size = std::min(kTried * fitBest * scale, 700.);
  if (!(size >= 1)) return;
  TextLayout layout;
  layout.setText(stBest, brush_cpp::formatOf(lettering, size), where.width * scale + size, TextLayout::Wrap::None);
  double margin = std::ceil(size * 0.4) + 2;
  Picture white(int(where.width * scale + size + 2 * margin), int(layout.height() + 2 * margin));
  layout.draw(white, int(margin), int(margin));
  Rect visible = white.visibleBounds();
  if (visible.fEmpty()) return;
  white = white.cropped(visible.grown(margin, margin));

  Picture letters = painted(white, lettering, size, {0, margin, 1, visible.height});
  Point center = where.center();
  canvas.draw(letters, Matrix::scaling(1 / scale, 1 / scale)
                           .then(Matrix::translation(center.x - letters.width() / scale / 2,
                                                     center.y - letters.height() / scale / 2)));
}

Picture painted(const Picture& white, const Lettering& lettering, double size, const Rect& light) {
  using platform::Effect;
  Canvas colored(white.width(), white.height());
  colored.fill(Path({0, 0, double(white.width()), double(white.height())}),
               upright(light, lettering.top, lettering.bottom));
  colored.beginGroup();
  colored.draw(white);
  colored.endGroup({.blend = Blend::Mask});
  Picture letters = colored.finish();
  if (lettering.depth > 0) letters = brush_cpp::raised(letters, white, lettering, size);
  if (lettering.widthEdge > 0) {
    platform::applyEffect(letters, Effect::glow(lettering.edge, 12, std::max(2.5, lettering.widthEdge * size * 2)));
  }
  if (lettering.alphaShadow > 0 && size > 8) {
    platform::applyEffect(letters,
                          Effect::dropShadow(size * 0.06, 90, theme::kNight, lettering.alphaShadow, size * 0.12));
  }
  return letters;
}

Paint upright(const Rect& rect, uint32_t top, uint32_t bottom, double alphaTop, double alphaBottom) {
  return Paint::linear({0, rect.y}, {0, rect.bottom()}, {{0, top, alphaTop}, {1, bottom, alphaBottom}});
}

Paint metal(const Rect& rect, uint32_t color) {
  using namespace theme;
  // The gradient is slanted less on long things, so that the bands look the same from one end to the other.
  double slant = 0.2 * std::min(rect.width, rect.height * rect.height / rect.width);
  return Paint::linear({rect.x, rect.y}, {rect.x + slant, rect.bottom()},
                       {{0, lighter(color, 0.75)},
                        {0.25, lighter(color, 0.2)},
                        {0.5, darker(color, 0.2)},
                        {0.72, lighter(color, 0.35)},
                        {1, darker(color, 0.45)}});
}

const Picture& emoji(std::string_view stEmoji) {
  static std::map<std::string, Picture, std::less<>>& pictures = *new std::map<std::string, Picture, std::less<>>;
  auto found = pictures.find(stEmoji);
  if (found == pictures.end()) {
    // Characters that are older than emoji are shown as letters, unless a variation selector follows.
    std::string st(stEmoji);
    std::size_t position = 0;
    if (nextCharacter(st, position) < 0x1F000 && position == st.size()) appendCharacter(st, 0xFE0F);
    platform::TextLayout layout;
    layout.setText(st, {.size = brush_cpp::kSizeEmoji, .color = theme::kCream});
    Picture picture(int(layout.width()) + 5, int(layout.height()) + 5);
    layout.draw(picture, 0, 0);
    found = pictures.emplace(stEmoji, brush_cpp::cut(picture)).first;
  }
  return found->second;
}

uint32_t hashOf(std::string_view st) {
  uint32_t hash = 2166136261u;
  for (unsigned char byte : st) hash = (hash ^ byte) * 16777619u;
  return hash ^ hash >> 15;
}

}  // namespace standin
