#pragma once

#include <cstdint>

#include "base/Callback.h"
#include "base/Geometry.h"

namespace platform {
class Picture;
}

namespace glaze {

class TexturePage;

// Where a picture is on its page: the position of its top left corner, and the vectors from there to the top right and
// the bottom left one, since a picture may be stored rotated. All values are fractions of the page's size.
struct TextureMap {
  float u = 0, v = 0;
  float uRight = 1, vRight = 0;
  float uDown = 0, vDown = 1;

  // The map for a part of the picture, which is given as fractions of the picture's size.
  TextureMap part(const Rect& part) const;
};

// A picture in GPU memory, or a part of one. Sizes are design units. Objects that draw a texture never own it: whoever
// has created it disposes it, and a disposed texture draws nothing.
class Texture : public virtual Object {
 public:
  double width() const { return m_width; }
  double height() const { return m_height; }
  // The size of the picture before its transparent border was trimmed, relative to the remaining part: x and y are zero
  // or negative.
  const Rect& frame() const { return m_frame; }
  bool fTrimmed() const { return m_frame != Rect{0, 0, m_width, m_height}; }

  // The texture that has the pixels, of which this may be a part.
  virtual Texture* root() = 0;
  virtual double pixelsPerUnit() const = 0;

  const TextureMap& map() const { return m_map; }
  // Null once this texture, or the one that it is a part of, was disposed.
  virtual TexturePage* page() const = 0;

 protected:
  double m_width = 0, m_height = 0;
  Rect m_frame;
  TextureMap m_map;
};

// A texture with pixels of its own. It has its final size from the start, and is transparent until something is
// uploaded. Small textures share pages, so that objects that use them can be drawn in one call.
class GpuTexture : public Texture {
 public:
  // The size is in pixels, with `scale` pixels to a design unit. Throws when there is no GL context.
  GpuTexture(int widthNative, int heightNative, double scale = 1);
  // Keeps the picture in memory, to restore it after a lost context.
  static Ref<GpuTexture> fromPicture(const platform::Picture& picture, double scale = 1);
  static Ref<GpuTexture> fromColor(uint32_t argb, int width, int height, double scale = 1);

  int nativeWidth() const { return m_widthNative; }
  int nativeHeight() const { return m_heightNative; }
  double scale() const { return m_scale; }
  Texture* root() override { return this; }
  double pixelsPerUnit() const override { return m_scale; }
  TexturePage* page() const override { return m_page; }

  // Replaces pixels from the top left corner; those beyond the picture's size remain.
  void upload(const platform::Picture& picture);
  // Uploads a large picture in steps, so that no frame has to wait for it: about `cbyte` bytes from the row `y` on,
  // which is then moved to the next one. Returns true when the picture is complete.
  bool uploadPart(const platform::Picture& picture, int& y, std::size_t cbyte);
  void clear(uint32_t rgb = 0, double alpha = 0);

  // Called after a lost GL context was replaced, when the texture is transparent. The callback must load the file or
  // draw the picture again. It may do so later, and may dispose other textures.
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

// A texture that is a part of another.
class SubTexture : public Texture {
 public:
  // `region` is the part in the parent's units. If `fRotated`, the picture is stored rotated clockwise by a quarter,
  // and is shown upright. `frame` applies to the upright picture; if empty, nothing was trimmed.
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
