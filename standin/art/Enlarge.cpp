/*
 * Enlarges pictures while keeping their edges crisp. Pixels are unpacked into a Plane of floats,
 * stretched along a smooth curve in one direction and then the other, and sharpened twice by
 * moving colours towards the nearest edges. Only then are they rounded back into bytes, so that
 * the steps between don't add rounding errors. Small changes of size skip all this and use the
 * picture's own scaling.
 */
#include "standin/art/Enlarge.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <utility>
#include <vector>

namespace standin {

namespace enlarge_cpp {

using platform::Picture;
using Pixel = std::array<float, 4>;

// An image with four float channels to a pixel, in the order of the bytes from the lowest; the
// last is alpha. Values may leave the range of 0 to 255 until picture() limits them.
struct Plane {
  int width, height;
  std::vector<Pixel> pixels;

  Plane(int width, int height) : width(width), height(height), pixels(std::size_t(width) * height) {}
  explicit Plane(const Picture& picture) : Plane(picture.width(), picture.height()) {
    for (std::size_t i = 0; i < pixels.size(); ++i) {
      for (int channel = 0; channel < 4; ++channel) {
        pixels[i][channel] = float(picture.pixels()[i] >> 8 * channel & 255);
      }
    }
  }
  Pixel& at(int x, int y) { return pixels[std::size_t(y) * width + x]; }
  // Coordinates outside repeat the pixel at the border, so filters need no special case there. The
  // plane must not be empty.
  const Pixel& near(int x, int y) const {
    return pixels[std::size_t(std::clamp(y, 0, height - 1)) * width + std::clamp(x, 0, width - 1)];
  }
  Picture picture() const {
    Picture picture(width, height);
    uint32_t* target = picture.pixelsForWriting();
    for (std::size_t i = 0; target && i < pixels.size(); ++i) {
      // Alpha is settled first because it is the upper limit for the colours, which are
      // premultiplied. The curve can overshoot: a colour of 130 at an alpha of 120 becomes 120.
      float alpha = std::clamp(std::round(pixels[i][3]), 0.f, 255.f);
      target[i] = uint32_t(alpha) << 24;
      for (int channel = 0; channel < 3; ++channel) {
        target[i] |= uint32_t(std::clamp(std::round(pixels[i][channel]), 0.f, alpha)) << 8 * channel;
      }
    }
    return picture;
  }
};

// The weights of four neighbours for a smooth curve through them.
std::array<float, 4> weights(float t) {
  float t2 = t * t, t3 = t2 * t;
  // The weights add up to 1, so even areas keep their colour. At t = 0 the second neighbour counts
  // alone; at 0.5 they are -0.0625, 0.5625, 0.5625 and -0.0625.
  return {(-t3 + 2 * t2 - t) / 2, (3 * t3 - 5 * t2 + 2) / 2, (-3 * t3 + 4 * t2 + t) / 2, (t3 - t2) / 2};
}

// Stretches rows to the width, and turns the result by a quarter. So two calls stretch in both directions.
Plane stretched(const Plane& source, int width) {
  // Rows become columns by swapping x and y, without mirroring, so the second call restores the
  // orientation.
  Plane target(source.height, width);
  for (int x = 0; x < width; ++x) {
    // Maps the centres of pixels, not their corners, which would shift the picture. From 2 to 4
    // pixels, x = 1 reads at 0.25, between source pixels 0 and 1.
    float place = (x + 0.5f) * source.width / width - 0.5f;
    int ifirst = int(std::floor(place)) - 1;
    auto weight = weights(place - std::floor(place));
    for (int y = 0; y < source.height; ++y) {
      Pixel& pixel = target.at(y, x);
      for (int i = 0; i < 4; ++i) {
        const Pixel& from = source.near(ifirst + i, y);
        for (int channel = 0; channel < 4; ++channel) pixel[channel] += weight[i] * from[channel];
      }
    }
  }
  return target;
}

// How steep the brightness changes around each pixel.
std::vector<float> edges(const Plane& plane) {
  std::vector<float> light(plane.pixels.size()), steep(light.size()), smooth(light.size());
  for (std::size_t i = 0; i < light.size(); ++i) {
    const Pixel& pixel = plane.pixels[i];
    // Alpha counts too, so that the outline of a dark shape on a transparent ground is found as an
    // edge.
    light[i] = 0.11f * pixel[0] + 0.59f * pixel[1] + 0.3f * pixel[2] + 0.6f * pixel[3];
  }
  int width = plane.width, height = plane.height;
  auto at = [&](const std::vector<float>& values, int x, int y) {
    return values[std::size_t(std::clamp(y, 0, height - 1)) * width + std::clamp(x, 0, width - 1)];
  };
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      float right = at(light, x + 1, y - 1) + 2 * at(light, x + 1, y) + at(light, x + 1, y + 1);
      float left = at(light, x - 1, y - 1) + 2 * at(light, x - 1, y) + at(light, x - 1, y + 1);
      float below = at(light, x - 1, y + 1) + 2 * at(light, x, y + 1) + at(light, x + 1, y + 1);
      float above = at(light, x - 1, y - 1) + 2 * at(light, x, y - 1) + at(light, x + 1, y - 1);
      // The limit keeps very hard edges from outweighing all others.
      steep[std::size_t(y) * width + x] = std::min(std::hypot(right - left, below - above), 200.f);
    }
  }
  // Averages five values along rows, then along columns. Each pass reads `steep` and writes
  // `smooth`, so the swap makes the result the next input, and finally the returned one.
  for (int pass = 0; pass < 2; ++pass) {
    int dx = pass == 0, dy = pass == 1;
    for (int y = 0; y < height; ++y) {
      for (int x = 0; x < width; ++x) {
        float sum = 0;
        for (int i = -2; i <= 2; ++i) sum += at(steep, x + i * dx, y + i * dy);
        smooth[std::size_t(y) * width + x] = sum / 5;
      }
    }
    std::swap(steep, smooth);
  }
  return steep;
}

