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

  // All parts share a few milliseconds of each frame for their drawing.
  static bool fTimeToDraw();

  PersonPartGpu();
  ~PersonPartGpu();

  // The image of a key, placed in the part. What isn't there yet is drawn within `bounds`, unless that is forbidden and
  // the one shown last can stand in for it, pivot on pivot. None where the part shows nothing.
  template <class Bounds, class Draw>
  glaze::Image* image(const Key& key, Point pivot, bool fMayDraw, Bounds bounds, Draw draw) {
    if (!find(key) && (fMayDraw || !m_shown.image))
      add(key, pivot, bounds(), {&draw, [](Draw* draw, platform::Canvas& canvas) { (*draw)(canvas); }});
    return place(pivot);
  }
  void clear();

 private:
  struct Entry {
    Key key;
    Ref<glaze::Image> image;
    Point fromPivot;
  };

  bool find(const Key& key);
  void add(const Key& key, Point pivot, const Rect& bounds, const Callback<void(platform::Canvas&)>& draw);
  glaze::Image* place(Point pivot);

  std::vector<Entry> m_rgentry;  // the oldest first
  Entry m_shown;
  bool m_fLost = false;
};

}  // namespace avatar
