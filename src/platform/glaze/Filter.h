#pragma once

#include <cstdint>

#include "base/Geometry.h"
#include "base/NumberField.h"
#include "base/Ref.h"
#include "platform/glaze/ScaleWatch.h"

namespace glaze {

class DisplayObject;
class Painter;
struct RenderTarget;

// A glow or a shadow around an object and everything in it. It is cached, and computed again only when the object has
// changed; while just the scale changes, the cached picture is stretched. A filter serves one object at a time.
class Filter : public virtual Object, public HasNumbers {
 public:
  // `blur` is the reach in design units. An `alpha` above 1 makes a stronger glow, and a `resolution` below 1 saves
  // time.
  static Ref<Filter> glow(uint32_t rgb = 0xFFFF00, double alpha = 1, double blur = 1, double resolution = 0.5);
  static Ref<Filter> dropShadow(double distance = 4, double radAngle = 0.785, uint32_t rgb = 0, double alpha = 0.5,
                                double blur = 1, double resolution = 0.5);

  double blur() const { return m_blur; }
  void setBlur(double blur) { m_blur = blur; }
  double alpha() const { return m_alpha; }
  void setAlpha(double alpha) { m_alpha = alpha; }
  void setColor(uint32_t rgb) { m_rgb = rgb; }
  // Finds "blur" and "alpha".
  NumberField number(std::string_view name) override;
  void render(Painter& painter, DisplayObject& object);
  // The pixels of the render target that the filter may cover, around an object that draws into `rcPixels`.
  Rect around(const Rect& rcPixels, const Matrix& matrix) const;

 protected:
  ~Filter() override;
  void onDispose() override;

 private:
  Filter() = default;
  friend Ref<Filter> base::make<Filter>();
  void dropCache();
  void renewCache(Painter& painter, DisplayObject& object, const Rect& rcPixels);
  static double scaleOf(const Matrix& matrix);
  double reach(const Matrix& matrix) const;

  uint32_t m_rgb = 0;
  double m_alpha = 1, m_blur = 1, m_resolution = 1;
  double m_dx = 0, m_dy = 0;

  // The cached picture: the blurred shape. `m_made` has the values with which it was computed.
  RenderTarget* m_cache = nullptr;
  int m_generation = 0;
  uint32_t m_version = 0;
  uint32_t m_upload = 0;
  bool m_fPicturesCame = false;
  struct {
    Matrix matrix;
    double blur = 0, width = 0, height = 0;
    Rect rcCache;
  } m_made;
  ScaleWatch m_scaleWatch;
};

}  // namespace glaze
