#include "platform/picture/Effects.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "platform/picture/Pixels.h"

namespace platform {

namespace effects_cpp {

// The blur is a box filter applied twice, with a reach of a third of the blur, which approximates a tent filter with a
// reach of 0.67.
constexpr double kBoxReach = 1. / 3;
constexpr double kMaxBlur = 1000;

// One pass of the box filter, along the rows of `in`. The result is written to `out` transposed, so that after two
// passes the picture is upright again, and both passes read memory in order. The box may end in the middle of a pixel.
template <int kChannels>
void boxBlur(const std::vector<uint8_t>& in, std::vector<uint8_t>& out, int width, int height, double reach) {
  int whole = int(reach);
  auto part = uint32_t((reach - whole) * 256);
  uint32_t total = (2 * uint32_t(whole) + 1) * 256 + 2 * part;
  uint64_t factor = ((uint64_t(1) << 32) + total - 1) / total;
  for (int y = 0; y < height; ++y) {
    const uint8_t* row = in.data() + std::size_t(y) * width * kChannels;
    for (int channel = 0; channel < kChannels; ++channel) {
      auto at = [&](int x) -> uint32_t { return x < 0 || x >= width ? 0 : row[x * kChannels + channel]; };
      uint8_t* column = out.data() + std::size_t(y) * kChannels + channel;
      uint32_t sum = 0;
      for (int x = 0; x < std::min(whole, width); ++x) sum += row[x * kChannels + channel];
      for (int x = 0; x < width; ++x) {
        sum += at(x + whole);
        uint32_t weighted = sum * 256 + (at(x - whole - 1) + at(x + whole + 1)) * part;
        column[std::size_t(x) * height * kChannels] = uint8_t((weighted + total / 2) * factor >> 32);
        sum -= at(x - whole);
      }
    }
  }
}

template <int kChannels>
void blur(std::vector<uint8_t>& plane, int width, int height, double blurX, double blurY) {
  double reachX = std::clamp(blurX, 0., kMaxBlur) * kBoxReach, reachY = std::clamp(blurY, 0., kMaxBlur) * kBoxReach;
  std::vector<uint8_t> turned(plane.size());
  for (int pass = 0; pass < 2; ++pass) {
    boxBlur<kChannels>(plane, turned, width, height, reachX);
    boxBlur<kChannels>(turned, plane, height, width, reachY);
  }
}

// The picture's alpha channel, moved by a distance that may have fractions.
std::vector<uint8_t> movedAlpha(const Picture& picture, double dx, double dy) {
  int width = picture.width(), height = picture.height();
  std::vector<uint8_t> plane(std::size_t(width) * height);
  int wholeX = int(std::floor(dx)), wholeY = int(std::floor(dy));
  auto partX = uint32_t((dx - wholeX) * 256), partY = uint32_t((dy - wholeY) * 256);
  const uint32_t* pixels = picture.pixels();
  auto alphaAt = [&](int x, int y) -> uint32_t {
    return x < 0 || y < 0 || x >= width || y >= height ? 0 : pixels[std::size_t(y) * width + x] >> 24;
  };
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      int fromX = x - wholeX, fromY = y - wholeY;
      uint32_t alpha = alphaAt(fromX, fromY);
      if (partX || partY) {
        uint32_t upper = alphaAt(fromX - 1, fromY - 1) * partX + alphaAt(fromX, fromY - 1) * (256 - partX);
        uint32_t lower = alphaAt(fromX - 1, fromY) * partX + alpha * (256 - partX);
        alpha = (upper * partY + lower * (256 - partY) + 0x8000) >> 16;
      }
      plane[std::size_t(y) * width + x] = uint8_t(alpha);
    }
  }
  return plane;
}

}  // namespace effects_cpp

void applyEffect(Picture& picture, const Effect& effect) {
  using namespace effects_cpp;
  if (picture.fEmpty() || !std::isfinite(effect.blurX + effect.blurY + effect.distance + effect.degAngle)) return;
  int width = picture.width(), height = picture.height();
  std::size_t count = std::size_t(width) * height;

  if (effect.kind == Effect::Kind::Blur) {
    uint32_t* pixels = picture.pixelsForWriting();
    std::vector<uint8_t> plane(count * 4);
    std::copy_n(reinterpret_cast<uint8_t*>(pixels), count * 4, plane.data());
    blur<4>(plane, width, height, effect.blurX, effect.blurY);
    std::copy_n(plane.data(), count * 4, reinterpret_cast<uint8_t*>(pixels));
    return;
  }

  double radAngle = effect.degAngle * M_PI / 180, distance = std::clamp(effect.distance, -kMaxBlur, kMaxBlur);
  if (effect.kind == Effect::Kind::Glow) distance = 0;
  std::vector<uint8_t> plane = movedAlpha(picture, std::cos(radAngle) * distance, std::sin(radAngle) * distance);
  blur<1>(plane, width, height, effect.blurX, effect.blurY);

  uint32_t colors[256];
  double strength = effect.alpha > 0 ? std::min(effect.alpha, 255.) : 0;
  for (int i = 0; i < 256; ++i) {
    colors[i] = premultiply(uint32_t(std::min(255., i * strength + 0.5)) << 24 | (effect.color & 0xFFFFFF));
  }
  uint32_t* pixels = picture.pixelsForWriting();
  for (std::size_t i = 0; i < count; ++i) {
    if (plane[i]) pixels[i] = over(pixels[i], colors[plane[i]]);
  }
}

}  // namespace platform
