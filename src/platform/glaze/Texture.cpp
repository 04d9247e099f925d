/*
 * Keeps track of where pictures lie on GPU pages, and fills those places with pixels. A GpuTexture
 * registers with the current Gpu and copies pictures to its place on the page. A SubTexture has no
 * pixels: it derives its map from its parent's, and asks the parent for the page, so disposing the
 * parent also ends its parts.
 */
#include "platform/glaze/Texture.h"

#include <algorithm>

#include "base/Error.h"
#include "platform/glaze/Gpu.h"
#include "platform/picture/Picture.h"

namespace glaze {

// Moves the corner along both vectors, so it works for rotated maps too. With the corner (1, 0),
// right (0, 1) and down (-1, 0), a part at (0.25, 0.5) starts at u = 1 - 0.5 = 0.5 and v = 0.25.
TextureMap TextureMap::part(const Rect& part) const {
  return {float(u + uRight * part.x + uDown * part.y),
          float(v + vRight * part.x + vDown * part.y),
          float(uRight * part.width),
          float(vRight * part.width),
          float(uDown * part.height),
          float(vDown * part.height)};
}

GpuTexture::GpuTexture(int widthNative, int heightNative, double scale)
    : m_widthNative(widthNative), m_heightNative(heightNative), m_scale(scale) {
  Gpu* gpu = Gpu::current();
  if (!gpu || !gpu->fValid()) throw Error("A texture can't be made without a GL context");
  // `!(scale > 0)` also refuses NaN.
  if (widthNative <= 0 || heightNative <= 0 || !(scale > 0) || widthNative > gpu->largestTexture() ||
      heightNative > gpu->largestTexture()) {
    throw Error("A texture can't have ", widthNative, " by ", heightNative, " pixels at scale ", scale);
  }
  m_width = widthNative / scale;
  m_height = heightNative / scale;
  m_frame = {0, 0, m_width, m_height};
  // Comes last, so that a size that is refused is never registered.
  gpu->add(this);
}

GpuTexture::~GpuTexture() {
  // After onDispose() the page is null, so the texture isn't removed twice.
  if (m_page && Gpu::current()) Gpu::current()->remove(this);
}

void GpuTexture::onDispose() {
  m_restore = nullptr;
  if (m_page && Gpu::current()) Gpu::current()->remove(this);
  m_page = nullptr;
}

Ref<GpuTexture> GpuTexture::fromPicture(const platform::Picture& picture, double scale) {
  // An empty picture gives one transparent pixel, since the constructor refuses a size of 0.
  Ref<GpuTexture> texture = make<GpuTexture>(std::max(picture.width(), 1), std::max(picture.height(), 1), scale);
  texture->upload(picture);
  texture->m_restore = {
      texture.get(), [](GpuTexture* texture, const platform::Picture& picture) { texture->upload(picture); }, picture};
  return texture;
}

Ref<GpuTexture> GpuTexture::fromColor(uint32_t argb, int width, int height, double scale) {
  return fromPicture(platform::Picture(width, height, argb), scale);
}

void GpuTexture::upload(const platform::Picture& picture) {
  int y = 0;
  uploadPart(picture, y, SIZE_MAX);
}

bool GpuTexture::uploadPart(const platform::Picture& picture, int& y, std::size_t cbyte) {
  Gpu* gpu = Gpu::current();
  int width = std::min(picture.width(), m_widthNative), height = std::min(picture.height(), m_heightNative);
  // True also when nothing can be uploaded, so that a caller's loop ends.
  if (!m_page || !gpu || !gpu->fValid() || picture.fEmpty() || y >= height) return true;
  // On a shared page, pictures are small, and their border needs the whole picture, so it is uploaded at once.
  std::size_t crowMost = m_page->fShared ? SIZE_MAX : cbyte / (std::size_t(width) * 4) + 1;
  int crow = int(std::min(crowMost, std::size_t(height - y)));
  gpu->upload(*m_page, m_xPage, m_yPage + y, width, crow, picture.pixels() + std::ptrdiff_t(y) * picture.width(),
              picture.width());
  y += crow;
  return y == height;
}

void GpuTexture::clear(uint32_t rgb, double alpha) {
  upload(platform::Picture(m_widthNative, m_heightNative, uint32_t(alpha * 255 + 0.5) << 24 | (rgb & 0xFFFFFF)));
}

SubTexture::SubTexture(Texture* parent, const Rect& region, const Rect& frame, bool fRotated, bool fOwnsParent)
    : m_parent(parent), m_fOwnsParent(fOwnsParent) {
  m_width = fRotated ? region.height : region.width;
  m_height = fRotated ? region.width : region.height;
  m_frame = frame.fEmpty() ? Rect{0, 0, m_width, m_height} : frame;
  TextureMap map = parent->map().part({region.x / parent->width(), region.y / parent->height(),
                                       region.width / parent->width(), region.height / parent->height()});
  // In a rotated region, the upright picture's top edge runs down the right side.
  m_map = !fRotated ? map : TextureMap{map.u + map.uRight, map.v + map.vRight, map.uDown,
                                       map.vDown,          -map.uRight,        -map.vRight};
}

void SubTexture::onDispose() {
  if (m_fOwnsParent) m_parent->dispose();
}

}  // namespace glaze
