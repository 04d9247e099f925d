#include "avatar/parts/PersonPartGpu.h"

#include <algorithm>
#include <cmath>

#include "core/helpers/HelperEnterFrame.h"
#include "platform/clock/Clock.h"
#include "platform/glaze/Shapes.h"
#include "platform/picture/Canvas.h"

namespace avatar {

namespace personpartgpu_cpp {

constexpr double kSecondsPerFrame = 0.005;
// Art that is larger gets coarser.
constexpr double kMostPixels = 1024;
constexpr std::size_t kMostEntries = 48;

double& secondsSpent() {
  static uint32_t cframe = 0;
  static double seconds = 0;
  if (std::exchange(cframe, HelperEnterFrame::cframe()) != HelperEnterFrame::cframe()) seconds = 0;
  return seconds;
}

}  // namespace personpartgpu_cpp

bool PersonPartGpu::fTimeToDraw() {
  return personpartgpu_cpp::secondsSpent() < personpartgpu_cpp::kSecondsPerFrame;
}

PersonPartGpu::PersonPartGpu() = default;

PersonPartGpu::~PersonPartGpu() = default;

void PersonPartGpu::clear() {
  m_rgentry.clear();
  m_shown = {};
  m_fLost = false;
}

bool PersonPartGpu::find(const Key& key) {
  if (m_fLost) clear();
  if (m_shown.key == key) return true;
  auto entry = std::ranges::find(m_rgentry, key, &Entry::key);
  if (entry == m_rgentry.end()) return false;
  m_shown = *entry;
  return true;
}

void PersonPartGpu::add(const Key& key, Point pivot, const Rect& bounds,
                        const Callback<void(platform::Canvas&)>& draw) {
  using namespace personpartgpu_cpp;
  double secondsBefore = platform::clock().seconds();
  std::erase_if(m_rgentry, [&](const Entry& entry) {
    return entry.key.version != key.version || entry.key.pixelsPerUnit != key.pixelsPerUnit;
  });
  if (m_rgentry.size() == kMostEntries) m_rgentry.erase(m_rgentry.begin());
  m_shown = {key, nullptr, {}};

  double scale = std::min(key.pixelsPerUnit, kMostPixels / std::max(bounds.width, bounds.height));
  if (!bounds.fEmpty() && scale > 0) {
    // The clear border keeps the edges soft when the part is turned.
    Rect area = bounds.grown(2 / scale, 2 / scale);
    platform::Canvas canvas(int(std::ceil(area.width * scale)), int(std::ceil(area.height * scale)));
    canvas.transform({scale, 0, 0, scale, -area.x * scale, -area.y * scale});
    draw(canvas);
    platform::Picture picture = canvas.finish();
    if (Rect drawn = picture.visibleBounds(); !drawn.fEmpty()) {
      drawn = drawn.grown(1, 1);
      auto texture = make<glaze::GpuTexture>(int(drawn.width), int(drawn.height), scale);
      texture->upload(picture.cropped(drawn));
      texture->onRestore({this, [](PersonPartGpu* self) { self->m_fLost = true; }});
      m_shown.image = make<glaze::Image>(texture);
      m_shown.fromPivot = Point{area.x, area.y} + Point{drawn.x, drawn.y} * (1 / scale) - pivot;
    }
  }
  m_rgentry.push_back(m_shown);
  secondsSpent() += platform::clock().seconds() - secondsBefore;
}

glaze::Image* PersonPartGpu::place(Point pivot) {
  if (m_shown.image) m_shown.image->setPosition(pivot.x + m_shown.fromPivot.x, pivot.y + m_shown.fromPivot.y);
  return m_shown.image;
}

}  // namespace avatar
