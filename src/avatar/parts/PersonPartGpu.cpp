/*
 * Draws avatar parts into textures that are kept for reuse, and limits how much of that drawing
 * one frame may do. A lookup goes through `find`, and after a miss `add` draws the part on a
 * canvas, crops it to what is visible and uploads it. The time and pixel counts are shared by all
 * parts. `add` raises them but doesn't test them, so the caller has to ask `fTimeToDraw` first.
 */
#include "avatar/parts/PersonPartGpu.h"

#include <algorithm>
#include <cmath>

#include "core/helpers/HelperEnterFrame.h"
#include "platform/clock/Clock.h"
#include "platform/glaze/Gpu.h"
#include "platform/glaze/Shapes.h"
#include "platform/picture/Canvas.h"

namespace avatar {

namespace personPartGpu_cpp {

constexpr double kSecondsPerFrame = 0.004, kPixelsPerFrame = 1 << 18;
// The longest side of a texture. Larger art is drawn at a lower resolution.
constexpr double kMostPixels = 1024;
constexpr std::size_t kMostEntries = 48;

struct Spent {
  uint32_t cframe = 0;
  double seconds = 0, cpixel = 0;
};

Spent& spentInFrame() {
  static Spent spent;
  // The first call in a new frame sets both counts back to zero, so nothing has to reset them
  // between frames.
  if (spent.cframe != HelperEnterFrame::cframe()) spent = {HelperEnterFrame::cframe()};
  return spent;
}

}  // namespace personPartGpu_cpp

bool PersonPartGpu::fTimeToDraw() {
  using namespace personPartGpu_cpp;
  return fUnhurried || (spentInFrame().seconds < kSecondsPerFrame && spentInFrame().cpixel < kPixelsPerFrame);
}

PersonPartGpu::Drawing::Drawing(double cpixel) : m_secondsBegun(platform::clock().seconds()) {
  personPartGpu_cpp::spentInFrame().cpixel += cpixel;
}

PersonPartGpu::Drawing::~Drawing() {
  personPartGpu_cpp::spentInFrame().seconds += platform::clock().seconds() - m_secondsBegun;
}

const PersonPartGpu::Entry* PersonPartGpu::find(const Key& key) {
  // A changed generation empties the cache before the search, so an entry made under the former
  // one is never returned.
  if (int generation = glaze::Gpu::current()->generation(); std::exchange(m_generation, generation) != generation)
    clear();
  auto entry = std::ranges::find(m_rgentry, key, &Entry::key);
  return entry == m_rgentry.end() ? nullptr : &*entry;
}

const PersonPartGpu::Entry* PersonPartGpu::add(const Key& key, const Rect& bounds,
                                               const Callback<void(platform::Canvas&)>& draw) {
  using namespace personPartGpu_cpp;
  // Art of 2048 by 512 units at 2 pixels per unit gets min(2, 1024 / 2048) = 0.5, and is drawn at
  // 1024 by 256. The key keeps the 2 that was asked for, so the next `find` still matches.
  double scale = std::min(key.pixelsPerUnit, kMostPixels / std::max(bounds.width, bounds.height));
  Drawing drawing(bounds.width * bounds.height * scale * scale);
  std::erase_if(m_rgentry, [&](const Entry& entry) {
    return entry.key.version != key.version || entry.key.pixelsPerUnit != key.pixelsPerUnit;
  });
  // Erasing and appending move the entries, so a pointer from an earlier `find` or `add` mustn't
  // be used after this.
  if (m_rgentry.size() == kMostEntries) m_rgentry.erase(m_rgentry.begin());
  // The entry is added even if nothing gets drawn. Its null image then answers later lookups
  // without another drawing.
  Entry& entry = m_rgentry.emplace_back(Entry{key});

  if (!bounds.fEmpty() && scale > 0) {
    // The transparent border keeps the edges smooth when the part is rotated.
    Rect area = bounds.grown(2 / scale, 2 / scale);
    platform::Canvas canvas(int(std::ceil(area.width * scale)), int(std::ceil(area.height * scale)));
    canvas.transform({scale, 0, 0, scale, -area.x * scale, -area.y * scale});
    draw(canvas);
    platform::Picture picture = canvas.finish();
    if (Rect drawn = picture.visibleBounds(); !drawn.fEmpty()) {
      drawn = drawn.grown(1, 1);
      auto texture = make<glaze::GpuTexture>(int(drawn.width), int(drawn.height), scale);
      texture->upload(picture.cropped(drawn));
      entry.image = make<glaze::Image>(texture);
      entry.image->setPosition(area.x + drawn.x / scale, area.y + drawn.y / scale);
    }
  }
  return &entry;
}

}  // namespace avatar
