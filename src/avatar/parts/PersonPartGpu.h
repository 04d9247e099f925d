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

// The textures into which one part has been drawn: one for each view and frame that it has shown, as fine as the screen
// needs them. They go when its look or that fineness changes, and with the GL context.
class PersonPartGpu {
 public:
  struct Key {
    int view = 0;
    uint32_t frames = 0;  // stands for the frames of all clips in the view
    uint32_t version = 0;
    double pixelsPerUnit = 0;
    friend bool operator==(const Key&, const Key&) = default;
  };
  struct Entry {
    Key key;
    Ref<glaze::Image> image;  // placed in the part; none where that shows nothing
  };

  // All parts share a few milliseconds of each frame for their drawing, and so many pixels as take about that long: a
  // `Drawing` counts both while there is one.
  static bool fTimeToDraw();
  // For who takes a picture of the next frame: it takes as long as it needs.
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
