/*
 * Turns an atlas description into a sorted list of named parts of one texture, and looks them up
 * by binary search. The constructor does all the reading, checking and sorting, and the list
 * doesn't change afterwards, so the pointers from find() stay valid as long as the atlas. Names
 * that aren't found give null or an empty rectangle.
 */
#include "platform/glaze/TextureAtlas.h"

#include <algorithm>

#include "base/Error.h"
#include "base/Log.h"
#include "platform/glaze/Description.h"

namespace glaze {

namespace textureAtlas_cpp {

// The names of elements and attributes in a description.
constexpr const char *kPicture = "SubTexture", *kName = "name", *kRotated = "rotated";
constexpr const char *kX = "x", *kY = "y", *kWidth = "width", *kHeight = "height";
constexpr const char *kFrameX = "frameX", *kFrameY = "frameY", *kFrameWidth = "frameWidth",
                     *kFrameHeight = "frameHeight";

}  // namespace textureAtlas_cpp

TextureAtlas::TextureAtlas(Texture* texture, const platform::Xml& description) {
  using namespace textureAtlas_cpp;
  if (!texture) return;
  std::string stError;
  for (const platform::Xml& picture : description.children(kPicture)) {
    std::string stName(picture.attribute(kName));
    try {
      // Without a page size in the description, the scale is 1. If it says 1024 and the texture is
      // 512 units wide, the scale is 0.5, and x = 100 becomes 50.
      double xScale = texture->width() / numberIn(description, kWidth, texture->width());
      double yScale = texture->height() / numberIn(description, kHeight, texture->height());
      auto rect = [&](const char* x, const char* y, const char* width, const char* height) {
        return Rect{numberIn(picture, x) * xScale, numberIn(picture, y) * yScale, numberIn(picture, width) * xScale,
                    numberIn(picture, height) * yScale};
      };
      Rect region = rect(kX, kY, kWidth, kHeight);
      constexpr double kRounding = 0.5;
      // Negated as a whole, so that NaN fails too. Scaled edges may exceed the texture by half a
      // unit: with a width of 512, a right edge of 512.5 passes and 513 doesn't.
      if (!(region.x >= 0 && region.y >= 0 && !region.fEmpty() && region.right() <= texture->width() + kRounding &&
            region.bottom() <= texture->height() + kRounding)) {
        throw Error("it doesn't lie on the texture");
      }
      Rect frame = rect(kFrameX, kFrameY, kFrameWidth, kFrameHeight);
      // The region is kept as it lies on the page, so for a rotated picture its width and height
      // are swapped compared with those of the texture.
      m_rgentry.push_back({stName, make<SubTexture>(texture, region, frame, picture.flag(kRotated)), region});
    } catch (const Error& error) {
      // Skips only this picture. The first error is kept for a single log line, however many
      // pictures fail.
      if (stError.empty()) stError = text("TextureAtlas: picture ", stName, ": ", error.what());
    }
  }
  if (!stError.empty()) logLine(LogLevel::Warn, "TextureAtlas", stError);
  // Must be stable: equal names keep the description's order, and the lower bound in find() is
  // then the first of them.
  std::stable_sort(m_rgentry.begin(), m_rgentry.end(),
                   [](const Entry& a, const Entry& b) { return a.stName < b.stName; });
}

const TextureAtlas::Entry* TextureAtlas::find(std::string_view stName) const {
  auto entry = std::lower_bound(m_rgentry.begin(), m_rgentry.end(), stName,
                                [](const Entry& entry, std::string_view stName) { return entry.stName < stName; });
  return entry != m_rgentry.end() && entry->stName == stName ? &*entry : nullptr;
}

Texture* TextureAtlas::texture(std::string_view stName) const {
  const Entry* entry = find(stName);
  return entry ? entry->texture.get() : nullptr;
}

Rect TextureAtlas::region(std::string_view stName) const {
  const Entry* entry = find(stName);
  return entry ? entry->region : Rect();
}

Rect TextureAtlas::frame(std::string_view stName) const {
  const Entry* entry = find(stName);
  // Taken from the texture, which fills in its full size when the description has no frame.
  return entry ? entry->texture->frame() : Rect();
}

}  // namespace glaze
