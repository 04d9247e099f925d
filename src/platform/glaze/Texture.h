#pragma once

#include <cstdint>

#include "base/Callback.h"
#include "base/Geometry.h"

namespace platform {
class Picture;
}

namespace glaze {

class TexturePage;

// Where a texture's picture lies on its page: the place of its top left corner, and the ways from there to the top
// right and the bottom left one, so that a picture may lie turned. In parts of the page, 0 to 1.
struct TextureMap {
  float u = 0, v = 0;
  float uRight = 1, vRight = 0;
  float uDown = 0, vDown = 1;

  // The map of a part of the picture; its sides are in parts of the picture.
  TextureMap part(const Rect& part) const;
};

// A picture that the GPU holds, or a part of one. Sizes are design units. What draws a texture never owns it: whoever
// made it disposes it, and a disposed texture draws nothing.
class Texture : public virtual Object {
 public:
  double width() const { return m_width; }
  double height() const { return m_height; }
  // The rectangle of the picture as it was before its transparent border was cut off, from the corner of what is left:
  // x and y are zero or negative.
  const Rect& frame() const { return m_frame; }
  bool fTrimmed() const { return m_frame != Rect{0, 0, m_width, m_height}; }

  // The texture that holds the pixels.
  virtual Texture* root() = 0;
  virtual double pixelsPerUnit() const = 0;

  const TextureMap& map() const { return m_map; }
  // Null once the texture, or the one that it is a part of, has been disposed.
  virtual TexturePage* page() const = 0;

 protected:
  double m_width = 0, m_height = 0;
  Rect m_frame;
  TextureMap m_map;
};

// A texture of its own. It has its final size from the start and is transparent until something is uploaded. Small ones
// lie side by side on shared pages, so that what is drawn with them goes to the GPU in one piece.
class GpuTexture : public Texture {
 public:
  // The size in pixels; `scale` is the number of pixels to a design unit. Throws when there is no GL context.
  GpuTexture(int widthNative, int heightNative, double scale = 1);
  // Keeps the picture, to have it again after a lost context.
  static Ref<GpuTexture> fromPicture(const platform::Picture& picture, double scale = 1);
  static Ref<GpuTexture> fromColor(uint32_t argb, int width, int height, double scale = 1);

  int nativeWidth() const { return m_widthNative; }
  int nativeHeight() const { return m_heightNative; }
  double scale() const { return m_scale; }
  Texture* root() override { return this; }
  double pixelsPerUnit() const override { return m_scale; }
  TexturePage* page() const override { return m_page; }

  // Replaces the pixels from the top left; what the picture doesn't cover stays.
  void upload(const platform::Picture& picture);
  // The same in steps, so that no frame has to wait for a large picture: uploads about so many bytes of it from the row
  // `y` on, which moves to the next one. True when the whole picture is there.
  bool uploadPart(const platform::Picture& picture, int& y, std::size_t cbyte);
  void clear(uint32_t rgb = 0, double alpha = 0);

  // Called after the GL context was lost and made again, when the texture is transparent: reload the file or draw the
  // text once more. It may finish later, and may dispose other textures.
  void onRestore(const Callback<void(GpuTexture* texture)>& restore) { m_restore = restore; }

 protected:
  ~GpuTexture() override;
  void onDispose() override;

 private:
  friend class Gpu;

  const int m_widthNative, m_heightNative;
  const double m_scale;
  TexturePage* m_page = nullptr;
  int m_xPage = 0, m_yPage = 0;
  Callback<void(GpuTexture*)> m_restore;
};

// A part of another texture.
class SubTexture : public Texture {
 public:
  // The region is in the parent's units and holds the picture as it lies there; `fRotated`: it lies turned clockwise by
  // a quarter, and is shown upright. The frame is that of the upright picture; an empty one means untrimmed.
  SubTexture(Texture* parent, const Rect& region, const Rect& frame = {}, bool fRotated = false,
             bool fOwnsParent = false);

  Texture* parent() const { return m_parent; }
  Texture* root() override { return m_parent->root(); }
  double pixelsPerUnit() const override { return m_parent->pixelsPerUnit(); }
  TexturePage* page() const override { return fDisposed() ? nullptr : m_parent->page(); }

 protected:
  void onDispose() override;

 private:
  Ref<Texture> m_parent;
  bool m_fOwnsParent;
};

}  // namespace glaze