// Sharpens edges by pulling colours towards them from both sides. Nothing gets brighter or darker by that.
Plane sharpened(const Plane& source, float pull) {
  std::vector<float> steep = edges(source);
  Plane target(source.width, source.height);
  auto at = [&](int x, int y) {
    return steep[std::size_t(std::clamp(y, 0, source.height - 1)) * source.width + std::clamp(x, 0, source.width - 1)];
  };
  for (int y = 0; y < source.height; ++y) {
    for (int x = 0; x < source.width; ++x) {
      // Reads from the side where it is less steep, away from the edge, which draws the colours
      // there up to it. With 60 on the left, 20 on the right and a pull of 0.05, the pixel is
      // taken from 2 further right; 4 is the limit.
      float fromX = x + std::clamp((at(x - 1, y) - at(x + 1, y)) * pull, -4.f, 4.f);
      float fromY = y + std::clamp((at(x, y - 1) - at(x, y + 1)) * pull, -4.f, 4.f);
      int ix = int(std::floor(fromX)), iy = int(std::floor(fromY));
      float shareX = fromX - ix, shareY = fromY - iy;
      const Pixel &a = source.near(ix, iy), &b = source.near(ix + 1, iy), &c = source.near(ix, iy + 1),
                  &d = source.near(ix + 1, iy + 1);
      Pixel& pixel = target.at(x, y);
      for (int channel = 0; channel < 4; ++channel) {
        // Blends the four pixels around that place with shares between 0 and 1, so no value can go
        // beyond theirs.
        float top = a[channel] + (b[channel] - a[channel]) * shareX;
        float bottom = c[channel] + (d[channel] - c[channel]) * shareX;
        pixel[channel] = top + (bottom - top) * shareY;
      }
    }
  }
  return target;
}

}  // namespace enlarge_cpp

platform::Picture enlarged(const platform::Picture& picture, int width, int height) {
  using namespace enlarge_cpp;
  if (picture.fEmpty() || width <= 0 || height <= 0) return {};
  // The width alone decides how much to sharpen, so the height is expected to grow about as much.
  double factor = double(width) / picture.width();
  if (factor < 1.15) return picture.scaled(width, height);
  Plane plane = stretched(stretched(Plane(picture), width), height);
  // Larger factors blur more and get a stronger pull: 2 gives 0.035, and from 3.8 on it stays at
  // 0.08. The second sharpening measures the edges anew.
  float pull = float(std::min(0.025 * (factor - 0.6), 0.08));
  return sharpened(sharpened(plane, pull), pull).picture();
}

}  // namespace standin
