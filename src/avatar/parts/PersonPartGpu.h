#pragma once

#include <vector>

#include "base/Callback.h"
#include "base/Geometry.h"

namespace glaze {
class Image;
}
namespace platform {
class Canvas;
}

namespace avatar {

// The textures into which one part has been drawn: one for each view and frame that it has shown, at the resolution
// that the screen needs. They are dropped when the part's look or that resolution changes, and with the GL context.
class PersonPartGpu {
 public:
  struct Key {
    int view = 0;
    uint32_t frames = 0;  // a hash of the frames of all clips in the view
    uint32_t version = 0;
    double pixelsPerUnit = 0;
    friend bool operator==(const Key&, const Key&) = default;
  };
  struct Entry {
    Key key;
    Ref<glaze::Image> image;  // placed in the part; null if the part shows nothing there
  };

  // Whether there is time left to draw a part in this frame. All parts share a few milliseconds, and a number of pixels
  // that takes about as long. Each `Drawing` counts both while it lives.
  static bool fTimeToDraw();
  // Lifts that limit when a picture of the next frame is taken, for which everything must be drawn.
  inline static bool fUnhurried = false;
  class Drawing {
   public:
    explicit Drawing(double cpixel);
    ~Drawing();

   private:
    const double m_secondsBegun;
  };

  const Entry* find(const Key& key);
  const Entry* add(const Key& key, const Rect& bounds, const Callback<void(platform::Canvas&)>& draw);
  void clear() { m_rgentry.clear(); }

 private:
  std::vector<Entry> m_rgentry;  // the oldest first
  int m_generation = 0;
};

}  // namespace avatar
